/*
 * Silences the game, sets a drag threshold for news and starts the news state machine, then undoes
 * all three on exit. While active, it polls that machine and goes home once it is idle.
 */
#include "news/NewsProxyState.h"

#include "kinds/HomeStateData.h"
#include "news/ManualNewsInteraction.h"
#include "news/NewsStateManager.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/TouchEventSystem.h"

namespace Brenvik::Velmora {

class HomeState;

void NewsProxyState::OnEnter(BaseGameState*, Engine::Value) {
    OnEnterInternal(*gameStateManager->manualNewsInteraction);
}

void NewsProxyState::OnEnterInternal(NewsInteraction& interaction) {
    now->hush.Begin(*gameStateManager->gameAudioEventManager);
    // The exchange keeps the game's own value for OnExit: a threshold of 10 is remembered as 10
    // while 15 applies.
    if (auto* touches = TouchEventSystem::Current())
        now->gamePixelDragThreshold = std::exchange(touches->dragThreshold, NewsDragTreshold);
    gameStateManager->newsStateManager->Enter(interaction);
}

// Asking each frame also leads out of news that failed to open.
void NewsProxyState::OnUpdate() {
    if (!gameStateManager->newsStateManager->IsActive())
        gameStateManager->Open<HomeState>(std::make_shared<HomeStateData>());
}

void NewsProxyState::OnExit(BaseGameState*, Engine::Value) {
    // The news machine is left first, before touch and sound return to the game.
    gameStateManager->newsStateManager->Exit();
    if (auto* touches = TouchEventSystem::Current()) touches->dragThreshold = now->gamePixelDragThreshold;
    now->hush.End(*gameStateManager->gameAudioEventManager);
}

}
