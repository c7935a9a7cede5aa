/*
 * Carries requests and answers between the game and the purchase wrapper of the Android activity.
 * Requests go out through `CallStore` as a method name with arguments, and none of the buying
 * calls returns an outcome. Outcomes arrive as texts at the methods that `Register` binds by name,
 * which hand them to `storeManager`, so that has to be wired before the first one comes.
 */
#include "monetisation/purchases/StorePlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"
#include "engine/values/Json.h"
#include "engine/values/Text.h"
#include "monetisation/purchases/AbstractStoreManager.h"

namespace Brenvik::Velmora {

using Engine::Json;

namespace {

template <class T = void>
T CallStore(std::string_view method,
            const AndroidPluginManager::Arguments& arguments = AndroidPluginManager::EmptyArray) {
    return AndroidPluginManager::Instance().CallAnActivityRef<T>("getPurchaseManagerWrapper", method, arguments);
}

// `StartBuying` uses it for the two optional texts only; the pack's id goes out as it is, even
// when empty.
Engine::NativeValue TextOrNone(const std::string& text) { return text.empty() ? Engine::NativeValue() : text; }

}

bool StorePlugin::IsStoreAvailable() { return CallStore<bool>("isStoreAvailable"); }
bool StorePlugin::IsPaidUser() { return CallStore<bool>("isPaidUser"); }

void StorePlugin::StartLoadingStoreData(const std::vector<std::string>& iapIds) {
    // The ids travel as one text: "a" and "b" arrive as "a,b", so an id must not contain a comma.
    CallStore("startLoadingStoreData", {Engine::Join(iapIds, ",")});
}

void StorePlugin::StartBuying(const std::string& iapId, const std::string& typeId, const std::string& configuration) {
    CallStore("startBuying", {iapId, TextOrNone(typeId), TextOrNone(configuration)});
}

void StorePlugin::ConfirmPurchaseProcessed(const std::string& iapId, const std::string& receiptData) {
    CallStore("confirmPurchaseProcessed", {iapId, receiptData});
}

void StorePlugin::OnStoreDataLoad(const std::string& text) { storeManager->OnStoreDataLoad(text); }

void StorePlugin::OnBuyComplete(const std::string& text) {
    const Json report = Json::Parse(text);
    storeManager->OnBuyComplete(report["id"].AsText(), report["transactionId"].AsText(), report["price"].AsDouble(),
                                report["currencyId"].AsText(), report["receiptData"].AsText(),
                                report["payload"].AsText());
}

void StorePlugin::OnBuyFail(const std::string& text) {
    const Json report = Json::Parse(text);
    // The names in the report are pack ids and the values are texts about them: {"gems":
    // "cancelled"} calls `OnBuyFail("gems", "cancelled")`. A report without names calls nothing.
    for (const std::string& iapId : report.Names()) storeManager->OnBuyFail(iapId, report[iapId].AsText());
}

void StorePlugin::Register() {
    // The bound names begin with an underscore that the C++ names lack, so the two can't be
    // swapped for each other.
    Engine::Class<StorePlugin, Engine::Component>("StorePlugin")
        .Call("_OnStoreDataLoad", &StorePlugin::OnStoreDataLoad)
        .Call("_OnBuyComplete", &StorePlugin::OnBuyComplete)
        .Call("_OnBuyFail", &StorePlugin::OnBuyFail);
}

}
