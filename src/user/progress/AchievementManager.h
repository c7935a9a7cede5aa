#pragma once

#include <span>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

enum class CharacterType : int;
class CharacterManager;
class UserManager;
class VqCurrencyManager;
class VqGameCenterManager;

/// Reports the player's progress to the phone's game services. What is reached while nobody is signed in waits, also
/// across starts, for the next sign-in.
class AchievementManager : public Engine::Object {
public:
    /// The game services know them by number.
    enum class Achievements : int {
        Score1,
        Score2,
        Score3,
        Score4,
        Score5,
        Score6,
        Score7,
        Builder1,
        Builder2,
        Builder3,
        MirenaRescue,
        DorvoRescue,
        TibboRescue,
        OskerRescue,
        Runner1,
        Runner2,
        Runner3,
        Raccoons1,
        Raccoons2,
        Raccoons3,
        Boxes1,
        Boxes2,
        SpecialEvent1,
        SpecialEvent2
    };
    struct AchievementData {
        Achievements id;
        int data; // the count that reaches it
    };

    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<CharacterManager> characterManager;

    void Init();
    void AfterRun(int64_t score);
    void OnOpenBox();
    void OnBuildingUpgrade();
    void OnCharacterUnlocked(CharacterType type);
    /// Also counts the mission in the user state.
    void OnSpecialEventCompleted();
    /// Each is reported once in a process.
    void UnlockAchievement(Achievements achievement);

private:
    void OnGameCenterSignInChange(bool);
    void UnlockReached(std::span<const AchievementData> table, int64_t count);
    void CheckCustomizationUnlocks();
    void UnlockPendingAchievements();
    void UnlockAchievement(int id);

    // Masks by number.
    int64_t pendingUnlocks = 0;
    int64_t finishedUnlocks = 0;
};

}
