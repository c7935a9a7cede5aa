/*
 * Decides whether a skin's missing parts can be paid for now, ruling out locked heroes, skins not
 * on offer and finished skins before it compares price and balance.
 */
#include "hub/selection/Outfits.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

bool Outfits::CanComplete(const VqGameStateManager& game, const SkinData& skin) {
    const CharacterManager& characters = *game.characterManager;
    if (characters.IsCharacterLocked(skin.id)) return false;
    if (!skin.IsUnlockable() || skin.IsPreregistrationReward() || !characters.CanShowSkin(skin.id)) return false;
    if (characters.CharacterHasAllParts(skin.id)) return false;
    // GetSkinPrice fills this in, so it has to run before the balance is looked up.
    std::string currency;
    const float progress = characters.GetCharacterSkinUnlockProgress(skin.id);
    const int price = characters.GetSkinPrice(skin.id, progress, currency);
    // A price of 0 counts as no offer; otherwise an empty balance would pass.
    return price > 0 && game.currencyManager->GetBalanceForCurrency(currency) >= price;
}

bool Outfits::CanCompleteAny(const VqGameStateManager& game, const CharacterSkinGroup& hero) {
    return std::ranges::any_of(hero.skins, [&](const auto& skin) { return CanComplete(game, *skin); });
}

}
