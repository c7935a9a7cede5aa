/*
 * Converts the purchases in progress between their saved array and a map by IAP id. Several
 * purchases of one product form a chain from the latest back through `earlier`, while the array is
 * flat. Its order alone carries the chain: writing puts the oldest first, and reading links each
 * entry in front of those before it.
 */
#include "monetisation/purchases/ProcessingPurchase.h"

#include "core/logging/KvLog.h"
#include "core/util/Assert.h"

namespace Brenvik::Velmora {

using Engine::DateTime;
using Engine::Json;

namespace {

DateTime PurchaseTime(const Json& node) {
    try {
        // A time that can't be read doesn't cost the purchase. With the smallest date as its
        // finish time it counts as unfinished, and so can still be granted.
        return DateTime::FromBinary(node.AsInt64());
    } catch (const Engine::ArgumentError&) {
        return DateTime::Least;
    }
}

void AddPurchase(Json& array, const ProcessingPurchase& purchase) {
    // Recursion writes the oldest first. For a latest purchase C with B and A behind it the array
    // gets A, B, C, which ToPurchases links up as C, B, A again. The chain must not contain a
    // loop, or this would never end.
    if (purchase.earlier) AddPurchase(array, *purchase.earlier);
    array.Add(Json::Object({{"procId", purchase.processingId},
                            {"typeId", purchase.typeId},
                            {"iapId", purchase.iapId},
                            {"startTime", purchase.startTime.ToBinary()},
                            {"finTime", purchase.finishTime.ToBinary()},
                            {"data", purchase.data}}));
}

}

ProcessingPurchase::ProcessingPurchase(std::string processingId, std::string typeId, std::string iapId, Json data,
                                       DateTime startTime, DateTime finishTime)
    : processingId(std::move(processingId)), typeId(std::move(typeId)), iapId(std::move(iapId)), startTime(startTime),
      finishTime(finishTime), data(std::move(data)) {
    // The parameters have been moved from by now, so the checks must look at the members.
    Assert::HasText(this->processingId, "processingId");
    Assert::HasText(this->iapId, "iapId");
    Assert::NotNull(this->data.Exists(), "data");
}

std::string ProcessingPurchase::ToString() const {
    return Engine::Format(
        "[ProcessingPurchase: ProcessingId={0}, TypeId={1}, IapId={2}, StartTime={3}, FinishTime={4}]", processingId,
        typeId, iapId, startTime.ToText(), finishTime.ToText());
}

ProcessingPurchases ProcessingPurchaseParser::ToPurchases(const Json& array) {
    ProcessingPurchases purchases;
    for (const Json& node : array.Items()) {
        try {
            // This may throw, and so comes before the map is touched: a damaged entry leaves no
            // null purchase under its id.
            auto purchase = std::make_shared<ProcessingPurchase>(ToPurchase(node));
            auto& latest = purchases[purchase->iapId];
            // The former latest moves behind this purchase, which takes its place in the map. For
            // the first of an id that is null, and ends the chain.
            purchase->earlier = std::exchange(latest, purchase);
        } catch (const Engine::ArgumentError& error) {
            KvLog::ErrorT("PurchasingManager", error, "A saved purchase is damaged: {0}", node.ToText());
        }
    }
    return purchases;
}

ProcessingPurchase ProcessingPurchaseParser::ToPurchase(const Json& node) {
    return ProcessingPurchase(node["procId"].AsText(), node["typeId"].AsText(), node["iapId"].AsText(), node["data"],
                              PurchaseTime(node["startTime"]), PurchaseTime(node["finTime"]));
}

Json ProcessingPurchaseParser::ToJson(const ProcessingPurchases& purchases) {
    Json array = Json::Array();
    for (const auto& [iapId, purchase] : purchases) AddPurchase(array, *purchase);
    return array;
}

}
