#include "core/threading/MainExecutor.h"

#include "core/threading/ThreadExecutor.h"
#include "engine/frame/Frame.h"
#include "engine/time/Clock.h"

namespace Brenvik {

void MainExecutor::EachFrame() {
    // With fixed steps results arrive in the same frame in every run.
    ThreadExecutor::FinishDueWork();
    Engine::Frame::FinishJobs();
    looper->LoopOnce();
}

void MainExecutor::RunOnMainThread(const Action& action) {
    if (IsMainThread()) action();
    else Post(action);
}

void MainExecutor::Post(Action action, double delay) {
    Post(std::move(action), Engine::Clock::UtcNow().AddSeconds(delay));
}

void MainExecutor::Post(Action action, const Engine::DateTime& time) { looper->Schedule(std::move(action), time); }

int MainExecutor::RemoveAllSchedules(const Action& action) { return looper->RemoveAllSchedules(action); }

}
