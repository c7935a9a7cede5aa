/*
 * Works out which skins the player may see, owns or still has to pay for, by setting the roster's
 * skin data against the saved progress in `state`. Release dates come from the roster, remote ones
 * take their place, and together with the progress they decide what enters the list of a hero's
 * visible skins. That list is one cache for one hero at a time, so it follows a change only when
 * it is refilled. An unlock changes `state` first, then saves, and only then calls listeners,
 * where it has them.
 */
#include "characters/CharacterManager.h"

#include "characters/SkinDeals.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "characters/roster/SkinPurchaseConfig.h"
#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr const char* PaidSkinsPref = "Home.PaidSkins"; // the parts by the skin's id

// ---------------------------------------------------------------- release dates and visibility

void CharacterManager::PopulateSkinDictionary() {
    // `try_emplace` keeps a date that is already there, so filling in the roster's dates can't
    // undo a remote one, whichever of the two methods runs first.
    for (const auto& group : characterCustomizations->characterSkinGroups)
        for (const auto& skin : group->skins) skinDates.try_emplace(skin->id, skin->UnlockDate());
}

void CharacterManager::AddBESkinDatesToSkinDictionary() {
    if (!gridManager->Ready()) return;
    const Json entries = gridManager->JsonData()["ext"]["gE"]["tES"];
    if (!entries.IsArray()) return;
    for (const Json& entry : entries.Items()) {
        const std::string skinId = entry["sId"].AsText();
        // A remote date overwrites the roster's. An entry with an unreadable date is logged and
        // skipped, so that skin keeps the date it had and the other entries still count.
        if (const std::optional<DateTime> date = DateTime::Parse(entry["uST"].AsText()))
            skinDates[skinId] = *date;
        else
            Log::Warning(Format("{0}: the remote release date of the skin {1} is no date", Tag, skinId));
    }
}

// An unknown skin throws before its date is looked up. A known skin without a date stays hidden,
// even if the player owns parts of it.
bool CharacterManager::CanShowSkin(const std::string& skinId) const {
    const SkinProgressionState& skin = GetSkinProgressionStateBySkinId(skinId);
    const auto date = skinDates.find(skinId);
    if (date == skinDates.end()) return false;
    // One reason is enough: it was shown before, at least one part is owned, or its date has
    // passed. The comparison is strict, so a date equal to the present moment doesn't count yet.
    return skin.isShownToUser || NumberOfSkinParts(skin.unlockedSkinData) > 0 || date->second < Clock::LocalNow();
}

bool CharacterManager::TryEnableSkin(SkinProgressionState& skin, bool isSkinNewToUser) {
    const SkinData* data = characterCustomizations->GetSkinDataBySkinId(skin.id);
    if (!data || !data->IsUnlockable() || IsSkinComplete(skin)) return false;
    // The date is moved to now even if it lay in the future, but an entry is never added here.
    // `isShownToUser` below makes the skin visible at once, without waiting for the clock to pass
    // that date.
    if (const auto date = skinDates.find(skin.id); date != skinDates.end()) date->second = Clock::LocalNow();
    // The skin takes over the lock of its hero: with an unlocked hero it opens for collecting,
    // with a locked one it stays closed.
    skin.locked = IsCharacterLocked(skin.id);
    skin.isShownToUser = true;
    // The mark is only ever set here. Passing false leaves an earlier mark standing.
    if (isSkinNewToUser) skin.isNew = true;
    return true;
}

const CharacterManager::SkinList& CharacterManager::GetUnlockableSkinsForCharacter(CharacterType type,
                                                                                   bool forceUpdate) {
    const CharacterSkinGroup& group = GetCharacterSkinGroup(type);
    // For the same hero the list comes back as it was last filled. Dates that have passed and
    // skins enabled since then appear only with `forceUpdate`, or after the cache was reset or
    // used for another hero.
    if (type == lastSelectedCharacterType && !forceUpdate) return cachedUnlockableSkins;
    lastSelectedCharacterType = type;
    cachedUnlockableSkins.clear();
    for (const auto& skin : group.skins) {
        if (!skin->IsUnlockable() || !CanShowSkin(skin->id)) continue;
        // The pre-registration reward is listed only once it is unlocked, so the player doesn't
        // see it as something to collect.
        if (!skin->IsPreregistrationReward() || IsPreregistrationSkinUnlocked()) cachedUnlockableSkins.push_back(skin);
    }
    return cachedUnlockableSkins;
}

int CharacterManager::FindSkinIndexInListById(const SkinList& skins, const std::string& skinId) {
    for (int i = 0; i < skins.Count(); ++i)
        if (skins[i]->id == skinId) return i;
    // The first skin gives the same answer, so the result alone doesn't tell whether the skin was
    // found.
    return 0;
}

int CharacterManager::GetSkinIndexById(const std::string& skinId) const {
    return characterCustomizations->GetSkinIndexBySkinId(skinId);
}

// ---------------------------------------------------------------- heroes

bool CharacterManager::IsCharacterLocked(const std::string& skinId) const {
    return IsCharacterLocked(GroupOfKnownSkin(skinId).characterType);
}

int CharacterManager::GetAmountOfUnlockedCharacters() const {
    int count = 0;
    for (const auto& group : characterCustomizations->characterSkinGroups)
        if (!IsCharacterLocked(group->characterType)) ++count;
    return count;
}

void CharacterManager::UnlockCharacter(CharacterType type) {
    state.UnlockCharacter(type, *characterCustomizations);
    SaveToPrefs();
    onCharacterUnlocked(type);
}

// Unlike `UnlockCharacter`, this saves without calling `onCharacterUnlocked`.
void CharacterManager::FullyUnlockCharacterAndSkins(CharacterType type) {
    state.UnlockCharacterSkins(type, *characterCustomizations);
    SaveToPrefs();
}

void CharacterManager::LockCharacter(CharacterType type) {
    const CharacterProgressionState* character = state.FindCharacter(type);
    if (!character) return;
    // Only the lock flags change. The parts collected so far stay in each skin's entry.
    for (SkinProgressionState& skin : *character->skinsProgressionStates) skin.locked = true;
    SaveToPrefs();
}

// ---------------------------------------------------------------- skins

void CharacterManager::UnlockFullSkin(const std::string& skinId, const std::string& unlockMode) {
    state.UnlockCharacterSkin(skinId, *characterCustomizations);
    // No hero matches `None`, so the next request refills the list. Without this, a reward
    // unlocked just now could be missing from a list filled before.
    lastSelectedCharacterType = CharacterType::None;
    SaveToPrefs();
    onFullSkinUnlocked(skinId, unlockMode);
}

void CharacterManager::UnlockSkinPart(const std::string& skinId, SkinPartType part, const std::string& unlockMode) {
    // A skin outside the roster is ignored here, whereas the lookup on the next line would throw.
    if (!characterCustomizations->GetSkinDataBySkinId(skinId)) return;
    SkinProgressionState& skin = GetSkinProgressionStateBySkinId(skinId);
    skin.UnlockSkinParts(part);
    // This must follow the unlocking, as it reads the parts back from the same saved entry. The
    // skin is marked as new only when the last missing part has arrived.
    if (CharacterHasAllParts(skinId)) skin.isNew = true;
    SaveToPrefs();
    onSkinPartUnlocked(skin, unlockMode);
}

void CharacterManager::NotePaidSkin(const std::string& skinId, SkinPartType parts) {
    Json paid = UserPrefs::GetJson(PaidSkinsPref);
    if (!paid.IsObject()) paid = Json::Object();
    // Parts are bits, so a later payment is added to the earlier ones: 1 noted before and 4 paid
    // now give 5. Plain assignment would forget the first payment.
    paid.Set(skinId, paid[skinId].AsInt() | static_cast<int>(parts));
    UserPrefs::SetJson(PaidSkinsPref, paid);
}

void CharacterManager::AddPaidSkins() {
    const Json paid = UserPrefs::GetJson(PaidSkinsPref);
    for (const std::string& skinId : paid.Names()) {
        const auto parts = static_cast<SkinPartType>(paid[skinId].AsInt());
        SkinProgressionState* skin = state.FindSkin(skinId);
        // Skins that the state lacks are passed over, and so are those that already have the paid
        // parts. Running this again therefore adds nothing.
        if (!skin || HasParts(skin->unlockedSkinData, parts)) continue;
        skin->UnlockSkinParts(parts);
        // Checked after the paid parts are in. The lock is lifted only if they complete the skin;
        // a skin paid for in part keeps its lock.
        if (CharacterHasAllParts(skinId)) skin->locked = false;
    }
}

void CharacterManager::UnlockPreregistrationSkin() { UnlockFullSkin(SkinData::PreregistrationSkinId, "adjust"); }

// `TryEnableSkin` passes over skins that can't be collected or are complete already, and shows and
// marks the others. All of it is saved once at the end, and no unlock callback is called.
void CharacterManager::UnlockEverySkin() {
    for (const CharacterProgressionState& character : state.charactersProgressionState)
        for (SkinProgressionState& skin : *character.skinsProgressionStates)
            if (TryEnableSkin(skin, true)) skin.UnlockFullSkin(*characterCustomizations);
    SaveToPrefs();
}

bool CharacterManager::IsSkinLocked(const std::string& skinId) const {
    const SkinData* data = characterCustomizations->GetSkinDataBySkinId(skinId);
    if (!data) return true;
    // A skin that can't be collected never counts as locked, whatever its saved entry says. A
    // collectable one without an entry does.
    if (!data->IsUnlockable()) return false;
    const SkinProgressionState* skin = state.FindSkin(skinId);
    return !skin || skin->locked;
}

bool CharacterManager::IsPreregistrationSkinUnlocked() const { return !IsSkinLocked(SkinData::PreregistrationSkinId); }

// Both halves matter: a skin with all its parts is still incomplete while it is locked, so
// `TryEnableSkin` can open it.
bool CharacterManager::IsSkinComplete(const SkinProgressionState& skin) const {
    return !skin.locked && CharacterHasAllParts(skin.id, skin.unlockedSkinData);
}

int CharacterManager::GetAmountOfUnlockedSkins() const {
    int count = 0;
    for (const CharacterProgressionState& character : state.charactersProgressionState) {
        for (const SkinProgressionState& skin : *character.skinsProgressionStates) {
            const SkinData* data = characterCustomizations->GetSkinDataBySkinId(skin.id);
            if (data && data->IsUnlockable() && IsSkinComplete(skin)) ++count;
        }
    }
    return count;
}

// ---------------------------------------------------------------- marks

bool CharacterManager::IsSkinNew(const std::string& skinId) const {
    return GetSkinProgressionStateBySkinId(skinId).isNew;
}

bool CharacterManager::DoesSkinProgressionStateHaveChange(const std::string& skinId) const {
    return GetSkinProgressionStateBySkinId(skinId).DoesHaveChange();
}

// Looks at all skins of the group, hidden ones included, and stops at the first new one. A roster
// skin without a saved entry throws on the way.
bool CharacterManager::HasNewSkin(const CharacterSkinGroup& group) const {
    return std::ranges::any_of(group.skins, [this](const auto& skin) { return IsSkinNew(skin->id); });
}

bool CharacterManager::IsAnySkinNew() const {
    return std::ranges::any_of(characterCustomizations->characterSkinGroups,
                               [this](const auto& group) { return HasNewSkin(*group); });
}

bool CharacterManager::IsAnySkinOfThisCharacterNew(const std::string& skinId) const {
    return HasNewSkin(GroupOfKnownSkin(skinId));
}

bool CharacterManager::DoesAnySkinOfCharacterHaveChange(const std::string& skinId) {
    const CharacterSkinGroup* group = GetCharacterSkinGroup(skinId);
    if (!group) return false;
    // Only visible skins count. The forced refill takes in dates that have passed since, and
    // leaves this hero's list in the cache.
    return std::ranges::any_of(GetUnlockableSkinsForCharacter(group->characterType, true),
                               [this](const auto& skin) { return DoesSkinProgressionStateHaveChange(skin->id); });
}

bool CharacterManager::IsThereChangeInSkinParts() { return GetFirstSkinDataWithSkinPartChange() != nullptr; }

SkinData* CharacterManager::GetFirstSkinDataWithSkinPartChange() {
    SkinData* changedReward = nullptr;
    for (const auto& group : characterCustomizations->characterSkinGroups) {
        // Each hero in turn refills the shared list, so a reference to it that a caller still
        // holds shows another hero's skins afterwards.
        for (SkinData* skin : GetUnlockableSkinsForCharacter(group->characterType, false)) {
            if (!DoesSkinProgressionStateHaveChange(skin->id)) continue;
            if (!skin->IsPreregistrationReward()) return skin;
            // The reward is only remembered, and the search goes on, so a changed skin of a later
            // hero still goes before it.
            changedReward = skin;
        }
    }
    return changedReward;
}

void CharacterManager::SkinProgressionStateChangeWasSeen(SkinProgressionState& skin) {
    skin.isNew = false;
    skin.ChangeWasSeen();
    SaveToPrefs();
}

// ---------------------------------------------------------------- parts

SkinProgressionState& CharacterManager::GetSkinProgressionStateBySkinId(const std::string& skinId) const {
    // The skin must be in both the roster and the saved state. The result is the saved entry
    // itself, even though the method is const: writing to it changes the state, which then has to
    // be saved.
    SkinProgressionState* skin = GetCharacterSkinGroup(skinId) ? state.FindSkin(skinId) : nullptr;
    if (!skin) throw ArgumentError("The roster has no skin " + skinId);
    return *skin;
}

SkinPartType CharacterManager::GetCharacterUnlockedSkinData(const std::string& skinId) const {
    // A skin outside the roster simply has no parts, but one in the roster without a saved entry
    // throws.
    return GetCharacterSkinGroup(skinId) ? GetSkinProgressionStateBySkinId(skinId).unlockedSkinData : NoSkinParts;
}

bool CharacterManager::CharacterHasAllParts(const std::string& skinId) const {
    return CharacterHasAllParts(skinId, GetCharacterUnlockedSkinData(skinId));
}

bool CharacterManager::CharacterHasAllParts(const std::string& skinId, SkinPartType currentCharacterSkinData) const {
    return HasParts(currentCharacterSkinData, characterCustomizations->GetSkinPartTypes(skinId));
}

int CharacterManager::GetPartUnlockedCount(const std::string& skinId) const {
    // Bits that don't belong to the skin are masked out before counting: owned 7 and skin parts 5
    // leave 5, which is two parts.
    return NumberOfParts(GetCharacterUnlockedSkinData(skinId) & characterCustomizations->GetSkinPartTypes(skinId));
}

bool CharacterManager::IsSkinPartUnlockable(const std::string& skinId, SkinPartType part) const {
    // A skin with a deal has a price as a whole, so its parts aren't offered singly.
    if (IsSkinLocked(skinId) || skinDeals->PriceOfSkin(skinId)) return false;
    return !IsSkinPartUnlocked(skinId, part);
}

bool CharacterManager::IsSkinPartUnlocked(const std::string& skinId, SkinPartType part) const {
    // One shared bit is enough. For a mask of several parts this is true as soon as one of them is
    // owned, unlike `CharacterHasAllParts`.
    return (GetCharacterUnlockedSkinData(skinId) & part) != NoSkinParts;
}

// Counts the entries of `AllSkinParts` found in the mask, not its bits as `NumberOfParts` does, so
// a bit outside that list adds nothing.
int CharacterManager::NumberOfSkinParts(SkinPartType mask) {
    return static_cast<int>(
        std::ranges::count_if(AllSkinParts, [mask](SkinPartType part) { return HasParts(mask, part); }));
}

int CharacterManager::NumberOfParts(SkinPartType mask) {
    return EnumMaskExtended::GetSetBitCount(static_cast<uint32_t>(mask));
}

int CharacterManager::NumberOfUnlockedSkinParts(const std::string& skinId) const {
    return NumberOfSkinParts(GetCharacterUnlockedSkinData(skinId));
}

int CharacterManager::NumberOfAllSkinParts(const std::string& skinId) const {
    return NumberOfSkinParts(characterCustomizations->GetSkinPartTypes(skinId));
}

float CharacterManager::GetCharacterSkinUnlockProgress(const std::string& skinId) const {
    return GetCharacterSkinUnlockProgress(skinId, NumberOfUnlockedSkinParts(skinId));
}

float CharacterManager::GetCharacterSkinUnlockProgress(const std::string& skinId, int numberOfUnlockedSkinParts) const {
    const int all = NumberOfAllSkinParts(skinId);
    // The casts keep the fraction: 3 of 4 parts give 0.75, where whole numbers would give 0. A
    // count above the total is held at 1, and the test for 0 avoids dividing by it.
    return all == 0 ? 0 : Clamp01(static_cast<float>(numberOfUnlockedSkinParts) / static_cast<float>(all));
}

// ---------------------------------------------------------------- prices

int CharacterManager::GetSkinPrice(const std::string& skinId, float progress, std::string& currencyId) const {
    // A deal goes before the normal price and ignores `progress`, so parts already owned don't
    // make it cheaper.
    if (const auto deal = skinDeals->PriceOfSkin(skinId)) {
        currencyId = deal->currencyId;
        return deal->amount;
    }
    const int price = GetSkinPurchaseConfig().GetInitialSkinPrice(skinId);
    // The share already owned is taken off: a price of 1000 at a progress of 0.25 gives a discount
    // of 250 and leaves 750. At 1 nothing is left to pay.
    const int discount = RoundToInt(static_cast<float>(price) * Clamp01(progress));
    currencyId = "tokens";
    return price - std::min(discount, price); // as a float, a huge price may round up
}

}
