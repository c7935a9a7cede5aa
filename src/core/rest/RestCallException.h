#pragma once

#include "engine/base/Error.h"

namespace Brenvik {

/// A call to the backend that failed.
struct RestCallException : Engine::Error {
    using Error::Error;
};

}
