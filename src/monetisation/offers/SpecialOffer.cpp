/*
 * Describes promotions as text and names the first problem that keeps one from being used. Both
 * follow the class tree: a derived class deals with its own fields and then hands over to a base,
 * so the outermost call covers them all. Validation gives none for an offer without a problem.
 */
#include "monetisation/offers/SpecialOffer.h"

#include "engine/values/Format.h"
#include "engine/values/Text.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The name goes before each of the three fields: "Price" with a font size of 30 ends in
// "PriceFontSize=30".
static std::string LabelToText(const char* name, const SpecialOffer::Label& label) {
    return Format("{0}Position=({1}, {2}), {0}Color={3}, {0}FontSize={4}", name, label.position.x, label.position.y,
                  ColourToText(label.color), label.fontSize);
}

std::optional<std::string> SpecialOffer::Validate() const {
    if (IsBlank(id)) return "Missing ID";
    if (IsBlank(backgroundImageUrl)) return "Missing background image URL";
    // One end is enough. With neither, ActiveTimeLeft would count down to the largest date, and
    // the offer would not run out.
    if (timeLimit == TimeSpan::Most && expirationTime == DateTime::Most) return "Missing time limit or expiration time";
    if (AreRewardsRequired() && rewards.empty()) return "Missing rewards";
    return std::nullopt;
}

// The last values come from virtual methods, so they show the derived class's answers, such as
// "Missing action URL" for a merchandise offer. The numbers in the text count the arguments from
// 0, so a new one in the middle shifts those behind it.
std::string SpecialOffer::ToString() const {
    return Format("[SpecialOffer: Id={0}, BackgroundImageUrl={1}, ButtonImageUrl={2}, ButtonBadgeText={3}, "
                  "HideButtonOnMain={4}, ExpirationTime={5}, TimeLimit={6}, ActivationTime={7}, ImpressionUrl={8}, "
                  "ClickUrl={9}, DiscountPercentage={10}, Rewards={11}, {12}, PriceStrikethroughColor={13}, {14}, "
                  "HideTimer={15}, {16}, DefaultColor={17}, AreRewardsRequired={18}, Validate={19}]",
                  id, backgroundImageUrl, buttonImageUrl, buttonBadgeText, hideButtonOnMain, expirationTime, timeLimit,
                  activationTime, impressionUrl, clickUrl, discountPercentage, RewardsToText(),
                  LabelToText("Price", price), ColourToText(priceStrikethroughColor),
                  LabelToText("DiscountPrice", discountPrice), hideTimer, LabelToText("Timer", timer),
                  ColourToText(DefaultColor()), AreRewardsRequired(), Validate().value_or(""));
}

std::optional<std::string> IapSpecialOffer::Validate() const {
    if (IsBlank(discountIapPackId)) return "Missing discount IAP pack ID";
    return SpecialOffer::Validate();
}

// The base is named in the call, since a plain ToString() would be dispatched to the override
// again and never return.
std::string IapSpecialOffer::ToString() const {
    return Format("[IapSpecialOffer: OriginalIapPackId={0}, DiscountIapPackId={1}, {2}]", originalIapPackId,
                  discountIapPackId, SpecialOffer::ToString());
}

std::string ScreenIapSpecialOffer::ToString() const {
    return Format("[ScreenIapSpecialOffer: ScreenId={0}, {1}]", screenId, IapSpecialOffer::ToString());
}

std::string AutoShowSpecialOffer::ToString() const {
    return Format("[AutoShowSpecialOffer: AutoShowGracePeriod={0}, LastShowTime={1}, {2}]", autoShowGracePeriod,
                  lastShowTime.ToLocal(), SpecialOffer::ToString());
}

// AutoShowSpecialOffer has no check of its own, so this goes straight to SpecialOffer. One added
// there would have to be called from here.
std::optional<std::string> MerchandiseSpecialOffer::Validate() const {
    if (IsBlank(actionUrl)) return "Missing action URL";
    return SpecialOffer::Validate();
}

std::string MerchandiseSpecialOffer::ToString() const {
    return Format("[MerchandiseSpecialOffer: ActionUrl={0}, {1}]", actionUrl, AutoShowSpecialOffer::ToString());
}

}
