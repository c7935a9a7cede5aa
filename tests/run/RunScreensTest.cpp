/*
 * Plays runs up to the screens that lie over or after them, and checks the praise for hits, the
 * countdown to the best score, sound after a pause, saving a run with tokens or a video, and the
 * game over screen. Act sends an action the way a button would, while other steps change the
 * record or raise events directly. Screens are reached through the state that owns them, so that
 * state must exist before its controller is read. Many checks count frames, with sixty to a
 * second.
 */
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "economy/boxes/BoxesLabelController.h"
#include "economy/boxes/BoxesManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/interface/Text.h"
#include "engine/time/Clock.h"
#include "hub/game_over/GameOverController.h"
#include "hub/game_over/GameOverState.h"
#include "hub/game_over/GameOverUIController.h"
#include "run/hud/DoubleUpPanelController.h"
#include "run/hud/HighScoreApproachController.h"
#include "run/hud/RunnerComboController.h"
#include "run/hud/RunnerUIController.h"
#include "run/record/RunnerEvents.h"
#include "run/screens/SaveMeUIController.h"
#include "run/states/SaveMeState.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyPanelController.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/numbers/ProgressBarController.h"
#include "sequencer/OrrinSequence.h"
#include "support/PlayedRun.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

RunnerUIController& HudOf(PlayedRun& run) { return *run.Game().Of<RunnerState>().runnerUiController; }

// A frame runs first, so two calls in a row land in different updates. Success means that the
// action was accepted, not that the state changed, so callers check the state themselves.
void Act(PlayedRun& run, GameAction action, Engine::Value data = {}) {
    run.Frames(1);
    ASSERT_TRUE(run.Game().FireAction(action, std::move(data)));
}

/// Counts what the renderers of the run's scene, pooled ones too, have to draw with.
int CountMeshesAndPictures() {
    int count = 0;
    const Engine::Transform& scene =
        Main::Instance()->GetGameStateManager().Of<RunnerState>().runnerController->GetTransform();
    // Walks every object of the engine, because pooled ones are inactive and a search of the
    // active scene would pass them over. Only renderers below the run's controller are counted.
    Engine::Object::ForEach([&](Engine::Object& object) {
        auto* renderer = dynamic_cast<Engine::Renderer*>(&object);
        if (!renderer || !renderer->GetTransform().IsChildOf(scene)) return;
        if (auto* model = dynamic_cast<Engine::MeshRenderer*>(renderer)) count += static_cast<bool>(model->mesh);
        // Adds 1 for each material that has a main texture, and nothing for an empty slot.
        // Together with the meshes this gives a total that falls when something in use is
        // unloaded.
        for (auto& material : renderer->SharedMaterials()) count += material && material->values.GetTexture("_MainTex");
    });
    return count;
}

TEST(RunScreens, OnlyQuickOrSpecialHitsArePraised) {
    using Type = RunnerComboController::ComboType;
    using enum ClearType;
    struct Case {
        std::vector<ClearType> hits;
        int framesApart;
        Type praised;
    };
    // At 18 frames, or 0.3 seconds, three plain hits are quick enough for praise but two are not,
    // and at a full second even three earn none. A special first hit sets the kind of praise,
    // while a smash after a plain hit gives none.
    const Case cases[]{{{Hit, Hit}, 18, Type::None},
                       {{Hit, Hit, Hit}, 18, Type::Epic},
                       {{Hit, Hit, Hit}, 60, Type::None},
                       {{Shockwave, SuperjumpSmash}, 18, Type::Shockwave},
                       {{Hit, SuperjumpSmash}, 18, Type::None},
                       {{SuperpowerHit, Hit, Hit}, 18, Type::Superpower}};
    PlayedRun::Play([&](PlayedRun& run) {
        RunnerComboController& combo = *HudOf(run).runnerComboController;
        // Only the combo controller is updated, so the run itself stands still and can't add hits
        // of its own.
        auto pass = [&](int frames) {
            for (int i = 0; i < frames; ++i) combo.OnUpdate(1.0f / 60);
        };
        for (const Case& each : cases) {
            // The loop holds references into the array, so this difference is the index of the
            // case.
            SCOPED_TRACE(&each - cases);
            for (ClearType hit : each.hits) {
                RunnerEvents::onRaccoonHit(hit);
                pass(each.framesApart);
            }
            EXPECT_EQ(combo.ActiveComboType(), each.praised);
            EXPECT_EQ(combo.IsDisplayActive(), each.praised != Type::None);
            // A little over two seconds, enough for the praise to leave, so no case runs into the
            // next.
            pass(130);
            EXPECT_FALSE(combo.IsDisplayActive());
        }
    });
}

TEST(RunScreens, TheLastPointsToTheBestScoreAreCountedDown) {
    PlayedRun::Play([](PlayedRun& run) {
        HighScoreApproachController& approach = *HudOf(run).highScoreApproachController;
        run.Record().highScore = 5000;
        // Has to follow the line above, as the approach is started with the record that now holds
        // the best score.
        approach.StartRun(run.Controller().runnerStateData);
        auto showsAt = [&](int64_t score) {
            run.Record().score = score;
            approach.OnUpdate();
            return approach.Visible();
        };
        // With 530 points to go nothing shows, and with 520 it does, so the threshold lies between
        // them. At 5000 the best score is reached and the display goes.
        EXPECT_FALSE(showsAt(4470));
        EXPECT_TRUE(showsAt(4480));
        EXPECT_EQ(HudOf(run).highScoreCountDownText->GetText(), "520");
        // A block hides the countdown for as long as it lasts, and lifting it lets the display
        // return at the next update.
        RunnerEvents::onHighScoreApproachBlocked(true);
        EXPECT_FALSE(showsAt(4490));
        RunnerEvents::onHighScoreApproachBlocked(false);
        EXPECT_TRUE(showsAt(4999));
        EXPECT_FALSE(showsAt(5000));
    });
}

TEST(RunScreens, APauseGivesBackOnlyTheSoundThatItTook) {
    PlayedRun::Play([](PlayedRun& run) {
        GameAudioEventManager& audio = *run.Game().gameAudioEventManager;
        // The unmuted round comes first, because the second mutes the music before the pause and
        // leaves it that way. Both rounds end with the looping effects audible.
        for (bool wasMuted : {false, true}) {
            if (wasMuted) audio.SetMuteMusic(true);
            Act(run, GameAction::Pause);
            EXPECT_TRUE(audio.MuteMusic());
            Act(run, GameAction::Go);
            EXPECT_EQ(run.State(), "Runner");
            EXPECT_EQ(audio.MuteMusic(), wasMuted);
            EXPECT_FALSE(audio.GameMuteSfxLoopable());
        }
    });
}

TEST(RunScreens, SaveMeGoesOnOrRunsOutFourSecondsAfterItHasOpened) {
    PlayedRun::Play([](PlayedRun& run) {
        run.Hero().godMode = false;
        ASSERT_TRUE(run.UntilState("SaveMe", 60));
        Act(run, GameAction::SaveMe, ObtainmentType::Video);
        EXPECT_EQ(run.State(), "SaveMe") << "no video is ready";
        // Continuing brings the run back, so the wait that follows needs a second crash, and the
        // counter below shows 2.
        Act(run, GameAction::SaveMe, ObtainmentType::Free);
        EXPECT_EQ(run.State(), "Runner");

        ASSERT_TRUE(run.UntilState("SaveMe", 60));
        EXPECT_EQ(run.Record().numOfContinueRunShown, 2);
        const auto& screen = dynamic_cast<SaveMeUIController&>(*run.Game().Find<SaveMeState>()->uiController);
        // About 20 frames pass while the screen opens, and then half of the four seconds: 120 of
        // 240 frames. Another 110 make 230, so the screen is still there, and the last ten fall
        // within the final wait.
        run.Frames(20 + 120);
        EXPECT_NEAR(screen.progressBar->GetProgress(), 0.5f, 0.02f);
        run.Frames(110);
        EXPECT_EQ(run.State(), "SaveMe");
        EXPECT_TRUE(run.UntilState("GameOver", 1));
    });
}

SaveMeUIController& CrashIntoSaveMe(PlayedRun& run) {
    run.Hero().godMode = false;
    const auto crashes = [&] {
        run.Hero().OnCrashStart(); // not yet while the hero gets up from the last one
        return run.Hero().crashed;
    };
    // EXPECT is used because a function that returns a value can't use ASSERT. The crash has to
    // take hold before the wait for the screen begins.
    EXPECT_TRUE(run.Until(crashes) && run.UntilState("SaveMe"));
    return dynamic_cast<SaveMeUIController&>(*run.Game().Find<SaveMeState>()->uiController);
}

TEST(RunScreens, SaveMeTakesATapInEachFrameAndCountsTokensThatArriveLate) {
    PlayedRun::Play([](PlayedRun& run) {
        const SaveMeUIController& screen = CrashIntoSaveMe(run);
        for (int frame = 0; frame < 60; ++frame) {
            run.Frames(1);
            // A countdown that fired an action in each frame would take up the update that a tap
            // needs.
            ASSERT_FALSE(StateManager<>::actionTriggeredInUpdate) << "the countdown began by an action";
        }
        EXPECT_EQ(screen.buttonTokens->GetComponent<Piece>()->GetTone(), Tone::Track);
        // The tokens arrive while the screen is open, and one frame later both the button's tone
        // and the balance must have followed.
        run.Game().currencyManager->GotFreeCurrency("tokens", 80, "", "", false, false);
        run.Frames(1);
        EXPECT_EQ(screen.buttonTokens->GetComponent<Piece>()->GetTone(), Tone::Ink);
        EXPECT_EQ(screen.currencyUiController->tokensPanel->imageTextController->label->GetText(), "80");
    });
}

TEST(RunScreens, AVideoSavesTheRunOrEndsItAndWhoLeavesItsScreenIsAskedAgain) {
    WholeGame phone;
    // The simulated device answers a request for an advert with nothing, so each video stays open
    // until the test sends its outcome.
    phone.device = Engine::Json::Parse(R"({"events": [{"on": "getAdManager.showRewardedAd", "event": "nothing"}]})");
    phone.Play([](VqGameStateManager&) {
        PlayedRun run;
        ASSERT_TRUE(run.Start());
        const auto openVideo = [&] {
            // An advert has to be reported as loaded before each attempt, or the action would
            // leave the SaveMe state in place.
            WholeGame::Phone().Happen(Engine::Json::Parse(R"({"event": "send", "method": "_OnRewardedAdLoaded"})"));
            run.Frames(30);
            Act(run, GameAction::SaveMe, ObtainmentType::Video);
            ASSERT_EQ(run.State(), "Video");
        };
        const auto happen = [&](const char* event) {
            WholeGame::Phone().Happen(Engine::Json::Parse(event));
            run.Frames(5);
        };
        const SaveMeUIController& screen = CrashIntoSaveMe(run);
        // Uses up well over half of the countdown, so the progress above 0.9 after going back can
        // only come from a fresh start.
        run.Frames(180);
        openVideo();
        Act(run, GameAction::BackButton);
        run.Frames(3);
        EXPECT_EQ(run.State(), "SaveMe");
        EXPECT_GT(screen.progressBar->GetProgress(), 0.9f) << "with the whole time";
        // This video has already been left, so its closing must not save the run or end it.
        happen(R"({"event": "videoClosed"})");
        EXPECT_EQ(run.State(), "SaveMe") << "too late";
        openVideo();
        happen(R"({"event": "videoClosed"})");
        EXPECT_EQ(run.State(), "Runner");

        for (const char* failure : {R"({"event": "videoClosed", "reward": false})",
                                    R"({"event": "videoClosed", "result": "error", "reward": false})",
                                    R"({"event": "pause"})"}) { // and then silence
            SCOPED_TRACE(failure);
            CrashIntoSaveMe(run);
            openVideo();
            happen(failure);
            EXPECT_TRUE(run.UntilState("GameOver"));
            // The failure has ended the run, and the next one needs a hero who can crash again.
            ASSERT_TRUE(run.Restart());
        }
    });
}

TEST(RunScreens, TheNextRunBeginsWithNothingOfTheLastOne) {
    PlayedRun::Play([](PlayedRun& run) {
        RunnerUIController& hud = HudOf(run);
        // From here the HUD is filled with leftovers: a panel meant to last an hour, three prizes
        // in mid-play and a change of state still waiting for its delay.
        hud.doubleUpPanelController->ShowDoubleUp(nullptr, Engine::TimeSpan::FromHours(1));
        for (const auto& prize : {hud.rewardSequence, hud.premiumBoxRewardSequence, hud.seqSkinPartReward})
            prize->Play(true, false);
        run.Frames(40);
        hud.SetStateWithDelay(RunnerUIController::State::NoUI, 3);
        Act(run, GameAction::Pause);
        Act(run, GameAction::Ok);
        hud.highscorePanel->SetActive(true); // an advert after the run doesn't cover it
        ASSERT_TRUE(run.Restart());
        EXPECT_FALSE(hud.highscorePanel->ActiveSelf());
        // As long as the delay of 3 set above, so a change left over from the last run would have
        // hidden the HUD by now.
        run.Frames(180);
        EXPECT_EQ(hud.CurrentState(), RunnerUIController::State::Runner);
        EXPECT_FALSE(hud.doubleUpPanelController->GetObject().ActiveSelf());
        for (const auto& prize : {hud.rewardSequence, hud.premiumBoxRewardSequence, hud.seqSkinPartReward})
            EXPECT_FALSE(prize->GetTransform().Find("Prize")->GetObject().ActiveSelf());

        run.Record().seasonalTokensCollected = 7;
        hud.UpdateSeasonalTokensCurrency();
        const auto& leaves = hud.currencyUiController->seasonalTokensPanel->imageTextController->label;
        EXPECT_TRUE(run.Until([&] { return leaves->GetText() == "7"; }, 2)) << "the event's picture may come late";
    });
}

TEST(RunScreens, ABoxThatTheRunHasFilledArrivesAtItsButton) {
    PlayedRun::Play([](PlayedRun& run) {
        // Exactly enough for one box. The label must still be hidden when the screen opens and
        // appear only once the box has arrived.
        run.Record().raccoons = run.Game().boxesManager->RaccoonsPerBox();
        Act(run, GameAction::Pause);
        Act(run, GameAction::Ok);
        ASSERT_EQ(run.State(), "GameOver");
        const auto& screen = dynamic_cast<GameOverUIController&>(*run.Game().Find<GameOverState>()->uiController);
        const auto showsBox = [&] { return screen.boxesLabelController->countLabel->GetObject().ActiveSelf(); };
        EXPECT_FALSE(showsBox());
        EXPECT_TRUE(run.Until(showsBox, 5));
    });
}

TEST(RunScreens, GameOverCountsToTheExactScoreAndGivesTheHeroBack) {
    PlayedRun::Play([](PlayedRun& run) {
        // Held as a Ref, so the test can ask after the next run has begun whether the hero still
        // exists.
        const Engine::Ref<Engine::Transform> hero =
            &run.Game().characterManager->selectedCharacter->characterController->GetTransform();
        Act(run, GameAction::Pause);
        // Taken while the run is paused, before the game over screen can unload anything.
        const int before = CountMeshesAndPictures();
        // This is 2^24 + 1, the first whole number that a float can't hold. A count carried in
        // floats would end at 16,777,216.
        run.Record().score = 16'777'217;
        Act(run, GameAction::Ok);
        ASSERT_EQ(run.State(), "GameOver");
        const auto& screen = dynamic_cast<GameOverUIController&>(*run.Game().Find<GameOverState>()->uiController);
        EXPECT_TRUE(run.Until([&] { return screen.scoreTextController->label->GetText() == "16,777,217"; }, 3));
        EXPECT_TRUE(run.Until([&] { return screen.highScoreAnimatedGO->ActiveSelf(); }, 1));

        const auto& stage = dynamic_cast<GameOverController&>(*run.Game().Find<GameOverState>()->sceneController);
        const auto heroSize = [&] { return stage.characterParent->LocalScale().x; };
        EXPECT_EQ(heroSize(), 1) << "a record takes none of his room";
        ScreenOffsetAdjuster& space = *screen.screenOffsetAdjuster;
        space.contentsRect[0]->SetOffsetMax({0, -150}); // a large banner pushes the sun down to him
        space.onOffsetChanged();
        // With less room the hero must shrink, but to no less than half his size.
        EXPECT_LT(heroSize(), 1);
        EXPECT_GT(heroSize(), 0.5f);

        Act(run, GameAction::Restart);
        // Sent one frame after the restart was chosen. The fade has begun, so this action must not
        // divert the way into the new run.
        Act(run, GameAction::Close);
        EXPECT_EQ(run.State(), "GameOver") << "nothing counts while it fades";
        ASSERT_TRUE(run.UntilState("Runner", 1));
        run.Frames(30);
        ASSERT_TRUE(hero);
        // The hero stood on the game over stage, so he must be back on the track and near its
        // lanes.
        EXPECT_LT(std::abs(hero->Position().x), 2);
        EXPECT_GE(CountMeshesAndPictures(), before) << "game over unloads only what nothing uses";
    });
}

}
}
