#pragma once

#include <string>

#include "monetisation/channel/PartnerContext.h"

namespace Dromel {

/// A sales channel, or the carrier of a SIM card. The phone names it without the "M_".
enum class MC : int {
    M_normal,
    M_meizu,
    M_baidu,
    M_xiaomi,
    M_wandoujia,
    M_tencent,
    M_360,
    M_anzhi,
    M_huawei,
    M_gionee,
    M_lenovo,
    M_letv,
    M_m4399,
    M_oppo,
    M_uc,
    M_vivo,
    M_yunos,
    M_samsung,
    M_cps,
    M_coolpad,
    M_migu,
    M_hangzhou,
    M_dmwappay,
    M_unipay,
    M_egame,
    M_mm,
    M_cdn
};

enum class VERSION : int { V_Release, V_Debug };

/// What identifies the game to the partner's services.
struct TrackSdkConfig {
    std::string single = "1";
    std::string app_id = "1";
    std::string app_key;
    std::string platform_id = "6";
    std::string channel_id = "-1";
    std::string store_name = "null";
    std::string appKey = "null";
    std::string channel = "null";
};

struct NotchConfig {
    std::string brand;
    bool isNotchScreen = false;
    int notchHeigh = 0;  // pixels
    int screenHeigh = 0; // pixels
};

/// The shop or carrier that the app came through, and what else the partner's side of the phone knows. The fields hold
/// their defaults until `Init`, and don't change after it.
class ChannelInfo : public DromelSingleton<ChannelInfo> {
public:
    VERSION mVersion = VERSION::V_Release;
    MC mChannel = MC::M_normal;
    MC mSimType = MC::M_normal;
    std::string mSimID = "-un"; // the carrier as the phone told it, if it is a known one
    TrackSdkConfig trackSdkConfig;
    NotchConfig notchConfig;

    /// Asks the phone. Later calls do nothing.
    void Init();
    std::string GetChannelName() const;
    /// The phone signs the text with a key that the game never sees.
    std::string ActivitySignature(const std::string& text) const;
    /// The height of the notch in pixels, 0 without one. It may be asked before `Init`.
    int GetNativeNeedHeight();

private:
    void ReadChannel();
    void ReadCarrier(const std::string& carrier);
    void ReadTrackSdkConfig();
    void ReadNotchConfig();
    void ReadVersion();

    bool bInit = false;
    bool isNotchConfigReady = false;
};

}
