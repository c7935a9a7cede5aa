#include "characters/CharacterManager.h"
#include "economy/partner/offers/DMGemsSpecialOfferState.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/partner/skins/ShopDMSkinPartCellView.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/shop/ShopScrollViewController.h"
#include "economy/shop/ShopState.h"
#include "economy/shop/ShopUIController.h"
#include "engine/interface/Text.h"
#include "engine/time/Clock.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "support/Finger.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

Json PartnerDevice() {
    std::ifstream file("content/phone/partner.json");
    Json device = Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
    device.Remove("events");
    return device;
}

Json SkinSettings(const Json& device) { return device["configuration"]["ext"]["gE"]; }

void WaitForSkinShop(VqGameStateManager& game) {
    WholeGame::Until([&] { return game.dmSkinPartManager->isOpenSkinPart; });
}

int Chips(VqGameStateManager& game) { return game.currencyManager->GetBalanceForCurrency("skin-chips"); }

TEST(SkinChips, AreLimitedEachDayAlsoOverARestart) {
    WholeGame phone;
    phone.device = PartnerDevice();
    phone.Play([](VqGameStateManager& game) {
        WaitForSkinShop(game);
        DMSkinPartManager& skins = *game.dmSkinPartManager;
        for (int stage = 1; stage <= 5; ++stage) {
            EXPECT_EQ(skins.CheckIsCanGadgetStartReward(), stage <= 3) << stage;
            skins.AddGadgetCanRewardTimes();
            EXPECT_EQ(skins.CheckIsCanGadgetPassReward(), stage <= 3) << stage;
        }
        EXPECT_TRUE(skins.IsCanShowGo());
        skins.SetFirstRcnBoxRewardedTime();
    });
    phone.Play([](VqGameStateManager& game) {
        WaitForSkinShop(game);
        DMSkinPartManager& skins = *game.dmSkinPartManager;
        EXPECT_FALSE(skins.IsCanShowGo());
        Clock::ShiftDate(TimeSpan::FromDays(-1));
        EXPECT_FALSE(skins.IsCanShowGo());
        Clock::ShiftDate(TimeSpan::FromDays(2));
        EXPECT_TRUE(skins.CheckIsCanGadgetStartReward());
        EXPECT_TRUE(skins.CheckIsCanFirstRcnBoxReward());
    });
    phone.beforeStart = [] {
        Preferences::SetText("DMSkinPartManager_FirstRcnBoxRewarded_Time", DateTime(2999, 1, 1).ToText());
    };
    phone.Play([](VqGameStateManager& game) {
        WaitForSkinShop(game);
        EXPECT_TRUE(game.dmSkinPartManager->CheckIsCanFirstRcnBoxReward()) << "the phone's clock was wrong then";
    });
}

TEST(SkinChips, StayClosedUntilASoundConfigurationHasTheirWindow) {
    WholeGame phone;
    phone.expectedErrors = 1;
    phone.Play([](VqGameStateManager& game) {
        DMSkinPartManager& skins = *game.dmSkinPartManager;
        EXPECT_FALSE(skins.isOpenSkinPart);
        EXPECT_FALSE(game.dmSpecialOfferManager->CanShowIapSpeOfferButton());
        EXPECT_FALSE(game.dmSpecialOfferManager->CanShowFirstSpeOfferButton());
        game.characterManager->UnlockSkinPart("Dorvo1", SkinPartType::HeadAddon, "");
        game.characterManager->UnlockSkinPart("Osker1", SkinPartType::FaceAddon, "");
        game.characterManager->UnlockFullSkin("Kasimo1", "");
        const auto opensWith = [&](const char* member, const char* name, const char* value) {
            const Json device = PartnerDevice();
            SkinSettings(device)[member].Set(name, Json::Parse(value));
            skins.UpdateGridConfig(device["configuration"]);
            return skins.isOpenSkinPart;
        };

        EXPECT_FALSE(opensWith("sKSP", "eTime", R"("2021-01-01T00:00:00")"));
        EXPECT_EQ(skins.GetPartDataReward_1(), nullptr); // its only skin is complete
        Json bare = PartnerDevice();
        SkinSettings(bare).Set("sKCHP", Json::Parse(R"({"gadget": true, "gift-time": 0})"));
        SkinSettings(bare).Remove("sKSP");
        skins.UpdateGridConfig(bare["configuration"]);
        EXPECT_EQ(skins.shopGiftCdTime, 480);
        EXPECT_TRUE(skins.CheckIsCanGadgetStartReward());
        EXPECT_FALSE(opensWith("sKNP", "skins", R"({"Mirena1": 1.5})"));
        EXPECT_TRUE(
            opensWith("sKNP", "part2", R"({"Nobody": 1, "Kasimo1": 1, "Tibbo1": 1, "Dorvo1": 1, "Osker1": 1})"));
        EXPECT_EQ(skins.GetDMSkinPartData().size(), 3u);
        ASSERT_TRUE(skins.GetPartDataReward_2());
        EXPECT_EQ(skins.GetPartDataReward_2()->id, "Dorvo1");
    });
}

TEST(SkinShop, ChargesWhatItsLabelSays) {
    WholeGame phone;
    phone.device = PartnerDevice();
    SkinSettings(phone.device).Set("sKNP", Json::Parse(R"({"skins": {"Kasimo1": 10}})"));
    phone.Play([](VqGameStateManager& game) {
        WaitForSkinShop(game);
        game.characterManager->UnlockSkinPart("Kasimo1", SkinPartType::HeadAddon, "");
        game.characterManager->UnlockSkinPart("Kasimo1", SkinPartType::FaceAddon, "");
        game.purchaseHelper->GiveEarnedSkinPart(7, "", "", false);
        game.Open<ShopState>();
        WholeGame::Frames(90);
        const auto& shop = dynamic_cast<const ShopUIController&>(*game.Of<ShopState>().uiController);
        shop.scrollViewController->shopScroller->SetScrollPosition(600);
        WholeGame::Frames(2);
        ASSERT_TRUE(Finger::Find("Skins"));
        const auto& row = *Finger::Find("Skins")->GetComponent<ShopDMSkinPartCellView>();
        EXPECT_EQ(row.skinPriceTxt->label->GetText(), "8"); // three quarters of 10

        row.btnBuy->FireActionClick();
        EXPECT_EQ(game.CurrentState()->GameState(), GameStates::DMSkinPartDailyState);
        WholeGame::Frames(30);
        Finger::Press(Key::Escape);
        game.purchaseHelper->GiveEarnedSkinPart(1, "", "", false);
        row.btnBuy->FireActionClick();
        EXPECT_EQ(Chips(game), 0);
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
    });
}

TEST(PartnerOffers, KeepToTheirLimits) {
    WholeGame phone;
    phone.device = PartnerDevice();
    phone.Play([](VqGameStateManager& game) {
        DMSpecialOfferManager& offers = *game.dmSpecialOfferManager;
        WholeGame::Until([&] { return offers.CanBuyGemsPack(); });
        const int gems = game.currencyManager->GemsBalance();
        game.Open<DMGemsSpecialOfferState>();
        WholeGame::Frames(30);
        Finger::Tap("Buy");
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "card", "finish": true})"));
        WholeGame::Until([&] { return game.currencyManager->GemsBalance() == gems + 60; });
        EXPECT_FALSE(game.ActiveStates().Contains(game.Find<DMGemsSpecialOfferState>()));

        for (int frame = 0; frame < 181 * 60; ++frame) offers.UpdateRunerTime();
        offers.OnSaveMeSuccess();
        EXPECT_FALSE(offers.CanPopUpFirstSpecialOffer());
        offers.OnSaveMeSuccess();
        EXPECT_TRUE(offers.CanPopUpFirstSpecialOffer());
    });
    phone.Play([](VqGameStateManager& game) {
        DMSpecialOfferManager& offers = *game.dmSpecialOfferManager;
        WholeGame::Until([&] { return offers.CanBuyCoinPack(); });
        Clock::ShiftDate(offers.TimeUntilNextUnlock() - TimeSpan::FromSeconds(1));
        WholeGame::Frames(30);
        EXPECT_FALSE(offers.CanBuyGemsPack());
        WholeGame::Frames(60);
        EXPECT_TRUE(offers.CanBuyGemsPack());
    });
}

}
}
