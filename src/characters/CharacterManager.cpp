#include "characters/CharacterManager.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/StaticRandom.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CharacterManager::ApplyProperties(GridManager& grid, ConfigDispatcher& dispatcher, SkinDeals& deals,
                                       const SkinPurchaseConfig& prices) {
    gridManager = &grid;
    configDispatcher = &dispatcher;
    skinDeals = &deals;
    skinPurchaseConfig = &prices;
}

void CharacterManager::Init() {
    characterCustomizations->Init();
    LoadFromPrefs();
    LoadSavedSelectedCharacter();
    PopulateSkinDictionary();
    configDispatcher->AddGridListenerAndUpdate(this);
}

void CharacterManager::UpdateGridConfig(const Json&) {
    AddBESkinDatesToSkinDictionary();
    SaveToPrefs();
}

// Clip events load and destroy heroes, so both loops go by index.
void CharacterManager::OnUpdate(float deltaTime) {
    for (int i = 0; i < loadedCharacters.Count(); ++i) {
        CharacterInstance* instance = loadedCharacters[i];
        if (instance && IsCharacterActive(*instance)) instance->OnUpdate(deltaTime);
    }
}

void CharacterManager::OnLateUpdate() {
    for (int i = 0; i < loadedCharacters.Count(); ++i) {
        CharacterInstance* instance = loadedCharacters[i];
        if (instance && IsCharacterActive(*instance)) instance->OnLateUpdate();
    }
}

// ---------------------------------------------------------------- the saved state

void CharacterManager::SaveToPrefs() { UserPrefs::SetString(PrefsCharacterManager, state.ToJson()); }

void CharacterManager::LoadFromPrefs() {
    const std::string text = UserPrefs::GetString(PrefsCharacterManager);
    if (!text.empty()) {
        bool isWhole = false;
        const std::optional<CharacterState> stored = CharacterState::FromJson(text, &isWhole);
        std::optional<CharacterState> migrated = stored ? Migrate(*stored) : std::nullopt;
        if (!migrated || !isWhole) UserPrefs::KeepUnreadable(PrefsCharacterManager);
        if (migrated) {
            state = std::move(*migrated);
            if (IsCharacterLocked(CharacterType::Kasimo)) UnlockCharacter(CharacterType::Kasimo);
            return;
        }
    }
    state = CharacterState(*characterCustomizations);
    UnlockCharacter(CharacterType::Kasimo);
}

/// None for a state that can't be played with.
std::optional<CharacterState> CharacterManager::Migrate(const CharacterState& stored) const {
    if (stored.charactersProgressionState.empty()) return {};
    CharacterState migrated = stored.CopyCharacterState(*characterCustomizations);
    List<std::string>& lineUp = migrated.characterIdAtPosition;
    if (lineUp.empty()) lineUp = CharacterState(*characterCustomizations).characterIdAtPosition;
    lineUp.resize(
        std::min(lineUp.size(), characterCustomizations->characterSkinGroups.size())); // a place for each hero
    for (const auto& group : characterCustomizations->characterSkinGroups) {
        int& selected = migrated.FindCharacter(group->characterType)->selectedSkinIndex;
        if (selected < 0 || selected >= group->skins.Count()) selected = 0;
    }

    // A hero whose skin is gone stands there in their default one. If nobody is left to run, the first hero does.
    for (int i = 0; i < lineUp.Count(); ++i) {
        if (characterCustomizations->GetSkinDataBySkinId(lineUp[i])) continue;
        const CharacterSkinGroup* hero = HeroWithProgressOn(migrated, lineUp[i]);
        if (!hero && i == 0) hero = &characterCustomizations->GetSkinGroupByWorldIndex(0);
        const auto isHero = [hero](const std::string& id) { return hero->HasSkinDataWithId(id); };
        if (!hero || (i > 0 && std::ranges::any_of(lineUp, isHero))) continue;
        std::ranges::replace_if(lineUp, isHero, "");
        lineUp[i] = hero->DefaultSkin().id;
        migrated.SetSelectedSkinIndexForCharacterType(hero->characterType, 0);
    }
    // The backend keeps only the line-up, which says what each of them wears.
    for (const std::string& skinId : lineUp)
        if (const CharacterSkinGroup* hero = characterCustomizations->GetSkinGroupBySkinId(skinId))
            migrated.SetSelectedSkinIndexForCharacterType(hero->characterType, GetSkinIndexById(skinId));
    return migrated;
}

const CharacterSkinGroup* CharacterManager::HeroWithProgressOn(const CharacterState& state,
                                                               const std::string& skinId) const {
    for (const auto& group : characterCustomizations->characterSkinGroups) {
        const auto& skins = *state.FindCharacter(group->characterType)->skinsProgressionStates;
        if (std::ranges::find(skins, skinId, &SkinProgressionState::id) != skins.end()) return group;
    }
    return nullptr;
}

void CharacterManager::RestoreState(const CharacterState& characterState) {
    state = Migrate(characterState).value_or(CharacterState(*characterCustomizations));
    if (IsCharacterLocked(CharacterType::Kasimo))
        state.UnlockCharacter(CharacterType::Kasimo, *characterCustomizations);
    AddPaidSkins();
    lastSelectedCharacterType = CharacterType::None;
    SetSelectedCharacterReference(state.characterIdAtPosition[0]);
    SaveToPrefs();
}

// ---------------------------------------------------------------- instances

CharacterInstance& CharacterManager::CreateCharacterInstance(const std::string& skinId) {
    SkinData& skin = *GroupOfKnownSkin(skinId).GetSkinDataByID(skinId);
    return CharacterInstance::Create(skin, Instantiate(*characterCustomizations->animationStateMachine), *this);
}

CharacterInstance& CharacterManager::AddCharacter(const std::string& skinId) {
    CharacterInstance& instance = CreateCharacterInstance(skinId);
    SetCharacterActive(instance, true);
    loadedCharacters.push_back(&instance);
    return instance;
}

CharacterInstance& CharacterManager::LoadCharacter(const std::string& characterId, bool force) {
    CharacterInstance* instance = GetCharacterInstance(characterId);
    if (!instance || force) return AddCharacter(characterId);
    SetCharacterActive(*instance, true);
    instance->Reset();
    VqCharacterController& model = *instance->characterController;
    if (!model.IsRenderersEnabled()) model.EnableRenderers(true); // the intro hides one
    return *instance;
}

CharacterInstance& CharacterManager::InstantiateCharacterCopy(const std::string& characterId) {
    CharacterInstance& instance = CreateCharacterInstance(characterId);
    instance.animationStateMachine->CustomUpdate(0);
    return instance;
}

CharacterInstance* CharacterManager::GetCharacterInstance(const std::string& id) const {
    for (CharacterInstance* instance : loadedCharacters)
        if (instance && instance->skinData->id == id) return instance;
    return nullptr;
}

void CharacterManager::SetCharacterActive(CharacterInstance& instance, bool active) {
    if (instance.isActive == active) return;
    instance.characterController->SetCharacterActive(active);
    instance.animationStateMachine->GetObject().SetActive(active);
    auto& onIdleChange = instance.characterAnimationEvents->onIdleAnimationChange;
    if (active) {
        onIdleChange.Add(this, &CharacterManager::OnIdleAnimationChange);
    } else {
        instance.characterController->GetTransform().SetParent(&GetTransform());
        instance.animationStateMachine->GetTransform().SetParent(&GetTransform());
        onIdleChange.Remove(this, &CharacterManager::OnIdleAnimationChange);
    }
    instance.isActive = active;
}

bool CharacterManager::IsCharacterActive(const CharacterInstance& instance) const {
    return instance.characterController && instance.characterController->ActiveAndEnabled();
}

void CharacterManager::DestroyCharacter(CharacterInstance* instance) {
    if (!instance) return;
    instance->characterAnimationEvents->onIdleAnimationChange.Remove(this, &CharacterManager::OnIdleAnimationChange);
    loadedCharacters.Remove(instance);
    instance->Destroy();
}

void CharacterManager::OnIdleAnimationChange(MainCharacterAnimationController& controller) {
    const bool isSelected =
        selectedCharacter && selectedCharacter->mainCharacterAnimationController.Get() == &controller;
    const List<float>& chances =
        isSelected ? chanceOfAnimationsForSelectedCharacter : chanceOfAnimationsForUnSelectedCharacter;
    float draw = Random::Value();
    for (int i = 0; i < chances.Count(); ++i) {
        if (draw < chances[i]) {
            controller.SetParameterIdleAnimationPicker(i);
            return;
        }
        draw -= chances[i];
    }
}

// ---------------------------------------------------------------- selection

void CharacterManager::LoadSavedSelectedCharacter() { LoadCharacterAndSetSelected(state.characterIdAtPosition[0]); }

void CharacterManager::LoadCharacterAndSetSelected(const std::string& skinId) {
    if (selectedCharacter && selectedCharacter->skinData->id == skinId) return;
    GroupOfKnownSkin(skinId); // an unknown skin throws while the old hero still stands
    if (selectedCharacter) DeactivateCharacter(*selectedCharacter);
    if (!IsCharacterLoaded(skinId)) {
        DestroyCharacter(selectedCharacter);
        AddCharacter(skinId);
    }
    SetCharacterSelected(skinId);
}

void CharacterManager::SetCharacterSelected(const std::string& skinId) {
    CharacterInstance* instance = GetCharacterInstance(skinId);
    if (!instance) throw ArgumentError("The skin " + skinId + " can't be selected before it is loaded");
    selectedCharacter = instance;
    onCharacterSelected(*instance);
}

void CharacterManager::SetSelectedCharacterReference(const std::string& skinId) {
    selectedCharacter = GetCharacterInstance(skinId);
}

void CharacterManager::SelectCharacter(const std::string& skinId) {
    LoadCharacterAndSetSelected(skinId);
    MakeCharacterSelectedOnCharacterScreen(skinId);
    SaveToPrefs();
}

void CharacterManager::MakeCharacterSelectedOnCharacterScreen(const std::string& skinId) {
    List<std::string>& lineUp = state.characterIdAtPosition;
    if (const int position = lineUp.IndexOf(skinId); position >= 0) {
        std::swap(lineUp[0], lineUp[position]);
        return;
    }
    if (const int free = lineUp.IndexOf(""); free >= 0) lineUp[free] = lineUp[0];
    lineUp[0] = skinId;
}

void CharacterManager::SelectNewSkinAndDestroyPreviousCharacter(const SkinData& skinData) {
    const CharacterType type = GroupOfKnownSkin(skinData.id).characterType;
    List<std::string>& lineUp = state.characterIdAtPosition;
    const auto position = std::ranges::find(
        lineUp, type, [this](const std::string& id) { return characterCustomizations->GetCharacterTypeBySkinId(id); });
    if (position == lineUp.end()) return;

    CharacterInstance* previous = selectedCharacter;
    SetCharacterSelected(skinData.id);
    if (previous && previous->skinData->id != skinData.id) DestroyCharacter(previous);
    *position = skinData.id;
    std::swap(*position, lineUp[0]);
    state.SetSelectedSkinIndexForCharacterType(type, GetSkinIndexById(skinData.id));
    SkinProgressionStateChangeWasSeen(GetSkinProgressionStateBySkinId(skinData.id));
}

CharacterSkinGroup* CharacterManager::GetSelectedCharacterSkinGroup() const {
    return GetCharacterSkinGroup(selectedCharacter->skinData->id);
}

CharacterSkinGroup* CharacterManager::GetCharacterSkinGroup(const std::string& skinId) const {
    return characterCustomizations->GetSkinGroupBySkinId(skinId);
}

CharacterSkinGroup& CharacterManager::GetCharacterSkinGroup(CharacterType type) const {
    return characterCustomizations->GetSkinGroupByType(type);
}

CharacterSkinGroup& CharacterManager::GroupOfKnownSkin(const std::string& skinId) const {
    CharacterSkinGroup* group = GetCharacterSkinGroup(skinId);
    if (!group) throw ArgumentError("The roster has no skin " + skinId);
    return *group;
}

bool CharacterManager::IsThisCharacterPreviewedInState(const std::string& skinId) const {
    return state.characterIdAtPosition.Contains(skinId);
}

std::string CharacterManager::GetStateCharacterIdForType(CharacterType type) const {
    for (const std::string& id : state.characterIdAtPosition)
        if (characterCustomizations->GetCharacterTypeBySkinId(id) == type) return id;
    throw ArgumentError("GetStateCharacterIdForType did not find id for " + NameOf(type) + " in current saved state");
}

CharacterProgressionState* CharacterManager::GetCharacterProgressionStateById(const std::string& skinId) {
    return state.FindCharacter(characterCustomizations->GetCharacterTypeBySkinId(skinId));
}

std::string CharacterManager::GetRandomUnlockedCharacterSkinId(const CharacterInstance* exclude) const {
    List<const SkinData*> candidates;
    for (const auto& group : characterCustomizations->characterSkinGroups) {
        const CharacterType type = group->characterType;
        if (IsCharacterLocked(type) || (exclude && exclude->characterType == type)) continue;
        const int index = state.GetSelectedSkinIndexForCharacterType(type);
        const bool isWearable = index >= 0 && index < group->skins.Count() && group->skins[index]->IsUnlockable();
        candidates.push_back(isWearable ? group->skins[index].Get() : &group->DefaultSkin());
    }
    return candidates.empty() ? "" : StaticRandom::NextElement(candidates)->id;
}

List<CharacterType> CharacterManager::UnlockedCharacters() const {
    List<CharacterType> heroes;
    for (const auto& group : characterCustomizations->characterSkinGroups)
        if (!IsCharacterLocked(group->characterType)) heroes.push_back(group->characterType);
    return heroes;
}

void CharacterManager::PreloadUnlockedCharacters() const {
    for (const CharacterType hero : UnlockedCharacters()) PreloadClips(hero);
}

void CharacterManager::PreloadClips(CharacterType hero) const {
    CharacterInstance::PreloadClips(*characterCustomizations->animationStateMachine, hero);
}

void CharacterManager::ReadClipsAhead() const {
    const auto stored = CharacterState::FromJson(UserPrefs::GetString(PrefsCharacterManager));
    bool isCaptive = false; // the first who is locked, in the boss's cage
    for (const auto& group : characterCustomizations->characterSkinGroups) {
        const CharacterType hero = group->characterType;
        const bool isFree = hero == CharacterType::Kasimo || (stored && !stored->IsCharacterLocked(hero));
        if (isFree || !std::exchange(isCaptive, true))
            CharacterInstance::ReadClipsAhead(*characterCustomizations->animationStateMachine, hero);
    }
}

void CharacterManager::ReadAllClipsAhead() const {
    for (const auto& group : characterCustomizations->characterSkinGroups)
        CharacterInstance::ReadClipsAhead(*characterCustomizations->animationStateMachine, group->characterType);
}

CharacterType CharacterManager::GetCharacterType(std::optional<std::string_view> name) {
    if (!name) return CharacterType::None;
    const CharacterType type = ValueOf<CharacterType>(*name).value_or(CharacterType::Invalid);
    return CharacterTypeUtils::GetRightCharacterIndex(type) < 0 ? CharacterType::Invalid : type;
}

void CharacterManager::Register() {
    using Self = CharacterManager;
    Class<Self, Component>("CharacterManager")
        .Field("characterCustomizations", &Self::characterCustomizations)
        .Field("chanceOfAnimationsForSelectedCharacter", &Self::chanceOfAnimationsForSelectedCharacter)
        .Field("chanceOfAnimationsForUnSelectedCharacter", &Self::chanceOfAnimationsForUnSelectedCharacter);
}

}
