#include "engine/Register.h"

namespace Engine {

void RegisterEngine() {
    static bool done = false;
    if (done) return;
    done = true;
    // Each module's function, those first whose classes others derive from.
}

}
