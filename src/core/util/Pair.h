/*
 * Holds two values, value-initialised unless set, and formats them as one text.
 */
#pragma once

#include "engine/values/Format.h"

namespace Brenvik {

template <class TFirst, class TSecond> struct Pair {
    TFirst first{};
    TSecond second{};

    std::string ToText() const { return Engine::Format("[Pair: First={0}, Second={1}]", first, second); }
};

}
