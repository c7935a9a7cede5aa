#pragma once

#include "core/user/AbstractUserStateSender.h"
#include "user/LocalUser.h"

namespace Brenvik::Velmora {

struct VqUserStateSendingConfig : UserStateSendingConfig {
    using UserStateSendingConfig::UserStateSendingConfig;

    bool confirmAdjustment = false; // tells the backend that its adjustment was applied
};

/// Writes the player's state in the backend's form: only what differs from the acknowledged values, unless the snapshot
/// forces all.
class UserStateSender : public AbstractUserStateSender<BeUser, VqUserStateSendingConfig> {
public:
    static constexpr const char* Tag = "UserStateSender";

    ~UserStateSender() override { Shutdown(); }
    void Init();

protected:
    using AbstractUserStateSender::Init;
    std::string PrepareUrl(const BeUser& user, const VqUserStateSendingConfig& config, const std::string& userId,
                           const std::string& commonQuery) override;
    Engine::Json PrepareBody(const BeUser& user, const VqUserStateSendingConfig& config) override;
    Engine::Json SendToBackend(const std::string& url, const Engine::Json& body) override;

private:
    /// Missing if the backend has that balance and nothing is forced.
    static Engine::Json GetCurrencyJson(const VqCurrencyState& state, std::string_view id, int lastBalance, bool force);
};

}
