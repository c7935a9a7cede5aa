#pragma once

#include "core/threading/TaskFeedback.h"
#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Posts coupon codes to the backend, signed, on a pool thread.
class CouponRedeemWorker : public Engine::Object {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::TimeSpan sendTimeout = Engine::TimeSpan::FromMinutes(2);

    void Init(std::string restPath, std::string signatureMagic);
    /// The feedback starts at once. Later, on the main thread, it finishes with the backend's reply or gets the error,
    /// whatever went wrong. Throws off the main thread, and for a blank code.
    void PostRedeemCoupon(const std::string& couponCode, const std::string& userId, const std::string& serverBaseUrl,
                          const std::string& commonQuery, const TaskFeedback<Engine::Json>& feedback);

    /// The backend knows no such code, or has counted it as used. Anything else may go better next time.
    static bool IsRefusal(const std::exception_ptr& error);

private:
    std::string restPath;
    std::string signatureMagic;
    std::string userAgentName;
};

}
