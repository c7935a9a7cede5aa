#include "core/logging/CommonSchemaResolver.h"

#include "core/analytics/BigQueryLogger.h"
#include "core/logging/CommonThreadingLogger.h"
#include "core/logging/ExceptionHandler.h"
#include "core/logging/KvLog.h"
#include "core/platform/AppPlugin.h"
#include "core/threading/MainExecutor.h"

namespace Brenvik {

using namespace Engine;

namespace {

Ref<MainExecutor> exceptionReportExecutor;

constexpr int BigQueryErrorLevel = 3;

}

void CommonSchemaResolver::SetMainExecutor(MainExecutor* executor) { exceptionReportExecutor = executor; }

void CommonSchemaResolver::SetupAll() {
    SetupKvLogs();
    SetupThreading();
    SetupBigQuery();
}

void CommonSchemaResolver::SetupKvLogs() {
    KvLog::SetMainThread();
    ExceptionHandler::onDispatchException.Add(&DispatchExceptionSafely);
    ExceptionHandler::Register();
}

void CommonSchemaResolver::SetupThreading() {
    static CommonThreadingLogger logger;
    ThreadingSchema::logger = &logger;
}

void CommonSchemaResolver::SetupBigQuery() {
    BigQueryLogger::SetLogger([](int level, std::string_view tag, const std::string& message) {
        if (level == BigQueryErrorLevel) KvLog::ErrorT(tag, message);
    });
}

void CommonSchemaResolver::DispatchExceptionSafely(const std::string& logText, const std::string& stackTrace) {
    if (MainExecutor* executor = exceptionReportExecutor.Get())
        executor->RunOnMainThread([=] { AppPlugin::DispatchException(logText, stackTrace); });
}

}
