/*
 * Remembers the light enabled last and gives the direction towards it, or a fixed one while no
 * light is active.
 */
#include "engine/drawing/Light.h"

#include "engine/maths/Maths.h"

namespace Engine {

static Ref<Light> theLight;

Vector3 Light::Direction() {
    if (theLight && theLight->ActiveAndEnabled()) return -theLight->GetTransform().GetForward();
    return Normalised(Vector3(-0.62f, 0.62f, -0.48f));
}

void Light::WhenEnabled() { theLight = this; }

}
