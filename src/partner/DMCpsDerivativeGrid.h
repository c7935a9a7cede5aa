#pragma once

#include <cstdint>
#include <string>

#include "monetisation/channel/PartnerContext.h"

namespace Engine {
class Json;
}

namespace Brenvik::Velmora {

/// What the remote configuration says of the pop-up that leads to the partner's products.
class DMCpsDerivativeGrid : public Dromel::DromelSingleton<DMCpsDerivativeGrid> {
public:
    bool enable = false;
    std::string derivativeUrl;
    int waitSessonID = 1; // the first session in which it may show

    bool IsShowCpsDerivative(int64_t session) const { return enable && session >= waitSessonID; }
    /// Takes the object "CpsD". Changes nothing on any channel but `M_cps`.
    void ParseGridConfig(const Engine::Json& node);
};

}
