#pragma once

#include "engine/objects/List.h"
#include "tutorials/ScreenTutorialController.h"

namespace Brenvik::Velmora {

class AttractionUpgradeButtonUIController;
class BoxesManager;
class BuilderManager;
enum class BuilderEnterScenario : int;

/// Teaches the first upgrade, and notes that the player has found the way to a new world.
class BuilderTutorialController : public ScreenTutorialController {
public:
    using UpgradeButtons = Engine::List<Engine::Ref<AttractionUpgradeButtonUIController>>;

    /// The lesson leaves nothing else to press, so it waits until the player can pay for the first upgrade.
    static bool IsDue(const TutorialManager& tutorials, const BuilderManager& builder);

    void Init(TutorialManager& tutorials, BoxesManager& boxes, VqBigQueryTracker& tracker, BuilderManager& builder,
              const UpgradeButtons& buttons);
    /// On entering. Answers whether the rest of the screen must take no touches.
    bool TrySetupForTutorial(BuilderEnterScenario scenario);
    /// When the screen has appeared. Answers whether the tutorial has begun.
    bool TryStartTutorialForUi();
    void OnAttractionUpgrade();
    void TryStopTutorial() { Stop(); }

    static void Register();

private:
    static constexpr Step Buy{TutorialStage::BuilderTutorial, 2, "builder-buy"};
    static constexpr Step WorldUnlock{TutorialStage::BuilderWorldUnlockTutorial, 3, "builder-world-unlock"};

    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<BuilderManager> builderManager;
    UpgradeButtons upgradeButtons;
    Engine::Ref<AttractionUpgradeButtonUIController> firstButton;
};

}
