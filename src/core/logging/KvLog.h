#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <string>
#include <string_view>

#include "engine/values/Format.h"

namespace Brenvik {

/// The game's log: each line goes to the log file of this run and to the engine's log. May be called from any thread.
/// This build logs errors only; the levels below exist for the form of the lines.
///
///     KvLog::ErrorT("FileReaderWriter", exception, "Cannot parse JSON from file {0}", path);
class KvLog {
public:
    enum class LogLevel { Verbose, Debug, Info, Warn, Error };

    template <class... A> static void Error(std::string_view message, const A&... arguments) {
        Log(LogLevel::Error, {}, nullptr, message, {Engine::FormatArgument(arguments)...});
    }
    template <class... A> static void ErrorT(std::string_view tag, std::string_view message, const A&... arguments) {
        Log(LogLevel::Error, tag, nullptr, message, {Engine::FormatArgument(arguments)...});
    }
    template <class... A>
    static void ErrorT(std::string_view tag, const std::exception& exception, std::string_view message,
                       const A&... arguments) {
        Log(LogLevel::Error, tag, &exception, message, {Engine::FormatArgument(arguments)...});
    }

    static constexpr bool DebugEnabled = false, InfoEnabled = false;

    /// Lines of the calling thread carry the frame number from now on.
    static void SetMainThread();
    static int CurrentThreadId();

    // Set before other threads log.
    inline static LogLevel level = LogLevel::Verbose;                 // the lowest that is written
    inline static std::function<std::string()> customLogDataCallback; // its text goes into every line
    inline static bool includeStackTraceInFileLog = false;            // for every line, not only for errors

    static constexpr int MaxConsoleLogLength = 5120; // characters

private:
    static void Log(LogLevel level, std::string_view tag, const std::exception* exception, std::string_view format,
                    std::initializer_list<Engine::FormatArgument> arguments);

    inline static std::atomic<int> mainThreadId = -1;
};

}
