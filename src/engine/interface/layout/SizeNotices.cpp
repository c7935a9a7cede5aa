/*
 * Collects rectangles whose size has changed and later tells the listeners among their components,
 * once per rectangle and `Send`.
 */
#include "engine/interface/layout/SizeNotices.h"

#include "engine/base/Log.h"
#include "engine/interface/Rectangle.h"

namespace Engine {
namespace {

std::vector<Ref<Rectangle>>& Resized() {
    static auto& list = *new std::vector<Ref<Rectangle>>;
    return list;
}

}

void SizeNotices::Add(const Rectangle& rectangle) {
    Ref<Rectangle> resized(&rectangle);
    // Only catches repeats in a row; `Send` removes the others.
    if (Resized().empty() || !Resized().back().SamePlace(resized)) Resized().push_back(resized);
}

void SizeNotices::Send() {
    static auto& now = *new std::vector<Ref<Rectangle>>; // both keep their memory
    now.clear();
    // Changes made by listeners land in the emptied list and wait for the next `Send`.
    now.swap(Resized());
    // Must come before the sorting, which reads through each reference.
    std::erase_if(now, [](const auto& rectangle) { return !rectangle; });
    std::sort(now.begin(), now.end(), [](const auto& a, const auto& b) { return a->InstanceId() < b->InstanceId(); });
    now.erase(std::unique(now.begin(), now.end()), now.end());
    for (size_t i = 0; i < now.size(); ++i) {
        if (!now[i] || !now[i]->GetObject().ActiveInTree()) continue;
        auto& components = now[i]->GetObject().Components();
        // A listener may destroy the rectangle, so the reference is tested before each component.
        for (size_t k = 0; now[i] && k < components.size(); ++k)
            if (auto* listener = dynamic_cast<SizeListener*>(components[k].get()); listener && components[k]->Enabled())
                Guarded("size notice", [&] { listener->WhenSizeChanged(); });
    }
}

}
