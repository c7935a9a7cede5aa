/*
 * Sends the partner's requests on to the game's plug-in. `DromelPluginManage` checks that a
 * plug-in is installed and forwards the call; `DromelPluginBase` then picks the operation for a
 * purchase, or makes room for a dialog.
 */
#include "partner/platform/DromelPluginBase.h"

#include "monetisation/channel/DMDebug.h"
#include "partner/plans/framework/DromelCommonMain.h"

namespace Dromel {

namespace {

std::string NameOfFood(DromelPurchaseType type) {
    constexpr const char* Names[] = {"Lollipop", "Chocolate", "Pizza",    "Avocado",  "Food_3",  "Food_1",
                                     "Food_2",   "Potion_1",  "Potion_2", "Potion_3", "Potion_4"};
    // The names must keep the order of the enum from `Lollipop` on. `Pizza` is 7 and `Lollipop` 5,
    // which gives index 2; `MoonCake_1` is 16, and its index 11 lies behind the eleven names, so
    // it yields "None".
    const int index = static_cast<int>(type) - static_cast<int>(DromelPurchaseType::Lollipop);
    return index >= 0 && index < std::ssize(Names) ? Names[index] : "None";
}

}

void DromelPluginBase::Purchase(DromelPurchaseType type, int amount) {
    switch (type) {
    case DromelPurchaseType::Coins:
        return PurchaseCoins(amount);
    case DromelPurchaseType::Diamonds:
        return PurchaseDiamods(amount);
    case DromelPurchaseType::FoodPotionMax:
        return PurchaseFoodPotionMax(amount);
    case DromelPurchaseType::FoodPotionEnergy:
        return PurchaseFoodPotionEnergy(amount);
    case DromelPurchaseType::Ticket:
        return PurchaseTicket(amount);
    case DromelPurchaseType::MoonCake_1:
        return PurchaseMoonCake_1(amount);
    case DromelPurchaseType::MoonCake_2:
        return PurchaseMoonCake_2(amount);
    case DromelPurchaseType::MoonCake_3:
        return PurchaseMoonCake_3(amount);
    // Food and potions arrive here, but so does `None`, so an override of `PurchaseFood` can't
    // take the type for granted.
    default:
        DMDebug::Log("======type=======" + NameOfFood(type));
        return PurchaseFood(type, amount);
    }
}

bool DromelPluginBase::ShowDMStateDialog(const std::string&, DMDialogShowType showType) {
    DromelCommonMain* root = DromelPluginManage::Instance().GetDromelCommonMain();
    // Nothing is opened here and the key plays no part: the result only gives leave. `Add` and
    // `Only` leave the current dialog open.
    if (showType == DMDialogShowType::Normal && root && root->DMStateIsShow()) root->CloseAllDialog();
    return true;
}

void DromelPluginManage::Purchase(DromelPurchaseType type, int amount) {
    if (dromelPluginBase) dromelPluginBase->Purchase(type, amount);
}

void DromelPluginManage::CreateVideoReward(Engine::Value data) {
    if (dromelPluginBase) dromelPluginBase->CreateVideoReward(std::move(data));
}

void DromelPluginManage::DromelBannerEnabled(bool on) {
    if (dromelPluginBase) dromelPluginBase->DromelBannerEnabled(on);
}

void DromelPluginManage::AddKvBQEvents(const KvBQEvent& event) {
    if (dromelPluginBase) dromelPluginBase->AddKvBQEvents(event);
}

void DromelPluginManage::CloseDMStateDialog() {
    if (dromelPluginBase) dromelPluginBase->CloseDMStateDialog();
}

DromelCommonMain* DromelPluginManage::GetDromelCommonMain() const {
    // Null stands both for no plug-in and for a plug-in without a root.
    return dromelPluginBase ? dromelPluginBase->GetDromelCommonMain() : nullptr;
}

}
