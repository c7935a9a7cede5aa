#include "core/platform/AppPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/base/Log.h"
#include "engine/device/Browser.h"
#include "engine/http/Http.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"

namespace Brenvik {

namespace {

template <class T = void>
T AppCall(std::string_view method,
          const AndroidPluginManager::Arguments& arguments = AndroidPluginManager::EmptyArray) {
    return AndroidPluginManager::Instance().ActivityCall<T>(method, arguments);
}

// Workers read facts too.
std::mutex factsLock;
std::map<std::string, std::string, std::less<>> facts;
std::optional<bool> cameraPresent;

enum class KeptWhen { NotBlank, Answered };

std::string AppFact(std::string_view method, KeptWhen kept) {
    {
        std::lock_guard lock(factsLock);
        if (auto known = facts.find(method); known != facts.end()) return known->second;
    }
    auto answer = AppCall<std::optional<std::string>>(method);
    if (!answer) return {};
    if (kept == KeptWhen::Answered || !Engine::IsBlank(*answer)) {
        std::lock_guard lock(factsLock);
        facts.emplace(method, *answer);
    }
    return *answer;
}

}

std::string AppPlugin::Uid() { return AppCall<std::string>("getUid"); }
std::string AppPlugin::ServerBaseUrl() { return AppCall<std::string>("getServerBaseUrl"); }
std::string AppPlugin::FormattedCommonQueryParams() { return AppCall<std::string>("getCommonQueryParamsString"); }
bool AppPlugin::IsDevelServerEnabled() { return AppCall<bool>("isDevelServerEnabled"); }
int64_t AppPlugin::NativeHeapSize() { return AppCall<int64_t>("getNativeHeapSize"); }
int64_t AppPlugin::NativeHeapAllocatedSize() { return AppCall<int64_t>("getNativeHeapAllocatedSize"); }
int64_t AppPlugin::NativeHeapFreeSize() { return AppCall<int64_t>("getNativeHeapFreeSize"); }

std::string AppPlugin::Platform() { return AppFact("getPlatform", KeptWhen::NotBlank); }
std::string AppPlugin::AppId() { return AppFact("getAppId", KeptWhen::NotBlank); }
std::string AppPlugin::AppToken() { return AppFact("getAppToken", KeptWhen::NotBlank); }
std::string AppPlugin::AppVersion() { return AppFact("getAppVersion", KeptWhen::NotBlank); }
std::string AppPlugin::LibraryVersion() { return AppFact("getLibraryVersion", KeptWhen::NotBlank); }
std::string AppPlugin::PromoLibraryVersion() { return AppFact("getPromoLibraryVersion", KeptWhen::NotBlank); }
std::string AppPlugin::InternalStoragePath() { return AppFact("getInternalStoragePath", KeptWhen::NotBlank); }

std::string AppPlugin::UserAgentName() {
    const std::string name = AppFact("getUserAgentName", KeptWhen::NotBlank);
    return Engine::IsBlank(name) ? "velmora" : name; // no request can be made without one
}

std::string AppPlugin::AppLanguage() { return AppFact("getAppLanguage", KeptWhen::Answered); }
std::string AppPlugin::AppLocale() { return AppFact("getAppLocale", KeptWhen::Answered); }
std::string AppPlugin::CountryCode() { return AppFact("getCountryCode", KeptWhen::Answered); }
std::string AppPlugin::AppStoreId() { return AppFact("getAppStore", KeptWhen::Answered); }
std::string AppPlugin::AdvertisingId() { return AppFact("getAdvertisingId", KeptWhen::Answered); }

bool AppPlugin::IsDeviceCameraPresent() {
    if (!cameraPresent) cameraPresent = AppCall<bool>("checkCameraHardware");
    return *cameraPresent;
}

bool AppPlugin::IsNetworkAvailable() { return Engine::Http::Reachability() != 0; }
bool AppPlugin::IsLanOrWiFiNetworkAvailable() { return Engine::Http::Reachability() == 2; }

void AppPlugin::AfterStartUpSceneLoad() { AppCall("afterStartUpSceneLoad"); }
void AppPlugin::AfterMainSceneLoad() { AppCall("afterMainSceneLoad"); }
void AppPlugin::AfterFirstRoomSceneLoad() { AppCall("afterFirstRoomSceneLoad"); }
void AppPlugin::AfterResume() { AppCall("afterEngineResume"); }

void AppPlugin::SetSplashScreenProgress(float progress) { AppCall("setSplashProgress", {progress}); }
void AppPlugin::SetSplashScreenProgressText(const std::string& text) { AppCall("setSplashTip", {text}); }
void AppPlugin::SetSplashScreenProgressTextWithColor(const std::string& text, int hexColor) {
    AppCall("setSplashTipAndColor", {text, hexColor});
}
void AppPlugin::SetSplashScreenProgressTextWithColor(const std::string& text, int hexColor, int hexColorOutline) {
    AppCall("setSplashTipAndColor", {text, hexColor, hexColorOutline});
}
void AppPlugin::HideSplashScreen() { AppCall("hideSplash"); }

void AppPlugin::GoToBackground() { AppCall("pauseToHome"); }
void AppPlugin::ShowNativeSettings() { AppCall("showSettingsActivity"); }
void AppPlugin::SetDevelServerEnabled(bool enable) { AppCall("setDevelServerEnabled", {enable}); }
void AppPlugin::ToggleNativeLogging(bool enable) { AppCall("nativeLogging", {enable}); }
bool AppPlugin::IsAppInstalled(const std::string& appId) { return AppCall<bool>("isAppInstalled", {appId}); }
void AppPlugin::ResolveAndOpenUrl(const std::string& url) {
    // Most addresses come from the remote configuration, which must not reach into other apps or the phone's files.
    if (Engine::IsSafeAddress(url))
        AppCall("openUrl", {url});
    else
        Engine::Log::Warning("an unsafe address isn't opened: " + url);
}

void AppPlugin::ShowNativeHtml(const std::string& page) { AppCall("showNativeHtml", {page}); }
void AppPlugin::DispatchException(const std::string& message, const std::string& stackTrace) {
    AppCall("dispatchException", {message, stackTrace});
}
void AppPlugin::UserStateRestored() { AppCall("onUserStateRestore"); }
void AppPlugin::AdjustmentChanged() { AppCall("onAdjustmentChange"); }

void AppPlugin::ForgetFacts() {
    std::lock_guard lock(factsLock);
    facts.clear();
    cameraPresent.reset();
}

void AppPlugin::NativeDialogCancelled(const std::string&) { onNativeDialogCancel(); }

void AppPlugin::Register() {
    Engine::Class<AppPlugin, Engine::Component>("AppPlugin")
        .Call("_NativeDialogCancelled", &AppPlugin::NativeDialogCancelled);
}

}
