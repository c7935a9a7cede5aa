#pragma once

#include "engine/maths/Maths.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "monetisation/purchases/RewardPack.h"

namespace Brenvik::Velmora {

/// A promotion for a limited time, as the remote configuration describes it.
class SpecialOffer {
public:
    /// Where and how a screen writes a text onto the offer's picture.
    struct Label {
        Engine::Vector2 position{0}; // from the middle, in parts of the screen or of the shop's row
        Engine::Colour color{0, 0, 0, 1};
        int fontSize = 0;
    };

    const std::string type;
    Engine::Json originalData; // what it was read from; analytics get it
    std::string id;
    std::string backgroundImageUrl;
    std::string buttonImageUrl; // may be blank
    std::string buttonBadgeText;
    bool hideButtonOnMain = false;
    Engine::DateTime expirationTime = Engine::DateTime::Most; // UTC; the largest date for none
    Engine::TimeSpan timeLimit = Engine::TimeSpan::Most;      // from the activation; the largest span for none
    Engine::DateTime activationTime;                          // UTC; the smallest date while it isn't active
    std::string impressionUrl, clickUrl;                      // called when it is shown and tapped; may be blank
    int discountPercentage = 0;
    Engine::List<RewardPack> rewards;
    Label price; // the one before the discount
    Engine::Colour priceStrikethroughColor{0, 0, 0, 1};
    Label discountPrice;
    bool hideTimer = false;
    Label timer;

    virtual ~SpecialOffer() = default;

    virtual std::string ToString() const;
    /// Stands in for colours that can't be read.
    virtual Engine::Colour DefaultColor() const { return {0, 0, 0, 1}; }
    virtual bool AreRewardsRequired() const { return false; }
    /// The first thing that is wrong with it; none for a valid offer. Packs and rewards are the handler's to look up.
    virtual std::optional<std::string> Validate() const;

protected:
    /// Throws ArgumentNullError for a blank type.
    explicit SpecialOffer(std::string type);
};

/// Sold for money.
class IapSpecialOffer : public SpecialOffer {
public:
    static constexpr const char* Type = "IN_APP_PURCHASE";

    std::string originalIapPackId; // the pack whose price is struck through; may be blank
    std::string discountIapPackId; // the pack that is bought

    explicit IapSpecialOffer(std::string type = Type) : SpecialOffer(std::move(type)) {}

    std::string ToString() const override;
    bool AreRewardsRequired() const override { return true; }
    std::optional<std::string> Validate() const override;
};

/// Listed on a screen, not shown as a pop-up.
class ScreenIapSpecialOffer : public IapSpecialOffer {
public:
    static constexpr const char* Type = "SCREEN_IAP";

    std::string screenId; // only passed on

    ScreenIapSpecialOffer() : IapSpecialOffer(Type) {}

    std::string ToString() const override;
};

/// Remembers when it was last on the screen.
class AutoShowSpecialOffer : public SpecialOffer {
public:
    Engine::TimeSpan autoShowGracePeriod; // whole hours
    Engine::DateTime lastShowTime;        // UTC; the smallest date before the first time

    std::string ToString() const override;

protected:
    using SpecialOffer::SpecialOffer;
};

/// Leads to an address outside the app.
class MerchandiseSpecialOffer : public AutoShowSpecialOffer {
public:
    static constexpr const char* Type = "MERCHANDISE";

    std::string actionUrl;

    MerchandiseSpecialOffer() : AutoShowSpecialOffer(Type) {}

    std::string ToString() const override;
    std::optional<std::string> Validate() const override;
};

}
