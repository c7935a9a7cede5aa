#include "ui_toolkit/web/WebCache.h"

#include <set>

namespace Brenvik {

using namespace Engine;

void WebCache::Init(int limit) {
    actionLimit = limit;
    objects.clear();
    held.clear();
}

void WebCache::LateUpdate() {
    std::erase_if(held, [](const auto& object) { return object.expired(); });
    int downloads = 0;
    std::shared_ptr<CachedObject> next;
    for (const auto& each : held) {
        const auto object = each.lock();
        object->Collect();
        if (object->IsDownloading()) ++downloads;
        if (object->CanStart() && (!next || object->wait.Failures() < next->wait.Failures())) next = object;
    }
    if (next && downloads < actionLimit) next->Start();
}

void WebCache::DeleteUnused() {
    std::set<std::string> folders, used;
    for (const auto& [place, object] : objects) {
        folders.insert(place.first);
        used.insert(CachedObject::PathOf(place.second, place.first));
    }
    for (const std::string& folder : folders)
        for (const std::string& name : Files::List(folder)) {
            const std::string path = Files::PathTo(folder) + "/" + name;
            if (!used.contains(path) && CachedObject::IsOldFile(path)) Files::Delete(path);
        }
}

}
