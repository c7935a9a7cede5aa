/*
 * Registers the track classes and their fields by name; it has no part in playing events.
 */
#include "sequencer/events/OrrinTrack.h"

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

void OrrinTrack::Register() {
    // The record comes ahead of OrrinTrack, which has a field of this type.
    Engine::RecordClass<OrrinFoldoutData>("OrrinFoldoutData")
        .Field("enabled", &OrrinFoldoutData::enabled)
        .Field("height", &OrrinFoldoutData::height);
    Engine::Class<OrrinTrack, OrrinComponent>("OrrinTrack")
        .Field("events", &OrrinTrack::events)
        .Field("isEnabled", &OrrinTrack::isEnabled)
        .Field("foldoutData", &OrrinTrack::foldoutData);
    // These three add no fields, just a type name of their own.
    Engine::Class<OrrinAudioTrack, OrrinTrack>("OrrinAudioTrack");
    Engine::Class<OrrinBookmarkTrack, OrrinTrack>("OrrinBookmarkTrack");
    Engine::Class<OrrinPropertyTrack, OrrinTrack>("OrrinPropertyTrack");
}

}
