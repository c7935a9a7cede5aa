/*
 * Decides when to ask for a store rating and handles the answer. TryOpen enters this state only if
 * IsRatingReady finds every condition met. OnEnter counts the request and opens the system's
 * dialog where that is required, in which case the next OnUpdate closes this state; otherwise it
 * waits for OnAction. The count and the answers live in UserPrefs, which the next readiness check
 * reads.
 */
#include "settings/RateAppState.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "engine/maths/Maths.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqAgeGateManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

class GameOverState;

// By the number of earlier requests.
static constexpr std::array ShowAfterRuns{8, 30, 80};
// Must stay as long as ShowAfterRuns, whose size guards the index into both tables.
static constexpr std::array ShowAfterBuilds{10, 22, 36};

bool RateAppState::TryOpen(const std::string& previousStateName) {
    return IsRatingReady(previousStateName) && gameStateManager->ChangeStateDirect(this);
}

bool RateAppState::IsRatingReady(const std::string& previousStateName) const {
    VqGameStateManager& game = *gameStateManager;
    if (!game.ageGateManager->IsPassed()) return false;
    if (UserPrefs::GetBool(HasRatedKey) || UserPrefs::GetBool(HasPressedDontLikeKey)) return false;
    if (previousStateName != game.Find<GameOverState>()->Tag() || !game.tutorialManager->IsBoxTutorialDone())
        return false;
    // The order matters: ConfiguredUrl reads the grid's data, so Ready comes first. An empty
    // address in that data switches the request off.
    return game.gridManager->Ready() && AppPlugin::IsNetworkAvailable() && !ConfiguredUrl().empty() &&
           EnoughRunsCompletedAndUpgradesDone();
}

bool RateAppState::EnoughRunsCompletedAndUpgradesDone() const {
    const auto showed = static_cast<size_t>(UserPrefs::GetInt(NumberOfShowedKey));
    // After three requests the index would be past the tables, so no more follow. A negative
    // stored count becomes a huge size_t and ends here too.
    if (showed >= ShowAfterRuns.size()) return false;
    const LocalUser& user = gameStateManager->userManager->GetLocalUser();
    // Either total is enough. After one earlier request, 22 upgrades or 30 runs bring the next
    // one.
    return user.numberOfAllUpgrades >= ShowAfterBuilds[showed] || user.numberOfAllRuns >= ShowAfterRuns[showed];
}

std::string RateAppState::ConfiguredUrl() const {
    return gameStateManager->gridManager->JsonData()["rateAppUrl"].AsText();
}

void RateAppState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    url = ConfiguredUrl();
    triggerClose = AppPlugin::IsSystemRateThisAppDialogRequired();
    if (triggerClose) AppPlugin::OpenSystemRateThisAppDialog();
    // Counted on entering and not on an answer, so a request that is put off still moves on to the
    // next threshold. The saturated sum keeps the count from overflowing.
    UserPrefs::SetInt(NumberOfShowedKey, Engine::SaturatedSum(UserPrefs::GetInt(NumberOfShowedKey), 1));
    UserPrefs::SaveDelayed();
}

void RateAppState::OnUpdate() {
    // The flag is cleared as it is read, so the state is closed once and not again in later
    // frames.
    if (std::exchange(triggerClose, false)) ChangeState(nullptr);
}

void RateAppState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::RateNow:
        AppPlugin::ResolveAndOpenUrl(url);
        // Set by the press itself, whether or not a rating follows in the store.
        UserPrefs::SetBool(HasRatedKey, true);
        break;
    case GameAction::DontLike:
        UserPrefs::SetBool(HasPressedDontLikeKey, true);
        break;
    // These leave both flags alone, so the request can return at the next threshold.
    case GameAction::BackButton:
    case GameAction::Close:
    case GameAction::RateLater:
        break;
    default:
        // Returns at once, so an action that isn't an answer neither saves the preferences nor
        // closes the state here.
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
    UserPrefs::SaveDelayed();
    ChangeState(nullptr);
}

}
