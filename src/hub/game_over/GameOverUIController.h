#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Routine.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Image;
class Rectangle;
class Sprite;
class Text;
class TimelinePlayer;
}

namespace Brenvik::Velmora {

class BoxesLabelController;
class BoxesManager;
class CurrencyUIController;
class DMGameOverCurrencySkin;
class GameActionButton;
class GameOverController;
class GameOverTutorialController;
class ImageTextController;
class ProgressBarController;
class RunnerStateData;
class ScoreEventManager;
class SpecialEventsUiController;
class UIManager;
class UiAspectRatioFitter;
class VqCurrencyManager;

/// The result of a run. Its timelines say when each figure is counted and each bar is filled; what such a step does
/// stands in GameOverUIControllerCounts.cpp. After a mission it shows the mission's panel instead.
class GameOverUIController : public OffsetedUIController {
public:
    using Part = Engine::Ref<Engine::SceneObject>;
    using Timeline = Engine::Ref<Engine::TimelinePlayer>;

    Part defaultGameOverScreen, specialEventGameOverScreen;
    Part highScorePanel, highScoreVfxPanel, highScoreVfxPanelChild;
    Part currencyScoreParent, raccoonsCurrencyGO, multiplierGO, milestoneProgressBarGO, builderNotificationMarker;
    Part highScoreAnimatedGO, currenciesAnimatedParent, raccoonsProgressBarAnimatedParent,
        scorePanelAnimatedParent;                                   // timelines reveal them
    Part goButtonLightning, goButtonLightningIdle;                  // may be none
    Part progressBarFXParent, progressBarSmallFX, progressBarBigFX; // they ride on the score event's bar
    Engine::Ref<GameActionButton> buttonClose, buttonBuilder, buttonRestart, buttonBoxes, randomVideoReward;
    Engine::Ref<GameActionButton> specialEventButtonClose, specialEventRestart, specialEventClaim;
    Engine::Ref<ImageTextController> scoreTextController, coinBalanceImageText, raccoonBalanceImageText,
        seasonalTokenImageText;
    Engine::Ref<Engine::Text> textRaccoons, milestoneNumberText;
    Engine::Ref<ProgressBarController> raccoonsProgressBar, scoreEventBar;
    Engine::Ref<Engine::Image> scoreBackgroundImage;                  // may be none
    Engine::List<Engine::Ref<Engine::Sprite>> scoreBackgroundSprites; // without the pass, and with it
    Engine::Ref<Engine::Transform> progressBarStartPoint, progressBarEndPoint, milestoneNumberTransform;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> boxRewardSequence;
    Timeline dialogUISequence, highscoreSequence, afterHighscoreSequence, raccoonsBoxWhiteSequence, outroUISequence;
    Engine::List<Engine::Ref<UiAspectRatioFitter>> aspectRatioFitters;
    Engine::Ref<Engine::Transform> hubPanelTargetTransform;              // on the paper's edge
    Engine::Ref<Engine::Transform> videoOfferParent;                     // follows that
    Engine::Ref<Engine::Rectangle> furthestDownPanelTargetRectTransform; // the hero has the room up to it
    Engine::Ref<BoxesLabelController> boxesLabelController;
    Engine::Ref<SpecialEventsUiController> specialEventsUiController;
    Engine::Ref<CurrencyUIController> currencyUIController;
    Engine::Ref<GameOverTutorialController> tutorialController;
    AudioEventObject gameOverMusic;
    std::shared_ptr<Engine::Curve> increaseCurve; // from time to progress, both 0 to 1, for every count and fill
    float perBoxFillTime = 0.5f;                  // seconds
    float fxChange = 0.5f;                        // from here on the bar carries the big effect
    float milestoneNumberAnimationDuration = 1;
    float milestoneNumberAnimationScaleStrength = 1;
    float milestoneNumberAnimationShakeStrength = 5; // degrees

    /// `raccoonBalance` still holds the raccoons of this run. With `showTutorialBox`, all of them fill the first box.
    void Init(std::shared_ptr<RunnerStateData> data, int raccoonBalance, BoxesManager& boxes,
              VqCurrencyManager& currencyManager, bool showTutorialBox, GameOverController& stage,
              bool shouldFitCharacter, UIManager& manager);
    void DeInit();
    void OnExit();

    void ShowUI(bool anyRaccoons);
    void HideUI();
    /// Ends all counting, and shows the result as it would have stood at the end.
    void SkipDialogSequence();
    void ReshowHighScore() {
        highScoreVfxPanel->SetActive(true);
        EnableHighScoreChild(true);
    }
    void EnableHighScoreChild(bool enable) { highScoreVfxPanelChild->SetActive(enable); }
    void UpdateVideoOfferUi(bool enabled);
    void SetNotificationsMarkers(bool canShowBuilderMarker) {
        builderNotificationMarker->SetActive(canShowBuilderMarker);
    }
    void UpdateSpecialEventUi(bool activatePanel);
    void EnableSpecialEventPanel(bool enable);

    // Timelines call these. Lengths are seconds.
    void StartScoreCount(float length);
    void StartCoinCount(float length);
    void StartSeasonalTokenCount(float length);
    void StartRaccoonCount();
    void StartRaccoonBoxFill(bool);
    void TryStartScoreEventFill();
    void SetFinalTextValues();
    void TryToShowHighScore(bool);
    void TryShowBoxesTutorial();
    void TryStartRaccoonsBoxWhiteSequence();
    void EnableCurrencyAndScore(bool enable) { currencyScoreParent->SetActive(enable); }
    void EnableRaccoonsCurrency();

    void OnAwake() override;
    void OnUpdate() override;
    void OnLateUpdate() override;

    static void Register();

private:
    void InitScoreEvent();
    void InitTexts();
    void InitSkinParts();
    void InitSkinPage();
    void FitCharacterInUI();
    void StopRoutines();

    float Progress(float elapsed, float length) const;
    int CoinsToCount() const;
    Engine::Routine CountNumber(Engine::Ref<ImageTextController> display, int64_t from, int64_t to, float length);
    Engine::Routine FillRaccoonBar(int gain, float length);
    void ShowRaccoons(float count);
    void OnRaccoonBoxFilled();
    void ShowSkinPartsOfBox();
    void OnSkinPartsLanded();
    void PlayBoxReward();
    Engine::Routine FillScoreEventBar();
    void ShowScoreEventProgress(float fraction);
    void ShowFinalScoreEventProgress();
    Engine::Routine ShakeMilestoneNumber(int index);
    void TryToShowScoreEventClaimReward();

    std::shared_ptr<RunnerStateData> runnerData; // none after a mission
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<ScoreEventManager> scoreEventManager;
    Engine::Wired<UIManager> uiManager;
    Engine::Ref<GameOverController> gameOverController;
    bool fitCharacter = false;
    bool shouldShowTutorialBoxTutorial = false;
    int previousRaccoonBalance = 0;
    int raccoonsPerBox = 0;
    int currentMilestoneIndex = -1; // negative when all are reached
    float startMilestoneScore = 0;  // what was inside the milestone before the run
    float currentMilestoneGoal = 0;
    bool seProgressBarFinished = false;
    bool raccoonsProgressBarFinished = false;
    Engine::RoutineHandle raccoonsBarRoutine, scoreEventBarRoutine, numberShakeRoutine;
    std::vector<Engine::RoutineHandle> countRoutines;
    // The partner edition's skin parts.
    Engine::Ref<DMGameOverCurrencySkin> currencySkinPanel;
    int newSkinBalance = 0;
    int skinPartsOfBox = 0; // credited, and shown once the bar is full
    bool isRewardSkinPart = false;
};

}
