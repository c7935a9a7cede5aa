#include "engine/base/Trace.h"

#include <cstdlib>
#include <memory>
#include <string_view>

#include <backtrace.h>
#include <cxxabi.h>

namespace Engine {
namespace {

// Safe from any thread. The program's line table is read when the first text is made.
backtrace_state* LineTable() {
    static backtrace_state* state = backtrace_create_state(nullptr, 1, [](void*, const char*, int) {}, nullptr);
    return state;
}

// "src/…" is enough to find a file of ours.
std::string_view ShortPath(std::string_view file) {
    const size_t start = file.rfind("/src/");
    return start == file.npos ? file : file.substr(start + 1);
}

// The trace's own calls, and the constructors of errors that keep one.
bool IsNoise(std::string_view function) {
    return function.find("Engine::Trace::") != function.npos || function.find("Engine::StackTrace") != function.npos ||
           function.find("Error::") != function.npos;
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

Trace Trace::Here() {
    Trace trace;
    auto add = [](void* data, uintptr_t place) {
        auto& trace = *static_cast<Trace*>(data);
        trace.places[static_cast<size_t>(trace.count++)] = place;
        return trace.count == static_cast<int>(trace.places.size()) ? 1 : 0;
    };
    backtrace_simple(LineTable(), 0, add, [](void*, const char*, int) {}, &trace);
    return trace;
}

std::string Trace::Text() const {
    std::string text;
    auto add = [](void* data, uintptr_t, const char* file, int line, const char* function) {
        auto& text = *static_cast<std::string*>(data);
        if (!file || !function) return 0;
        const std::string name = Demangle(function);
        if (text.empty() && IsNoise(name)) return 0;
        text += "  at " + name + " (" + std::string(ShortPath(file)) + ":" + std::to_string(line) + ")\n";
        return 0;
    };
    for (int i = 0; i < count; ++i)
        backtrace_pcinfo(LineTable(), places[static_cast<size_t>(i)], add, [](void*, const char*, int) {}, &text);
    if (!text.empty()) text.pop_back();
    return text;
}

std::string Demangle(const char* name) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(name, nullptr, nullptr, &status), std::free);
    return readable ? readable.get() : name;
}

}
