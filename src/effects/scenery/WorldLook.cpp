/*
 * Makes the looks of worlds known to the registry, with a name for each field and each kind of
 * peak. `shown` is left out, since it is shared by all looks and no part of one.
 */
#include "effects/scenery/WorldLook.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void WorldLook::Register() {
    // Comes before the class, which has a field of this type. A new kind needs a name here and a
    // case in PeakFaces, without which PaintPeak gets no faces and paints nothing.
    Enumeration<Peaks>("WorldPeaks", {{"Sails", Peaks::Sails},
                                      {"Spires", Peaks::Spires},
                                      {"Bells", Peaks::Bells},
                                      {"Mesas", Peaks::Mesas},
                                      {"Arches", Peaks::Arches}});
    Class<WorldLook, Asset>("WorldLook")
        .Field("skyTop", &WorldLook::skyTop)
        .Field("skyMiddle", &WorldLook::skyMiddle)
        .Field("horizon", &WorldLook::horizon)
        .Field("mist", &WorldLook::mist)
        .Field("sun", &WorldLook::sun)
        .Field("score", &WorldLook::score)
        .Field("farPeak", &WorldLook::farPeak)
        .Field("farPeakShade", &WorldLook::farPeakShade)
        .Field("nearPeak", &WorldLook::nearPeak)
        .Field("nearPeakShade", &WorldLook::nearPeakShade)
        .Field("light", &WorldLook::light)
        .Field("shade", &WorldLook::shade)
        .Field("shadow", &WorldLook::shadow)
        .Field("windFromRight", &WorldLook::windFromRight)
        .Field("stars", &WorldLook::stars)
        .Field("peaks", &WorldLook::peaks)
        .Field("eclipse", &WorldLook::eclipse)
        .Field("lake", &WorldLook::lake);
}

}
