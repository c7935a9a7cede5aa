#include "core/rest/RestCallMaker.h"
#include "core/rest/ThreadedRestCall.h"
#include "core/threading/MainExecutor.h"
#include "core/util/Gzip.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"
#include "support/LocalServer.h"

using namespace Brenvik;
using namespace Engine;

namespace {

using Way = LocalServer::Way;

const TimeSpan AMinute = TimeSpan::FromMinutes(1);

std::string Packed(const std::string& text) {
    Bytes bytes = Gzip::CompressBytes(Bytes(text.begin(), text.end()));
    return {bytes.begin(), bytes.end()};
}
std::string Unpacked(const std::string& text) {
    Bytes bytes = Gzip::DecompressBytes(Bytes(text.begin(), text.end()));
    return {bytes.begin(), bytes.end()};
}

TEST(RestCall, PostsAndGetsPackedAndPlain) {
    LocalServer server;
    server.On("/", [](const LocalServer::Request&) {
        return LocalServer::Reply{.body = Packed(R"({"coins":"3"})"), .headers = {{"Content-Encoding", " GZIP "}}};
    });
    auto post = [&](const Json& body) {
        ThreadedRestCall call(" " + server.Address() + "\n", "velmora", AMinute, body);
        EXPECT_EQ(call.StartWaitCheckResponse()["coins"].AsInt(), 3);
        return server.Requests().back();
    };
    size_t frame = std::string(R"({"a":""})").size();
    auto plain = post(Json::Object({{"a", std::string(200 - frame, 'x')}}));
    EXPECT_EQ(plain.method, "POST");
    EXPECT_EQ(plain.body.size(), 200u);
    EXPECT_EQ(plain.Header("Content-Type"), "application/json");
    EXPECT_EQ(plain.Header("Content-Encoding"), "");
    EXPECT_EQ(plain.Header("Accept-Encoding"), "gzip");
    EXPECT_EQ(plain.Header("User-Agent"), "velmora (gzip)");

    auto packed = post(Json::Object({{"a", std::string(201 - frame, 'x')}}));
    EXPECT_EQ(packed.Header("Content-Encoding"), "gzip");
    EXPECT_EQ(Unpacked(packed.body).size(), 201u);

    auto get = post({});
    EXPECT_EQ(get.method, "GET");
    EXPECT_EQ(get.Header("Content-Type") + get.Header("Content-Encoding"), "");
}

TEST(RestCall, EveryFailureIsToldAtOnce) {
    LocalServer server;
    std::string megabyte(1 << 20, ' ');
    struct Case {
        const char* path;
        LocalServer::Reply reply;
        const char* message; // a part of it
    } cases[] = {
        {"/named-but-plain", {.body = "{}", .headers = {{"Content-Encoding", "gzip"}}}, nullptr},
        {"/broken", {.status = 500, .body = "no"}, "' with body: 'no'"},
        {"/broken-silently", {.status = 500}, "Error in response: '"},
        {"/cut", {.body = "{\"a\": \"half\"}", .way = Way::CutOff}, "Error in "},
        {"/endless", {.body = megabyte, .way = Way::Endless}, "Error in "},
        {"/empty", {}, "Empty response body"},
        {"/blank", {.body = " \n"}, "Empty response body"},
        {"/null", {.body = "null"}, "Empty response body"},
        {"/text", {.body = "{no"}, "Invalid JSON response body"},
        {"/bomb", {.body = Packed(megabyte + "{}"), .headers = {{"Content-Encoding", "gzip"}}}, "Invalid JSON"},
    };
    for (auto& [path, reply, message] : cases) {
        SCOPED_TRACE(path);
        server.On(path, reply);
        ThreadedRestCall call(server.Address(path), "velmora", AMinute);
        std::string error;
        try {
            call.StartWaitCheckResponse();
        } catch (const RestCallException& exception) {
            error = exception.what();
        }
        if (message) {
            EXPECT_NE(error.find(message), std::string::npos) << error.substr(0, 200);
        } else {
            EXPECT_EQ(error, "");
        }
    }
    EXPECT_THROW(ThreadedRestCall("http://127.0.0.1:1/", "velmora", AMinute).StartWaitCheckResponse(),
                 RestCallException);
}

TEST(RestCall, WaitingEnds) {
    LocalServer server;
    server.On("/", {.way = Way::Silent});
    ThreadedRestCall late(server.Address(), "velmora", TimeSpan::FromMilliseconds(20));
    EXPECT_THROW(late.WaitForResponse(), InvalidOperationError);
    EXPECT_THROW(late.StartWaitCheckResponse(), TimeoutError);
    EXPECT_THROW(late.Start(), InvalidOperationError);
    EXPECT_THROW(late.ResponseString(), InvalidOperationError);

    std::thread worker([&] {
        ThreadedRestCall call(server.Address(), "velmora", TimeSpan::FromHours(1));
        EXPECT_THROW(call.StartWaitCheckResponse(), RestCallException);
    });
    server.WaitForRequests(2);
    Http::Shutdown();
    worker.join();
    Http::Open();
}

TEST(RestCallMaker, TellsOnlyOfErrors) {
    LocalServer server;
    server.On("/fine", {.body = "ok"});
    auto& object = SceneObject::Create("Main");
    auto& executor = object.AddComponent<MainExecutor>();
    std::string errors;
    auto onError = [&](const std::string& error) { errors += error; };
    RestCallMaker::DoGet(executor, server.Address("/fine"), "velmora", {}, onError);
    server.WaitForRequests(1);
    RestCallMaker::DoGet(executor, server.Address("/missing"), "velmora", AMinute, onError);
    while (errors.empty()) Frame::Run();
    EXPECT_NE(errors.find("404"), std::string::npos) << errors;
    DestroyNow(&object);
}

}
