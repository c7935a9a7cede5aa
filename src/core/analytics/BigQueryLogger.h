#pragma once

#include <functional>
#include <string>
#include <string_view>

/// Where the analytics log. Without a sink nothing is logged.
namespace Brenvik::BigQueryLogger {

using Sink = std::function<void(int level, std::string_view tag, const std::string& message)>;
void SetLogger(Sink sink);

void Verbose(std::string_view tag, const std::string& message); // level 0
void Debug(std::string_view tag, const std::string& message);   // level 1

}
