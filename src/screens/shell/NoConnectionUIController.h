/*
 * Declares the controller of the notice, with the text keys it chooses from and the parts of the
 * screen it switches.
 */
#pragma once

#include "screens/shell/NoConnectionData.h"
#include "screens/stack/UIController.h"

namespace Brenvik {
class Localizer;
}

namespace Brenvik::Velmora {

class GameActionButton;
class ImageLooper;

/// Tells that there is no network, no video to watch, or no room to save the game.
class NoConnectionUIController : public UIController {
public:
    static constexpr const char* DefaultLocalizationKey = "no.connection";
    static constexpr const char* SpecialEventsLocalizationKey = "events.connect";
    // These three share their names with values of `NoConnectionType`, but are text keys.
    static constexpr const char* NoAdAvailable = "no.ad_open_chest";
    static constexpr const char* NotSaved = "no.saving";
    static constexpr const char* WatchVideo = "no.connection_open_chest";

    Engine::Ref<GameActionButton> closeButton, skipButton, okButton;
    Engine::Ref<Localizer> textLocalizer;
    Engine::Ref<ImageLooper> imageLooper;
    // Init only switches these on, so both have to start out inactive.
    Engine::Ref<Engine::SceneObject> noAdsImage, notSavedImage;

    void OnAwake() override;
    // To be called after OnAwake, whose general text would otherwise replace the one for the
    // reason.
    void Init(NoConnectionType type);
    void OnUpdate() override;

    static void Register();
};

}
