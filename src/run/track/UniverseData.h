#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "kinds/GadgetType.h"

namespace Brenvik::Velmora {

class StageData;
class WorldData;

/// All worlds of the game, and the stages that belong to none.
class UniverseData : public Engine::Asset {
public:
    using WorldList = Engine::List<Engine::Ref<WorldData>>;

    Engine::Ref<WorldData> mainWorld; // where the tutorials run
    WorldList allWorlds;              // in the order of unlocking; a world's index is its position here
    WorldList gadgetWorlds;
    Engine::Ref<StageData> benchmarkStage;
    Engine::Ref<StageData> tutorialStage;
    Engine::Ref<StageData> rooftopTutorialStage;
    Engine::Ref<StageData> gadgetTutorialStage;

    /// An index outside the list gives the main world.
    WorldData* GetWorldByIndex(int index) const;
    WorldList GetUnlockedWorlds(int lastUnlockedWorldIndex) const;
    /// Throws ArgumentError if the gadget has no world.
    WorldData* GetWorldForGadgetType(GadgetType gadgetType) const;
    void AddGadgetWorlds(WorldList& list) const;
    bool IsStageValid(std::string_view stageName) const;
    bool IsTestMode() const { return false; }

    /// Keeps the first universe that it is given as the one in use, and returns that one, whatever it is given later.
    static UniverseData* GetLevelBlockEditorWorldIfExists(UniverseData* universe);

    static void Register();
};

}
