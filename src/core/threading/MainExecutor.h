#pragma once

#include <thread>

#include "core/threading/Executor.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// Pumps the main thread's looper once a frame, so that any thread can hand work to the main thread.
class MainExecutor : public Engine::Component, public Executor {
public:
    static constexpr int FrameOrder = Engine::FrameOrders::MainExecutor;

    MainExecutor() : Executor(false) { looper = Looper::ThreadInstance(); }

    bool IsMainThread() const { return std::this_thread::get_id() == mainThreadId; }
    /// On the main thread before it returns; from another thread in the next pump.
    void RunOnMainThread(const Action& action);

    void EachFrame() override;

private:
    std::thread::id mainThreadId = std::this_thread::get_id();
};

}
