#pragma once

#include <string>

/// What analytics ask of the folders above.
namespace Brenvik::Velmora {

/// What the player has paid so far: `VqPurchasingManager`.
class Payments {
public:
    /// The sum of the prices of all that was granted, whatever their currencies.
    virtual double TotalAmountSpent() const = 0;

protected:
    ~Payments() = default;
};

/// Names the wheel that a video for a random reward leads to: `DmStarRouletteManager`.
class WheelNames {
public:
    /// Empty for a state that offers none.
    virtual std::string GetRandomRewardType(const std::string& stateName) const = 0;

protected:
    ~WheelNames() = default;
};

}
