#pragma once

#include <exception>
#include <string>
#include <typeinfo>

namespace Engine {

/// The class as the source names it.
std::string ReadableName(const std::type_info& type);

/// Type and message: "Engine::FormatError: no argument {2}".
std::string Describe(const std::exception& exception);
std::string DescribeCurrentException(); // inside a catch

/// The calls that led here, one a line, the latest first.
std::string StackTrace();

}
