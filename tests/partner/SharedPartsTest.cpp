// What the partner's games share, and no template of this game uses.

#include <gmock/gmock.h>

#include "app/Register.h"
#include "engine/interface/Button.h"
#include "engine/interface/InterfaceMesh.h"
#include "engine/interface/Text.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/storage/Preferences.h"
#include "partner/DMCommonSeqEventTarget.h"
#include "partner/DromelAutoAdHeight.h"
#include "partner/activities/ActivityRecords.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/ads/ADData.h"
#include "partner/ads/older/ADFoodStoreManager.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/plans/dialogs/ActivityInfo.h"
#include "partner/plans/dialogs/DromelCommonSignInBase.h"
#include "partner/plans/dialogs/FestivalOfferDialog.h"
#include "partner/plans/dialogs/TextEffects.h"
#include "partner/platform/DMImageLoader.h"
#include "partner/platform/DromelVqPlugin.h"
#include "support/Finger.h"
#include "support/InterfaceTest.h"

namespace Dromel {
namespace {

using namespace Engine;
using Brenvik::Velmora::WholeGame;
using testing::ElementsAre;

class SharedParts : public Brenvik::Velmora::InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        Brenvik::Velmora::RegisterGame();
        PartnerContext::Renew();
    }
    void TearDown() override {
        InterfaceTest::TearDown();
        PartnerContext::Renew();
    }

    template <class T> static T& AddBelow(Component& parent, const char* name) {
        return Rectangle::Create(name, &parent.GetTransform()).GetObject().AddComponent<T>();
    }
};

TEST_F(SharedParts, ASignInPageReportsOnceWhateverItsOwnerDoes) {
    SceneObject& object = Rectangle::Create("Page", canvas).GetObject();
    object.SetActive(false);
    auto& page = object.AddComponent<DromelCommonSignInBase>();
    for (auto* button : {&page.close_btn, &page.signInBtn, &page.signedBtn, &page.signInCoinBtn})
        *button = &AddBelow<Button>(page, "Button");
    page.timeTxt = &AddBelow<Text>(page, "Time");
    auto& day = AddBelow<DromelCommonSignInItem>(page, "Day");
    day.signInStateTag = &AddBelow<Image>(day, "Tick").GetObject();
    page.signInItems.push_back(&day);
    object.SetActive(true);

    std::vector<std::string> heard;
    page.clickSignInRewardDelegate = [&](int) {
        heard.push_back("tap");
        if (heard.size() == 1) page.signInBtn->onClick();
    };
    page.signInCallBack = [&](int) { heard.push_back("signed"); };
    page.diamondsToGcCallBackDelegate = [&](int, int price) { heard.push_back(std::to_string(price)); };
    day.SwitchSignInState(SignInEnum::NotSignIn);
    page.InitPage(0, SignInBtnState::CURSIGNIN);
    page.SetEndTime(Clock::LocalNow().AddDays(-1));
    WholeGame::Frames(2);
    EXPECT_EQ(page.timeTxt->GetText(), "0天00:00:00");
    EXPECT_FALSE(page.signedBtn->GetObject().ActiveSelf());

    page.signInBtn->onClick();
    page.signInCoinBtn->onClick(); // nothing is sold during the animation
    WholeGame::Frames(16);
    page.signInCoinBtn->onClick();
    EXPECT_THAT(heard, ElementsAre("tap", "signed", "5"));
    EXPECT_TRUE(day.signInStateTag->ActiveSelf());

    page.InitPage(9, SignInBtnState::CURSIGNIN); // a day that it lacks
    page.clickSignInRewardDelegate = [&object](int) { Destroy(&object); };
    page.signInBtn->onClick();
    WholeGame::Frames(16);
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(SharedParts, DialogsThatNoManagerHasOpenedWork) {
    const Ref<DmplanPopupDialog> toy = &Add<DmplanPopupDialog>();
    AddBelow<Image>(*toy, "Icon");
    Button& toyButton = AddBelow<Button>(*toy, "toyIcon");
    toy->ShowToy("unknown");

    auto& offer = Add<ActionActivity>();
    Button& confirm = AddBelow<Button>(offer, "comfirm_btn");
    Text& price = AddBelow<Text>(offer, "originprice");
    std::string bought;
    offer.activityKey = "kite";
    offer.actionBuy = [&bought](const std::string& key) { bought += key; };
    offer.getItemAmount(ActionActivity::ItemKind::Originprice, 30);
    offer.getItemAmount(ActionActivity::ItemKind::Coins, 5); // it has no text for them

    WholeGame::Frames(1);
    toyButton.onClick();
    confirm.onClick();
    WholeGame::Frames(1);
    EXPECT_FALSE(toy);
    EXPECT_EQ(bought, "kite");
    EXPECT_EQ(price.GetText(), "30");
}

TEST_F(SharedParts, ATextScrollsRoundAndRoundAndTakesAGradient) {
    for (const auto movement : {ScrollRectangle::Movement::Clamped, ScrollRectangle::Movement::Elastic}) {
        auto& view = Add<ScrollRectangle>();
        view.movement = movement;
        view.content = &Rectangle::Create("Line", &view.GetTransform());
        view.content->SetSizeDelta({250, 50});
        view.SetHorizontalPosition(0.9f);
        view.GetObject().AddComponent<TextScroll>();
        WholeGame::Frames(16);
        EXPECT_NEAR(view.HorizontalPosition(), 0.15f, 0.03f);
    }

    InterfaceMesh mesh;
    mesh.AddQuad({0, 0, 10, 10}, {0, 0, 1, 1}, {0.5f, 0, 0, 1});
    Add<TextVerticalGradientTwoColor>().Change(mesh);
    for (const Vertex& vertex : mesh.vertices) EXPECT_EQ(vertex.colour.g, vertex.position.y > 5 ? 255 : 0);
}

/// A game that opens its offers through the root's dialog states.
struct OffersAsStates : DromelOfferManager {
    bool IsDM() const override { return true; }
    bool OfferItemIsBuy(const List<DromelOfferTypeData>&) const override { return true; }
};

struct PluginWithDialogs : DromelVqPlugin {
    int videoTables = 0;

    void CreateVideoReward(Value) override { ++videoTables; }
    bool ShowDMStateDialog(const std::string& key, DMDialogShowType type) override {
        return DromelVqPlugin::ShowDMStateDialog(key, type) && GetDromelCommonMain()->ShowDialog(key);
    }
    void CloseDMStateDialog() override { GetDromelCommonMain()->CloseDialog(); }
};

TEST(AnotherPartnerGame, ItsPanelAvoidsTheNotchLoadsPicturesAndCallsBackWhenShown) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"getPhoneBang": {"isNotchScreen": true, "notchHeigh": 80}}})");
    phone.expectedErrors = 1; // for what is no picture
    phone.Play([](Brenvik::Velmora::VqGameStateManager&) {
        Rectangle& panel = Rectangle::Create("Panel", nullptr);
        SceneObject& object = panel.GetObject();
        object.SetActive(false);
        object.AddComponent<DromelAutoAdHeight>().pnlContent = &panel;
        int shown = 0;
        object.AddComponent<Brenvik::Velmora::DMCommonSeqEventTarget>().SetAction([&shown] { ++shown; });
        object.SetActive(true);
        EXPECT_EQ(shown, 1);
        EXPECT_EQ(panel.AnchoredPosition().y, -80);

        std::vector<AD::ADType> arrived;
        auto& loader = object.AddComponent<DMImageLoader>();
        const std::string site = "https://velmora.invalid/";
        loader.LoadNativeTex(site + "pictures/advert_tea.png", AD::ADType::Food,
                             [&arrived](std::shared_ptr<Texture>, AD::ADType type) { arrived.push_back(type); });
        loader.LoadNativeTex(site + "partner/activity/get-list.json", AD::ADType::Interstitial, nullptr);
        WholeGame::Frames(30);
        EXPECT_THAT(arrived, ElementsAre(AD::ADType::Food));
    });
}

TEST(AnotherPartnerGame, GetsItsVideoRewardsDialogStatesAndAdvertTemplate) {
    WholeGame().Play([](Brenvik::Velmora::VqGameStateManager&) {
        auto& plugin = DromelPluginManage::Instance().dromelPluginBase;
        plugin = std::make_unique<PluginWithDialogs>();
        DromelCommonMain& root = *DromelGameCommonMain::Instance();
        root.OnDMStateEnter(*root.dromelOfferManager->dialogParentObject);
        auto& offers = root.GetObject().AddComponent<OffersAsStates>();
        offers.offerManagerEnable = true;
        root.dromelOfferManager = &offers;
        WholeGame::Frames(1);

        Json videos = Json::Parse(R"({"key": "VideoReward", "Activity": true, "Times": 3})");
        Json rows = Json::Array();
        for (int row = 0; row < 16; ++row) rows.Add(Json::Object({{"Amount", row}}));
        const Json plan = Json::Parse(R"({"key": "kite", "Activity": true, "isPlan": true,
            "activityType": "OfferDialog", "Path": "Store/Entry", "PanelPath": "Store/Offer",
            "Pay": {"id": "coins", "value": 1}, "reward": {"id": "diamonds", "value": 1}})");
        const Json miniGame = Json::Parse(R"({"key": "WMGC", "Activity": true, "MgID": "m"})");
        Json list = Json::Array();
        for (const Json& parameters : {videos.Set("Reward", rows), plan, miniGame})
            list.Add(Json::Object({{"activity_name", "a"}, {"activity_content", "a"}, {"params_config", parameters}}));
        DromelUsersCenterManage::Instance()->CallBackUserCenterDataFromAndroid(Json::Object({{"data", list}}).ToText());

        EXPECT_TRUE(DromelGameBGDataConfig::Instance().DataReady());
        EXPECT_TRUE(DromelVideoRewardData::Instance().DataReady());
        EXPECT_EQ(DromelVideoRewardData::Instance().times, 3);
        EXPECT_EQ(static_cast<PluginWithDialogs&>(*plugin).videoTables, 1);

        ASSERT_TRUE(offers.ShowAutoDialog([] { return true; }));
        WholeGame::Frames(30);
        EXPECT_EQ(root.OpenDialogs().size(), 1u);
        offers.ActionExit();
        WholeGame::Frames(30);
        EXPECT_FALSE(offers.Showing() || root.CurrentDMDialog() || Brenvik::Velmora::Finger::Find("PlanOffer"));

        auto& food = root.GetObject().AddComponent<AD::ADFoodStoreCtrl>();
        const SceneObject* strip = food.getGOAD("strip");
        EXPECT_TRUE(strip);
        EXPECT_EQ(food.getGOAD("big"), strip);
    });
}

}
}
