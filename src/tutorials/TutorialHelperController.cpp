#include "tutorials/TutorialHelperController.h"

#include "engine/interface/Canvas.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "sequencer/OrrinSequence.h"
#include "tutorials/TutorialHelper.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TutorialHelperController::SetVisible(bool visible) { renderersRoot->SetActive(visible); }

void TutorialHelperController::SetAnimation(TutorialMode mode) {
    constexpr const char* Bookmarks[]{"Point", "Click", "SwipeLeft", "SwipeRight", "SwipeUp", "SwipeDown", "FastClick"};
    if (sequence) sequence->Play(Bookmarks[static_cast<int>(mode)], false);
}

void TutorialHelperController::StopAnimation() {
    if (sequence) sequence->Play("Stop", true);
}

void TutorialHelperController::PlayGOAnimation() {
    if (sequence) sequence->Play("Go", false);
}

void TutorialHelperController::Follow(Transform* element) {
    followed = element;
    if (followed) GetTransform().SetPosition(followed->Position());
}

void TutorialHelperController::EachLateFrame() {
    if (delayAmount) {
        *delayAmount -= Clock::FrameStep();
        if (*delayAmount <= 0) TutorialHelper::Show();
    }
    Follow(followed);
}

void TutorialHelperController::Register() {
    using This = TutorialHelperController;
    Class<This, Component>("TutorialHelperController")
        .Field("RenderersRoot", &This::renderersRoot)
        .Field("Sequence", &This::sequence)
        .Uses({"Point", "Click", "SwipeLeft", "SwipeRight", "SwipeUp", "SwipeDown", "FastClick", "Stop", "Go"});
}

}
