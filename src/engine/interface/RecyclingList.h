#pragma once

#include "engine/interface/ScrollRectangle.h"

namespace Engine {

class RecyclingList;

/// One row. It is used again for other data.
class ListCell : public Component {
public:
    std::string kind;            // cells of one kind replace each other
    bool active = false;         // shown now
    int cellIndex = 0, dataIndex = 0; // equal unless the list loops
    virtual void Refresh() {}
};

class ListSource {
public:
    virtual ~ListSource() = default;
    virtual int Count(RecyclingList& list) = 0;
    virtual float Size(RecyclingList& list, int dataIndex) = 0;
    virtual ListCell& View(RecyclingList& list, int dataIndex, int cellIndex) = 0;
};

/// A long list with no more views than fit the screen plus two.
class RecyclingList : public Component {
public:
    enum class Ease : int { AtOnce, Linear, InSine };

    Ref<ScrollRectangle> scroll;
    bool vertical = true, loop = false, snap = false;
    float spacing = 0;
    Padding padding;
    float snapSpeed = 100, snapSeconds = 0.2f;
    Ease snapEase = Ease::Linear;
    float snapWatchOffset = 0.5f, snapCellOffset = 0.5f;

    void SetSource(ListSource* source);          // lives longer than the list, or is taken away before it dies
    ListCell& GetView(ListCell& templateCell);   // reused or new

    void Reload(float positionFactor = 0);
    void RefreshActive();
    int Count() const;
    int FirstVisible() const;  // data indices
    int LastVisible() const;
    ListCell* ViewOf(int dataIndex) const;
    bool IsScrolling() const;

    float ScrollPosition() const;                // grows downwards from 0
    void SetScrollPosition(float value);
    float ScrollSize() const;
    float NormalisedPosition() const;            // 1 at the top

    void JumpTo(int dataIndex, float offsetInList = 0, float offsetInView = 0, bool withSpacing = true,
                Ease ease = Ease::AtOnce, float seconds = 0, std::function<void()> onArrival = {}, bool shortestWay = true);
    void SnapNow();

    CallbackList<ListCell&> onShown, onRecycled;
    struct Snapped { RecyclingList* list; int cellIndex, dataIndex; ListCell* view; };
    CallbackList<const Snapped&> onSnapped;

    void WhenCreated() override;
    void EachLateFrame() override;

private:
    friend void RegisterInterface();
    struct Rows;
    std::shared_ptr<Rows> rows;
    ListSource* source = nullptr;
};

}
