#include "settings/gates/AdProviderCellView.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void AdProviderCellView::Register() { Engine::Class<AdProviderCellView, Engine::ListCell>("AdProviderCellView"); }

}
