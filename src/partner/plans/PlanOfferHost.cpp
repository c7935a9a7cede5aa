#include "partner/plans/PlanOfferHost.h"

#include "engine/time/Clock.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "partner/plans/DromelOfferManager.h"

namespace Dromel {

void PlanOfferHost::Enter(Engine::Transform& column) {
    offers = DromelGameCommonMain::Instance()->dromelOfferManager;
    offers->offerManagerEnable = true;
    offers->ButtonEnable(&column, true);
}

void PlanOfferHost::CloseDialogs() {
    while (IsDialogOpen()) offers->CloseDialogSuccess();
}

void PlanOfferHost::Leave() {
    if (!offers) return;
    CloseDialogs();
    offers->ButtonEnable(nullptr, false);
    offers->offerManagerEnable = false;
    offers = nullptr;
}

void PlanOfferHost::Update() {
    constexpr float RefreshSeconds = 1;
    secondsToRefresh -= Engine::Clock::FrameStep();
    if (!offers || secondsToRefresh > 0) return;
    secondsToRefresh = RefreshSeconds;
    offers->UpdataButtonState();
}

bool PlanOfferHost::IsDialogOpen() const { return offers && offers->Showing(); }

bool PlanOfferHost::TryCloseDialog() {
    if (!IsDialogOpen()) return false;
    offers->ActionExit();
    return true;
}

}
