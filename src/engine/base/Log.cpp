#include "engine/base/Log.h"

#include <cstdio>
#include <exception>
#include <mutex>

#include "engine/base/Error.h"

namespace Engine::Log {
namespace {

constexpr size_t ErrorsShown = 10;

struct LogState {
    std::mutex mutex;
    std::map<int, std::shared_ptr<const Listener>> listeners;
    int lastNumber = 0;
    bool enabled = true;
    Errors errors;
};

LogState& TheLog() {
    static LogState& state = *new LogState; // the last objects of the program may still log
    return state;
}

const char* NameOf(LogType type) {
    switch (type) {
    case LogType::Error:
        return "error: ";
    case LogType::Assert:
        return "failed assertion: ";
    case LogType::Warning:
        return "warning: ";
    case LogType::Exception:
        return "exception: ";
    case LogType::Log:
        break;
    }
    return "";
}

// What a listener logs reaches no listener: it would never end.
thread_local bool listening = false;

void Tell(LogType type, const std::string& text, const std::string& stack, bool showStack) {
    std::vector<std::shared_ptr<const Listener>> listeners;
    {
        LogState& state = TheLog();
        std::lock_guard lock(state.mutex);
        if (state.enabled) {
            std::string line = NameOf(type) + text + "\n" + (showStack && !stack.empty() ? stack + "\n" : "");
            std::fwrite(line.data(), 1, line.size(), stderr);
        }
        if (type == LogType::Error || type == LogType::Assert || type == LogType::Exception) {
            ++state.errors.count;
            if (state.errors.first.size() < ErrorsShown) state.errors.first.push_back(text.substr(0, text.find('\n')));
        }
        if (!listening)
            for (auto& [number, listener] : state.listeners) listeners.push_back(listener);
    }
    for (auto& listener : listeners) {
        listening = true;
        try {
            (*listener)(text, stack, type);
        } catch (...) {
            CurrentException("a listener of the log");
        }
        listening = false;
    }
}

}

void Write(LogType type, std::string_view message, std::string_view stack) {
    Tell(type, std::string(message), std::string(stack), true);
}

void CurrentException(std::string_view where) {
    std::string stack = where.empty() ? "" : "  in " + std::string(where);
    LogType type = LogType::Exception;
    try {
        throw;
    } catch (const ContentError& error) { // says by itself where the mistake is
        return Tell(type, error.what(), stack + "\n" + error.trace.Text(), false);
    } catch (const Engine::Error& error) {
        if (dynamic_cast<const AssertionError*>(&error)) type = LogType::Assert;
        stack += "\n" + error.trace.Text();
    } catch (...) {
    }
    Write(type, DescribeCurrentException(), stack);
}

int Listen(Listener listener) {
    LogState& state = TheLog();
    std::lock_guard lock(state.mutex);
    state.listeners[++state.lastNumber] = std::make_shared<const Listener>(std::move(listener));
    return state.lastNumber;
}

void StopListening(int number) {
    LogState& state = TheLog();
    std::lock_guard lock(state.mutex);
    state.listeners.erase(number);
}

void SetEnabled(bool enabled) {
    LogState& state = TheLog();
    std::lock_guard lock(state.mutex);
    state.enabled = enabled;
}

Errors ErrorsSoFar() {
    LogState& state = TheLog();
    std::lock_guard lock(state.mutex);
    return state.errors;
}

void ForgetErrors() {
    LogState& state = TheLog();
    std::lock_guard lock(state.mutex);
    state.errors = {};
}

}
