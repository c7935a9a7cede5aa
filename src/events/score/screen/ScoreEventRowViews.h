#pragma once

#include "events/common/ScrollerCellView.h"
#include "events/score/screen/ScoreEventRows.h"

namespace Engine {
class Outline;
class RawImage;
}

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

/// The event's picture, and the offer of the pass until it is bought or the event is over.
class MilestoneHeaderRow : public ScrollerCellView {
public:
    Engine::Ref<Engine::RawImage> headerImage;
    Engine::Ref<Engine::SceneObject> buyBattlePassGO, passBoughtGO, passGoneGO;
    Engine::Ref<GameActionButton> buyBattlePassButton;

    int ScrollerViewType() const override { return ScoreEventRow::Header; }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
    void Refresh() override;
};

/// Counts down to the event's end, and then says that it is over.
class EventRemainingTimeRowView : public ScrollerCellView {
public:
    Engine::Ref<Piece> timerText;
    Engine::Ref<Engine::SceneObject> timerPanel, eventExpiredPanel;
    Engine::Ref<Engine::Outline> textOutline; // may be missing

    int ScrollerViewType() const override { return ScoreEventRow::Timer; }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
    void Refresh() override;

private:
    Engine::DateTime expirationTime;
    bool isEventTimerUpAndRunning = false;
};

/// Names the two tracks, with a second way to the pass.
class LabelsRowView : public ScrollerCellView {
public:
    Engine::Ref<GameActionButton> buyButton;

    int ScrollerViewType() const override { return ScoreEventRow::Labels; }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
    void Refresh() override;
};

/// Room below the last milestone.
class ScrollFillerView : public ScrollerCellView {
public:
    int ScrollerViewType() const override { return ScoreEventRow::Filler; }
};

void RegisterScoreEventRowViews();

}
