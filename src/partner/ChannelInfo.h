#pragma once

namespace Dromel {

/// Not built yet: the shop or carrier that the app came through.
class ChannelInfo {
public:
    static int GetNativeNeedHeight() { return 0; } // of the notch, in pixels
};

}
