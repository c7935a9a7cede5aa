/*
 * Colours the inner and outer flare of an exhaust by writing two shader colours to each renderer's
 * own values.
 */
#include "characters/addons/GadgetExhaustController.h"

#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static void TintExhaustFlare(Renderer& flare, Colour lower, Colour upper) {
    flare.Values().SetColour("_MultColor0", lower);
    flare.Values().SetColour("_MultColor1", upper);
}

// The inner pair comes first, then the outer; all four have one type, so the compiler won't notice
// a swap. Both renderers must be set, as they are dereferenced without a test.
void GadgetExhaustController::SetExhaustColors(Colour innerFlareColor1, Colour innerFlareColor2,
                                               Colour outerFlareColor1, Colour outerFlareColor2) {
    TintExhaustFlare(*innerFlareRenderer, innerFlareColor1, innerFlareColor2);
    TintExhaustFlare(*outerFlareRenderer, outerFlareColor1, outerFlareColor2);
}

void GadgetExhaustController::Register() {
    Class<GadgetExhaustController, Component>("GadgetExhaustController")
        .Field("innerFlareRenderer", &GadgetExhaustController::innerFlareRenderer)
        .Field("outerFlareRenderer", &GadgetExhaustController::outerFlareRenderer);
}

}
