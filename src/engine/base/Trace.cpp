#include "engine/base/Trace.h"

#include <cstdint>
#include <cstdlib>
#include <memory>

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <fmt/format.h>

namespace Engine {

namespace {

std::string Demangle(const char* name) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(name, nullptr, nullptr, &status), std::free);
    return readable ? readable.get() : name;
}

}

std::string ReadableName(const std::type_info& type) { return Demangle(type.name()); }

std::string Describe(const std::exception& exception) {
    return ReadableName(typeid(exception)) + ": " + exception.what();
}

std::string DescribeCurrentException() {
    try {
        throw;
    } catch (const std::exception& exception) {
        return Describe(exception);
    } catch (...) {
        auto* type = abi::__cxa_current_exception_type();
        return type ? ReadableName(*type) : "unknown exception";
    }
}

std::string StackTrace() {
    void* addresses[64];
    int count = backtrace(addresses, 64);
    std::string text;
    for (int i = 1; i < count; ++i) {
        Dl_info place{};
        if (!dladdr(addresses[i], &place) || !place.dli_fname)
            text += fmt::format("  at {}\n", addresses[i]);
        else if (place.dli_sname)
            text += fmt::format("  at {}\n", Demangle(place.dli_sname));
        else // what addr2line needs to name it
            text += fmt::format("  at {}+{:#x}\n", place.dli_fname,
                                reinterpret_cast<uintptr_t>(addresses[i]) - reinterpret_cast<uintptr_t>(place.dli_fbase));
    }
    if (!text.empty()) text.pop_back();
    return text;
}

}
