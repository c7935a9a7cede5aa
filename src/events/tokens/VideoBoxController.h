#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Animator;
class MeshRenderer;
}

namespace Brenvik::Velmora {

class DMRouletteBallController;
class DmStarRouletteManager;
class SeasonalTokenEventManager;

/// The box in a scene that invites the player to watch a video and spin the wheel. While the partner edition's star
/// roulette runs, a box of its own takes its place. The scene decides when it shows, and its screen takes the tap.
class VideoBoxController : public Engine::Component {
public:
    static constexpr const char* VideoBoxShakeParameter = "Shake";
    static constexpr const char* VideoBoxIntroParameter = "Intro";
    static constexpr const char* VideoBoxGameOverParameter = "GameOver";

    void Enable(bool enable);
    void Shake();
    void PlayIntro();
    void PlayGameOverIntro();
    /// Back to the pose before any intro, in which nothing of it shows.
    void Reset();

    /// Puts the token of a running event on the box, or takes it away after the event. Cheap enough for every frame.
    void TrySetUpTokenEventConfiguration(SeasonalTokenEventManager& tokenEvent, DmStarRouletteManager& starRoulette);
    /// Chooses the box, and answers whether it is the star roulette's. The index is 1 at home, 2 at game over.
    bool ShowDMRouletteVideoBox(DmStarRouletteManager& starRoulette, int index);
    void SetIsDMRoulette(bool value);
    void WhenCreated() override;

    static void Register();

private:
    Engine::Animator& ActiveAnimator() const;
    Engine::SceneObject& RouletteGlow() const;
    Engine::MeshRenderer& RouletteTokenEventProxy() const;
    void setokenEventProxyPosition(int index);

    Engine::Ref<Engine::SceneObject> goKvVideoBox, goDMVideoBox;
    Engine::Ref<Engine::Animator> animator, dmRouletteAnimator;
    Engine::Ref<Engine::SceneObject> glow, dmRouletteGlow;
    Engine::Ref<Engine::MeshRenderer> tokenEventProxy, dmRouletteTokenEventProxy;
    Engine::Ref<DMRouletteBallController> ballController;
    bool isShowingToken = false;
    bool isDMRoulette = false;
};

}
