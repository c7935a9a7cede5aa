/*
 * Registers ScrollerCellView with the engine by name, together with ListCell.
 */
#include "events/common/ScrollerCellView.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void ScrollerCellView::Register() { Engine::Class<ScrollerCellView, Engine::ListCell>("ScrollerCellView"); }

}
