#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// The colours of a world, as docs/look.md lists them: what its sky, its air and its light are made of. Its models have
/// theirs painted on.
class WorldLook : public Engine::Asset {
public:
    using Colour = Engine::Colour;

    Colour skyTop, skyMiddle, horizon, mist;
    Colour sun, score; // score: of the numbers on the sun
    Colour farPeak, farPeakShade, nearPeak, nearPeakShade;
    Colour light = Engine::White, shade, shadow;
    bool windFromRight = false; // peaks lean with it
    int stars = 0;

    /// From now on everything is drawn in this world's light, and fades into its air. `horizon`: below the upper edge
    /// of a picture 540 x 960.
    void Show(float horizonHeight) const;

    static void Register();
};

}
