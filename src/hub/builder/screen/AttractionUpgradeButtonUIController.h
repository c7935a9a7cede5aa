#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {
class Camera;
class Image;
class Material;
class Rectangle;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik {
class RichText;
}

namespace Brenvik::Velmora {

class Balances;
class Bar;
class BuilderUIController;
class GameActionButton;
class Piece;
struct AttractionData;
struct BuilderUpgradeData;

/// The tag above an attraction: the price of its next upgrade, how far it is built, and sometimes a video in place of
/// the price. The builder's screen makes and drives it.
class AttractionUpgradeButtonUIController : public Engine::Component {
public:
    Engine::Ref<GameActionButton> gameActionButton;
    Engine::Ref<Engine::Rectangle> tutorialHandHandle;
    Engine::Ref<GameActionButton> freeVideoButton;
    Engine::Ref<RichText> priceText;
    Engine::Ref<Piece> pricePiece; // below that text
    Engine::Ref<Pentaro::Orrin::OrrinSequence> buttonSequence;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> fillSequence; // the click's animation
    Engine::Ref<Engine::SceneObject> exclamationMark;
    Engine::Ref<Piece> title;
    Engine::Ref<Engine::Image> picture; // of what the player would pay for
    Engine::Ref<Engine::SceneObject> tipBelow, tipAbove;
    Engine::Ref<Engine::Rectangle> tag; // all that shows
    float ruinDrop = 0;                 // how much lower it stands until there is more than a ruin
    Engine::Ref<Bar> progressFillImage; // one step for each upgrade
    int coinSpriteKeys = 0;             // the price text's pictures
    int gemSpriteKeys = 1;
    Engine::Colour overlayColor{0, 0, 0, 0};

    // The screen sets these.
    Engine::Vector3 worldPosition{0};
    int worldIndex = 0;
    int attractionIndex = 0;

    AttractionUpgradeButtonUIController();
    ~AttractionUpgradeButtonUIController() override;

    void Init(Engine::Camera& camera, BuilderUIController& screen, const AttractionData& attraction);
    void RefreshUi(const BuilderUpgradeData& upgrade, int levelsCount, int currentLevelIndex, const Balances& balances,
                   bool animateProgressFill);
    /// The animation goes on to start the upgrade's show.
    void SetProgressBarProgressFill(int upgradesCount, int currentLevelIndex, bool animateProgressFill);
    /// Puts it over its attraction, or most of the way from there to an edge. On a wide screen it is smaller.
    void UpdateUiPosition(bool leftmost, bool rightmost);
    bool ButtonVisible() const { return buttonVisible; }
    void SetUpgradeButtonVisible(bool isVisible, bool instant, float delay);
    void SetClickable(bool clickable);

    /// It offers the video only when both hold.
    void SetFreeButtonEnable(bool isVideoEnabled, bool highestPriority);
    /// With `reportEvent` the screen hears of the outcome, once until the tag is shown anew.
    void UpdateVideoAvailability(bool available, bool reportEvent);

    // For its sequences.
    void StartUpgradeAnimation();
    void SetOverlayColor(Engine::Colour colour);

    static void Register();

private:
    Engine::Ref<BuilderUIController> builderUIController;
    Engine::Wired<const AttractionData> data;
    Engine::Ref<Engine::Camera> worldCamera;
    std::unique_ptr<Engine::Material> fillMaterial;
    Engine::Vector3 usualScale{1};
    bool isVideoAllowed = false;
    bool isHighestPriority = false;
    bool buttonVisible = false;
    int upgradePrice = 0;
    std::optional<bool> videoOptionShown; // as it was last reported
};

}
