#include "screens/stack/UIController.h"

#include "engine/interface/FadeGroup.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void UIController::OnUnload() {
    if (!leaveSequence || !leaveSequence->ActiveAndEnabled()) {
        GetObject().SetActive(false); // or a picture that the next screen keeps of the world would show its numbers
        return Engine::Destroy(&GetObject());
    }
    GetObject().AddComponent<Engine::FadeGroup>().takesTouches = false;
    leaveSequence->Play("Hide", false);
    Engine::Destroy(&GetObject(), static_cast<float>(leaveSequence->Duration() - leaveSequence->CurrentTime()));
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
