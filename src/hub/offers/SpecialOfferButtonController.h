#pragma once

#include "economy/offers/OfferCountdown.h"
#include "engine/objects/Component.h"

namespace Engine {
class Graphic;
class Image;
class RawImage;
class Texture;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class UIParticleSystem;
class VqGameStateManager;

/// The tab of the active general offer, which shows only while that can be bought. It fires `SpecialOffer` with a
/// `SpecialOfferStateData`. Its screen calls it, also while it is hidden.
class SpecialOfferButtonController : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> button; // what is shown and hidden
    Engine::Ref<GameActionButton> actionButton;
    Engine::Ref<Engine::SceneObject> badge, timer;
    Engine::Ref<Engine::SceneObject> caption; // stands in for the timer
    Engine::Ref<Piece> badgeLabel, countdownText;
    Engine::Ref<Engine::SceneObject> specialOfferTag, specialOfferCustomImage; // the game's picture, or the offer's
    Engine::Ref<Engine::RawImage> customSpecialOfferRawImage;
    Engine::Ref<Engine::Graphic> buttonBackground;
    Engine::Ref<Engine::Image> starterPackImageButton;
    Engine::Ref<UIParticleSystem> glow;

    void Init(VqGameStateManager& stateManager);
    // Both do nothing before `Init`.
    void OnUpdate();
    void OnLateUpdate();
    /// Unless it is forced, it looks twice a second.
    void UpdateVisibility(bool force);
    void RevalidateOffer();
    bool IsVisible() const { return visible; }

    static void Register();

protected:
    virtual bool CanShow() const;

    Engine::Wired<VqGameStateManager> gameStateManager;
    std::shared_ptr<SpecialOfferHandler> specialOfferHandler; // none while no offer is active

private:
    void SetVisible(bool value);
    void ShowOffer();
    void UpdateBadge();
    void UpdateImage();
    void UpdateTimer();
    void ShowTimer(bool show);

    bool visible = false;
    bool glowInitialized = false;
    double nextUpdateTime = 0;
    OfferCountdown countdown;
};

}
