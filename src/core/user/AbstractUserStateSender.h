#pragma once

#include <memory>
#include <string>

#include "core/platform/AppPlugin.h"
#include "core/threading/TaskFeedback.h"
#include "core/threading/ThreadExecutor.h"
#include "core/user/NotAcceptableRestCallException.h"
#include "core/user/UserStateRequest.h"
#include "core/user/UserStateSendingConfig.h"
#include "core/util/Assert.h"

namespace Brenvik {

/// Uploads the player's state to the backend, signed, on a thread of its own. One upload runs and one may wait: a newer
/// one takes the place of the one that waits. Once the backend has refused a state, only those go out that force it
/// or ignore that, until one of them was tried.
///
/// `TConfig` is a UserStateSendingConfig or derives from it. A subclass supplies path, salt and body, and calls
/// `Shutdown` in its destructor.
template <class TData, class TConfig> class AbstractUserStateSender {
public:
    using Feedback = TaskFeedback<Engine::Json>;

    virtual ~AbstractUserStateSender() { Shutdown(); }

    virtual void Init(std::string restPath, std::string signatureMagic) {
        this->restPath = std::move(restPath);
        this->signatureMagic = std::move(signatureMagic);
        userAgentName = AppPlugin::UserAgentName();
        executor = std::make_unique<ThreadExecutor>("UserStateSender");
        executor->SetSleepMillis(100);
    }

    /// Queues one upload. The feedback comes on the calling thread; `onPrematureUnpost` runs instead when a newer
    /// upload took its place.
    virtual void PostSendState(std::shared_ptr<const TData> data, const TConfig& config, const std::string& userId,
                               const std::string& commonQuery, const Feedback& feedback,
                               Action onPrematureUnpost = {}) {
        Assert::NotNull(data, "data");
        Assert::State(executor != nullptr, "Not running");
        const bool replaces = sender && executor->RemoveAllSchedules(sender) > 0;
        const Action unposted = std::exchange(senderPrematureUnpostCallback, std::move(onPrematureUnpost));
        sender = [=, this, feedback = ExecutorTaskFeedbackWrapper<Engine::Json>(feedback)] {
            Upload(*data, config, userId, commonQuery, feedback);
        };
        executor->Post(sender);
        if (replaces) unposted(); // last, since it may post in turn
    }

    /// Waits for an upload that is under way; the one that waits is dropped. End the network first.
    void Shutdown() { executor.reset(); }

protected:
    // In this order for each upload, on the sender's thread.
    virtual Engine::Json SendState(const TData& data, const TConfig& config, const std::string& userId,
                                   const std::string& commonQuery) {
        std::string url = PrepareUrl(data, config, userId, commonQuery);
        return SendToBackend(url, PrepareBody(data, config));
    }
    virtual std::string PrepareUrl(const TData&, const TConfig& config, const std::string& userId,
                                   const std::string& commonQuery) {
        return UserStateRequest::Address(config, restPath, commonQuery, userId, signatureMagic);
    }
    virtual Engine::Json PrepareBody(const TData& data, const TConfig& config) = 0;
    virtual Engine::Json SendToBackend(const std::string& url, const Engine::Json& body) {
        return UserStateRequest::Send(url, userAgentName, sendTimeout, body);
    }

    Engine::TimeSpan sendTimeout = Engine::TimeSpan::FromMinutes(2);

private:
    void Upload(const TData& data, const TConfig& config, const std::string& userId, const std::string& commonQuery,
                const Feedback& feedback) {
        feedback.OnStart();
        if (config.IsForcing() || config.ignoresRefusal) lastSendingRejected = false;
        if (lastSendingRejected) return feedback.OnCancel();
        try {
            auto reply = SendState(data, config, userId, commonQuery);
            if (config.sendingMode == UserStateSendingConfig::ESendingMode::Adjusted) AppPlugin::AdjustmentChanged();
            feedback.OnFinish(reply);
        } catch (const NotAcceptableRestCallException&) {
            lastSendingRejected = true;
            feedback.OnError(std::current_exception());
        } catch (...) {
            feedback.OnError(std::current_exception());
        }
    }

    std::string restPath;
    std::string signatureMagic;
    std::string userAgentName;
    bool lastSendingRejected = false; // the sender's thread only
    Action sender;                    // the last one posted
    Action senderPrematureUnpostCallback;
    std::unique_ptr<ThreadExecutor> executor;
};

}
