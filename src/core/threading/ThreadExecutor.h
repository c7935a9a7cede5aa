#pragma once

#include <condition_variable>
#include <string>
#include <thread>

#include "core/threading/Executor.h"

namespace Brenvik {

/// A named background thread that runs what is posted to it. An action that throws ends it.
/// Its end waits for the action that runs; queued ones are dropped.
class ThreadExecutor : public Executor {
public:
    explicit ThreadExecutor(std::string name);
    ~ThreadExecutor() override;
    ThreadExecutor(const ThreadExecutor&) = delete;

    using Executor::Post;
    void Post(Action action, const Engine::DateTime& time) override;

    /// Takes effect after the running pass. May be called from any thread.
    void Quit();
    bool IsQuit() const { return isQuit; }

    const std::string& Name() const { return name; }
    /// The longest pause between two passes while something waits for its time.
    void SetSleepMillis(int value);

    /// With fixed steps waits until every thread has run what is due, so that recorded runs repeat. Main thread only.
    static void FinishDueWork();

private:
    void Run();

    std::string name;
    std::atomic<int> sleepMillis = 50;
    std::atomic<bool> isQuit = false;
    std::mutex lock;
    std::condition_variable hasLooper; // for the handshake at the start
    std::thread thread;

    static inline std::vector<ThreadExecutor*> all; // the main thread's
};

}
