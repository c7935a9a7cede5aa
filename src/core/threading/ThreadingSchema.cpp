/*
 * Asks the system for the calling thread's id once, then answers from a thread-local copy.
 */
#include "core/threading/ThreadingSchema.h"

#include <unistd.h>

namespace Brenvik {

int CurrentThreadId() {
    thread_local const int id = gettid();
    return id;
}

}
