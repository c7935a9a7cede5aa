#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine {

class Canvas;
class FadeGroup;
class Graphic;
class Mask;
class Rectangle;

/// What stands in a root canvas, in the order of drawing. It is found out anew only when the tree has changed.
class CanvasContent {
public:
    struct Item {
        Rectangle* rectangle = nullptr;
        // Each may be none.
        Graphic* graphic = nullptr;
        FadeGroup* fade = nullptr;
        Mask* mask = nullptr;
        Canvas* canvas = nullptr; // one inside the root
        size_t end = 0;           // behind the last item below this one
    };

    const std::vector<Item>& Of(const Canvas& root);

    /// An object of the interface came, went or has another place in the order.
    static void Changed() { ++version; }
    static uint64_t Version() { return version; }

private:
    void Collect(Rectangle& rectangle, const Canvas* root);
    std::vector<Item> items;
    uint64_t collectedAt = 0;
    static inline uint64_t version = 1;
};

}
