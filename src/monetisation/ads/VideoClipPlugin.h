#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class VideoClipManager;

/// Not built yet: the phone's side of rewarded videos.
class VideoClipPlugin : public Engine::Component {
public:
    Engine::Wired<VideoClipManager> videoClipManager;

    static void Register();
};

}
