#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "partner/activities/DromelActivityData.h"

namespace Dromel {

class DromelUsersCenter;
enum class DromelWebEnum : int;

/// The partner's switches for purchases. Nothing sets or reads them.
struct DromelInfoData {
    bool doublePurchase = false, moneyPayPurchase = false, consumeCoinPurchase = false, doubleCoin = false;
};

/// Loads the partner's list of activities once in a run of the app, and hands each activity on: plans to the offer
/// manager, those that name a class to the root of the dialogs, and the rest to its own table, for the data records.
/// A wrong activity is logged, and costs only itself.
class DromelUsersCenterManage : public Engine::Component {
public:
    /// The one that was created last; none before.
    static DromelUsersCenterManage* Instance();

    Engine::Ref<DromelUsersCenter> dromelUsersCenter;
    float defaultWaitTime = 1, maxWaitTime = 60; // seconds before a request; each failure doubles them

    DromelInfoData dromelInfoData;
    /// Called after a list has been read, unless the table is empty.
    Engine::CallbackList<> activityCallBack;
    /// The same with the plans that are switched on, unless there are none.
    Engine::CallbackList<const Engine::List<DromelActivityData>&> activityOfferCallBack;
    /// The plans that came while nobody listened: the phone may hand its list over in the very first frame.
    Engine::List<DromelActivityData> earlyPlans;

    /// Asks until a list has come. Does nothing while it is asking, once it has a list, or without an address.
    void LoadActivityUsersCenter();
    /// A whole reply that the phone has fetched itself. An empty one starts the game's own load.
    void CallBackUserCenterDataFromAndroid(const std::string& response);

    bool ActivityUse() const { return activityUse; }
    const ActivityTable& ActivityDic() const { return activityDic; }
    /// None if the table has no such key.
    const DromelActivityData* GetDromelActivityData(std::string_view key) const;
    /// Whether that table has the activity, and its record is ready.
    static bool NodeButtonUse(const std::string& key, const ActivityTable& table);

    void WhenCreated() override;
    static void Register();

private:
    struct Routed {
        Engine::List<DromelActivityData> plans;
        Engine::List<std::string> enabledKeys; // of the table, in the order of the list
    };

    Engine::Routine WaitAndDownload();
    void PostCallBack(const Engine::Json& activities, DromelWebEnum kind);
    void ParseActivities(const Engine::Json& activities);
    void Route(DromelActivityData activity, Routed& routed);

    ActivityTable activityDic;
    float activityWaitTime = 0;
    bool isLoading = false;
    bool activityUse = false; // a list has been read
};

}
