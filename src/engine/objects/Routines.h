#pragma once

#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"

namespace Engine {

class Component;

/// Every started routine, in order of start. A wait ends in a later frame than it began, but for the end of the frame.
class Routines {
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAll(Component& owner);

    /// Steps 3 and 8 of a frame.
    static void GoOn();
    static void GoOnAtEndOfFrame();

private:
    using Ready = bool (*)(const RunningRoutine& running, Routine::promise_type& wait);
    static void StepAll(Ready ready);
    static void Step(RunningRoutine& running, Ready ready);
};

}
