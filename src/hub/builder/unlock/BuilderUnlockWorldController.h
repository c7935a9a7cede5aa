#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class WorldController;

/// The celebration of a finished world. Its sequence lets that world gleam, parts the clouds over the next one and
/// starts the scroll to it. It plays once.
class BuilderUnlockWorldController : public Engine::Component {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> unlockingSequence;

    void Init(WorldController& previous, WorldController& unlocking);
    void UnlockWorld();
    /// Stops it without the event of its end.
    void Cancel();
    bool IsUnlocked() const { return animationPlayed; }
    void OnUpdate();
    void WhenAppQuits() override { Cancel(); }

    // For its sequence.
    void SetShineColor(Engine::Colour colour);
    void SetReflectionColor(Engine::Colour colour) { reflectionColor = colour; }
    void SetReflectionOffset(float offset);
    void MoveClouds();
    void ScrollToNextWorld();

    static void Register();

private:
    void UnlockWorldFinish(Pentaro::Orrin::OrrinSequence&);
    void ApplyReflection();

    Engine::Ref<WorldController> previousWorld;
    Engine::Ref<WorldController> unlockingWorld;
    bool animationPlayed = false;
    Engine::Colour shineColor{0, 0, 0, 0};
    Engine::Colour reflectionColor{0, 0, 0, 0};
    float reflectionOffsetY = 0;
    Engine::Vector4 reflectionTilingOffset{1, 1, 0, 0};
};

}
