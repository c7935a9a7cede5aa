#include "partner/activities/DromelUsersCenterManage.h"

#include "engine/registry/Class.h"
#include "engine/values/Text.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/activities/DromelCenterDataInit.h"
#include "partner/activities/DromelUsersCenter.h"
#include "partner/plans/framework/DromelCommonMain.h"
#include "partner/platform/DromelPluginBase.h"

namespace Dromel {

using namespace Engine;

namespace {

Ref<DromelUsersCenterManage>& LastActivityList() { return PartnerContext::Get<Ref<DromelUsersCenterManage>>(); }

/// Throws FormatError if it lacks its content or its parameters.
DromelActivityData ReadActivity(const Json& element) {
    // The service sends the parameters as a text. Lists written by hand may leave out its quotes.
    const Json written = element["params_config"];
    const Json parameters = written.IsText() ? Json::Parse(written.AsText()) : written;
    if (!element.Has("activity_content") || !parameters.IsObject()) throw FormatError("an activity is incomplete");

    std::string content = element["activity_content"].AsText();
    for (const char* tag : {"<p>", "</p>", "<br/>"}) content = Replace(content, tag, "");
    return {.activity_Name = element["activity_name"].AsText(),
            .activity_Content = content,
            .activity_Enable = parameters["Activity"].AsBool(),
            .start_Time = element["start_time"].AsInt(),
            .end_Time = element["end_time"].AsInt(),
            .down_Time = element["down_time"].AsInt(),
            .activity_Type = {},
            .params_Config = parameters};
}

bool IsForThisVersion(const Json& parameters) {
    const auto& plugin = DromelPluginManage::Instance().dromelPluginBase;
    return !plugin || !parameters.Has("Version") ||
           plugin->CheckVersion(plugin->AppVersion(), parameters["Version"].AsText());
}

}

DromelUsersCenterManage* DromelUsersCenterManage::Instance() { return LastActivityList().Get(); }

void DromelUsersCenterManage::WhenCreated() {
    activityWaitTime = defaultWaitTime;
    LastActivityList() = this;
}

const DromelActivityData* DromelUsersCenterManage::GetDromelActivityData(std::string_view key) const {
    const auto found = activityDic.find(key);
    return found == activityDic.end() ? nullptr : &found->second;
}

bool DromelUsersCenterManage::NodeButtonUse(const std::string& key, const ActivityTable& table) {
    return table.contains(key) && DromelCenterDataInit::Instance().HaveCenterData(key);
}

// Loading

void DromelUsersCenterManage::LoadActivityUsersCenter() {
    if (activityUse || isLoading || dromelUsersCenter->WebUrl(DromelWebEnum::Activity).empty()) return;
    isLoading = true;
    StartRoutine(WaitAndDownload());
}

Routine DromelUsersCenterManage::WaitAndDownload() {
    co_await Seconds(activityWaitTime);
    if (!activityUse && dromelUsersCenter->IsOnline())
        StartRoutine(dromelUsersCenter->Post(DromelWebEnum::Activity, {this, &DromelUsersCenterManage::PostCallBack}));
    else
        PostCallBack({}, DromelWebEnum::Activity);
}

void DromelUsersCenterManage::PostCallBack(const Json& activities, DromelWebEnum) {
    isLoading = false;
    if (activityUse) return; // the phone has handed its own list over meanwhile
    if (activities.Exists()) return ParseActivities(activities);
    activityWaitTime = std::min(2 * activityWaitTime, maxWaitTime);
    LoadActivityUsersCenter();
}

void DromelUsersCenterManage::CallBackUserCenterDataFromAndroid(const std::string& response) {
    if (response.empty()) {
        DMDebug::Log("android _response===null===");
        return LoadActivityUsersCenter();
    }
    const Json activities = Json::TryParse(response)["data"];
    if (!activities.Exists() || activities.IsNull())
        return DMDebug::LogError("PostCallBackFromAndroid===Json转化失败===it is no JSON with \"data\"");
    ParseActivities(activities);
}

// Reading

void DromelUsersCenterManage::ParseActivities(const Json& activities) {
    activityUse = true;
    Routed routed;
    for (const Json& element : activities.Items()) {
        if (!element.Has("activity_name")) continue;
        try {
            Route(ReadActivity(element), routed);
        } catch (const std::exception&) {
            DMDebug::LogError(element["activity_name"].AsText() + "ParseActivity ERROR!");
        }
    }

    DromelCenterDataInit& records = DromelCenterDataInit::Instance();
    records.Init();
    for (const std::string& key : routed.enabledKeys)
        Guarded("record of an activity", [&] { records.InitCenterData(key); });
    if (!activityDic.empty()) activityCallBack.RaiseGuarded("new activities");
    if (activityOfferCallBack.Empty()) earlyPlans.insert(earlyPlans.end(), routed.plans.begin(), routed.plans.end());
    if (!routed.plans.empty()) activityOfferCallBack(routed.plans);
}

void DromelUsersCenterManage::Route(DromelActivityData activity, Routed& routed) {
    const Json parameters = activity.params_Config;
    if (!IsForThisVersion(parameters)) return;
    const std::string key = parameters["key"].AsText();

    if (parameters.Has("isPlan") && parameters.Has("activityType")) {
        activity.activity_Type = parameters["activityType"].AsText();
        if (parameters["isPlan"].AsBool() && activity.activity_Enable) routed.plans.push_back(activity);
    } else if (parameters.Has("ClassName")) {
        const Ref<DromelCommonMain> root = DromelPluginManage::Instance().GetDromelCommonMain();
        root->AddDMReflectionState(key, parameters["ClassName"].AsText(), parameters.ToText());
    } else {
        if (key.empty() || !activityDic.emplace(key, activity).second) throw FormatError("the key is missing or taken");
        if (activity.activity_Enable) routed.enabledKeys.push_back(key);
    }
}

void DromelUsersCenterManage::Register() {
    Class<DromelUsersCenterManage, Component>("DromelUsersCenterManage")
        .Field("DromelUsersCenter", &DromelUsersCenterManage::dromelUsersCenter)
        .Field("DefaultWaitTime", &DromelUsersCenterManage::defaultWaitTime)
        .Field("MaxWaitTime", &DromelUsersCenterManage::maxWaitTime)
        .Call("CallBackUserCenterDataFromAndroid", &DromelUsersCenterManage::CallBackUserCenterDataFromAndroid);
}

}
