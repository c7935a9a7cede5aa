/*
 * Looks up the settings of a game state in a table kept as an asset, and registers the table's
 * types and fields.
 */
#include "app/states/StatesData.h"

#include "app/screens/SceneController.h"
#include "app/screens/UIController.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

const StateData* StatesData::Find(GameStates state) const {
    // With two entries for one state the first wins. The result points into the list, so it holds
    // only while the list stays unchanged.
    for (auto& entry : states)
        if (entry.gameState == state) return &entry;
    return nullptr;
}

void StatesData::Register() {
    Engine::Enumeration<Modes>("Modes", {{"Default", Modes::Default}, {"Stack", Modes::Stack}});
    Engine::RecordClass<StateData>("StateData")
        .Field("GameState", &StateData::gameState)
        .Field("Mode", &StateData::mode)
        .Field("Name", &StateData::name)
        .Field("SceneController", &StateData::sceneController)
        .Field("UIController", &StateData::uIController)
        .Field("OverlayUI", &StateData::overlayUI)
        .Field("IsFullscreen", &StateData::isFullscreen);
    Engine::Class<StatesData, Engine::Asset>("StatesData").Field("States", &StatesData::states);
}

}
