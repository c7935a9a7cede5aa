#pragma once

#include "economy/partner/skins/ShopDMSkinPaetCellData.h"
#include "engine/interface/RawImage.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class DMPartSpriteConfiguration;
class DMShopGift;
class DMSkinPartAnimation;
class DMSkinPartCellView;
class GameActionButton;
class Piece;

/// The skin shop: the chosen entry on a hero, with its price, above a stamp for each entry and the gift. The stamps
/// and the preview's stage are made when it gets its first row, and live as long as it does.
class ShopDMSkinPartCellView : public ShopCellView {
public:
    Engine::Ref<Piece> title, kindText, skinPriceTxt, timeLeftText;
    std::string skinText, partFormat; // of `kindText`; the latter with the parts that are owned and all of them
    Engine::Ref<GameActionButton> btnBuy;
    Engine::Ref<Engine::SceneObject> buyPass; // takes the button's place for a skin that is owned
    Engine::Ref<Engine::RawImage> preview;
    Engine::Ref<DMSkinPartAnimation> dmSkinPartEnv; // a template
    Engine::Ref<DMPartSpriteConfiguration> dmPartSpriteConfiguration;
    Engine::List<Engine::Ref<DMSkinPartCellView>> dmSkinPartCellObj; // entries beyond these aren't shown
    Engine::Ref<DMShopGift> shopGift;

    void SetData(std::shared_ptr<ShopCellData> data) override;
    void RefreshCellView() override;
    void WhenEnabled() override { EnablePreview(true); }
    void WhenDisabled() override { EnablePreview(false); }
    void WhenDestroyed() override;

    static void Register();

private:
    void CreateCharacterEnv();
    void EnablePreview(bool enable);
    void InitCell();
    void ButtonClickCallBack(const DMSkinPartData& entry);
    void Select(const DMSkinPartData& entry);
    void ReportShow() const;
    void ShowStamps();
    void ShowPrice();
    void ShowPreview();
    void ShowNewParts();
    Engine::Routine ShowPreviewOnceRead();
    Engine::Sprite* IconOf(const DMSkinPartData& entry) const;
    ShopDMSkinPaetCellData& Row() const { return Data<ShopDMSkinPaetCellData>(); }

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Ref<DMSkinPartAnimation> dmSkinPartAnimation;
    Engine::List<Engine::Ref<DMSkinPartCellView>> dmSkinPartCellViews; // those in use
    std::optional<DMSkinPartData> curSkinPartData;
    SkinPartType partsInPreview = NoSkinParts; // what the player owned when it was made
    Engine::RoutineHandle previewRoutine;
    int secondsShown = -1;
};

}
