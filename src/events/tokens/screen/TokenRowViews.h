#pragma once

#include "events/common/ScrollerCellView.h"
#include "events/tokens/screen/TokenRowData.h"

namespace Engine {
class Image;
class RawImage;
class Text;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CellController;
class GameActionButton;
class Piece;

// The views of the token event's rows. `SetData` throws if it is given a row of another type.

class OffsetRowView : public ScrollerCellView {
public:
    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::Offset); }
};

/// The event's picture, at its own size. It may reach under the timer's row.
class HeaderView : public ScrollerCellView {
public:
    Engine::Ref<Engine::RawImage> headerImage;

    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::Header); }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
};

/// Counts down to the player's end date, and then says that the event is over.
class TimerRowView : public ScrollerCellView {
public:
    Engine::Ref<Piece> timerPanel, eventExpiredPanel;

    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::Timer); }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
    void Refresh() override;

private:
    Engine::DateTime expirationTime;
    bool eventExpired = false;
};

/// A row that can shake to catch the eye of a player who lacks tokens.
class WobblingRowView : public ScrollerCellView {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> wobbleAnimator;

    virtual bool LeadsToMoreTokens() const { return true; }
    virtual void ActivateWobble();
};

class DoubleRowView : public WobblingRowView {
public:
    Engine::List<Engine::Ref<CellController>> cells; // left and right

    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::Deals); }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
    bool LeadsToMoreTokens() const override;
    void ActivateWobble() override;
};

/// The heading above the ways to more tokens.
class TextView : public WobblingRowView {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Piece> text;

    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::GetMore); }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
};

class VideoRowView : public WobblingRowView {
public:
    Engine::Ref<Engine::Image> tokenIcon;
    Engine::Ref<GameActionButton> button;

    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::Video); }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
};

/// Tells at what time of day tokens count twice.
class DoubleUpView : public ScrollerCellView {
public:
    Engine::Ref<Engine::Image> tokenIcon;
    Engine::Ref<Engine::Text> titleText, descriptionText, multiplierIcon;

    int ScrollerViewType() const override { return static_cast<int>(TokenRowType::DoubleUp); }
    void SetData(std::shared_ptr<ScrollerCellData> row) override;
};

void RegisterTokenRowViews();

}
