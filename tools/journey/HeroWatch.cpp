/*
 * Judges from rendered pixels how much of the hero can be seen during a run. EndFrame picks the
 * frames to look at, and PartInSight draws the scene four times with different renderers shown and
 * compares the pictures. Looks that find too little of him add up, and the third in a row counts
 * as a hiding and calls back. Stop prints the totals and turns such hidings into a Failure.
 */
#include "HeroWatch.h"

#include "Script.h"
#include "autopilot/Autopilot.h"
#include "characters/VqCharacterController.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Window.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/record/RunnerStateData.h"

namespace Journey {

using namespace Engine;

static std::vector<uint8_t> Look(Camera& camera) {
    Drawing::Render(camera);
    Window::Screen().Resolve();
    return Window::Screen().ReadPixels();
}

static int CountDifferent(const std::vector<uint8_t>& a, const std::vector<uint8_t>& b) {
    constexpr int Visible = 24; // of 255, over the three colours
    int count = 0;
    for (size_t i = 0; i < a.size(); i += 4)
        count += std::abs(a[i] - b[i]) + std::abs(a[i + 1] - b[i + 1]) + std::abs(a[i + 2] - b[i + 2]) > Visible;
    return count;
}

float HeroWatch::PartInSight() {
    const auto& run = *Autopilot::CurrentRun();
    Camera& camera = *run.cameraFollowPlayer->camera;
    std::vector<Renderer*> hero, others;
    for (Renderer* renderer : Renderer::All()) {
        // Renderers that are already hidden stay out of both lists; otherwise the last `show`
        // calls would switch them on.
        if (!renderer->IsShown()) continue;
        const bool isHis = renderer->GetTransform().IsChildOf(run.characterController->GetTransform());
        (isHis ? hero : others).push_back(renderer);
    }
    const auto show = [](const std::vector<Renderer*>& renderers, bool value) {
        for (Renderer* renderer : renderers) renderer->SetShown(value);
    };
    const auto whole = Look(camera);
    show(hero, false);
    const auto without = Look(camera);
    show(others, false);
    const auto nothing = Look(camera);
    show(hero, true);
    const auto alone = Look(camera);
    show(others, true);
    const int most = CountDifferent(alone, nothing);
    // Pixels that he changes in the full scene, over those that he fills alone: 240 of 2000 give
    // 0.12, which is below `Enough`. If he fills none even alone, he counts as hidden.
    return most == 0 ? 0 : static_cast<float>(CountDifferent(whole, without)) / static_cast<float>(most);
}

void HeroWatch::EndFrame() {
    constexpr float Enough = 0.15f;
    // At 60 frames a second this lets every tenth frame through.
    if (!isOn || ++frames % RoundToInt(1 / Clock::FrameStep() / 6) != 0) return;
    const auto* run = Autopilot::CurrentRun();
    if (!run || !run->cameraFollowPlayer->camera->ActiveAndEnabled()) return;
    ++looks;
    const float inSight = PartInSight();
    if (inSight < Enough) ++looksHidden;
    hiddenInARow = inSight < Enough ? hiddenInARow + 1 : 0;
    // Equality makes a longer hiding count once; a look that finds him starts the count again.
    if (hiddenInARow != 3) return;
    ++timesHidden;
    where += " " + run->runnerStateData->currentBlockId;
    // PartInSight ended on a picture of the hero alone, so the whole scene is drawn again for a
    // callback that may save it.
    Look(*run->cameraFollowPlayer->camera);
    whenHidden(run->runnerStateData->currentBlockId);
}

void HeroWatch::Stop() {
    isOn = false;
    std::printf("%d looks at the hero, who was hidden in %d\n", looks, looksHidden);
    if (timesHidden > 0) throw Failure("the hero was hidden " + std::to_string(timesHidden) + " times, in" + where);
}

}
