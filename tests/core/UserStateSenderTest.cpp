#include "core/threading/Looper.h"
#include "core/user/AbstractUserStateSender.h"
#include "core/user/BasicUserData.h"
#include "core/util/CryptoUtils.h"
#include "engine/time/Clock.h"
#include "support/FakePhone.h"
#include "support/LocalServer.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;

namespace {

using Mode = UserStateSendingConfig::ESendingMode;

struct TestState {
    int coins = 0; // below 0 there is no body for it
};

class TestSender : public AbstractUserStateSender<TestState, UserStateSendingConfig> {
public:
    ~TestSender() override { Shutdown(); }
    using AbstractUserStateSender::PrepareUrl;

protected:
    Json PrepareBody(const TestState& state, const UserStateSendingConfig&) override {
        if (state.coins < 0) throw std::logic_error("no body");
        return Json::Object({{"coins", state.coins}});
    }
};

class UserStateSenderTest : public testing::Test {
protected:
    UserStateSenderTest() {
        Looper::ThreadInstance();
        sender.Init("/users", "salt");
        phone.Calls();
    }

    void Post(Mode mode, int coins = 1) {
        UserStateSendingConfig config(mode, server.Address(""), false, {}, "GP|ü 7");
        auto note = [this](std::string text) { return [this, text] { outcomes.push_back(text); }; };
        sender.PostSendState(std::make_shared<TestState>(TestState{coins}), config, "me", "pf=test",
                             {note("start"), note("cancel"),
                              [this](Json reply) { outcomes.push_back("finish " + reply.ToText()); },
                              [this](std::exception_ptr error) { outcomes.push_back("error " + MessageOf(error)); }},
                             note("replaced"));
    }
    /// Everything that happened once so many things have.
    std::vector<std::string> Outcomes(size_t count = 2) {
        while (outcomes.size() < count) {
            Looper::ThreadInstance()->LoopOnce();
            std::this_thread::yield();
        }
        return std::exchange(outcomes, {});
    }
    static std::string MessageOf(const std::exception_ptr& error) {
        try {
            std::rethrow_exception(error);
        } catch (const NotAcceptableRestCallException& e) {
            return e.what() + std::string(e.isPlayerIdConflict ? ", other player, " : ", ") + e.responseBody.ToText();
        } catch (const std::exception& e) {
            return e.what();
        }
    }

    FakePhone& phone = FakePhone::Install({{"getUserAgentName", "velmora"}});
    LocalServer server;
    std::vector<std::string> outcomes;
    TestSender sender;
};

TEST_F(UserStateSenderTest, AddressIsSignedAndIdsCannotChangeIt) {
    Clock::UseFixedSteps(1 / 60.0, DateTime::FromUnixMilliseconds(1'700'000'000'000));
    UserStateSendingConfig config(Mode::ForcingOverwriteAsNewWithRemote, "https://host", true, {}, "GP|a&b#1", " ");
    EXPECT_EQ(sender.PrepareUrl({}, config, "a b+%\n", "pf=x"),
              "https://host/users?pf=x&u=a%20b%2B%25%0A&s=" + CryptoUtils::Sha1("a b+%\n1700000000000salt") +
                  "&t=1700000000000&rId=GP|a%26b%231&aGP=true&fOM=MASTER");
    Clock::UseRealTime();
    EXPECT_EQ(BasicUserData::DecodePlayerId(BasicUserData::EncodePlayerId("7")), "7");
    EXPECT_EQ(BasicUserData::DecodePlayerId("GP"), std::nullopt);
}

TEST_F(UserStateSenderTest, RepliesDecideWhatMayBeSentNext) {
    struct Case {
        Mode mode;
        const char* reply; // none: no request is made
        const char* outcome;
    } cases[] = {
        {Mode::Normal, R"({"u":1})", R"(finish {"u":1})"},
        {Mode::Adjusted, R"({"responseCode":"304"})", R"(finish {"responseCode":"304"})"},
        {Mode::Normal, R"({"responseCode":" 412 "})", "error 412 Conflict: Version mismatch"},
        {Mode::Normal, R"({"responseCode":406})", R"(error 406 Not Acceptable, {"responseCode":406})"},
        {Mode::Normal, nullptr, "cancel"},
        {Mode::Adjusted, nullptr, "cancel"},
        {Mode::ForcingOverwriteAsRestored, "no", "error Invalid JSON response body"},
        {Mode::Normal, R"({"responseCode":"409"})",
         R"(error 409 Not Acceptable, other player, {"responseCode":"409"})"},
        {Mode::Normal, nullptr, "cancel"},
        {Mode::ForcingOverwriteAsNew, "{}", "finish {}"},
        {Mode::Adjusted, "no", "error Invalid JSON response body"},
    };
    size_t requests = 0;
    std::string reply;
    server.On("/users", [&](const LocalServer::Request&) { return LocalServer::Reply{.body = reply}; });
    for (auto& [mode, answer, outcome] : cases) {
        if (answer) {
            reply = answer;
            ++requests;
        }
        Post(mode);
        EXPECT_THAT(Outcomes(), ElementsAre("start", outcome));
        EXPECT_EQ(server.Requests().size(), requests);
    }
    EXPECT_THAT(phone.Calls(), ElementsAre("onAdjustmentChange()")); // for the one that succeeded
}

TEST_F(UserStateSenderTest, NoFailureEndsTheSender) {
    server.On("/users", {.status = 500});
    server.On("/users", {.body = "{}"});
    Post(Mode::Normal, -1);
    EXPECT_THAT(Outcomes(), ElementsAre("start", "error no body"));
    Post(Mode::Normal);
    EXPECT_THAT(Outcomes(), ElementsAre("start", testing::StartsWith("error Error in response: '")));
    Post(Mode::Normal);
    EXPECT_THAT(Outcomes(), ElementsAre("start", "finish {}"));
}

TEST_F(UserStateSenderTest, NewerUploadTakesThePlaceOfTheOneThatWaits) {
    server.On("/users", {.body = "{}", .way = LocalServer::Way::Held});
    Post(Mode::Normal, 1);
    server.WaitForRequests(1);
    Post(Mode::Normal, 2);
    Post(Mode::Normal, 3);
    server.GoOn();
    EXPECT_THAT(Outcomes(5), ElementsAre("replaced", "start", "finish {}", "start", "finish {}"));
    ASSERT_EQ(server.Requests().size(), 2u);
    EXPECT_THAT(server.Requests()[1].path, testing::HasSubstr("&rId=GP|ü%207"));
    EXPECT_EQ(server.Requests()[1].body, R"({"coins":"3"})");
}

TEST_F(UserStateSenderTest, AnUploadThatIsReplacedMayPostAgain) {
    server.On("/users", {.body = "{}", .way = LocalServer::Way::Held});
    Post(Mode::Normal, 1);
    server.WaitForRequests(1);
    const UserStateSendingConfig config(Mode::Normal, server.Address(""), false);
    sender.PostSendState(std::make_shared<TestState>(), config, "me", "", {}, [this, text = std::string(40, 'x')] {
        Post(Mode::Normal, 4);
        EXPECT_EQ(text, std::string(40, 'x'));
    });
    Post(Mode::Normal, 3);
    server.GoOn();
    EXPECT_THAT(Outcomes(5), ElementsAre("replaced", "start", "finish {}", "start", "finish {}"));
    EXPECT_EQ(server.Requests().back().body, R"({"coins":"4"})");
}

}
