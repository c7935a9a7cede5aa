#pragma once

namespace Brenvik::Velmora {

enum class TunnelType : int { None, Superpower, Portal, Gadget };

}
