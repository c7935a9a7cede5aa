/*
 * Each update finds, among the boosts that are on, the one with the least time left, and shows its
 * share of time on the bar beside its sign. The alpha of the fade also serves as memory: at zero
 * the arc counts as hidden, and the next boost starts afresh instead of sweeping.
 */
#include "run/hud/BoostArc.h"

#include "engine/interface/FadeGroup.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "run/controller/PickUpsController.h"
#include "screens/numbers/ProgressBarController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoostArc::OnUpdate(const PickUpsController& pickUps) {
    struct Boost {
        bool on;
        float left, duration;
        Sprite* sign;
    };
    const Boost boosts[]{
        {pickUps.magnetInProgress, pickUps.magnetCurrentDurationLeft, pickUps.defaultMagnetDuration, magnetSign},
        {pickUps.shieldInProgress, pickUps.shieldDurationLeft, pickUps.shieldDuration, shieldSign},
        {pickUps.doubleCoinsOn, pickUps.doubleCoinsCurrentDurationLeft, pickUps.doubleCoinsDuration, doubleCoinsSign}};
    const Boost* shown = nullptr;
    // A duration above zero is required because it divides the time left below. On a tie the boost
    // listed earlier stays.
    for (const Boost& boost : boosts)
        if (boost.on && boost.duration > 0 && (!shown || boost.left < shown->left)) shown = &boost;

    constexpr float Seconds = 0.2f; // in which it fades, or sweeps from end to end as another boost takes its place
    const float step = Clock::FrameStep() / Seconds;
    // Read before the alpha changes, since the first step of a fade-in already lifts it above
    // zero.
    const bool isNew = fade->GetAlpha() <= 0;
    fade->SetAlpha(Clamp01(fade->GetAlpha() + (shown ? step : -step)));
    // During the fade-out the bar and the sign keep what the last boost gave them.
    if (!shown) return;
    const float left = shown->left / shown->duration;
    // A hidden arc takes the new share at once. A visible one moves by at most one step: from 0.9
    // to 0.3 with a step of 0.1 takes about six frames.
    share = isNew ? left : MoveTowards(share, left, step);
    bar->SetProgress(share);
    sign->SetSprite(shown->sign);
}

void BoostArc::Register() {
    Class<BoostArc, Component>("BoostArc")
        .Field("bar", &BoostArc::bar)
        .Field("fade", &BoostArc::fade)
        .Field("sign", &BoostArc::sign)
        .Field("magnetSign", &BoostArc::magnetSign)
        .Field("shieldSign", &BoostArc::shieldSign)
        .Field("doubleCoinsSign", &BoostArc::doubleCoinsSign);
}

}
