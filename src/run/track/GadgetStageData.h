#pragma once

#include "kinds/GadgetType.h"
#include "run/track/StageData.h"

namespace Brenvik::Velmora {

/// The one stage of a gadget world. Lengths are in world units.
class GadgetStageData : public StageData {
public:
    GadgetType gadgetType = GadgetType::None;
    float gadgetStageLength = 0;
    float gadgetStageChaseLength = 0;

    GadgetType GetGadgetType() const { return gadgetType; }
    float GetGadgetStageLength() const { return gadgetStageLength; }
    float GetGadgetStageChaseLength() const { return gadgetStageChaseLength; }
};

}
