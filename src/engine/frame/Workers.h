#pragma once

#include <functional>

namespace Engine {

/// The pool threads and what they and others hand over to the main thread. Game code uses engine/frame/Frame.h.
///
/// With fixed steps one thread runs the jobs one after the other, those that a job posts right behind it, and their
/// posts are handed over in the jobs' order: so recorded runs repeat.
class Workers {
public:
    static void Run(std::function<void()> job);
    static void Post(std::function<void()> work);

    /// With fixed steps waits until no job is left.
    static void FinishJobs();
    /// How long `FinishJobs` has waited in all. A player's frames never wait, so measurements take this off.
    static double SecondsWaited();
    /// Step 1 of a frame: what was posted before it.
    static void HandOver();
    static void Stop();
};

}
