/*
 * Packs pixels in blocks on a worker and unpacks them on the thread that asks. The constructor
 * hands the state it shares with the worker to the pool. Unpack doesn't wait, so IsReady must have
 * returned true before it is called.
 */
#include "engine/drawing/PackedPixels.h"

#include <atomic>

#include <meshoptimizer.h>

#include "engine/base/Error.h"
#include "engine/frame/Frame.h"

namespace Engine {

constexpr size_t BytesOfPixel = 4;
constexpr size_t PixelsAtOnce = 64 * 1024; // packing takes room for as many

struct PackedPixels::Work {
    std::vector<uint8_t> pixels; // until they are packed
    std::vector<std::vector<uint8_t>> packed;
    size_t count = 0;
    std::atomic<bool> isDone = false;

    void Pack() {
        // Pixels pass as vertices: the library stores what changes from one to the next.
        std::vector<uint8_t> room(meshopt_encodeVertexBufferBound(std::min(count, PixelsAtOnce), BytesOfPixel));
        // 100,000 pixels make blocks of 65,536 and 34,464. Unpack works out the same sizes again,
        // since they aren't stored.
        for (size_t first = 0; first < count; first += PixelsAtOnce) {
            const size_t size = meshopt_encodeVertexBuffer(room.data(), room.size(), &pixels[first * BytesOfPixel],
                                                           std::min(count - first, PixelsAtOnce), BytesOfPixel);
            packed.emplace_back(room.begin(), room.begin() + static_cast<std::ptrdiff_t>(size));
        }
        // The swap gives the memory back, which clear() wouldn't do.
        std::vector<uint8_t>().swap(pixels);
        // Set last, so that whoever reads true also sees the finished blocks.
        isDone = true;
    }
};

PackedPixels::PackedPixels(std::vector<uint8_t> pixels) : work(std::make_shared<Work>()) {
    work->count = pixels.size() / BytesOfPixel;
    work->pixels = std::move(pixels);
    // The worker holds a share of the state, so this object may be destroyed while packing still
    // runs.
    Frame::RunOnPool([work = work] { work->Pack(); });
}

bool PackedPixels::IsReady() const { return work->isDone; }

std::vector<uint8_t> PackedPixels::Unpack() const {
    std::vector<uint8_t> pixels(work->count * BytesOfPixel);
    size_t first = 0;
    for (const auto& packed : work->packed) {
        if (meshopt_decodeVertexBuffer(&pixels[first * BytesOfPixel], std::min(work->count - first, PixelsAtOnce),
                                       BytesOfPixel, packed.data(), packed.size()) != 0)
            throw InvalidOperationError("packed pixels are damaged");
        first += PixelsAtOnce;
    }
    return pixels;
}

}
