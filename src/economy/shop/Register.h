#pragma once

namespace Brenvik::Velmora {

/// The shop's screens, rows and cards.
void RegisterShop();

}
