#include "partner/plans/dialogs/FestivalOfferDialog.h"

#include "core/prefs/UserPrefs.h"
#include "engine/content/Content.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "partner/plans/DromelOfferManager.h"

namespace Dromel {

using namespace Engine;

bool FestivalOfferDialog::TransmissionData(const ActivityInput& input) {
    offerData = OfferOf(input);
    return offerData != nullptr;
}

void FestivalOfferDialog::WhenStarted() {
    dmOfferMgr = &OfferManager();
    dmOfferMgr->AddWatchVideoListener({this, &FestivalOfferDialog::watchVideoClipComplete},
                                      {this, &FestivalOfferDialog::watchVideoClipFailed});
    if (!offerData) return;
    const auto& lines = offerData->descriptionList;
    for (int i = 0; i < std::min(lines.Count(), descriptTextList.Count()); ++i) descriptTextList[i]->SetText(lines[i]);
    const auto& rewards = offerData->dromelOfferTypeDatas;
    for (int i = 0; i < std::min(rewards.Count(), rewardTextList.Count()); ++i)
        rewardTextList[i]->SetText("x" + std::to_string(rewards[i].value));

    if (Button* video = FindButton("WatchVideo_btn")) {
        video->GetObject().SetActive(dmOfferMgr->VideoAvalible());
        OnTap(video, [this] { dmOfferMgr->showVideoClip(); });
    }
    OnTap(FindButton("getReward_btn"), [this] { watchVideoClipFailed(); });
}

void FestivalOfferDialog::WhenDisabled() {
    if (!dmOfferMgr) return;
    dmOfferMgr->RemoveWatchVideoListener({this, &FestivalOfferDialog::watchVideoClipComplete},
                                         {this, &FestivalOfferDialog::watchVideoClipFailed});
}

void FestivalOfferDialog::Grant(int factor) {
    if (IsLeaving() || !offerData || !offerData->IsOnOffer()) return;
    const auto& rewards = offerData->dromelOfferTypeDatas;
    if (!std::ranges::all_of(rewards, [this](const auto& item) { return dmOfferMgr->CanGrant(item); })) return;

    const Brenvik::UserPrefs::OneSave flagAndRewards;
    offerData->SetEnable(false);
    for (const DromelOfferTypeData& item : rewards) dmOfferMgr->PurchaseItem(item.id, item.Times(factor));
    dmOfferMgr->ActionRewardClose(*offerData);
}

void FestivalOfferDialog::Register() {
    Class<FestivalOfferDialog, DMActionActivity>("FestivalOfferDialog")
        .Field("DescriptTextList", &FestivalOfferDialog::descriptTextList)
        .Field("RewardTextList", &FestivalOfferDialog::rewardTextList);
}

void DmplanPopupDialog::WhenStarted() {
    const auto close = [this] {
        Close();
        Destroy(&GetObject()); // no manager has to have opened it
    };
    for (Button* button : {GetComponent<Button>(), FindButton("Icon"), FindButton("toyIcon")}) OnTap(button, close);
}

void DmplanPopupDialog::ShowToy(const std::string& toyID) {
    const std::string folder = std::string(DromelOfferManager::DromelOfferPath) + "ToyTexture/";
    Sprite* picture = nullptr;
    for (const RewardToyInfo& toy : toyList)
        if (toy.toyID == toyID) picture = Content::Load<Sprite>(folder + toy.toyIconname);
    const Ref<Transform> icon = GetTransform().FindDeep("Icon");
    const Ref<Image> image = icon->GetComponent<Image>();
    image->SetSprite(picture);
}

void DmplanPopupDialog::Register() {
    RecordClass<RewardToyInfo>("RewardToyInfo")
        .Field("ToyID", &RewardToyInfo::toyID)
        .Field("toyIconname", &RewardToyInfo::toyIconname);
    Class<DmplanPopupDialog, DMActionActivity>("DmplanPopupDialog").Field("toyList", &DmplanPopupDialog::toyList);
}

}
