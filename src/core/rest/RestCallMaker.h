#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callbacks.h"
#include "engine/values/DateTime.h"

namespace Brenvik {

class MainExecutor;

namespace RestCallMaker {

/// A GET whose answer nobody reads. `onError` gets the text when it fails.
void DoGet(MainExecutor& mainExecutor, const std::string& url, const std::string& userAgentName,
           std::optional<Engine::TimeSpan> timeout, const Engine::Callback<const std::string&>& onError = {});

}

}
