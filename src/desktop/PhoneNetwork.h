#pragma once

#include <mutex>

#include "engine/http/Http.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// The servers behind the stand-in phone: it answers requests to `Host` from the content pack's folder
/// phone/web and its coupons, unless a device file has scripted another reply. Safe from any thread.
class PhoneNetwork {
public:
    static constexpr const char* Host = "velmora.invalid";

    /// What is wrong with a reply of a device file; empty if nothing is.
    static std::string MistakeIn(const Engine::Json& reply);
    /// Replies that were scripted earlier go first.
    void Script(const Engine::Json& reply);
    Engine::Http::StandInReply Answer(const std::string& path, const Engine::Bytes& body);

private:
    struct ScriptedReply {
        std::string path; // what the request's begins with
        Engine::Http::StandInReply reply;
        int timesLeft; // below 0: every time
    };

    Engine::Json RedeemCoupon(const std::string& code);

    std::mutex mutex;
    std::vector<ScriptedReply> scripted;
};

}
