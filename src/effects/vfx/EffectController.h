#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// How a power-up makes the hero glow. The curves run over seconds.
struct ShaderConfiguration {
    Engine::Colour glowColorOne{0, 0, 0, 0}, glowColorTwo{0, 0, 0, 0}, glowColorThree{0, 0, 0, 0};
    std::shared_ptr<Engine::Curve> glowCurveX = Engine::Curve::Constant(0), glowCurveY = Engine::Curve::Constant(0);
};

/// The look of a power-up on the hero: objects, sequences with the bookmarks "Start" and "End", and a glow.
class EffectController : public Engine::Component {
public:
    using Sequence = Pentaro::Orrin::OrrinSequence;
    enum class State : int { Init, Start, Expiring, Stop };

    ShaderConfiguration shaderConfiguration;
    Engine::List<Engine::Ref<Engine::SceneObject>> objects; // on while the effect runs
    Engine::List<Engine::Ref<Sequence>> sequences;
    Engine::Ref<Sequence> expireSequence; // optional: warns of the end
    float expireOffsetFromEnd = 1;        // seconds

    void Init();
    virtual void StartEffect(bool unpause);
    /// Unless `immediate`, the objects stay on until the last "End" has played.
    virtual void DisableEffect(bool immediate);
    void OnUpdate(float deltaTime, float durationLeft);

    void SetShaderColors();
    void SetShaderParameters();
    void UpdateShaderAnimation(float deltaTime);
    void ResetShaderParameters();

    static void Register();

private:
    void SetObjectsActive(bool active);
    void CheckForStop();
    void OnSequenceEnd(Sequence& sequence);

    float curveLengthX = 0, curveLengthY = 0, curveTime = 0;
    bool curveComplete = false;
    int stopSequencesPlaying = 0;
    State state = State::Init;
};

/// Its sequences know by the parameter "IsPickup" whether the magnet was picked up.
class MagnetEffectController : public EffectController {
public:
    using EffectController::StartEffect;
    void StartEffect(bool isPickup, bool unpause);
};

}
