#pragma once

#include <functional>

#include "engine/objects/Callbacks.h"

namespace Engine {

/// One frame, always in this order:
///
///  1. finished jobs and downloads, events of window and device, pointer events
///  2. `EachFrame`: sequences, then the main-thread executor, then Main, then the rest in order of creation
///  3. routines go on
///  4. clip players, animators and timelines write their poses
///  5. `EachLateFrame`, in the order of step 2
///  6. destroyed objects go
///  7. canvases are about to draw: layout of what that changed
///  8. drawing, then routines that wait for the end of the frame
///
/// `WhenStarted` of what is new runs at the head of steps 2, 5 and 7.
///
/// Modules that work in a step put themselves into its list, once, in their own set-up.
namespace Frame {

CallbackList<>& OnCollect();             // step 1
CallbackList<>& OnPoses();               // step 4
CallbackList<>& OnCanvasesAboutToDraw(); // step 7
CallbackList<>& OnLayout();              // step 7, behind all that the notice changed
CallbackList<>& OnDraw();                // step 8
CallbackList<bool>& OnPaused();          // the app is paused or resumed; components hear it first

/// Runs one frame. Every callback is a boundary for errors.
void Run();
/// How long steps 1 to 7 of the last frame took on the machine's clock.
double LastLogicMilliseconds();

/// Frames a second that the program aims at.
int TargetRate();
void SetTargetRate(int framesPerSecond);

/// Sends a notice to all components that take it, in order of creation.
void PauseApp(bool paused);
bool IsPaused();
void QuitApp(); // pauses first, so that everything is saved as on a pause
void TellMemoryIsLow();

/// The program ends after this frame.
void RequestQuit();
bool QuitRequested();

/// Work posted from any thread for the main thread's next step 1, handed over in order of posting.
void Post(std::function<void()> work);

/// Short jobs on pool threads. With fixed steps a frame waits for the jobs of earlier frames, so that runs repeat.
void RunOnPool(std::function<void()> job);
/// With fixed steps waits for the jobs so far, for whoever takes their results by another way than `Post`.
void FinishJobs();
/// Workers wake and end; jobs and posts that still wait are dropped. A later job gets new workers.
void StopWorkers();

}

}
