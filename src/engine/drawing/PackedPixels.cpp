#include "engine/drawing/PackedPixels.h"

#include <atomic>

#include <meshoptimizer.h>

#include "engine/base/Error.h"
#include "engine/frame/Frame.h"

namespace Engine {

constexpr size_t BytesOfPixel = 4;

struct PackedPixels::Work {
    std::vector<uint8_t> pixels; // until they are packed
    std::vector<uint8_t> packed;
    size_t count = 0;
    std::atomic<bool> isDone = false;

    void Pack() {
        // Pixels pass as vertices: the library stores what changes from one to the next.
        std::vector<uint8_t> room(meshopt_encodeVertexBufferBound(count, BytesOfPixel));
        const size_t size = meshopt_encodeVertexBuffer(room.data(), room.size(), pixels.data(), count, BytesOfPixel);
        packed.assign(room.begin(), room.begin() + static_cast<std::ptrdiff_t>(size));
        std::vector<uint8_t>().swap(pixels);
        isDone = true;
    }
};

PackedPixels::PackedPixels(std::vector<uint8_t> pixels) : work(std::make_shared<Work>()) {
    work->count = pixels.size() / BytesOfPixel;
    work->pixels = std::move(pixels);
    Frame::RunOnPool([work = work] { work->Pack(); });
}

bool PackedPixels::IsReady() const { return work->isDone; }

std::vector<uint8_t> PackedPixels::Unpack() const {
    std::vector<uint8_t> pixels(work->count * BytesOfPixel);
    if (meshopt_decodeVertexBuffer(pixels.data(), work->count, BytesOfPixel, work->packed.data(),
                                   work->packed.size()) != 0)
        throw InvalidOperationError("packed pixels are damaged");
    return pixels;
}

}
