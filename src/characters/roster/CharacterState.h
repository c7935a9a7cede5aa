#pragma once

#include <memory>
#include <optional>

#include "characters/CharacterType.h"
#include "characters/roster/SkinPartType.h"
#include "engine/objects/List.h"

namespace Engine {
class Json;
}

namespace Brenvik::Velmora {

class CharacterCustomizations;

/// How far the player has come with one skin. They own it when they have all its parts; `locked` only says whether it
/// is available.
struct SkinProgressionState {
    bool changeWasMade = false; // something was unlocked that the player hasn't seen yet
    std::string id;
    SkinPartType unlockedSkinData = NoSkinParts;
    bool locked = true;
    bool isNew = false;
    bool isShownToUser = false;

    explicit SkinProgressionState(std::string id, SkinPartType unlockedSkinData = NoSkinParts)
        : id(std::move(id)), unlockedSkinData(unlockedSkinData) {}

    void UnlockSkinParts(SkinPartType parts);
    void UnlockFullSkin(const CharacterCustomizations& roster);
    bool DoesHaveChange() const { return changeWasMade; }
    void ChangeWasSeen() { changeWasMade = false; }
};

/// One hero's skins. Copies share the list of skins, but not the choice among them.
struct CharacterProgressionState {
    using Skins = Engine::List<SkinProgressionState>;

    CharacterType characterType = CharacterType::None;
    int selectedSkinIndex = 0; // within the hero's group
    std::shared_ptr<Skins> skinsProgressionStates = std::make_shared<Skins>();
};

/// What is saved about the heroes. Skins that the roster doesn't know stay in the lists and are skipped.
class CharacterState {
public:
    /// The skins in the hub's line-up. The first is the one that runs; an empty text is a free position.
    Engine::List<std::string> characterIdAtPosition;
    Engine::List<CharacterProgressionState> charactersProgressionState;

    CharacterState() = default;
    /// Every hero in their default skin, and everything locked.
    explicit CharacterState(const CharacterCustomizations& characterCustomizations);

    /// The text in the preferences.
    std::string ToJson() const;
    /// None for a text that isn't such a state. Missing keys read as the defaults, and a record that can't be read is
    /// left out; `isWhole` tells whether none was.
    static std::optional<CharacterState> FromJson(std::string_view text, bool* isWhole = nullptr);
    /// The part "cS" of the user state, without marks and chosen skins.
    Engine::Json ToBEJson() const;
    /// Appends what the document holds. Throws FormatError, and appends nothing, if its lists aren't lists.
    void FromBEJson(const Engine::Json& csJ);

    CharacterProgressionState* FindCharacter(CharacterType type);
    const CharacterProgressionState* FindCharacter(CharacterType type) const;
    /// The entry stays where it is until the next `CopyCharacterState`.
    SkinProgressionState* FindSkin(std::string_view skinId) const;

    /// A hero is locked while their first skin is.
    bool IsCharacterLocked(CharacterType type) const;
    /// Throws if the state lacks the hero.
    int GetSelectedSkinIndexForCharacterType(CharacterType type) const;
    void SetSelectedSkinIndexForCharacterType(CharacterType type, int selectedSkinIndex);

    /// Makes the hero's released skins available, without giving any part.
    void UnlockCharacter(CharacterType type, const CharacterCustomizations& roster);
    /// Gives every skin of the hero, whole.
    void UnlockCharacterSkins(CharacterType type, const CharacterCustomizations& roster);
    void UnlockCharacterSkin(std::string_view skinId, const CharacterCustomizations& roster);

    /// A copy that is up to date with the roster: released skins are shown, new skins and heroes are added. It shares
    /// the skins' entries with this state, so they change here too.
    CharacterState CopyCharacterState(const CharacterCustomizations& roster) const;
};

}
