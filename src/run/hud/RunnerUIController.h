#pragma once

#include "engine/objects/Routine.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Canvas;
class Image;
class Sprite;
class Text;
}

namespace Brenvik::Velmora {

class BoostArc;
class BoostsUIController;
class BossQTEUIController;
class CurrencyUIController;
class DoubleUpPanelController;
class GameActionButton;
class HighScoreApproachController;
class ProgressBarController;
class RunnerComboController;
class RunnerController;
class RunnerManager;
class RunnerSpecialEventUiController;
class RunnerStateData;
class ScorePanelController;
class SeasonalTokenEventManager;
class SpecialEventsManager;
class UIManager;
enum class CharacterType : int;

/// The screen over a run: score, currencies, pause, head start, and the panels of events, gadgets and the boss.
/// The run state, the run controller, the boss fight and the gadget stages drive it.
class RunnerUIController : public OffsetedUIController {
public:
    enum class State : int { Runner, NoUI, BossQTE, Gadget };
    using Sequence = Engine::Ref<Pentaro::Orrin::OrrinSequence>;

    Engine::Ref<Engine::Canvas> sky; // what stands on the sun, and is drawn with it
    Engine::Ref<Engine::SceneObject> highscorePanel, scorePanel, gadgetsUIPanel;
    Engine::Ref<Engine::SceneObject> multiplierGO; // the badge of the score event's pass
    Engine::Ref<Engine::Transform> multiplierBoostBackground;
    Engine::Ref<CurrencyUIController> currencyUiController;
    Engine::Ref<RunnerComboController> runnerComboController;
    Engine::Ref<ScorePanelController> scorePanelController;
    Engine::Ref<HighScoreApproachController> highScoreApproachController;
    Engine::Ref<DoubleUpPanelController> doubleUpPanelController;
    Engine::Ref<RunnerSpecialEventUiController> runnerSpecialEventUiController;
    Engine::Ref<BoostsUIController> boostsController;
    Engine::Ref<BossQTEUIController> bossQTEUIController;
    Engine::Ref<GameActionButton> pauseButton, headStartButton;
    Engine::Ref<Engine::Image> scoreBackground, seasonalTokensRewardImg, seasonalTokensRewardImg2;
    Engine::List<Engine::Ref<Engine::Sprite>> scoreBackgroundSprites; // with the pass, and without it
    Engine::Ref<Engine::Text> highScoreCountDownText;
    Engine::Ref<BoostArc> boostArc;
    Engine::Ref<ProgressBarController> gadgetsProgressBar;
    Sequence showUiSequence, highScoreOrrinSequence, setHighScoreOrrinSequence, specialEventGameOverSequence;
    Sequence rewardSequence, seasonalTokenRewardSequence;
    Sequence fillGadgetProgressBarSequence, gadgetBoxRewardSequence, premiumBoxRewardSequence;
    float headStartTotalTime = 1.45f; // seconds in which a head start's score is counted
    int headStartScore = 1670;
    // The partner edition's reward of skin parts.
    Sequence seqSkinPartReward;
    Engine::Ref<Engine::Text> txtSkinPartReward;

    /// Called at every start of a run. The record is kept until the next one.
    void Init(std::shared_ptr<RunnerStateData> data, RunnerManager& runnerManager, RunnerController& controller,
              SpecialEventsManager& specialEventsManager, SeasonalTokenEventManager& tokenEventManager,
              UIManager& uiManager);
    void OnEndRun();
    void OnExit(bool instantly);

    /// With `keepGadgetBar`, the gadget state leaves its bar and rewards as they are.
    void SetState(State state, bool keepGadgetBar = false);
    void SetStateWithDelay(State state, float seconds);
    State CurrentState() const { return currentState; }
    void EnableGadgetUI(bool enable) { SetState(enable ? State::Gadget : State::Runner); }
    /// These two do nothing if it is shown, or hidden, already.
    void PlayShowUIAnimation(bool afterHeadStart, bool instant);
    void PlayHideUIAnimation(bool forHeadStart, bool instant);
    void SetCharacter(CharacterType activeCharacter);

    void TryShowBoostsUI();
    void TryHideBoostsUI(bool instant);
    void OnCrash() { TryHideBoostsUI(false); }
    void TriggerHeadStart();
    void TriggerHeadStartClose();

    void UpdateGadgetProgressBar(float fraction);
    void PlaySpecialEventGameOverSequence();
    void PlaySeasonalTokenCollectSequence();
    void PlayTutorialRewardSequence();
    void PlayPremiumBoxRewardSequence();
    void PlayGadgetBoxRewardSequence();
    /// Returns false if no skin parts are due; otherwise the gadget box follows them by itself.
    bool PlaySeqSkinPartGadgetPassReward();

    // Each tells the currency bar what the run has brought so far.
    void UpdateCoinCurrency();
    void UpdateRaccoonCurrency();
    void UpdateSeasonalTokensCurrency();

    // Sequences call these.
    void IncreaseMultiplier();
    void GiveHeadStartScore(float part);
    void StartLerpToPause();
    void GoToGameOverScreen();
    void PlayFadeOut();
    void PlayFadeIn();

    void OnAwake() override;
    void OnUpdate() override;

    static void Register();

private:
    void ForgetLastRun();
    void InitTokenEvent(SeasonalTokenEventManager& tokenEventManager, UIManager& uiManager);
    void SetScoreBackground();
    void ShowStoredHighScore();
    void OnHighScoreIndicatorVisibilityChanged(bool visible);
    void OnRemainingScoreUpdated(int64_t remaining);
    Engine::Routine SetStateLater(State state, float seconds);
    void ResetBoxRewards();
    void PlaySeqSkinPartGadgetStartReward();
    void GiveSkinParts(int amount, const std::string& source);
    void OnCurrencySequenceEnd(Pentaro::Orrin::OrrinSequence& sequence);

    std::shared_ptr<RunnerStateData> runnerStateData;
    Engine::Ref<RunnerController> runnerController;
    bool isSpecialEvent = false;
    State currentState = State::Runner;
    bool runnerUIShowing = false;
    bool highScoreUIShowing = false;
    bool gadgetsProgressCompleted = false;
    bool tokenFirstCollect = true;
    float headStartTimer = 0;
    Engine::RoutineHandle delayedState;
};

}
