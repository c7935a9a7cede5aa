/*
 * Drives the whole game through its hub: each test builds a WholeGame, hands Play a lambda that
 * works on the live VqGameStateManager, and steps frames by hand until a screen with the expected
 * tag is current. Input goes in as taps on named objects, as key events or as fired actions, and
 * results are read from the current state, the preferences and the character manager. Where a test
 * calls Play twice on one WholeGame, the second run has to find what the first one stored.
 * Settings such as device, wanted and expectedErrors are made before the Play they are meant for.
 */
#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/shop/ShopState.h"
#include "engine/base/Allocations.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Window.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"
#include "events/LiveOpsManager.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "hub/selection/CharacterSelectionState.h"
#include "hub/selection/CharacterSelectionUIController.h"
#include "news/VqMasterPopUpManager.h"
#include "news/WhatsNewConfiguration.h"
#include "news/WhatsNewState.h"
#include "screens/shell/NoConnectionState.h"
#include "screens/states/StatesData.h"
#include "sequencer/OrrinSequence.h"
#include "settings/SettingsState.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "sound/AudioEvent.h"
#include "support/Finger.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/IntroStory.h"

namespace Brenvik::Velmora {
namespace {

// Waits for the tag and then runs 40 more frames, so the caller's next tap or check meets a state
// that has had time to begin, not one in its first frame.
void AwaitState(VqGameStateManager& game, const std::string& name) {
    WholeGame::Until([&] { return game.CurrentState()->Tag() == name; });
    WholeGame::Frames(40);
}

// Looks the HomeState up instead of asking the current state, so it also answers while a popup
// lies on top of home. The cast is to a reference, so a controller of another type throws
// std::bad_cast here.
bool IsHubShown(VqGameStateManager& game) {
    return dynamic_cast<HomeUIController&>(*game.Find<HomeState>()->uiController).IsUiShown();
}

// Counts only events that play at this moment; a sound that has ended or has yet to start gives
// false. The scene must already hold an object named AudioEvents, since the lookup is dereferenced
// at once.
bool IsHeard(const std::string& sound) {
    const auto events = Engine::SceneObject::Find("AudioEvents")->GetComponentsInChildren<AudioEvent>();
    return std::ranges::any_of(
        events, [&](const AudioEvent* event) { return event->IsPlaying() && event->EventData()->Name() == sound; });
}

std::string WornSkin(VqGameStateManager& game) { return game.characterManager->selectedCharacter->skinData->id; }

// Both saves in the loop meet the same obstacle, yet one error is expected in all: the first save
// has to bring up NoConnection, and the second has to leave the player at home.
TEST(Home, TellsOnceThatTheGameCantBeSaved) {
    WholeGame phone;
    phone.expectedErrors = 1;
    phone.Play([](VqGameStateManager& game) {
        AwaitState(game, "Home");
        Engine::Files::MakeFolder("preferences.new"); // in the way, as a full disk is
        for (const char* expected : {"NoConnection", "Home"}) {
            // The value differs in each round, so the second Save has a change to write as well.
            UserPrefs::SetString("anything", expected);
            UserPrefs::Save();
            WholeGame::Frames(60);
            EXPECT_EQ(game.CurrentState()->Tag(), expected);
            // After the first round NoConnection is current and has to be closed, or the second
            // round would find it there still. In the second round home is current and nothing is
            // fired.
            if (game.IsCurrent<NoConnectionState>()) game.FireAction(GameAction::Close);
        }
        Engine::Files::DeleteFolder("preferences.new");
    });
}

// Back is pressed until the island gives way to home, and then once more straight away, as an
// impatient player does. Home must not take that extra press as its own: the game still has to be
// active 30 frames later.
TEST(Home, ASecondBackFromTheIslandIsNotForHome) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        AwaitState(game, "Home");
        Finger::Tap("Build");
        AwaitState(game, "BuilderState");
        WholeGame::Frames(120);
        // The condition does the pressing itself: every check sends key down and key up and runs 5
        // frames, so a press that came too early is simply repeated. AwaitState would not do for
        // the end of this wait, as its 40 extra frames would put too long a gap before the second
        // press.
        WholeGame::Until([&] {
            Engine::Input::SendKey(Engine::Key::Escape, true);
            Engine::Input::SendKey(Engine::Key::Escape, false);
            WholeGame::Frames(5);
            return game.CurrentState()->Tag() == "Home";
        });
        Engine::Input::SendKey(Engine::Key::Escape, true);
        Engine::Input::SendKey(Engine::Key::Escape, false);
        WholeGame::Frames(30);
        EXPECT_TRUE(game.IsActive());
    });
}

// The first run stops at the Zavavo reward and takes it. The second makes everything wait at once
// and then opens home again and again: each opening must lead to the next thing in the fixed
// order, and to Home itself only when nothing is left.
TEST(Home, WhatWaitsOpensInItsOrderAndTheHubComesLast) {
    WholeGame phone;
    phone.device = Engine::Json::Parse(R"({"answers": {"getStoreGroup": "zavavo"}})");
    phone.Play([](VqGameStateManager& game) {
        AwaitState(game, "ZavavoRewardState");
        EXPECT_FALSE(IsHeard("hub")) << "home has yet to begin";
        game.zavavoManager->GiveRewards();
    });
    phone.wanted = {.scoreEvent = true, .tokenEvent = true};
    phone.Play([](VqGameStateManager& game) {
        game.Open<SettingsState>();
        WholeGame::Frames(120); // the events get their pictures
        // The first run already took the Zavavo reward. With the date moved on by 25 hours, more
        // than a whole day, ZavavoRewardState is expected in the list once more.
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromHours(25));
        game.liveOpsManager->GetScoreEventManager().SetForceScoreEventScreenOpen(true);
        game.liveOpsManager->GetSeasonalTokenEventManager().SetForceTokenEventScreenOpen(true);
        UserPrefs::SetString(WhatsNewState::PrefsKey, "0.1");
        game.whatsNewConfiguration->mustShowWhatsNew = true;
        game.Of<WhatsNewState>().Init();
        const Engine::Json otherGame = Engine::Json::Parse(R"({"u": {"hSV2": 500, "cS": {}}})");
        game.userStateRestoreHelper->PrepareRestore(otherGame, false);
        game.rewardsManager->QueueReward("coins", 5, "test");
        game.rewardsManager->QueueReward("gems", 1, "test");

        // RewardPopup stands here twice because two rewards were queued, coins and gems. The names
        // are std::string on purpose: with const char* the comparison with "Restore" below would
        // compare pointers, not text.
        for (const std::string expected : {"RewardPopup", "RewardPopup", "Restore", "WhatsNew", "SeasonalTokens",
                                           "ScoreEvent", "ZavavoRewardState", "Home"}) {
            game.Open<HomeState>();
            // Checked with no frame in between, so opening home has to settle on the right state
            // at once. ASSERT leaves the lambda on the first wrong screen, as the rest of the
            // order would mean nothing after it.
            ASSERT_EQ(game.CurrentState()->Tag(), expected);
            WholeGame::Frames(10);
            // The restore is the one entry that the test answers itself. The others are left by
            // opening home again, and must not come up a second time beyond what the list says.
            if (expected == "Restore") game.userStateRestoreHelper->DiscardRestore();
            // A state that doesn't fill the screen leaves home visible around it, so home's UI has
            // to be shown already. Fullscreen states cover it and are not checked.
            if (!game.CurrentState()->data->isFullscreen) EXPECT_TRUE(IsHubShown(game)) << "below " << expected;
        }
        EXPECT_TRUE(IsHubShown(game));
    });
}

/// A clip takes memory when it plays for the first time, so each screen gets the time to play all of its own.
TEST(Home, SteadyFramesTakeNoMemory) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        // Lets 5400 frames pass for settling and then returns how far the running count grows over
        // 900 more. What was allocated while settling is subtracted, and a single allocation in
        // each frame would already give 900 where 0 is demanded.
        const auto allocationsOnceSettled = [] {
            WholeGame::Frames(90 * 60);
            const uint64_t before = Engine::AllocationCount();
            WholeGame::Frames(15 * 60);
            return Engine::AllocationCount() - before;
        };
        EXPECT_EQ(allocationsOnceSettled(), 0u) << "at home";
        Finger::Tap("Heroes");
        AwaitState(game, "CharacterSelection");
        EXPECT_EQ(allocationsOnceSettled(), 0u) << "with the heroes";
    });
}

// Kasimo is the player's own hero, so trying his new skin leads home with the skin on. Mirena1 and
// Dorvo1 belong to heroes still to be rescued, so trying them leads to the heroes screen, and
// Kasimo1 must still be worn after closing it.
TEST(Home, AWonSkinIsWornAtHomeOrShownOnItsLockedHero) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        // Waits for the button and not for a state, because where the tap leads depends on the
        // skin; the caller awaits Home or CharacterSelection itself.
        const auto winAndTry = [&game](const char* skinId) {
            game.rewardsManager->QueueReward(RewardItem(RewardType::Skin, 1, 1, skinId), "test");
            WholeGame::Until([] { return Finger::Find("TryIt") != nullptr; });
            WholeGame::Frames(30);
            Finger::Tap("TryIt");
        };
        winAndTry("Kasimo1");
        AwaitState(game, "Home");
        EXPECT_EQ(WornSkin(game), "Kasimo1");

        // An empty id leaves a gap in the line-up, and the heroes screen has to bear it when the
        // tried skins are shown.
        game.characterManager->state.characterIdAtPosition[2] = ""; // as a restored line-up may be
        for (const char* skinId : {"Mirena1", "Dorvo1"}) {
            winAndTry(skinId);
            AwaitState(game, "CharacterSelection");
            // Gives the index of the current state in layer 0 of a hero's animation. Comparing two
            // heroes by it tells whether they are in the same pose without naming the pose. Both
            // instances must be loaded, as the pointer is used directly.
            const auto poseOf = [&](const char* id) {
                return game.characterManager->GetCharacterInstance(id)
                    ->animationStateMachine->GetLayerCurrentStateIndex(0);
            };
            EXPECT_EQ(poseOf("Kasimo1"), poseOf(skinId))
                << "the own hero waits in a portal, and hasn't vanished into it";
            EXPECT_TRUE(Finger::Find("Rescue")) << skinId;
            // Going on to another hero has to drop the instance that was loaded just for trying
            // on. After 70 frames GetCharacterInstance must give null for it.
            Finger::Tap("Hero1");
            WholeGame::Frames(70);
            EXPECT_FALSE(game.characterManager->GetCharacterInstance(skinId)) << "only tried on";
            Finger::Tap("Close");
            AwaitState(game, "Home");
            EXPECT_EQ(WornSkin(game), "Kasimo1");
        }
    });
}

// Covers two promises of the screen: Buy takes tokens only at the price that the button shows, and
// the hero that was selected is still there after the preferences are read anew.
TEST(Home, TheHeroesScreenChargesWhatItSaysAndRemembersTheChoice) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        CharacterManager& characters = *game.characterManager;
        characters.UnlockCharacter(CharacterType::Mirena);
        game.currencyManager->GotFreeCurrency("tokens", 500, "test", "", "");
        AwaitState(game, "Home");
        Finger::Tap("Heroes");
        AwaitState(game, "CharacterSelection");

        Finger::Tap("Kasimo1");
        WholeGame::Frames(70);
        characters.UnlockSkinPart("Kasimo1", SkinPartType::HeadAddon,
                                  "test"); // the price on the button is an old one now
        // Fired in the same frame as the unlock, before the screen could show the new price, so
        // nothing may be bought and the balance stays at 500. One frame later the same action has
        // to go through.
        game.FireAction(GameAction::Buy);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 500);
        WholeGame::Frames(1);
        std::string currency;
        // The price is asked for after the unlock, with the progress as it is now, so the check
        // holds for whatever the price happens to be and not just for one number.
        const int price =
            characters.GetSkinPrice("Kasimo1", characters.GetCharacterSkinUnlockProgress("Kasimo1"), currency);
        game.FireAction(GameAction::Buy);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 500 - price);
        WholeGame::Frames(70);

        Finger::Tap("Hero1");
        WholeGame::Frames(70);
        Finger::Tap("Select");
        AwaitState(game, "Home");
        // The choice needs time to be written: Reload goes back to what was stored, so a choice
        // that was held only in memory would be lost.
        WholeGame::Frames(120);
        Engine::Preferences::Reload(); // what a kill leaves
        // Looks for the skin's id somewhere in the stored text, which leaves the rest of the
        // format free to change.
        EXPECT_NE(UserPrefs::GetString(CharacterManager::PrefsCharacterManager).find("Mirena0"), std::string::npos);
    });
}

// The heroes screen opens in a tall, narrow window of 452 by 1158, which then becomes 906 by 1088.
// Two frames later each of the four heroes has to stand by his own mark again.
TEST(Home, AHeroKeepsHisMarkWhenThePhoneUnfolds) {
    WholeGame phone;
    phone.device =
        Engine::Json::Parse(R"({"answers": {"getDisplayObstructionsInfo": {"orientation": "portrait", "obstructions": [
        {"x": 170, "y": 900, "width": 200, "height": 60}]}}})"); // a home indicator, above which the whole stage rises
    phone.Play([](VqGameStateManager& game) {
        Engine::Window::Resize(452, 1158);
        AwaitState(game, "Home");
        Finger::Tap("Heroes");
        AwaitState(game, "CharacterSelection");
        Engine::Window::Resize(906, 1088);
        WholeGame::Frames(2);
        for (const char* number : {"1", "2", "3", "4"}) {
            const Engine::Vector3 mark = Finger::Find(std::string("Mark") + number)->Position();
            const auto* hero = Finger::Find(std::string("Hero") + number);
            // Brings the mark's world position into the hero's local space and drops the depth, so
            // the limit of 80 is in the hero's own units, across the picture only.
            EXPECT_LT(glm::length(Engine::Vector2(hero->PointToLocal(mark))), 80) << number;
        }
        // Leaves the window at 540 by 960, so that what runs next doesn't start with the unfolded
        // size.
        Engine::Window::Resize(540, 960);
    });
}

// Leaves the heroes screen in several ways: by Select, by the shop in the middle of a movement,
// and by Close. Mirena0 is chosen at the start and must be worn after all of that, and again in
// the second run.
TEST(Home, ARescuedHeroIsChosenAndEveryWayOutEnds) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        game.characterManager->UnlockCharacter(CharacterType::Mirena);
        AwaitState(game, "Home");
        Finger::Tap("Heroes");
        AwaitState(game, "CharacterSelection");
        Finger::Tap("Hero1");
        WholeGame::Frames(70);
        Finger::Tap("Select");
        AwaitState(game, "Home");
        EXPECT_EQ(WornSkin(game), "Mirena0");

        // A skin that was just won is shown first, and closing doesn't put it on.
        game.characterManager->UnlockPreregistrationSkin();
        // Leaves home first, so that opening it with the won skin is a new entry that gets its own
        // data.
        game.Open<NoConnectionState>();
        auto won = std::make_shared<HomeStateData>();
        won->scenario = HomeStateScenario::GoDirectlyToCharacterSelection;
        won->skinId = "Kasimo2";
        game.Open<HomeState>(won);
        // Asks for the dialog right after the opening, without a frame in between, so the
        // controller has to exist by then and cope with a dialog before the screen has settled.
        dynamic_cast<CharacterSelectionUIController&>(*game.Find<CharacterSelectionState>()->uiController)
            .OpenTryItDialog();
        AwaitState(game, "CharacterSelection");
        EXPECT_TRUE(Finger::Find("TryOn"));
        Finger::Tap("Next");
        WholeGame::Frames(3);
        // Comes 3 frames after Next and so cuts the movement short. Once the shop is left again,
        // the stamps must be at x 0 and not stuck where they were interrupted.
        game.Open<ShopState>(); // while the stamps glide
        WholeGame::Frames(20);
        game.ChangeState(nullptr);
        WholeGame::Frames(2);
        const auto& screen =
            dynamic_cast<CharacterSelectionUIController&>(*game.Find<CharacterSelectionState>()->uiController);
        EXPECT_EQ(screen.skinSelectThreeSkinsMode->GetTransform().LocalPosition().x, 0);
        WholeGame::Frames(20);
        Finger::Tap("Close");
        AwaitState(game, "Home");
        EXPECT_EQ(WornSkin(game), "Mirena0");
        // Back at home only the worn hero may stay loaded; those that the heroes screen brought in
        // have to be gone.
        EXPECT_EQ(game.characterManager->loadedCharacters.size(), 1u);

        Finger::Tap("Build");
        AwaitState(game, "BuilderState");
        // Home is only a way through here: its scenario sends the player on, so the state to wait
        // for is Runner and not Home.
        game.Open<HomeState>(std::make_shared<HomeStateData>(HomeStateData{HomeStateScenario::GoDirectlyToRunner}));
        AwaitState(game, "Runner");
    });
    phone.Play([](VqGameStateManager& game) { EXPECT_EQ(WornSkin(game), "Mirena0"); });
}

TEST(Home, TheIntroStoryGreetsAndTransformsKasimo) {
    WholeGame phone;
    phone.wanted.tutorials = true;
    phone.Play([](VqGameStateManager& game) {
        WholeGame::Frames(10);
        EXPECT_EQ(WornSkin(game), "KasimoNormal");
        EXPECT_FALSE(IsHubShown(game));
        Engine::Vector3 eye = Engine::Camera::Main()->GetTransform().Position();
        float leap = 0;
        // Keeps the longest step that the camera makes between two checks. std::exchange stores
        // the new position in eye and hands back the former one, so steps of 0.2, 0.7 and 0.4
        // leave leap at 0.7. It is updated before the hub is asked for, so the last step, into
        // home's own view, counts too.
        WholeGame::Until([&] {
            const Engine::Vector3 before = std::exchange(eye, Engine::Camera::Main()->GetTransform().Position());
            leap = std::max(leap, Engine::Length(eye - before));
            return IsHubShown(game);
        });
        EXPECT_LT(leap, 1) << "the greeting's camera doesn't arrive at home's";
        WholeGame::Frames(40);
        Finger::Tap("Play");
        AwaitState(game, "Runner");
        // By the time the runner is current the transformation must be over: KasimoNormal has
        // become Kasimo0, and the story counts as seen.
        EXPECT_EQ(WornSkin(game), "Kasimo0");
        EXPECT_TRUE(IntroStory::WasIntroSeen());
    });
}

}
}
