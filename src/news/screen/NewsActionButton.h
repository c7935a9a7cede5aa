#pragma once

#include "news/screen/NewsState.h"
#include "sound/AudioEventObject.h"
#include "ui_toolkit/AbstractActionButton.h"

namespace Brenvik::Velmora {

class NewsStateManager;

/// Fires actions at the state of the news, as a `GameActionButton` does at those of the game.
class NewsActionButton : public AbstractActionButton {
public:
    void RegisterDown(NewsStateManager& manager, NewsAction action, Engine::Value data = {});
    void RegisterClick(NewsStateManager& manager, NewsAction action, Engine::Value data = {});
    void RegisterCancel(NewsStateManager& manager, NewsAction action, Engine::Value data = {});
    void UnregisterAll();

    void OnStartErrorCheck() override {}
    bool IsDownActionSet() const override { return downGameAction != NewsAction::None; }
    bool IsClickActionSet() const override { return clickGameAction != NewsAction::None; }
    bool IsCancelActionSet() const override { return cancelGameAction != NewsAction::None; }
    bool CanTriggerPointerDown() const override { return (IsDownActionSet() || IsClickActionSet()) && CanFire(); }
    bool CanTriggerPointerClick() const override { return IsClickActionSet() && CanFire(); }
    bool CanTriggerPointerCancel() const override { return IsCancelActionSet() && CanFire(); }
    bool FireActionDown() override;
    bool FireActionClick() override;
    bool FireActionCancel() override;
    /// A delayed one ignores touches for its first second.
    bool DelayTouch() const override;
    void WhenCreated() override;

    static void Register();

private:
    void Bind(NewsStateManager& manager, Engine::Value data);
    bool CanFire() const;
    void PlayDown();
    void PlayUp();

    AudioEventObject audioEventDown, audioEventUp;
    NewsAction downGameAction = NewsAction::None;
    NewsAction clickGameAction = NewsAction::None;
    NewsAction cancelGameAction = NewsAction::None;
    Engine::Wired<NewsStateManager> stateManager;
    double createdAt = 0; // real time
};

}
