#pragma once

#include <map>
#include <memory>
#include <string>

#include "characters/CharacterAnimationUpgradeVfxData.h"
#include "engine/content/Held.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "hub/builder/Island.h"

namespace Engine {
class Clip;
class ContentCheck;
class Material;
}

namespace Brenvik::Velmora {

class AttractionUpgradeButtonUIController;
class BuilderCloudsController;
class BuilderUpgradeConfig;
class RaccoonTypeData;
class WorldController;
struct BuilderPerformanceSettings;

/// Meshes whose names carry the appendix, such as "_glass", take this material.
struct BuilderSpecificMaterialData {
    std::string appendixString;
    Engine::Ref<Engine::Material> material;
};

enum class CharacterAnimationType : int { Intro, Outro };

/// How a team of heroes comes to an upgrade and leaves it: one clip for each of them.
struct CharactersAnimationClipsData {
    std::string name;
    float introAnimationDuration = 0; // seconds
    float outroAnimationDuration = 0;
    Engine::List<Engine::AssetReference<Engine::Clip>> introAnimationClips;
    Engine::List<Engine::AssetReference<Engine::Clip>> outroAnimationClips;
};

/// Describes the builder's worlds, attractions and bosses. It also owns the working copies of the builder's materials,
/// and holds the worlds' templates while they are loaded.
class BuilderData : public Engine::Asset {
public:
    using ClipList = Engine::List<Engine::AssetReference<Engine::Clip>>;

    float builderCameraFov9_16AndAbove = 60;
    float builderCameraFovBelow9_16 = 60;
    Engine::Ref<Engine::Material> defaultBuilderLOD1MaterialSource;
    Engine::Ref<Engine::Material> defaultBuilderMaterialSource;
    Engine::Ref<Engine::Material> builderCloudsLOD0Material;
    Engine::Ref<Engine::Material> builderCloudsLOD1Material;
    Engine::List<BuilderSpecificMaterialData> specificMaterialDatas;
    float cameraZoomOutEventTriggerTimeBeforeVfxMultiplier = 0; // seconds
    float dirtContrastFinal = 0;
    float dirtAlphaFinal = 0;
    Engine::List<Engine::Ref<Island>> islands; // in the order in which the player restores them
    Engine::Ref<AttractionUpgradeButtonUIController> upgradeButtonPrefab;
    Engine::Ref<BuilderCloudsController> horizonPrefab;
    Engine::Ref<BuilderCloudsController> frontalCloudsPrefab;
    Engine::Ref<BuilderCloudsController> endingCloudsPrefab;
    Engine::List<Engine::Ref<RaccoonTypeData>> raccoonsDatas;
    ClipList characterUpgradeAnimationClips;
    Engine::List<CharactersAnimationClipsData> charactersAnimationClipsData; // for one hero, for two, and so on
    Engine::List<Engine::Ref<Engine::SceneObject>> upgradeEffects;
    Engine::List<CharacterAnimationUpgradeVfxBaseData> characterAnimationUpgradeVfxBaseDatas;

    // What the islands say, by their index.
    Engine::List<std::string> worldPaths;
    Engine::List<Engine::Ref<BossData>> bossData;
    Engine::List<AttractionData> attractions;

    BuilderData();
    ~BuilderData() override;
    void WhenLoaded() override;

    int WorldsCountMetaData() const { return static_cast<int>(worldPaths.size()); }
    int GetAttractionsCountFromMetaData(int worldIndex) const;
    /// Throws ArgumentNullError when there is none.
    const AttractionData& GetAttractionData(int worldIndex, int attractionIndex) const;
    /// The number of levels in the world's template. Throws unless that is loaded and has the attraction.
    int GetAttractionLevelsCount(int worldIndex, int attractionIndex) const;
    /// Logs an error when there is none.
    BossData* TryGetBossDataForWorld(int worldIndex) const;
    /// Throws if there are no clips for so many heroes.
    const ClipList& GetCharacterAnimationClips(int charactersCount, CharacterAnimationType type, float& duration) const;
    /// The camera's field of view for a screen of that width over height.
    float CameraFovFor(float aspect) const;

    // The worlds' templates.
    void LoadWorldsAssetsToMemory();
    /// One of them. False when there are all.
    bool LoadNextWorldAssetsToMemory();
    /// Has workers read the models, which takes longest.
    static void ReadWorldsAssetsAhead();
    void UnloadWorldsAssetsFromMemory();
    const Engine::List<Engine::Held<WorldController>>& WorldPrefabs() const { return loadedWorldsPrefabs; }

    // The working materials. A final one is that of a restored attraction. There are none before the settings came.
    /// The settings have to outlive the materials' use.
    void SetBuilderPerformanceSettingsAndInitMaterials(const BuilderPerformanceSettings& settings);
    /// Materials of an earlier call stay alive, since worlds may still wear them.
    void InitBuilderMaterials();
    Engine::Material* DefaultBuilderMaterial() const { return defaultBuilderMaterial; }
    Engine::Material* DefaultFinalBuilderMaterial() const { return defaultFinalBuilderMaterial; }
    const Engine::List<Engine::Ref<Engine::Material>>& BuilderMaterials() const { return builderMaterials; }
    Engine::Material* GetMaterial(bool finalLevel) const;
    Engine::Material* GetMaterialForNodeName(std::string_view nodeName, bool finalLevel) const;
    void GetDirtValuesFromBuilderMaterial(Engine::Colour& dirtColour, float& dirtContrast) const;

    /// Whether each step of each attraction has its price.
    void CheckPrices(BuilderUpgradeConfig prices, Engine::ContentCheck& check) const;

    static void Register();

private:
    using MaterialsByAppendix = std::map<std::string, Engine::Material*, std::less<>>;

    Engine::Material* MakeWorkingCopy(const Engine::Material& source, bool finalLevel, bool curved);
    void Check(Engine::ContentCheck& check) const;

    Engine::List<Engine::Held<WorldController>> loadedWorldsPrefabs;
    const BuilderPerformanceSettings* performanceSettings = nullptr;
    std::vector<std::unique_ptr<Engine::Material>> workingCopies;
    Engine::Material* defaultBuilderMaterial = nullptr;
    Engine::Material* defaultFinalBuilderMaterial = nullptr;
    Engine::List<Engine::Ref<Engine::Material>> builderMaterials;
    MaterialsByAppendix specificMaterialsDictionary;
    MaterialsByAppendix specificFinalMaterialsDictionary;
};

}
