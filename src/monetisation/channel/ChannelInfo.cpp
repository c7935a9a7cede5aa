/*
 * Fills `ChannelInfo` with what the Android activity answers to a handful of named questions:
 * channel and carrier, tracking settings, notch and version. `Init` asks them in turn, and each
 * reader logs or stores its own part. Text that isn't recognised as a channel or carrier leaves
 * the defaults in place. The notch has a flag of its own, because it can be asked for ahead of
 * `Init`.
 */
#include "monetisation/channel/ChannelInfo.h"

#include <algorithm>

#include "engine/values/Json.h"
#include "engine/values/Text.h"
#include "monetisation/channel/AndroidManager.h"
#include "monetisation/channel/DMDebug.h"

namespace Dromel {

namespace {

// The position of a name is the value of its `MC`, in both directions: "huawei" stands at index 8,
// which is `M_huawei`. A new channel must take the same place in both lists.
constexpr std::string_view ChannelNames[] = {
    "normal", "meizu",   "baidu", "xiaomi",   "wandoujia", "tencent", "360",   "anzhi", "huawei",
    "gionee", "lenovo",  "letv",  "m4399",    "oppo",      "uc",      "vivo",  "yunos", "samsung",
    "cps",    "coolpad", "migu",  "hangzhou", "dmwappay",  "unipay",  "egame", "mm",    "cdn"};
// This compares only the number of names with the last enum value, so two swapped names would
// still compile.
static_assert(std::size(ChannelNames) == static_cast<size_t>(MC::M_cdn) + 1);

/// The first of these marks that the phone's answer contains tells the carrier.
constexpr std::pair<std::string_view, MC> CarrierMarks[] = {
    {"46000", MC::M_migu},   {"46002", MC::M_migu},    {"46007", MC::M_migu},  {"migu", MC::M_migu},
    {"46001", MC::M_unipay}, {"unipay", MC::M_unipay}, {"46003", MC::M_egame}, {"egame", MC::M_egame}};

std::string NameOfChannel(MC channel) { return std::string(ChannelNames[static_cast<int>(channel)]); }
std::string AskPhone(std::string_view question) {
    return AndroidManager::Instance().ActivityCall<std::string>(question);
}

}

void ChannelInfo::Init() {
    if (bInit) return;
    ReadChannel();
    ReadTrackSdkConfig();
    ReadNotchConfig();
    ReadVersion();
    // Set last, so that if a reader throws, the next `Init` asks again.
    bInit = true;
}

std::string ChannelInfo::GetChannelName() const { return NameOfChannel(mChannel); }

std::string ChannelInfo::ActivitySignature(const std::string& text) const {
    const auto signature = AndroidManager::Instance().ActivityCall<std::string>("ActivitySignature", {text});
    DMDebug::Log("ActivitySignature=" + signature);
    return signature;
}

int ChannelInfo::GetNativeNeedHeight() {
    // Does nothing if the notch is already known, so the phone is asked about it once, whether
    // this method or `Init` comes first.
    ReadNotchConfig();
    return notchConfig.isNotchScreen ? notchConfig.notchHeigh : 0;
}

void ChannelInfo::ReadChannel() {
    const std::string answer = AskPhone("getChannel");
    DMDebug::Log("channel=" + answer);
    auto parts = Engine::Split(answer, '|', true);
    // Makes sure that `parts[1]` exists. "huawei|46001" gives the channel `M_huawei` and the
    // carrier `M_unipay`; a plain "huawei" leaves the carrier text empty, which matches no mark.
    parts.resize(2);
    const auto known = std::ranges::find(ChannelNames, parts[0]);
    if (known != std::end(ChannelNames)) mChannel = static_cast<MC>(known - std::begin(ChannelNames));
    ReadCarrier(parts[1]);
}

void ChannelInfo::ReadCarrier(const std::string& carrier) {
    for (const auto& [mark, simType] : CarrierMarks) {
        // The mark may stand anywhere in the text, and the order of the table decides if several
        // match. `mSimID` then keeps the whole text, not just the mark.
        if (carrier.find(mark) == std::string::npos) continue;
        mSimType = simType;
        mSimID = carrier;
        return DMDebug::Log(NameOfChannel(simType));
    }
    DMDebug::Log("No-sim");
}

void ChannelInfo::ReadTrackSdkConfig() {
    Engine::Json told = Engine::Json::TryParse(AskPhone("getTrackSdkConfig"));
    // Overwrites a field only if the phone named it, so without a "platform_id" that field stays
    // "6".
    const auto read = [&told](std::string_view name, std::string& field) {
        if (told.Has(name)) field = told[name].AsText();
    };
    read("single", trackSdkConfig.single);
    read("app_id", trackSdkConfig.app_id);
    read("app_key", trackSdkConfig.app_key);
    read("platform_id", trackSdkConfig.platform_id);
    read("channel_id", trackSdkConfig.channel_id);
    read("store_name", trackSdkConfig.store_name);
    read("appKey", trackSdkConfig.appKey);
    read("channel", trackSdkConfig.channel);

    // The fields were filled above, so masking the keys in `told` changes only the log line.
    for (const char* secret : {"app_key", "appKey"})
        if (told.Has(secret)) told.Set(secret, "***");
    DMDebug::Log("TrackSdkConfig=" + (told.IsObject() ? told.ToText() : ""));
}

void ChannelInfo::ReadNotchConfig() {
    if (isNotchConfigReady) return;
    const Engine::Json told = Engine::Json::TryParse(AskPhone("getPhoneBang"));
    notchConfig = {.brand = told["brand"].AsText(),
                   .isNotchScreen = told["isNotchScreen"].AsBool(),
                   .notchHeigh = told["notchHeigh"].AsInt(),
                   .screenHeigh = told["screenHeigh"].AsInt()};
    isNotchConfigReady = true;
}

void ChannelInfo::ReadVersion() {
    const std::string version = AskPhone("getVersion");
    DMDebug::Log("version=" + version);
    mVersion = version == "devel" || version == "prod" ? VERSION::V_Debug : VERSION::V_Release;
}

}
