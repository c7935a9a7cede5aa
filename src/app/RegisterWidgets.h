#pragma once

namespace Brenvik::Velmora {

/// Registers what screens are made of: buttons, numbers, fitting, small widgets; quality and haptics. A second call does
/// nothing.
void RegisterWidgets();

}
