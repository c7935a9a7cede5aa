/*
 * Decides whether to announce the running version, and remembers the answer in the user's
 * preferences. Init compares the stored major and minor numbers with the app's; TryOpen then opens
 * the screen if it is still due. Until Init has run, alreadyShown is true and nothing opens.
 */
#include "news/WhatsNewState.h"

#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/VersionUtils.h"
#include "engine/values/Format.h"
#include "news/WhatsNewConfiguration.h"
#include "screens/states/VqGameStateManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqEventingAppSession.h"

namespace Brenvik::Velmora {

class HomeState;

std::string WhatsNewState::MajorAndMinorOf(const std::string& version) {
    try {
        // A lone "2" becomes "2.0" before parsing.
        const bool hasMinor = version.find('.') != std::string::npos;
        const Version parsed = VersionUtils::ParseMissingToZero(hasMinor ? version : version + ".0");
        return Engine::Format("{0}.{1}", parsed.majorNumber, parsed.minorNumber);
    } catch (const Engine::FormatError&) {
        return version;
    }
}

void WhatsNewState::Init() {
    const VqGameStateManager& game = *gameStateManager;
    // Must be set before MarkShown, which stores it.
    appVersion = MajorAndMinorOf(AppPlugin::AppVersion());
    alreadyShown = UserPrefs::GetString(PrefsKey) == appVersion;
    const bool isNewPlayer = game.appSession->IsFirstRun() || !game.tutorialManager->IsBuilderTutorialDone();
    // With nothing to announce, or for a new player, the version is marked at once, so finishing
    // the lessons later doesn't bring the screen up.
    if (!alreadyShown && (!game.whatsNewConfiguration->mustShowWhatsNew || isNewPlayer)) MarkShown();
}

void WhatsNewState::MarkShown() {
    alreadyShown = true;
    UserPrefs::SetString(PrefsKey, appVersion);
    UserPrefs::Save();
}

bool WhatsNewState::CanOpen() const { return BuildStore::Group() != StoreGroup::None && !alreadyShown; }

bool WhatsNewState::TryOpen() { return CanOpen() && gameStateManager->ChangeStateDirect(this); }

void WhatsNewState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    // Marked on entry, so quitting the app with the screen open doesn't show it again.
    MarkShown();
}

void WhatsNewState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
        gameStateManager->Open<HomeState>();
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
