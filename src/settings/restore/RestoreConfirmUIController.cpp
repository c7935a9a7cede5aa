/*
 * Sets up one confirmation screen for two opposite questions, by a single flag. The flag picks the
 * action of the yes button, the tones of both answers and the warning, so the three have to stay
 * in step.
 */
#include "settings/restore/RestoreConfirmUIController.h"

#include "core/localisation/L10n.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

void RestoreConfirmUIController::Init(bool restoreOld) {
    // With restoreOld true, yes sends RestoreOldGame in gold and the warning is about the current
    // game; with false, yes sends KeepCurrentGame in ink and the warning is about the old one.
    yesButton->RegisterClick(*gameStateManager, restoreOld ? GameAction::RestoreOldGame : GameAction::KeepCurrentGame);
    noButton->RegisterClick(*gameStateManager, GameAction::No);
    skipButton->RegisterClick(*gameStateManager, GameAction::Close);
    yesButton->GetComponent<Piece>()->SetTone(restoreOld ? Tone::Gold : Tone::Ink);
    noButton->GetComponent<Piece>()->SetTone(restoreOld ? Tone::Ink : Tone::Gold);
    warningText->SetText(
        L10n::GetText(restoreOld ? "settings.restore_warning_current" : "settings.restore_warning_old"));
}

void RestoreConfirmUIController::Register() {
    using This = RestoreConfirmUIController;
    Engine::Class<This, UIController>("RestoreConfirmUIController")
        .Field("YesButton", &This::yesButton)
        .Field("NoButton", &This::noButton)
        .Field("SkipButton", &This::skipButton)
        .Field("WarningText", &This::warningText);
}

}
