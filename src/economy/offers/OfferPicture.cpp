#include "economy/offers/OfferPicture.h"

#include "core/util/BuildConfig.h"
#include "economy/offers/VqSpecialOffers.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "monetisation/purchases/IapPack.h"
#include "screens/numbers/TimerTextHelper.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Sizes and places come from the network: whatever they are, the price stays a text that is on the screen.
int ReadableFontSize(int size) { return std::clamp(size, 8, 120); }

void PlaceOfferLabel(Rectangle& place, Text& text, const SpecialOffer::Label& label, Vector2 area) {
    const auto within = [](float part) { return std::isnan(part) ? 0 : std::clamp(part, -0.5f, 0.5f); };
    place.SetAnchoredPosition(area * Vector2(within(label.position.x), within(label.position.y)));
    text.SetColour(label.color);
    text.SetFontSize(ReadableFontSize(label.fontSize));
    text.mostSize = text.size; // a long price fits itself into its place
    text.MarkAll();
}

}

void OfferPicture::Show(std::shared_ptr<SpecialOfferHandler> shown, Vector2 area) {
    backgroundRawImage->SetTexture(shown->BackgroundImageTexture());
    handler = std::move(shown);
    countdown = OfferCountdown();

    const SpecialOffer& offer = *handler->specialOffer;
    PlaceOfferLabel(oldPriceText->GetRectangle(), *oldPriceText, offer.price, area);
    strikeThroughImage->SetColour(offer.priceStrikethroughColor);
    strikeThroughImage->GetRectangle().SetHeight(static_cast<float>(ReadableFontSize(offer.price.fontSize) / 5));
    PlaceOfferLabel(newPriceText->GetRectangle(), *newPriceText, offer.discountPrice, area);
    PlaceOfferLabel(*timerRect, *timerText, offer.timer, area);
    timerSign->SetColour(offer.timer.color);
    timerRect->GetObject().SetActive(false);
    ShowPrices();
}

void OfferPicture::ShowPrices() {
    auto* iapHandler = dynamic_cast<IapSpecialOfferHandler*>(handler.get());
    const auto original = iapHandler ? iapHandler->OriginalStoreIapPack() : nullptr;
    oldPriceText->GetObject().SetActive(original != nullptr);
    if (original) ShowOldPrice(original->formattedPrice);

    newPriceText->GetObject().SetActive(iapHandler != nullptr);
    if (!iapHandler) return;
    const std::optional<int> tokens = TokenPriceOf(*handler);
    tokenIcon->GetObject().SetActive(tokens.has_value());
    if (tokens)
        newPriceText->SetText(Format("{0} <0>", *tokens));
    else if (const auto discount = iapHandler->DiscountStoreIapPack())
        newPriceText->SetText(discount->formattedPrice);
    else
        newPriceText->SetText(BuildConfig::IsRelease() ? "" : "$$Price$$");
}

/// The line through it is as long as the label, so that is no wider than its text.
void OfferPicture::ShowOldPrice(const std::string& price) {
    oldPriceText->SetText(price);
    const float room = newPriceText->GetRectangle().SizeAlong(0);
    oldPriceText->GetRectangle().SetWidth(std::min(oldPriceText->PreferredSize(0), room));
}

void OfferPicture::UpdateTimer(bool showsDays) {
    if (!handler || handler->specialOffer->hideTimer) return;
    const std::optional<TimeSpan> left = countdown.Poll(*handler);
    if (!left) return;
    timerRect->GetObject().SetActive(left->ticks > 0 && (showsDays || left->Days() < 1));
    timerText->SetText(TimerTextHelper::GetFormattedTimerText(*left));
}

void OfferPicture::Register() {
    using This = OfferPicture;
    Class<This, Component>("OfferPicture")
        .Field("BackgroundRawImage", &This::backgroundRawImage)
        .Field("OldPriceText", &This::oldPriceText)
        .Field("StrikeThroughImage", &This::strikeThroughImage)
        .Field("NewPriceText", &This::newPriceText)
        .Field("TokenIcon", &This::tokenIcon)
        .Field("TimerRect", &This::timerRect)
        .Field("TimerText", &This::timerText)
        .Field("TimerSign", &This::timerSign);
}

}
