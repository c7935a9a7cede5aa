#pragma once

#include <memory>

#include "characters/CharacterType.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class AnimationStateMachine;
class CharacterAddOnsController;
class CharacterAnimationEvents;
class CharacterManager;
class MainCharacterAnimationController;
class SkinData;
class TunnelController;
class VqCharacterController;
enum class GadgetType : int;

/// One hero in the scene: the model of a skin, and the state machine that moves it. The instance stands on the
/// machine's object and goes with it, so references to a destroyed hero read as none from the next frame on.
class CharacterInstance : public Engine::Component {
public:
    Engine::Ref<VqCharacterController> characterController;
    Engine::Ref<MainCharacterAnimationController> mainCharacterAnimationController;
    Engine::Ref<SkinData> skinData;
    CharacterType characterType = CharacterType::None;
    Engine::Ref<CharacterManager> characterManager;
    bool isActive = false; // only the manager changes it
    Engine::Ref<AnimationStateMachine> animationStateMachine;
    Engine::Ref<CharacterAnimationEvents> characterAnimationEvents;

    /// Takes over `machine`, a copy of the roster's, and shows the skin.
    static CharacterInstance& Create(SkinData& character, AnimationStateMachine& machine, CharacterManager& manager);
    /// Reads the hero's clips, which takes several frames' time once. They stay in memory.
    static void PreloadClips(const AnimationStateMachine& machine, CharacterType hero);
    /// Has workers read them, so that `PreloadClips` takes a frame's time.
    static void ReadClipsAhead(const AnimationStateMachine& machine, CharacterType hero);
    CharacterInstance();
    ~CharacterInstance() override;

    /// Replaces the model with that of another skin; the state machine stays.
    VqCharacterController& Load(SkinData& skin);
    /// Shows what the player doesn't own yet as a hologram.
    void InitCharacterLocked(const std::string& id);

    void OnUpdate(float deltaTime);
    void OnLateUpdate();
    void Reset();
    void Destroy();
    void DestroyAddOnsController();
    void AttachToMain();

    CharacterAddOnsController& GetCharacterAddOnsController() const;
    TunnelController* GetTunnelControllerReference() const;
    /// Puts the model at the origin and gives it the roster's effects, once.
    void InstantiateRunnerEffects();
    /// Lights the hero and what they wear for the gadget's stage, or as usual again.
    void TryEnableGadgetColors(bool enable, GadgetType gadgetType);

private:
    void InitializeASM(AnimationStateMachine& machine);
    Engine::Transform& MainTransform() const;

    std::unique_ptr<MainCharacterAnimationController> ownAnimationController;
};

}
