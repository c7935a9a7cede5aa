#pragma once

#include "engine/values/DateTime.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

/// Counts down to the daily reward, and offers it when it is due. The shop shows it in place of its list.
class ZavavoRewardUIController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> claimButton, closeButton;
    Engine::Ref<Piece> timeTillRewardText;
    Engine::Ref<Engine::SceneObject> freeRewardTextObject, getFreeRewardTextObject, timerObject, rewardPanel;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> showHideSequence;

    void Init(Engine::TimeSpan timeTillReward, bool fromShop);
    bool Inited() const { return inited; }
    void EnableRewardsPanel(bool enable);
    /// Does nothing before `Init`.
    void EnableUI(bool enable, bool instant);
    void OnUpdate() override;
    void OnLateUpdate() override;

    static void Register();

private:
    void ShowTimeLeft(Engine::TimeSpan left);

    static constexpr int Due = -1;
    int shownSeconds = -2; // none yet
    bool inited = false;
    bool isInShop = false; // which keeps it clear of notches and banners
};

}
