#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the background work of purchases.
class PurchasingWorker : public Engine::Object {};

}
