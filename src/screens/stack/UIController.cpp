#include "screens/stack/UIController.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void UIController::OnUnload() { Engine::Destroy(&GetObject()); }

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
        .Field("OnLoadSequences", &UIController::onLoadSequences);
}

}
