/*
 * Fills the parts that mission tickets have in common. SetData stores the row and the game first,
 * then has the derived class draw itself through Render, which picks from ShowGoal, ShowReward and
 * ShowProgress. After that, Refresh keeps the timer going.
 */
#include "events/missions/cells/EventCellView.h"

#include "core/localisation/L10n.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "events/missions/MissionTime.h"
#include "events/missions/cells/GoalIcon.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Palette.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The callback is taken out before it is called, so a second call does nothing, even one made from
// within the callback.
void CallBackForStateEnd::CloseLastState() {
    if (const auto callback = std::exchange(closeState, {})) callback();
}

// Render needs both pointers, so they are set first. Refresh is called by its class name to reach
// the base version: an override that draws again would otherwise do all the work twice.
void EventCellView::SetData(std::shared_ptr<const EventCellData> row, VqGameStateManager& game) {
    data = std::move(row);
    gameStateManager = &game;
    Render();
    EventCellView::Refresh();
}

// Mission() is read only if the template has a timer, so a header without one, whose mission is
// null, gets through.
void EventCellView::Refresh() {
    if (timeLeftText)
        timeLeftText->SetText(TimerTextHelper::GetFormattedTimerText(MissionTime::Until(Mission().eventEnd)));
}

void EventCellView::ShowGoal() {
    titleText->SetText(L10n::GetText(Mission().goalData.eventL10N.l10NTitle));
    descriptionText->SetText(L10n::GetText(Goal().goalL10N, Goal().goalNumber));
    iconForSpecialEvent->SetSprite(GoalIconOf(Mission(), *gameStateManager->uiManager));
}

// Thousands are grouped, so 1500 with the usual sign reads "+ 1,500".
void EventCellView::ShowReward(const std::string& sign) {
    rewardAmountText->SetIcon(gameStateManager->uiManager->GetSpriteForRewardType(Goal().rewardType));
    rewardAmountText->SetText(sign + Format("{0:#,0}", Goal().rewardAmount));
}

// A progress of 1200 towards 5000 reads "1,200/5,000". The bar turns from teal to gold when the
// goal is done.
void EventCellView::ShowProgress() {
    progressBarText->SetText(Format("{0:#,0}/{1:#,0}", Goal().progress, Goal().goalNumber));
    progressBarImage->SetFillAmount(Goal().Share());
    progressBarImage->SetColour(Goal().IsGoalDone() ? Palette::Gold : Palette::Teal);
}

void EventCellView::Register() {
    Class<CallBackForStateEnd, Component>("CallBackForStateEnd")
        .Call("CloseLastState", &CallBackForStateEnd::CloseLastState, 3807354437253799709u)
        .MustBeCalled();
    using This = EventCellView;
    Class<This, ListCell>("EventCellView")
        .Field("TitleText", &This::titleText)
        .Field("DescriptionText", &This::descriptionText)
        .Field("TimeLeftText", &This::timeLeftText)
        .Field("RewardAmountText", &This::rewardAmountText)
        .Field("ProgressBarText", &This::progressBarText)
        .Field("ProgressBarImage", &This::progressBarImage)
        .Field("IconForSpecialEvent", &This::iconForSpecialEvent)
        .Field("HidePanelSequence", &This::hidePanelSequence)
        .Uses({"EndPosition"})
        .Field("CallBackForStateEnd", &This::callBackForStateEnd);
}

}
