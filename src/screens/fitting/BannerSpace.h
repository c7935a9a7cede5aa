#pragma once

namespace Brenvik::Velmora {

/// The room that a banner advert takes at the foot of the screen.
class BannerSpace {
public:
    virtual ~BannerSpace() = default;
    /// In the units of a container of that height; 0 without a banner.
    virtual float BannerHeightInPxNormalized(float containerHeight) const = 0;
    /// Makes the adverts decide anew whether a banner shows.
    virtual void ForceRefreshBanners() = 0;
};

}
