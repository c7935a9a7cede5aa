/*
 * Wraps a job in a catch-all and hands it to the engine's pool; the caller gets no handle, so it
 * can't wait for the end.
 */
#include "core/threading/SimpleWorker.h"

#include "core/threading/ThreadingSchema.h"
#include "engine/base/Trace.h"
#include "engine/frame/Frame.h"

namespace Brenvik {

void SimpleWorker::RunAsync(std::function<void()> job) {
    Engine::Frame::RunOnPool([job = std::move(job)] {
        try {
            job();
        } catch (...) {
            ThreadingSchema::Warning("SimpleWorker", "Action threw an Exception {0}",
                                     Engine::DescribeCurrentException());
        }
    });
}

}
