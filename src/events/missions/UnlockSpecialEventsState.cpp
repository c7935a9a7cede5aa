/*
 * Passes the number of missing runs to the screen's controller once the base state has loaded, or
 * zero without a number.
 */
#include "events/missions/UnlockSpecialEventsState.h"

#include "events/missions/screens/MissionNotices.h"
#include "screens/states/GameAction.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UnlockSpecialEventsState::OnLoad(BaseGameState* previousState, Value data) {
    ClosableState::OnLoad(previousState, data);
    dynamic_cast<UnlockSpecialEventsUIController&>(*uiController).Init(data.GetOr(0));
}

}
