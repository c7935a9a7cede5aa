/*
 * Narrows the general offer button to offers that hold a skin of one hero. The base class asks
 * CanShow at each of its checks, so a hero set by SetCharacterId counts from the next check on.
 */
#include "hub/offers/CharacterSpecialOfferButtonController.h"

#include <algorithm>

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "economy/rewards/RewardData.h"
#include "engine/registry/Class.h"
#include "monetisation/offers/SpecialOfferHandler.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

bool CharacterSpecialOfferButtonController::CanShow() const {
    if (!SpecialOfferButtonController::CanShow()) return false;
    // Rewards of another type give null here, and the button then stays hidden.
    const auto rewards = std::dynamic_pointer_cast<Rewarding::RewardData>(specialOfferHandler->GetRewardData());
    const CharacterCustomizations& roster = *gameStateManager->characterManager->characterCustomizations;
    return rewards && std::ranges::any_of(rewards->skins, [&](const std::string& skinId) {
               return roster.GetCharacterTypeBySkinId(skinId) == selectedCharacter;
           });
}

void CharacterSpecialOfferButtonController::Register() {
    Engine::Class<CharacterSpecialOfferButtonController, SpecialOfferButtonController>(
        "CharacterSpecialOfferButtonController");
}

}
