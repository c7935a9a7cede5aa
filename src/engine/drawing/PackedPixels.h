#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

/// Pixels that nobody looks at for now. A worker packs them to a tenth of their size or less, and they are back within
/// a millisecond or two.
class PackedPixels {
public:
    /// Four bytes a pixel.
    explicit PackedPixels(std::vector<uint8_t> pixels);

    bool IsReady() const; // the worker is done
    std::vector<uint8_t> Unpack() const;

private:
    struct Work;
    std::shared_ptr<Work> work; // with the worker
};

}
