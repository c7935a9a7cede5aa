#pragma once

#include "core/platform/DisplayObstructions.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "screens/RewardType.h"

namespace Engine {
class Camera;
class Canvas;
class Sprite;
class Texture;
}

namespace Brenvik {
class DisplayObstructionsProvider;
}

namespace Brenvik::Velmora {

class CameraFreezer;
class MainTouchController;
class UIElementsConfiguration;

/// The root of all screens: two canvases and the camera that draws them, and how much of the display is cut out.
class UIManager : public Engine::Component {
public:
    // Authored.
    Engine::Ref<Engine::Camera> uiCamera; // draws the canvases while the state has no camera of its own
    Engine::Ref<MainTouchController> mainTouchController;
    Engine::Ref<Engine::Canvas> mainCanvas, overlayCanvas;
    Engine::Ref<CameraFreezer> freezer;
    Engine::Ref<DisplayObstructionsProvider> displayObstructionsProvider;
    Engine::Ref<UIElementsConfiguration> uiElementsConfiguration;
    bool toggleUICamera = true; // off while a state's camera draws the canvases

    void Init();
    void OnUpdate();

    /// The canvases stand that far in front of the camera.
    void SetMainCamera(Engine::Camera* camera, float depth);
    void EnableUICamera();
    Engine::Camera* CurrentCamera() const { return currentCamera; }

    Engine::Vector2 UiScreenSize() const; // of the main canvas, in its units
    Engine::Vector2 UiReferenceResolution() const;
    // Heights in pixels; 0 when there is none.
    float StatusBar() const { return statusBar; }
    float HomeIndicator() const { return homeIndicator; }
    bool HasObstructions() const { return hasObstructions; }
    const DisplayObstructionsInfo& DisplayObstructions() const { return displayObstructions; }

    Engine::Sprite* GetSpriteForRewardType(RewardType type) const;
    /// Of the event that runs; none before its picture has arrived.
    Engine::Sprite* GetSeasonalTokenSprite() const;
    void TryCreateSeasonalTokenSprite(const std::shared_ptr<Engine::Texture>& texture);
    static std::string GeneratedTexturePath();

    UIManager();
    ~UIManager() override;
    static void Register();

private:
    void TakeObstructions(const DisplayObstructionsInfo& info);

    DisplayObstructionsInfo displayObstructions;
    float statusBar = 0, homeIndicator = 0;
    bool hasObstructions = false;
    Engine::Ref<Engine::Camera> currentCamera;
    // With their textures. The last one counts; screens may show older ones.
    std::vector<std::pair<std::shared_ptr<Engine::Texture>, std::unique_ptr<Engine::Sprite>>> seasonalTokenSprites;
};

}
