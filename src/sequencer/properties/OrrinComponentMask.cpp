#include "sequencer/properties/OrrinComponentMask.h"

namespace Pentaro::Orrin {

using namespace Engine;

template <class T> T KeepComponents(T animated, const T& current, const OrrinApplyValues& apply) {
    const bool applied[]{apply.first, apply.second, apply.third, apply.fourth};
    for (int i = 0; i < animated.length(); ++i)
        if (!applied[i]) animated[i] = current[i];
    return animated;
}
template Vector2 KeepComponents(Vector2, const Vector2&, const OrrinApplyValues&);
template Vector3 KeepComponents(Vector3, const Vector3&, const OrrinApplyValues&);
template Vector4 KeepComponents(Vector4, const Vector4&, const OrrinApplyValues&);
template Rotation KeepComponents(Rotation, const Rotation&, const OrrinApplyValues&);

template <> Colour KeepComponents(Colour animated, const Colour& current, const OrrinApplyValues& apply) {
    return {apply.first ? animated.r : current.r, apply.second ? animated.g : current.g,
            apply.third ? animated.b : current.b, apply.fourth ? animated.a : current.a};
}

template <> Rect KeepComponents(Rect animated, const Rect& current, const OrrinApplyValues& apply) {
    if (!apply.first) {
        animated.width = animated.x + animated.width - current.x;
        animated.x = current.x;
    }
    if (!apply.second) {
        animated.height = animated.y + animated.height - current.y;
        animated.y = current.y;
    }
    if (!apply.third) animated.width = current.width;
    if (!apply.fourth) animated.height = current.height;
    return animated;
}

}
