#pragma once

#include <typeindex>

#include "engine/interface/controls/ListCell.h"
#include "events/missions/SpecialEventState.h"

namespace Engine {
class Image;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class Piece;
class VqGameStateManager;

/// One row of a list of missions.
struct EventCellData {
    std::type_index cellViewType = typeid(void);
    float cellSize = 0;                                   // with the gap below it, in units of the list
    std::shared_ptr<SpecialEventState> specialEventState; // null for the header
    std::shared_ptr<GoalState> goalState;
    std::string locKeyForTitle; // of the header
};

/// Lets the last row that flies away end the screen.
class CallBackForStateEnd : public Engine::Component {
public:
    void SetCloseCallbackForLastSpecialEventPanel(Engine::Callback<> callback) { closeState = callback; }
    /// Calls it once.
    void CloseLastState();

private:
    Engine::Callback<> closeState;
};

/// The base of the tickets that show missions. A template names only those parts that its kind has.
class EventCellView : public Engine::ListCell {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> hidePanelSequence;
    Engine::Ref<CallBackForStateEnd> callBackForStateEnd;

    void SetData(std::shared_ptr<const EventCellData> row, VqGameStateManager& game);
    /// Brings the timer up to date.
    void Refresh() override;

    static void Register();

protected:
    virtual void Render() = 0;
    const SpecialEventState& Mission() const { return *data->specialEventState; }
    const GoalState& Goal() const { return *data->goalState; }
    /// The title, the description and the icon.
    void ShowGoal();
    void ShowReward(const std::string& sign = "+ ");
    void ShowProgress();

    std::shared_ptr<const EventCellData> data;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Ref<Piece> titleText, descriptionText, timeLeftText, rewardAmountText, progressBarText;
    Engine::Ref<Engine::Image> iconForSpecialEvent, progressBarImage;
};

}
