/*
 * Counts frames and real time while the shared switch is on, and shows the rate about twice a
 * second.
 */
#include "debug/performance/FpsController.h"

#include "engine/interface/Text.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void FpsController::WhenCreated() { content->SetActive(showFpsPing); }

void FpsController::EachFrame() {
    // Checked every frame, because the switch is static and can change at any time from outside.
    content->SetActive(showFpsPing);
    if (!showFpsPing) return;
    ++frames;
    // Real time keeps the rate independent of the game's own clock.
    accum += static_cast<float>(Engine::Clock::RealFrameStep());
    if (accum < FpsUpdateInterval) return;
    // Divides by the time that really passed, not by the interval: 31 frames in 0.52 seconds give
    // 59.6, shown as 60.
    fpsText->SetText(std::to_string(Engine::RoundToInt(static_cast<float>(frames) / accum)));
    accum = 0;
    frames = 0;
}

void FpsController::Register() {
    Engine::Class<FpsController, Engine::Component>("FpsController")
        .Field("FpsText", &FpsController::fpsText)
        .Field("Content", &FpsController::content);
    Engine::Class<DevBETextController, Engine::Component>("DevBETextController")
        .Field("Text", &DevBETextController::text)
        .Field("ShowDevBEText", &DevBETextController::showDevBEText);
}

}
