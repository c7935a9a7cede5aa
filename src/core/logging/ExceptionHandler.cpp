#include "core/logging/ExceptionHandler.h"

#include <atomic>

#include "core/logging/KvLog.h"

namespace Brenvik {

using namespace Engine;

ExceptionHandler::DispatchEvent ExceptionHandler::onDispatchException;

void ExceptionHandler::DispatchEvent::Add(Handler handler) {
    std::lock_guard guard(lock);
    handlers.push_back(std::move(handler));
}

void ExceptionHandler::DispatchEvent::Remove(const Handler& handler) {
    std::lock_guard guard(lock);
    if (auto found = std::find(handlers.begin(), handlers.end(), handler); found != handlers.end())
        handlers.erase(found);
}

void ExceptionHandler::DispatchEvent::operator()(const std::string& logText, const std::string& stackTrace) const {
    std::unique_lock guard(lock);
    auto snapshot = handlers;
    guard.unlock();
    for (auto& handler : snapshot) handler(logText, stackTrace);
}

void ExceptionHandler::Register() { Engine::Log::Listen(&HandleLog); }

void ExceptionHandler::HandleLog(const std::string& logText, const std::string& stackTrace, LogType type) {
    if (type != LogType::Exception && type != LogType::Assert) return;
    static std::atomic_flag isExceptionAlreadyDispatched;
    if (isExceptionAlreadyDispatched.test_and_set()) return;
    KvLog::Error("{0} with message: '{1}' and stack trace: <{2}>", type == LogType::Exception ? "Exception" : "Assert",
                 logText, stackTrace);
    onDispatchException(logText, stackTrace);
}

}
