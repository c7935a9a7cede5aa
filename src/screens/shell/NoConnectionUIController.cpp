/*
 * Runs the notice's buttons, text and pictures. OnAwake prepares a general notice that works
 * without a reason; Init, if it is called, then picks the text for the reason and for two of them
 * shows a picture of its own in place of the looping ones.
 */
#include "screens/shell/NoConnectionUIController.h"

#include "core/localisation/Localizer.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/widgets/ImageLooper.h"

namespace Brenvik::Velmora {

void NoConnectionUIController::OnAwake() {
    UIController::OnAwake();
    // Whichever of the three is pressed, the notice gets the same action.
    for (auto& button : {closeButton, skipButton, okButton})
        button->RegisterClick(*gameStateManager, GameAction::Close);
    textLocalizer->Localize(DefaultLocalizationKey);
}

void NoConnectionUIController::Init(NoConnectionType type) {
    switch (type) {
    case NoConnectionType::IsSpecialEvents:
        return textLocalizer->Localize(SpecialEventsLocalizationKey);
    case NoConnectionType::WatchVideo:
        return textLocalizer->Localize(WatchVideo);
    case NoConnectionType::NoAdAvailable:
        imageLooper->Enable(false);
        noAdsImage->SetActive(true);
        return textLocalizer->Localize(NoAdAvailable);
    case NoConnectionType::NotSaved:
        imageLooper->Enable(false);
        notSavedImage->SetActive(true);
        return textLocalizer->Localize(NotSaved);
    // `Default` and `IsDebug` end here.
    default:
        return textLocalizer->Localize(DefaultLocalizationKey);
    }
}

void NoConnectionUIController::OnUpdate() {
    UIController::OnUpdate();
    // The looper gets its updates from here, even after Init has switched it off.
    imageLooper->OnUpdate();
}

void NoConnectionUIController::Register() {
    using This = NoConnectionUIController;
    Engine::Class<This, UIController>("NoConnectionUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("SkipButton", &This::skipButton)
        .Field("OkButton", &This::okButton)
        .Field("TextLocalizer", &This::textLocalizer)
        .Field("ImageLooper", &This::imageLooper)
        .Field("NoAdsImage", &This::noAdsImage)
        .Field("NotSavedImage", &This::notSavedImage);
}

}
