/*
 * Takes the calls made after a run without acting on them, and answers each question with false.
 */
#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class TutorialManager;
class VqBigQueryTracker;

/// Not built yet: what the game teaches after a run.
class GameOverTutorialController : public Engine::Component {
public:
    void Init(TutorialManager&, VqBigQueryTracker&, bool /*mustUnlockWorld*/) {}
    void TryShowTutorial() {}
    void TryShowBoxesTutorial() {}
    void TryStopTutorial() {}
    void OnStateAction() {}
    void OnBountyBoxesClicked() {}
    // The answer is the same on each call, so a caller can't take it as a sign that a tutorial box
    // was picked up.
    bool TryFinishTutorialDidPickupTutorialBox() { return false; }
    bool IsBuilderWorldUnlockTutorial() const { return false; }
    bool TutorialHandShown() const { return false; }

    static void Register();
};

}
