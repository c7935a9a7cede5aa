#pragma once

#include <mutex>
#include <string>

#include "engine/base/Log.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik {

/// Watches the engine's log for the first exception or failed assertion of the process, and reports that one.
class ExceptionHandler {
public:
    /// Takes the message and its stack trace. Handlers may come and go on any thread.
    class DispatchEvent {
    public:
        using Handler = Engine::Callback<const std::string&, const std::string&>;
        void Add(Handler handler);
        void Remove(const Handler& handler);
        void operator()(const std::string& logText, const std::string& stackTrace) const;

    private:
        mutable std::mutex lock;
        std::vector<Handler> handlers;
    };
    static DispatchEvent onDispatchException;

    static void Register();
    static void HandleLog(const std::string& logText, const std::string& stackTrace, Engine::LogType type);
};

}
