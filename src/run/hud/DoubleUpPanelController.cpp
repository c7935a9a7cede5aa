/*
 * Shows the double-token panel with a countdown to a time of the current day. ShowDoubleUp fixes
 * the end once, and OnUpdate then compares it with the local clock until Hide clears the flag.
 */
#include "run/hud/DoubleUpPanelController.h"

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DoubleUpPanelController::ShowDoubleUp(Sprite* token, TimeSpan endTime) {
    GetObject().SetActive(true);
    if (token) seasonalTokenIcon->SetSprite(token);
    // Midnight of today plus the offset: 18 hours mean six this evening.
    end = Clock::LocalNow().Date() + endTime;
    doubleUpOrrinSequence->Play(true, false, Pentaro::Orrin::OrrinSequencePlayFlags::kNone, 0.5);
    showing = true;
}

void DoubleUpPanelController::Hide() {
    showing = false;
    GetObject().SetActive(false);
}

void DoubleUpPanelController::OnUpdate() {
    if (!showing) return;
    const auto seconds = static_cast<int64_t>((end - Clock::LocalNow()).TotalSeconds());
    // In the last second the text stays as it is. Otherwise it is rebuilt only when the whole
    // second changes, not in each frame.
    if (seconds < 1 || std::exchange(shownSeconds, seconds) == seconds) return;
    // 3725 seconds read 01:02:05.
    doubleUpTimerText->SetText(Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

void DoubleUpPanelController::Register() {
    using This = DoubleUpPanelController;
    Class<This, Component>("DoubleUpPanelController")
        .Field("SeasonalTokenIcon", &This::seasonalTokenIcon)
        .Field("DoubleUpTimerText", &This::doubleUpTimerText)
        .Field("DoubleUpOrrinSequence", &This::doubleUpOrrinSequence);
}

}
