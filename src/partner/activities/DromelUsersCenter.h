#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Json.h"

namespace Dromel {

/// The kinds of request. Only `Activity` has a form; the others fail without being sent.
enum class DromelWebEnum : int { NO, Activity, Notice, ChannelInfo, Server };

namespace DromelCenterFun {

/// The signed fields of a request, as JSON.
std::string ActivityToJson(int appId, int platformId, int64_t timestamp);
/// The text to sign: "a=1&b=2", by the order of the names, without the signature's own members.
std::string SignSplicing(const std::string& payload);
/// Seconds since 1970.
int64_t GetTimestamp();

}

/// The client of the partner's web service. A game's subclass says who is asking.
class DromelUsersCenter : public Engine::Component {
public:
    /// Gets the array of activities, or a missing node after any failure.
    using Reply = Engine::Callback<const Engine::Json&, DromelWebEnum>;

    virtual int App_Id() const { return 0; }
    virtual int Platform_Id() const { return 0; }
    virtual bool IsOnline() const { return true; }

    /// The phone tells the service's address, and another one for test builds. Empty if it knows none.
    std::string WebUrl(DromelWebEnum kind) const;
    /// The signed form, URL-encoded.
    std::string ActivityPostData() const;
    /// Calls back exactly once, and never tries again.
    Engine::Routine Post(DromelWebEnum kind, Reply callback);

    static void Register();
};

class DromelGameUsersCenter : public DromelUsersCenter {
public:
    int App_Id() const override;
    int Platform_Id() const override;
    bool IsOnline() const override;

    static void Register();
};

}
