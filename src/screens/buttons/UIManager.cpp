#include "screens/buttons/UIManager.h"

#include "core/platform/DisplayObstructionsProvider.h"
#include "engine/drawing/Window.h"
#include "engine/interface/Canvas.h"
#include "engine/registry/Class.h"
#include "engine/storage/Files.h"
#include "screens/buttons/UIElementsConfiguration.h"
#include "screens/touch/MainTouchController.h"
#include "screens/widgets/CameraFreezer.h"

namespace Brenvik::Velmora {

using namespace Engine;

UIManager::UIManager() = default;
UIManager::~UIManager() = default;

void UIManager::Init() {
    TakeObstructions(displayObstructionsProvider->Info());
    displayObstructionsProvider->onInfoChange.Add(this, &UIManager::TakeObstructions);
}

void UIManager::TakeObstructions(const DisplayObstructionsInfo& info) {
    displayObstructions = info;
    statusBar = homeIndicator = 0;
    const auto display = static_cast<float>(Window::Height());
    for (auto& obstruction : displayObstructions.obstructions) {
        const Rect& rect = obstruction.rect;
        // A curved edge runs along the whole side, and a cut-out there is in nobody's way.
        if (rect.height > display / 4) continue;
        if (rect.y >= 0 && rect.y <= 100)
            statusBar = std::max(statusBar, rect.height);
        else if (rect.y + rect.height > display * 15 / 16)
            homeIndicator = std::max(homeIndicator, rect.height);
    }
    hasObstructions = statusBar > 0 || homeIndicator > 0;
}

void UIManager::OnUpdate() {
    if (mainTouchController) mainTouchController->OnUpdate();
}

void UIManager::SetMainCamera(Camera* camera, float depth) {
    currentCamera = camera;
    for (Canvas* canvas : {&*mainCanvas, &*overlayCanvas}) {
        canvas->camera = camera;
        canvas->planeDistance = depth;
        canvas->Fit();
    }
    uiCamera->SetEnabled(!toggleUICamera);
}

void UIManager::EnableUICamera() {
    uiCamera->SetEnabled(true);
    for (Canvas* canvas : {&*mainCanvas, &*overlayCanvas}) {
        canvas->camera = uiCamera;
        canvas->Fit();
    }
}

Vector2 UIManager::UiScreenSize() const { return mainCanvas->Size(); }
Vector2 UIManager::UiReferenceResolution() const { return mainCanvas->referenceSize; }

Sprite* UIManager::GetSpriteForRewardType(RewardType type) const {
    const UIElementsConfiguration& sprites = *uiElementsConfiguration;
    switch (type) {
    case RewardType::Coins:
        return sprites.coinSprite;
    case RewardType::Gems:
        return sprites.gemSprite;
    case RewardType::Tokens:
        return sprites.tokenSprite;
    case RewardType::HeadStartBoost:
        return sprites.headStartBoostSprite;
    case RewardType::RaccoonBox:
        return sprites.raccoonBoxSprite;
    case RewardType::PremiumBox:
        return sprites.premiumBoxSprite;
    case RewardType::FreeBox:
        return sprites.freeBoxSprite;
    case RewardType::JetBike:
        return sprites.jetBikeSprite;
    case RewardType::LaserShip:
        return sprites.laserShipSprite;
    case RewardType::SeasonalTokens:
        if (Sprite* token = GetSeasonalTokenSprite()) return token;
        return sprites.fallbackCurrencySprite;
    case RewardType::SupersonicBoard:
        return sprites.supersonicHoverboardSprite;
    case RewardType::GadgetBox:
        return sprites.gadgetBoxSprite;
    case RewardType::Skin:
    case RewardType::SkinPart:
    case RewardType::DMSkinPart:
        return sprites.dmSkinPartSprite;
    default:
        return sprites.fallbackCurrencySprite;
    }
}

Sprite* UIManager::GetSeasonalTokenSprite() const {
    return seasonalTokenSprites.empty() ? nullptr : seasonalTokenSprites.back().second.get();
}

void UIManager::TryCreateSeasonalTokenSprite(const std::shared_ptr<Texture>& texture) {
    if (!texture || (!seasonalTokenSprites.empty() && seasonalTokenSprites.back().first == texture)) return;
    seasonalTokenSprites.emplace_back(texture, Sprite::Of(*texture));
}

std::string UIManager::GeneratedTexturePath() { return Files::DataFolder() + "/GeneratedTextures/"; }

void UIManager::Register() {
    Class<UIManager, Component>("UIManager")
        .Field("UICamera", &UIManager::uiCamera)
        .Field("MainTouchController", &UIManager::mainTouchController)
        .Field("MainCanvas", &UIManager::mainCanvas)
        .Field("OverlayCanvas", &UIManager::overlayCanvas)
        .Field("Freezer", &UIManager::freezer)
        .Field("DisplayObstructionsProvider", &UIManager::displayObstructionsProvider)
        .Field("UIElementsConfiguration", &UIManager::uiElementsConfiguration)
        .Field("ToggleUICamera", &UIManager::toggleUICamera);
}

}
