#pragma once

#include "partner/activities/IDromelData.h"
#include "partner/platform/PartnerContext.h"

namespace Dromel::AD {

/// Not built yet: the rules of the partner's native adverts.
class DromelNativeADDataMgr : public IDromelData, public DromelSingleton<DromelNativeADDataMgr> {
public:
    void Init() override {}
    bool DataReady() const override { return false; }
};

}
