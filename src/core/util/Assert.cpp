/*
 * Holds the throwing half of the checks. The header's templates test the condition and call in
 * here only when it fails, so the message is formatted just then.
 */
#include "core/util/Assert.h"

namespace Brenvik::Assert {

void ThrowArgument(std::string_view message, std::span<const Engine::FormatArgument> arguments) {
    throw Engine::ArgumentError(Engine::Format(message, arguments));
}

void ThrowState(std::string_view message, std::span<const Engine::FormatArgument> arguments) {
    throw Engine::InvalidOperationError(Engine::Format(message, arguments));
}

void ThrowNull(std::string_view name, std::string_view message, std::span<const Engine::FormatArgument> arguments) {
    throw Engine::ArgumentNullError(std::string(name), Engine::Format(message, arguments));
}

void HasText(std::string_view argument, std::string_view name) {
    // NotNull receives a bool here, false for a blank text; the name goes both into the error and
    // into {0}.
    NotNull(!Engine::IsBlank(argument), name, "Argument '{0}' must not be null or resolve to an empty string", name);
}

}
