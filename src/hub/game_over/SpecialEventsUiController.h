#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}

namespace Brenvik {
class Localizer;
class RichText;
}

namespace Brenvik::Velmora {

struct GoalState;

/// After a mission's run: how far its goal has come, or its reward.
class SpecialEventsUiController : public Engine::Component {
public:
    using Part = Engine::Ref<Engine::SceneObject>;

    Part panelContentSE, timerObject, progressBarObject;
    Part objectiveInProgress, objectiveInProgressOffset, objectiveCompleted, objectiveCompletedOffset;
    Engine::Ref<Localizer> objectiveText, objectiveTextInProgress;
    Engine::Ref<RichText> objectiveRichText, inProgressRichText, rewardAmount;
    Engine::Ref<Engine::Image> rewardImage, progressBarImage;
    Engine::Ref<Engine::Text> progressBarText, timerText;

    /// `tokenIcon` may be none.
    void Init(const GoalState& goal, Engine::Sprite* rewardSprite, Engine::Sprite* tokenIcon, bool activatePanel);
    void EnablePanelContentSE(bool enable) { panelContentSE->SetActive(enable); }
    /// Does nothing while the goal isn't reached.
    void ReplaceReward(int progress, int goalNumber, Engine::Sprite* sprite, int amount);

    static void Register();

private:
    void ShowReward(Engine::Sprite* sprite, std::string text);
};

}
