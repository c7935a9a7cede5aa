#pragma once

namespace Brenvik::Velmora {

enum class BoxType : int { None, Free, Raccoon, Premium, Gadget };

}
