#pragma once

#include <exception>
#include <string>
#include <typeinfo>
#include <utility>

namespace Brenvik {

/// The name of a class without its namespaces.
std::string ShortTypeName(const std::type_info& type);

/// "InvalidOperationError: Not inited"
std::string DescribeException(const std::exception_ptr& exception);

/// For work that must not stay half-way: every step runs, then the first error is thrown on. Later ones are logged.
///
///     FirstError errors;
///     errors.Try([&] { old->OnExit(); });
///     errors.Try([&] { next->OnEnter(); });
///     errors.Throw();
class FirstError {
public:
    /// Says whether the step ran without an error.
    template <class F>
    bool Try(F&& step) {
        try {
            step();
            return true;
        } catch (...) {
            Keep();
            return false;
        }
    }
    void Throw() {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
    }

private:
    void Keep();
    std::exception_ptr error;
};

}
