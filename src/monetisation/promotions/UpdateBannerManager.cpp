/*
 * Fills in the update banner's part of the shared promotion logic: its own JSON key, its storage
 * and the rule of one closing per session. `Init` has to create the persister and the unmarshaller
 * before the base's `Init`, which reads the stored campaign through both.
 */
#include "monetisation/promotions/UpdateBannerManager.h"

#include "core/session/AppSession.h"

namespace Brenvik {

using Engine::Json;

void UpdateBannerCampaignPersister::DeleteCampaign() {
    campaignJ = {};
    ClearPrefs();
}

std::shared_ptr<UpdateBannerCampaign> UpdateBannerUnmarshaller::UnmarshalAdditional(const Json& node) const {
    auto campaign = std::make_shared<UpdateBannerCampaign>();
    campaign->type = node["t"].AsText();
    return campaign;
}

Json UpdateBannerUnmarshaller::MarshalAdditional(Json node, const UpdateBannerCampaign& campaign) const {
    return node.Set("t", campaign.type);
}

void UpdateBannerManager::Init() {
    promoCampaignPersister = std::make_unique<UpdateBannerCampaignPersister>();
    promoUnmarshaller = std::make_unique<UpdateBannerUnmarshaller>();
    PromoManager::Init();
}

// The session is checked first, so a closed banner doesn't reach the base's check, which may
// replace an expired campaign.
bool UpdateBannerManager::CanShow() { return lastSession != appSession->SessionId() && PromoManager::CanShow(); }

void UpdateBannerManager::OnClose() { lastSession = appSession->SessionId(); }

void UpdateBannerManager::MakeAction(const PromoCampaign& tapped) {
    OnClose();
    PromoManager::MakeAction(tapped);
}

}
