#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {

struct SpecialEventState;

/// A row of the debug panel that prints one waiting mission.
class DebugSpecialEventUiController : public Engine::Component {
public:
    void Init(const SpecialEventState& mission, int goalProgress);

    static void Register();

private:
    Engine::Ref<Engine::Text> nameLocalizer, eventStart, eventEnd, rewardAmount, goalNumber, goalType, progress,
        rewardType, specialEventProgression, entryCondition, oneRuns;
};

}
