#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/interface/Arc.h"
#include "engine/interface/Text.h"
#include "engine/objects/List.h"
#include "engine/particles/Particles.h"

namespace Brenvik::Velmora {

/// The run picture alive: a hero who runs by himself, for ever, while the world glides by. The sample scene
/// samples/run.
class RunSample : public Engine::Component {
public:
    enum class Move : int { Jump, Slide, Left, Right };

    /// Things that come towards the hero, and come again from afar when they have passed.
    struct Belt {
        Engine::Ref<Engine::Transform> things;
        float length = 100, sight = 0; // sight: how far ahead things begin to show; 0: they always do
        bool rises = false;            // out of the mist, instead of growing
    };
    /// What the hero does after so many units of each lap.
    struct Cue {
        float at = 0;
        Move move = Move::Jump;
    };

    float speed = 10, lap = 100;
    Engine::List<Belt> belts;
    Engine::List<Cue> cues;
    Engine::Ref<Engine::ClipPlayer> hero;
    Engine::Ref<Engine::Text> scoreText, coinText;
    Engine::Ref<Engine::Arc> power;
    Engine::Ref<Engine::SceneObject> pauseSign, goSign;
    Engine::Ref<Engine::Particles> sparks; // where a coin was taken
    int score = 0, coins = 0;

    void TogglePause();
    void PopCoins() { coinPop = 1; }

    void WhenStarted() override;
    void EachFrame() override;

    static void Register();

private:
    static constexpr float LaneWidth = 1.25f, LaneSeconds = 0.24f, JumpSeconds = 0.8f, JumpHeight = 1.5f,
                           SlideSeconds = 0.72f;
    static constexpr float Behind = 14;                  // how far things go past the hero
    static constexpr float ShowsOver = 18, RisesBy = 10; // from where they begin to show until they stand
    static constexpr float ClipSpeed = 12;               // at which the feet of the run stand still on the ground

    void Carry(float way);
    void CarryThing(Engine::Transform& thing, const Belt& belt, float way);
    void Do(Move move);
    void MoveHero(float step);
    void TakeCoins();
    void ShowNumbers(float step);

    Engine::List<Engine::Ref<Engine::Transform>> allCoins;
    bool paused = false;
    float travelled = 0, scored = 0;
    float lane = 0, jumping = -1, sliding = -1; // jumping, sliding: seconds since it began
    float coinPop = 0;
    int shownScore = -1, shownCoins = -1;
};

}
