#pragma once

#include "engine/interface/Image.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// Shows whole numbers with pictures of digits.
class BaseImageTextController : public Engine::Component {
public:
    using Images = Engine::List<Engine::Ref<Engine::Image>>; // the most significant first

    Engine::List<Engine::Ref<Engine::Sprite>> digitSprites;     // 0 to 9
    Engine::List<Engine::Ref<Engine::Sprite>> shortenerSprites; // thousands, millions
    bool showLeadingZeros = false;

    /// Answers how many digits are shown: the lowest ones, if there are too few images. A negative value shows none.
    int SetDigitsForValue(const Images& digits, int64_t value);

    static void Register();
};

}
