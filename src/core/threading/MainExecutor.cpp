#include "core/threading/MainExecutor.h"

#include "core/threading/ThreadExecutor.h"
#include "engine/frame/Frame.h"

namespace Brenvik {

void MainExecutor::EachFrame() {
    // With fixed steps results arrive in the same frame in every run.
    ThreadExecutor::FinishDueWork();
    Engine::Frame::FinishJobs();
    looper->LoopOnce();
}

void MainExecutor::RunOnMainThread(const Action& action) {
    if (IsMainThread())
        action();
    else
        Post(action);
}

}
