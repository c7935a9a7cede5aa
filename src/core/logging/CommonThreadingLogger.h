#pragma once

#include "core/threading/ThreadingSchema.h"

namespace Brenvik {

/// Reports what ends a background thread as an unhandled exception. Everything else is dropped.
class CommonThreadingLogger : public IThreadingLogger {
public:
    bool LogsDetails() const override { return false; }
    void Verbose(std::string_view, const std::string&) override {}
    void Debug(std::string_view, const std::string&) override {}
    void Warning(std::string_view, const std::string&) override {}
    void Exception(const std::exception_ptr& exception, const std::string& message) override;
};

}
