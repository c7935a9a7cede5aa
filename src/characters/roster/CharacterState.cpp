/*
 * Keeps a player's progress with heroes and skins, and converts it to and from a stored text and
 * the backend's JSON. CopyCharacterState brings a state in line with the roster, and the
 * constructor uses it to create the first records. Questions and changes find their record through
 * FindCharacter or FindSkin and take the facts about a skin from the roster that is passed in. The
 * two readers treat bad input differently: FromJson drops damaged records and reports that, while
 * FromBEJson throws and leaves the state as it was.
 */
#include "characters/roster/CharacterState.h"

#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/base/Error.h"
#include "engine/registry/Class.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The new parts are joined to those already held, so none are lost and a repeated unlock adds
// nothing. The change mark is set even then, and the lock is left alone.
void SkinProgressionState::UnlockSkinParts(SkinPartType parts) {
    unlockedSkinData = unlockedSkinData | parts;
    changeWasMade = true;
}

// For an id that the roster lacks, GetSkinPartTypes gives NoSkinParts: no part is added, but the
// skin still ends up unlocked and marked as changed.
void SkinProgressionState::UnlockFullSkin(const CharacterCustomizations& roster) {
    UnlockSkinParts(roster.GetSkinPartTypes(id));
    locked = false;
}

// The state is still empty here, so the copy adds a record for each hero and skin of the roster.
CharacterState::CharacterState(const CharacterCustomizations& characterCustomizations) {
    *this = CopyCharacterState(characterCustomizations);
    // The line-up follows the order of the groups: position 2 gets the first skin of the third
    // group. Each group therefore needs at least one skin.
    for (const auto& group : characterCustomizations.characterSkinGroups)
        characterIdAtPosition.push_back(group->DefaultSkin().id);
}

// ---------------------------------------------------------------- the two text forms

static Json LineUpToJson(const List<std::string>& skinIds) {
    Json list = Json::Array();
    for (const std::string& id : skinIds) list.Add(id);
    return list;
}

// Enums are written as their numbers, so renumbering CharacterType or SkinPartType would change
// the meaning of texts already stored. The keys must match those in FromJson.
std::string CharacterState::ToJson() const {
    Json characters = Json::Array();
    for (const CharacterProgressionState& character : charactersProgressionState) {
        Json skins = Json::Array();
        for (const SkinProgressionState& skin : *character.skinsProgressionStates)
            skins.Add(Json::Object({{"ChangeWasMade", skin.changeWasMade},
                                    {"Id", skin.id},
                                    {"UnlockedSkinData", static_cast<int>(skin.unlockedSkinData)},
                                    {"Locked", skin.locked},
                                    {"IsNew", skin.isNew},
                                    {"IsShownToUser", skin.isShownToUser}}));
        characters.Add(Json::Object({{"CharacterType", static_cast<int>(character.characterType)},
                                     {"SelectedSkinIndex", character.selectedSkinIndex},
                                     {"SkinsProgressionStates", skins}}));
    }
    const Json document = Json::Object(
        {{"CharacterIdAtPosition", LineUpToJson(characterIdAtPosition)}, {"CharactersProgressionState", characters}});
    return document.ToText();
}

std::optional<CharacterState> CharacterState::FromJson(std::string_view text, bool* isWhole) {
    const Json document = Json::TryParse(text);
    // On this way out isWhole is not written, so a caller has to look at the result before the
    // flag.
    if (!document.IsObject()) return {};
    bool hasGaps = false;
    // Drops entries that are not objects and remembers that it did, so one damaged record doesn't
    // cost the others. If the second of three heroes is a bare number, two are read and isWhole
    // becomes false.
    const auto records = [&hasGaps](const Json& list) {
        std::vector<Json> whole = list.Items();
        hasGaps |= std::erase_if(whole, [](const Json& entry) { return !entry.IsObject(); }) > 0;
        return whole;
    };
    CharacterState state;
    for (const Json& id : document["CharacterIdAtPosition"].Items()) state.characterIdAtPosition.push_back(id.AsText());
    for (const Json& entry : records(document["CharactersProgressionState"])) {
        CharacterProgressionState& character = state.charactersProgressionState.emplace_back();
        character.characterType = static_cast<CharacterType>(entry["CharacterType"].AsInt());
        character.selectedSkinIndex = entry["SelectedSkinIndex"].AsInt();
        for (const Json& stored : records(entry["SkinsProgressionStates"])) {
            SkinProgressionState& skin = character.skinsProgressionStates->emplace_back(stored["Id"].AsText());
            skin.changeWasMade = stored["ChangeWasMade"].AsBool();
            skin.unlockedSkinData = static_cast<SkinPartType>(stored["UnlockedSkinData"].AsInt());
            // Without the key the skin keeps the lock that its constructor gave it, instead of
            // whatever a missing value would convert to.
            if (stored.Has("Locked")) skin.locked = stored["Locked"].AsBool();
            skin.isNew = stored["IsNew"].AsBool();
            skin.isShownToUser = stored["IsShownToUser"].AsBool();
        }
    }
    if (isWhole) *isWhole = !hasGaps;
    return state;
}

// This form has no selected skin index and no change, new or shown marks, so a state can't be
// fully restored from it.
Json CharacterState::ToBEJson() const {
    Json characters = Json::Array();
    for (const CharacterProgressionState& character : charactersProgressionState) {
        Json skins = Json::Array();
        for (const SkinProgressionState& skin : *character.skinsProgressionStates)
            skins.Add(
                Json::Object({{"id", skin.id}, {"uSD", static_cast<int>(skin.unlockedSkinData)}, {"l", skin.locked}}));
        characters.Add(Json::Object({{"cT", static_cast<int>(character.characterType)}, {"sPS", skins}}));
    }
    return Json::Object({{"cIAP", LineUpToJson(characterIdAtPosition)}, {"cPS", characters}});
}

// Anything but an array throws, so a malformed message isn't mistaken for a hero without skins.
static std::vector<Json> ItemsOfBackendList(const Json& parent, const char* key) {
    if (!parent[key].IsArray()) throw FormatError(std::string("The character state's \"") + key + "\" is no list");
    return parent[key].Items();
}

void CharacterState::FromBEJson(const Json& csJ) {
    // All reading goes into a copy that replaces the state in the last step, so an exception
    // halfway leaves the old records in place. What is read is added behind the records already
    // held.
    CharacterState read = *this;
    for (const Json& id : csJ["cIAP"].Items()) read.characterIdAtPosition.push_back(id.AsText());
    for (const Json& entry : ItemsOfBackendList(csJ, "cPS")) {
        CharacterProgressionState& character = read.charactersProgressionState.emplace_back();
        character.characterType = static_cast<CharacterType>(SimpleJsonUtils::StrictInt(entry["cT"]));
        for (const Json& sent : ItemsOfBackendList(entry, "sPS")) {
            if (!sent["id"].IsText()) throw FormatError("A skin of the character state has no id");
            SkinProgressionState& skin = character.skinsProgressionStates->emplace_back(sent["id"].AsText());
            skin.unlockedSkinData = static_cast<SkinPartType>(SimpleJsonUtils::StrictInt(sent["uSD"]));
            skin.locked = SimpleJsonUtils::StrictBool(sent["l"]);
            // The backend form carries no shown mark, so it is derived: an unlocked skin counts as
            // shown, a locked one doesn't.
            skin.isShownToUser = !skin.locked;
        }
    }
    *this = std::move(read);
}

// ---------------------------------------------------------------- questions

const CharacterProgressionState* CharacterState::FindCharacter(CharacterType type) const {
    // The first match wins. The result points into the vector, so it must not be kept while
    // characters are added.
    const auto found = std::ranges::find(charactersProgressionState, type, &CharacterProgressionState::characterType);
    return found == charactersProgressionState.end() ? nullptr : &*found;
}

CharacterProgressionState* CharacterState::FindCharacter(CharacterType type) {
    // The cast only takes away the const that as_const added for the call; this object itself is
    // not const.
    return const_cast<CharacterProgressionState*>(std::as_const(*this).FindCharacter(type));
}

// Searches across all heroes, so a skin id has to be unique in the whole state. The record can be
// changed even through a const state, because the skins are reached through a pointer.
SkinProgressionState* CharacterState::FindSkin(std::string_view skinId) const {
    for (const CharacterProgressionState& character : charactersProgressionState)
        for (SkinProgressionState& skin : *character.skinsProgressionStates)
            if (skin.id == skinId) return &skin;
    return nullptr;
}

bool CharacterState::IsCharacterLocked(CharacterType type) const {
    const CharacterProgressionState* character = FindCharacter(type);
    // A hero without a record counts as not locked, but one with an empty list of skins counts as
    // locked. Otherwise the first record alone decides, so the order of the skins must be kept.
    if (!character) return false;
    return character->skinsProgressionStates->empty() || character->skinsProgressionStates->front().locked;
}

int CharacterState::GetSelectedSkinIndexForCharacterType(CharacterType type) const {
    const CharacterProgressionState* character = FindCharacter(type);
    // There is no index that could stand for a missing hero, so this throws, whereas the setter
    // below ignores one.
    if (!character) throw NullReferenceError("The character state has no entry for " + NameOf(type));
    return character->selectedSkinIndex;
}

// ---------------------------------------------------------------- changes

void CharacterState::SetSelectedSkinIndexForCharacterType(CharacterType type, int selectedSkinIndex) {
    if (CharacterProgressionState* character = FindCharacter(type)) character->selectedSkinIndex = selectedSkinIndex;
}

/// Whether a skin is the player's to see and use as soon as its hero is.
static bool ComesWithItsHero(const SkinData* skin) {
    // Null is allowed and answers no, so callers can pass the result of a roster lookup directly.
    return skin && !skin->IsPreregistrationReward() && skin->IsReleased();
}

void CharacterState::UnlockCharacter(CharacterType type, const CharacterCustomizations& roster) {
    const CharacterProgressionState* character = FindCharacter(type);
    if (!character) return;
    for (SkinProgressionState& skin : *character->skinsProgressionStates) {
        const SkinData* data = roster.GetSkinDataBySkinId(skin.id);
        // The order of the tests matters: the first one rules out null before IsUnlockable is
        // called. Only the lock changes here, not the unlocked parts or the change mark.
        if (ComesWithItsHero(data) && data->IsUnlockable()) skin.locked = false;
    }
}

void CharacterState::UnlockCharacterSkins(CharacterType type, const CharacterCustomizations& roster) {
    const CharacterProgressionState* character = FindCharacter(type);
    if (!character) return;
    // In contrast to UnlockCharacter, nothing is asked about release or rewards: each recorded
    // skin is unlocked with all its parts.
    for (SkinProgressionState& skin : *character->skinsProgressionStates) skin.UnlockFullSkin(roster);
}

void CharacterState::UnlockCharacterSkin(std::string_view skinId, const CharacterCustomizations& roster) {
    if (SkinProgressionState* skin = FindSkin(skinId)) skin->UnlockFullSkin(roster);
}

CharacterState CharacterState::CopyCharacterState(const CharacterCustomizations& roster) const {
    CharacterState copy = *this;
    for (const CharacterProgressionState& character : copy.charactersProgressionState) {
        for (SkinProgressionState& skin : *character.skinsProgressionStates) {
            // Preregistration rewards, unreleased skins and ids unknown to the roster keep their
            // marks and lock as they are.
            if (!ComesWithItsHero(roster.GetSkinDataBySkinId(skin.id))) continue;
            skin.isShownToUser = true;
            // The lock is asked of this state, where the hero's first skin decides. If that one is
            // unlocked, a third skin that was stored as locked and has since been released becomes
            // unlocked and shown.
            skin.locked = IsCharacterLocked(character.characterType);
        }
    }
    // Adds what the roster has and the state lacks; records that the roster doesn't know are kept.
    // Skins added here have missed the loop above, so in this copy they start with their
    // constructor's values.
    for (const auto& group : roster.characterSkinGroups) {
        // Looked up again for each group, because adding a character can move the records and
        // leave an older pointer dangling.
        CharacterProgressionState* character = copy.FindCharacter(group->characterType);
        if (!character) {
            character = &copy.charactersProgressionState.emplace_back();
            character->characterType = group->characterType;
        }
        CharacterProgressionState::Skins& skins = *character->skinsProgressionStates;
        // Skins are matched by id and new ones go to the end, so the existing first record, which
        // decides the hero's lock, stays first.
        for (const auto& skin : group->skins)
            if (std::ranges::find(skins, skin->id, &SkinProgressionState::id) == skins.end())
                skins.emplace_back(skin->id);
    }
    return copy;
}

}
