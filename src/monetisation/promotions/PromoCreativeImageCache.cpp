#include "monetisation/promotions/PromoCreativeImageCache.h"

#include "core/rest/Download.h"
#include "core/util/Assert.h"

namespace Brenvik::Velmora {

PromoCreativeImageCache::PromoCreativeImageCache(std::string path) : filePath(std::move(path)) {
    Assert::HasText(filePath, "filePath");
}

ImageBytes PromoCreativeImageCache::ReadData() {
    const std::lock_guard guard(lock);
    if (!Engine::Files::Exists(filePath)) return nullptr;
    std::optional<Engine::Bytes> data = Engine::Files::ReadBytes(filePath);
    Assert::State(data.has_value(), "Can't read {0}", filePath);
    return HoldDownload(std::move(*data));
}

void PromoCreativeImageCache::WriteData(const Engine::Bytes& data) {
    const std::lock_guard guard(lock);
    Assert::State(Engine::Files::Write(filePath, data), "Can't write {0}", filePath);
}

}
