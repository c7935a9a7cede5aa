#pragma once

#include "hub/offers/SpecialOfferButtonController.h"

namespace Brenvik::Velmora {

enum class CharacterType : int;

/// Shows only an offer with a skin of the hero whom the player is looking at.
class CharacterSpecialOfferButtonController : public SpecialOfferButtonController {
public:
    void SetCharacterId(CharacterType characterType) { selectedCharacter = characterType; }

    static void Register();

protected:
    bool CanShow() const override;

private:
    CharacterType selectedCharacter{};
};

}
