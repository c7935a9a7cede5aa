/*
 * Calls the registration function of every layer once in a fixed order, the engine and core first
 * and the app's own classes last. Later calls return at once.
 */
#include "app/Register.h"

#include "animation/Register.h"
#include "app/DefaultGridConfiguration.h"
#include "app/Main.h"
#include "characters/Register.h"
#include "core/Register.h"
#include "debug/Register.h"
#include "desktop/DesktopPhone.h"
#include "economy/Register.h"
#include "effects/Register.h"
#include "engine/Register.h"
#include "events/Register.h"
#include "hub/Register.h"
#include "kinds/Register.h"
#include "monetisation/Register.h"
#include "news/Register.h"
#include "partner/Register.h"
#include "run/Register.h"
#include "screens/Register.h"
#include "sequencer/Register.h"
#include "settings/Register.h"
#include "sound/Register.h"
#include "tutorials/Register.h"
#include "ui_toolkit/Register.h"
#include "user/Register.h"

namespace Brenvik::Velmora {

void RegisterGame() {
    static bool done = false;
    if (done) return;
    // Set before the calls rather than after them, so a call that comes back here from one of the
    // layers returns instead of starting the list again. If a layer throws, a second call won't
    // repeat the work either.
    done = true;

    Engine::RegisterEngine();
    RegisterCore();
    RegisterSoundEvents();
    Pentaro::Orrin::RegisterSequencer();
    RegisterUiToolkit();
    RegisterScreens();
    RegisterKinds();
    RegisterAnimation();
    RegisterMonetisation();
    RegisterEffects();
    RegisterCharacters();
    RegisterUser();
    RegisterTutorials();
    RegisterEconomy();
    RegisterEvents();
    RegisterPartner();
    RegisterRun();
    RegisterSettings();
    RegisterNews();
    RegisterHub();
    RegisterDebug();
    // These three have no layer function of their own and are registered class by class.
    DesktopPhone::Register();
    Main::Register();
    DefaultGridConfiguration::Register();
}

}
