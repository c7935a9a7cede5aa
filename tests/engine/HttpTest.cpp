/*
 * Runs the HTTP client against small servers on the same machine and checks what a caller gets to
 * see: status, headers, body and error. A test sets replies by path, starts requests, waits for
 * them, and then looks at the request or at what the server has received. Reachability, trusted
 * certificates and the open state belong to Http as a whole, not to a request, so they are put
 * back after each test.
 */
#include "engine/http/Http.h"

#include <filesystem>
#include <fstream>

#include "engine/content/Content.h"
#include "support/LocalServer.h"

using namespace Engine;

namespace {

// A limit for waits that should end far sooner; it runs out when a request hangs.
constexpr int LongEnough = 60'000;

class HttpTest : public testing::Test {
protected:
    // Runs while the server member still exists, so requests left over end before it goes. After
    // Shutdown new requests fail at once, hence the Open for the next test.
    void TearDown() override {
        Http::Shutdown();
        Http::Open();
        Http::SetReachability(2);
        Http::SetTrustedCertificates({});
    }

    std::shared_ptr<HttpRequest> Fetch(HttpRequest::Settings settings) {
        auto request = HttpRequest::Start(std::move(settings));
        EXPECT_TRUE(request->WaitFor(LongEnough));
        return request;
    }

    LocalServer server;
};

TEST_F(HttpTest, AnswersComeAsTheyWereSent) {
    // The length of 17 is needed because the text contains zero bytes, at which a plain C string
    // would end. It begins like gzip data but isn't any, so a client that tried to unpack it
    // couldn't return it unchanged.
    std::string gzip("\x1f\x8b\x08\0\0not unpacked", 17), big(3 << 20, 'x');
    struct Case {
        const char* what;
        LocalServer::Reply reply;
    } cases[] = {
        {"empty", {}},
        {"chunked", {.body = "in two pieces", .way = LocalServer::Way::Chunked}},
        {"gzip", {.body = gzip, .headers = {{"Content-Encoding", "gzip"}}}},
        {"big", {.body = big}},
    };
    for (auto& [what, reply] : cases) {
        SCOPED_TRACE(what);
        server.On(std::string("/") + what, reply);
        auto request = Fetch({.address = server.Address(std::string("/") + what)});
        EXPECT_EQ(request->Error(), "");
        EXPECT_EQ(request->Status(), 200);
        // Compared inside EXPECT_TRUE, a mismatch doesn't print the 3 MiB of the big body.
        EXPECT_TRUE(request->BodyText() == reply.body);
        EXPECT_TRUE(request->HasHeaders());
    }
}

TEST_F(HttpTest, BodyAndHeadersAreSentAndReadInAnyLetterCase) {
    server.On("/state", {.headers = {{"X-sIgNeD", "  yes "}}});
    std::string body = "{\"coins\":1}";
    auto request = Fetch({.address = server.Address("/state?pf=desktop"),
                          .method = "POST",
                          .body = Bytes(body.begin(), body.end()),
                          .headers = {{"Content-Type", "application/json"}, {"User-Agent", "velmora (gzip)"}}});
    // Names are found in any letter case, and the spaces around the value are gone.
    EXPECT_EQ(request->Header("x-SIGNED"), "yes");
    EXPECT_EQ(request->Header("missing"), "");

    auto seen = server.Requests().at(0);
    EXPECT_EQ(seen.method + " " + seen.path + " " + seen.body, "POST /state?pf=desktop {\"coins\":1}");
    EXPECT_EQ(seen.Header("content-type"), "application/json");
    EXPECT_EQ(seen.Header("user-agent"), "velmora (gzip)");

    Fetch({.address = server.Address("/state")});
    seen = server.Requests().at(1);
    // The three texts joined give just "GET" if the other two are empty: a plain request announces
    // neither a content type nor any packing.
    EXPECT_EQ(seen.method + seen.Header("Content-Type") + seen.Header("Accept-Encoding"), "GET");
}

TEST_F(HttpTest, FailuresSayWhyAndKeepNoHalfAnswer) {
    int nobody = 0;
    {
        // This server lives for the block alone. Its port is noted and then free, which gives an
        // address where nobody listens.
        LocalServer gone;
        std::string address = gone.Address("");
        nobody = std::stoi(address.substr(address.rfind(':') + 1));
    }
    server.On("/denied", {.status = 403, .body = "go away"});
    server.On("/cut", {.body = "half an answer", .way = LocalServer::Way::CutOff});
    server.On("/endless", {.body = std::string(1000, 'x'), .way = LocalServer::Way::Endless});
    server.On("/long", {.body = std::string(5000, 'x')});
    server.On("/file", LocalServer::Redirect("file:///etc/passwd"));
    server.On("/round", LocalServer::Redirect("/round"));
    server.On("/moved", LocalServer::Redirect("/denied"));

    struct Case {
        std::string address;
        int status;
        const char *error, *body;
    } cases[] = {
        {server.Address("/denied"), 403, "403", "go away"},
        {server.Address("/moved"), 403, "403", "go away"},
        {server.Address("/cut"), 200, "", ""},
        {server.Address("/endless"), 200, "larger than 4000 bytes", ""},
        {server.Address("/long"), 200, "larger than 4000 bytes", ""},
        {server.Address("/file"), 302, "", ""},
        {server.Address("/round"), 302, "", ""},
        {"http://127.0.0.1:" + std::to_string(nobody), 0, "", ""},
        {"file:///etc/passwd", 0, "only http and https", ""},
        {"", 0, "only http and https", ""},
    };
    // Status 0 stands for no answer at all and goes with ConnectionFailed. Once headers have come,
    // the status stays even if the rest fails: "/cut" reports 200 with an error and an empty body,
    // not the half that arrived. Redirects that can't be followed keep their 302.
    for (auto& [address, status, error, body] : cases) {
        SCOPED_TRACE(address);
        auto request = Fetch({.address = address, .largestAnswer = 4000});
        EXPECT_EQ(request->Status(), status);
        EXPECT_EQ(request->ConnectionFailed(), status == 0);
        EXPECT_EQ(request->HasHeaders(), status != 0);
        EXPECT_NE(request->Error(), "");
        EXPECT_THAT(request->Error(), testing::HasSubstr(error));
        EXPECT_EQ(request->BodyText(), body);
    }
    // A line break inside a value would start another header, so such a request ends with an
    // error.
    EXPECT_NE(Fetch({.address = server.Address(), .headers = {{"A", "b\r\nHost: other"}}})->Error(), "");
}

TEST_F(HttpTest, CertificatesAreCheckedAndEncryptionIsNeverLeft) {
    LocalServer secure(LocalServer::Scheme::Https);
    secure.On("/", {.body = "secret"});
    // Leads from an encrypted address to a plain one. "/up-and-down" takes the same step after
    // first going from plain to encrypted.
    secure.On("/down", LocalServer::Redirect(server.Address("/plain")));
    server.On("/up-and-down", LocalServer::Redirect(secure.Address("/down")));
    server.On("/up", LocalServer::Redirect(secure.Address("/")));

    auto untrusted = Fetch({.address = secure.Address("/")});
    EXPECT_TRUE(untrusted->ConnectionFailed());
    EXPECT_NE(untrusted->Error(), "");

    Http::SetTrustedCertificates(secure.CertificateFile());
    EXPECT_EQ(Fetch({.address = secure.Address("/")})->BodyText(), "secret");
    EXPECT_EQ(Fetch({.address = server.Address("/up")})->BodyText(), "secret");
    EXPECT_NE(Fetch({.address = secure.Address("/down")})->Error(), "");
    EXPECT_NE(Fetch({.address = server.Address("/up-and-down")})->Error(), "");
    // An error alone isn't enough: the plain address must not even have been asked for.
    for (auto& request : server.Requests()) EXPECT_NE(request.path, "/plain");
}

TEST_F(HttpTest, SilentServerRunsIntoTheTimeOut) {
    server.On("/", {.way = LocalServer::Way::Silent});
    auto request = Fetch({.address = server.Address(), .timeoutSeconds = 1});
    EXPECT_TRUE(request->ConnectionFailed());
    EXPECT_NE(request->Error(), "");
}

TEST_F(HttpTest, OthersPassThoseOfLowPriority) {
    server.On("/picture", {.body = "picture", .way = LocalServer::Way::Held});
    std::vector<std::shared_ptr<HttpRequest>> pictures;
    for (int i = 0; i < 20; ++i)
        pictures.push_back(HttpRequest::Start({.address = server.Address("/picture"), .lowPriority = true}));
    server.On("/state", {.body = "state"});
    EXPECT_EQ(Fetch({.address = server.Address("/state")})->BodyText(), "state");
    // "/state" is among the requests counted, so at most 18 of the 20 pictures had reached the
    // server by then. The others were still waiting when "/state" got through.
    EXPECT_LT(server.Requests().size(), pictures.size());

    // The held replies are let go, and each picture must still arrive whole.
    server.GoOn();
    for (auto& picture : pictures) {
        EXPECT_TRUE(picture->WaitFor(LongEnough));
        EXPECT_EQ(picture->BodyText(), "picture");
    }
}

TEST_F(HttpTest, ShutdownAndLostNetworkWakeWhoWaits) {
    server.On("/", {.way = LocalServer::Way::Silent});
    for (bool network : {false, true}) {
        auto request = HttpRequest::Start({.address = server.Address()});
        // The server counts over both rounds. The extra request at the end of the first round
        // finishes at once and doesn't reach it, so the second round waits for 2.
        server.WaitForRequests(network ? 2 : 1);
        // Nothing makes sure that this thread waits before the request is ended; WaitFor must
        // return true in either order.
        std::thread waiter([&] { EXPECT_TRUE(request->WaitFor(LongEnough)); });
        if (network)
            Http::Shutdown();
        else
            Http::SetReachability(0);
        waiter.join();
        EXPECT_NE(request->Error(), "");
        // Started without network or after Shutdown, a request is finished as soon as Start
        // returns, so nobody waits in vain.
        EXPECT_TRUE(HttpRequest::Start({.address = server.Address()})->Finished());
        if (!network) Http::SetReachability(2);
    }
    Http::Open();
    server.On("/again", {.body = "open"});
    EXPECT_EQ(Fetch({.address = server.Address("/again")})->BodyText(), "open");
}

TEST_F(HttpTest, CancelledRequestEndsItsConnection) {
    server.On("/", {.body = "x", .way = LocalServer::Way::Endless});
    auto request = HttpRequest::Start({.address = server.Address()});
    // Without this wait the request might be cancelled before it has a connection to end.
    server.WaitForRequests(1);
    request->Cancel();
    EXPECT_TRUE(request->WaitFor(LongEnough));
    EXPECT_NE(request->Error(), "");
}

TEST_F(HttpTest, ContentAddressesNameFilesOfThePack) {
    // The process number keeps test runs at the same time out of each other's folder.
    auto folder = std::filesystem::temp_directory_path() / ("pack-" + std::to_string(getpid()));
    std::filesystem::create_directories(folder / "events");
    std::ofstream(folder / "events/star.png") << "star";
    Content::Open(folder.string());
    // Files of the pack are read without any network, and they answer like a server: with headers,
    // a 404 for what is missing, and an error if the 4 bytes exceed a limit of 2.
    Http::SetReachability(0);
    auto star = Fetch({.address = "content:events/star.png", .lowPriority = true});
    EXPECT_EQ(star->Body(), (Bytes{'s', 't', 'a', 'r'}));
    EXPECT_EQ(star->Error(), "");
    EXPECT_TRUE(star->HasHeaders());
    EXPECT_EQ(Fetch({.address = "content:events/none.png"})->Status(), 404);
    EXPECT_NE(Fetch({.address = "content:events/star.png", .largestAnswer = 2})->Error(), "");
    // The file exists, but the path leaves the pack's folder on its way there, so it counts as not
    // found.
    EXPECT_EQ(Fetch({.address = "content:../" + folder.filename().string() + "/events/star.png"})->Status(), 404);
    Content::Close();
    std::filesystem::remove_all(folder);
}

TEST(Http, EscapesWhatAddressesCantHold) {
    // Letters, digits and - _ . ~ stay as they are. Other characters are written byte by byte as %
    // and two hex digits, so the two bytes of ä become %C3%A4.
    EXPECT_EQ(Http::EscapeForUrl("a-Z_0.~ &=/\xc3\xa4+%"), "a-Z_0.~%20%26%3D%2F%C3%A4%2B%25");
    EXPECT_EQ(Http::EscapeForUrl(std::string_view("\0", 1)), "%00");
}

}
