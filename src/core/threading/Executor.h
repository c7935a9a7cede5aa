#pragma once

#include "core/threading/Looper.h"

namespace Brenvik {

/// Posts to the looper of the thread that made it. Small: copy it into the job that has to report back.
class Executor {
public:
    /// Throws InvalidOperationError on a thread without a looper.
    Executor() : Executor(true) {}
    virtual ~Executor() = default;
    Executor(const Executor&) = default;
    Executor& operator=(const Executor&) = default;

    void Post(Action action, double delay = 0); // seconds
    virtual void Post(Action action, const Engine::DateTime& time);
    int RemoveAllSchedules(const Action& action);

protected:
    explicit Executor(bool attachLooper);

    std::shared_ptr<Looper> looper;
};

}
