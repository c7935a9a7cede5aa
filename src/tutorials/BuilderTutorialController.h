/*
 * Accepts the builder's tutorial calls without acting on them, and answers each attempt to set up
 * or start with false.
 */
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

class AttractionUpgradeButtonUIController;
class BoxesManager;
class BuilderScrollController;
class TutorialManager;
class VqBigQueryTracker;
// The stated `int` makes this a complete type, so it can be passed by value below without its
// header.
enum class BuilderEnterScenario : int;

/// Not built yet: teaches the first upgrade.
class BuilderTutorialController : public Engine::Component {
public:
    void Init(TutorialManager&, BoxesManager&, VqBigQueryTracker&, BuilderScrollController&,
              const Engine::List<Engine::Ref<AttractionUpgradeButtonUIController>>&) {}
    bool TrySetupForTutorial(BuilderEnterScenario) { return false; }
    bool TryStartTutorialForUi() { return false; }
    void OnAttractionUpgrade() {}
    void TryStopTutorial() {}

    static void Register();
};

}
