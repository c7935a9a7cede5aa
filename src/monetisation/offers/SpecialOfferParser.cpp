#include "monetisation/offers/SpecialOfferParser.h"

#include "core/session/TimeUtils.h"
#include "engine/base/Error.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

struct LabelKeys {
    const char *x, *y, *color, *fontSize;
};

/// The keys of one label, in the remote configuration and in the saved form.
struct LabelForm {
    SpecialOffer::Label SpecialOffer::* label;
    LabelKeys grid, saved;
};

constexpr LabelForm LabelForms[] = {
    {&SpecialOffer::price, {"pPX", "pPY", "pC", "pFS"}, {"ppx", "ppy", "pc", "pfs"}},
    {&SpecialOffer::discountPrice, {"dPPX", "dPPY", "dPC", "dPFS"}, {"dppx", "dppy", "dpc", "dpfs"}},
    {&SpecialOffer::timer, {"tLPX", "tLPY", "tLVC", "tLFS"}, {"tlpx", "tlpy", "tlvc", "tlfs"}}};

Json DateToJson(const DateTime& date) { return std::to_string(date.ToBinary()); }

DateTime DateFromJson(const Json& json) {
    try {
        return DateTime::FromBinary(json.AsInt64());
    } catch (const ArgumentError&) {
        return DateTime::Least;
    }
}

}

void SpecialOfferParser::Load(SpecialOffer& offer, const SaleEntry& entry) const {
    offer.backgroundImageUrl = entry.Get("bU", "biu").AsText();
    offer.buttonImageUrl = entry.Get("bUr", "btiu").AsText();
    offer.buttonBadgeText = entry.Get("bBT", "bbt").AsText();
    offer.hideButtonOnMain = entry.Get("hBOMS", "hbm").AsBool();
    offer.impressionUrl = entry.Get("iU", "iu").AsText();
    offer.clickUrl = entry.Get("cU", "cu").AsText();

    if (const int seconds = entry.Get("tL", "tl").AsInt(); seconds > 0)
        offer.timeLimit = TimeSpan::FromSeconds(seconds);
    if (const int64_t millis = entry.Get("eT", "et").AsInt64(); millis > 0)
        offer.expirationTime = TimeUtils::ToDateTime(millis);
    if (entry.isPersisted) offer.activationTime = DateFromJson(entry.json["at"]);

    offer.discountPercentage = entry.Get("dP", "discp").AsInt();
    offer.rewards = entry.GetRewards("rs", "rs");

    for (const auto& [label, grid, saved] : LabelForms)
        offer.*label = {.position = {entry.Get(grid.x, saved.x).AsFloat(), entry.Get(grid.y, saved.y).AsFloat()},
                        .color = entry.GetColor(grid.color, saved.color, offer.DefaultColor()),
                        .fontSize = entry.Get(grid.fontSize, saved.fontSize).AsInt()};
    offer.priceStrikethroughColor = entry.GetColor("oPSTC", "psc", offer.DefaultColor());
    offer.hideTimer = entry.Get("hT", "htl").AsBool();
}

Json SpecialOfferParser::ToJson(const SpecialOffer& offer) const {
    Json json = Json::Object({{"t", offer.type},
                              {"id", offer.id},
                              {"biu", offer.backgroundImageUrl},
                              {"btiu", offer.buttonImageUrl},
                              {"bbt", offer.buttonBadgeText},
                              {"hbm", offer.hideButtonOnMain},
                              {"iu", offer.impressionUrl},
                              {"cu", offer.clickUrl}});
    if (offer.timeLimit != TimeSpan::Most) json.Set("tl", offer.timeLimit.ticks / TimeSpan::PerSecond);
    if (offer.expirationTime != DateTime::Most) json.Set("et", TimeUtils::ToTimeMillis(offer.expirationTime));
    json.Set("at", DateToJson(offer.activationTime));
    json.Set("discp", offer.discountPercentage);
    if (!offer.rewards.empty()) json.Set("rs", SaleEntry::RewardsToJson(offer.rewards));

    for (const LabelForm& form : LabelForms) {
        const SpecialOffer::Label& label = offer.*form.label;
        json.Set(form.saved.x, label.position.x).Set(form.saved.y, label.position.y);
        json.Set(form.saved.color, ColourToText(label.color)).Set(form.saved.fontSize, label.fontSize);
    }
    return json.Set("psc", ColourToText(offer.priceStrikethroughColor)).Set("htl", offer.hideTimer);
}

void IapSpecialOfferParser::Load(SpecialOffer& offer, const SaleEntry& entry) const {
    SpecialOfferParser::Load(offer, entry);
    auto& iapOffer = dynamic_cast<IapSpecialOffer&>(offer);
    iapOffer.originalIapPackId = entry.Get("iId", "oiapid").AsText();
    iapOffer.discountIapPackId = entry.Get("dIId", "diapid").AsText();
}

Json IapSpecialOfferParser::ToJson(const SpecialOffer& offer) const {
    const auto& iapOffer = dynamic_cast<const IapSpecialOffer&>(offer);
    return SpecialOfferParser::ToJson(offer)
        .Set("oiapid", iapOffer.originalIapPackId)
        .Set("diapid", iapOffer.discountIapPackId);
}

void ScreenIapSpecialOfferParser::Load(SpecialOffer& offer, const SaleEntry& entry) const {
    IapSpecialOfferParser::Load(offer, entry);
    dynamic_cast<ScreenIapSpecialOffer&>(offer).screenId = entry.Get("sId", "scrid").AsText();
}

Json ScreenIapSpecialOfferParser::ToJson(const SpecialOffer& offer) const {
    return IapSpecialOfferParser::ToJson(offer).Set("scrid",
                                                    dynamic_cast<const ScreenIapSpecialOffer&>(offer).screenId);
}

void AutoShowSpecialOfferParser::Load(SpecialOffer& offer, const SaleEntry& entry) const {
    SpecialOfferParser::Load(offer, entry);
    auto& shown = dynamic_cast<AutoShowSpecialOffer&>(offer);
    shown.autoShowGracePeriod = TimeSpan::FromHours(entry.Get("aOTO", "asgp").AsInt());
    if (entry.isPersisted) shown.lastShowTime = DateFromJson(entry.json["lst"]);
}

Json AutoShowSpecialOfferParser::ToJson(const SpecialOffer& offer) const {
    const auto& shown = dynamic_cast<const AutoShowSpecialOffer&>(offer);
    Json json = SpecialOfferParser::ToJson(offer);
    if (const int64_t hours = shown.autoShowGracePeriod.ticks / TimeSpan::PerHour; hours > 0) json.Set("asgp", hours);
    if (shown.lastShowTime != DateTime::Least) json.Set("lst", DateToJson(shown.lastShowTime));
    return json;
}

void MerchandiseSpecialOfferParser::Load(SpecialOffer& offer, const SaleEntry& entry) const {
    AutoShowSpecialOfferParser::Load(offer, entry);
    dynamic_cast<MerchandiseSpecialOffer&>(offer).actionUrl = entry.Get("aU", "au").AsText();
}

Json MerchandiseSpecialOfferParser::ToJson(const SpecialOffer& offer) const {
    const auto& merchandise = dynamic_cast<const MerchandiseSpecialOffer&>(offer);
    return AutoShowSpecialOfferParser::ToJson(offer).Set("au", merchandise.actionUrl);
}

const SpecialOfferParser* SpecialOfferParserHelper::GetOrCreateParser(std::string_view type) const {
    static const ScreenIapSpecialOfferParser screenIapParser;
    static const IapSpecialOfferParser iapParser;
    static const MerchandiseSpecialOfferParser merchandiseParser;
    if (type == ScreenIapSpecialOffer::Type) return &screenIapParser;
    if (type == IapSpecialOffer::Type) return &iapParser;
    if (type == MerchandiseSpecialOffer::Type) return &merchandiseParser;
    return nullptr;
}

}
