#pragma once

#include <functional>

namespace Brenvik::SimpleWorker {

/// Runs a short job once on a pool thread. An exception that escapes it is logged as a warning and goes no further.
void RunAsync(std::function<void()> job);

}
