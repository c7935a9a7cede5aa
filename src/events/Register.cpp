/*
 * Registers what the events need by type and name. RegisterEvents calls the registration of the
 * common row view and those of the missions, the score event and the token event, and then
 * registers the screens of all three itself.
 */
#include "events/Register.h"

#include "events/common/ScrollerCellView.h"
#include "events/missions/EventsBannerState.h"
#include "events/missions/EventsInfoState.h"
#include "events/missions/EventsState.h"
#include "events/missions/NewSpecialEventsState.h"
#include "events/missions/Register.h"
#include "events/missions/UnlockSpecialEventsState.h"
#include "events/score/Register.h"
#include "events/score/ScoreEventState.h"
#include "events/score/pass/BattlePassUnlockState.h"
#include "events/score/pass/PurchaseBattlePassState.h"
#include "events/tokens/Register.h"
#include "events/tokens/SeasonalTokenEventState.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterEvents() {
    ScrollerCellView::Register();
    RegisterMissions();
    RegisterScoreEvent();
    RegisterTokenEvent();

    // The names are texts of their own and don't always follow the class, as "Banner" and
    // "SeasonalTokens" show, so renaming a class must leave them as they are.
    RegisterState<EventsState>("Events");
    RegisterState<EventsBannerState>("Banner");
    RegisterState<EventsInfoState>("EventsInfo");
    RegisterState<UnlockSpecialEventsState>("UnlockSpecialEvents");
    RegisterState<NewSpecialEventsState>("NewSpecialEvents");
    RegisterState<SeasonalTokenEventState>("SeasonalTokens");
    RegisterState<ScoreEventState>("ScoreEvent");
    RegisterState<PurchaseBattlePassState>("PurchaseBattlePass");
    RegisterState<BattlePassUnlockState>("BattlePassUnlock");
}

}
