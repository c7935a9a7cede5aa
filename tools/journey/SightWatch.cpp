/*
 * Watches whether the hero or the score stays visible in a run, by drawing the scene with and
 * without it and comparing the pictures. EndFrame looks about six times a second, and LookAt finds
 * which pixels the subject covers alone and which of them still show in the full scene. Three
 * hidden looks in a row make one case, for which whenHidden is called. Stop prints the sums and
 * throws if there was a case. Start must name the subject first; until then EndFrame does nothing.
 */
#include "SightWatch.h"

#include "Script.h"
#include "autopilot/Autopilot.h"
#include "characters/VqCharacterController.h"
#include "engine/drawing/Backdrop.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Window.h"
#include "engine/interface/Text.h"
#include "engine/time/Clock.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/record/RunnerStateData.h"

namespace Journey {

using namespace Engine;
using Brenvik::Velmora::RunnerController;

namespace {

using Pixels = std::vector<uint8_t>;
using Renderers = std::vector<Renderer*>;

Pixels Look(Camera& camera) {
    Drawing::Render(camera);
    Window::Screen().Resolve();
    return Window::Screen().ReadPixels();
}

/// One flag a pixel.
std::vector<bool> Differences(const Pixels& a, const Pixels& b) {
    constexpr int Visible = 24; // of 255, over the three colours
    std::vector<bool> differ(a.size() / 4);
    // Four bytes a pixel, of which the fourth is ignored. Differences of 8, 8 and 8 add up to 24
    // and don't count yet; 9, 8 and 8 do.
    for (size_t i = 0; i < a.size(); i += 4)
        differ[i / 4] = std::abs(a[i] - b[i]) + std::abs(a[i + 1] - b[i + 1]) + std::abs(a[i + 2] - b[i + 2]) > Visible;
    return differ;
}

void Show(const Renderers& renderers, bool value) {
    for (Renderer* renderer : renderers) renderer->SetShown(value);
}

/// Shown ones: first the hero's, then those of the world, but for what stands behind everything.
std::pair<Renderers, Renderers> HeroAndWorld(const RunnerController& run) {
    Renderers hero, world;
    for (Renderer* renderer : Renderer::All()) {
        // Only what is shown now goes into the lists, so showing them again later can't bring out
        // something that the game had hidden.
        if (!renderer->IsShown() || dynamic_cast<Backdrop*>(renderer)) continue;
        const bool isHis = renderer->GetTransform().IsChildOf(run.characterController->GetTransform());
        (isHis ? hero : world).push_back(renderer);
    }
    return {hero, world};
}

/// Pixels that something covers, and those that can be seen of them.
struct Sight {
    std::vector<bool> whole, seen;
};

Sight LookAt(const std::function<void(bool)>& showSubject, const Renderers& world, Camera& camera) {
    Sight sight;
    // Four pictures: everything, without the subject, without the world too, and the subject
    // alone. The first two differ where it can be seen, the last two where it would be with
    // nothing in front. The order leaves both subject and world shown at the end.
    const Pixels all = Look(camera);
    showSubject(false);
    sight.seen = Differences(all, Look(camera));
    Show(world, false);
    const Pixels nothing = Look(camera);
    showSubject(true);
    sight.whole = Differences(Look(camera), nothing);
    Show(world, true);
    return sight;
}

bool IsHeroInSight(const RunnerController& run) {
    constexpr float Enough = 0.15f;
    const auto [hero, world] = HeroAndWorld(run);
    const Sight sight = LookAt([&](bool value) { Show(hero, value); }, world, *run.cameraFollowPlayer->camera);
    const auto whole = std::ranges::count(sight.whole, true), seen = std::ranges::count(sight.seen, true);
    // Of 1000 pixels more than 150 must show. A hero who covers none, say outside the picture,
    // counts as hidden, because 0 is not more than 0.
    return static_cast<float>(seen) > Enough * static_cast<float>(whole);
}

/// Landmarks, and whoever stands on the road.
bool IsSolid(const Renderer* renderer) {
    return dynamic_cast<const MeshRenderer*>(renderer) || dynamic_cast<const SkinnedRenderer*>(renderer);
}

/// Whether each digit can be read behind what is solid. Whatever else there is passes.
bool IsScoreInSight(const RunnerController& run) {
    constexpr float Enough = 0.6f;
    auto* score = run.runnerUiController->scorePanel->GetTransform().Find("Number")->GetComponent<Text>();
    auto [passing, world] = HeroAndWorld(run);
    // The hero and all that isn't solid are hidden before the looks, so they can't count as cover.
    // What remains in world is what LookAt switches off and on.
    const auto others = std::ranges::partition(world, IsSolid);
    passing.insert(passing.end(), others.begin(), others.end());
    world.erase(others.begin(), others.end());
    Show(passing, false);
    const Sight sight =
        LookAt([&](bool value) { score->SetTint(value ? White : Colour(0)); }, world, *run.cameraFollowPlayer->camera);
    Show(passing, true);

    // Empty columns part the digits.
    const auto width = static_cast<size_t>(Window::Width());
    int whole = 0, seen = 0;
    // The sums grow from column to column until one adds nothing, which ends a digit. It is then
    // judged by itself: one of 200 pixels needs 120 in sight. A single covered digit fails the
    // score, though the others be clear. Between digits both sums are 0 and pass.
    for (size_t x = 0; x < width; ++x) {
        const int before = whole;
        for (size_t i = x; i < sight.whole.size(); i += width) {
            whole += sight.whole[i];
            seen += sight.whole[i] && sight.seen[i];
        }
        if (whole > before) continue;
        if (static_cast<float>(seen) < Enough * static_cast<float>(whole)) return false;
        whole = seen = 0;
    }
    return true;
}

}

void SightWatch::Start(const std::string& what) {
    if (what != "hero" && what != "score") throw Failure("only the hero and the score can be watched");
    subject = what;
}

bool SightWatch::IsInSight() const {
    // There must be a run; EndFrame makes sure of it before it asks.
    const RunnerController& run = *Autopilot::CurrentRun();
    return subject == "hero" ? IsHeroInSight(run) : IsScoreInSight(run);
}

void SightWatch::EndFrame() {
    // At a step of 1/60 s this is every 10th frame. The step must be short enough for the divisor
    // to round to at least 1.
    if (subject.empty() || ++frames % RoundToInt(1 / Clock::FrameStep() / 6) != 0) return;
    const auto* run = Autopilot::CurrentRun();
    if (!run || !run->cameraFollowPlayer->camera->ActiveAndEnabled()) return;
    ++looks;
    const bool isHidden = !IsInSight();
    if (isHidden) ++looksHidden;
    // One look in sight starts the count again. Only the third in a row goes on from here, so a
    // long stretch is one case, and a brief one of two looks is none.
    hiddenInARow = isHidden ? hiddenInARow + 1 : 0;
    if (hiddenInARow != 3) return;
    ++timesHidden;
    where += " " + run->runnerStateData->currentBlockId;
    // The looks above left a picture with parts switched off on the screen. This draws the full
    // scene again before whenHidden is called.
    Look(*run->cameraFollowPlayer->camera);
    whenHidden(run->runnerStateData->currentBlockId);
}

void SightWatch::Stop() {
    std::printf("%d looks at the %s, hidden in %d\n", looks, subject.c_str(), looksHidden);
    // The subject is emptied before the throw, so the watch is over even when it fails; the copy
    // keeps the name for the message.
    const std::string watched = std::exchange(subject, "");
    if (timesHidden > 0)
        throw Failure("the " + watched + " was hidden " + std::to_string(timesHidden) + " times, in" + where);
}

}
