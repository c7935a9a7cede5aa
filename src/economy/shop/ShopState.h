#pragma once

#include "economy/videos/VideoOffer.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

enum class BoxType : int;
enum class VideoEventType : int;
class ScreenIapSpecialOfferHandler;
class ShopUIController;
struct GadgetShopItem;
struct ShopDMSkinPaetCellData;

/// What the shop shows, and where its list begins; without one it is all, from the top.
struct ShopStateData {
    bool scrollToTokens = false;
    bool showBoxesPanel = true;                   // and the special offers
    std::string scorllToDMSpeicalOffer = "false"; // "true" scrolls to the partner edition's offer
};

/// The shop. In a run it has tokens and gadgets only, since nothing may lead out of that. It carries out every tap on
/// its screen, and shows the rewards that wait. What is paid with the game's own currencies is taken, given and saved
/// in one step; that is in ShopStateBuying.cpp.
class ShopState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void ShowGoods();
    void OnStorePacksLoaded(Engine::Value);
    bool CheckForRewards();

    // The free box.
    void TryToOpenFreeBox();
    void PrepareToWatchVideo();
    void FreeBoxVideoClipCompletionCallback(const RewardedAdData& adData);
    void OnVideoAvailabilityChanged(bool);
    void OnFreeBoxVideoShow(bool isAvailable);
    void ReportFreeBoxVideo(VideoEventType type, const RewardedAdData& adData);
    void OpenBox(BoxType type, const std::string& source);

    // Buying.
    void Buy(const Engine::Value& goods);
    void BuySpecialOffer(const std::shared_ptr<ScreenIapSpecialOfferHandler>& handler);
    void BuyGadget(const GadgetShopItem& item);
    void TryToBuyRaccoonBox();
    void TryToOpenPremiumBox();
    void DMBuySkinPart(const ShopDMSkinPaetCellData& row);
    bool EnsureTokens(int price);

    struct Progress {
        Engine::Ref<ShopUIController> shopUIController;
        std::shared_ptr<ShopStateData> shopStateData; // of this entry
        bool showsBoxes = true;                       // and the special offers
        bool showsTokenPacks = false;
        bool isOutdated = false;               // the list is
        bool isOffline = false;                // as the list says
        std::optional<bool> freeBoxVideoEvent; // whether there is a video, as analytics were last told
    };
    Visit<Progress> now{*this};
    VideoOffer freeBoxVideo{*this, VideoFlow::FreeBox};
};

}
