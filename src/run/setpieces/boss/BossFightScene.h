#pragma once

#include "characters/CharacterType.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Particles;
class Renderer;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class BossFightCameraController;
class CharacterSkinGroup;
class VqCharacterController;

/// The root of the tap scene, which stands far beside the track: its camera and its effects.
class BossFightScene : public Engine::Component {
public:
    Engine::Ref<BossFightCameraController> cameraController;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> cageOpenTransformationSequence, roadTransBackgroundSequence;
    Engine::Ref<Engine::Renderer> transformationBackgroundVFX;
    Engine::Ref<Engine::Transform> crystalGlow, roadTransitionBackgroundVFX;
    Engine::Ref<Engine::Particles> jumpDirtVFXPrefab;

    Engine::Ref<Engine::SceneObject> powerItem; // the glow follows it; may be none

    /// Hands both heroes' renderers to the transformation's sequence.
    void LinkCharactersToVFX(const VqCharacterController& mainCharacter, const VqCharacterController& cagedCharacter);
    /// Enabling holds the sequence on its first frame; disabling lets it fade away.
    void EnableRoadTransitionBackgroundVFX(bool value);
    void PlayCageOpenVFX(CharacterType characterType);
    void PlayTransformationVFX(const CharacterSkinGroup& characterSkinGroup);
    /// It plays in the late update, where the anchor is then.
    void PlayJumpDirt(Engine::Transform* anchor);
    void OnLateUpdate();

    static void Register();

private:
    void AddCharacterRenderers(const VqCharacterController& character);
    void UpdateCrystalPosition();

    Engine::List<Engine::Ref<Engine::SceneObject>> actors;
    bool roadTransitionBackgroundVFXEnabled = false;
    Engine::Ref<Engine::Particles> jumpDirtVFX;
    Engine::Ref<Engine::Transform> anchorForJumpDirtVFX;
};

}
