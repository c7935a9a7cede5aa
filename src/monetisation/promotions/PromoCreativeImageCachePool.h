#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace Brenvik::Velmora {

class PromoCreativeImageCache;

/// Has one cache object for each file, so that one lock guards it. Any thread may use it.
class PromoCreativeImageCachePool {
public:
    /// None when there is none yet.
    std::shared_ptr<PromoCreativeImageCache> Get(const std::string& filePath);
    /// Throws for a blank path or a missing cache.
    void Set(const std::string& filePath, std::shared_ptr<PromoCreativeImageCache> cache);
    std::shared_ptr<PromoCreativeImageCache> GetOrCreate(const std::string& filePath);

private:
    std::recursive_mutex lock;
    std::map<std::string, std::shared_ptr<PromoCreativeImageCache>> filePathCaches;
};

}
