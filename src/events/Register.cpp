#include "events/Register.h"

#include "events/common/ScrollerCellView.h"
#include "events/missions/Register.h"

namespace Brenvik::Velmora {

void RegisterEvents() {
    ScrollerCellView::Register();
    RegisterMissions();
}

}
