#pragma once

#include <stdexcept>
#include <string>

#include "engine/base/Trace.h"

namespace Engine {

/// Every error the program throws itself. Callers that must tell kinds apart catch one of those below.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
    /// Where it was thrown; the log shows it.
    Trace trace = Trace::Here();
};

struct ArgumentError : Error {
    using Error::Error;
};
struct ArgumentNullError : ArgumentError {
    ArgumentNullError(const std::string& argument, const std::string& message)
        : ArgumentError(message), argument(argument) {}
    std::string argument;
};
struct ArgumentOutOfRangeError : ArgumentError {
    using ArgumentError::ArgumentError;
};
struct InvalidOperationError : Error {
    using Error::Error;
};
struct NullReferenceError : Error {
    using Error::Error;
};
struct InvalidCastError : Error {
    using Error::Error;
};
struct KeyNotFoundError : Error {
    using Error::Error;
};
struct IndexError : Error {
    using Error::Error;
};
struct FormatError : Error {
    using Error::Error;
};
struct NotImplementedError : Error {
    using Error::Error;
};
struct TimeoutError : Error {
    using Error::Error;
};
struct AssertionError : Error {
    using Error::Error;
};

/// A mistake in content: its text names the file and the place in it.
struct ContentError : Error {
    using Error::Error;
};

}
