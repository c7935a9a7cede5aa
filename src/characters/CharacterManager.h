#pragma once

#include <array>
#include <map>

#include "characters/roster/CharacterState.h"
#include "core/config/ConfigListeners.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "engine/values/DateTime.h"

namespace Brenvik {
class ConfigDispatcher;
class GridManager;
}

namespace Brenvik::Velmora {

class CharacterInstance;
class CharacterSkinGroup;
class MainCharacterAnimationController;
class SkinData;
class SkinDeals;
class SkinPurchaseConfig;

/// Owns the heroes: the roster, what the player has unlocked, the instances in the scene and the selected one.
/// Instances and selection are in CharacterManager.cpp; unlocks, marks and prices in CharacterManagerSkins.cpp.
class CharacterManager : public Engine::Component, public UpdateGridConfigListener {
public:
    static constexpr const char* Tag = "CharacterManager";
    static constexpr const char* PrefsCharacterManager = "Home.SelectedCharacter";
    /// Where a saved text that can't be read is kept.
    static constexpr std::array<SkinPartType, 9> AllSkinParts{
        SkinPartType::FaceAddon, SkinPartType::UpperBody,   SkinPartType::LowerBody,
        SkinPartType::HeadAddon, SkinPartType::BackAddon,   SkinPartType::HandsAddon,
        SkinPartType::FeetAddon, SkinPartType::SpecialItem, SkinPartType::COUNT};

    using SkinList = Engine::List<Engine::Ref<SkinData>>;

    Engine::Ref<CharacterCustomizations> characterCustomizations;
    Engine::List<float> chanceOfAnimationsForSelectedCharacter = Engine::List<float>(5);
    Engine::List<float> chanceOfAnimationsForUnSelectedCharacter = Engine::List<float>(5);

    Engine::Wired<GridManager> gridManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<SkinDeals> skinDeals;
    Engine::Wired<const SkinPurchaseConfig> skinPurchaseConfig;

    Engine::CallbackList<CharacterInstance&> onCharacterSelected;
    // What the player gains. It is saved before anybody is told: whatever they throw, the player keeps it.
    Engine::CallbackList<CharacterType> onCharacterUnlocked;
    Engine::CallbackList<const SkinProgressionState&, const std::string&> onSkinPartUnlocked; // with its `unlockMode`
    Engine::CallbackList<const std::string&, const std::string&> onFullSkinUnlocked;          // its id and `unlockMode`

    Engine::List<Engine::Ref<CharacterInstance>> loadedCharacters;
    Engine::Ref<CharacterInstance> selectedCharacter;
    CharacterState state;

    void ApplyProperties(GridManager& grid, ConfigDispatcher& dispatcher, SkinDeals& deals,
                         const SkinPurchaseConfig& prices);
    /// Loads the saved state and the selected hero.
    void Init();
    void UpdateGridConfig(const Engine::Json& grid) override;
    /// Whoever shows the heroes calls this each frame.
    void OnUpdate(float deltaTime);
    void OnLateUpdate();

    void SaveToPrefs();
    /// Takes the backend's state in place of the saved one, but for what was paid for with money, and loads nothing. A
    /// state without heroes is that of a new player.
    void RestoreState(const CharacterState& characterState);

    // Instances. Making one throws ArgumentError for a skin that the roster lacks.

    /// Shows the loaded instance of the skin, reset; makes one if there is none, or if `force` is set.
    CharacterInstance& LoadCharacter(const std::string& characterId, bool force);
    /// An instance that the caller updates, shows and destroys.
    CharacterInstance& InstantiateCharacterCopy(const std::string& characterId);
    CharacterInstance* GetCharacterInstance(const std::string& id) const;
    bool IsCharacterLoaded(const std::string& id) const { return GetCharacterInstance(id) != nullptr; }
    void SetCharacterActive(CharacterInstance& instance, bool active);
    void DeactivateCharacter(CharacterInstance& instance) { SetCharacterActive(instance, false); }
    /// Whether its model is active in the scene.
    bool IsCharacterActive(const CharacterInstance& instance) const;
    void DestroyCharacter(CharacterInstance* instance);

    // Selection.

    void LoadSavedSelectedCharacter();
    void LoadCharacterAndSetSelected(const std::string& skinId);
    /// Selects a loaded instance and tells it.
    void SetCharacterSelected(const std::string& skinId);
    /// Loads and selects the skin, and saves it as the first of the line-up.
    void SelectCharacter(const std::string& skinId);
    /// For a skin that was just won. An instance of it must be loaded.
    void SelectNewSkinAndDestroyPreviousCharacter(const SkinData& skinData);
    /// Changes the selection without telling it.
    void SetSelectedCharacterReference(const std::string& skinId);
    void RemovePropsFromSelectedCharacter() {}

    CharacterSkinGroup* GetSelectedCharacterSkinGroup() const;
    CharacterSkinGroup* GetCharacterSkinGroup(const std::string& skinId) const;
    CharacterSkinGroup& GetCharacterSkinGroup(CharacterType type) const;
    bool IsThisCharacterPreviewedInState(const std::string& skinId) const;
    /// The hero's skin in the line-up. Throws ArgumentError if they aren't in it.
    std::string GetStateCharacterIdForType(CharacterType type) const;
    CharacterProgressionState* GetCharacterProgressionStateById(const std::string& skinId);
    /// The skin of a partner for teamwork; an empty text if no other hero is unlocked.
    std::string GetRandomUnlockedCharacterSkinId(const CharacterInstance* exclude) const;
    Engine::List<CharacterType> UnlockedCharacters() const;
    /// Reads the clips of all who can be a partner for teamwork, so that no run has to; or of one.
    void PreloadUnlockedCharacters() const;
    void PreloadClips(CharacterType hero) const;
    /// Has workers read the clips of the heroes that the saved game has. It works before `Init`.
    void ReadClipsAhead() const;
    /// The same for all heroes, whom their screen shows together.
    void ReadAllClipsAhead() const;
    /// `None` without a name, `Invalid` for one that is no hero's.
    static CharacterType GetCharacterType(std::optional<std::string_view> name);

    /// Picks the next idle animation by the chances.
    void OnIdleAnimationChange(MainCharacterAnimationController& controller);

    // Release dates and visibility. Operations that need a skin's saved entry throw ArgumentError for an unknown skin.

    bool CanShowSkin(const std::string& skinId) const;
    /// Shows a skin before its date, unless it is complete or can't be collected. The caller saves.
    bool TryEnableSkin(SkinProgressionState& skin, bool isSkinNewToUser);
    /// The hero's skins that the player sees. Asking for another hero refills the same list.
    const SkinList& GetUnlockableSkinsForCharacter(CharacterType type, bool forceUpdate);
    /// 0 if the list lacks the skin.
    static int FindSkinIndexInListById(const SkinList& skins, const std::string& skinId);
    int GetSkinIndexById(const std::string& skinId) const;

    // Unlocking. Each change is saved; `unlockMode` tells analytics where the gift came from.

    bool IsCharacterLocked(CharacterType type) const { return state.IsCharacterLocked(type); }
    bool IsCharacterLocked(const std::string& skinId) const;
    int GetAmountOfUnlockedCharacters() const;
    void UnlockCharacter(CharacterType type);
    void FullyUnlockCharacterAndSkins(CharacterType type);
    void LockCharacter(CharacterType type);

    void UnlockFullSkin(const std::string& skinId, const std::string& unlockMode);
    void UnlockSkinPart(const std::string& skinId, SkinPartType part, const std::string& unlockMode);
    /// The player has paid money for those parts, and keeps them in any game that is restored. The caller saves.
    void NotePaidSkin(const std::string& skinId, SkinPartType parts);
    void UnlockPreregistrationSkin();
    void UnlockEverySkin();
    /// True for an unknown skin.
    bool IsSkinLocked(const std::string& skinId) const;
    bool IsPreregistrationSkinUnlocked() const;
    int GetAmountOfUnlockedSkins() const;

    // Marks for what the player hasn't seen yet.

    bool IsSkinNew(const std::string& skinId) const;
    bool DoesSkinProgressionStateHaveChange(const std::string& skinId) const;
    bool IsAnySkinNew() const;
    bool IsAnySkinOfThisCharacterNew(const std::string& skinId) const;
    bool DoesAnySkinOfCharacterHaveChange(const std::string& skinId);
    bool IsThereChangeInSkinParts();
    /// The skin to point the player to; the pre-registration reward only if no other has changed.
    SkinData* GetFirstSkinDataWithSkinPartChange();
    void SkinProgressionStateChangeWasSeen(SkinProgressionState& skin);

    // Parts and prices.

    SkinProgressionState& GetSkinProgressionStateBySkinId(const std::string& skinId) const;
    SkinPartType GetCharacterUnlockedSkinData(const std::string& skinId) const;
    bool CharacterHasAllParts(const std::string& skinId) const;
    bool CharacterHasAllParts(const std::string& skinId, SkinPartType currentCharacterSkinData) const;
    int GetPartUnlockedCount(const std::string& skinId) const;
    bool IsSkinPartUnlockable(const std::string& skinId, SkinPartType part) const;
    bool IsSkinPartUnlocked(const std::string& skinId, SkinPartType part) const;
    static int NumberOfSkinParts(SkinPartType mask);
    static int NumberOfParts(SkinPartType mask);
    int NumberOfUnlockedSkinParts(const std::string& skinId) const;
    int NumberOfAllSkinParts(const std::string& skinId) const;
    /// The share of parts owned, 0 to 1; 0 for a skin without parts.
    float GetCharacterSkinUnlockProgress(const std::string& skinId) const;
    float GetCharacterSkinUnlockProgress(const std::string& skinId, int numberOfUnlockedSkinParts) const;

    const SkinPurchaseConfig& GetSkinPurchaseConfig() const { return *skinPurchaseConfig; }
    /// The price of the missing parts, or that of a seasonal deal. Throws ArgumentError if the skin has neither.
    int GetSkinPrice(const std::string& skinId, float progress, std::string& currencyId) const;

    static void Register();

private:
    void LoadFromPrefs();
    std::optional<CharacterState> Migrate(const CharacterState& stored) const;
    const CharacterSkinGroup* HeroWithProgressOn(const CharacterState& state, const std::string& skinId) const;
    CharacterInstance& CreateCharacterInstance(const std::string& skinId);
    CharacterInstance& AddCharacter(const std::string& skinId);
    void MakeCharacterSelectedOnCharacterScreen(const std::string& skinId);

    void AddPaidSkins();
    void PopulateSkinDictionary();
    void AddBESkinDatesToSkinDictionary();
    CharacterSkinGroup& GroupOfKnownSkin(const std::string& skinId) const;
    bool IsSkinComplete(const SkinProgressionState& skin) const;
    bool HasNewSkin(const CharacterSkinGroup& group) const;

    SkinList cachedUnlockableSkins;
    CharacterType lastSelectedCharacterType = CharacterType::None; // whose skins are cached
    std::map<std::string, Engine::DateTime> skinDates;
};

}
