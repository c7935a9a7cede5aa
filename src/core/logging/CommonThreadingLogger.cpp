#include "core/logging/CommonThreadingLogger.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace Brenvik {

using namespace Engine;

void CommonThreadingLogger::Exception(const std::exception_ptr& exception, const std::string& message) {
    // The engine's log passes it on to the ExceptionHandler, and counts it among the errors of the run.
    auto write = [&](const std::string& stackTrace) {
        Log::Write(LogType::Exception, DescribeCurrentException() + ": " + message, stackTrace);
    };
    try {
        std::rethrow_exception(exception);
    } catch (const Error& error) {
        write(error.trace.Text());
    } catch (...) {
        write({});
    }
}

}
