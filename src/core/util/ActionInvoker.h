#pragma once

#include <utility>

namespace Brenvik::ActionInvoker {

/// Calls `action` when it is set: a pointer, a `std::function` or one of the engine's callbacks and callback lists.
template <class F, class... A> void TryCallAction(const F& action, A&&... arguments) {
    if constexpr (requires { static_cast<bool>(action); }) {
        if (!action) return;
    }
    action(std::forward<A>(arguments)...);
}

}
