/*
 * Listens for unlocked skins and skin parts, once Init has connected it to the CharacterManager.
 * Init must come before any use, since the handlers follow the references that it sets.
 */
#pragma once

#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class CharacterManager;
class ScoreEventManager;
class UserManager;
class VqBigQueryTracker;
struct SkinProgressionState;

/// Reports each skin that the player gains to analytics, and has it saved with the player's progress.
class UnlockedSkins : public Engine::Object {
public:
    void Init(CharacterManager& characters, ScoreEventManager& scoreEvent, VqBigQueryTracker& tracker,
              UserManager& user);

private:
    void OnSkinPartUnlocked(const SkinProgressionState& skin, const std::string& unlockMode);
    void OnFullSkinUnlocked(const std::string& skinId, const std::string& unlockMode);
    // Shared by both handlers, and reads the event's id when the outfit is gained.
    void TrackOutfit(const std::string& skinId, const std::string& unlockMode) const;

    Engine::Ref<CharacterManager> characterManager;
    Engine::Wired<ScoreEventManager> scoreEventManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<UserManager> userManager;
};

}
