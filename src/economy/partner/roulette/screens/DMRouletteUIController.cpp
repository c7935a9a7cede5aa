/*
 * Adds the star roulette's parts to the wheel's screen and passes data on to them. Points go to
 * the track and stars to the pedestal, while the time left is read from the manager about once a
 * second. For a collected star, the track supplies the start of the flight and the pedestal runs
 * it; OnCollectSeqFinish then settles the star and informs the listener.
 */
#include "economy/partner/roulette/screens/DMRouletteUIController.h"

#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/partner/roulette/screens/DMPointUIController.h"
#include "economy/partner/roulette/screens/DMStarUIController.h"
#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMRouletteUIController::OnAwake() {
    RouletteUIController::OnAwake();
    SetWheelScale();
    // The track gets its manager here, before SetPointUIData can make it read the rules.
    pointUIController->Init(*gameStateManager->dmRouletteManager);
    RefreshTimer();
}

/// On a phone that is taller than 16:9 the wheel grows and rises. A tablet has the height of 16:9, and there a lower
/// wheel would sink behind the advert.
void DMRouletteUIController::SetWheelScale() {
    // At 1080 by 2160 the excess is 2 - 1.778 = 0.222, which gives a scale of 0.856 and a height
    // of about 770. A 4:3 tablet has a negative excess and stays at 0.7 and 703. The scale stops
    // at 1 from an excess of about 0.43, but the height goes on rising.
    const float excess = static_cast<float>(Window::Height()) / static_cast<float>(Window::Width()) - 16.0f / 9;
    pnlWheel->SetLocalScale(Vector3(std::clamp(0.7f + 0.7f * excess, 0.7f, 1.0f)));
    pnlWheel->SetLocalPosition({0, 703 + 300 * std::max(excess, 0.0f), 0});
}

void DMRouletteUIController::OnLateUpdate() {
    RouletteUIController::OnLateUpdate();
    SetWheelScale(); // a phone may unfold
    currectTempTime += Clock::FrameStep();
    if (currectTempTime < RefreshInterval) return;
    // Starts again from zero and drops the remainder, so the interval is at least a second, not
    // exactly one.
    currectTempTime = 0;
    RefreshTimer();
}

void DMRouletteUIController::RefreshTimer() {
    const std::string left = gameStateManager->dmRouletteManager->GetLeftTime();
    timeLeftText->SetText(left);
    timeLeftText->GetObject().SetActive(!left.empty());
}

void DMRouletteUIController::SetPointUIData(int point) { pointUIController->SetData(point); }
void DMRouletteUIController::SetStarUIData(int star) {
    // A new configuration may have come during the video.
    starUIController->Init(gameStateManager->dmRouletteManager->MaxNumberOfStar());
    // Follows the layout, because stars are placed by the slots' positions and by which slot is in
    // front.
    starUIController->SetData(star);
}

void DMRouletteUIController::OnCollectStar(int currectPoint, int currectStar) {
    starUIController->OnCollectStar(pointUIController->GetPointBallPosition(currectPoint), currectStar);
}

void DMRouletteUIController::OnCollectSeqFinish() {
    // The star enters its slot before the callback runs, so the callback finds the pedestal up to
    // date.
    starUIController->OnCollectSeqFinish();
    fucOnCollectSeqFinish();
}

void DMRouletteUIController::Register() {
    using This = DMRouletteUIController;
    Class<This, RouletteUIController>("DMRouletteUIController")
        .Field("PointUIController", &This::pointUIController)
        .Field("StarUIController", &This::starUIController)
        .Field("timeLeftText", &This::timeLeftText)
        .Field("pnl_Wheel", &This::pnlWheel)
        .Call("OnCollectSeqFinish", &This::OnCollectSeqFinish, 4461821292894494584u)
        .MustBeCalled();
}

}
