#include "desktop/NativeCalls.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr const char* NativeWindowCloses = R"({"event": "send", "method": "_NativeDialogCancelled"})";

constexpr NativeCall nativeCalls[] = {
    // Who and where we are.
    {"", "getUid", "", "text"}, // made once
    {"", "getAppVersion", "", "text", VELMORA_VERSION},
    {"", "getUserAgentName", "", "text", "velmora-desktop/1"},
    {"", "getPlatform", "", "text", "desktop"},
    {"", "getAppId", "", "text", "velmora"},
    {"", "getAppToken", "", "text", "velmora-desktop"},
    {"", "getLibraryVersion", "", "text", "1"},
    {"", "getPromoLibraryVersion", "", "text", "1"},
    {"", "getAppLanguage", "", "text", "en"},
    {"", "getAppLocale", "", "text", "en_US"},
    {"", "getCountryCode", "", "text", "US"},
    {"", "getAppStore", "", "text"},
    {"", "getAdvertisingId", "", "text"},
    {"", "getCommonQueryParamsString", "", "text", "pf=desktop"},
    {"", "getStoreGroup", "", "text", "googleplay"},
    {"", "getServerBaseUrl", "", "text", "https://velmora.invalid"},
    {"", "isDevelServerEnabled", "", "flag"},
    {"", "setDevelServerEnabled", "flag", ""},
    {"", "getInternalStoragePath", "", "text"}, // the data folder
    {"", "loadGridData", "", "text"},           // the content pack's configuration
    {"", "getDisplayObstructionsInfo", "", "text"},
    {"", "checkCameraHardware", "", "flag"},
    {"", "isAppInstalled", "text", "flag"},
    {"", "getNativeHeapSize", "", "long"},
    {"", "getNativeHeapAllocatedSize", "", "long"},
    {"", "getNativeHeapFreeSize", "", "long"},

    // Gates and consent. What the player answered is kept and closes them.
    {"", "getAgeGatePassed", "", "flag", "true"},
    {"", "mustShowAgeGate", "", "int", "0"},
    {"", "mustShowGenderGate", "", "flag"},
    {"", "setUserBirthYear", "int", "", "", R"({"event": "send", "method": "_SetAgeGatePassed", "text": "true"})"},
    {"", "setUserGender", "int", ""},
    {"", "mustShowGdprConsent", "", "int", "0"},
    {"", "isGdprConsentRequired", "", "flag", "true"},
    {"", "getGdprConsentProviders", "int", "text",
     R"([{"id":"lantern","displayName":"Lantern Ads","consentProvided":false},)"
     R"({"id":"harbour","displayName":"Harbour Media","consentProvided":false}])"},
    {"", "setGdprConsentProviders", "text", ""},
    {"", "mustShowCountryCodeOverride", "", "flag"},
    {"", "getUserCountryCodeOverride", "", "text"},
    {"", "setUserCountryCodeOverride", "text", ""},

    // The picture that covers the start, and notices.
    {"", "setSplashProgress", "float", ""},
    {"", "setSplashTip", "text", ""},
    {"", "setSplashTipAndColor", "text, int", ""},
    {"", "setSplashTipAndColor", "text, int, int", ""},
    {"", "hideSplash", "", ""},
    {"", "afterStartUpSceneLoad", "", ""},
    {"", "afterMainSceneLoad", "", ""},
    {"", "afterFirstRoomSceneLoad", "", ""},
    {"", "afterEngineResume", "", ""},
    {"", "onUserStateRestore", "", ""},
    {"", "onAdjustmentChange", "", ""},

    // Leaving the game.
    {"", "quitWithCustomAd", "", "flag"},
    {"", "pauseToHome", "", ""},
    {"", "showSettingsActivity", "", ""},
    {"", "openUrl", "text", ""},
    {"", "showNativeHtml", "text", ""},
    {"", "dispatchException", "text, text", ""},
    {"", "nativeLogging", "flag", ""},
    {"", "canSendEmail", "", "flag"},
    {"", "startSendingEmail", "text, text, text, texts", ""},
    {"", "startSendingLogsViaEmail", "text, text, text, texts", ""},
    {"", "openVideoGalleryView", "text, text", "", "", NativeWindowCloses},
    {"", "openVideoGalleryView", "text", "", "", NativeWindowCloses},
    {"", "openVideoGalleryViewWithUrl", "text", "", "", NativeWindowCloses},
    {"", "reportVGButtonImpression", "", ""},
    {"", "setAppShortcuts", "text", ""},

    // Reminders, push and analytics.
    {"", "setReminder", "text, text, long, flag, long", ""},
    {"", "clearAllReminders", "", ""},
    {"", "startSubscribingToPushNotifications", "flag", ""},
    {"", "startUnsubscribingFromPushNotifications", "", ""},
    {"", "addBqEvent", "text", ""},
    {"", "sendBqEventsToBackend", "flag, flag", ""},

    // The partner edition.
    {"", "getChannel", "", "text", "normal|"},
    {"", "getTrackSdkConfig", "", "text"},
    {"", "getPhoneBang", "", "text"},
    {"", "getVersion", "", "text", "release"},
    {"", "ActivitySignature", "text", "text"},
    {"", "getUsersCenterUrl", "", "text"},
    {"", "getUsersCenterTestUrl", "", "text"},
    {"", "isPlayedTimerEnd", "", "flag"},
    {"", "getNativeAdReady", "text", "flag", "true", R"({"if": "getNativeAdReady", "event": "nativeAd"})"},
    {"", "showIDCardView", "", "", "", R"({"event": "identityShown"})"},
    {"", "showNativeAd", "text, text", ""},
    {"", "NativeAdClick", "text, text", "", "", R"({"event": "nativeAdClosed"})"},
    {"", "NativeAdXY", "int, int, int, int", ""},
    {"", "OrdinaryAdXY", "int, int, int, int", ""},
    {"", "OnNativeAdQuit", "", ""},
    {"", "OnOrdinaryAdQuit", "", ""},
    {"", "setUpPermissions", "", ""},
    {"", "clearApplicationData", "", ""},
    {"", "openStoreGameCenter", "", "", "", R"({"event": "send", "method": "_OnVivoOpensGame"})"},
    {"", "onRestartGame", "text", ""},

    // Advertisements.
    {"getAdManager", "isAdsEnabled", "", "flag", "true"},
    {"getAdManager", "setBannerAdVisible", "flag", "", "",
     R"({"if": "getAdManager.isAdsEnabled", "event": "send", "method": "_SetBannerAdHeight", "text": 75})"},
    {"getAdManager", "setAdTrackingDisabled", "flag", ""},
    {"getAdManager", "loadInterstitialAd", "", "", "",
     R"({"if": "getAdManager.isAdsEnabled", "event": "send", "method": "_OnInterstitialAdLoaded"})"},
    {"getAdManager", "showInterstitialAd", "", "", "",
     R"({"if": "getAdManager.isAdsEnabled", "event": "interstitialClosed", "after": 1})"},
    {"getAdManager", "loadRewardedAd", "", "", "", R"({"event": "send", "method": "_OnRewardedAdLoaded"})"},
    {"getAdManager", "showRewardedAd", "", "", "", R"({"event": "videoClosed", "after": 1})"},
    {"getAdManager", "quitWithPostitial", "", "flag"},

    // The store.
    {"getPurchaseManagerWrapper", "isStoreAvailable", "", "flag", "true"},
    {"getPurchaseManagerWrapper", "isPaidUser", "", "flag"}, // from the first purchase on
    {"getPurchaseManagerWrapper", "startLoadingStoreData", "text", "", "", R"({"event": "storeLoaded"})"},
    {"getPurchaseManagerWrapper", "startBuying", "text, text, text", "", "", R"({"event": "purchase", "after": 1})"},
    {"getPurchaseManagerWrapper", "confirmPurchaseProcessed", "text, text", ""},

    {"getGameCenter", "isAvailable", "", "flag"},
    {"getGameCenter", "isSignedIn", "", "flag"},
    {"getGameCenter", "isGameCenterAppInstalled", "", "flag"},
    {"getGameCenter", "getPlayerId", "", "text"},
    {"getGameCenter", "signIn", "", "", "",
     R"({"if": "getGameCenter.isAvailable", "event": "send", "method": "_OnSignIn"})"},
    {"getGameCenter", "signOut", "", "", "",
     R"({"if": "getGameCenter.isAvailable", "event": "send", "method": "_OnSignOut"})"},
    {"getGameCenter", "openAchievements", "", ""},
    {"getGameCenter", "unlockAchievement", "int", ""},
    {"getGameCenter", "openLeaderboard", "int", ""},
    {"getGameCenter", "submitGameScore", "int, long", ""},
    {"getGameCenter", "setAchievementSteps", "int, int, float", ""},

    {"getSystemFeatureController", "hasSystemFeature", "text", "flag"},
    {"getSystemFeatureController", "vibrate", "int, long", ""},
    {"getSystemFeatureController", "vibrate", "int", ""}, // 0 stops it

    {"getUserSupportBinding", "isAvailable", "", "flag"},
    {"getUserSupportBinding", "isMessagePending", "", "flag"},
    {"getUserSupportBinding", "showCenter", "", ""},
    {"getUserSupportBinding", "showPendingMessage", "", ""},

    {"getGameWallPlugin", "UpdateMinigames", "text", ""},
    {"getGameWallPlugin", "ToggleSfxSound", "flag", ""},
    {"getGameWallPlugin", "ShowGameWall", "", "", "", R"({"event": "send", "method": "CloseGameWall"})"},

    {"getVideoPlayback", "IsPlaybackSupported", "", "flag"},
    {"getVideoPlayback", "Play", "text", ""},
    {"getVideoPlayback", "Stop", "flag", ""},
    {"getVideoPlayback", "Hide", "", ""},

    {"getPromoNewsManager", "initNews", "", ""},
    {"getPromoNewsManager", "openAutoNews", "", "", "",
     R"({"event": "send", "method": "SetNewsClosed", "text": "false"})"},
    {"getPromoNewsManager", "openManualNews", "", "", "",
     R"({"event": "send", "method": "SetNewsClosed", "text": "true"})"},
    {"getPromoNewsManager", "onBackPressed", "", ""},
};

constexpr const char* PluginsObject = "NativeInterface";
constexpr const char* GameWallObject = "GameWallPlugin";
constexpr const char* NewsObject = "PromoNewsPlugin";

constexpr NativeMessageName nativeMessageNames[] = {
    {"_NativeDialogCancelled", PluginsObject},
    {"_OnFreshGridDataDownload", PluginsObject},
    {"_SetAgeGatePassed", PluginsObject},
    {"_OnRewardedAdLoaded", PluginsObject},
    {"_OnRewardedAdClosed", PluginsObject},
    {"_OnStoreDataLoad", PluginsObject},
    {"_OnBuyComplete", PluginsObject},
    {"_OnBuyFail", PluginsObject},
    {"_OnAdsEnabled", PluginsObject},
    {"_SetBannerAdHeight", PluginsObject},
    {"_OnOfflineBannerAdClicked", PluginsObject},
    {"_SetPostitialAdReady", PluginsObject},
    {"_OnInterstitialAdLoaded", PluginsObject},
    {"_OnInterstitialAdClosed", PluginsObject},
    {"_AASEnabled", PluginsObject},
    {"_OnSignIn", PluginsObject},
    {"_OnSignOut", PluginsObject},
    {"_OnHiScoreUpdate", PluginsObject},
    {"_SetPushNotificationStart", PluginsObject},
    {"_OnPushNotification", PluginsObject},
    {"_SetSubscribedToPushNotifications", PluginsObject},
    {"_OnUserSupportMessagePendingChange", PluginsObject},
    {"_SetVideoGalleryReady", PluginsObject},
    {"_OnEmailSent", PluginsObject},
    {"_OnVivoOpensGame", PluginsObject},
    {"GameWallAvailable", GameWallObject},
    {"GameWallRewardAvailable", GameWallObject},
    {"OpenMinigame", GameWallObject},
    {"CloseGameWall", GameWallObject},
    {"OnInstantRewardClaim", GameWallObject},
    {"SetNewsReady", NewsObject},
    {"SetNewsPending", NewsObject},
    {"SetManualNewsReady", NewsObject},
    {"SetNewsClosed", NewsObject},
    {"UpdateManualNewsButton", NewsObject},
    {"_OnDisplayObstructionsInfoChange", "DisplayObstructionsProvider"},
    {"getADDataFromPlugin", "DromelADManager"},
    {"CallBackUserCenterDataFromAndroid", "common/dm_vq_Main"},
    {"_OnAppShortcut", ""},
    {"PlaybackStarted", ""},
    {"PlaybackStopped", ""},
};

constexpr const char* kindNames[] = {"none", "flag", "int", "long", "float", "text", "texts"};
static_assert(std::size(kindNames) == std::variant_size_v<NativeValue>);

bool KindsFit(std::string_view kinds, std::span<const NativeValue> arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
        if (kinds.empty()) return false;
        size_t end = std::min(kinds.find(", "), kinds.size());
        std::string_view kind = kinds.substr(0, end), given = kindNames[arguments[i].index()];
        if (kind != given && !(kind == "text" && given == "none")) return false;
        kinds.remove_prefix(std::min(end + 2, kinds.size()));
    }
    return kinds.empty();
}

}

std::string NativeCall::Name() const { return *service ? std::string(service) + "." + method : method; }

std::span<const NativeCall> AllNativeCalls() { return nativeCalls; }

const NativeCall* FindNativeCall(std::string_view service, std::string_view method,
                                 std::span<const NativeValue> arguments) {
    for (auto& call : nativeCalls)
        if (method == call.method && service == call.service && KindsFit(call.arguments, arguments)) return &call;
    return nullptr;
}

const NativeCall* FindNativeCall(std::string_view name) {
    size_t dot = name.find('.');
    std::string_view service = dot == std::string_view::npos ? "" : name.substr(0, dot), method = name.substr(dot + 1);
    for (auto& call : nativeCalls)
        if (method == call.method && service == call.service) return &call;
    return nullptr;
}

const NativeMessageName* FindNativeMessage(std::string_view method) {
    for (auto& message : nativeMessageNames)
        if (method == message.method) return &message;
    return nullptr;
}

std::string KindsOf(std::span<const NativeValue> arguments) {
    std::string kinds;
    for (auto& argument : arguments) kinds += (kinds.empty() ? "" : ", ") + std::string(kindNames[argument.index()]);
    return kinds;
}

}
