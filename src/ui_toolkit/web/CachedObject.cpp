#include "ui_toolkit/web/CachedObject.h"

#include <map>

#include "core/util/BuildConfig.h"
#include "core/util/CryptoUtils.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

CachedObject::CachedObject(const std::string& cacheFolder, std::string address)
    : url(std::move(address)), encryptedUrl(CryptoUtils::Sha1(url)), cacheFilePath(cacheFolder + "/" + encryptedUrl),
      cacheExpiry(BuildConfig::IsDevel() ? TimeSpan::FromMinutes(2) : TimeSpan::FromDays(7)) {}

void CachedObject::InitWWW() {
    // Offline this comes twice a second, also in a run. All share one failed request, so that nothing is allocated.
    if (Http::Reachability() == 0 && !url.starts_with("content:")) {
        static const auto failed = HttpRequest::Start({.address = "https://" + std::string(Http::ReservedHost)});
        www = failed;
        return;
    }
    www = HttpRequest::Start({.address = url, .largestAnswer = LargestFile, .lowPriority = true});
}

bool CachedObject::HasExpired() const {
    if (cacheExpiry.ticks == 0) return false;
    const auto written = Files::WrittenAt(cacheFilePath);
    return written && Clock::UtcNow() > *written + cacheExpiry;
}

void CachedObject::Delete() const { Files::Delete(cacheFilePath); }

Asset* CachedObject::KeepFirst(std::unique_ptr<Asset> asset) const {
    static auto& kept = *new std::map<std::pair<std::string, size_t>, std::unique_ptr<Asset>>;
    const std::string_view file(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    // The path tells the address, and whether it is a picture or a mesh.
    std::unique_ptr<Asset>& first = kept[{cacheFilePath, std::hash<std::string_view>()(file)}];
    if (!first) first = std::move(asset);
    return first.get();
}

}
