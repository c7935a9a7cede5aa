#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class LogType { Error, Assert, Warning, Log, Exception };

/// The engine's own log: standard error, the run's report, and whoever listens (the game's log file does).
/// May be called from any thread; listeners hear a line on the thread where it arose.
namespace Log {

using Listener = std::function<void(const std::string& message, const std::string& stack, LogType type)>;

void Write(LogType type, std::string_view message, std::string_view stack = {});
inline void Info(std::string_view message) { Write(LogType::Log, message); }
inline void Warning(std::string_view message) { Write(LogType::Warning, message); }
inline void Error(std::string_view message) { Write(LogType::Error, message); }

/// Reports the exception being handled. `where` names the callback that it ended.
void CurrentException(std::string_view where);

/// Returns a number to stop listening with.
int Listen(Listener listener);
void StopListening(int number);

/// Off: nothing goes to standard error any more. Listeners and the report still get every line.
void SetEnabled(bool enabled);

/// What the report shows: how many errors there were, and the first lines of the first of them.
struct Errors {
    int count = 0;
    std::vector<std::string> first;
};
Errors ErrorsSoFar();
void ForgetErrors();

}

/// Runs one callback of the engine: an exception ends that callback alone and reaches the log.
template <class F> bool Guarded(std::string_view where, F&& callback) {
    try {
        callback();
        return true;
    } catch (...) {
        Log::CurrentException(where);
        return false;
    }
}

}
