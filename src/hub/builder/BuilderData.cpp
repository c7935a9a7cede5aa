/*
 * Turns the list of islands into flat lists, loads the worlds' templates one after another, and
 * makes the materials that the builder works with. WhenLoaded fills the flat lists, on which the
 * loading and the lookups by world index depend. The templates have a list of their own, which
 * grows in the order of worldPaths. The materials are copies of the sources, made once the
 * performance settings are known, and picked later by a node's name and by whether the level is
 * final.
 */
#include "hub/builder/BuilderData.h"

#include <algorithm>

#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "engine/animation/Clip.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/Material.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderCloudsController.h"
#include "hub/builder/screen/AttractionUpgradeButtonUIController.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/BuilderHelper.h"
#include "hub/builder/world/BuilderPerformanceSettings.h"
#include "hub/builder/world/RaccoonTypeData.h"
#include "hub/builder/world/WorldController.h"
#include "run/setpieces/boss/BossData.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Both are defaulted here because the header only declares Material and other types, and
// destroying the owned copies needs the full type.
BuilderData::BuilderData() = default;
BuilderData::~BuilderData() = default;

// Two islands with 2 and 3 attractions give five entries in attractions; the fourth has worldIndex
// 1 and attractionIndex 1. The method only appends, so it must run once for each object.
void BuilderData::WhenLoaded() {
    for (int index = 0; index < islands.Count(); ++index) {
        const Island& island = *islands[index];
        worldPaths.push_back(island.path);
        bossData.push_back(island.boss);
        for (int attraction = 0; attraction < island.attractions.Count(); ++attraction) {
            AttractionData& data = attractions.emplace_back(island.attractions[attraction]);
            // The indices go into the list's own copy, and the island stays as it was.
            data.worldIndex = index;
            data.attractionIndex = attraction;
        }
    }
}

int BuilderData::GetAttractionsCountFromMetaData(int worldIndex) const {
    return static_cast<int>(std::ranges::count(attractions, worldIndex, &AttractionData::worldIndex));
}

const AttractionData& BuilderData::GetAttractionData(int worldIndex, int attractionIndex) const {
    const auto found = std::ranges::find_if(attractions, [&](const AttractionData& attraction) {
        return attraction.worldIndex == worldIndex && attraction.attractionIndex == attractionIndex;
    });
    // Must come before the dereference below, since end() refers to no element.
    Assert::NotNull(found != attractions.end(), "attractionData",
                    "Attraction data in BuilderData doesn't exist for worldIndex={0} and attractionIndex={1}",
                    worldIndex, attractionIndex);
    return *found;
}

BossData* BuilderData::TryGetBossDataForWorld(int worldIndex) const {
    if (worldIndex < std::ssize(bossData)) return bossData[worldIndex];
    // Worlds are numbered from 1 in messages, so index 4 is reported as World 5.
    KvLog::ErrorT("BuilderData", "No BossData linked for World {0}", worldIndex + 1);
    return nullptr;
}

int BuilderData::GetAttractionLevelsCount(int worldIndex, int attractionIndex) const {
    // Checked against the loaded templates, not the described worlds: index 2 is refused until
    // three templates have been loaded.
    Assert::IsTrue(worldIndex >= 0 && worldIndex < loadedWorldsPrefabs.Count(),
                   "worldIndex out of bounds: value={0}, worlds count={1}", worldIndex, loadedWorldsPrefabs.Count());
    const auto& authored = loadedWorldsPrefabs[worldIndex]->attractions;
    Assert::IsTrue(attractionIndex >= 0 && attractionIndex < authored.Count(),
                   "attractionIndex out of bounds: value={0}, attractions count={1}", attractionIndex,
                   authored.Count());
    return authored[attractionIndex]->levels.Count();
}

const BuilderData::ClipList& BuilderData::GetCharacterAnimationClips(int charactersCount, CharacterAnimationType type,
                                                                     float& duration) const {
    Assert::IsTrue(charactersCount <= charactersAnimationClipsData.Count(),
                   "The data is missing configuration for Charcter Intro/Outro animations for Characters count={0}",
                   charactersCount);
    // The entry for n heroes stands at n - 1, so two heroes take entry 1. The count has to be at
    // least 1.
    const CharactersAnimationClipsData& clips = charactersAnimationClipsData[charactersCount - 1];
    const bool intro = type == CharacterAnimationType::Intro;
    Assert::IsTrue(intro || type == CharacterAnimationType::Outro,
                   "In the code a value of enum CharacterAnimationType is not supported: {0}", static_cast<int>(type));
    duration = intro ? clips.introAnimationDuration : clips.outroAnimationDuration;
    return intro ? clips.introAnimationClips : clips.outroAnimationClips;
}

float BuilderData::CameraFovFor(float aspect) const {
    // The limit is 0.5625. A screen of 1080 by 1920 meets it exactly and takes the first value;
    // one of 1080 by 2400 has 0.45 and takes the second.
    return aspect >= 9.0f / 16 ? builderCameraFov9_16AndAbove : builderCameraFovBelow9_16;
}

// The worlds' templates

void BuilderData::LoadWorldsAssetsToMemory() {
    // The condition does the work, and the loop ends when no world is left. After a partial load
    // it goes on with the remaining ones.
    while (LoadNextWorldAssetsToMemory()) {
    }
}

bool BuilderData::LoadNextWorldAssetsToMemory() {
    const int loaded = loadedWorldsPrefabs.Count();
    if (loaded == worldPaths.Count()) return false;
    // The number of loaded templates is also the index of the next path, which keeps both lists in
    // step. With two loaded, worldPaths[2] is next.
    loadedWorldsPrefabs.emplace_back(worldPaths[loaded]);
    return true;
}

// Adds nothing to loadedWorldsPrefabs, so the templates still have to be loaded afterwards.
void BuilderData::ReadWorldsAssetsAhead() { Content::ReadAhead({"models/builder/", "models/clips/friends/"}); }

void BuilderData::UnloadWorldsAssetsFromMemory() {
    if (loadedWorldsPrefabs.empty()) return;
    // Lets go of the templates before the unused content is unloaded. The next load starts again
    // at the first world.
    loadedWorldsPrefabs.clear();
    Content::UnloadUnusedSoon();
}

// Materials

void BuilderData::SetBuilderPerformanceSettingsAndInitMaterials(const BuilderPerformanceSettings& settings) {
    // Set first, because InitBuilderMaterials reads the settings through this pointer. They are
    // not copied.
    performanceSettings = &settings;
    InitBuilderMaterials();
}

// The source is left unchanged. The copy belongs to workingCopies, and as that holds pointers, the
// returned address stays valid when the list grows. A source named "Wood" gives "Wood_nonfinal" or
// "Wood_final".
Material* BuilderData::MakeWorkingCopy(const Material& source, bool finalLevel, bool curved) {
    Material& copy = *workingCopies.emplace_back(source.Copy());
    copy.SetName(source.Name() + (finalLevel ? "_final" : "_nonfinal"));
    if (curved) BuilderHelper::SetBuilderCurvedTriplanarMaterialKeywordsEnabled(copy, true);
    if (finalLevel) BuilderHelper::TrySetDirtValuesToMaterial(copy, dirtAlphaFinal, dirtContrastFinal);
    return &copy;
}

void BuilderData::InitBuilderMaterials() {
    const bool detailed = performanceSettings->fullDetailedBuilderMaterial;
    const Material& source = detailed ? *defaultBuilderMaterialSource : *defaultBuilderLOD1MaterialSource;
    defaultBuilderMaterial = MakeWorkingCopy(source, false, detailed);
    defaultFinalBuilderMaterial = MakeWorkingCopy(source, true, detailed);
    // Replaces the list of an earlier call, so it names only the current materials, although the
    // older copies still exist.
    builderMaterials = {defaultBuilderMaterial, defaultFinalBuilderMaterial};

    // Cleared before the early return, so that settings without specific materials don't leave
    // those of earlier settings to be found. GetMaterialForNodeName then falls back to the default
    // ones.
    specificMaterialsDictionary.clear();
    specificFinalMaterialsDictionary.clear();
    if (!performanceSettings->enableSpecificMaterials) return;
    for (const bool finalLevel : {false, true}) {
        MaterialsByAppendix& dictionary = finalLevel ? specificFinalMaterialsDictionary : specificMaterialsDictionary;
        for (const BuilderSpecificMaterialData& specific : specificMaterialDatas) {
            Material* copy = MakeWorkingCopy(*specific.material, finalLevel, finalLevel);
            // If two entries share an appendix, the later one wins here, while both copies stay in
            // builderMaterials.
            dictionary[specific.appendixString] = copy;
            builderMaterials.emplace_back(copy);
        }
    }
}

Material* BuilderData::GetMaterial(bool finalLevel) const {
    return finalLevel ? defaultFinalBuilderMaterial : defaultBuilderMaterial;
}

// Tries the parts of the name from left to right, each with its leading underscore, and takes the
// first that has a material. "wall_glass_01" has underscores at 4 and 10, so "_glass" is looked up
// first. If that is unknown, "_01" is too short to count, and the default material is returned. A
// name without an underscore gets the default at once.
Material* BuilderData::GetMaterialForNodeName(std::string_view nodeName, bool finalLevel) const {
    constexpr size_t ShortestAppendix = 4; // with its underscore
    const MaterialsByAppendix& dictionary = finalLevel ? specificFinalMaterialsDictionary : specificMaterialsDictionary;
    for (size_t start = nodeName.find('_'); start != std::string_view::npos;) {
        const size_t end = nodeName.find('_', start + 1);
        // For the last part, end is npos; substr cuts the excessive length down to the rest of the
        // name, and the loop then stops.
        const std::string_view appendix = nodeName.substr(start, end - start);
        const auto found = dictionary.find(appendix);
        if (appendix.size() >= ShortestAppendix && found != dictionary.end()) return found->second;
        start = end;
    }
    return GetMaterial(finalLevel);
}

void BuilderData::GetDirtValuesFromBuilderMaterial(Colour& dirtColour, float& dirtContrast) const {
    // Reads the non-final default copy, which is null until InitBuilderMaterials has run.
    BuilderHelper::GetMaterialDirtValues(*defaultBuilderMaterial, dirtColour, dirtContrast);
}

void BuilderData::Register() {
    using This = BuilderData;
    using Clips = CharactersAnimationClipsData;
    RecordClass<BuilderSpecificMaterialData>("BuilderSpecificMaterialData")
        .Field("AppendixString", &BuilderSpecificMaterialData::appendixString)
        .Field("Material", &BuilderSpecificMaterialData::material);
    RecordClass<Clips>("CharactersAnimationClipsData")
        .Field("Name", &Clips::name)
        .Field("IntroAnimationDuration", &Clips::introAnimationDuration)
        .Field("OutroAnimationDuration", &Clips::outroAnimationDuration)
        .Field("IntroAnimationClips", &Clips::introAnimationClips)
        .Field("OutroAnimationClips", &Clips::outroAnimationClips);
    // The names of the default materials are bound to the source fields, not to the working
    // copies. The lists that WhenLoaded fills are not registered either, as they are derived from
    // Islands.
    Class<This, Asset>("BuilderData")
        .Field("BuilderCameraFov9_16AndAbove", &This::builderCameraFov9_16AndAbove)
        .Field("BuilderCameraFovBelow9_16", &This::builderCameraFovBelow9_16)
        .Field("DefaultBuilderLOD1Material", &This::defaultBuilderLOD1MaterialSource)
        .Field("DefaultBuilderMaterial", &This::defaultBuilderMaterialSource)
        .Field("BuilderCloudsLOD0Material", &This::builderCloudsLOD0Material)
        .Field("BuilderCloudsLOD1Material", &This::builderCloudsLOD1Material)
        .Field("SpecificMaterialDatas", &This::specificMaterialDatas)
        .Field("CameraZoomOutEventTriggerTimeBeforeVfxMultiplier",
               &This::cameraZoomOutEventTriggerTimeBeforeVfxMultiplier)
        .Field("DirtContrastFinal", &This::dirtContrastFinal)
        .Field("DirtAlphaFinal", &This::dirtAlphaFinal)
        .Field("Islands", &This::islands)
        .Field("UpgradeButtonPrefab", &This::upgradeButtonPrefab)
        .Field("HorizonPrefab", &This::horizonPrefab)
        .Field("FrontalCloudsPrefab", &This::frontalCloudsPrefab)
        .Field("EndingCloudsPrefab", &This::endingCloudsPrefab)
        .Field("RaccoonsDatas", &This::raccoonsDatas)
        .Field("CharacterUpgradeAnimationClips", &This::characterUpgradeAnimationClips)
        .Field("CharactersAnimationClipsData", &This::charactersAnimationClipsData)
        .Field("UpgradeEffects", &This::upgradeEffects)
        .Field("CharacterAnimationUpgradeVfxBaseDatas", &This::characterAnimationUpgradeVfxBaseDatas);
    // The check is added under this class's own type, which is what the cast relies on. Being
    // inside a member function, the lambda may call the private Check.
    ContentCheck::Add(typeid(This), [](Object& data, ContentCheck& check) { static_cast<This&>(data).Check(check); });
}

}
