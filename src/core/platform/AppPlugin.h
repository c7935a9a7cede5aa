#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// What the phone knows of the app and the device, and what it is told about the app's life.
class AppPlugin : public Engine::Component {
public:
    static constexpr const char* Tag = "AppPlugin";

    // Asked on every read.
    static std::string Uid();
    static std::string ServerBaseUrl();
    static std::string FormattedCommonQueryParams();
    static bool IsDevelServerEnabled();
    static int64_t NativeHeapSize();
    static int64_t NativeHeapAllocatedSize();
    static int64_t NativeHeapFreeSize();

    // Asked until there is an answer that isn't blank. Any thread may read them.
    static std::string Platform();
    static std::string AppId();
    static std::string AppToken();
    static std::string AppVersion();
    static std::string LibraryVersion();
    static std::string PromoLibraryVersion();
    static std::string UserAgentName();
    static std::string InternalStoragePath();

    // Asked until there is any answer, an empty one too.
    static std::string AppLanguage();
    static std::string AppLocale();
    static std::string CountryCode();
    static std::string AppStoreId();
    static std::string AdvertisingId();
    static bool IsDeviceCameraPresent();

    static bool IsNetworkAvailable();
    static bool IsLanOrWiFiNetworkAvailable();

    static void AfterStartUpSceneLoad();
    static void AfterMainSceneLoad();
    static void AfterFirstRoomSceneLoad();
    static void AfterResume();

    static void SetSplashScreenProgress(float progress); // 0 to 1
    static void SetSplashScreenProgressText(const std::string& text);
    static void SetSplashScreenProgressTextWithColor(const std::string& text, int hexColor);
    static void SetSplashScreenProgressTextWithColor(const std::string& text, int hexColor, int hexColorOutline);
    static void HideSplashScreen();

    static void GoToBackground();
    static void ShowNativeSettings();
    static void SetDevelServerEnabled(bool enable);
    static void ToggleNativeLogging(bool enable);
    static bool IsAppInstalled(const std::string& appId);
    static void ResolveAndOpenUrl(const std::string& url);
    static void ShowNativeHtml(const std::string& page); // an address, or a page name such as "privacy_policy"
    static void DispatchException(const std::string& message, const std::string& stackTrace);
    static void UserStateRestored();
    static void AdjustmentChanged(); // from any thread

    // This platform has no dialog of its own for it.
    static bool IsSystemRateThisAppDialogRequired() { return false; }
    static void OpenSystemRateThisAppDialog() {}

    /// A dialog of the phone's own was cancelled.
    static inline Engine::CallbackList<> onNativeDialogCancel;

    /// All facts are asked anew. For tests.
    static void ForgetFacts();

    static void Register();

private:
    void NativeDialogCancelled(const std::string&);
};

}
