#include "events/Register.h"

#include "events/common/ScrollerCellView.h"
#include "events/missions/Register.h"
#include "events/score/Register.h"
#include "events/tokens/Register.h"

namespace Brenvik::Velmora {

void RegisterEvents() {
    ScrollerCellView::Register();
    RegisterMissions();
    RegisterScoreEvent();
    RegisterTokenEvent();
}

}
