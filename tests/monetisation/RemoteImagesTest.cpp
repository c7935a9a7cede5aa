/*
 * Prepares remote pictures in a running game with scripted web replies, and follows both the
 * callbacks and the files on disk. Each path has a queue of replies that is used up one by one and
 * then answers 404, so a needless second fetch shows. The steps build on each other: /once is
 * fetched by the first pair and is on disk for the later ones.
 */
#include <deque>

#include "core/util/CryptoUtils.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "engine/drawing/Picture.h"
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
        // Every callback holds its own share of the text, so one that comes late still has
        // somewhere to write. It takes any arguments, as only the fact of the call matters.
        const auto note = [words = words](const char* word) { return [=](auto...) { *words += word; }; };
        images.PrepareAsync({note("start"), note(" cancel"), note(" finish"), note(" error")}, force);
    }
    std::string AtTheEnd() const {
        WholeGame::Frames(20);
        return *words;
    }
};

TEST(RemoteImages, AreFetchedOnceAndReportOneOutcome) {
    const Bytes fresh = EncodePng({2, 2, Bytes(16, 255)}), old = EncodePng({2, 2, Bytes(16, 7)});
    std::map<std::string, std::deque<Http::StandInReply>> replies{
        {"/once", {{.body = fresh}}},
        {"/late", {{.status = 500}, {.body = fresh}}},
        {"/empty", {{.body = {}}}},
        {"/dot", {{.body = EncodePng({1, 1, Bytes(4, 255)})}}},
        {"/page", {{.body = {'<', 'h', 't', 'm', 'l', '>'}}, {.body = fresh}}}};
    WholeGame phone;
    phone.Play([&](VqGameStateManager& game) {
        const std::string folder = Files::PathTo("pictures");
        // A picture is stored under the SHA-1 of its full address, which lets the test place and
        // find files itself.
        const auto fileOf = [&](const char* name) { return folder + "/" + CryptoUtils::Sha1(Site + name); };
        const auto images = [&](const char* main, const char* additional) {
            return RemoteImagesHandler(Site + main, *additional ? Site + additional : "",
                                       *game.specialOfferConfig->imagesHandlerPool, folder);
        };
        Http::SetStandIn([&](const std::string& path, const Bytes&) {
            if (replies[path].empty()) return Http::StandInReply{.status = 404};
            const Http::StandInReply reply = replies[path].front();
            replies[path].pop_front();
            return reply;
        });
        // An empty file must count as no picture, so /once is fetched although its file exists.
        Files::Write(fileOf("once"), "");
        Files::Write(fileOf("stored"), old);

        // Both want /once at the same time, but it has only one reply. The second can be ready
        // only by sharing the first one's fetch.
        auto first = images("once", ""), second = images("once", "stored");
        const Reports ofFirst(first, false), ofSecond(second, false);
        EXPECT_EQ(ofFirst.AtTheEnd(), "start finish");
        EXPECT_EQ(ofSecond.AtTheEnd(), "start cancel");
        ASSERT_TRUE(second.IsReady());
        EXPECT_EQ(Files::ReadBytes(fileOf("once")), fresh);
        EXPECT_EQ(*second.AdditionalImageData(), old);

        for (const char* name : {"empty", "page"}) { // the page is a network's that wants a login
            auto none = images(name, "");
            EXPECT_EQ(Reports(none, false).AtTheEnd(), "start error") << name;
            EXPECT_FALSE(Files::Exists(fileOf(name))) << name;
        }
        auto page = images("page", ""), dot = images("dot", "");
        EXPECT_EQ(Reports(page, true).AtTheEnd(), "start finish");
        EXPECT_EQ(Reports(dot, false).AtTheEnd(), "start finish") << "it stands for none, and holds up nothing";

        auto late = images("once", "late");
        EXPECT_EQ(Reports(late, false).AtTheEnd(), "start error");
        // After a failure an unforced attempt is cancelled without a request, which leaves the
        // good reply in the queue for the forced one below.
        EXPECT_EQ(Reports(late, false).AtTheEnd(), "start cancel");
        EXPECT_EQ(Reports(late, true).AtTheEnd(), "start finish");
        EXPECT_TRUE(late.IsReady());
    });
}

}
}
