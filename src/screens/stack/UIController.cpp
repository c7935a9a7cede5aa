#include "screens/stack/UIController.h"

#include "engine/interface/FadeGroup.h"
#include "engine/interface/Rectangle.h"
#include "engine/objects/Routine.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

/// With all that its sequence leaves alone, as balances in the corner. It begins slowly, or what the sequence fades
/// would be gone too soon.
static Engine::Routine FadeAway(Engine::Ref<Engine::FadeGroup> group, float seconds) {
    for (float passed = 0; passed < seconds; passed += Engine::Clock::FrameStep()) {
        const float share = passed / seconds;
        group->SetAlpha(1 - share * share);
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
