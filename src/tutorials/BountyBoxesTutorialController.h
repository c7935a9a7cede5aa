#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BoxesManager;
class TutorialManager;
class VqBigQueryTracker;

/// Not built yet: the hand that teaches opening the first box.
class BountyBoxesTutorialController : public Engine::Component {
public:
    void Init(TutorialManager&, VqBigQueryTracker&, BoxesManager&) {}
    void TryStartTutorial() {}
    void TryStopTutorial() {}
    void ShowCollectHandWithDelay() {}
    void OnOpenButtonClicked(bool /*isBeingOpened*/) {}
    bool TutorialInProgress() const { return false; }

    static void Register();
};

}
