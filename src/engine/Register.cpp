#include "engine/Register.h"

#include "engine/content/Content.h"
#include "engine/objects/Register.h"
#include "engine/sound/Sound.h"

namespace Engine {

void RegisterEngine() {
    static bool done = false;
    if (done) return;
    done = true;
    // Those first whose classes others derive from.
    RegisterObjects();
    RegisterContent();
    RegisterSound();
}

}
