/*
 * Gathers raccoon hits and checkpoints into combos and celebrates them with a word, a flash and a
 * counter. Events set the combo type and refill the hit window; OnUpdate runs the window down and
 * opens the display near its end, or drops the chain if it earned no type. While the display is
 * open a second timer runs instead, and closing it clears everything for the next chain. Init adds
 * the listeners and EndRun removes them, so the two belong together.
 */
#include "run/hud/RunnerComboController.h"

#include "core/localisation/L10n.h"
#include "core/util/StaticRandom.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"
#include "screens/haptics/HapticManager.h"
#include "screens/numbers/ImageTextController.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerComboController::Init(HapticManager& manager) {
    hapticManager = &manager;
    // Removing the listeners before they are added again also keeps a hit from being counted
    // twice.
    EndRun(); // a run may have been left without its end
    RunnerEvents::onRaccoonHit.Add(this, &RunnerComboController::OnRaccoonHit);
    RunnerEvents::onCheckpointHit.Add(this, &RunnerComboController::OnCheckpointHit);
    TeamworkAnimationEvents::onTeamworkCheckpointHit.Add(this, &RunnerComboController::OnTeamworkCheckpointHit);
    // Needed even after EndRun, which returns before any reset if no display is open.
    ResetTimersAndCount();
}

void RunnerComboController::EndRun() {
    RunnerEvents::onRaccoonHit.Remove(this, &RunnerComboController::OnRaccoonHit);
    RunnerEvents::onCheckpointHit.Remove(this, &RunnerComboController::OnCheckpointHit);
    TeamworkAnimationEvents::onTeamworkCheckpointHit.Remove(this, &RunnerComboController::OnTeamworkCheckpointHit);
    if (!isDisplayActive) return;
    Close();
    // Its farewell would be seen in the next run.
    comboSpriteImage->SetEnabled(false);
    // Closing only starts the "Stop" animations, so the parts are switched off by hand.
    for (auto* part : {&raccoonImageTextController->GetObject(), pinkComboFlashImg.Get(), blueComboFlashImg.Get()})
        part->SetActive(false);
}

void RunnerComboController::ResetTimersAndCount() {
    hitTimer = 0;
    displayTimer = 0;
    activeComboType = ComboType::None;
    raccoonsHit = 0;
    lastRaccoonClearType.reset();
}

void RunnerComboController::OnRaccoonHit(ClearType clearType) {
    if (clearType == ClearType::Hit || clearType == ClearType::Shockwave)
        hapticManager->SendHapticEvent("KillBasicRaccoon");
    ++raccoonsHit;
    // Relies on the order of ComboType: a type that ranks above Normal is kept for the rest of the
    // chain, whatever raccoons follow.
    if (activeComboType <= ComboType::Normal) {
        // A smash counts as a shockwave combo only if the hit just before it was a shockwave and
        // its window is still open. The number of hits is looked at last, so a superpower hit wins
        // over a long chain.
        if (clearType == ClearType::SuperjumpSmash && lastRaccoonClearType == ClearType::Shockwave && hitTimer > 0)
            activeComboType = ComboType::Shockwave;
        else if (clearType == ClearType::SuperpowerBlast || clearType == ClearType::SuperpowerHit)
            activeComboType = ComboType::Superpower;
        else if (raccoonsHit >= EpicRaccoonsHitRequired)
            activeComboType = ComboType::Epic;
    }
    // Both values are written after the test above, which needs those of the previous hit.
    hitTimer = hitTimeAmount;
    lastRaccoonClearType = clearType;
    // Before the display opens, hits are only counted. Once it is open, each one gives it its full
    // time again and bumps the counter.
    if (!isDisplayActive) return;
    displayTimer = displayTimeAmount;
    BumpCounter("Raccoon");
}

void RunnerComboController::OnCheckpointHit() {
    hapticManager->SendHapticEvent("Checkpoint");
    // The haptic event goes out in any case, but a type above Epic keeps its place and its window.
    // Epic and lower ones give way to the checkpoint.
    if (activeComboType > ComboType::Epic) return;
    activeComboType = ComboType::Checkpoint;
    hitTimer = hitTimeAmount;
}

void RunnerComboController::OnTeamworkCheckpointHit() {
    if (activeComboType > ComboType::Epic) return;
    activeComboType = ComboType::TeamworkCheckpoint;
    hitTimer = 0;
    // Opens at once, without waiting for the window to run down. If a lower combo is on screen, it
    // is replaced by a new draw with the full display time.
    Open();
}

void RunnerComboController::OnUpdate(float deltaTime) {
    // Only one of the two timers runs at a time: the hit window stands still while the display is
    // open.
    if (isDisplayActive) {
        displayTimer -= deltaTime;
        if (displayTimer <= 0) Close();
    } else if (hitTimer > 0) {
        hitTimer -= deltaTime;
        // Each new hit refills the window, so the display waits for a pause in the hits. A chain
        // without a type runs on to zero and is then forgotten, with its count.
        if (hitTimer <= ShowAtTimeAmount && activeComboType != ComboType::None) Open();
    } else {
        ResetTimersAndCount();
    }
}

void RunnerComboController::Open() {
    // One draw decides the side for the position and both rotations, which have to match. The
    // colour of the flash is drawn separately.
    const bool left = StaticRandom::NextBool();
    const bool pink = StaticRandom::NextBool();
    pinkComboFlashImg->SetActive(pink);
    blueComboFlashImg->SetActive(!pink);
    contentPanel->SetAnchoredPosition(left ? leftPosition : rightPosition);
    contentPanel->SetLocalRotation(FromEuler(left ? leftRotation : rightRotation));
    comboSpriteImage->GetTransform().SetLocalRotation(FromEuler(left ? textLeftRotation : textRightRotation));

    comboAudio.Play();
    isDisplayActive = true;
    displayTimer = displayTimeAmount;

    // Again the order of ComboType counts: types below Checkpoint take their words from the first
    // set, the others from the second.
    const ComboSprites& level = activeComboType < ComboType::Checkpoint ? level1Sprites : level2Sprites;
    const auto& words = L10n::IsLanguage("zh") ? level.chineseSprites : level.englishSprites;
    comboSpriteImage->keepAspect = true;
    // The list for the chosen language must hold at least one sprite.
    comboSpriteImage->SetSprite(words[static_cast<size_t>(StaticRandom::Next(words.Count()))]);
    comboSpriteImage->SetEnabled(true);
    raccoonImageTextController->SetValue(raccoonsHit, true);
    // A checkpoint can open the display without any raccoon, and then the counter stays off and
    // its sequence isn't played.
    raccoonImageTextController->GetObject().SetActive(raccoonsHit > 0);

    textSequence->Play("Show", false);
    if (raccoonsHit > 0) raccoonSequence->Play("Show", false);
}

void RunnerComboController::Close() {
    isDisplayActive = false;
    textSequence->Play("Stop", false);
    raccoonSequence->Play("Stop", false);
    // The next hit therefore begins a new chain with a count of one.
    ResetTimersAndCount();
}

void RunnerComboController::BumpCounter(const char* bookmark) {
    if (raccoonSequence->Playing()) raccoonSequence->Play(false, true);
    raccoonSequence->Play(bookmark, false);
}

// A hit during the display raises the count and plays the bump, but the number on screen changes
// only when this is called.
void RunnerComboController::SetRaccoonsValue() { raccoonImageTextController->SetValue(raccoonsHit); }
void RunnerComboController::AmplifyComboText() { textSequence->Play("Amplify", false); }

void RunnerComboController::Register() {
    using This = RunnerComboController;
    RecordClass<ComboSprites>("ComboSprites")
        .Field("EnglishSprites", &ComboSprites::englishSprites)
        .Field("ChineseSprites", &ComboSprites::chineseSprites);
    // The names under Uses repeat the bookmarks that the methods play, so a renamed bookmark has
    // to change in both places. The methods under Call are registered by name as well.
    Class<This, Component>("RunnerComboController")
        .Field("ContentPanel", &This::contentPanel)
        .Field("LeftPosition", &This::leftPosition)
        .Field("RightPosition", &This::rightPosition)
        .Field("LeftRotation", &This::leftRotation)
        .Field("RightRotation", &This::rightRotation)
        .Field("TextLeftRotation", &This::textLeftRotation)
        .Field("TextRightRotation", &This::textRightRotation)
        .Field("Level1Sprites", &This::level1Sprites)
        .Field("Level2Sprites", &This::level2Sprites)
        .Field("ComboSpriteImage", &This::comboSpriteImage)
        .Field("PinkComboFlashImg", &This::pinkComboFlashImg)
        .Field("BlueComboFlashImg", &This::blueComboFlashImg)
        .Field("RaccoonImageTextController", &This::raccoonImageTextController)
        .Field("TextSequence", &This::textSequence)
        .Uses({"Show", "Stop", "Amplify"})
        .Field("RaccoonSequence", &This::raccoonSequence)
        .Uses({"Show", "Stop", "Raccoon", "RaccoonAmplify"})
        .Field("ComboAudio", &This::comboAudio)
        .Field("HitTimeAmount", &This::hitTimeAmount)
        .Field("DisplayTimeAmount", &This::displayTimeAmount)
        .Call("SetRaccoonsValue", &This::SetRaccoonsValue, 4565318506071394194u)
        .MustBeCalled()
        .Call("AmplifyRaccoonCount", &This::AmplifyRaccoonCount)
        .Call("AmplifyComboText", &This::AmplifyComboText);
}

}
