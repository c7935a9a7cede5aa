#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Rectangle;
class Text;
}

namespace Brenvik::Velmora {

class GameActionButton;
class ImageLooper;

/// The pages that ask before an account is deleted, and what shows while that runs or after it has failed.
class UserDataDelAffirmUIController : public OffsetedUIController {
public:
    static constexpr float SecondsToAnswer = 30;
    static constexpr float SecondsToClear = 3; // for the last analytics events to leave

    void OnAwake() override;
    void OnUpdate() override;

    /// Sizes are those of a picture 1080 wide.
    void SetDlgContextDesc(const std::string& title, const std::string& context, int titleSize, int contextSize);
    /// Turns tabs into indents, and a backslash with an n into a line break.
    static std::string TransformString(std::string_view text);

    bool IsDeleting() const;
    void SetDelIngShow(bool show);
    /// The deletion counts as failed unless an answer comes in time.
    void OutTimeRunFail();
    void DelFail();
    /// Has the phone clear the game's data a moment later.
    void DelSuccess();

    static void Register();

private:
    void FitPage(Engine::Rectangle& view);
    Engine::Routine FailLater();
    Engine::Routine ClearApplicationDataLater();

    Engine::Ref<GameActionButton> buttonAffirm, buttonClose, buttonRestart;
    Engine::Ref<Engine::Text> titleText, contentText;
    Engine::Ref<Engine::SceneObject> notNetGO, delIng;
    Engine::Ref<ImageLooper> imageLooper;
    Engine::RoutineHandle timeOut;
    bool hasSucceeded = false;
};

}
