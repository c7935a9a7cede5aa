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
    enum class Peaks : int { Sails, Spires, Bells, Mesas, Arches } peaks = Peaks::Sails;
    bool eclipse = false; // the sun is dark, and has a corona
    bool lake = false;    // the mist below the horizon glitters

    /// The look of the environment that things are drawn in now. None before the first, or if that one has none.
    static WorldLook* Shown() { return shown; }
    static void SetShown(WorldLook* look) { shown = look; }

    static void Register();

private:
    inline static Engine::Ref<WorldLook> shown;
};

}
