#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/storage/Files.h"

namespace Brenvik::Velmora {

/// The file of a picture, shared by all who show it.
using ImageBytes = std::shared_ptr<const Engine::Bytes>;

/// The stored copy of one picture. Any thread may use it; reads and writes never overlap.
class PromoCreativeImageCache {
public:
    explicit PromoCreativeImageCache(std::string filePath);

    /// None when there is no file, or no room for it. Throws when there is one that can't be read.
    ImageBytes ReadData();
    /// Replaces the file, and makes its folder if need be. Throws when it can't.
    void WriteData(const Engine::Bytes& data);

private:
    std::string filePath;
    std::mutex lock;
};

}
