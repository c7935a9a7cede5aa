/*
 * Writes a boss's two colours into the background's shader values, top as _Color1 and bottom as
 * _Color0. They sit on the shared material, so other renderers that use it take them on too.
 */
#include "run/setpieces/boss/BossFightBackground.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossFightBackground::Init(Colour top, Colour bottom) {
    ShaderValues& values = background->SharedMaterial()->values;
    values.SetColour("_Color1", top);
    values.SetColour("_Color0", bottom);
}

void BossFightBackground::Register() {
    Class<BossFightBackground, Component>("BossFightBackground")
        .Field("Background", &BossFightBackground::background)
        .Field("Animation", &BossFightBackground::animation);
}

}
