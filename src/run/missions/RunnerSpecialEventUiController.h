#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Rectangle;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class Piece;
class RunnerController;
class SpecialEventsManager;
class UIManager;
struct GoalState;

/// The panel that shows a mission's goal during its run: a bar, or the seconds that are left. The number also stands on
/// the sun, in the place of the score. Without `Init` it stays out of sight.
class RunnerSpecialEventUiController : public Engine::Component {
public:
    void Init(SpecialEventsManager& missions, RunnerController& run, UIManager& uiManager);
    void ShowMissionGoal() { SetShown(true); }
    void HideMissionGoal() { SetShown(false); }
    void OnEndRun();
    void ResetUi();
    void PlaySpecialEventEndAnimation();

    static void Register();

private:
    void Refresh(int progress, int amount);
    void ShowProgress(int progress);
    void SetShown(bool shown);

    Engine::Ref<Piece> goalLocalization, goalIcon, progressBarText, timerText, numberOnSun;
    Engine::Ref<Engine::Image> progressBarImage;
    Engine::Ref<Engine::Rectangle> goalLine;
    float heightAboveProgress = 0; // of the goal's line; without a bar or clock below, it stands in the middle
    Engine::Ref<Engine::SceneObject> checkmarkDisplay, progressBarObject;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> missionGoalSequence;

    Engine::Ref<SpecialEventsManager> specialEventsManager;
    Engine::Wired<RunnerController> runnerController;
    std::shared_ptr<GoalState> goalState;
    bool isShown = false;
};

}
