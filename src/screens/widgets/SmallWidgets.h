#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

/// A group that leaves its children alone: their screen places them.
class ManualUpdateLayoutGroup : public Engine::LayoutGroup {
public:
    void LayOut(int) override {}
};

/// The breathing of an offer's button.
class SpecialOfferButtonAnimationController : public Engine::Component {
public:
    Engine::Ref<Engine::ClipPlayer> animator;
    void EnableSeq(bool enable) { animator->SetEnabled(enable); }
};

class AudioEventPlayController : public Engine::Component {
public:
    AudioEventObject openAudioEventData;
    void PlayAudio() { openAudioEventData.Play(); }
};

/// A document in JSON, as an asset.
class JSONContainer : public Engine::Asset {
public:
    std::string json;
};

/// Marks the part of a screen that closes it.
class closePanel : public Engine::Component {};

void RegisterSmallWidgets();

}
