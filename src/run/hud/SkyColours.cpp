#include "run/hud/SkyColours.h"

#include "effects/scenery/WorldLook.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SkyColours::EachLateFrame() {
    constexpr float FadeSeconds = 0.2f;
    const WorldLook* look = WorldLook::Shown();
    if (!look) return;
    if (look != shownFor.Get()) {
        before = shownFor;
        fade = shownFor ? 0 : 1;
        shownFor = look;
        const bool isDark = 0.3f * look->skyTop.r + 0.59f * look->skyTop.g + 0.11f * look->skyTop.b < 0.45f;
        for (auto& piece : pieces) piece->FadeToTone(isDark ? Tone::Paper : Tone::Ink, fade < 1 ? FadeSeconds : 0);
    } else if (fade >= 1) {
        return;
    }
    fade = std::min(fade + Clock::FrameStep() / FadeSeconds, 1.0f);
    const WorldLook& from = before ? *before : *look;
    const auto mixed = [&](Colour WorldLook::* colour) { return from.*colour + (look->*colour - from.*colour) * fade; };
    for (auto& graphic : onSun) graphic->SetColour(mixed(&WorldLook::score));
    for (auto& graphic : suns) graphic->SetColour(mixed(&WorldLook::sun));
    for (auto& graphic : grounds) graphic->SetColour(mixed(&WorldLook::nearPeakShade));
}

void SkyColours::Register() {
    Engine::Class<SkyColours, Engine::Component>("SkyColours")
        .Field("pieces", &SkyColours::pieces)
        .Field("onSun", &SkyColours::onSun)
        .Field("suns", &SkyColours::suns)
        .Field("grounds", &SkyColours::grounds);
}

}
