#include "core/logging/KvLog.h"

#include <execinfo.h>
#include <unistd.h>

#include "core/logging/FileLogger.h"
#include "core/util/BuildConfig.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

namespace {

constexpr std::string_view LevelNames[] = {"VERBOSE ", "DEBUG   ", "INFO    ", "WARN    ", "ERROR   "};

/// Cuts after so many characters, never inside one.
void CutToCharacters(std::string& text, int most) {
    if (text.size() <= static_cast<size_t>(most)) return;
    int count = 0;
    for (size_t i = 0; i < text.size(); ++i)
        if ((text[i] & 0xC0) != 0x80 && count++ == most) return text.resize(i);
}

/// Names and lines cost 70 MB and a standstill, and a failed purchase is an error too. So the release flavour writes
/// addresses, which addr2line turns into both.
std::string CallsThatLedHere() {
    if (!BuildConfig::IsRelease()) return StackTrace();
    std::array<void*, 32> places;
    const int count = backtrace(places.data(), static_cast<int>(places.size()));
    const std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(places.data(), count), std::free);
    std::string text;
    for (int i = 0; names && i < count; ++i) text.append(i == 0 ? "  at " : "\n  at ").append(names.get()[i]);
    return text;
}

}

void KvLog::SetMainThread() { mainThreadId = CurrentThreadId(); }

int KvLog::CurrentThreadId() {
    static thread_local const int id = gettid();
    return id;
}

void KvLog::Log(LogLevel level, std::string_view tag, const std::exception* exception, std::string_view format,
                std::initializer_list<FormatArgument> arguments) {
    if (level < KvLog::level) return;
    int thread = CurrentThreadId();

    std::string line;
    line.reserve(512);
    line += LevelNames[static_cast<int>(level)];
    line += Clock::LocalNow().ToText("yyyy-MM-dd HH:mm:ss.fff");
    line += " (t" + std::to_string(thread);
    if (thread == mainThreadId) line += " f" + std::to_string(Clock::FrameCount());
    if (customLogDataCallback)
        if (std::string data = customLogDataCallback(); !data.empty()) line += " " + data;
    line += ") -- ";
    if (!tag.empty()) line.append("#").append(tag).append(" -- ");
    line += Format(format, arguments);
    if (exception) {
        line += " <" + Describe(*exception);
        if (auto* error = dynamic_cast<const Engine::Error*>(exception)) line += "\n" + error->trace.Text();
        line += ">";
    }

    bool traced = level == LogLevel::Error || includeStackTraceInFileLog;
    FileLogger::Log(traced ? line + "\n" + CallsThatLedHere() : line);

    CutToCharacters(line, MaxConsoleLogLength);
    Engine::Log::Write(level == LogLevel::Error  ? LogType::Error
                       : level == LogLevel::Warn ? LogType::Warning
                                                 : LogType::Log,
                       line);
}

}
