/*
 * Posts a coupon code to a signed address and sorts the outcome into a reply, a refusal or another
 * error. `Init` must have supplied the path and the signing text before the first post. The main
 * thread checks the arguments, builds the address and announces the start; a pool thread then
 * blocks on the call, and its outcome returns through a wrapper built on the main executor.
 * `IsRefusal` later tells callers whether an error is final.
 */
#include "monetisation/coupons/CouponRedeemWorker.h"

#include "core/platform/AppPlugin.h"
#include "core/rest/ThreadedRestCall.h"
#include "core/threading/MainExecutor.h"
#include "core/user/UserStateRequest.h"
#include "core/util/Assert.h"
#include "engine/frame/Frame.h"
#include "engine/values/Numbers.h"

namespace Brenvik::Velmora {

using Engine::Json;

namespace {

// A type of its own, so that `IsRefusal` can tell a final answer from the other
// `RestCallException` errors. Throw it only where sending the code again is pointless, because the
// caller then drops the code.
struct RefusedCouponException : RestCallException {
    using RestCallException::RestCallException;
};

/// Waits for the reply. Throws unless the backend has accepted the code.
Json RedeemCoupon(const std::string& url, const std::string& userAgentName, Engine::TimeSpan timeout,
                  const std::string& couponCode) {
    ThreadedRestCall call(url, userAgentName, timeout, Json::Object({{"id", couponCode}}));
    call.Start();
    call.WaitForResponse();
    call.CheckForError();
    const Json reply = call.ResponseJson();
    if (!reply.IsObject()) throw RestCallException("The backend's reply is no object");
    // Without a "responseCode" the reply counts as accepted and goes back whole.
    if (!reply.Has("responseCode")) return reply;

    const std::string code = Engine::Trim(reply["responseCode"].AsText());
    if (code == "400") throw RefusedCouponException("400 Bad request: Coupon already redeemed");
    if (code == "404") throw RefusedCouponException("404 Not found: Unknown coupon");
    // A code of "500" throws an error that isn't a refusal, so the coupon may be sent again; "200"
    // passes. Text that is no number counts as 0 and passes too.
    if (Engine::ParseInt(code).value_or(0) >= 400)
        throw RestCallException("The backend answered with the code " + code);
    return reply;
}

}

bool CouponRedeemWorker::IsRefusal(const std::exception_ptr& error) {
    // The type behind an `exception_ptr` can be found only by throwing it again. The pointer must
    // not be null, as `std::rethrow_exception` requires.
    try {
        std::rethrow_exception(error);
    } catch (const RefusedCouponException&) {
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

void CouponRedeemWorker::Init(std::string restPath, std::string signatureMagic) {
    this->restPath = std::move(restPath);
    this->signatureMagic = std::move(signatureMagic);
    // Read once here; each job takes a copy of the stored name, so the pool thread needn't ask for
    // it.
    userAgentName = AppPlugin::UserAgentName();
}

void CouponRedeemWorker::PostRedeemCoupon(const std::string& couponCode, const std::string& userId,
                                          const std::string& serverBaseUrl, const std::string& commonQuery,
                                          const TaskFeedback<Json>& feedback) {
    Assert::State(mainExecutor->IsMainThread(), "Must be called on main thread");
    Assert::IsTrue(!Engine::IsBlank(couponCode), "couponCode can't be null or empty");
    const std::string url =
        UserStateRequest::SignedAddress(serverBaseUrl + restPath, commonQuery, userId, signatureMagic);
    feedback.OnStart();

    // The job has copies of all that it needs: it may outlive this worker.
    const ExecutorTaskFeedbackWrapper<Json> onMainThread(feedback, std::make_shared<Executor>(*mainExecutor));
    Engine::Frame::RunOnPool([url, couponCode, onMainThread, agent = userAgentName, timeout = sendTimeout] {
        try {
            onMainThread.OnFinish(RedeemCoupon(url, agent, timeout, couponCode));
        } catch (...) {
            // Catches everything, so an error reaches the feedback instead of leaving the pool
            // job.
            onMainThread.OnError(std::current_exception());
        }
    });
}

}
