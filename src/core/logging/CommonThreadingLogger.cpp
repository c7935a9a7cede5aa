#include "core/logging/CommonThreadingLogger.h"

#include "engine/base/Log.h"
#include "engine/base/Trace.h"

namespace Brenvik {

void CommonThreadingLogger::Exception(const std::exception_ptr& exception, const std::string& message) {
    try {
        std::rethrow_exception(exception);
    } catch (...) {
        // The engine's log passes it on to the ExceptionHandler, and counts it among the errors of the run.
        Engine::Log::Write(Engine::LogType::Exception, Engine::DescribeCurrentException() + ": " + message,
                           Engine::StackTrace());
    }
}

}
