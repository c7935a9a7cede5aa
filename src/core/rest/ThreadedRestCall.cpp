#include "core/rest/ThreadedRestCall.h"

#include "core/util/Assert.h"

namespace Brenvik {

using namespace Engine;

// The waiting thread keeps the time, so that a time-out is always told as one.
void ThreadedRestCall::Start() { Send(0); }

void ThreadedRestCall::WaitForResponse() {
    Assert::State(request != nullptr, "Not started yet");
    if (!request->WaitFor(static_cast<int>(timeout->TotalMilliseconds())))
        throw TimeoutError(Format("No response within {0} s", timeout->TotalSeconds()));
}

const Json& ThreadedRestCall::StartWaitCheckResponse() {
    Start();
    WaitForResponse();
    CheckForError();
    return ResponseJson();
}

}
