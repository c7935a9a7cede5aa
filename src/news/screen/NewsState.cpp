#include "news/screen/NewsState.h"

#include "core/util/BuildConfig.h"
#include "engine/registry/Class.h"
#include "news/NewsInteraction.h"
#include "news/NewsManager.h"

namespace Brenvik::Velmora {

void NewsState::OnEnter(NewsState*, Engine::Value) {
    if (!newsInteractionRef) return;
    NewsManager& news = newsInteractionRef->GetNewsManager();
    news.onNewsClosedAction.Add(this, &NewsState::Close);
    news.OpenNews();
}

void NewsState::OnExit(NewsState*, Engine::Value) {
    if (newsInteractionRef) newsInteractionRef->GetNewsManager().onNewsClosedAction.Remove(this, &NewsState::Close);
    newsInteractionRef = nullptr;
}

void NewsState::OnAction(NewsAction action, Engine::Value) {
    if (action == NewsAction::Close || action == NewsAction::BackButton) return Close();
    if (BuildConfig::IsProdOrDevel())
        throw Engine::InvalidOperationError("GameAction not found: " + Engine::Value(action).Text() + " in " +
                                            LevelName);
}

void RegisterNewsActions() {
    using enum NewsAction;
    Engine::Enumeration<NewsAction>("NewsAction", {{"None", None},
                                                   {"Ok", Ok},
                                                   {"Close", Close},
                                                   {"BackButton", BackButton},
                                                   {"Left", Left},
                                                   {"Right", Right},
                                                   {"Up", Up},
                                                   {"Down", Down},
                                                   {"NewsOpenURL", NewsOpenURL}});
}

}
