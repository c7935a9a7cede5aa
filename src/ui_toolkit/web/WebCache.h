#pragma once

#include <map>

#include "ui_toolkit/web/CachedObject.h"

namespace Brenvik {

/// The files of one kind that come from the network: one object for each that somebody holds, and the downloads of
/// those that aren't here yet.
class WebCache {
public:
    /// Begins anew. So many download at a time.
    void Init(int limit);
    /// The object of an address whose file is kept in that folder.
    template <class T> std::shared_ptr<T> Get(const std::string& address, const std::string& folder) {
        std::weak_ptr<CachedObject>& known = objects[{folder, address}];
        if (const auto held = known.lock()) return std::static_pointer_cast<T>(held);
        const auto fresh = std::make_shared<T>(address, folder);
        known = fresh;
        held.push_back(fresh);
        return fresh;
    }
    /// Each frame: goes on with the downloads.
    void LateUpdate();
    /// Deletes the files that are old and that nobody has asked for since the start.
    void DeleteUnused();

private:
    std::map<std::pair<std::string, std::string>, std::weak_ptr<CachedObject>> objects; // by folder and address
    std::vector<std::weak_ptr<CachedObject>> held;
    int actionLimit = 3;
};

}
