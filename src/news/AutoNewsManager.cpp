/*
 * Copies the helper's automatic-news flags whenever its callbacks fire, and opens the news through
 * the plugin.
 */
#include "news/AutoNewsManager.h"

#include "news/NewsHelper.h"
#include "news/NewsPlugin.h"

namespace Brenvik::Velmora {

void AutoNewsManager::Init() {
    promoNewsHelper->onAutoNewsClosedAction.Add(this, &AutoNewsManager::OnNewsClosed);
    promoNewsHelper->onAutoNewsReadyAction.Add(this, &AutoNewsManager::OnAutoNewsReady);
    promoNewsHelper->onAutoNewsPendingAction.Add(this, &AutoNewsManager::OnAutoNewsPending);
}

void AutoNewsManager::OpenNews() {
    // Cleared before the call, so one ready message leads to one opening; OnAutoNewsReady has to
    // set it again.
    isNewsReady = false;
    promoNewsHelper->promoNewsPlugin->OpenAutoNews();
}

void AutoNewsManager::OnAutoNewsReady() { isNewsReady = promoNewsHelper->isAutoNewsReady; }
void AutoNewsManager::OnAutoNewsPending() { isNewsPending = promoNewsHelper->isAutoNewsPending; }

}
