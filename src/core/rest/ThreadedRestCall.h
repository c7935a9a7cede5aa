#pragma once

#include "core/rest/RestCall.h"

namespace Brenvik {

/// A call for worker threads, which wait for its answer. The main thread has no part in it, so that a paused game and
/// the program's end don't keep a worker waiting.
///
///     Json reply = ThreadedRestCall(address, userAgent, TimeSpan::FromMinutes(2), body).StartWaitCheckResponse();
class ThreadedRestCall : public RestCall {
public:
    ThreadedRestCall(std::string_view url, std::string userAgentName, Engine::TimeSpan timeout,
                     const Engine::Json& body = {})
        : RestCall(url, std::move(userAgentName), timeout, body) {}

    void Start();
    /// Returns once the call is over, also with an error. Throws TimeoutError when that takes too long.
    void WaitForResponse();
    /// All steps of a call.
    const Engine::Json& StartWaitCheckResponse();
};

}
