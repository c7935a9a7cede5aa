#include "economy/items/ItemConfigManager.h"

#include "core/util/BuildConfig.h"
#include "economy/items/ItemConfigCache.h"
#include "economy/items/ItemConfigTypes.h"
#include "engine/base/Log.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

static const List<std::string>& SupportedItemConfigurations() {
    using namespace ItemConfigTypes;
    static const List<std::string> types{BountyBoxesFree,   BountyBoxesRaccoon,   BountyBoxesPremium,
                                         BountyBoxesGadget, BuilderUpgradePrices, RandomRewardVideo,
                                         SkinPurchases};
    return types;
}

void ItemConfigManager::UpdateGridConfig(const Json& grid) {
    if (!grid.Has("cIsCs")) return;
    listedUrls.clear();
    List<std::string> notListed = SupportedItemConfigurations();
    for (const Json& entry : grid["cIsCs"].Items()) {
        const std::string type = entry["t"].AsText();
        const std::string url = entry["u"].AsText();
        if (url.find_first_not_of(" \t\r\n") == std::string::npos)
            ReportBadEntry(type, url, "Url not provided", "No url provided");
        else if (notListed.Remove(type)) {
            listedUrls[type] = url;
            UpdateItemsCache(type, url, entry["sha"].AsText());
        } else if (SupportedItemConfigurations().Contains(type))
            ReportBadEntry(type, url, "Duplicated item configuration", "Duplicated item configuration");
    }
    for (const std::string& type : notListed) onItemConfigCacheUpdate(type, nullptr);
}

void ItemConfigManager::ReportBadEntry(const std::string& type, const std::string& url, const char* reason,
                                       const char* complaint) {
    if (BuildConfig::IsProdOrDevel()) throw Error(Format("{0} - invalid grid data", complaint));
    bqTracker->AddCdnErrorEvent(type, url, Format("Failed parsing grid ({0})", reason), 0);
}

void ItemConfigManager::UpdateItemsCache(const std::string& type, const std::string& url, const std::string& hash) {
    if (const auto cached = itemConfigCache->TryToGetCachedItems(url, type)) {
        onItemConfigCacheUpdate(type, cached);
        return;
    }
    const auto onFinish = [this](const std::shared_ptr<const ItemConfig>& config) {
        failedRequests.erase(config->url);
        if (IsListed(config->type, config->url)) onItemConfigCacheUpdate(config->type, config);
    };
    const auto onError = [=, this](const std::exception_ptr& error) { OnDownloadFailed({type, hash}, url, error); };
    itemConfigCache->DownloadAndCacheItems({nullptr, {this, onFinish}, {this, onError}}, url, type, hash);
}

void ItemConfigManager::OnDownloadFailed(const ItemConfigRequest& request, const std::string& url,
                                         const std::exception_ptr& error) {
    ++failedRequests.try_emplace(url, request).first->second.numberOfFails;
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& reason) {
        const std::string text = Format("Failed downloading ({0})", reason.what());
        Log::Warning(Format("{0}: {1}", request.type, text));
        bqTracker->AddCdnErrorEvent(request.type, url, text, 0);
    }
    if (IsListed(request.type, url)) onItemConfigCacheUpdate(request.type, nullptr);
}

void ItemConfigManager::RetryAllFailedRequests() {
    constexpr int MostFails = 3;
    for (const auto& [url, request] : failedRequests)
        if (request.numberOfFails < MostFails && IsListed(request.type, url))
            UpdateItemsCache(request.type, url, request.hash);
}

bool ItemConfigManager::IsListed(const std::string& type, const std::string& url) const {
    const auto listed = listedUrls.find(type);
    return listed != listedUrls.end() && listed->second == url;
}

}
