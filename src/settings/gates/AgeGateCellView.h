#pragma once

#include "engine/interface/controls/ListCell.h"
#include "engine/maths/Curve.h"

namespace Engine {
class Text;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

struct AgeGateScrollerData {
    static constexpr int NoYear = -1;
    int year = NoYear;
};

/// Makes a year larger as it nears the middle of the picker, and lights it there. Distances are widths of a cell.
class AgeGateCellViewController : public Engine::Component {
public:
    static constexpr int FrameOrder = 101; // behind the list that moves it

    Engine::Ref<Engine::Text> yearText;
    Engine::Ref<Engine::Transform> container;

    void WhenCreated() override;
    void WhenEnabled() override;
    void EachLateFrame() override;

    static void Register();

private:
    float maxDistanceFactor = 1;
    std::shared_ptr<Engine::Curve> scaleCurve, offsetCurve; // by closeness, 0 to 1; either may be none
    Engine::Ref<Pentaro::Orrin::OrrinSequence> fadeSequence;

    float maxDistance = 1;
    float diffDistance = -1;    // the last one that was shown
    std::optional<bool> active; // it is lit; unknown for a cell that has just come
};

/// One year of the picker.
class AgeGateCellView : public Engine::ListCell {
public:
    static constexpr float Width = 300;

    void SetData(const AgeGateScrollerData& data, Engine::Transform& container);

    static void Register();

private:
    Engine::Ref<AgeGateCellViewController> controller;
};

}
