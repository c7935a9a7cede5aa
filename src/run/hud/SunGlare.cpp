#include "run/hud/SunGlare.h"

#include "effects/scenery/Landscape.h"
#include "effects/scenery/PictureLens.h"
#include "engine/drawing/Shader.h"
#include "engine/interface/FadeGroup.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// Where the sun's middle is in the picture, in pixels from the lower left, one over its radius, and how strong it is.
static const ValueId Glare("_GlobalGlare");

void SunGlare::EachLateFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const Vector2 size = camera->PixelSize();
    const float scale = PictureLens::Scale(size);
    const float height = (PictureLens::Height - RunLandscape::SunCentre.y) * scale;
    const float alpha = GetComponent<FadeGroup>()->GetAlpha();
    ShaderGlobals::SetVector(Glare, {size.x / 2, height, 1 / (RunLandscape::SunRadius * scale), alpha});
}

void SunGlare::WhenDisabled() { ShaderGlobals::SetVector(Glare, Vector4(0)); }

void SunGlare::Register() { Class<SunGlare, Component>("SunGlare"); }

}
