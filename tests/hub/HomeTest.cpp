#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/base/Allocations.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "screens/shell/NoConnectionState.h"
#include "support/Finger.h"
#include "support/WholeGame.h"

namespace Brenvik::Velmora {
namespace {

void AwaitState(VqGameStateManager& game, const std::string& name) {
    WholeGame::Until([&] { return game.CurrentState()->Tag() == name; });
    WholeGame::Frames(40);
}

bool IsHubShown(VqGameStateManager& game) {
    return dynamic_cast<HomeUIController&>(*game.homeState->uiController).IsUiShown();
}

std::string WornSkin(VqGameStateManager& game) { return game.characterManager->selectedCharacter->skinData->id; }

TEST(Home, RewardsComeBeforeAnOfferAndTheHubComesLast) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        // An offer can only open once its picture is there.
        VqMasterPopUpManager::offersOpenByThemselves = true;
        game.masterPopUpManager->TryOpenPendingHomePopUps();
        game.ChangeState(game.noConnectionState);
        WholeGame::Frames(60);
        game.rewardsManager->QueueReward("coins", 5, "test");
        game.rewardsManager->QueueReward("gems", 1, "test");

        for (const char* expected : {"RewardPopup", "RewardPopup", "SpecialOfferState"}) {
            game.ChangeState(game.homeState);
            AwaitState(game, expected);
            EXPECT_EQ(game.ActiveStates().size(), 2u);
        }
        EXPECT_FALSE(game.rewardsManager->PeekNextReward());
        EXPECT_FALSE(IsHubShown(game));
        game.ChangeState(game.homeState);
        AwaitState(game, "Home");
        EXPECT_TRUE(IsHubShown(game));

        WholeGame::Frames(3);
        game.masterPopUpManager->TryOpenPendingHomePopUps();
        VqMasterPopUpManager::offersOpenByThemselves = false;
        const uint64_t before = Engine::AllocationCount();
        game.masterPopUpManager->TryOpenPendingHomePopUps();
        EXPECT_EQ(Engine::AllocationCount(), before);
    });
}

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
        game.ChangeState(game.noConnectionState);
        auto won = std::make_shared<HomeStateData>();
        won->scenario = HomeStateScenario::GoDirectlyToCharacterSelection;
        won->skinId = "Kasimo2";
        game.ChangeState(game.homeState, won);
        AwaitState(game, "CharacterSelection");
        Finger::Tap("Next");
        WholeGame::Frames(20);
        Finger::Tap("Close");
        AwaitState(game, "Home");
        EXPECT_EQ(WornSkin(game), "Mirena0");
        EXPECT_EQ(game.characterManager->loadedCharacters.size(), 1u);

        Finger::Tap("Build");
        AwaitState(game, "BuilderState");
        game.ChangeState(game.homeState,
                         std::make_shared<HomeStateData>(HomeStateData{HomeStateScenario::GoDirectlyToRunner}));
        AwaitState(game, "Runner");
    });
    phone.Play([](VqGameStateManager& game) { EXPECT_EQ(WornSkin(game), "Mirena0"); });
}

TEST(Home, TheIntroStoryGreetsAndTransformsKasimo) {
    WholeGame phone;
    phone.isNewcomer = true;
    phone.Play([](VqGameStateManager& game) {
        WholeGame::Frames(10);
        EXPECT_EQ(WornSkin(game), "KasimoNormal");
        EXPECT_FALSE(IsHubShown(game));
        WholeGame::Until([&] { return IsHubShown(game); });
        WholeGame::Frames(40);
        Finger::Tap("Play");
        AwaitState(game, "Runner");
        EXPECT_EQ(WornSkin(game), "Kasimo0");
        EXPECT_TRUE(IntroStoryController::WasIntroSeen());
    });
}

}
}
