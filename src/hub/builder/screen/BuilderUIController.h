#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Callbacks.h"
#include "engine/registry/Value.h"
#include "screens/fitting/OffsetedUIController.h"
#include "screens/states/GameAction.h"

namespace Engine {
class Camera;
class Rectangle;
}

namespace Brenvik::Velmora {

class AttractionUpgradeButtonUIController;
class BuilderManager;
class BuilderTutorialController;
class CurrencyUIController;
class GameActionButton;
class Piece;
class ScorePanelController;
class StoryLine;
struct AttractionUpgradeData;

/// The builder's screen: its buttons, the balances, the high score, and a price tag over each attraction that can still
/// be upgraded. The tags are made once, for the world that is current when it loads.
class BuilderUIController : public OffsetedUIController {
public:
    using UpgradeButtons = Engine::List<Engine::Ref<AttractionUpgradeButtonUIController>>;
    /// Whether a video is offered, the attraction, its price, and the game's own reason if it has one to offer none.
    using AddVideoObjectShowEvent = Engine::Callback<bool, int, int, const std::string&>;
    /// The attraction, and where its tag stands in the world.
    using StartUpgradeAnimationEvent = Engine::Callback<int, Engine::Vector3>;

    static constexpr float CheckForVideoInterval = 3; // seconds

    Engine::Ref<GameActionButton> closeButton;
    Engine::Ref<GameActionButton> goButton;   // to the boss, when the fight is due
    Engine::Ref<GameActionButton> playButton; // in its place at all other times
    Engine::Ref<GameActionButton> shopButton;
    Engine::Ref<GameActionButton> boxesButton;
    Engine::Ref<Engine::Transform> attractionUpgradeButtonsPlacehodler;
    Engine::Ref<ScorePanelController> scorePanelController;
    Engine::Ref<CurrencyUIController> currencyUIController;
    Engine::Ref<BuilderTutorialController> builderTutorialController;
    Engine::Ref<Engine::SceneObject> touchBlocker;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> showHideSequence;
    Engine::Ref<Piece> worldName;
    Engine::Ref<StoryLine> storyLine;

    void Init(Engine::Camera& camera, AddVideoObjectShowEvent videoShown, StartUpgradeAnimationEvent startUpgrade);
    void OnUnload() override;
    void OnLateUpdate() override;
    void InitCurrencyPanel(bool init);
    void UpdateHighScore();
    void SetBlockTouches(bool block);

    // `BuilderEvents` tell when these animations end.
    void ShowUI(bool showUpgradeButtons);
    void ShowUIAfterUpgrade();
    void HideUI();

    const UpgradeButtons& GetUpgradeButtons() const { return upgradeButtons; }
    /// Brings the tags that show up to date with the balances, the prices and the video.
    void RefreshUpgradeButtons();
    /// The upgrade is paid: its tag's bar fills, and that animation starts the show.
    void FillProgress(int attraction);
    void OnUpgradeButtonClicked(int attraction);

    /// Looks for a video every few seconds.
    void OnVideoUpdate();
    void UpdateVideoAvailability();
    void UpdateVideoAvailability(bool videoAvailable, bool reportEvents);

    // For the tags.
    void OnVideoButtonVisible(bool videoAvailable, int attraction, int price, const std::string& reason);
    void StartUpgradeAnimation(int attraction, Engine::Vector3 buttonPosition);

    static void Register();

private:
    BuilderManager& Builder() const;
    void SetUiHooksEnabled(bool listen);
    void BindButton(GameActionButton& button, GameAction action, Engine::Value data);
    void ShowWorldName(int world);
    void TryShowGoButton();
    bool CheckVideoAvailability() const;

    void SpawnAttractionUpgradeButtons();
    void AdjustButtonPositions();
    bool AreTagsElsewhere() const;
    void ShowUpgradeButtons();
    void HideUpgradeButtons();
    void HideUpgradeButtonsOnUpgrade(int upgradingAttractionIndex, float delay);
    void SetUpgradeButtonsClickEnabled(bool clickable);

    void OnUIAnimationFinished(Pentaro::Orrin::OrrinSequence&);
    void OnAttractionUpgradeIntroStart(const AttractionUpgradeData&);
    void OnAttractionUpgradeMultiplierVfxStart(const AttractionUpgradeData& upgrade);
    void OnScrollStart(int oldWorld, int newWorld, bool switchBuilderAudio);
    void OnScrollEnd(int oldWorld, int newWorld, bool isUnlockWorld);

    Engine::Ref<Engine::Camera> worldCamera;
    AddVideoObjectShowEvent onAddVideoObjectShowEvent;
    StartUpgradeAnimationEvent onStartUpgradeAnimation;
    int worldIndex = 0;
    UpgradeButtons upgradeButtons;
    Engine::Vector2 adjustedFor{0}; // the screen's size
    Engine::Matrix adjustedForLens{1.0f};
    bool isShowOrHideUIAnimationPlaying = false; // true for the one that shows
    double lastTimeCheckedForVideo = 0;
};

}
