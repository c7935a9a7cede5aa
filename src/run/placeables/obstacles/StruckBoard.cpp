#include "run/placeables/obstacles/StruckBoard.h"

#include "engine/maths/Curve.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void StruckBoard::Strike() {
    StartRoutine(Rock());
    if (eyesShut) StartRoutine(Blink());
}

Routine StruckBoard::Rock() {
    constexpr float Duration = 0.46f;
    // Degrees away from the hero. All stands still for a moment first, so that the blow is felt.
    static const Curve Lean({{0, 0}, {0.06f, 0}, {0.12f, 24}, {0.3f, -9}, {0.4f, 3}, {Duration, 0}});
    constexpr float Aside = 5.0f / 24;
    for (float time = 0; time < Duration; time += ObjectClock::FrameStep(*this)) {
        const float lean = Lean.Evaluate(time);
        GetTransform().SetLocalEuler({lean, 0, lean * Aside});
        co_await NextFrame();
    }
    GetTransform().SetLocalEuler(Zero);
}

Routine StruckBoard::Blink() {
    constexpr float UntilShut = 0.44f, Shut = 0.12f;
    co_await Seconds(UntilShut);
    SetEyes(&*eyesShut);
    co_await Seconds(Shut);
    SetEyes(&*eyesDown);
}

void StruckBoard::SetEyes(SceneObject* eyesPrefab) {
    if (eyes) Destroy(&*eyes);
    eyes = eyesPrefab ? &Instantiate(*eyesPrefab, &GetTransform()) : nullptr;
}

void StruckBoard::Register() {
    Class<StruckBoard, Component>("StruckBoard")
        .Field("EyesShut", &StruckBoard::eyesShut)
        .Field("EyesDown", &StruckBoard::eyesDown);
}

}
