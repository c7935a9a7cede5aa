#pragma once

#include <string_view>
#include <type_traits>

#include "engine/objects/Ref.h"
#include "engine/values/Format.h"

/// Checks of arguments and state. The message is formatted only when a check fails.
namespace Brenvik::Assert {

[[noreturn]] void ThrowArgument(std::string_view message, std::span<const Engine::FormatArgument> arguments);
[[noreturn]] void ThrowState(std::string_view message, std::span<const Engine::FormatArgument> arguments);
[[noreturn]] void ThrowNull(std::string_view name, std::string_view message,
                            std::span<const Engine::FormatArgument> arguments);

/// Throws ArgumentError.
template <class... A> void IsTrue(bool expression, std::string_view message, const A&... arguments) {
    if (!expression) ThrowArgument(message, std::initializer_list<Engine::FormatArgument>{arguments...});
}

/// Throws InvalidOperationError.
template <class... A> void State(bool expression, std::string_view message, const A&... arguments) {
    if (!expression) ThrowState(message, std::initializer_list<Engine::FormatArgument>{arguments...});
}

/// Takes whatever can be none: pointers, references, callbacks. Throws ArgumentNullError.
template <class T, class... A>
void NotNull(const T& argument, std::string_view name, std::string_view message, const A&... arguments) {
    if (!argument) ThrowNull(name, message, std::initializer_list<Engine::FormatArgument>{arguments...});
}
template <class T> void NotNull(const T& argument, std::string_view name) {
    constexpr bool isReference = std::is_base_of_v<Engine::AnyRef, T>;
    NotNull(argument, name,
            isReference ? "Engine object '{0}' must not be destroyed" : "Argument '{0}' must not be null", name);
}

/// Throws ArgumentNullError for a text that is empty or blank.
void HasText(std::string_view argument, std::string_view name);

}
