#include "monetisation/promotions/PromoCreativeImageCachePool.h"

#include "core/util/Assert.h"
#include "monetisation/promotions/PromoCreativeImageCache.h"

namespace Brenvik::Velmora {

std::shared_ptr<PromoCreativeImageCache> PromoCreativeImageCachePool::Get(const std::string& filePath) {
    const std::lock_guard guard(lock);
    const auto found = filePathCaches.find(filePath);
    return found == filePathCaches.end() ? nullptr : found->second;
}

void PromoCreativeImageCachePool::Set(const std::string& filePath, std::shared_ptr<PromoCreativeImageCache> cache) {
    Assert::HasText(filePath, "filePath");
    Assert::NotNull(cache, "cache");
    const std::lock_guard guard(lock);
    filePathCaches[filePath] = std::move(cache);
}

std::shared_ptr<PromoCreativeImageCache> PromoCreativeImageCachePool::GetOrCreate(const std::string& filePath) {
    const std::lock_guard guard(lock);
    if (!Get(filePath)) Set(filePath, std::make_shared<PromoCreativeImageCache>(filePath));
    return Get(filePath);
}

}
