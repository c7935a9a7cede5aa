/*
 * Looks up a state's entry in the designers' table, and registers the table with its entry and
 * mode types under their content names.
 */
#include "screens/states/StatesData.h"

#include "engine/registry/Class.h"
#include "screens/stack/SceneController.h"
#include "screens/stack/UIController.h"

namespace Brenvik::Velmora {

// The first match wins, so a second entry for the same state is never found. The pointer leads
// into the list itself and holds only while that is unchanged.
const StateData* StatesData::Find(GameStates state) const {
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
        .Field("UIController", &StateData::uiController)
        .Field("OverlayUI", &StateData::overlayUI)
        .Field("IsFullscreen", &StateData::isFullscreen);
    Engine::Class<StatesData, Engine::Asset>("StatesData").Field("States", &StatesData::states);
}

}
