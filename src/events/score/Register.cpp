/*
 * Registers the views and controllers of the score event's screens and of its pass by calling the
 * registration of each in turn.
 */
#include "events/score/Register.h"

#include "events/score/pass/BattlePassUnlockController.h"
#include "events/score/pass/PurchaseBattlePassUIController.h"
#include "events/score/screen/MilestoneRewardView.h"
#include "events/score/screen/MilestoneRowView.h"
#include "events/score/screen/ScoreEventRowViews.h"
#include "events/score/screen/ScoreEventScrollerController.h"
#include "events/score/screen/ScoreEventUIController.h"
#include "events/score/screen/ScoreEventVideoDividersUIController.h"

namespace Brenvik::Velmora {

// A new view or controller of the score event is registered by adding its call here; the row views
// share one function of their own.
void RegisterScoreEvent() {
    ScoreEventVideoDividersUIController::Register();
    MilestoneRewardView::Register();
    MilestoneRowView::Register();
    RegisterScoreEventRowViews();
    ScoreEventScrollerController::Register();
    ScoreEventUIController::Register();
    PurchaseBattlePassUIController::Register();
    BattlePassUnlockController::Register();
}

}
