#include "effects/vfx/GrowingEffect.h"

#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GrowingEffect::Show(SceneObject& object, bool isShown) {
    auto* effect = object.GetComponent<GrowingEffect>();
    if (!effect) effect = &object.AddComponent<GrowingEffect>();
    effect->Show(isShown);
}

void GrowingEffect::Show(bool isShown) {
    if (!std::exchange(isRuled, true)) {
        size = GetTransform().LocalScale();
        share = GetObject().ActiveSelf() ? 1 : 0;
    }
    isWanted = isShown;
    if (!isShown && !GetObject().ActiveInTree()) return GetObject().SetActive(false); // or it would shrink once seen
    if (!isShown || GetObject().ActiveSelf()) return;
    share = 0;
    GetTransform().SetLocalScale(Zero);
    GetObject().SetActive(true);
}

void GrowingEffect::Hide() {
    Show(false);
    GetObject().SetActive(false);
}

void GrowingEffect::EachLateFrame() {
    if (!isRuled) return;
    constexpr float Seconds = 0.14f;
    const float step = Clock::FrameStep() * ObjectClock::PaceOf(*this) / Seconds;
    share = Clamp01(share + (isWanted ? step : -step));
    GetTransform().SetLocalScale(size * share);
    if (share <= 0) GetObject().SetActive(false);
}

void GrowingEffect::WhenDisabled() {
    if (isRuled && !isWanted) GetObject().SetActive(false); // or it would show again with what it hangs on
}

void GrowingEffect::Register() { Class<GrowingEffect, Component>("GrowingEffect").Call("Show", &GrowingEffect::Show); }

}
