#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/values/Format.h"

namespace Brenvik {

/// Hears what a plug-in does, once somebody sets a sink.
class PluginLogger {
public:
    std::function<void(std::string_view tag, const std::string& message)> sink;

    template <class... A> void operator()(std::string_view tag, std::string_view message, const A&... arguments) const {
        if (sink) sink(tag, Engine::Format(message, arguments...));
    }
};

}
