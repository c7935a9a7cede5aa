/*
 * Puts two copied heroes on their places and keeps them moving until the scene unloads.
 * SetCharacters() fills both slots through Show(), the update methods pass each frame on to them,
 * and OnUnload() destroys them.
 */
#include "settings/restore/RestoreController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void RestoreController::SetCharacters(const std::string& oldSkinId, const std::string& currentSkinId) {
    Show(characters[0], oldSkinId, *targetPosition1, 0);
    Show(characters[1], currentSkinId, *targetPosition2, 1.2f); // so that the two don't move as one
}

void RestoreController::Show(BorrowedCharacter& character, const std::string& skinId, Engine::Transform& place,
                             float headStart) {
    // A copy, so that materials and animation change here without touching the player's selected
    // hero.
    CharacterInstance& hero = gameStateManager->characterManager->InstantiateCharacterCopy(skinId);
    hero.characterController->SetCharacterActive(true);
    hero.characterController->ChangeToNormalMaterials();
    character.Take(hero, place);
    character.Place(place.Position(), {0, 180, 0});
    hero.mainCharacterAnimationController->SetAnimationAction(MainCharacterAnimationController::Action::Restore);
    // The updates start after the animation is chosen, so they advance that one. The first hero
    // gets 0.1 and then 0, the second 0.1 and then 1.2, which leaves them at 0.1 and 1.3.
    hero.OnUpdate(0.1f);
    hero.OnUpdate(headStart);
}

void RestoreController::OnUpdate() {
    // A slot may still be empty, as the scene can be updated before SetCharacters() is called.
    for (const BorrowedCharacter& character : characters)
        if (character.Get()) character.Get()->OnUpdate(Engine::Clock::FrameStep());
}

void RestoreController::OnLateUpdate() {
    for (const BorrowedCharacter& character : characters)
        if (character.Get()) character.Get()->OnLateUpdate();
}

void RestoreController::OnUnload() {
    // The copies were made by this scene, so it destroys them itself, before the base class
    // unloads the rest.
    for (const BorrowedCharacter& character : characters)
        if (character.Get()) character.Get()->Destroy();
    SceneController::OnUnload();
}

void RestoreController::Register() {
    Engine::Class<RestoreController, SceneController>("RestoreController")
        .Field("TargetPosition1", &RestoreController::targetPosition1)
        .Field("TargetPosition2", &RestoreController::targetPosition2);
}

}
