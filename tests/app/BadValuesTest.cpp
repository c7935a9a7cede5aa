// What tools/mutants has found.

#include "characters/CharacterManager.h"
#include "core/platform/AppPlugin.h"
#include "economy/shop/ShopState.h"
#include "events/missions/SpecialEventsManager.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "support/Finger.h"

namespace Brenvik::Velmora {

namespace {

using namespace Engine;

// A stored text that is broken on purpose, and a check on the running game that the damage was
// contained.
struct BadValue {
    const char* key;
    const char* text;
    std::function<bool(VqGameStateManager& game)> isMended;
};

const BadValue BadStoredValues[] = {
    {"Home.SelectedCharacter",
     R"({"CharacterIdAtPosition": ["Kasimo0", "", "", "", "", "Kasimo0"],
         "CharactersProgressionState": [{"CharacterType": 1,
         "SelectedSkinIndex": -1, "SkinsProgressionStates": [{"Id": "Kasimo0", "UnlockedSkinData": 255}]}]})",
     [](auto& game) {
         // Six positions are cut to five, and the selected skin -1 becomes the first one, 0.
         const CharacterState& state = game.characterManager->state;
         return state.characterIdAtPosition.size() == 5 &&
                state.GetSelectedSkinIndexForCharacterType(CharacterType::Kasimo) == 0;
     }},
    {"SpecialEventsStateController.CachedEventsV2",
     R"(["{\"EventType\":3,\"GoalType\":5,\"GoalObjective\":-1,\"EventStart\":1867312000000,\"EventEnd\":1867312000001}"])",
     [](auto& game) {
         // A mission with an objective of -1 is left out of the list.
         return std::ranges::none_of(game.specialEventsManager->GetCachedSpecialEvents(),
                                     [](const auto& mission) { return mission->goalObjective < 0; });
     }},
    {"SpecialEventsStateController.ActiveEventsV2",
     R"(["{\"EventType\":3,\"GoalType\":5,\"GoalObjective\":9,\"EventEnd\":1867312000001}",
         "{\"EventType\":3,\"GoalType\":5,\"GoalObjective\":9,\"EventEnd\":1867312000001}"])",
     [](auto& game) {
         // Two active missions share goal type 5, and one of them stays.
         return std::ranges::count(game.specialEventsManager->GetActiveSpecialEvents(), GoalType(5),
                                   &SpecialEventState::goalType) == 1;
     }},
};

TEST(BadValues, CostOnlyThemselves) {
    WholeGame phone;
    // Odd answers of the phone join the odd stored values, and the start has to get past both.
    phone.device = Json::Parse(R"({
        "answers": {"mustShowAgeGate": 3, "mustShowGdprConsent": -1, "getUserAgentName": null},
        "configuration": {"cIsCs": [{"t": "SKIN_PURCHASES", "u": "https://velmora.invalid/skins"}]},
        "replies": [{"path": "/skins", "body": [{"cId": "Kasimo1", "p": 7}]}]})");
    // The values go in before the game starts, so it meets them as it would the saved state of an
    // earlier run.
    phone.beforeStart = [] {
        for (const BadValue& value : BadStoredValues) Preferences::SetText(value.key, value.text);
    };
    phone.Play([](VqGameStateManager& game) {
        WholeGame::Until([&] { return game.CurrentState()->GameState() == GameStates::Home; });
        for (const BadValue& value : BadStoredValues) EXPECT_TRUE(value.isMended(game)) << value.key;
        // Reports about the bad values are expected here; an error whose text begins with Engine::
        // is not.
        for (const std::string& error : Log::ErrorsSoFar().first) EXPECT_FALSE(error.starts_with("Engine::")) << error;
        Log::ForgetErrors();

        // A table of prices that leaves skins out.
        std::string currency;
        // Waits for the reply, in which Kasimo1 costs 7.
        WholeGame::Until([&] { return game.characterManager->GetSkinPrice("Kasimo1", 0, currency) == 7; });
        // Mirena1 isn't in the reply, so its price must neither drop to 0 nor follow that of
        // Kasimo1.
        EXPECT_GT(game.characterManager->GetSkinPrice("Mirena1", 0, currency), 7);

        // The store drops its products while the shop shows them.
        WholeGame::Until([&] { return game.storeIapPackManager->Ready(); });
        game.Open<ShopState>();
        WholeGame::Frames(40);
        game.storeIapPackManager->Load(R"([{"id": "other", "formattedPrice": "1"}])");
        WholeGame::Frames(5);
        ASSERT_TRUE(Finger::Find("TokenPack"));
        // Tap goes by name, and other cards may have a Buy too, so this button gets a name of its
        // own.
        Finger::Find("TokenPack")->FindDeep("Buy")->SetName("BuyTokens");
        Finger::Tap("BuyTokens");
        // The product behind the card is gone, so the tap must not bring up a PhoneCard.
        EXPECT_FALSE(Finger::Find("PhoneCard"));
    });
}

}

}
