#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "engine/objects/Ref.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

class PromoCreativeImageCachePool;
class PromoCreativeImageHandler;

/// Has one handler for each address, so that a picture is fetched once for all offers and shop items. Any thread may
/// use it.
class PromoCreativeImageHandlerPool {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<PromoCreativeImageCachePool> promoCreativeImageCachePool;

    /// None when there is none yet.
    std::shared_ptr<PromoCreativeImageHandler> Get(const std::string& url);
    /// Throws for a blank address or a missing handler.
    void Set(const std::string& url, std::shared_ptr<PromoCreativeImageHandler> handler);
    /// The folder of the first call for an address stays in use.
    std::shared_ptr<PromoCreativeImageHandler> GetOrCreate(const std::string& url, const std::string& cacheDirPath);

private:
    std::recursive_mutex lock;
    std::map<std::string, std::shared_ptr<PromoCreativeImageHandler>> urlHandlers;
};

}
