/*
 * Forwards posts to a looper, turning a delay in seconds into a UTC time first.
 */
#include "core/threading/Executor.h"

#include "core/util/Assert.h"
#include "engine/time/Clock.h"

namespace Brenvik {

Executor::Executor(bool attachLooper) {
    if (!attachLooper) return;
    // Checked first, because `ThreadInstance` would make a looper here that this thread may never
    // pump.
    Assert::State(Looper::DoesLooperExistForCurrentThread(), "Looper does not exist for current thread");
    looper = Looper::ThreadInstance();
}

void Executor::Post(Action action, double delay) { Post(std::move(action), Engine::Clock::UtcNow().AddSeconds(delay)); }

void Executor::Post(Action action, const Engine::DateTime& time) { looper->Schedule(std::move(action), time); }

int Executor::RemoveAllSchedules(const Action& action) { return looper->RemoveAllSchedules(action); }

}
