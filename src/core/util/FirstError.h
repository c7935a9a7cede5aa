#pragma once

#include <exception>
#include <utility>

namespace Brenvik {

/// For work that must not stay half-way: every step runs, then the first error is thrown on. Later ones are logged.
///
///     FirstError errors;
///     errors.Try([&] { old->OnExit(); });
///     errors.Try([&] { next->OnEnter(); });
///     errors.Throw();
class FirstError {
public:
    template <class F> void Try(F&& step) {
        try {
            step();
        } catch (...) {
            KeepCurrentException();
        }
    }
    void Throw() {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
    }

private:
    void KeepCurrentException();
    std::exception_ptr error;
};

}
