#pragma once

#include <thread>

#include "core/threading/Looper.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// Pumps the main thread's looper once a frame, so that any thread can hand work to the main thread.
class MainExecutor : public Engine::Component {
public:
    static constexpr int FrameOrder = Engine::FrameOrders::MainExecutor;

    bool IsMainThread() const { return std::this_thread::get_id() == mainThreadId; }
    /// On the main thread before it returns; from another thread in the next pump.
    void RunOnMainThread(const Action& action);

    void Post(Action action, double delay = 0); // seconds
    void Post(Action action, const Engine::DateTime& time);
    int RemoveAllSchedules(const Action& action);

    void EachFrame() override;

private:
    std::shared_ptr<Looper> looper = Looper::ThreadInstance();
    std::thread::id mainThreadId = std::this_thread::get_id();
};

}
