#pragma once

#include <array>
#include <cstdint>
#include <exception>
#include <string>
#include <typeinfo>

namespace Engine {

/// The class as the source names it.
std::string ReadableName(const std::type_info& type);

/// Type and message: "Engine::FormatError: no argument {2}".
std::string Describe(const std::exception& exception);
std::string DescribeCurrentException(); // inside a catch

/// The calls that led somewhere: cheap to take, and turned into text only when somebody reads it.
class Trace {
public:
    static Trace Here();
    /// One "  at function (file:line)" for each call, the latest first.
    std::string Text() const;
    bool Empty() const { return count == 0; }

private:
    std::array<uintptr_t, 32> places;
    int count = 0;
};

/// The calls that led here, one a line, the latest first.
inline std::string StackTrace() { return Trace::Here().Text(); }

/// The name of a function or type as people write it, from the one that the compiler gives it.
std::string Demangle(const char* name);

}
