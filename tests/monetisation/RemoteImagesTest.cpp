#include "core/util/CryptoUtils.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "monetisation/promotions/PromoCreativeImageHandlerPool.h"
#include "monetisation/promotions/RemoteImagesHandler.h"
#include "support/WholeGame.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

const std::string Site = "https://velmora.invalid/";

/// What a preparation reports, a word for each callback.
struct Reports {
    std::shared_ptr<std::string> words = std::make_shared<std::string>();

    Reports(RemoteImagesHandler& images, bool force) {
        const auto note = [words = words](const char* word) { return [=](auto...) { *words += word; }; };
        images.PrepareAsync({note("start"), note(" cancel"), note(" finish"), note(" error")}, force);
    }
    std::string AtTheEnd() const {
        WholeGame::Frames(20);
        return *words;
    }
};

TEST(RemoteImages, AreFetchedOnceAndReportOneOutcome) {
    WholeGame phone;
    phone.Play([](VqGameStateManager& game) {
        const std::string folder = Files::PathTo("pictures");
        const auto fileOf = [&](const char* name) { return folder + "/" + CryptoUtils::Sha1(Site + name); };
        const auto images = [&](const char* main, const char* additional) {
            return RemoteImagesHandler(Site + main, *additional ? Site + additional : "",
                                       *game.specialOfferConfig->imageHandlerPool, folder);
        };
        const auto serve = [](const char* reply) {
            WholeGame::Phone().Happen(Json::Parse(reply).Set("event", "reply"));
        };
        serve(R"({"path": "/once", "times": 1, "body": "new"})");
        serve(R"({"path": "/late", "times": 1, "status": 500})");
        serve(R"({"path": "/late", "body": "new"})");
        serve(R"({"path": "/empty", "body": ""})");
        serve(R"({"path": "/stored", "body": "new"})");
        Files::Write(fileOf("once"), "");
        Files::Write(fileOf("stored"), "old");

        auto first = images("once", ""), second = images("once", "stored");
        const Reports ofFirst(first, false), ofSecond(second, false);
        EXPECT_EQ(ofFirst.AtTheEnd(), "start finish");
        EXPECT_EQ(ofSecond.AtTheEnd(), "start cancel");
        ASSERT_TRUE(second.IsReady());
        EXPECT_EQ(Files::ReadText(fileOf("once")), "new");
        EXPECT_EQ(*second.AdditionalImageData(), (Bytes{'o', 'l', 'd'}));

        auto empty = images("empty", "");
        EXPECT_EQ(Reports(empty, false).AtTheEnd(), "start error");
        EXPECT_FALSE(Files::Exists(fileOf("empty")));

        auto late = images("once", "late");
        EXPECT_EQ(Reports(late, false).AtTheEnd(), "start error");
        EXPECT_EQ(Reports(late, false).AtTheEnd(), "start cancel");
        EXPECT_EQ(Reports(late, true).AtTheEnd(), "start finish");
        EXPECT_TRUE(late.IsReady());
    });
}

}
}
