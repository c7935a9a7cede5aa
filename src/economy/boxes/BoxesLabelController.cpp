#include "economy/boxes/BoxesLabelController.h"

#include "economy/boxes/BoxesManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BoxesLabelController::Init(BoxesManager& boxes, VqCurrencyManager& currencies, VqGameStateManager& states) {
    boxesManager = &boxes;
    currencyManager = &currencies;
    gameStateManager = &states;
    maxLabel->key = MaxKey;
    UpdateBoxCount();
    boxCountAtInit = boxCount;
}

void BoxesLabelController::UpdateBoxCount() {
    boxCount = currencyManager->RaccoonsBoxBalance() - (boxesManager->IsRaccoonBoxOpening() ? 1 : 0);
}

bool BoxesLabelController::CanOpenFreeBox() const {
    return boxesManager->HasFreeBoxes() &&
           (boxesManager->CanOpenFreeBoxWithoutVideo() ||
            gameStateManager->videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::FreeBox, false));
}

void BoxesLabelController::UpdateLabel() {
    UpdateLabel(boxesManager->IsRaccoonBoxOpening(), boxesManager->HasMaxRaccoonBoxes(), boxCount);
}

void BoxesLabelController::UpdateLabel(bool raccoonBoxOpening, bool maxBoxes, int count) {
    const bool isReady = CanOpenFreeBox() || boxesManager->RaccoonBoxReadyToOpen() ||
                         (count > 0 && boxesManager->IsRaccoonBoxReadyImmediately());
    const bool showsTimer = raccoonBoxOpening && !isReady;
    const bool showsCount = !isReady && !maxBoxes && count > 0;
    SetWiggling(isReady);
    exclamationMark->SetActive(isReady);
    maxLabel->GetObject().SetActive(!isReady && maxBoxes);
    countLabel->GetObject().SetActive(showsCount);
    if (showsCount && std::exchange(shownCount, count) != count) countLabel->SetText(Format("{0}", count));
    timerLabel->GetObject().SetActive(showsTimer);
    caption->SetActive(!showsTimer);
    if (showsTimer) UpdateTimer();

    button->SetTone(boxesManager->CheckDoubleBoxEvent() ? doubleBoxTone : plainTone);
}

void BoxesLabelController::UpdateTimer() {
    if (!boxesManager->IsRaccoonBoxOpening()) return;
    const TimeSpan left = boxesManager->GetRaccoonBoxTimeLeft();
    const auto seconds = static_cast<int64_t>(left.TotalSeconds());
    if (left <= TimeSpan()) {
        timerLabel->GetObject().SetActive(false);
        caption->SetActive(true);
    } else if (std::exchange(shownSeconds, seconds) != seconds) {
        timerLabel->SetText(Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds()));
    }
}

void BoxesLabelController::AddBox() {
    if (++boxCount > BoxesManager::MaxRaccoonBoxes) boxOverflowSequence->Play(true, false);
    UpdateLabel(boxesManager->IsRaccoonBoxOpening(), boxCount >= BoxesManager::MaxRaccoonBoxes, boxCount);
}

void BoxesLabelController::SetWiggling(bool wiggles) {
    if (wiggles == boxReadyToOpenSequence->Playing()) return;
    if (wiggles)
        boxReadyToOpenSequence->Play(true, false);
    else
        OnExit();
}

void BoxesLabelController::OnExit() {
    boxReadyToOpenSequence->Stop();
    boxRectTransform->SetLocalRotation(NoRotation);
    boxRectTransform->SetLocalScale(One);
}

void BoxesLabelController::Register() {
    using This = BoxesLabelController;
    Class<This, Component>("BoxesLabelController")
        .Field("Button", &This::button)
        .Field("PlainTone", &This::plainTone)
        .Field("DoubleBoxTone", &This::doubleBoxTone)
        .Field("Caption", &This::caption)
        .Field("CountLabel", &This::countLabel)
        .Field("MaxLabel", &This::maxLabel)
        .Field("TimerLabel", &This::timerLabel)
        .Field("ExclamationMark", &This::exclamationMark)
        .Field("BoxOverflowSequence", &This::boxOverflowSequence)
        .Field("BoxReadyToOpenSequence", &This::boxReadyToOpenSequence)
        .Field("BoxRectTransform", &This::boxRectTransform)
        .Call("AddBox", &This::AddBox, 13329610889593439735u)
        .MustBeCalled();
}

}
