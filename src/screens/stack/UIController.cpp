#include "screens/stack/UIController.h"

#include "engine/interface/FadeGroup.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/Routine.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

/// With all that its sequence leaves alone, as balances in the corner.
static Engine::Routine FadeAway(Engine::Ref<Engine::FadeGroup> group, float seconds) {
    constexpr float FadeSeconds = 0.15f;
    for (float left = seconds; left > 0; left -= Engine::Clock::FrameStep()) {
        group->SetAlpha(std::min(left / FadeSeconds, 1.0f));
        co_await Engine::NextFrame();
    }
}

void UIController::OnUnload() {
    if (!leaveSequence || !leaveSequence->ActiveAndEnabled()) {
        GetObject().SetActive(false); // or a picture that the next screen keeps of the world would show its numbers
        return Engine::Destroy(&GetObject());
    }
    auto& group = GetObject().AddComponent<Engine::FadeGroup>();
    group.takesTouches = false;
    leaveSequence->Play("Hide", false);
    const auto secondsLeft = static_cast<float>(leaveSequence->Duration() - leaveSequence->CurrentTime());
    StartRoutine(FadeAway(&group, secondsLeft));
    Engine::Destroy(&GetObject(), secondsLeft);
}

void UIController::OnLoad() {
    for (auto& sequence : onLoadSequences) {
        sequence->Play(true, false);
        sequence->CustomUpdate(Engine::Clock::FrameStep());
    }
}

void UIController::Register() {
    Engine::Class<UIController, Engine::Component>("UIController")
        .StandsOn<Engine::Rectangle>()
        .Field("OpenDialogSound", &UIController::openDialogSound)
        .Field("OnLoadSequences", &UIController::onLoadSequences)
        .Field("LeaveSequence", &UIController::leaveSequence)
        .Uses({"Hide"});
}

}
