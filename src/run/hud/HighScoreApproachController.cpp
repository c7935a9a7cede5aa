/*
 * Counts down the last points to the best score. StartRun sets how near the score has to come,
 * OnUpdate shows the friend inside that range and tells listeners the remaining points, and
 * SetVisible is the single way in and out. A block hides the friend at once and keeps it away
 * until it is lifted.
 */
#include "run/hud/HighScoreApproachController.h"

#include "animation/GameTime.h"
#include "characters/CharacterType.h"
#include "core/util/StaticRandom.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"

namespace Brenvik::Velmora {

void HighScoreApproachController::StartRun(std::shared_ptr<RunnerStateData> data) {
    directors.Stop();
    // Pretends to be visible, so that SetVisible doesn't return early. As the switch was just
    // stopped, the hiding timeline then jumps to its end whatever the last run left behind.
    visible = true;
    SetVisible(false, true);
    runnerStateData = std::move(data);
    // The higher the best score, the smaller the part of it that is counted down.
    const auto best = static_cast<float>(std::clamp<int64_t>(runnerStateData->highScore, 0, 10'000));
    // A best score of 0 gives 0.8, 5,000 gives 0.895, and 10,000 or more gives 0.99.
    percentageWhenHighScoreApproachStarts = 0.8f + 0.19f * best / 10'000;
    canShow = true;
    RunnerEvents::onHighScoreApproachBlocked.AddOnce(this, &HighScoreApproachController::SetCanShow);
}

void HighScoreApproachController::OnUpdate() {
    const RunnerStateData& run = *runnerStateData;
    if (GameTime::paused || run.highScore == 0 || run.isRunnerTutorialActive) return;
    const int64_t remaining = run.highScore - run.score;
    // For a best score of 5,000 the friend appears with fewer than 525 points to go, for 100,000
    // with fewer than 1,000.
    const float near = (1 - percentageWhenHighScoreApproachStarts) * static_cast<float>(run.highScore);
    if (!visible && canShow && remaining > 0 && static_cast<float>(remaining) < near) SetVisible(true, false);
    if (!visible) return;
    // Comes before the check for the end, so listeners also get the final value, which can be zero
    // or negative.
    onRemainingScoreUpdated(remaining);
    if (remaining <= 0) SetVisible(false, false);
}

void HighScoreApproachController::SetVisible(bool active, bool instant) {
    if (std::exchange(visible, active) == active) return;
    if (directors.SwitchTo(active ? *appearDirector : *hideDirector, instant)) onVisibilityChanged(active);
}

void HighScoreApproachController::SetCanShow(bool blocked) {
    canShow = !blocked;
    // Lifting the block shows nothing by itself; OnUpdate does that if the score is still in
    // range.
    if (blocked) SetVisible(false, true);
}

void HighScoreApproachController::ApplyRandomImage(CharacterType activeCharacter) {
    // If the draw hits the runner, the next hero steps in, and the last wraps round to the first.
    // This takes at least two pictures, and an offset for each.
    int index = StaticRandom::Next(highScoreImages.Count());
    if (index == CharacterTypeUtils::GetRightCharacterIndex(activeCharacter))
        index = (index + 1) % highScoreImages.Count();
    highScoreImage->SetSprite(highScoreImages[static_cast<size_t>(index)]);
    highScoreImage->GetRectangle().SetAnchoredPosition(highScoreOffsets[static_cast<size_t>(index)]);
}

void HighScoreApproachController::Register() {
    using This = HighScoreApproachController;
    Engine::Class<This, Engine::Component>("HighScoreApproachController")
        .Field("HighScoreImage", &This::highScoreImage)
        .Field("HighScoreImages", &This::highScoreImages)
        .Field("HighScoreOffsets", &This::highScoreOffsets)
        .Field("AppearDirector", &This::appearDirector)
        .Field("HideDirector", &This::hideDirector);
}

}
