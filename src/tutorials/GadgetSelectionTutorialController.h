#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class GadgetsManager;
class TutorialManager;
class VqBigQueryTracker;

/// Not built yet: the hand that teaches choosing a gadget.
class GadgetSelectionTutorialController : public Engine::Component {
public:
    void Init(TutorialManager&, VqBigQueryTracker&, GadgetsManager&) {}
    bool TryStartTutorial() { return false; }
    void OnGadgetSelected() {}
    void OnScrollButtonClicked() {}
    void TryStopTutorial() {}
};

}
