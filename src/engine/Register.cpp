/*
 * Runs the registration of the engine's modules one after another in a fixed order, once per
 * process.
 */
#include "engine/Register.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/drawing/Drawing.h"
#include "engine/input/Input.h"
#include "engine/interface/Register.h"
#include "engine/objects/Register.h"
#include "engine/particles/Particles.h"
#include "engine/sound/Sound.h"
#include "engine/text/Register.h"

namespace Engine {

void RegisterEngine() {
    static bool done = false;
    if (done) return;
    // Set before the work, so that a call from within one of these functions returns instead of
    // registering everything twice.
    done = true;
    // Those first whose classes others derive from.
    RegisterObjects();
    RegisterContent();
    RegisterInput();
    RegisterDrawing();
    RegisterParticles();
    RegisterText();
    RegisterInterface();
    RegisterAnimation();
    RegisterSound();
}

}
