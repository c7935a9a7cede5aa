#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Renderer;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CharacterInstance;
class HomeController;
class HomeUIController;
class VqGameStateManager;

enum class IntroStoryState : int {
    None,
    BuilderFlyBy, // the greeting plays, and home takes no actions
    HomeToRunner  // the play button leads to the transformation
};

/// The story of the very first visit: the camera comes in from afar, Kasimo greets the player, and on the way to the
/// first run the crystal gives him his poncho.
class IntroStoryController : public Engine::Component {
public:
    static constexpr const char* KasimoNormalSkinId = "KasimoNormal";
    static constexpr const char* KasimoTransformedSkinId = "Kasimo0";

    Engine::Ref<Pentaro::Orrin::OrrinSequence> transformationSequence;
    Engine::Ref<Engine::SceneObject> introStoryCrystalGlow;
    Engine::Ref<Engine::Renderer> superpowerBackground;
    Engine::Vector3 crystalPosition{0}; // where it floats, seen from the hero

    void Init(VqGameStateManager& states, HomeController& scene, HomeUIController& screen);
    IntroStoryState ActiveIntroState() const { return activeIntroState; }
    /// Selects the plain Kasimo, and keeps the other one ready.
    void PrepareCharacterForIntro();
    void TryPlayIntroStoryAnimation(bool isTutorialAllowed);
    void OnIntroStoryFinished() { activeIntroState = IntroStoryState::HomeToRunner; }
    void PlayIntroTransformationAnimation(CharacterInstance& plainHero);

    // Events of the hero's clips, and the end of the last fade.
    void OnIntroCrystalTransitionStart();
    void TransformCharacter();
    void OnIntroGameTransitionFadeIn() { ToggleBackground(false); }

    static void Register();

private:
    void PlayIntroStoryAnimation();
    void OnTransformationSequenceEnd();
    void PrepareSuperpowerBackground();
    void ToggleBackground(bool enable);

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Ref<HomeController> homeController;
    Engine::Ref<HomeUIController> homeUIController;
    Engine::Ref<Engine::SceneObject> introStoryCrystal;
    IntroStoryState activeIntroState = IntroStoryState::None;
};

}
