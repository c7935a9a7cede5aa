/*
 * Gives the area a mask cuts to: its rectangle less the padding, with width and height stopped at
 * 0.
 */
#include "engine/interface/Mask.h"

#include "engine/interface/Rectangle.h"

namespace Engine {

Rect Mask::GetRect() const {
    const Rect whole = static_cast<const Rectangle&>(GetTransform()).GetRect();
    return {whole.x + padding.x, whole.y + padding.y, std::max(whole.width - padding.x - padding.z, 0.0f),
            std::max(whole.height - padding.y - padding.w, 0.0f)};
}

}
