/*
 * Turns the plans of the partner's list into entry buttons and dialogs, and handles what the
 * player does with them. CreateOfferData keeps the usable plans, and InitDromelOffer rebuilds the
 * sorted lists, the group table and the buttons from them. Open dialogs form a stack,
 * `dmActionActivities`: ShowDialog pushes, ActiconClose pops, and the banner is off while any is
 * open. Dialogs report back by plan key, and the plan is looked up and checked again before a
 * purchase. UpdataOfferGroupDic has to run after offers change, since their turn is read from its
 * table.
 */
#include "partner/plans/DromelOfferManager.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/plans/dialogs/DMActionActivity.h"
#include "partner/plans/framework/DromelCommonMain.h"
#include "partner/platform/DromelPluginBase.h"
#include "partner/platform/DromelUserPrefs.h"

namespace Dromel {

using namespace Engine;

namespace {

/// Not a stable sort: the partner's lists rely on the order that these swaps give to equal priorities.
template <class Offers> void SortByPriority(Offers& offers) {
    // With priorities A2, B2, C1 the first pass swaps A and C, which gives C1, B2, A2: the equal A
    // and B have changed places. A stable sort would keep A before B.
    for (size_t i = 0; i < offers.size(); ++i)
        for (size_t j = i + 1; j < offers.size(); ++j)
            if (offers[j]->priority < offers[i]->priority) std::swap(offers[i], offers[j]);
    for (const auto& offer : offers) offer->CheckCanShow();
}

std::string DurationText(const DromelOfferData& offer) { return offer.time ? std::to_string(offer.day) : ""; }

}

const SceneObject* DromelOfferManager::LoadTemplate(const std::string& path) {
    return Content::Load<SceneObject>(DromelOfferPath + path);
}

void DromelOfferManager::WhenStarted() {
    auto* list = DromelUsersCenterManage::Instance();
    if (!list) return;
    // Plans may have arrived before this listener existed. They wait in `earlyPlans`, and the
    // exchange empties it so that they are taken over once.
    list->activityOfferCallBack.Add(this, &DromelOfferManager::CreateOfferData);
    if (!list->earlyPlans.empty()) CreateOfferData(std::exchange(list->earlyPlans, {}));
}

// The offers

void DromelOfferManager::CreateOfferData(const List<DromelActivityData>& activities) {
    for (const DromelActivityData& activity : activities) {
        // The class follows `activity_Type`, while the plan's `type` is read from its own
        // parameters. An unknown kind yields null and is skipped.
        const auto offer = MakeOffer(DromelActivityType(activity.activity_Type));
        if (!offer) continue;
        offer->ParseOfferData(activity);
        // The first plan with a key wins; a later one with the same key is dropped, even if its
        // content differs.
        if (offer->ready && !FindOffer(offer->key)) dromelOfferDic.push_back(offer);
    }
    InitDromelOffer();
}

std::shared_ptr<DromelOfferDataBase> DromelOfferManager::MakeOffer(DromelActivityTypEnum type) {
    switch (type) {
    case DromelActivityTypEnum::StoreEnter:
        return std::make_shared<DromelOfferStoreData>(*this);
    case DromelActivityTypEnum::OfferDialog:
        return std::make_shared<DromelOfferData>(*this);
    case DromelActivityTypEnum::SignDialog:
        return std::make_shared<DromelSignOfferData>(*this);
    default:
        return nullptr;
    }
}

void DromelOfferManager::InitDromelOffer() {
    dromelOfferButtonList.clear();
    dromelOfferDialogList.clear();
    DromelCommonMain* root = DromelPluginManage::Instance().GetDromelCommonMain();
    for (const auto& plan : dromelOfferDic) {
        const auto button = std::dynamic_pointer_cast<DromelOfferStoreData>(plan);
        if (button) button->SetEnable(true); // an empty store may have something again
        if (!plan->CanShow()) continue;
        // The cast below holds because MakeOffer creates just two other classes, DromelOfferData
        // and one derived from it.
        if (button)
            dromelOfferButtonList.push_back(button);
        else
            dromelOfferDialogList.push_back(std::static_pointer_cast<DromelOfferData>(plan));
        // Registered under the plan's key, by which MakeDialog finds it again. Without a root it
        // is simply discarded.
        auto state = std::make_unique<DMActionActivityState>();
        state->path = DromelOfferPath + plan->panelPath;
        if (root) root->AddDMState(plan->key, std::move(state));
    }
    // The order matters: the group table is built from the list of dialogs, and checking the
    // buttons needs both of them.
    SortByPriority(dromelOfferDialogList);
    UpdataOfferGroupDic();
    SortByPriority(dromelOfferButtonList);
    CreateClickButton();
    // One before the start, so that the first step in CheckDailogPop lands on 0. `canAutoShow`
    // must be false along with it, or that method would use -1 as an index.
    offerDialogIndex = -1;
    canAutoShow = false;
    CheckDailogPop();
}

std::shared_ptr<DromelOfferDataBase> DromelOfferManager::FindOffer(const std::string& key) const {
    const auto found = std::ranges::find(dromelOfferDic, key, &DromelOfferDataBase::key);
    return found == dromelOfferDic.end() ? nullptr : *found;
}

void DromelOfferManager::UpdataOfferGroupDic() {
    dromelOfferGroupDic.clear();
    for (const auto& offer : dromelOfferDialogList) {
        offer->CheckCanShow(); // one that has run out must not hold up its group
        if (!offer->CanShow() || !offer->isGroup) continue;
        // Seeds the group with the first index met and then lowers it: 3, 1, 2 leaves 1.
        int& lowest = dromelOfferGroupDic.try_emplace(offer->group, offer->groupIndex).first->second;
        lowest = std::min(lowest, offer->groupIndex);
    }
}

bool DromelOfferManager::NowOffReadyToShow(const std::string& group, int index) const {
    const auto found = dromelOfferGroupDic.find(group);
    // A group without an entry holds nothing back.
    return found == dromelOfferGroupDic.end() || found->second == index;
}

bool DromelOfferManager::IsOwnedItem(const std::string& id) const {
    // An id that names a currency can't be owned, whatever `isBought` says.
    return DromelActivityPay(id) == DromelActivityPayEnum::None && isBought(id);
}

// Entry buttons

bool DromelOfferManager::OpensStore(const DromelOfferStoreData& button) const {
    // Asks the template itself, so no dialog has to be created to learn its kind.
    const SceneObject* panel = LoadTemplate(button.panelPath);
    const auto* activity = panel ? panel->GetComponent<DMActionActivity>() : nullptr;
    return activity && activity->DromActioData() == DromActioDataEnum::Store;
}

void DromelOfferManager::CreateClickButton() {
    // The buttons hang below the grid and go with it, so their table is cleared as well.
    Destroy(buttonGrid.Get());
    buttonGrid = nullptr;
    dromelOfferButtonObjectDic.clear();
    const SceneObject* grid = dromelOfferButtonList.empty() ? nullptr : LoadTemplate(DromelOfferButtonEnter);
    if (!grid) return;

    buttonGrid = &Instantiate(*grid, &GetTransform());
    for (const auto& plan : dromelOfferButtonList) {
        const SceneObject* original = plan->CanShow() ? LoadTemplate(plan->path) : nullptr;
        if (!original) continue;
        SceneObject& button = Instantiate(*original, &buttonGrid->GetTransform());
        auto* activity = button.GetComponent<DMActionActivity>();
        // A button that doesn't accept its plan is removed at once and never enters the table.
        if (activity && activity->TransmissionData(plan->key)) {
            activity->actionBuy = {this, &DromelOfferManager::ActionClick};
            dromelOfferButtonObjectDic[plan->key] = &button;
        } else {
            DestroyNow(&button);
        }
    }
    // Applies the last request of ButtonEnable to the new grid: below the same parent, or hidden
    // if there was none.
    ButtonEnable(buttonParent, bool(buttonParent));
}

void DromelOfferManager::ButtonEnable(Transform* parent, bool show) {
    // Remembered even while there is no grid, so that CreateClickButton can place a later one
    // there.
    buttonParent = show ? parent : nullptr;
    if (!buttonGrid) return;
    buttonGrid->SetActive(bool(buttonParent));
    // A hidden grid returns to the manager's own object instead of staying below the screen that
    // showed it.
    buttonGrid->GetTransform().SetParent(buttonParent ? parent : &GetTransform(), false);
    buttonGrid->GetTransform().SetAsFirstSibling();
    if (buttonParent) UpdataButtonState();
}

void DromelOfferManager::UpdataButtonState() {
    // Comes first, because IsOnOffer reads the group table.
    UpdataOfferGroupDic();
    for (const auto& [key, button] : dromelOfferButtonObjectDic)
        if (button) button->SetActive(FindOffer(key)->IsOnOffer() && offerManagerEnable);
}

void DromelOfferManager::ActionClick(const std::string& key) {
    if (Showing()) return; // a second tap
    // The offer may have run out since the button was drawn, so the state is renewed and asked
    // again before a dialog opens.
    UpdataButtonState();
    const auto button = std::static_pointer_cast<DromelOfferStoreData>(FindOffer(key));
    if (button->IsOnOffer()) ShowDialog(*button, button->OwnOffer());
}

// Popping up

void DromelOfferManager::CheckDailogPop() {
    // The candidate stays as long as it can still be had. Otherwise the search starts behind it.
    if (canAutoShow && dromelOfferDialogList[offerDialogIndex]->IsOnOffer()) return;
    canAutoShow = false;
    for (int tries = 0; tries < dromelOfferDialogList.Count() && !canAutoShow; ++tries) {
        // Goes round the list at most once: with three offers and index 2 it tries 0, 1 and 2. An
        // empty list never gets here, so there is no division by zero.
        offerDialogIndex = (offerDialogIndex + 1) % dromelOfferDialogList.Count();
        canAutoShow = dromelOfferDialogList[offerDialogIndex]->IsOnOffer();
    }
}

void DromelOfferManager::CheckNowDailogPop() {
    // Confirms or replaces an existing candidate, but doesn't look for one where there was none.
    if (canAutoShow) CheckDailogPop();
}

bool DromelOfferManager::ShowAutoDialog(const std::function<bool()>& check) {
    if (!check || !offerManagerEnable || !check() || Showing()) return false;
    // `canAutoShow` also vouches for the index used below. The buffer holds the positions that
    // have already popped up, so that none does so twice.
    if (!canAutoShow || dmAutoPopBuffer.contains(offerDialogIndex)) return false;
    const auto offer = dromelOfferDialogList[offerDialogIndex];
    if (!ShowDialog(*offer, offer)) return false;
    dmAutoPopBuffer.insert(offerDialogIndex);
    // The candidate is used up: nothing more pops up until CheckDailogPop has chosen another.
    canAutoShow = false;
    return true;
}

bool DromelOfferManager::ShowNewOfferDialog() {
    // Stops at the first dialog that really opens; if one fails, the next new offer gets its
    // chance.
    return offerManagerEnable && std::ranges::any_of(dromelOfferDialogList, [this](const auto& offer) {
               return offer->IsNewOffer() && offer->IsOnOffer() && ShowDialog(*offer, offer);
           });
}

// Dialogs

bool DromelOfferManager::ShowDialog(const DromelOfferDataBase& plan, const std::shared_ptr<DromelOfferData>& offer) {
    const DromelOfferDialogItem item = MakeDialog(plan);
    // A dialog without its component, or one that refuses its data, is taken down again before it
    // reaches the stack or touches the banner.
    if (!item.dmActionActivity || !TransmissionData(offer, *item.dmActionActivity)) {
        DestroyDialog(item);
        return false;
    }
    // Asked before the push, so the banner is switched off for the first dialog and not again for
    // those above it.
    if (!Showing()) DromelPluginManage::Instance().DromelBannerEnabled(false);
    DMActionActivity& activity = *item.dmActionActivity;
    activity.actionBuy = {this, &DromelOfferManager::ActiconBuy};
    activity.actionSign = {this, &DromelOfferManager::ActiconSign};
    activity.actionShowEvent = {this, &DromelOfferManager::AddOfferShowEvent};
    activity.actionClose = {this, &DromelOfferManager::ActiconClose};
    dmActionActivities.push_back(item);
    return true;
}

DromelOfferManager::DromelOfferDialogItem DromelOfferManager::MakeDialog(const DromelOfferDataBase& plan) {
    if (IsDM()) {
        DromelPluginManage& plugins = DromelPluginManage::Instance();
        DromelCommonMain* root = plugins.GetDromelCommonMain();
        DMDialogBase* state = root ? root->FindDMState(plan.key) : nullptr;
        if (!state || !plugins.dromelPluginBase->ShowDMStateDialog(plan.key, DMDialogShowType::Normal)) return {};
        // The state is returned even if it has no dialog, so that DestroyDialog can still leave
        // it.
        return {state->dialog ? state->dialog->GetComponent<DMActionActivity>() : nullptr, state};
    }
    const SceneObject* panel = LoadTemplate(plan.panelPath);
    // The component is looked for in the template, so nothing is created that would have to be
    // removed again.
    if (!dialogParentObject || !panel || !panel->GetComponent<DMActionActivity>()) return {};
    SceneObject& dialog = Instantiate(*panel, dialogParentObject);
    dialog.SetActive(true);
    return {dialog.GetComponent<DMActionActivity>()};
}

bool DromelOfferManager::TransmissionData(const std::shared_ptr<DromelOfferData>& offer, DMActionActivity& activity) {
    switch (activity.DromActioData()) {
    case DromActioDataEnum::Offer:
    case DromActioDataEnum::Sign:
        // An offer or calendar dialog needs a plan of its own. The store takes the whole list
        // instead, so a button without an offer can open it.
        return offer && activity.TransmissionData(offer);
    case DromActioDataEnum::Store:
        return activity.TransmissionData(dromelOfferDialogList);
    default:
        return false;
    }
}

void DromelOfferManager::DestroyDialog(const DromelOfferDialogItem& item) {
    if (item.dmActionActivity) item.dmActionActivity->ForgetManager();
    // A dialog that belongs to a state is left to that state's OnExit; only the copies made by
    // MakeDialog itself are destroyed below.
    if (item.dmDialog) return item.dmDialog->OnExit();
    if (!item.dmActionActivity) return;
    SceneObject& dialog = item.dmActionActivity->GetObject();
    dialog.SetActive(false); // or it might still start in this frame
    Destroy(&dialog);
}

void DromelOfferManager::ActionExit() {
    if (!Showing()) return;
    // The foremost dialog is asked to leave by itself. If its component is gone, the entry is
    // closed directly, or it would block the stack.
    if (DMActionActivity* foremost = dmActionActivities.back().dmActionActivity)
        foremost->OnExit();
    else
        ActiconClose();
}

void DromelOfferManager::ActiconClose() {
    if (!Showing()) return;
    // Copied, because pop_back destroys the entry. It leaves the stack before the dialog is taken
    // down, so Showing already gives the new answer by then.
    const DromelOfferDialogItem item = dmActionActivities.back();
    dmActionActivities.pop_back();
    DestroyDialog(item);
    if (!Showing()) DromelPluginManage::Instance().DromelBannerEnabled(true);
    UpdataButtonState();

    const auto below = dmActionActivities; // they may close too
    for (auto each = below.rbegin(); each != below.rend(); ++each)
        if (each->dmActionActivity) each->dmActionActivity->UpdataActivity();
}

bool DromelOfferManager::CloseDialogSuccess() {
    ActiconClose();
    // With two dialogs open, the first call returns false and the second true.
    return !Showing();
}

// Buying and signing

void DromelOfferManager::ActiconBuy(const std::string& key) {
    const auto offer = FindOffer(key);
    // The offer may have ended while its dialog was open, so it is checked again. The test of the
    // type also keeps calendars out of the purchase.
    if (Showing() && offer && offer->type == DromelActivityTypEnum::OfferDialog && offer->IsOnOffer())
        OfferBuy(static_cast<DromelOfferData&>(*offer));
}

void DromelOfferManager::ActiconSign(const std::string& key, const std::string& reward) {
    const auto offer = FindOffer(key);
    if (Showing() && offer && offer->type == DromelActivityTypEnum::SignDialog && offer->CanShow()) OfferSign(reward);
}

void DromelOfferManager::ActionRewardClose(DromelOfferData& offer) {
    // Stored first, so that the bought offer is off before anything else runs. The event must
    // precede ActionExit, since PageOrigin looks at the open dialog. The group table follows,
    // which passes the turn to the group's next offer, and then the pop-up candidate is checked
    // against it.
    offer.SetEnable(false);
    Guarded("analytics of an offer", [&] { AddOfferEvent("special-offer-purchase", offer); });
    UpdataOfferGroupDic();
    CheckNowDailogPop();
    ActionExit();
}

// Analytics

void DromelOfferManager::AddOfferShowEvent(const DromelOfferData& offer) {
    Guarded("analytics of an offer", [&] {
        if (offer.type == DromelActivityTypEnum::SignDialog)
            AddSignEvent(offer);
        else
            AddOfferEvent("special-offer-show", offer);
    });
}

void DromelOfferManager::AddOfferEvent(const std::string& eventId, const DromelOfferData& offer) {
    // Prices other than real money share one ending: an offer for coins is also reported as
    // "special-offer-show_diamonds".
    DromelPluginManage::Instance().AddKvBQEvents(
        {.groupId = "special-offer",
         .eventId = eventId + (offer.payTypeData.id == "rmb" ? "_rmb" : "_diamonds"),
         .p1 = offer.key,
         .p2 = PageOrigin(),
         .p3 = offer.priority,
         .p4 = offer.payTypeData.value,
         .p5 = offer.discountText,
         .customData = DurationText(offer)});
}

void DromelOfferManager::AddSignEvent(const DromelOfferData& offer) {
    const int day = DromelUserPrefs::GetInt(DromelSignOfferData::DayIndexKey);
    const auto& rewards = offer.dromelOfferTypeDatas;
    // A stored day outside the list reports an empty reward with the value 0 instead of reading
    // past the end.
    const DromelOfferTypeData reward = day >= 0 && day < rewards.Count() ? rewards[day] : DromelOfferTypeData();
    DromelPluginManage::Instance().AddKvBQEvents({.groupId = "dromel-Sign",
                                                  .eventId = "sign",
                                                  .p1 = offer.key,
                                                  .p2 = PageOrigin(),
                                                  .p3 = DromelUserPrefs::GetInt(DromelSignOfferData::LoginDaysKey),
                                                  .p4 = reward.value,
                                                  .p5 = reward.id,
                                                  .customData = DurationText(offer)});
}

std::string DromelOfferManager::PageOrigin() const {
    if (!Showing()) return "";
    const DMActionActivity* foremost = dmActionActivities.back().dmActionActivity;
    // Tells whether an event came from the store's dialog or another one. With none open the
    // origin stays empty.
    return foremost && foremost->DromActioData() == DromActioDataEnum::Store ? "shop-window" : "pop-up/";
}

void DromelOfferManager::Register() { Class<DromelOfferManager, Component>("DromelOfferManager"); }

}
