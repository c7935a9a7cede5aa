#pragma once

#include "engine/values/DateTime.h"
#include "monetisation/sales/SaleItem.h"

namespace Brenvik::Velmora {

/// A promotion for a limited time.
class SpecialOffer : public SaleItem {
public:
    /// Where and how a screen writes a text onto the offer's picture.
    struct Label {
        Engine::Vector2 position{0}; // from the middle, in parts of the screen or of the shop's row
        Engine::Colour color{0, 0, 0, 1};
        int fontSize = 0;
    };

    std::string buttonImageUrl; // may be blank
    std::string buttonBadgeText;
    bool hideButtonOnMain = false;
    Engine::DateTime expirationTime = Engine::DateTime::Most; // UTC; the largest date for none
    Engine::TimeSpan timeLimit = Engine::TimeSpan::Most;      // from the activation; the largest span for none
    Engine::DateTime activationTime;                          // UTC; the smallest date while it isn't active
    std::string impressionUrl, clickUrl;                      // called when it is shown and tapped; may be blank
    int discountPercentage = 0;
    Label price; // the one before the discount
    Engine::Colour priceStrikethroughColor{0, 0, 0, 1};
    Label discountPrice;
    bool hideTimer = false;
    Label timer;

    std::string ToString() const override;
    std::optional<std::string> Validate() const override;

protected:
    using SaleItem::SaleItem;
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
