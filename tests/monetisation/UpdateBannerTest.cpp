#include "core/session/AppSession.h"
#include "engine/drawing/Picture.h"
#include "engine/time/Clock.h"
#include "screens/shell/ExitState.h"
#include "support/WholeGame.h"
#include "user/services/VqGridManager.h"
#include "user/services/VqUpdateBannerManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

constexpr const char* Campaigns = R"({"ad": {"updateBanner": [
    {"adId": "no target", "previewUrl": "https://velmora.invalid/a.png"},
    {"adId": "first", "actionUrl": "store://a", "previewUrl": " https://velmora.invalid/a.png", "impCount": 2,
     "expirationTime": 86400},
    {"adId": "second", "actionUrl": "store://b", "previewUrl": "https://velmora.invalid/text"},
    {"adId": "third", "actionUrl": "store://c", "previewUrl": "https://velmora.invalid/a.png"}]}})";

void Configure(VqGameStateManager& game, const std::string& text) {
    game.gridManager->OnFreshDataDownload(text);
    WholeGame::Until([&] { return game.gridManager->StringData() == text; });
}

TEST(UpdateBanner, ShowsACampaignAsOftenAsAllowedAcrossStarts) {
    const auto servePictures = [] {
        Http::SetStandIn([](const std::string& path, const Bytes&) {
            const Picture picture{2, 2, Bytes(16, 255)};
            return Http::StandInReply{.body = path == "/a.png" ? EncodePng(picture) : Bytes{'n', 'o'}};
        });
    };
    WholeGame phone;
    phone.Play([&](VqGameStateManager& game) {
        VqUpdateBannerManager& banner = *game.updateBannerManager;
        servePictures();
        game.Open<ExitState>(); // so that home doesn't present it
        Configure(game, Campaigns);
        WholeGame::Until([&] { return banner.CanShow(); });
        EXPECT_EQ(banner.VqCampaign()->id, "first");
        banner.WasPresented(banner.VqCampaign());

        Http::SetReachability(1);
        EXPECT_FALSE(banner.CanShow());
        Clock::ShiftDate(TimeSpan::FromHours(12.1));
        EXPECT_TRUE(banner.CanShow());
        Http::SetReachability(2);
        Clock::ShiftDate(TimeSpan::FromDays(-3));
        EXPECT_TRUE(banner.CanShow()) << "the phone's clock is set back";

        banner.OnClose();
        EXPECT_FALSE(banner.CanShow());
        banner.appSession->ForceNewSession(false);
        EXPECT_TRUE(banner.CanShow());
    });
    phone.device = Json::Object({{"answers", Json::Object({{"loadGridData", Campaigns}})}});
    phone.Play([&](VqGameStateManager& game) {
        VqUpdateBannerManager& banner = *game.updateBannerManager;
        servePictures();
        ASSERT_EQ(banner.VqCampaign()->id, "second") << "home has presented the first for the second time";
        game.Open<ExitState>();
        Clock::ShiftDate(TimeSpan::FromMinutes(2)); // so far there was no picture at all
        banner.OnAppResume();
        WholeGame::Until([&] { return banner.CanShow(); });
        EXPECT_EQ(banner.VqCampaign()->id, "third") << "the second has no picture";

        Configure(game, R"({"ad": {}})");
        EXPECT_FALSE(banner.VqCampaign());
        EXPECT_FALSE(Files::Exists(UpdateBannerCampaignPersister::FileName));
    });
}

TEST(UpdateBanner, MayBeGoneWhenItsPictureHasNoAddressAfterAPause) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        Configure(game,
                  R"({"ad": {"updateBanner": [{"adId": "a", "actionUrl": "store://a", "previewUrl": "nowhere"}]}})");
        EXPECT_TRUE(game.updateBannerManager->VqCampaign());
    });
    phone.device = Json::Object({{"answers", Json::Object({{"loadGridData", ""}})}});
    phone.Play([](VqGameStateManager& game) {
        ASSERT_TRUE(game.updateBannerManager->VqCampaign());
        Clock::ShiftDate(TimeSpan::FromMinutes(2));
        game.updateBannerManager->OnAppResume();
        EXPECT_FALSE(game.updateBannerManager->VqCampaign());
    });
}

}
}
