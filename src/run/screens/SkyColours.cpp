#include "run/screens/SkyColours.h"

#include "effects/scenery/WorldLook.h"
#include "engine/registry/Class.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

void SkyColours::EachLateFrame() {
    const WorldLook* look = WorldLook::Shown();
    if (!look || look == shownFor.Get()) return;
    shownFor = look;
    const bool isDark = 0.3f * look->skyTop.r + 0.59f * look->skyTop.g + 0.11f * look->skyTop.b < 0.45f;
    for (auto& piece : pieces) piece->SetTone(isDark ? Tone::Paper : Tone::Ink);
    for (auto& graphic : onSun) graphic->SetColour(look->score);
    for (auto& graphic : suns) graphic->SetColour(look->sun);
    for (auto& graphic : grounds) graphic->SetColour(look->nearPeakShade);
}

void SkyColours::Register() {
    Engine::Class<SkyColours, Engine::Component>("SkyColours")
        .Field("pieces", &SkyColours::pieces)
        .Field("onSun", &SkyColours::onSun)
        .Field("suns", &SkyColours::suns)
        .Field("grounds", &SkyColours::grounds);
}

}
