/*
 * Follows the helper's manual-news callbacks, opens the news through the plugin and keeps one
 * button handler for the current picture.
 */
#include "news/ManualNewsManager.h"

#include "news/NewsHelper.h"
#include "news/NewsPlugin.h"
#include "news/button/ManualNewsButtonHandler.h"

namespace Brenvik::Velmora {

void ManualNewsManager::Init() {
    promoNewsHelper->onManualNewsClosedAction.Add(this, &ManualNewsManager::OnNewsClosed);
    promoNewsHelper->onManualNewsReadyAction.Add(this, &ManualNewsManager::OnManualNewsReady);
}

// Readiness stays as it is, so the player can open the same news again.
void ManualNewsManager::OpenNews() { promoNewsHelper->promoNewsPlugin->OpenManualNews(); }

void ManualNewsManager::OnManualNewsReady() { isNewsReady = promoNewsHelper->isManualNewsReady; }

std::shared_ptr<ManualNewsButtonHandler> ManualNewsManager::GetButtonHandler() {
    const std::string& path = promoNewsHelper->manualNewsButtonImg;
    // The path alone decides about a new handler; the effect id is read only when one is prepared.
    if (path.empty())
        currentButtonHandler = nullptr;
    else if (!currentButtonHandler || currentButtonHandler->buttonImgUrl != path)
        currentButtonHandler = ManualNewsButtonHandler::Prepare(path, promoNewsHelper->manualNewsButtonEffectId);
    return currentButtonHandler;
}

}
