#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

enum class AdResult : int { Success, Timeout, Error };

/// Not built yet: videos that players watch for a reward.
class VideoClipManager : public Engine::Object {
public:
    virtual void ShowVideoClip() {}
};

}
