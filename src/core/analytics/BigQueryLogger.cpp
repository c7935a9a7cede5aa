/*
 * Passes analytics log lines to one sink shared by the whole process.
 */
#include "core/analytics/BigQueryLogger.h"

namespace Brenvik {

namespace {

BigQueryLogger::Sink bigQuerySink;

}

void BigQueryLogger::SetLogger(Sink sink) { bigQuerySink = std::move(sink); }

void BigQueryLogger::Verbose(std::string_view tag, const std::string& message) {
    // The check is needed because calling an empty std::function throws.
    if (bigQuerySink) bigQuerySink(0, tag, message);
}

void BigQueryLogger::Debug(std::string_view tag, const std::string& message) {
    if (bigQuerySink) bigQuerySink(1, tag, message);
}

}
