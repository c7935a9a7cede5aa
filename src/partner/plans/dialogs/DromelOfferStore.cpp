#include "partner/plans/dialogs/DromelOfferStore.h"

#include "engine/interface/Button.h"
#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/plans/dialogs/ActivityInfo.h"
#include "partner/platform/DromelPluginBase.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/states/VqGameStateManager.h"

namespace Dromel {

using namespace Engine;

bool DromelOfferStore::TransmissionData(const ActivityInput& input) {
    const auto* offers = std::get_if<OfferList>(&input);
    if (offers) dromelOfferCollections = *offers;
    return offers != nullptr;
}

void DromelOfferStore::WhenStarted() {
    DromelPluginManage::Instance().DromelBannerEnabled(false);
    OnTap(close_btn, [this] { OnExit(); });
    InitCoinsDiamonds();
    const auto& game = DromelGameCommonMain::Instance()->gameStateManager;
    screenOffsetAdjuster->Init(*game->uiManager, *game->bannerSpace);

    const Ref<Transform> list = GetTransform().FindDeep("Scroll View");
    const Ref<ScrollRectangle> scroller = list->GetComponent<ScrollRectangle>();
    for (const auto& offer : dromelOfferCollections)
        if (offer->type == DromelActivityTypEnum::OfferDialog && offer->IsOnOffer())
            AddEntry(offer, *scroller->content);
    hasEntries = true;
}

void DromelOfferStore::EachFrame() {
    if (!IsLeaving()) InitCoinsDiamonds(); // what was bought counts where it is shown
}

void DromelOfferStore::EachLateFrame() { screenOffsetAdjuster->OnLateUpdate(); }

void DromelOfferStore::AddEntry(const std::shared_ptr<DromelOfferData>& offer, Transform& content) {
    const SceneObject* original = DromelOfferManager::LoadTemplate(offer->path);
    if (!original || !original->GetComponent<ActivityInfo>()) return;
    ActivityInfo& entry = Instantiate(*original->GetComponent<ActivityInfo>(), &content);
    entry.SetName(offer->key);
    entry.Show(*offer, OfferManager());
    OnTap(entry.comfirm_btn, [this, offer] {
        Action(offer->key);
        if (IsLeaving()) return;                          // with the goods
        if (!offer->IsOnOffer()) return UpdataActivity(); // it has run out meanwhile
        const DromelActivityPayEnum price = DromelActivityPay(offer->payTypeData.id);
        if (price == DromelActivityPayEnum::Coins) StartRoutine(PointAt(user_coins_info));
        if (price == DromelActivityPayEnum::Diamonds) StartRoutine(PointAt(user_diamonds_info));
    });
    entries.push_back({offer, &entry.GetObject()});
    actionShowEvent(*offer);
}

void DromelOfferStore::InitCoinsDiamonds() {
    user_coins_info->SetText(std::to_string(OfferManager().GetGameCurrencyData("coins")));
    user_diamonds_info->SetText(std::to_string(OfferManager().GetGameCurrencyData("diamonds")));
}

Routine DromelOfferStore::PointAt(Ref<Text> balance) {
    constexpr float PopSeconds = 0.3f, PopBy = 0.25f;
    Transform& chip = *balance->GetTransform().Parent();
    for (float passed = 0; passed < PopSeconds; passed += Clock::FrameStep()) {
        chip.SetLocalScale(Vector3(1 + PopBy * std::sin(Pi * passed / PopSeconds)));
        co_await NextFrame();
    }
    chip.SetLocalScale(One);
}

void DromelOfferStore::UpdataActivity() {
    if (!hasEntries) return;
    bool isAnyLeft = false;
    for (const Entry& entry : entries) {
        if (entry.offer->IsOnOffer())
            isAnyLeft = true;
        else
            entry.object->SetActive(false);
    }
    if (!isAnyLeft) OnExit();
}

void DromelOfferStore::Register() {
    Class<DromelOfferStore, DMActionActivity>("DromelOfferStore")
        .Field("User_coins_info", &DromelOfferStore::user_coins_info)
        .Field("User_diamonds_info", &DromelOfferStore::user_diamonds_info)
        .Field("ScreenOffsetAdjuster", &DromelOfferStore::screenOffsetAdjuster)
        .Field("close_btn", &DromelOfferStore::close_btn);
}

}
