#pragma once

#include "core/state/GameStateManager.h"
#include "news/screen/NewsState.h"

namespace Brenvik::Velmora {

/// A state machine beside the game's own, idle unless the phone shows news. Meanwhile it takes the back key, and its
/// scene lies over the game's.
class NewsStateManager : public GameStateManager<NewsState, NewsAction> {
public:
    std::string Tag() const override { return "NewsStateManager"; }
    std::string LevelName() const { return NewsState::LevelName; }

    /// Opens those news. `onStateExit` tells when they have closed.
    void Enter(NewsInteraction& interaction);
    void Exit() { ChangeState(nullptr); }
    bool OnBackPress() override { return FireAction(NewsAction::BackButton); }

protected:
    Pair<NewsState*, Engine::Value> GetEntryStateAndData() override { return {&newsState, this}; }
    bool BlockStateChange(NewsState*) override { return false; }
    bool CanLoadLevel() override { return !currentState; }
    std::string LoadLevelName() override { return LevelName(); }
    void StartStateChange() override;
    void ToNullState() override;

private:
    NewsState newsState{this};
    bool isSceneLoaded = false;
};

}
