/*
 * Scales an object up when it is shown and down when it is hidden, by moving a share between 0 and
 * 1 in each late frame. Show may change direction midway, and End switches a hidden object off and
 * restores its size.
 */
#include "effects/vfx/GrowingEffect.h"

#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GrowingEffect::Show(SceneObject& object, bool isShown) {
    auto* effect = object.GetComponent<GrowingEffect>();
    if (!effect) effect = &object.AddComponent<GrowingEffect>();
    effect->Show(isShown);
}

void GrowingEffect::Show(bool isShown) {
    // Midway the scale is only a part: at half of size 2, reading it again would make 1 the full
    // size.
    if (!isChanging) {
        size = GetTransform().LocalScale();
        share = GetObject().ActiveSelf() ? 1 : 0;
    }
    isWanted = isShown;
    isChanging = true;
    if (!isShown && !GetObject().ActiveInTree()) return End(); // or it would shrink once seen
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
    if (!isChanging) return;
    constexpr float Seconds = 0.14f;
    const float step = ObjectClock::FrameStep(*this) / Seconds;
    share = Clamp01(share + (isWanted ? step : -step));
    GetTransform().SetLocalScale(size * share);
    // Clamp01 gives exactly 0 or 1 at the ends, so the floats can be compared directly.
    if (share == (isWanted ? 1.0f : 0.0f)) End();
}

void GrowingEffect::WhenDisabled() {
    if (isChanging && !isWanted) End(); // or it would show again with what it hangs on
}

void GrowingEffect::End() {
    // Cleared first, so that WhenDisabled doesn't call End again if switching off triggers it.
    isChanging = false;
    if (!isWanted) GetObject().SetActive(false);
    GetTransform().SetLocalScale(size);
}

void GrowingEffect::Register() { Class<GrowingEffect, Component>("GrowingEffect").Call("Show", &GrowingEffect::Show); }

}
