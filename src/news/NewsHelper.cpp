/*
 * Stores each flag before raising its callback, because the callbacks carry no value and the
 * managers read the fields back.
 */
#include "news/NewsHelper.h"

#include "news/NewsPlugin.h"

namespace Brenvik::Velmora {

void NewsHelper::Init() { promoNewsPlugin->InitNews(); }

// No callback is raised here: ManualNewsManager compares the path each time it is asked for the
// handler.
void NewsHelper::OnManualNewsButtonUpdate(std::string buttonImg, std::string buttonEffectId) {
    manualNewsButtonImg = std::move(buttonImg);
    manualNewsButtonEffectId = std::move(buttonEffectId);
}

void NewsHelper::OnNewsClosed(bool manualNews) {
    (manualNews ? onManualNewsClosedAction : onAutoNewsClosedAction).Raise();
}

void NewsHelper::OnAutoNewsReady(bool ready) {
    isAutoNewsReady = ready;
    onAutoNewsReadyAction();
}

void NewsHelper::OnAutoNewsPending(bool pending) {
    isAutoNewsPending = pending;
    onAutoNewsPendingAction();
}

void NewsHelper::OnManualNewsReady(bool ready) {
    isManualNewsReady = ready;
    onManualNewsReadyAction();
}

}
