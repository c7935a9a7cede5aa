/*
 * Keeps the display lit by switching SDL's screen saver off.
 */
#include "engine/device/KeepAwake.h"

#include <SDL.h>

namespace Engine {

void KeepAwake(bool awake) { awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); }
bool IsKeptAwake() { return !SDL_IsScreenSaverEnabled(); }

}
