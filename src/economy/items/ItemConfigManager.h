#pragma once

#include <map>

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"

namespace Brenvik::Velmora {

class ItemConfigCache;
class VqBigQueryTracker;

/// Loads the tables of items that the remote configuration lists, from the cache or from the network, and announces
/// each. For a table that isn't listed or can't be had it announces none, which means the built-in one. A download that
/// ends when another address is listed is ignored.
class ItemConfigManager : public Engine::Object, public ItemConfigSource, public UpdateGridConfigListener {
public:
    Engine::Wired<ConfigDispatcher> gridDispatcher;
    Engine::Wired<ItemConfigCache> itemConfigCache;
    Engine::Wired<VqBigQueryTracker> bqTracker;

    void Init() { gridDispatcher->AddGridListenerAndUpdate(this); }
    void OnAppResume() { RetryAllFailedRequests(); }
    /// A configuration without the list changes nothing. Outside release builds a mistake in the list throws.
    void UpdateGridConfig(const Engine::Json& grid) override;

private:
    void ReportBadEntry(const std::string& type, const std::string& url, const char* reason, const char* complaint);
    void UpdateItemsCache(const std::string& type, const std::string& url, const std::string& hash);
    void OnDownloadFailed(const ItemConfigRequest& request, const std::string& url, const std::exception_ptr& error);
    void RetryAllFailedRequests();
    bool IsListed(const std::string& type, const std::string& url) const;

    std::map<std::string, std::string> listedUrls;           // by type
    std::map<std::string, ItemConfigRequest> failedRequests; // by address
};

}
