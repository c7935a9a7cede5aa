#include <gmock/gmock.h>

#include "app/Register.h"
#include "engine/drawing/Texture.h"
#include "engine/http/Http.h"
#include "engine/interface/Button.h"
#include "engine/interface/FadeGroup.h"
#include "monetisation/channel/ChannelInfo.h"
#include "partner/ads/AdPicture.h"
#include "partner/ads/DromelNativeADDataMgr.h"
#include "partner/ads/NativeADViews.h"
#include "partner/ads/VqDromelADManager.h"
#include "partner/ads/older/ADFoodStoreManager.h"
#include "partner/ads/older/DromelADManager.h"
#include "partner/ads/older/NativeADUIControll.h"
#include "support/FakePhone.h"
#include "support/InterfaceTest.h"

namespace Dromel::AD {
namespace {

using Brenvik::Velmora::VqDromelADManager;
using testing::ElementsAre;
using testing::IsEmpty;

std::unique_ptr<Engine::Texture> WidePicture() {
    return Engine::Texture::FromPixels(4, 2, std::vector<uint8_t>(32, 255));
}

class NativeAds : public Brenvik::Velmora::InterfaceTest {
protected:
    void SetUp() override {
        InterfaceTest::SetUp();
        Brenvik::Velmora::RegisterGame();
        PartnerContext::Renew();
        Engine::Http::Open();
        Engine::Http::SetStandIn([](const std::string& path, const Engine::Bytes&) {
            return Engine::Http::StandInReply{.status = path == "/icon" ? 200 : 404, .body = WidePicture()->ToPng()};
        });
        phone = &FakePhone::Install();
        older = &Add<DromelADManager>();
        newer = &VqDromelADManager::Instance();
    }
    void TearDown() override {
        InterfaceTest::TearDown();
        PartnerContext::Renew();
    }

    static void Configure(MC channel, const char* parameters = R"({"platform_id": "13,6"})") {
        ChannelInfo::Instance().mChannel = channel;
        DromelNativeADDataMgr::Instance().Apply(DromelNativeADData::Read(Engine::Json::Parse(parameters), "6"));
    }
    void Wait(float seconds) {
        for (int frame = 0; frame < seconds * 16; ++frame) {
            Engine::Frame::Run();
            newer->Update();
        }
    }
    void Deliver(const std::string& tag, const std::string& icon = "icon") {
        older->getADDataFromPlugin(R"({"titil": "a|b", "iconUrl": "https://velmora.invalid/)" + icon + "\"}|" + tag +
                                   "|7");
    }

    FakePhone* phone = nullptr;
    DromelADManager* older = nullptr;
    VqDromelADManager* newer = nullptr;
};

TEST_F(NativeAds, TheConfigurationSwitchesByPlatformAndChannel) {
    Configure(MC::M_vivo, R"({"platform_id": "16,13"})");
    EXPECT_FALSE(older->ADEnable() || newer->ADEnable());
    Configure(MC::M_uc);
    EXPECT_TRUE(older->ADEnable());
    EXPECT_FALSE(newer->ADEnable());
    Wait(4);
    EXPECT_THAT(phone->Calls(), IsEmpty());

    Configure(MC::M_oppo, R"({"platform_id": "6", "InterstitialRule6": "p", "InterstitialDisplayRule6": "Y:2"})");
    EXPECT_THAT(older->interstitialQueue.Tags(), IsEmpty());
    Configure(
        MC::M_oppo,
        R"({"platform_id": "6", "InterstitialRule6": "y", "InterstitialDisplayRule6": "y:2^X:1^Y:1.5^Y:1:1^P:1"})");
    EXPECT_THAT(older->interstitialQueue.Tags(), ElementsAre("Y", "Y", "P"));
    EXPECT_THAT(newer->interstitialADManager->interstitialQueue.Tags(), ElementsAre("Y", "Y", "P"));
    for (const char* tag : {"Y", "Y", "P", "Y"}) {
        EXPECT_EQ(older->CurrectInterstitialTag(), tag);
        older->SetInterstitialShowTag();
    }

    Configure(MC::M_oppo, R"({"platform_id": "6", "InterstitialDisplayRule6": "Y:2000000000"})");
    EXPECT_EQ(std::ssize(older->interstitialQueue.Tags()), InterstitialRules::MostTags);
}

TEST_F(NativeAds, APhoneThatKeepsRefusingIsAskedLessOften) {
    Configure(MC::M_vivo);
    Wait(9);
    EXPECT_THAT(phone->Calls(), testing::AllOf(testing::SizeIs(3), testing::Each("getNativeAdReady(1002)")));
    phone->answers["getNativeAdReady"] = true;
    Wait(9.5f);
    EXPECT_THAT(phone->Calls(), IsEmpty());
    Wait(3.5f);
    EXPECT_EQ(phone->Calls().size(), 2u);
}

TEST_F(NativeAds, AnInterstitialArrivesWithItsPictureAndIsReportedOnce) {
    Configure(MC::M_vivo);
    for (const char* wrong : {"", "|", "{}|1002", "|1002|7", "{broken|1002|7"}) older->getADDataFromPlugin(wrong);
    EXPECT_FALSE(older->GetData("1002"));

    Deliver("1002", "missing");
    Wait(1);
    EXPECT_FALSE(newer->GetData(ADType::Interstitial));
    Deliver("1002");
    Wait(5);
    ASSERT_TRUE(newer->GetData(ADType::Interstitial));
    EXPECT_EQ(newer->GetData(ADType::Interstitial)->iconName, "a|b");
    for (int twice = 0; twice < 2; ++twice) {
        newer->SetShow(ADType::Interstitial);
        newer->SetClick(ADType::Interstitial);
    }
    EXPECT_THAT(phone->Calls(), ElementsAre("showNativeAd(1002, 7)", "NativeAdClick(1002, 7)"));
}

TEST_F(NativeAds, OneAdvertAtATimeIsFetchedAndLessOftenWithoutPictures) {
    Configure(MC::M_vivo);
    phone->answers["getNativeAdReady"] = true;
    older->AddData("1002", std::make_shared<DromelADData>());
    Wait(30);
    EXPECT_THAT(phone->Calls(), IsEmpty()) << "its picture is on its way";
    older->GetData("1002")->isAnnounced = true;

    int asked = 0;
    for (int second = 0; second < 200; ++second) {
        Wait(1);
        if (std::ranges::count(phone->Calls(), "getNativeAdReady(1002)") == 0) continue;
        ++asked;
        Deliver("1002", "missing" + std::to_string(asked));
    }
    EXPECT_GT(asked, 3);
    EXPECT_LT(asked, 12);
}

TEST_F(NativeAds, TheBigViewFitsItsPictureAndTellsItsRegionOnItsChannels) {
    struct ViewWithCamera : NativeADBigUIControll {
        std::optional<ClickRegion> GetUpperLeftScreenVector() const override {
            return ClickRegion{0, static_cast<int>(ownRectangle->Size().y), 600, 0};
        }
    };
    for (const MC channel : {MC::M_vivo, MC::M_oppo}) {
        Configure(channel);
        auto& place = Engine::Rectangle::Create("View", canvas);
        place.SetSize({600, 10});
        place.GetObject().SetActive(false);
        auto& view = place.GetObject().AddComponent<ViewWithCamera>();
        view.fadeGroup = &place.GetObject().AddComponent<Engine::FadeGroup>();
        view.btnText = &Add<Engine::Text>();
        view.ownRectangle = &place;
        view.mainArea = &place;
        view.m = 1 << static_cast<int>(MC::M_oppo);
        place.GetObject().SetActive(true);

        const auto data = std::make_shared<ADData>();
        data->btnText = "go";
        view.SetADData(data);
        EXPECT_EQ(view.fadeGroup->GetAlpha(), 0);
        data->texture = std::make_shared<AdPicture>(WidePicture());
        view.SetADData(data);
        EXPECT_EQ(view.fadeGroup->GetAlpha(), 1);
        EXPECT_EQ(view.btnText->GetText(), channel == MC::M_oppo ? "go" : "点击下载");
        for (const float height : {350.0f, 300.0f, 300.0f}) { // the phone unfolds
            place.SetHeight(height);
            Engine::Frame::Run();
        }
        view.m = 0;
        view.maxHeight = 200;
        view.SetADData(data);
        EXPECT_EQ(place.Size().y, 200);
        view.m = 1 << static_cast<int>(MC::M_oppo);
        Engine::DestroyNow(&place.GetObject());
    }
    EXPECT_THAT(phone->Calls(),
                ElementsAre("NativeAdXY(0, 350, 600, 0)", "NativeAdXY(0, 300, 600, 0)", "OnNativeAdQuit()"));
}

TEST_F(NativeAds, TheOlderManagerSendsOneRegionAtATime) {
    for (const MC channel : {MC::M_oppo, MC::M_uc}) {
        Configure(channel);
        for (int twice = 0; twice < 2; ++twice) older->callNativeAdXY(1, 2, 3, 4);
        for (int twice = 0; twice < 2; ++twice) older->callOnNativeAdQuit();
    }
    EXPECT_THAT(phone->Calls(), ElementsAre("NativeAdXY(1, 2, 3, 4)", "OnNativeAdQuit()"));
}

TEST_F(NativeAds, ADialogGivesEachAdvertToTheViewThatSuitsIt) {
    struct WheelDialog : NativeADDialogControll {
        std::string GetAdTag() const override { return "1003"; }
    };
    const auto addView = [this](NativeShowType type) {
        auto& object = Engine::Rectangle::Create("View", canvas).GetObject();
        object.SetActive(false);
        auto& view = object.AddComponent<NativeADUIControll>();
        view.showType = type;
        view.fadeGroup = &object.AddComponent<Engine::FadeGroup>();
        view.buttonAction = &object.AddComponent<Engine::Button>();
        return &view;
    };
    Configure(MC::M_xiaomi);
    auto& dialog = Add<WheelDialog>();
    const auto general = dialog.genaralUIControll = addView(NativeShowType::Genaral);
    const auto big = dialog.bigUIControll = addView(NativeShowType::Big);

    Deliver("1003", "missing");
    Wait(1);
    EXPECT_EQ(general->fadeGroup->GetAlpha(), 0);
    EXPECT_THAT(phone->Calls(), IsEmpty());
    Deliver("1003");
    Wait(1);
    EXPECT_EQ(general->fadeGroup->GetAlpha(), 1);

    older->getADDataFromPlugin(R"({"imgUrl": "https://velmora.invalid/icon"}|1003|8)");
    Wait(1);
    EXPECT_FALSE(general->GetObject().ActiveSelf());
    big->buttonAction->Press();
    EXPECT_THAT(phone->Calls(),
                ElementsAre("showNativeAd(1003, 7)", "showNativeAd(1003, 8)", "NativeAdClick(1003, 8)"));
    EXPECT_TRUE(older->GetClickStatus("1003"));

    dialog.GetObject().SetActive(false);
    Deliver("1003");
    Wait(1);
    EXPECT_TRUE(big->GetObject().ActiveSelf()) << "a covered dialog changes its advert";
}

TEST_F(NativeAds, TheFoodStoreAsksAgainAfterItsIntervalOrAClick) {
    Configure(MC::M_xiaomi);
    auto& store = Add<ADFoodStoreManager>();
    int refreshes = 0;
    store.adRefresh = [&refreshes] { ++refreshes; };
    store.GetObject().SetActive(false);
    Deliver("1001");
    store.GetObject().SetActive(true);
    EXPECT_FALSE(store.GetFoodAD());
    Deliver("1001");
    Wait(14);
    EXPECT_EQ(refreshes, 1);
    EXPECT_TRUE(store.GetAdIcon() && store.GetFoodAD() && store.GetFoodAD());
    EXPECT_THAT(phone->Calls(), ElementsAre("showNativeAd(1001, 7)"));

    phone->answers["getNativeAdReady"] = true;
    Wait(5);
    EXPECT_THAT(phone->Calls(), ElementsAre("getNativeAdReady(1001)"));
    older->SetClick("1001");
    Wait(0.5f);
    EXPECT_THAT(phone->Calls(), ElementsAre("getNativeAdReady(1001)"));
}

}
}
