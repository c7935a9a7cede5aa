#include "run/interludes/Teleport.h"

#include "animation/GameTime.h"
#include "effects/environment/DipToWhiteController.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

void Teleport::OnBegin() {
    PickUps().PauseBoosts(true, false);
    step = Step::WarmUp;
    stepStart = -1;
    Hero().TryPauseInput();
    Hero().canMove = false;
    RunnerEvents::onHighScoreApproachBlocked(true);
}

void Teleport::OnUpdate() {
    constexpr double WarmUpSeconds = 0.5;
    constexpr double WarpSeconds = 0.33;
    constexpr float DipPeak = 0.84f;
    if (stepStart < 0) stepStart = Engine::Clock::SinceStart();
    const double passed = Engine::Clock::SinceStart() - stepStart;
    if (step == Step::WarmUp && passed >= WarmUpSeconds) {
        step = Step::Warp;
        stepStart = -1;
        OnWarmedUp();
    } else if (step == Step::Warp && passed >= WarpSeconds) {
        step = Step::Dip;
    } else if (step == Step::Dip) {
        step = Step::White;
        Camera().dipToWhiteHeadStartEndController->Fade(1, DipPeak, {this, [this] { End(Ending::Played); }});
    }
    if (step != Step::WarmUp) DriftToMiddle();
}

/// There the new place begins, and he would leap to it from a lane at the side.
void Teleport::DriftToMiddle() {
    constexpr float Speed = 1.6f;
    float& x = Hero().worldSpacePosition.x;
    x = Engine::MoveTowards(x, 0, Speed * GameTime::nonScaledDeltaTime);
}

void Teleport::OnEnd(Ending ending) {
    Hero().TryResumeInput();
    Hero().ResetInput();
    if (!LeadsIntoGadgetStage()) RunnerEvents::onHighScoreApproachBlocked(false);
    if (ending == Ending::Played || ArrivesAnyway()) {
        struct Arrival {
            bool& flag;
            explicit Arrival(bool& flag) : flag(flag) { flag = true; }
            ~Arrival() { flag = false; }
        } arrival(isArriving);
        Arrive();
    }
    if (!LeadsIntoGadgetStage()) PickUps().PauseBoosts(false, true);
    Hero().canMove = true;
    if (ending == Ending::Played)
        Camera().LeaveTunnel();
    else
        Camera().EnableTunnel(CameraFollowPlayer::TunnelType::None);
}

}
