/*
 * Spaces dividers evenly along a bar whose two ends are given as transforms. SetDividers shows the
 * dividers it places but hides none, so ResetDividers has to run first when the number of parts
 * may have shrunk.
 */
#include "events/score/screen/ScoreEventVideoDividersUIController.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScoreEventVideoDividersUIController::ResetDividers() {
    for (const auto& divider : dividersList) divider->GetObject().SetActive(false);
}

void ScoreEventVideoDividersUIController::SetDividers(int videosNeeded) {
    int cut = 0;
    for (const auto& divider : dividersList) {
        if (++cut >= videosNeeded) return;
        // Four videos need three cuts, at 0.25, 0.5 and 0.75. With 0 or 1 video the return above
        // comes before this division.
        const float fraction = static_cast<float>(cut) / static_cast<float>(videosNeeded);
        divider->GetObject().SetActive(true);
        divider->SetPosition(Lerp(startPosition->Position(), endPosition->Position(), fraction));
    }
}

void ScoreEventVideoDividersUIController::Register() {
    using This = ScoreEventVideoDividersUIController;
    Class<This, Component>("ScoreEventVideoDividersUIController")
        .Field("DividersList", &This::dividersList)
        .Field("startPosition", &This::startPosition)
        .Field("endPosition", &This::endPosition);
}

}
