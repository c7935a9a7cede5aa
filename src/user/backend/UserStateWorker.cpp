/*
 * Moves the player's state between memory and the preferences, and runs uploads. The "LocalState."
 * keys hold the current values, the "BackendState." keys those the backend last accepted, and the
 * currencies have a key of their own. PostSendState compares the two sets and either hands the
 * snapshot to the sender or cancels at once. A reply leads to Acknowledge, which makes the sent
 * values the accepted ones and flushes them. Each key must be spelled alike in its load and save
 * methods.
 */
#include "user/backend/UserStateWorker.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/FirstError.h"
#include "engine/values/Numbers.h"
#include "monetisation/purchases/StorePlugin.h"
#include "user/UserManager.h"

namespace Brenvik::Velmora {

namespace {

constexpr const char* CurrencyStatePref = "UserState.CurrencyState";

// Keyed by the currency's id and not its index, so stored balances stay with their currency if the
// list is reordered.
std::string BalancePref(size_t index) {
    return "BackendState." + std::string(VqCurrencyManager::BackendCurrencies[index]);
}

/// Earlier versions of the game used the older key.
int LoadCounter(const char* key, const char* olderKey) {
    // Zero also stands for "not stored". With nothing under the newer key and 12 under the older,
    // this gives 12; SaveLocalState then writes 12 under the newer key, which wins from there on.
    const int count = UserPrefs::GetInt(key);
    return count != 0 ? count : UserPrefs::GetInt(olderKey);
}

// Amounts may be missing, but one that is present must parse: the balance as an int, the totals in
// 64 bits. The id must be there as text.
bool IsWholeAccount(const Engine::Json& account) {
    const auto isLong = [](const Engine::Json& node) { return !node.Exists() || Engine::ParseInt64(node.AsText()); };
    const bool hasBalance = !account.Has("balance") || Engine::ParseInt(account["balance"].AsText());
    return account["id"].IsText() && hasBalance && isLong(account["cC"]) && isLong(account["cD"]);
}

}

// Has to run before the first PostSendState, which passes this uid to the sender.
void UserStateWorker::Init() { uid = AppPlugin::Uid(); }

void UserStateWorker::LoadLocalState(LocalUser& user) {
    user.highScore = UserPrefs::GetLong("LocalState.hSV2");
    // Without a stored value the multiplier starts at 1.
    user.multiplier = UserPrefs::GetInt("LocalState.mV2", 1);
    user.tutorialState = UserPrefs::GetLong("LocalState.tS");
    user.rewardedGadgets = UserPrefs::GetLong("LocalState.rGs");
    user.numberOfAllHitRaccoons = UserPrefs::GetInt("LocalState.nRc");
    user.numberOfAllRuns = LoadCounter("LocalState.nORs", "LocalState.nR");
    user.numberOfAllUpgrades = LoadCounter("LocalState.nOUs", "LocalState.nU");
    user.numberOfSpecialEvents = LoadCounter("LocalState.nOSEs", "LocalState.nSe");
}

bool UserStateWorker::SaveLocalState(const LocalUser& user) {
    UserPrefs::SetLong("LocalState.hSV2", user.highScore);
    UserPrefs::SetInt("LocalState.mV2", user.multiplier);
    UserPrefs::SetLong("LocalState.tS", user.tutorialState);
    UserPrefs::SetLong("LocalState.rGs", user.rewardedGadgets);
    UserPrefs::SetInt("LocalState.nRc", user.numberOfAllHitRaccoons);
    UserPrefs::SetInt("LocalState.nORs", user.numberOfAllRuns);
    UserPrefs::SetInt("LocalState.nOUs", user.numberOfAllUpgrades);
    UserPrefs::SetInt("LocalState.nOSEs", user.numberOfSpecialEvents);
    return true;
}

void UserStateWorker::LoadBackendState(LocalUser& user) {
    BackendFields& last = user.backendFields;
    last.forceSentEverythingVersion = UserPrefs::GetString("BackendState.fSE");
    last.lastTutorialState = UserPrefs::GetLong("BackendState.tS");
    last.lastRewardedGadgets = UserPrefs::GetLong("BackendState.rGs");
    last.lastHighScore = UserPrefs::GetLong("BackendState.hSV2");
    last.lastMultiplier = UserPrefs::GetInt("BackendState.mV2");
    last.numberOfAllRuns = UserPrefs::GetInt("BackendState.nORs");
    last.numberOfAllUpgrades = UserPrefs::GetInt("BackendState.nOUs");
    last.numberOfSpecialEvents = UserPrefs::GetInt("BackendState.nOSEs");
    for (size_t i = 0; i < last.lastBalances.size(); ++i) last.lastBalances[i] = UserPrefs::GetInt(BalancePref(i));
}

void UserStateWorker::SaveBackendState(const LocalUser& user) {
    const BackendFields& last = user.backendFields;
    UserPrefs::SetString("BackendState.fSE", last.forceSentEverythingVersion);
    UserPrefs::SetLong("BackendState.tS", last.lastTutorialState);
    UserPrefs::SetLong("BackendState.rGs", last.lastRewardedGadgets);
    UserPrefs::SetLong("BackendState.hSV2", last.lastHighScore);
    UserPrefs::SetInt("BackendState.mV2", last.lastMultiplier);
    UserPrefs::SetInt("BackendState.nORs", last.numberOfAllRuns);
    UserPrefs::SetInt("BackendState.nOUs", last.numberOfAllUpgrades);
    UserPrefs::SetInt("BackendState.nOSEs", last.numberOfSpecialEvents);
    for (size_t i = 0; i < last.lastBalances.size(); ++i) UserPrefs::SetInt(BalancePref(i), last.lastBalances[i]);
}

std::shared_ptr<VqCurrencyState> UserStateWorker::LoadCurrencyState() {
    const Engine::Json stored = UserPrefs::GetJson(CurrencyStatePref);
    if (!stored.Exists()) return nullptr;
    // An account that can't be read costs only itself.
    if (!stored["accounts"].IsArray() || !std::ranges::all_of(stored["accounts"].Items(), IsWholeAccount))
        UserPrefs::KeepUnreadable(CurrencyStatePref);
    // A list with some unreadable accounts still gives a state, and an empty list does too.
    // Without a list the result is null, as if nothing were stored. The unreadable original is
    // kept before this returns, since the next SaveCurrencyState overwrites its key.
    return stored["accounts"].IsArray() ? std::make_shared<VqCurrencyState>(stored) : nullptr;
}

void UserStateWorker::SaveCurrencyState(const CurrencyState& state, bool saveToDisk) {
    UserPrefs::SetJson(CurrencyStatePref, state.ToJson());
    // Holds a flag, 1 for a paid user and 0 otherwise, not an amount.
    UserPrefs::SetInt("VcaAccount.TotalPurchased", StorePlugin::IsPaidUser() ? 1 : 0);
    if (saveToDisk) UserPrefs::Save();
}

void UserStateWorker::PostSendState(const std::shared_ptr<BeUser>& snapshot, VqUserStateSendingConfig config,
                                    const Feedback& feedback, Action onPrematureUnpost) {
    constexpr auto Normal = UserStateSendingConfig::ESendingMode::Normal;
    // A Normal request doesn't clear an owed overwrite mode, while a forcing request replaces it.
    // After a forcing upload that failed, a Normal call is thus sent with the forcing mode.
    if (lastSendingMode == Normal || config.IsForcing()) lastSendingMode = config.sendingMode;
    config.sendingMode = lastSendingMode;
    // An owed mode or a forced snapshot is sent even if no value has changed.
    const bool isWorthIt = snapshot->forceSendEverything || lastSendingMode != Normal ||
                           snapshot->HasStateChanged(StorePlugin::IsPaidUser());

    const auto onFinish = [self = Engine::Ref<UserStateWorker>(this), snapshot, feedback](const Engine::Json& reply) {
        // The worker may be gone when the reply arrives; the caller still hears of the finish.
        // Acknowledging comes first, so OnFinish already sees the updated backendFields.
        if (self) self->Acknowledge(*snapshot);
        feedback.OnFinish(reply);
    };
    // Cancel and error bypass Acknowledge, so the accepted values and the owed mode stay as they
    // were.
    const Feedback outcome([feedback] { feedback.OnCancel(); }, onFinish,
                           [feedback](std::exception_ptr error) { feedback.OnError(error); });

    // A start that throws must not keep the upload from ending.
    FirstError errors;
    errors.Try([&] { feedback.OnStart(); });
    if (isWorthIt)
        userStateSender->PostSendState(snapshot, config, uid, AppPlugin::FormattedCommonQueryParams(), outcome,
                                       std::move(onPrematureUnpost));
    else
        feedback.OnCancel();
    // Rethrows what OnStart threw, but only after the upload was posted or cancelled. An exception
    // from here doesn't mean that nothing was sent.
    errors.Throw();
}

void UserStateWorker::Acknowledge(const BeUser& sent) {
    lastSendingMode = UserStateSendingConfig::ESendingMode::Normal;
    // Works on a copy of what was sent, because the live user may have moved on. If 500 was sent
    // and the score is now 650, 500 is recorded as accepted and the next comparison still finds
    // 650 to send.
    LocalUser acknowledged = sent;
    acknowledged.ApplyBackendState(StorePlugin::IsPaidUser());
    LocalUser& live = userManager->GetLocalUser();
    // Takes over the accepted values only; the live score, counters and states stay untouched.
    live.backendFields = acknowledged.backendFields;
    SaveBackendState(live);
    // SaveBackendState only sets the values, so the flush is done here.
    UserPrefs::Save();
}

}
