#pragma once

#include <optional>

#include "core/platform/DisplayObstructions.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// Knows what of the screen is cut out, and tells when that changes, as when the phone is turned.
class DisplayObstructionsProvider : public Engine::Component {
public:
    /// The phone's answer, or nothing in the way when that makes no sense.
    const DisplayObstructionsInfo& Info();
    Engine::CallbackList<const DisplayObstructionsInfo&> onInfoChange;

    virtual std::string LoadInfo();
    /// An orientation that isn't known throws.
    virtual DisplayObstructionsInfo ParseInfo(const std::string& json);

    static void Register();

private:
    void OnDisplayObstructionsInfoChange(const std::string& json);

    std::optional<DisplayObstructionsInfo> currentInfo;
};

}
