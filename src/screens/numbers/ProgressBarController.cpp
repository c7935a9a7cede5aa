#include "screens/numbers/ProgressBarController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void ProgressBarController::SetProgress(float fraction) {
    progress = CalculateProgress(fraction);
    if (fillImage)
        fillImage->SetFillAmount(progress);
    else if (fillMask)
        fillMask->SetFillAmount(progress);
    else if (fillArc)
        fillArc->SetAmount(progress);
}

void ProgressBarController::Register() {
    Engine::Class<ProgressBarController, Engine::Component>("ProgressBarController")
        .Field("FillImage", &ProgressBarController::fillImage)
        .Field("FillMask", &ProgressBarController::fillMask)
        .Field("FillArc", &ProgressBarController::fillArc)
        .Field("MinProgress", &ProgressBarController::minProgress)
        .Field("MaxProgress", &ProgressBarController::maxProgress);
}

}
