/*
 * Shares picture handlers by address through one locked map. `GetOrCreate` builds on `Get` and
 * `Set`, and callers receive shared pointers, so a handler that `Set` replaces lives on for those
 * who still hold it.
 */
#include "monetisation/promotions/PromoCreativeImageHandlerPool.h"

#include "core/util/Assert.h"
#include "monetisation/promotions/PromoCreativeImageHandler.h"

namespace Brenvik::Velmora {

std::shared_ptr<PromoCreativeImageHandler> PromoCreativeImageHandlerPool::Get(const std::string& url) {
    const std::lock_guard guard(lock);
    const auto found = urlHandlers.find(url);
    return found == urlHandlers.end() ? nullptr : found->second;
}

void PromoCreativeImageHandlerPool::Set(const std::string& url, std::shared_ptr<PromoCreativeImageHandler> handler) {
    Assert::HasText(url, "url");
    Assert::NotNull(handler, "handler");
    const std::lock_guard guard(lock);
    urlHandlers[url] = std::move(handler);
}

std::shared_ptr<PromoCreativeImageHandler> PromoCreativeImageHandlerPool::GetOrCreate(const std::string& url,
                                                                                      const std::string& cacheDirPath) {
    // Held over the check and the insertion, so two threads can't both create a handler for one
    // address. `Get` and `Set` lock again on the same thread, which needs the recursive mutex.
    const std::lock_guard guard(lock);
    if (!Get(url))
        Set(url, std::make_shared<PromoCreativeImageHandler>(*mainExecutor, *promoCreativeImageCachePool, cacheDirPath,
                                                             url));
    return Get(url);
}

}
