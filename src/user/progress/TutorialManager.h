#pragma once

#include "engine/objects/Object.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik {
class TrackingManager;
}

namespace Brenvik::Velmora {

class UserManager;

/// What the player has done with boxes: `BoxesManager`.
class OpenedBoxes {
public:
    virtual bool WasBoxOpenedButPrizeNotClaimed() const = 0;

protected:
    ~OpenedBoxes() = default;
};

/// Which stages of the tutorials the player has done. Stages are only ever added. The mask is part of the user state.
class TutorialManager : public Engine::Object {
public:
    Engine::Wired<UserManager> userManager;
    Engine::Wired<OpenedBoxes> boxesManager;
    Engine::Wired<TrackingManager> trackingManager; // nobody asks it yet

    void Init();

    int64_t CurrentTutorialStage() const { return currentTutorialStage; }
    static constexpr int64_t BitOf(TutorialStage stage) { return int64_t(1) << static_cast<int>(stage); }
    bool IsTutorialDone(TutorialStage stage) const { return (currentTutorialStage & BitOf(stage)) != 0; }
    bool IsRunningTutorialDone() const { return IsTutorialDone(TutorialStage::RunningTutorial); }
    bool DidPickupTutorialBox() const { return IsTutorialDone(TutorialStage::TutorialBoxPickedUp); }
    bool IsBoxesIntroTutorialDone() const { return IsTutorialDone(TutorialStage::BoxesIntroTutorial); }
    bool IsBoxTutorialDone() const { return IsTutorialDone(TutorialStage::CollectTutorialBoxLoot); }
    bool IsBuilderTutorialDone() const { return IsTutorialDone(TutorialStage::BuilderTutorial); }
    bool IsCharacterTutorialDone() const { return IsTutorialDone(TutorialStage::CharacterTutorial); }
    bool IsBuilderWorldUnlockTutorialDone() const { return IsTutorialDone(TutorialStage::BuilderWorldUnlockTutorial); }
    bool IsSpecialEventOpeningDone() const { return IsTutorialDone(TutorialStage::SpecialEventOpeningTutorial); }
    bool IsRooftopTutorialDone() const { return IsTutorialDone(TutorialStage::RooftopTutorial); }
    bool IsFirstGadgetCollectTutorialDone() const { return IsTutorialDone(TutorialStage::FirstGadgetPickedUpTutorial); }
    bool IsGadgetScrollTutorialDone() const { return IsTutorialDone(TutorialStage::GadgetScrollTutorial); }
    bool IsGadgetSelectionTutorialDone() const {
        return IsFirstGadgetCollectTutorialDone() && IsGadgetScrollTutorialDone();
    }

    /// A stage that wasn't done yet is saved and sent at once.
    void SetTutorialDone(TutorialStage stage);
    /// Adds the stages of a mask, and saves nothing.
    void SetTutorialState(int64_t stages) { currentTutorialStage |= stages; }
    /// Adds the stages of the user state, and those that they imply.
    void SetCurrentAndCompletePreviousTutorialStates(bool saveToPrefs);

private:
    bool TryCompletePreviousTutorialStates();

    int64_t currentTutorialStage = 0;
};

}
