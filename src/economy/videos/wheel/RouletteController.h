#pragma once

#include "characters/BorrowedCharacter.h"
#include "screens/stack/SceneController.h"

namespace Brenvik::Velmora {

class Landscape;

/// The stage behind the wheel, on which the hero watches it.
class RouletteController : public SceneController {
public:
    /// Borrows the hero, if there is one, until the stage is covered or goes.
    void Init(CharacterInstance* hero);
    void OnUpdate() override;
    void OnExit(bool isNextStateFullScreen);
    void OnUnload() override;
    void WhenCreated() override;

    void PlayIntroAnim();
    void PlaySpinAnimation();
    void PlayCelebrationAnimation();

    static void Register();

private:
    Engine::Ref<Engine::Transform> camera, characterParent;
    Engine::Vector3 targetPosition{0}, targetRotation{0}; // of the hero, in the world
    Engine::Vector3 notchCameraPosition{0}, usualCameraPosition{0};
    Engine::Ref<Landscape> sky; // takes the look of the place from which the player comes
    bool keepsSky = false;

    BorrowedCharacter character;
};

}
