/*
 * Declares the update banner as one kind of promotion: a campaign with an extra text, its storage,
 * its JSON translation and its manager. The base classes do the choosing, downloading and
 * reporting, and call the overrides here for keys, names and the action on a tap.
 */
#pragma once

#include "monetisation/promotions/PromoManager.h"

namespace Brenvik {

class AppSession;

class UpdateBannerCampaign : public PromoCampaign {
public:
    // Read from and written to the key "t".
    std::string type; // only passed on

    std::string Tag() const override { return "UpdateBannerCampaign"; }
};

class UpdateBannerCampaignPersister : public PromoCampaignPersister {
public:
    static constexpr const char* FileName = "UpdateBannerCampaign.json";

    UpdateBannerCampaignPersister() : PromoCampaignPersister(FileName) {}

    // Removes the file without needing an instance; `DeleteCampaign` also empties the copy in
    // memory.
    static void ClearPrefs() { DeleteFile(FileName); }
    void DeleteCampaign() override;
};

class UpdateBannerUnmarshaller : public PromoUnmarshaller<UpdateBannerCampaign> {
protected:
    std::shared_ptr<UpdateBannerCampaign> UnmarshalAdditional(const Engine::Json& node) const override;
    Engine::Json MarshalAdditional(Engine::Json node, const UpdateBannerCampaign& campaign) const override;
};

/// The banner that asks for an update of the app. Closed or tapped, it stays away for the rest of the session.
class UpdateBannerManager : public PromoManager<UpdateBannerCampaign> {
public:
    static constexpr const char* CacheName = "UpdateBanner";
    // Both names are keys of stored preferences, so renaming one loses what players have saved
    // under it.
    static constexpr const char* PrefLastLanConnectivityTime = "UpdateBannerManager.LastLanConnectivityTime";
    static constexpr const char* PrefCampaignHistory = "UpdateBannerManager.CampaignHistory";

    Engine::Wired<AppSession> appSession;

    void Init() override;
    bool CanShow() override;
    void OnClose();

protected:
    std::string LastLanConnectivityTimePrefKey() const override { return PrefLastLanConnectivityTime; }
    std::string CampaignHistoryPrefKey() const override { return PrefCampaignHistory; }
    // Looked up below "ad" in the grid's data.
    std::string GridCampaignJsonKey() const override { return "updateBanner"; }
    std::string CachePath() const override { return CreateCachePath(CacheName); }
    std::string AnalyticsName() const override { return "Update banner"; }
    void MakeAction(const PromoCampaign& tapped) override;

private:
    // The session of the last closing, kept in memory only. The start value works as long as no
    // session has the id -1.
    int lastSession = -1;
};

}
