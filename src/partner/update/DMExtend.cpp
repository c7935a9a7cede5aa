/*
 * Sends the update client's requests as routines that look once a frame whether the answer is in.
 * Send does the work: it refuses unsuitable addresses, watches the deadline and calls back. Get
 * and GetRemoteFileSize wrap it, each with a callback that turns the raw reply into its own kind
 * of result.
 */
#include "partner/update/DMExtend.h"

#include "engine/time/Clock.h"
#include "engine/values/Numbers.h"
#include "monetisation/channel/DMDebug.h"

namespace Dromel::DMExtend {

namespace {

constexpr int TimeoutSeconds = 5;

// Text that can't be parsed as an address is refused. The host must match as a whole, so a longer
// name that merely begins with "localhost" doesn't pass over http.
bool IsSafeForUpdates(const std::string& text) {
    const auto address = Engine::Http::Address::Parse(text);
    if (!address) return false;
    const bool isLoopback = address->host == "127.0.0.1" || address->host == "[::1]" || address->host == "localhost";
    return address->scheme == "https" || (address->scheme == "http" && isLoopback);
}

Reply Failure(std::string error) {
    Reply reply;
    reply.error = std::move(error);
    return reply;
}

}

// The parameters are taken by value because the routine lives on after the caller has returned.
Engine::Routine Send(Engine::HttpRequest::Settings settings, Replied done) {
    if (!IsSafeForUpdates(settings.address)) {
        done(Failure("updates need an https address"));
        co_return;
    }
    const double deadline = Engine::Clock::SinceStart() + settings.timeoutSeconds;
    const auto request = Engine::HttpRequest::Start(settings);
    // Finished is tested before the deadline, so an answer that arrives in the very frame of the
    // deadline still counts. Started at 12.0 with 5 seconds, the wait ends in the first frame at
    // or after 17.0. A timeout of 0 sets no limit here.
    while (!request->Finished()) {
        if (settings.timeoutSeconds > 0 && Engine::Clock::SinceStart() >= deadline) {
            done(Failure(settings.method + " TimeOut"));
            co_return;
        }
        co_await Engine::NextFrame();
    }
    done({request->Error(), request->Status(), request->Body(), request->Header("Content-Length")});
}

Engine::Routine Get(std::string address, Replied done) {
    return Send({.address = std::move(address), .timeoutSeconds = TimeoutSeconds}, [done](const Reply& reply) {
        // Status 0 passes through, so that a refusal or timeout from Send keeps its own error
        // text. A 404 becomes "GET responseCode=404" and loses its body.
        if (reply.status != 0 && reply.status != 200)
            done(Failure("GET responseCode=" + std::to_string(reply.status)));
        else
            done(reply);
    });
}

Engine::Routine GetRemoteFileSize(std::string address, std::function<void(int64_t size)> done) {
    return Send({.address = address, .method = "HEAD", .timeoutSeconds = TimeoutSeconds}, [=](const Reply& reply) {
        if (!reply.error.empty()) return done(-1);
        // A missing or unreadable length and a negative one all come out as -1.
        const int size = std::max(-1, Engine::ParseInt(reply.contentLength).value_or(-1));
        if (size < 0)
            DMDebug::LogError("file: " + address.substr(address.rfind('/') + 1) + " unable to parse length！");
        done(size);
    });
}

}
