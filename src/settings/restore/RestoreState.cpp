/*
 * Runs the choice between the backend's game and the phone's, from the offer to the way home.
 * OnLoad() holds purchases back, shows both games and puts their heroes on the stage; OnUnload()
 * lets purchases go again. A choice opens RestoreConfirmState with the same RestoreData, and the
 * resolution written there tells OnEnter() whether to go home or stay.
 */
#include "settings/restore/RestoreState.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/util/Assert.h"
#include "economy/purchases/StoreManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "kinds/HomeStateData.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/restore/RestoreController.h"
#include "settings/restore/RestoreUIController.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "user/LocalUser.h"

namespace Brenvik::Velmora {

class ExitState;
class HomeState;
class RestoreConfirmState;

// Only the two games are filled in. The other fields keep their defaults, so a new offer starts
// with the resolution Back.
std::shared_ptr<RestoreData> RestoreState::WaitingOffer() const {
    const UserStateRestoreHelper& helper = *gameStateManager->userStateRestoreHelper;
    return std::make_shared<RestoreData>(RestoreData{helper.RestoredUser(), helper.CurrentUser()});
}

void RestoreState::OnLoad(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnLoad(previousState, data);
    // What is paid for belongs to the game that the player chooses.
    gameStateManager->storeManager->HoldPurchases(true);
    now->restoreData = data.Record<RestoreData>();
    // Checked before the games are read, as everything below depends on them.
    Assert::IsTrue(now->restoreData != nullptr, "Data should be passed to state.");
    const BeUser& old = *now->restoreData->beState;
    const BeUser& current = *now->restoreData->currentState;
    gameStateManager->environmentShaderController->SetWorldCurvatureEnabled(false, false);
    dynamic_cast<RestoreUIController&>(*uiController).Init(old, current);
    // The backend's game goes first, here and in Init(), so that each hero belongs to the figures
    // shown for the same game.
    dynamic_cast<RestoreController&>(*sceneController).SetCharacters(SkinIdOf(old), SkinIdOf(current));
}

void RestoreState::OnUnload() {
    gameStateManager->storeManager->HoldPurchases(false); // first, so that no failing screen keeps them back
    BaseGameState::OnUnload();
}

/// The first hero stands in where a game names none, or one that this version doesn't know.
std::string RestoreState::SkinIdOf(const BeUser& user) const {
    CharacterState heroes;
    // A game without a character state leaves the line-up empty, which leads to the default skin
    // below.
    if (user.characterState.Exists()) heroes.FromBEJson(user.characterState);
    const auto& lineUp = heroes.characterIdAtPosition;
    const CharacterCustomizations& roster = *gameStateManager->characterManager->characterCustomizations;
    // Only the first position counts. The empty check has to come first, since lineUp[0] doesn't
    // exist in an empty line-up.
    if (!lineUp.empty() && roster.GetSkinDataBySkinId(lineUp[0])) return lineUp[0];
    return roster.GetSkinGroupByWorldIndex(0).DefaultSkin().id;
}

void RestoreState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    using enum RestoreData::RestoreConfirmResolutions;
    // On the first entry this is still Back, so the screen stays. After the confirmation, Restore
    // and Discard lead home, while Back and No leave the player here to choose again.
    const auto resolution = now->restoreData->restoreConfirmResolution;
    if (resolution == Restore || resolution == Discard)
        gameStateManager->Open<HomeState>(std::make_shared<HomeStateData>());
}

void RestoreState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        // Leaves no finished choice in the shared data, so entering this state again doesn't lead
        // home.
        now->restoreData->restoreConfirmResolution = RestoreData::RestoreConfirmResolutions::Back;
        gameStateManager->Open<ExitState>();
        break;
    case GameAction::RestoreOldGame:
    case GameAction::KeepCurrentGame:
        // True for RestoreOldGame and false for KeepCurrentGame. It is set again at each press, so
        // a choice that was taken back doesn't linger.
        now->restoreData->isRestoreOld = gameAction == GameAction::RestoreOldGame;
        // The same object is passed and not a copy, because the answer comes back through it.
        gameStateManager->Open<RestoreConfirmState>(now->restoreData);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
