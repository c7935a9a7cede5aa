#pragma once

#include "engine/content/Held.h"
#include "engine/objects/Component.h"
#include "kinds/BuilderEvents.h"

namespace Engine {
class Clip;
class ClipPlayer;
}

namespace Brenvik::Velmora {

namespace Model {
class BuilderState;
}

class BuilderData;
class CharacterManager;
class CharacterSkinGroup;
class VqCharacterController;
struct AttractionLevel;
enum class CharacterAnimationType : int;

/// Plays the show of an upgrade: the heroes appear, the attraction turns into its next level, and they leave. Each
/// phase is raised in BuilderEvents, and the last one always comes.
class AnimationDirector : public Engine::Component {
public:
    static constexpr float CurrencyUpdateAnimationTimeOffset = 0.25f;   // seconds before the heroes come
    static constexpr float RemovedMultiplierAnimationTimeOffset = 1.0f; // the attraction's clip is cut so much short

    void Init(BuilderData& builderData, CharacterManager& characters, const Model::BuilderState& progress);
    /// `level` is the one that the upgrade leaves, and `world` plays its clip.
    void RunUpgradeAnimationsCascade(const AttractionUpgradeData& upgrade, Engine::ClipPlayer& world,
                                     const AttractionLevel& level);
    bool AnimationCascadeRunning() const { return phase != Phase::Idle; }
    /// Leaves the attraction as the show would have.
    void CancelAnimations();
    void OnUpdate();
    void OnLateUpdate();

    static void Register();

private:
    enum class Phase { Idle, Currency, Intro, Work, Outro };

    struct Hero {
        Engine::Ref<VqCharacterController> model;
        Engine::Ref<Engine::Transform> marker;
        std::string clipFile; // each hero has the same clips, made to measure
        int clipIndex = 0;
    };

    void StartIntro();
    void StartWork();
    void UpdateWork();
    void StartOutro();
    void EndAttractionClip();

    void SpawnCharacters();
    void SpawnCharacter(const CharacterSkinGroup& group);
    /// Gives their length.
    float PlayTeamClips(CharacterAnimationType type);
    static void PlayClip(const Hero& hero, const Engine::AssetReference<Engine::Clip>& clip);
    void SpawnUpgradeEffects();

    Engine::Wired<BuilderData> data;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<const Model::BuilderState> builderState;

    Phase phase = Phase::Idle;
    float phaseTime = 0;
    float phaseLength = 0;
    AttractionUpgradeData attractionUpgradeData;
    const AttractionLevel* attractionLevel = nullptr;
    Engine::Ref<Engine::ClipPlayer> attractionAnimationComponent;
    Engine::Held<Engine::Clip> attractionClip;
    std::optional<float> cameraZoomOutFireEventTime; // none once it was raised
    bool multiplierVfxWasRaised = false;
    std::vector<Hero> heroes;
    std::vector<Engine::Ref<Engine::SceneObject>> upgradeEffectInstances;
};

}
