#pragma once

#include <future>

#include "engine/frame/Frame.h"

namespace Engine {

/// Work that a pool thread does ahead of time. Whoever needs the result before one has begun does it himself.
template <class T> class EarlyWork {
public:
    EarlyWork() = default;
    explicit EarlyWork(std::function<T()> work) : state(std::make_shared<State>(std::move(work))) {
        Frame::RunOnPool([state = state] { state->Run(); });
    }

    explicit operator bool() const { return state != nullptr; }
    bool IsDone() const {
        return !state || state->result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    /// Waits if need be. Throws what the work has thrown. There is none afterwards.
    T Take() {
        const std::shared_ptr<State> taken = std::exchange(state, nullptr);
        taken->Run();
        return taken->result.get();
    }
    /// What the work reads may go after this.
    void Drop() {
        const std::shared_ptr<State> dropped = std::exchange(state, nullptr);
        if (dropped && dropped->hasBegun.exchange(true)) dropped->result.wait();
    }

private:
    struct State {
        explicit State(std::function<T()> work) : task(std::move(work)), result(task.get_future()) {}
        void Run() {
            if (!hasBegun.exchange(true)) task();
        }
        std::packaged_task<T()> task;
        std::future<T> result;
        std::atomic<bool> hasBegun = false;
    };
    std::shared_ptr<State> state;
};

}
