#pragma once

#include "engine/interface/Arc.h"
#include "engine/interface/Image.h"
#include "screens/numbers/SkewedRectangle.h"

namespace Brenvik::Velmora {

/// A bar that a filled image, a slanted mask or an arc shows.
class ProgressBarController : public Engine::Component {
public:
    Engine::Ref<Engine::Image> fillImage;
    Engine::Ref<SkewedRectangle> fillMask;  // without an image
    Engine::Ref<Engine::Arc> fillArc;       // without either
    float minProgress = 0, maxProgress = 1; // how full it is for 0 and 1

    void SetProgress(float fraction);
    /// It was full and fills anew: what it shows runs empty within a moment, down to its present progress.
    void BeginAnew();
    float CalculateProgress(float fraction) const { return minProgress + (maxProgress - minProgress) * fraction; }
    float GetProgress() const { return progress; }

    static void Register();

private:
    void Show();
    Engine::Routine RunEmpty();

    float progress = 0;
    float leftOfLast = 0; // how full it still is from the last time
    Engine::RoutineHandle emptying;
};

}
