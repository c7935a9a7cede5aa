#include "partner/plans/dialogs/ActivityInfo.h"

#include "engine/drawing/Texture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/plans/dialogs/TimeCount.h"
#include "partner/platform/DromelPluginBase.h"
#include "screens/kit/Piece.h"

namespace Dromel {

using namespace Engine;
using Brenvik::Velmora::Piece;
using Brenvik::Velmora::Tone;

namespace {

void ShowOfferPrice(Button& button, const DromelOfferTypeData& price, Sprite* coin, Sprite* diamond,
                    const DromelOfferManager& manager) {
    const DromelActivityPayEnum kind = DromelActivityPay(price.id);
    const bool isMoney = kind == DromelActivityPayEnum::Rmb;
    const Ref<Piece> piece = button.GetComponent<Piece>();
    piece->SetText(std::to_string(price.value) + (isMoney ? "元" : ""));
    piece->SetIcon(isMoney ? nullptr : kind == DromelActivityPayEnum::Coins ? coin : diamond);
    piece->SetTone(manager.GetGameCurrencyData(price.id) >= price.value ? Tone::Ink : Tone::Track);
}

void ShowOfferItem(Piece* piece, const DromelOfferData& offer, std::string_view id) {
    if (!piece) return;
    std::optional<int64_t> amount;
    for (const DromelOfferTypeData& item : offer.dromelOfferTypeDatas)
        if (item.id == id) amount = amount.value_or(0) + item.value;
    piece->GetObject().SetActive(amount.has_value());
    piece->SetText("x" + std::to_string(amount.value_or(0)));
}

}

void ActivityInfo::Show(const DromelOfferData& offer, const DromelOfferManager& manager) {
    ShowOfferPrice(*comfirm_btn, offer.payTypeData, coins_sp, diamonds_sp, manager);
    ShowOfferItem(coins_text, offer, "coins");
    ShowOfferItem(diamonds_text, offer, "diamonds");
    if (discount) discount->SetSprite(offer.time ? discount_isTime : discount_normal);
    if (stamp_img) stamp_img->SetActive(offer.time);
    if (!timeCounter) return;
    timeCounter->GetObject().SetActive(offer.time);
    if (offer.time) timeCounter->Start(offer.key, offer.day);
}

void ActivityInfo::Register() {
    Class<ActivityInfo, Component>("ActivityInfo")
        .Field("coins_text", &ActivityInfo::coins_text)
        .Field("diamonds_text", &ActivityInfo::diamonds_text)
        .Field("coins_sp", &ActivityInfo::coins_sp)
        .Field("diamonds_sp", &ActivityInfo::diamonds_sp)
        .Field("comfirm_btn", &ActivityInfo::comfirm_btn)
        .Field("Discount", &ActivityInfo::discount)
        .Field("Discount_normal", &ActivityInfo::discount_normal)
        .Field("Discount_isTime", &ActivityInfo::discount_isTime)
        .Field("stamp_img", &ActivityInfo::stamp_img)
        .Field("timeCounter", &ActivityInfo::timeCounter);
}

bool ActivityInfo_panel::TransmissionData(const ActivityInput& input) {
    offerData = OfferOf(input);
    return offerData != nullptr;
}

void ActivityInfo_panel::WhenStarted() {
    DromelPluginManage::Instance().DromelBannerEnabled(false);
    if (!offerData) return;
    OnTap(close_btn, [this] { OnExit(); });
    OnTap(comfirm_btn, [this] { Action(offerData->key); });
    if (time_count) time_count->GetObject().SetActive(offerData->time);
    if (time_count && offerData->time) time_count->Start(offerData);
    ShowOfferPrice(*comfirm_btn, offerData->payTypeData, coinsIcon_sp, diamondsIcon_sp, OfferManager());
    ShowOfferItem(reward_coins_amount, *offerData, "coins");
    ShowOfferItem(reward_diamonds_amount, *offerData, "diamonds");
    actionShowEvent(*offerData);
}

void ActivityInfo_panel::Register() {
    Class<ActivityInfo_panel, DMActionActivity>("ActivityInfo_panel")
        .Field("coinsIcon_sp", &ActivityInfo_panel::coinsIcon_sp)
        .Field("diamondsIcon_sp", &ActivityInfo_panel::diamondsIcon_sp)
        .Field("reward_coins_amount", &ActivityInfo_panel::reward_coins_amount)
        .Field("reward_diamonds_amount", &ActivityInfo_panel::reward_diamonds_amount)
        .Field("close_btn", &ActivityInfo_panel::close_btn)
        .Field("comfirm_btn", &ActivityInfo_panel::comfirm_btn)
        .Field("time_count", &ActivityInfo_panel::time_count);
}

void ActionActivity::WhenStarted() {
    OnTap(FindButton("comfirm_btn"), [this] { Action(activityKey); });
    OnTap(FindButton("close_btn"), [this] { OnExit(); });
}

void ActionActivity::getItemAmount(ItemKind kind, int amount) {
    const bool isPrice = kind == ItemKind::Originprice;
    const Transform* items = kind == ItemKind::Coins ? coins_rewardItems : diamonds_rewardItems;
    const Transform* label = items && items->ChildCount() > 0 ? &items->Child(0) : nullptr;
    if (isPrice) label = GetTransform().FindDeep("originprice");
    if (Text* text = label ? label->GetComponent<Text>() : nullptr)
        text->SetText((isPrice ? "" : "x") + std::to_string(amount));
}

void ActionActivity::Register() {
    Class<ActionActivity, DMActionActivity>("ActionActivity")
        .Field("ActivityKey", &ActionActivity::activityKey)
        .Field("Coins_rewardItems", &ActionActivity::coins_rewardItems)
        .Field("Diamonds_rewardItems", &ActionActivity::diamonds_rewardItems);
}

}
