#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/values/Format.h"

namespace Pentaro::Orrin::Internal {

/// The sequencer's own log. The game switches it off; its lines matter to whoever lowers the level or listens.
class OrrinLog {
public:
    enum class ELogLevel : int { VERBOSE, DEBUG, INFO, WARN, ERROR, NONE };
    using LogDelegate = std::function<std::string(const std::string& message, ELogLevel level)>;

    inline static ELogLevel Level = ELogLevel::VERBOSE;
    inline static LogDelegate LogCallback; // takes every line instead of the game's log

    template <class... A> static void Error(std::string_view message, const A&... arguments) {
        Log(ELogLevel::ERROR, {}, message, {Engine::FormatArgument(arguments)...});
    }
    template <class... A> static void ErrorT(std::string_view tag, std::string_view message, const A&... arguments) {
        Log(ELogLevel::ERROR, tag, message, {Engine::FormatArgument(arguments)...});
    }

private:
    static void Log(ELogLevel level, std::string_view tag, std::string_view format,
                    std::initializer_list<Engine::FormatArgument> arguments);
};

}
