/*
 * Builds one row of data for each mission it can show and serves these rows to a recycling list.
 * CreateSpecialEventsUi makes the rows and reloads the list, which then asks back through Count,
 * Size and View. Rows outlive the cells that show them: a mission scrolled out of sight has a row
 * but no view, so code that wants a view must expect null. Init has to come first, since building
 * rows uses the game's managers and the screen's name.
 */
#include "events/missions/screens/EventsScrollViewController.h"

#include "characters/CharacterManager.h"
#include "core/util/Assert.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/cells/SimpleCellViews.h"
#include "events/missions/cells/SpecialEventRunnerCellView.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float UnitsOfCellSize = 0.4f; // makes most tickets as high as what they hold
constexpr size_t MostNewMissions = 3;

// The type kept here is what View later compares with the templates, so each View used below needs
// a template of exactly that class.
template <class View> std::shared_ptr<EventCellData> MakeEventRow(float cellSize) {
    auto row = std::make_shared<EventCellData>();
    row->cellViewType = typeid(View);
    row->cellSize = cellSize;
    return row;
}

std::shared_ptr<EventCellData> MakeHeaderRow(int missions) {
    auto row = MakeEventRow<SpecialEventHeaderCellView>(150);
    row->locKeyForTitle = missions == 1   ? "events.popup_1"
                          : missions == 2 ? "events.popup_2"
                                          : "events.popup_3_or_more";
    return row;
}

/// Null for an offer that no ticket shows, which a downloaded table could ask for.
std::shared_ptr<EventCellData> MakeMissionRow(const SpecialEventState& mission, bool isNew) {
    // The kind of event decides before the goal does; goals are looked at just for what is neither
    // a run nor a mission of the hub. Tickets for runs and for the exchange are lower on the
    // screen of new missions.
    if (mission.eventType == EventType::Running) return MakeEventRow<SpecialEventRunnerCellView>(isNew ? 437 : 656);
    if (mission.eventType == EventType::NonRunning) return MakeEventRow<SpecialEventNonRunnerCellView>(388);
    if (mission.goalType == GoalType::ConvertCoinToGem)
        return MakeEventRow<SpecialEventConvertCoinToGemCellView>(isNew ? 319 : 433);
    if (mission.goalType == GoalType::BoostRaccoonBoxes)
        return MakeEventRow<SpecialEventBoostRaccoonBoxesCellView>(357);
    Log::Warning("goalType was none when GetRightSpecialEventUiPlateController() was called");
    return nullptr;
}

}

void EventsScrollViewController::Init(VqGameStateManager& game, std::string nameOfScreen) {
    gameStateManager = &game;
    screenName = std::move(nameOfScreen);
}

// Works on its own copy of the list, so that sorting and cutting leave the caller's list as it
// was.
void EventsScrollViewController::CreateSpecialEventsUi(SpecialEventList missions, bool isNewMissionsScreen) {
    eventCellDatas.clear();
    // Follows the order of the values in EventType, so renumbering them would move the rows.
    // Missions of the same type keep the order they came in.
    std::ranges::stable_sort(missions, {}, &SpecialEventState::eventType);
    if (isNewMissionsScreen) {
        eventCellDatas.push_back(MakeHeaderRow(missions.Count()));
        // Taking the smaller number keeps resize from adding empty entries: two missions stay two,
        // five become three. The cut comes after the sort, so the types that sort last are the
        // ones to go.
        missions.resize(std::min(missions.size(), MostNewMissions));
    }
    for (const auto& mission : missions) {
        const bool lacksHero = gameStateManager->characterManager->IsCharacterLocked(mission->entryCondition);
        if (lacksHero && isNewMissionsScreen) continue;
        // The list of active missions keeps a mission whose hero is missing, but under a ticket of
        // its own.
        const auto row = lacksHero ? MakeEventRow<SpecialEventCharacterLockedCellView>(388)
                                   : MakeMissionRow(*mission, isNewMissionsScreen);
        if (!row) continue;
        row->specialEventState = mission;
        row->goalState = gameStateManager->specialEventsManager->GetGoalForEvent(mission->goalType);
        eventCellDatas.push_back(row);
        // A locked mission is not reported here but in UnlockMission, when it opens.
        if (!lacksHero && !mission->locked) ReportShown(*row->goalState);
    }
    // The source has to be set before the reload, which needs it for the number, size and look of
    // the rows.
    eventScroller->SetSource(this);
    eventScroller->Reload();
    gameStateManager->sceneControllerManager->DissolvePicture();
}

// Compares the number and then the membership, so the order does not matter. A header would count
// as a row without a mission, so this suits lists that were built without one.
bool EventsScrollViewController::Shows(const SpecialEventList& missions) const {
    return missions.size() == eventCellDatas.size() && std::ranges::all_of(eventCellDatas, [&](const auto& row) {
               return missions.Contains(row->specialEventState);
           });
}

// For a header and one new run this gives (150 + 437) * 0.4 = 234.8.
float EventsScrollViewController::Height() const {
    float height = 0;
    for (const auto& row : eventCellDatas) height += row->cellSize * UnitsOfCellSize;
    return height;
}

// Takes off the list's spacing, so that a row and one gap together fill the height that Height
// counts for it. A run of 656 gets 262.4 less the spacing.
float EventsScrollViewController::Size(RecyclingList& list, int dataIndex) {
    return eventCellDatas[dataIndex]->cellSize * UnitsOfCellSize - list.spacing;
}

ListCell& EventsScrollViewController::View(RecyclingList& list, int dataIndex, int) {
    const auto& row = eventCellDatas[dataIndex];
    // Dereferencing the view makes typeid tell its real class and not EventCellView. A template of
    // a derived class would not match.
    const auto found = std::ranges::find_if(eventCellViewTemplates,
                                            [&](EventCellView* view) { return row->cellViewType == typeid(*view); });
    Assert::State(found != eventCellViewTemplates.end(), "A kind of mission has no template");
    auto& view = static_cast<EventCellView&>(list.GetView(**found));
    view.SetData(row, *gameStateManager);
    return view;
}

List<EventCellView*> EventsScrollViewController::GetCellViews() const {
    List<EventCellView*> views;
    // Rows without a view at the moment are left out, so a place in the result is not an index
    // into the rows.
    for (int index = 0; index < eventCellDatas.Count(); ++index)
        if (ListCell* view = eventScroller->ViewOf(index)) views.push_back(static_cast<EventCellView*>(view));
    return views;
}

void EventsScrollViewController::ScrollToFirstCell() {
    if (!eventCellDatas.empty()) eventScroller->JumpTo(0, 0.5f, 0.5f, false, RecyclingList::Ease::InSine, 0.5f);
}

void EventsScrollViewController::StartAtLastCell() {
    // Without the check an empty list would be sent to row -1.
    if (!eventCellDatas.empty()) eventScroller->JumpTo(eventCellDatas.Count() - 1, 0.8f, 0.8f, false);
}

std::shared_ptr<GoalState> EventsScrollViewController::UnlockMission() {
    for (int index = 0; index < eventCellDatas.Count(); ++index) {
        const EventCellData& row = *eventCellDatas[index];
        // A header row has no mission, so the pointer is tested before the lock.
        if (!row.specialEventState || !row.specialEventState->locked) continue;
        ReportShown(*row.goalState);
        row.specialEventState->locked = false;
        // Draws the ticket again at once if it is in view. The cast gives null both for a row
        // without a view and for another kind of ticket, and then just the data changes.
        if (auto* view = dynamic_cast<SpecialEventRunnerCellView*>(eventScroller->ViewOf(index))) view->Render();
        return row.goalState;
    }
    return nullptr;
}

void EventsScrollViewController::RefreshVideoOffer() {
    for (EventCellView* view : GetCellViews())
        if (auto* runner = dynamic_cast<SpecialEventRunnerCellView*>(view)) runner->RefreshVideoOffer();
}

void EventsScrollViewController::ReportShown(const GoalState& goal) const {
    gameStateManager->specialEventsManager->SendSpecialEventBqEvent(SpecialEventBqType::Show, &goal, screenName, 0);
}

// Stops the list from asking a source that is gone. The list itself may already have been
// destroyed.
void EventsScrollViewController::WhenDestroyed() {
    if (eventScroller) eventScroller->SetSource(nullptr);
}

void EventsScrollViewController::Register() {
    using This = EventsScrollViewController;
    Class<This, Component>("EventsScrollViewController")
        .Field("EventScroller", &This::eventScroller)
        .Field("EventCellViewTemplates", &This::eventCellViewTemplates);
}

}
