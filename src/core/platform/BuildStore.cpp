#include "core/platform/BuildStore.h"

#include "core/platform/AndroidPluginManager.h"

namespace Brenvik {

namespace {

StoreGroup ParseStoreGroup(std::string_view name) {
    constexpr std::pair<std::string_view, StoreGroup> known[] = {
        {"amazon", StoreGroup::Amazon},      {"zavavo", StoreGroup::Zavavo},     {"samsung", StoreGroup::Samsung},
        {"chinageneral", StoreGroup::China}, {"dodirire", StoreGroup::Dodirire}, {"ghuawei", StoreGroup::GlobalHuawei},
    };
    for (auto& [text, group] : known)
        if (name == text) return group;
    return StoreGroup::GooglePlay;
}

}

StoreGroup BuildStore::Group() {
    if (!cachedGroup)
        cachedGroup = ParseStoreGroup(AndroidPluginManager::Instance().ActivityCall<std::string>("getStoreGroup"));
    return *cachedGroup;
}

}
