#pragma once

#include "engine/objects/List.h"
#include "sequencer/events/OrrinEvent.h"

namespace Pentaro::Orrin {

/// A row of events in the authoring tools.
class OrrinTrack : public OrrinComponent {
public:
    struct OrrinFoldoutData : SerializableObject {
        bool enabled = true;
        float height = 60;
    };
    Engine::List<Engine::Ref<OrrinEvent>> events;
    bool isEnabled = true; // reaches playing through the flag of each event
    OrrinFoldoutData foldoutData;

    static void Register();

protected:
    OrrinTrack() = default;
};

class OrrinAudioTrack : public OrrinTrack {};
class OrrinBookmarkTrack : public OrrinTrack {};
class OrrinPropertyTrack : public OrrinTrack {};

}
