/*
 * Keeps the first error for Throw and logs those that follow.
 */
#include "core/util/FirstError.h"

#include "engine/base/Log.h"

namespace Brenvik {

// Call it only inside a catch block, where a current exception exists.
void FirstError::KeepCurrentException() {
    if (error)
        Engine::Log::CurrentException("a step after one that failed");
    else
        error = std::current_exception();
}

}
