#pragma once

#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Engine {

class Component;
class Transform;

/// The frame clock as an object sees it: in some trees of the scene time passes slower, or stands still. Clips,
/// animators, timelines, particles, trails, sequences and the waits of routines go by it.
namespace ObjectClock {

/// How many seconds pass for it in a second of the frame clock.
float PaceOf(const Component& component);
/// How many seconds have passed for it since the last frame.
float FrameStep(const Component& component);
double SinceStart(const Component& component);

/// From now on the pace that is set holds for these objects and all below them, and no longer for the last ones. Their
/// clock goes on from where it is, or begins anew if there were none.
void Rule(List<Ref<Transform>> trees);
/// 1 is the frame clock's own, and 0 stands still.
void SetPace(float pace);

}

}
