#pragma once

#include <exception>
#include <memory>
#include <string>
#include <string_view>

#include "engine/values/Format.h"

namespace Brenvik {

/// Where executors and loopers log. The application hands in its own; without one nothing is logged.
class IThreadingLogger {
public:
    virtual ~IThreadingLogger() = default;
    virtual void Verbose(std::string_view tag, const std::string& message) = 0;
    virtual void Debug(std::string_view tag, const std::string& message) = 0;
    virtual void Warning(std::string_view tag, const std::string& message) = 0;
    virtual void Exception(const std::exception_ptr& exception, const std::string& message) = 0;
};

namespace ThreadingSchema {

/// Set before the first thread starts. Called on any thread.
void SetLogger(std::shared_ptr<IThreadingLogger> logger);
IThreadingLogger* Logger();

template <class... A>
void Verbose(std::string_view tag, std::string_view message, const A&... arguments) {
    if (auto* logger = Logger()) logger->Verbose(tag, Engine::Format(message, arguments...));
}
template <class... A>
void Debug(std::string_view tag, std::string_view message, const A&... arguments) {
    if (auto* logger = Logger()) logger->Debug(tag, Engine::Format(message, arguments...));
}
template <class... A>
void Warning(std::string_view tag, std::string_view message, const A&... arguments) {
    if (auto* logger = Logger()) logger->Warning(tag, Engine::Format(message, arguments...));
}
void Exception(const std::exception_ptr& exception, const std::string& message);

}

/// A number for the calling thread, for people who read logs.
int CurrentThreadId();

}
