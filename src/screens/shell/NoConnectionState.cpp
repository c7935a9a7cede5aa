/*
 * Opens the notice and passes the reason on to its controller; without one, the text set by the
 * controller's OnAwake stays.
 */
#include "screens/shell/NoConnectionState.h"

#include "screens/shell/NoConnectionUIController.h"

namespace Brenvik::Velmora {

void NoConnectionState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    ClosableState::OnEnter(previousState, data);
    if (auto why = data.Record<NoConnectionData>())
        dynamic_cast<NoConnectionUIController&>(*uiController).Init(why->noConnectionType);
}

}
