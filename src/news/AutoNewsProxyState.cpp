/*
 * Enters the shared news flow with the automatic news.
 */
#include "news/AutoNewsProxyState.h"

#include "news/AutoNewsInteraction.h"
#include "screens/states/VqGameStateManager.h"
#include "user/services/VqEventingAppSession.h"

namespace Brenvik::Velmora {

void AutoNewsProxyState::OnEnter(BaseGameState*, Engine::Value) {
    // VqMasterPopUpManager holds special offers back while this isn't below the current session.
    autoNewsShowInSession = gameStateManager->appSession->SessionId();
    OnEnterInternal(*gameStateManager->autoNewsInteraction);
}

}
