#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: banner adverts at the foot of the screen.
class AdManager : public Engine::Object {
public:
    virtual void Init() {}
    virtual bool BannerEnabled() const { return false; }
    virtual void SetBannerEnabled([[maybe_unused]] bool value) {}
    virtual int BannerHeightInPx() const { return 0; }
    /// In the units of a container of that height.
    virtual float BannerHeightInPxNormalized([[maybe_unused]] float containerHeight) const { return 0; }
};

}
