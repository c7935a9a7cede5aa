#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Object.h"
#include "monetisation/promotions/PromoCampaignPersister.h"
#include "monetisation/promotions/PromoUnmarshaller.h"

namespace Engine {
class Texture;
}

namespace Brenvik {

class EventBus;
class GridManager;
class MainExecutor;
class TrackingManager;

/// Keeps one current campaign out of those of the remote configuration, fetches its picture, and says when it may be
/// shown. A screen asks `CanShow`, takes `Texture`, and reports `WasPresented` and `Open`. It holds the campaign's
/// pointer meanwhile, as the current one may change.
class AnyPromoManager : public Engine::Object {
public:
    using CampaignPtr = std::shared_ptr<PromoCampaign>;
    static constexpr size_t CampaignHistoryLength = 20;

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<TrackingManager> trackingManager;

    AnyPromoManager();

    static std::string CreateCachePath(const std::string& folder) { return Engine::Files::PathTo(folder) + "/"; }

    virtual void Init();
    virtual void OnAppResume();
    /// On mobile data only when the player has been without Wi-Fi for long.
    virtual bool CanShow();
    virtual void WasPresented(CampaignPtr shown);
    void Open(const PromoCampaign& tapped);
    /// Throws ArgumentError before the picture is there. None when its file is damaged.
    std::unique_ptr<Engine::Texture> Texture(const PromoCampaign& of) const;

protected:
    virtual std::string LastLanConnectivityTimePrefKey() const = 0;
    virtual std::string CampaignHistoryPrefKey() const = 0;
    virtual std::string GridCampaignJsonKey() const = 0;
    virtual std::string CachePath() const = 0;
    virtual std::string AnalyticsName() const = 0;
    virtual std::vector<CampaignPtr> ReadCampaigns(const Engine::Json& list) const = 0;
    virtual Engine::Json WriteCampaign(const PromoCampaign& written) const = 0;

    virtual Engine::TimeSpan PreviewImageDownloadRetryTimeout() const { return Engine::TimeSpan::FromMinutes(1); }
    virtual Engine::TimeSpan BackendCallTimeout() const { return Engine::TimeSpan::FromSeconds(30); }
    virtual void MakeAction(const PromoCampaign& tapped);
    virtual void MakeImpressionToBackend(const PromoCampaign& shown) { CallBackend(shown.impressionUrl); }
    virtual void MakeClickToBackend(const PromoCampaign& tapped) { CallBackend(tapped.clickUrl); }
    /// Nobody reads the answer. A blank address isn't called.
    virtual void CallBackend(const std::string& url);

    CampaignPtr campaign;
    std::unique_ptr<PromoCampaignPersister> promoCampaignPersister; // set before this class's `Init`

private:
    void OnGridChange(Engine::Value);
    void RefreshCampaigns();
    /// The first that was never shown. One whose picture has failed comes behind the others.
    CampaignPtr SelectNextCampaign() const;
    bool CampaignInGrid(const PromoCampaign& sought) const;
    bool CampaignExpired() const;
    void SaveCampaign(const CampaignPtr& saved);
    void MarkWiFiConnectivity();
    void RetrieveContent(const CampaignPtr& of);
    bool CanRetryToDownloadPreviewImage(const PromoCampaign& of) const;
    Engine::Routine RetrieveImage(CampaignPtr of);

    Engine::TimeSpan maxDurationOfNoLanConnectivity;
    std::vector<CampaignPtr> campaigns;
    std::vector<std::string> campaignHistory; // ids, the oldest first
    Engine::DateTime lastWifiConnectivityTime;
    bool isCreativeRetrieving = false;
};

/// The manager of campaigns of the kind `T`.
template <class T> class PromoManager : public AnyPromoManager {
public:
    std::shared_ptr<T> Campaign() const { return std::static_pointer_cast<T>(campaign); }

protected:
    std::vector<CampaignPtr> ReadCampaigns(const Engine::Json& list) const final {
        const auto read = promoUnmarshaller->UnmarshalCampaigns(list, CachePath());
        return {read.begin(), read.end()};
    }
    Engine::Json WriteCampaign(const PromoCampaign& written) const final {
        return promoUnmarshaller->MarshalCampaign(static_cast<const T&>(written));
    }

    std::unique_ptr<PromoUnmarshaller<T>> promoUnmarshaller; // set before this class's `Init`
};

}
