#pragma once

namespace Engine {

/// While it is on, the device doesn't darken its display by itself. At first it is off.
void KeepAwake(bool awake);
bool IsKeptAwake();

}
