#pragma once

#include <map>
#include <memory>

#include "engine/maths/Curve.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

enum class HapticMode : int { Curve, Constant, Burst };

/// How the phone vibrates for each event of the game.
class HapticConfiguration : public Engine::Asset {
public:
    struct HapticEvent {
        std::string eventName;
        int64_t duration = 0; // ms, of the whole event
        HapticMode mode = HapticMode::Curve;
        int burstsAmount = 0;
        int64_t timePerBurstShot = 0;                                      // ms
        std::shared_ptr<Engine::Curve> curve = Engine::Curve::Constant(1); // intensity from 0 to 1 over the event
        int intensity = 1;                                                 // of the other modes
    };
    Engine::List<HapticEvent> hapticEvents;

    /// By name. Later changes of the list aren't seen. Of two events with one name the first counts.
    using Events = std::map<std::string, HapticEvent, std::less<>>;
    const Events& ParsedHapticEvents();

    static void Register();

private:
    std::unique_ptr<Events> parsedHapticEvents;
};

}
