#pragma once

#include <string>

namespace Brenvik {

class MainExecutor;

/// Wires the loggers of the common libraries, once at the start, and reports the first unhandled error to the phone.
class CommonSchemaResolver {
public:
    /// On the main thread.
    static void SetupAll();

    /// Reports run there. Until it is set, and once it is gone, they are dropped.
    static void SetMainExecutor(MainExecutor* executor);

private:
    static void SetupKvLogs();
    static void SetupThreading();
    static void SetupBigQuery();
    static void DispatchExceptionSafely(const std::string& logText, const std::string& stackTrace);
};

}
