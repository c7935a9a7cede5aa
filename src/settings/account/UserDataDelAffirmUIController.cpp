/*
 * Shows the texts of the deletion pages and tracks how far a deletion has come. OutTimeRunFail
 * starts a timer, and either DelFail or DelSuccess ends the wait. The timer and hasSucceeded
 * together make up IsDeleting, which the state asks before it accepts another click. After a
 * success, a second routine waits briefly and then has the phone clear the game's data.
 */
#include "settings/account/UserDataDelAffirmUIController.h"

#include "engine/interface/Text.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/registry/Class.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/widgets/ImageLooper.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UserDataDelAffirmUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    buttonAffirm->RegisterClick(*gameStateManager, GameAction::Ok);
    buttonRestart->RegisterClick(*gameStateManager, GameAction::Restart);
    SetDelIngShow(false);
}

void UserDataDelAffirmUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    if (imageLooper) imageLooper->OnUpdate();
}

void UserDataDelAffirmUIController::SetDlgContextDesc(const std::string& title, const std::string& context,
                                                      int titleSize, int contextSize) {
    titleText->SetFontSize(titleSize);
    titleText->SetText(title);
    contentText->SetFontSize(contextSize);
    contentText->SetText(TransformString(context));
    // The page is fitted only after both font size and text are set, because FitPage measures the
    // text as it stands. Movement left over from the page before is stopped first, so that it
    // can't carry the new text away from its top.
    auto* page = contentText->GetComponentInParent<ScrollRectangle>();
    page->StopMovement();
    FitPage(*page->GetComponent<Rectangle>());
    page->SetVerticalPosition(1); // the last page may have been read to its end
}

/// Short texts take less paper, and long ones scroll.
void UserDataDelAffirmUIController::FitPage(Rectangle& view) {
    constexpr float Most = 760, Margins = 20;
    // A text 300 high gets a view of 300, and one 900 high gets 760 and scrolls. With a view scale
    // of 1, the paper around them becomes 320 or 780 high.
    const float height = std::min(contentText->PreferredHeight(), Most);
    view.SetSizeDelta({view.SizeDelta().x, height});
    Rectangle& page = *view.ParentRectangle();
    page.SetSizeDelta({page.SizeDelta().x, height * view.LocalScale().y + Margins});
}

std::string UserDataDelAffirmUIController::TransformString(std::string_view text) {
    std::string result;
    // The backslash is already in the result when its n arrives, so it is overwritten: the four
    // characters a, backslash, n, b become three. Going byte by byte doesn't harm Chinese text,
    // since no byte of a multi-byte UTF-8 character equals an ASCII one.
    for (const char letter : text) {
        if (letter == '\t')
            result += "\u00A0\u00A0\u00A0";
        else if (letter == 'n' && result.ends_with('\\'))
            result.back() = '\n';
        else
            result += letter;
    }
    return result;
}

bool UserDataDelAffirmUIController::IsDeleting() const { return hasSucceeded || timeOut.Running(); }

void UserDataDelAffirmUIController::SetDelIngShow(bool show) {
    delIng->SetActive(show);
    // Hiding the progress leaves the failure notice alone; DelFail turns that on itself.
    if (show) notNetGO->SetActive(false);
}

void UserDataDelAffirmUIController::OutTimeRunFail() {
    // A timer left from an earlier try would otherwise cut the new one short.
    timeOut.Stop();
    timeOut = StartRoutine(FailLater());
}

Routine UserDataDelAffirmUIController::FailLater() {
    co_await Seconds(SecondsToAnswer);
    DelFail();
}

void UserDataDelAffirmUIController::DelFail() {
    if (hasSucceeded) return; // the answer to an earlier try
    timeOut.Stop();
    gameStateManager->sceneControllerManager->DissolvePicture();
    SetDelIngShow(false);
    notNetGO->SetActive(true);
}

void UserDataDelAffirmUIController::DelSuccess() {
    // A repeated success stops here, so the clearing routine isn't started twice. The flag also
    // keeps IsDeleting true once the timer is stopped.
    if (std::exchange(hasSucceeded, true)) return;
    timeOut.Stop();
    SetDelIngShow(true); // the answer may have come after the time-out
    StartRoutine(ClearApplicationDataLater());
}

Routine UserDataDelAffirmUIController::ClearApplicationDataLater() {
    co_await Seconds(SecondsToClear);
    SetDelIngShow(false);
    hasSucceeded = false; // a phone that doesn't end the game must not lock the player in
    DMVqAppPlugin::ClearApplicationData();
}

void UserDataDelAffirmUIController::Register() {
    using This = UserDataDelAffirmUIController;
    Class<This, OffsetedUIController>("UserDataDelAffirmUIController")
        .Field("ButtonAffirm", &This::buttonAffirm)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonRestart", &This::buttonRestart)
        .Field("TitleText", &This::titleText)
        .Field("ContentText", &This::contentText)
        .Field("NotNetGO", &This::notNetGO)
        .Field("DelIng", &This::delIng)
        .Field("ImageLooper", &This::imageLooper);
}

}
