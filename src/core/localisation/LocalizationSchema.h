#pragma once

#include <string>
#include <string_view>

namespace Brenvik {

class ILocalizationLogger {
public:
    virtual ~ILocalizationLogger() = default;
    virtual void Verbose(std::string_view tag, const std::string& message) = 0;
    virtual void Debug(std::string_view tag, const std::string& message) = 0;
    virtual void Warning(std::string_view tag, const std::string& message) = 0;
};

/// Set a logger to hear of missing texts and changes of language; without one nothing is written.
class LocalizationSchema {
public:
    static inline ILocalizationLogger* logger = nullptr;

    static void Verbose(std::string_view tag, const std::string& message) {
        if (logger) logger->Verbose(tag, message);
    }
    static void Debug(std::string_view tag, const std::string& message) {
        if (logger) logger->Debug(tag, message);
    }
    static void Warning(std::string_view tag, const std::string& message) {
        if (logger) logger->Warning(tag, message);
    }
};

}
