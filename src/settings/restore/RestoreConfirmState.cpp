/*
 * Carries out the player's final choice between two saved games and reports it to the state that
 * asked. The report goes through the shared RestoreData: Resolve() writes the resolution into it,
 * and RestoreState reads it in its OnEnter(). Back and No touch neither game.
 */
#include "settings/restore/RestoreConfirmState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "core/util/Assert.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/restore/RestoreConfirmUIController.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "user/progress/IntroStory.h"

namespace Brenvik::Velmora {

void RestoreConfirmState::OnLoad(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnLoad(previousState, data);
    now->restoreData = data.Record<RestoreData>();
    Assert::IsTrue(now->restoreData != nullptr, "Data should be passed to state.");
    // The choice was set by RestoreState before it opened this state, and it decides which action
    // the yes button sends.
    dynamic_cast<RestoreConfirmUIController&>(*uiController).Init(now->restoreData->isRestoreOld);
}

void RestoreConfirmState::OnAction(GameAction gameAction, Engine::Value data) {
    using enum RestoreData::RestoreConfirmResolutions;
    // Either choice uses the offer up, so the way home has to stay open if it fails half-way.
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return Resolve(Back);
    case GameAction::No:
        return Resolve(No);
    case GameAction::RestoreOldGame:
        // Resolve() comes after the guarded call and not inside it, so that it doesn't depend on
        // the restore getting to its end.
        Engine::Guarded("restoring a game", [this] { RestoreOldGame(); });
        return Resolve(Restore);
    case GameAction::KeepCurrentGame:
        Engine::Guarded("keeping the current game",
                        [this] { gameStateManager->userStateRestoreHelper->DiscardRestore(); });
        return Resolve(Discard);
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void RestoreConfirmState::RestoreOldGame() {
    CharacterManager& characters = *gameStateManager->characterManager;
    // Held before the restore, since loading the saved selection can put another character in its
    // place.
    const Engine::Ref<CharacterInstance> formerHero = characters.selectedCharacter;
    IntroStory::IntroWasSeen();
    gameStateManager->userStateRestoreHelper->RestoreState();
    // Has to follow RestoreState(), so that the selection is read from the restored game.
    characters.LoadSavedSelectedCharacter();
    // Compares the instances themselves. If the same one is still selected, destroying it would
    // take away the hero in use.
    if (formerHero.Get() != characters.selectedCharacter.Get()) characters.DestroyCharacter(formerHero);
}

void RestoreConfirmState::Resolve(RestoreData::RestoreConfirmResolutions resolution) {
    // Written before the change of state, because RestoreState acts on it as soon as it is
    // entered.
    now->restoreData->restoreConfirmResolution = resolution;
    ChangeState(nullptr);
}

}
