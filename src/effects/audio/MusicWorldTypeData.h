/*
 * Holds references to the audio of a running world; the forward declaration keeps the audio event
 * header out of its users.
 */
#pragma once

#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Brenvik {
class AbstractAudioEventData;
}

namespace Brenvik::Velmora {

/// The music of one running world.
struct MusicWorldTypeData {
    Engine::Ref<AbstractAudioEventData> introAudio, runnerAudio, rooftopIntroAudio, rooftopRunnerAudio;
    Engine::List<Engine::Ref<AbstractAudioEventData>> rooftopAdditionalRunnerAudio;
};

}
