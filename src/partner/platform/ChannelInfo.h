#pragma once

namespace Dromel {

/// Not built yet: the shop or carrier that the app came through.
class ChannelInfo {
public:
    enum class Channel : int { M_normal = 0, M_xiaomi = 3, M_vivo = 15, M_samsung = 17 };
    static void Init() {}
    static Channel MChannel() { return Channel::M_normal; }
    static int GetNativeNeedHeight() { return 0; } // of the notch, in pixels
};

}
