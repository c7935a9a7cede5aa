/*
 * Follows purchases from the first tap to the confirmation that the store waits for. StartBuying
 * saves what is to be granted, Pay lets the simulated store report a payment, and the game then
 * grants, saves and confirms, in that order. The tests break this chain by kills, full disks,
 * throwing listeners, slow payments and bad data, and check that nothing is lost or doubled.
 * Restarts are further calls of Play on the same WholeGame. The last tests cover remote shop
 * documents and adjustments sent by the backend.
 */
#include <gmock/gmock.h>

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/coupons/VqCouponManager.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/purchases/IapPacks.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/purchases/StoreManager.h"
#include "economy/purchases/VqPurchasingManager.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "events/score/ScoreEventManager.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "screens/states/BaseGameState.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "support/Finger.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

// Declared out here because inside the unnamed namespace these would be new classes, not the
// game's states.
class HomeState;
class RestoreState;

namespace {

using namespace Engine;
using testing::ElementsAre;

constexpr const char* ConfirmCall = "getPurchaseManagerWrapper.confirmPurchaseProcessed";

void WaitForStore(VqGameStateManager& game) {
    WholeGame::Until([&] { return game.storeIapPackManager->Ready(); });
}

// The simulated phone lists a purchase in its file until the game confirms it, so this also counts
// what was paid in an earlier start.
int UnconfirmedPurchases() { return Json::Parse(*Files::ReadText("phone.json"))["purchases"].Count(); }

// Goes past the shop's items, so a test can pair any product with any processing id and data, even
// those that no shop would offer.
void StartBuying(VqGameStateManager& game, IapPacks::Name name, const char* processingId, const char* data) {
    const std::string& id = IapPacks::Get(name).id;
    game.purchasingManager->StartBuyingPurchase({processingId, "type", id, Json::Parse(data)},
                                                game.storeIapPackManager->GetPack(id));
}

// Needs no purchase begun before: without one it acts like a purchase that the store restores.
void Pay(IapPacks::Name name) {
    WholeGame::Phone().Happen(Json::Object({{"event", "purchase"}, {"id", IapPacks::Get(name).id}}));
}

// The store takes the request and doesn't answer, which leaves it to the test when a payment
// arrives, if at all.
Json SilentStore() {
    return Json::Parse(R"({"events": [{"on": "getPurchaseManagerWrapper.startBuying", "event": "nothing"}]})");
}

/// What a kill would leave behind.
struct Disk {
    std::string preferences, phone;

    static Disk Now() { return {*Files::ReadText("preferences"), *Files::ReadText("phone.json")}; }
    void Restore() const {
        Files::Write("preferences", preferences);
        Files::Write("phone.json", phone);
        // The preferences are also held in memory, which would otherwise hide the files just put
        // back.
        Preferences::Reload();
    }
    bool operator==(const Disk&) const = default;
};

/// Keeps every state of the disk that it sees before and after the game's calls.
struct WatchingPhone : DesktopPhone {
    using DesktopPhone::DesktopPhone;
    std::vector<Disk>* disks = nullptr;

    void Look() {
        // Calls from other threads are passed over: the list has no lock, and the main thread
        // might be writing these files just then.
        if (!disks || !IsMainThread()) return;
        if (disks->empty() || disks->back() != Disk::Now()) disks->push_back(Disk::Now());
    }
    NativeValue Call(std::string_view service, std::string_view method,
                     std::span<const NativeValue> arguments) override {
        // The look before the call catches what the game has saved by itself, the look after it
        // what the phone has changed. Between a save and its confirmation lies the kill that could
        // grant a purchase twice.
        Look();
        NativeValue answer = DesktopPhone::Call(service, method, arguments);
        Look();
        return answer;
    }
};

TEST(Purchases, AreGrantedOnceWheneverTheGameIsKilled) {
    // Used for the first run and for each restart, so it holds totals: 80 tokens from the first
    // pack and 7 from the second, and all six prices, 18.94 together. A purchase granted twice
    // would show in one of them.
    const auto expectAllGrantedOnce = [](VqGameStateManager& game) {
        WholeGame::Until([] { return UnconfirmedPurchases() == 0; });
        EXPECT_EQ(game.currencyManager->TokensBalance(), 80 + 7);
        EXPECT_EQ(game.currencyManager->GemsBalance(), 30);
        EXPECT_EQ(game.currencyManager->Balance("jet-bike"), 2);
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo2"));
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Dorvo1"));
        EXPECT_EQ(game.currencyManager->CoinBalance(), 900);
        EXPECT_EQ(UserPrefs::GetInt(ScoreEventManager::OwedPassesKey), 1); // no event runs
        EXPECT_EQ(game.dmSpecialOfferManager->gems.numberOfPurchase, 1);
        EXPECT_NEAR(game.purchasingManager->TotalAmountSpent(), 0.99 + 2.99 + 1.99 + 4.99 + 4.99 + 2.99, 0.001);
    };
    std::vector<Disk> disks;
    WholeGame phone;
    phone.Play([&](VqGameStateManager& game) {
        WaitForStore(game);
        const auto watcher = std::make_shared<WatchingPhone>(SilentStore());
        NativeSide::Set(watcher);
        // The game has already talked to the usual phone by now. It has to drop what it holds of
        // it, or its calls would go past the watcher.
        AndroidPluginManager::Forget();

        using enum IapPacks::Name;
        game.shopItemConfig->VqManager().FindPurchaseScreenItems()[0]->Buy();
        StartBuying(game, TokenPack2, "gridPack", R"({"id": "old", "pRs": {"v": "tokens", "a": 7}})");
        StartBuying(game, Packgems1, "shopItem", R"({"t": "IAP", "rs": [{"t": "UNLOCK", "id": "Dorvo1"},
            {"t": "CURRENCY", "id": "gems", "a": 30}, {"t": "SPECIAL", "id": "jet-bike", "a": 2}]})");
        StartBuying(game, BattlePassPurchase, "BattlePass", R"({"ScoreEvent": "score-event"})");
        StartBuying(game, StarterPack2, "specialOffer", R"({"t": "SCREEN_IAP", "id": "offer",
            "rs": [{"t": "CURRENCY", "id": "coins", "a": 900}, {"t": "UNLOCK", "id": "Kasimo2"}]})");
        // The first starter pack is restored: no purchase was saved for it.
        for (const auto name : {TokenPack1, TokenPack2, Packgems1, BattlePassPurchase, StarterPack2, StarterPack1})
            Pay(name);
        // Watching begins after all payments, so the first state kept is the one where everything
        // is paid and nothing granted.
        watcher->disks = &disks;
        watcher->Look();
        expectAllGrantedOnce(game);
        // Ends the watching before the game closes.
        watcher->disks = nullptr;
    });
    ASSERT_GE(disks.size(), 1u + 6 * 2); // all paid, then each saved and each confirmed

    for (const Disk& disk : disks) {
        SCOPED_TRACE(&disk - disks.data());
        // Each state kept becomes the disk of a new start. Where a purchase was saved but not
        // confirmed, the store reports it again, and the totals must stay the same.
        phone.beforeStart = [&] { disk.Restore(); };
        phone.Play(expectAllGrantedOnce);
    }
}

TEST(Purchases, AreConfirmedOnlyWhenSomethingWasGrantedAndSaved) {
    // Seven payments that can't be turned into goods: an unknown processing id, missing or
    // negative contents, a type in small letters, an unknown reward type, and a list in which each
    // entry is bad.
    const std::pair<const char*, const char*> worthless[] = {
        {"nobody", "{}"},
        {"gridPack", "{}"},
        {"gridPack", R"({"pRs": {"v": "tokens", "a": 5}})"},
        {"gridPack", R"({"id": "a", "pRs": {"v": "tokens", "a": -5}})"},
        {"shopItem", R"({"t": "iap", "rs": {"t": "CURRENCY", "id": "gems"}})"},
        {"shopItem", R"({"t": "IAP", "rs": {"t": "GIFT", "id": "gems"}})"},
        {"shopItem", R"({"t": "IAP", "rs": [{"t": "CURRENCY", "id": "shells"}, {"t": "UNLOCK", "id": "Kasimo1-31"},
                                            {"t": "CURRENCY", "id": "gems", "a": -3}]})"},
    };
    WholeGame phone;
    phone.device = SilentStore();
    phone.Play([&](VqGameStateManager& game) {
        WaitForStore(game);
        for (const auto& [processingId, data] : worthless) {
            StartBuying(game, IapPacks::TokenPack1, processingId, data);
            Pay(IapPacks::TokenPack1);
            WholeGame::Frames(2);
        }
        // A confirmation would tell the store that the player has got something. Without it the
        // purchase stays on the phone's list. The money counts as spent all the same: 7 times
        // 0.99.
        EXPECT_THAT(WholeGame::Phone().Noted(ConfirmCall), ElementsAre());
        EXPECT_EQ(game.currencyManager->TokensBalance() + game.currencyManager->GemsBalance(), 0);
        EXPECT_EQ(Log::ErrorsSoFar().count, std::ssize(worthless));
        EXPECT_NEAR(game.purchasingManager->TotalAmountSpent(), 0.99 * std::size(worthless), 0.001);

        // Neither a listener that throws nor a full disk costs or doubles anything.
        StartBuying(game, IapPacks::TokenPack2, "shopItem", R"({"t": "IAP", "rs": [{"t": "UNLOCK", "id": "Kasimo1-0"},
            {"t": "CURRENCY", "id": "gems", "a": 3}, {"t": "CURRENCY", "id": "tokens", "a": 4}]})");
        // Throws in the middle of the granting, after the skin part and before the tokens in the
        // list.
        game.currencyManager->onBalanceChange.Add([](const CurrencyBalanceChangeEvent& change) {
            if (change.account.Id() == "gems") throw Error("a listener");
        });
        const auto report = [&] {
            game.purchasingManager->RewardPurchase(IapPacks::Get(IapPacks::TokenPack2).id, "T", 1, "USD", "R", "");
        };
        const std::string obstacle = Files::PathTo("preferences.last/obstacle");
        // A folder that isn't empty now stands where a file of the preferences belongs, so saving
        // fails. The old file has to go first to make room for it.
        Files::Delete("preferences.last");
        Files::MakeFolder(obstacle);
        report();
        EXPECT_THAT(WholeGame::Phone().Noted(ConfirmCall), ElementsAre());
        Files::DeleteFolder("preferences.last");
        Log::ForgetErrors();
        // The same purchase is reported again. Its goods were granted the first time, so now it is
        // just saved and confirmed: 3 gems and not 6.
        report();
        EXPECT_EQ(WholeGame::Phone().Noted(ConfirmCall).size(), 1u);
        EXPECT_EQ(game.currencyManager->GemsBalance(), 3);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 4);

        // The skin part stands first in the data but comes last out of the queue. No parts were
        // there before it, and the empty queue at the end shows that the second report queued
        // nothing.
        EXPECT_EQ(game.rewardsManager->DequeueReward()->type, RewardType::Gems);
        EXPECT_EQ(game.rewardsManager->DequeueReward()->type, RewardType::Tokens);
        EXPECT_EQ(game.rewardsManager->DequeueReward()->earlierParts, SkinPartType());
        EXPECT_EQ(game.characterManager->NumberOfUnlockedSkinParts("Kasimo1"), 1);
        EXPECT_FALSE(game.rewardsManager->DequeueReward());
    });
}

TEST(Purchases, OneThatIsReportedDuringTheStartWaitsForIt) {
    WholeGame phone;
    // The store's report comes right after the main scene has loaded, for a product that nobody
    // has begun to buy in this game.
    phone.device = Json::Parse(
        R"({"events": [{"on": "afterMainSceneLoad", "event": "purchase", "id": "velmora.starter_pack_unlock_1"}]})");
    phone.Play([](VqGameStateManager& game) {
        WholeGame::Until([&] { return game.characterManager->CharacterHasAllParts("Kasimo1"); });
        EXPECT_EQ(UnconfirmedPurchases(), 0);
    });
}

TEST(Purchases, ThePhonesCardWaitsForThePlayer) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        const auto packs = game.shopItemConfig->VqManager().FindPurchaseScreenItems();
        ASSERT_EQ(packs.Count(), 6);
        EXPECT_EQ(packs[1]->GetStoreIapPack()->formattedPrice, "$2.99");
        const BaseGameState* below = game.CurrentState();

        packs[1]->Buy();
        // Three seconds or so without a touch must neither pay nor cancel; the button is still
        // there to be tapped.
        WholeGame::Frames(180);
        Finger::Tap("Cancel");
        packs[1]->Buy();
        // Escape has to stop at the card. If it went through to the screen below, the current
        // state would change.
        Finger::Press(Key::Escape);
        EXPECT_FALSE(Finger::Find("PhoneCard"));
        EXPECT_EQ(game.CurrentState(), below);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 0);

        packs[1]->Buy();
        WholeGame::Frames(2);
        Finger::Tap("Finish");
        EXPECT_FALSE(Finger::Find("PhoneCard"));
        EXPECT_EQ(game.currencyManager->TokensBalance(), 250);
    });
}

TEST(Purchases, ASlowPaymentBringsWhatItWasMadeFor) {
    constexpr const char* Tokens = R"({"t": "IAP", "rs": [{"t": "CURRENCY", "id": "tokens", "a": 9}]})";
    constexpr const char* Gems = R"({"t": "IAP", "rs": [{"t": "CURRENCY", "id": "gems", "a": 3}]})";
    WholeGame phone;
    phone.device = SilentStore();
    phone.Play([&](VqGameStateManager& game) {
        WaitForStore(game);
        const auto order = [&](const char* goods) {
            StartBuying(game, IapPacks::StarterPack2, "shopItem", goods);
            // Without this the second order would be ignored as another tap on the same product,
            // and nothing would be saved for it.
            game.storeManager->OnAppStartOrResume(); // it no longer owes the answer
        };
        order(Tokens);
        order(Gems);
        order(Tokens);
        order(Gems);
    });
    phone.Play([&](VqGameStateManager& game) {
        const std::string& product = IapPacks::Get(IapPacks::StarterPack2).id;
        game.storeManager->OnBuyFail(product, "CANCELED");
        game.storeManager->OnBuyFail(product, "CANCELED"); // the last one stays
        Pay(IapPacks::StarterPack2);
        // The payment brings tokens ordered in the start before, not the gems that were ordered
        // last and then cancelled.
        WholeGame::Until([&] { return game.currencyManager->TokensBalance() == 9; });
        EXPECT_EQ(game.currencyManager->GemsBalance(), 0);

        WaitForStore(game);
        StartBuying(game, IapPacks::StarterPack2, "shopItem", Tokens);
        game.storeManager->OnAppStartOrResume();
        StartBuying(game, IapPacks::StarterPack2, "shopItem", Gems);
        // Each payment uses up one order, so the two together bring 9 tokens and 3 gems, and with
        // the 9 from before there are 18. The cancellations in between must not bring a used order
        // back or remove the one still open.
        for (int payment = 0; payment < 2; ++payment) {
            Pay(IapPacks::StarterPack2);
            WholeGame::Frames(2);
            game.storeManager->OnBuyFail(product, "CANCELED"); // what is granted doesn't come back
        }
        EXPECT_EQ(game.currencyManager->TokensBalance(), 18);
        EXPECT_EQ(game.currencyManager->GemsBalance(), 3);
    });
}

/// The store may be quicker than the backend.
TEST(Purchases, OfAnEarlierStartWaitUntilTheSavedGameIsChosen) {
    WholeGame phone;
    phone.device = SilentStore();
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        game.shopItemConfig->VqManager().FindPurchaseScreenItems()[1]->Buy();
    });
    // The backend answers the first upload with a saved game of its own, which makes the game ask
    // the player which one to keep.
    phone.device = Json::Parse(
        R"({"replies": [{"path": "/rest/apps", "times": 1, "body": {"responseCode": 406, "u": {"hSV2": 48210}}}]})");
    phone.Play([](VqGameStateManager& game) {
        Pay(IapPacks::TokenPack2);
        WholeGame::Frames(5);
        game.userManager->SendUserStateToBackend(true, false);
        WholeGame::Until([&] { return game.CurrentState() == game.Find<RestoreState>(); });
        // The payment has been reported but has to wait: tokens granted now would go with the
        // current game if the player took the saved one.
        EXPECT_EQ(game.currencyManager->TokensBalance(), 0);
        game.userStateRestoreHelper->DiscardRestore();
        game.Open<HomeState>();
        WholeGame::Until([&] { return game.currencyManager->TokensBalance() == 250; });
    });
}

TEST(Purchases, ASecondTapIsNoSecondPayment) {
    WholeGame phone;
    phone.device = SilentStore();
    phone.Play([](VqGameStateManager& game) {
        constexpr const char* BuyCall = "getPurchaseManagerWrapper.startBuying";
        WaitForStore(game);
        const auto packs = game.shopItemConfig->VqManager().FindPurchaseScreenItems();
        // Taps three times and counts the requests that reach the store. The count before is taken
        // anew each time, so the purchase of the other pack doesn't disturb it.
        const auto expectQuestions = [&](int more) {
            const size_t before = WholeGame::Phone().Noted(BuyCall).size();
            for (int tap = 0; tap < 3; ++tap) packs[1]->Buy();
            EXPECT_EQ(WholeGame::Phone().Noted(BuyCall).size(), before + static_cast<size_t>(more));
        };
        expectQuestions(1);
        packs[0]->Buy(); // another one, meanwhile
        expectQuestions(0);
        Pay(IapPacks::TokenPack2);
        WholeGame::Frames(2);
        expectQuestions(1);
        game.storeManager->OnAppStartOrResume(); // the player has left its sheet
        expectQuestions(1);
        // The store hasn't answered the last request. After this long the game stops waiting, so a
        // lost answer doesn't block the pack for good.
        WholeGame::Frames(11 * 60);
        expectQuestions(1);
    });
}

TEST(Purchases, BadRemoteDocumentsCostOnlyTheirBadEntries) {
    const char* configuration = R"({"ext": {"gE": {"cTTs": 0, "cTGs": "1e999", "gTTs": 3}, "bIs": [7, {}], "sIts": [
        null, 5, {"t": "iap", "id": "type"},
        {"t": "IAP", "id": "first", "iId": "velmora.tokens.pack_1", "pRs": {"t": "CURRENCY", "v": "tokens"}},
        {"t": "IAP", "id": "reward type", "iId": "velmora.tokens.pack_2", "pRs": {"t": "GIFT", "v": "tokens"}},
        {"t": "IAP", "id": "negative", "iId": "velmora.tokens.pack_2", "pRs": {"t": "CURRENCY", "v": "tokens", "a": -1}},
        {"t": "IAP", "id": "huge", "iId": "velmora.tokens.pack_2", "pRs": {"t": "CURRENCY", "v": "tokens", "a": 1e30}},
        {"t": "IAP", "id": "currency", "iId": "velmora.tokens.pack_2", "pRs": {"t": "CURRENCY", "v": "shells"}},
        {"t": "IAP", "id": "half", "iId": "velmora.tokens.pack_5",
         "pRs": [{"t": "CURRENCY", "v": "gems", "a": 0}, {"t": "CURRENCY", "v": "tokens", "a": 5}]},
        {"t": "IAP", "id": "product", "iId": "other", "pRs": {"t": "CURRENCY", "v": "tokens"}},
        {"t": "IAP", "id": "unsold", "iId": "velmora.tokens.pack_6", "pRs": {"t": "CURRENCY", "v": "tokens"}},
        {"t": "IAP", "id": "screen", "sId": "Home", "iId": "velmora.tokens.pack_2", "pRs": {"t": "CURRENCY", "v": "gems"}},
        {"t": "IAP", "id": "partner", "iId": "velmora.pack.gems_1", "pRs": {"t": "CURRENCY", "v": "gems"}},
        {"t": "UPSELL_IAP", "id": "upsell", "iId": "velmora.tokens.pack_3", "oIId": "velmora.tokens.pack_2",
         "pRs": {"t": "CURRENCY", "v": "tokens"}},
        {"t": "UPSELL_IAP", "id": "original", "sId": "Shop", "iId": "velmora.tokens.pack_5", "oIId": "other",
         "pRs": {"t": "CURRENCY", "v": "tokens"}},
        {"t": "DISCOUNT_IAP", "id": "discount", "sId": "*", "iId": "velmora.tokens.pack_3",
         "oIId": "velmora.tokens.pack_4", "pRs": {"t": "CURRENCY", "v": "tokens", "a": "9"},
         "bIU": "https://velmora.invalid/pictures/traveller_ticket.png"},
        {"t": "IAP", "id": "first", "iId": "velmora.tokens.pack_1", "pRs": {"t": "CURRENCY", "v": "tokens", "a": 2}}
    ]}})";
    WholeGame phone;
    phone.device = Json::Object({{"answers", Json::Object({{"loadGridData", configuration}})},
                                 {"prices", Json::Object({{"velmora.tokens.pack_6", nullptr}})}});
    // However many entries are bad, one logged error is all that the run may bring.
    phone.expectedErrors = 1;
    phone.beforeStart = [] {
        // Purchases saved under two keys are joined. The one without a processing id and the empty
        // offer are dropped, while bad times and data don't cost "both" its place.
        UserPrefs::SetString("PurchasingWorker.ProcessingPurchases", R"([{"iapId": "damaged"},
            {"procId": "p", "iapId": "both", "startTime": "9e99", "finTime": "4611686018427387903", "data": 1}])");
        UserPrefs::SetString("SpecialOffers.ProcessingSpecialOffers", R"([{"diapid": "both"}, {"diapid": "old"}, {}])");
    };
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        const VqShopItemManager& items = game.shopItemConfig->VqManager();
        std::vector<std::string> offered;
        for (const auto& handler : items.FindPurchaseScreenItems())
            offered.push_back(
                Format("{0} {1}", handler->shopItem->id, handler->shopItem->GetCurrencyRewardAmount("tokens", 0)));
        // Of the two entries called "first" the later one counts. "half" loses its worthless gems
        // and keeps the tokens, and the text "9" is read as a number. "unsold" is missing because
        // the store has no price for it, "screen" because it belongs to another screen.
        EXPECT_THAT(offered, testing::UnorderedElementsAre("first 2", "half 5", "discount 9"));
        const std::string_view upsells[]{UpsellIapShopItem::UpsellIapType};
        EXPECT_EQ(items.FindActiveItems(upsells, "Shop", false, false).size(), 2u);
        EXPECT_EQ(items.FindActiveItems(upsells, "Shop", true, false).size(), 1u) << "one replaces an unknown pack";
        EXPECT_TRUE(items.FindDMItem("velmora.pack.gems_1"));
        EXPECT_TRUE(items.FindDMItem("velmora.tokens.pack_3")->IsBackgroundImageReady());

        const VqPurchasingManager& purchasing = *game.purchasingManager;
        // Zero and a number too large to read leave the built-in rates of 121 and 101 alone; the
        // good one beside them is taken.
        EXPECT_EQ(purchasing.coinsPerToken, 121);
        EXPECT_EQ(purchasing.coinsPerGem, 101);
        EXPECT_EQ(purchasing.gemsPerToken, 3);
        ASSERT_EQ(purchasing.IapIdProcessingPurchases().size(), 2u);
        // "both" is found under the two keys, and the entry with its own processing id wins over
        // the special offer.
        EXPECT_EQ(purchasing.IapIdProcessingPurchases().at("both")->processingId, "p");
        EXPECT_EQ(purchasing.IapIdProcessingPurchases().at("old")->processingId, "specialOffer");

        StoreIapPackManager& store = *game.storeIapPackManager;
        // The store's list is the other way round from the shop's: of two packs with one id the
        // first stays. A pack without a price is left out.
        store.Load(R"([{"id": "a", "formattedPrice": "1"}, {"id": "a", "formattedPrice": "2"}, {"id": "b"}, 3])");
        WholeGame::Frames(8);
        EXPECT_EQ(store.GetPack("a")->formattedPrice, "1");
        EXPECT_FALSE(store.GetPack("b"));
        // A list that can't be read leaves no packs at all, so the shop offers nothing rather than
        // something with an old price.
        store.Load("[{");
        WholeGame::Frames(3);
        EXPECT_FALSE(store.Ready());
        EXPECT_TRUE(items.FindPurchaseScreenItems().empty());

        game.purchaseHelper->GiveEarnedSkinPart(995, "", "", false);
        // Adding this to 995 would run over an int; the balance has to stop at 999.
        game.purchaseHelper->GiveEarnedSkinPart(INT32_MAX, "", "", false);
        EXPECT_EQ(game.currencyManager->Balance("skin-chips"), 999);
    });
}

TEST(Purchases, NothingIsPaidForNorRedeemedThatTheDiskCantRecord) {
    WholeGame phone;
    phone.expectedErrors = 2; // the save and the purchase
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        Files::MakeFolder("preferences.new"); // in the way, as a full disk is
        StartBuying(game, IapPacks::TokenPack2, "gridPack", R"({"id": "old"})");
        // What is being bought has to be on disk before the store is asked, since a payment could
        // otherwise arrive with nothing to tell what it was for.
        EXPECT_THAT(WholeGame::Phone().Noted("getPurchaseManagerWrapper.startBuying"), ElementsAre());
        bool isRefused = false;
        game.couponManager->PostRedeemCoupon(
            "welcome", TaskFeedback<Coupon>(nullptr, nullptr, nullptr, [&](std::exception_ptr) { isRefused = true; }));
        // No frame has run since the request, so the refusal comes at once, before any answer from
        // the backend.
        EXPECT_TRUE(isRefused);
        // Clears the way again so that the game can save when it closes.
        Files::DeleteFolder("preferences.new");
    });
}

TEST(Adjustments, AreAppliedOnceAlsoAfterARestart) {
    WholeGame phone;
    // The first answer has a lone reward where a list belongs, and its 7 gems must not turn up.
    // Every later answer repeats one adjustment, which counts once over all uploads and both
    // starts. Its unknown reward is skipped, and taking 50 coins from a player without coins
    // leaves 0.
    phone.device = Json::Parse(R"({"replies": [
        {"path": "/rest/apps", "times": 1, "body": {"aD": {"aId": "no list", "pRs": {"t": "CURRENCY", "v": "gems", "a": 7}}}},
        {"path": "/rest/apps", "body": {"aD": {"aId": "a,1", "pRs": [
        {"t": "CURRENCY", "v": "gems", "a": 20}, {"t": "OTHER"}, {"t": "UNLOCK", "v": "Kasimo1"},
        {"t": "CURRENCY", "v": "coins", "a": -50}, {"t": "CURRENCY", "v": "tokens", "a": 5}]}}}]})");
    for (int start = 0; start < 2; ++start)
        phone.Play([](VqGameStateManager& game) {
            for (int upload = 0; upload < 2; ++upload) {
                bool isAnswered = false;
                const UserManager::Feedback feedback(nullptr, [&](Json) { isAnswered = true; }, nullptr);
                game.userManager->SendUserStateToBackend(true, false, feedback);
                // Waiting here also keeps isAnswered alive until the callback has used it.
                WholeGame::Until([&] { return isAnswered; });
            }
            EXPECT_EQ(game.currencyManager->GemsBalance(), 20);
            EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
            EXPECT_EQ(game.currencyManager->CoinBalance(), 0);
            EXPECT_EQ(game.currencyManager->TokensBalance(), 5); // behind the bad reward
            // The key would still be there if the adjustment were waiting to be confirmed to the
            // backend.
            EXPECT_FALSE(UserPrefs::HasKey("ConfirmingAdjustment"));
        });
}

}

}
