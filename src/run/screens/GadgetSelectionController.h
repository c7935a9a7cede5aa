#pragma once

#include "engine/objects/List.h"
#include "kinds/GadgetType.h"
#include "run/screens/GadgetSelectionData.h"
#include "screens/stack/SceneController.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CharacterSkinGroup;
class GadgetController;
class Prop;

/// The scene of the gadget selection. The hero and the block they stand on are moved aside, where road and scenery pass
/// by without end, and one gadget at a time turns beside them. `OnExit` puts everything back.
class GadgetSelectionController : public SceneController {
public:
    static constexpr float OffsetX = 100;

    Engine::Ref<Engine::SceneObject> holographicWatchPrefab; // it is shown itself, not copied
    Engine::Ref<Pentaro::Orrin::OrrinSequence> transitionSequence;

    /// Starts with the gadget that the manager has selected, or else with the first available one.
    void Init(const GadgetSelectionData& selectionData);
    void LoadSelectedGadget();
    /// Goes round the available gadgets, and returns the one that shows now.
    GadgetType ChangeSelectedGadget(bool next);
    void OnWatchTransition();
    void OnLateUpdate() override;
    /// Does nothing unless the scene is set up. Whoever has taken a gadget leaves the track soon.
    void OnExit(bool withGadget);

    static void Register();

private:
    void FindAvailableGadgets();
    void StartEndlessRoad();
    void TakeSceneryAlong(float aside);
    void EndEndlessRoad(bool withGadget);

    GadgetSelectionData run;
    Engine::Ref<const CharacterSkinGroup> characterSkinGroup;
    Engine::List<Engine::Ref<GadgetController>> availableGadgets;
    int selectedIndex = 0;
    float speed = 0;

    // Where things were before.
    Engine::Vector3 originalCharacterPosition{0};
    Engine::Vector3 originalWorldSpacePosition{0};
    Engine::Vector3 originalLevelBlockPosition{0};
    Engine::List<Engine::Vector3> originalRoadPositions;
    std::vector<std::pair<Engine::Ref<Prop>, Engine::Vector3>> scenery;
};

}
