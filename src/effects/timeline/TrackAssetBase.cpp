/*
 * Supplies the default easing line and registers the base records on which the clip and track
 * classes build.
 */
#include "effects/timeline/TrackAssetBase.h"

#include "engine/registry/Class.h"

namespace Brenvik {

std::shared_ptr<Engine::Curve> StraightLine() { return Engine::Curve::Line(0, 0, 1, 1); }

void TrackAssetBase::Register() {
    // The kind isn't registered, because code sets it through To.
    Engine::RecordClass<SceneReference>("SceneReference").Field("name", &SceneReference::name);
    Engine::RecordClass<TimelineClipBase>("TimelineClipBase").Base<Engine::TimelineClipData>();
    Engine::RecordClass<TrackAssetBase>("TrackAssetBase").Base<Engine::TimelineTrack>();
}

}
