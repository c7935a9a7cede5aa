#pragma once

#include "engine/interface/controls/ListCell.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/interface/layout/LayoutGroup.h"

namespace Engine {

class RecyclingList;

/// The data of a list, and how its rows look.
class ListSource {
public:
    virtual ~ListSource() = default;
    virtual int Count(RecyclingList& list) = 0;
    virtual float Size(RecyclingList& list, int dataIndex) = 0;
    /// What a row is known by after others have come or gone above it.
    virtual size_t Key(RecyclingList&, int dataIndex) { return static_cast<size_t>(dataIndex); }
    /// A view from `list.GetView(template)`, filled for that row.
    virtual ListCell& View(RecyclingList& list, int dataIndex, int cellIndex) = 0;
};

/// A long list with no more views than fit the screen plus two. Its rows fill the content of a scroll rectangle.
class RecyclingList : public Component {
public:
    enum class Ease : int { AtOnce, Linear, InSine };
    static constexpr int FrameOrder = 100; // behind its scroll rectangle

    Ref<ScrollRectangle> scroll; // none: the one beside it
    bool vertical = true, loop = false, snap = false;
    float spacing = 0;
    Padding padding;
    float snapSpeed = 100, snapSeconds = 0.2f; // it snaps once it is slower than that
    Ease snapEase = Ease::Linear;
    float snapWatchOffset = 0.5f,
          snapCellOffset = 0.5f; // the row at that part of the view comes there with that part of itself

    void SetSource(ListSource* newSource);     // lives longer than the list, or is taken away before it dies
    ListCell& GetView(ListCell& templateCell); // reused or new

    void Reload(float positionFactor = 0);
    /// Takes changed rows while the player looks: the first one that shows from its start, and is still there, keeps
    /// its place. A list that stands at its top stays there, and shows what is new above. Not for loops.
    void ReloadInPlace();
    void RefreshActive();
    int Count() const { return count; }
    int FirstVisible() const { return first < last ? first % count : -1; } // data indices; -1: none
    int LastVisible() const { return first < last ? (last - 1) % count : -1; }
    ListCell* ViewOf(int dataIndex) const;
    bool IsScrolling() const;
    /// The row at `snapWatchOffset`, where a snap comes to rest. -1 without rows.
    int WatchedRow() const;

    float ScrollPosition() const; // grows downwards, or to the right, from 0
    void SetScrollPosition(float value);
    float ScrollSize() const;
    float NormalisedPosition() const; // 1 at the top, 0 at the end

    /// `offsetInList` is the part of the visible room where the row comes to stand, `offsetInView` the part of the row
    /// that comes there: 0 and 0 show it at the top, 0.5 and 0.5 in the middle.
    void JumpTo(int dataIndex, float offsetInList = 0, float offsetInView = 0, bool withSpacing = true,
                Ease ease = Ease::AtOnce, float seconds = 0, std::function<void()> onArrival = {},
                bool shortestWay = true);
    void SnapNow();

    CallbackList<ListCell&> onShown, onRecycled;
    struct Snapped {
        RecyclingList* list;
        int cellIndex, dataIndex;
        ListCell* view;
    };
    CallbackList<const Snapped&> onSnapped;

    void WhenCreated() override;
    void WhenDisabled() override;
    void EachLateFrame() override;

private:
    struct Jump {
        float from = 0, to = 0, seconds = 0, elapsed = 0;
        Ease ease = Ease::Linear;
        std::function<void()> onArrival;
    };
    int Axis() const { return vertical ? 1 : 0; }
    int CellCount() const { return static_cast<int>(starts.size()); }
    float ViewSize() const;
    float EndOf(int cell) const { return starts[static_cast<size_t>(cell)] + sizes[static_cast<size_t>(cell % count)]; }
    int CellAt(float position) const;
    void MeasureRows();
    void MoveTo(float position);
    void KeepInMiddle();
    void ShowVisible();
    void Place(ListCell& cell);
    void Recycle(size_t index);
    void StepJump(float step);

    ListSource* source = nullptr;
    int count = 0, first = 0, last = 0; // visible cells, the last one excluded
    std::vector<float> sizes, starts;   // of rows; of cells, which are several times as many in a loop
    std::vector<size_t> keys;           // of rows
    float length = 0, group = 0;        // of all cells; of all rows once
    std::vector<Ref<ListCell>> shown, spare;
    std::optional<Jump> jump;
    bool wantsSnap = false;
};

}
