#pragma once

#include "engine/interface/controls/RecyclingList.h"
#include "events/missions/cells/EventCellView.h"

namespace Brenvik::Velmora {

/// Turns missions into the rows of a list: the running one first, then that of the hub, then the day's offer.
class EventsScrollViewController : public Engine::Component, private Engine::ListSource {
public:
    /// The screen's name is for analytics.
    void Init(VqGameStateManager& game, std::string nameOfScreen);
    /// The pop-up of new missions gets a header, three missions at most, and none that a missing hero locks.
    void CreateSpecialEventsUi(SpecialEventList missions, bool isNewMissionsScreen);
    /// Whether these are the missions that it has rows for.
    bool Shows(const SpecialEventList& missions) const;
    float Height() const;
    /// Those that are on the screen, from the top.
    Engine::List<EventCellView*> GetCellViews() const;

    void RefreshScrollView() { eventScroller->RefreshActive(); }
    /// Fills a list that has just been made higher; it does so by itself in its next frame.
    void FillView() { eventScroller->Reload(); }
    void ScrollToFirstCell();
    void StartAtLastCell();
    /// Opens the first locked mission and returns its goal, or null if there is none.
    std::shared_ptr<GoalState> UnlockMission();
    void RefreshVideoOffer();

    void WhenDestroyed() override;
    static void Register();

private:
    int Count(Engine::RecyclingList&) override { return eventCellDatas.Count(); }
    float Size(Engine::RecyclingList& list, int dataIndex) override;
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;
    void ReportShown(const GoalState& goal) const;

    Engine::Ref<Engine::RecyclingList> eventScroller;
    Engine::List<Engine::Ref<EventCellView>> eventCellViewTemplates; // one of each kind
    Engine::Wired<VqGameStateManager> gameStateManager;
    std::string screenName;
    Engine::List<std::shared_ptr<EventCellData>> eventCellDatas;
};

}
