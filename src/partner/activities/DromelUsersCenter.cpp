#include "partner/activities/DromelUsersCenter.h"

#include "core/platform/AppPlugin.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/http/Http.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "monetisation/channel/AndroidManager.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/channel/DMDebug.h"

namespace Dromel {

using namespace Engine;

namespace {

std::shared_ptr<HttpRequest> PostForm(const std::string& url, const std::string& form) {
    return HttpRequest::Start({.address = url,
                               .method = "POST",
                               .body = Bytes(form.begin(), form.end()),
                               .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                               .timeoutSeconds = 30,
                               .largestAnswer = 4u << 20});
}

/// Missing after any failure.
Json ActivitiesOfReply(const HttpRequest& request, const std::string& url) {
    if (request.Status() != 200) {
        DMDebug::LogError(request.ConnectionFailed() ? url + request.Error() : "PostError" + request.BodyText());
        return {};
    }
    const std::string body = request.BodyText();
    DMDebug::Log("responseMes:" + body.substr(0, body.find('\n'))); // the service sends one line
    const Json reply = Json::TryParse(body);
    if (!body.empty() && !reply.Exists()) DMDebug::LogError("Parsing  code failed, there is no data [null].");
    if (reply["message"].AsText() != "获取成功" || reply["data"].IsNull()) return {};
    return Brenvik::SimpleJsonUtils::EnsureJsonArray(reply["data"]);
}

}

std::string DromelCenterFun::ActivityToJson(int appId, int platformId, int64_t timestamp) {
    return Json::Object({{"app_id", appId}, {"platform_id", platformId}, {"timestamp", timestamp}}).ToText();
}

std::string DromelCenterFun::SignSplicing(const std::string& payload) {
    DMDebug::Log("SignSplicing:" + payload);
    const Json fields = Json::Parse(payload);
    std::vector<std::string> names = fields.Names();
    std::ranges::sort(names);
    std::string text;
    for (const std::string& name : names) {
        if (name.empty() || name == "sign" || name == "sign_type") continue;
        text += (text.empty() ? "" : "&") + name + "=" + fields[name].AsText();
    }
    return text;
}

int64_t DromelCenterFun::GetTimestamp() { return Clock::UtcNow().UnixMilliseconds() / 1000; }

std::string DromelUsersCenter::WebUrl(DromelWebEnum kind) const {
    const bool isTest = ChannelInfo::Instance().mVersion == VERSION::V_Debug;
    const auto base =
        AndroidManager::Instance().ActivityCall<std::string>(isTest ? "getUsersCenterTestUrl" : "getUsersCenterUrl");
    return !base.empty() && kind == DromelWebEnum::Activity ? base + "/activity/get-list" : base;
}

std::string DromelUsersCenter::ActivityPostData() const {
    const int64_t timestamp = DromelCenterFun::GetTimestamp();
    const std::string payload = DromelCenterFun::ActivityToJson(App_Id(), Platform_Id(), timestamp);
    const std::string sign = ChannelInfo::Instance().ActivitySignature(DromelCenterFun::SignSplicing(payload));
    return Format("app_id={0}&platform_id={1}&timestamp={2}&sign={3}", App_Id(), Platform_Id(), timestamp,
                  Http::EscapeForUrl(sign));
}

Routine DromelUsersCenter::Post(DromelWebEnum kind, Reply callback) {
    std::string url;
    std::shared_ptr<HttpRequest> request;
    Guarded("request to the users centre", [&] {
        url = WebUrl(kind);
        if (kind == DromelWebEnum::Activity && !url.empty()) request = PostForm(url, ActivityPostData());
    });
    co_await Until([&] { return !request || request->Finished(); });
    callback(request ? ActivitiesOfReply(*request, url) : Json(), kind);
}

void DromelUsersCenter::Register() { Class<DromelUsersCenter, Component>("DromelUsersCenter"); }

int DromelGameUsersCenter::App_Id() const {
    return ParseInt(ChannelInfo::Instance().trackSdkConfig.app_id).value_or(1);
}

int DromelGameUsersCenter::Platform_Id() const {
    return ParseInt(ChannelInfo::Instance().trackSdkConfig.platform_id).value_or(3);
}

bool DromelGameUsersCenter::IsOnline() const { return Brenvik::AppPlugin::IsNetworkAvailable(); }

void DromelGameUsersCenter::Register() { Class<DromelGameUsersCenter, DromelUsersCenter>("DromelGameUsersCenter"); }

}
