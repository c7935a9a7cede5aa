#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Cuts a bar into as many equal parts as videos are needed.
class ScoreEventVideoDividersUIController : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::Transform>> dividersList;
    Engine::Ref<Engine::Transform> startPosition, endPosition; // the ends of the bar

    void ResetDividers();
    /// Cuts for which there is no divider are left out.
    void SetDividers(int videosNeeded);

    static void Register();
};

}
