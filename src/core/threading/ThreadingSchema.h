#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/values/Format.h"

namespace Brenvik {

class IThreadingLogger {
public:
    virtual ~IThreadingLogger() = default;
    /// False when it drops verbose and debug lines, which then are not even formatted.
    virtual bool LogsDetails() const { return true; }
    virtual void Verbose(std::string_view tag, const std::string& message) = 0;
    virtual void Debug(std::string_view tag, const std::string& message) = 0;
    virtual void Warning(std::string_view tag, const std::string& message) = 0;
    virtual void Exception(const std::exception_ptr& exception, const std::string& message) = 0;
};

/// Where executors and loopers log, on any thread. Without a logger nothing is written.
class ThreadingSchema {
public:
    static inline IThreadingLogger* logger = nullptr; // set before the first thread starts

    template <class... A> static void Verbose(std::string_view tag, std::string_view message, const A&... arguments) {
        if (logger && logger->LogsDetails()) logger->Verbose(tag, Engine::Format(message, arguments...));
    }
    template <class... A> static void Debug(std::string_view tag, std::string_view message, const A&... arguments) {
        if (logger && logger->LogsDetails()) logger->Debug(tag, Engine::Format(message, arguments...));
    }
    template <class... A> static void Warning(std::string_view tag, std::string_view message, const A&... arguments) {
        if (logger) logger->Warning(tag, Engine::Format(message, arguments...));
    }
    static void Exception(const std::exception_ptr& exception, const std::string& message) {
        if (logger) logger->Exception(exception, message);
    }
};

}
