#include "news/screen/NewsActionButton.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "news/NewsStateManager.h"

namespace Brenvik::Velmora {

void NewsActionButton::Bind(NewsStateManager& manager, Engine::Value data) {
    stateManager = &manager;
    userActionData = std::move(data);
}

void NewsActionButton::RegisterDown(NewsStateManager& manager, NewsAction action, Engine::Value data) {
    downGameAction = action;
    Bind(manager, std::move(data));
}

void NewsActionButton::RegisterClick(NewsStateManager& manager, NewsAction action, Engine::Value data) {
    clickGameAction = action;
    Bind(manager, std::move(data));
}

void NewsActionButton::RegisterCancel(NewsStateManager& manager, NewsAction action, Engine::Value data) {
    cancelGameAction = action;
    Bind(manager, std::move(data));
}

void NewsActionButton::UnregisterAll() {
    downGameAction = NewsAction::None;
    clickGameAction = NewsAction::None;
    cancelGameAction = NewsAction::None;
    userActionData = {};
    stateManager = nullptr;
}

bool NewsActionButton::CanFire() const {
    return CanTouch() && !StateManager<>::stateChanging && !StateManager<>::actionTriggeredInUpdate &&
           stateManager->IsActive();
}

bool NewsActionButton::FireActionDown() { return stateManager->FireAction(downGameAction, userActionData); }
bool NewsActionButton::FireActionClick() { return stateManager->FireAction(clickGameAction, userActionData); }
bool NewsActionButton::FireActionCancel() { return stateManager->FireAction(cancelGameAction, userActionData); }

bool NewsActionButton::DelayTouch() const { return delayedTouch && Engine::Clock::RealSinceStart() - createdAt < 1; }

void NewsActionButton::WhenCreated() {
    AbstractActionButton::WhenCreated();
    createdAt = Engine::Clock::RealSinceStart();
    for (auto* down : {&onPointerDownSuccess, &onPointerDownFailed}) down->Add(this, &NewsActionButton::PlayDown);
    for (auto* up : {&onPointerUpSuccess, &onPointerUpFailed}) up->Add(this, &NewsActionButton::PlayUp);
}

void NewsActionButton::PlayDown() {
    if (ActiveAndEnabled()) audioEventDown.Play();
}

void NewsActionButton::PlayUp() {
    if (ActiveAndEnabled()) audioEventUp.Play();
}

void NewsActionButton::Register() {
    Engine::Class<NewsActionButton, AbstractActionButton>("NewsActionButton")
        .Field("AudioEventDown", &NewsActionButton::audioEventDown)
        .Field("AudioEventUp", &NewsActionButton::audioEventUp);
}

}
