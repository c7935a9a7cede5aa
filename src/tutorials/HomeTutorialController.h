/*
 * Takes the home screen's calls without acting on them and reports that no tutorial is under way.
 * `TryShowTutorial` is the one answer that depends on its input: given false it returns true,
 * which leaves the showing to the caller.
 */
#pragma once

#include "engine/objects/Component.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik::Velmora {

class ABTestManager;
class BoxesManager;
class BuilderManager;
class CharacterManager;
class HomeUIController;
class TutorialManager;
class VqBigQueryTracker;

/// Not built yet: what the game teaches at home.
class HomeTutorialController : public Engine::Component {
public:
    void Init(TutorialManager&, CharacterManager&, BuilderManager&, BoxesManager&, ABTestManager&, VqBigQueryTracker&,
              HomeUIController&) {}
    /// Answers whether the caller still has to show the screen.
    bool TryShowTutorial(bool isUiShown) { return !isUiShown; }
    void TryStopTutorial() {}
    void PlayIntroUISequence() {}
    void OnRestore() {}
    void OnGoButtonClicked() {}
    void OnBoxesButtonClicked() {}
    void OnCharacterSelectionButtonClicked() {}
    void OnBuilderButtonClicked() {}
    void OnEventsButtonClicked() {}
    bool CanUnlockNextWorld() const { return false; }
    bool TutorialHandShown() const { return false; }
    // Returning an enumerator needs the enumeration's definition, hence the include above instead
    // of a forward declaration.
    TutorialStage GetTutorialStage() const { return TutorialStage::None; }
};

}
