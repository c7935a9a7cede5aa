#pragma once

#include <optional>

#include "economy/shop/cells/ShopCell.h"
#include "engine/objects/List.h"
#include "engine/values/DateTime.h"

namespace Engine {
class Image;
class Sprite;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class VqGameStateManager;

/// The screen keeps the last two members up to date.
struct IAPBoxPanelCellData : ShopCellData {
    Engine::Wired<VqGameStateManager> gameStateManager;
    bool videoAvailable = false;
    std::optional<Engine::TimeSpan> timeUntilNextFreeBoxUnlock;

    float CellSize() const override;
    const std::type_info& CellViewType() const override;
};

/// The cards of the free, the raccoon and the premium box. Their buttons fire `Box` with the `BoxType`. It also works
/// outside a list.
class ShopCellViewIAPBoxCellView : public ShopCellView {
public:
    Engine::Ref<Engine::SceneObject> freeBoxCard;
    Engine::Ref<Piece> freeButton, raccoonButton, premiumButton; // each stands beside its `GameActionButton`
    Engine::Ref<GameActionButton> infoButton;
    Engine::Ref<Piece> freeBoxTimer;
    Engine::Ref<Engine::SceneObject> exclamationMark, raccoonMaxText;
    Engine::Ref<Engine::Image> raccoonBoxImage;
    Engine::Ref<Engine::Sprite> videoSign;
    Engine::List<Engine::Ref<Engine::SceneObject>> doubleRewardFlags;

    void SetData(std::shared_ptr<ShopCellData> data) override;
    void RefreshCellView() override;

    static void Register();

private:
    void UpdateFreeBox(const IAPBoxPanelCellData& row);
    void UpdateTimer(const IAPBoxPanelCellData& row);
    void UpdateRaccoonBox(bool isFull);

    int64_t shownSeconds = -1;
};

}
