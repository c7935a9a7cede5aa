#pragma once

#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

struct BasicUser {
    int64_t highScore = 0;
    int multiplier = 0; // of the score
};

/// The values that the backend last acknowledged.
struct BackendFields {
    std::string forceSentEverythingVersion;                                      // of the app, at that upload
    std::array<int, VqCurrencyManager::BackendCurrencies.size()> lastBalances{}; // in the order of that list
    bool lastPaidUser = false;                                                   // not stored
    int64_t lastTutorialState = 0;
    int64_t lastRewardedGadgets = 0;
    int64_t lastHighScore = 0;
    int lastMultiplier = 0;
    int numberOfAllRuns = 0;
    int numberOfAllUpgrades = 0;
    int numberOfSpecialEvents = 0;

    /// True until the first upload of this version of the app is acknowledged.
    bool ForceSentEverything() const;
};

/// The player's progress. Whoever changes a field asks the user manager to save.
struct LocalUser : BasicUser {
    BackendFields backendFields;
    std::shared_ptr<VqCurrencyState> currencyState; // that of the currency manager, once it has loaded
    int numberOfAllHitRaccoons = 0;
    int numberOfAllRuns = 0; // started
    int numberOfAllUpgrades = 0;
    int numberOfSpecialEvents = 0; // missions completed
    int64_t tutorialState = 0;     // bit n stands for the tutorial stage n
    int64_t rewardedGadgets = 0;   // a mask

    /// Whether an upload is worth it. Raccoons, boxes and missions don't count: they travel with other changes.
    bool HasStateChanged(bool isPaidUser) const;
    /// Takes the present values as acknowledged.
    void ApplyBackendState(bool isPaidUser);
    std::string ToString() const;
};

/// A whole saved game on its way to or from the backend. It shares nothing with the live one, so any thread may read
/// it.
struct BeUser : LocalUser {
    std::string playerId;             // of the game services; encoded in an upload, plain in a reply; empty: none
    bool forceSendEverything = false; // the upload carries unchanged fields too
    // In their backend forms.
    Engine::Json builderState;
    Engine::Json characterState;
    Engine::Json scoreEventData;
};

}
