#pragma once

#include <optional>

namespace Brenvik {

/// Where the app was installed from.
enum class StoreGroup : int {
    None,
    AppStore,
    GooglePlay,
    WindowsStore,
    Flexion,
    China,
    Amazon,
    Zavavo,
    Samsung,
    Dodirire,
    GlobalHuawei,
    AppStoreCN
};

/// Screens and managers switch what differs between stores by it.
class BuildStore {
public:
    /// Asked once; a store that isn't known counts as Google Play.
    static StoreGroup Group();
    static inline std::optional<StoreGroup> cachedGroup;
};

}
