/*
 * Looks for mistakes in the builder's content before they can fail in play. Check tests the data's
 * own fields and then goes through the worlds, comparing each island's description with the
 * world's template and going down to the single levels. CheckPrices is a separate entry, which
 * compares a price configuration with the attractions. Mistakes are reported to the ContentCheck
 * and the search goes on, except where the next step needs what has just been found missing.
 */
#include "engine/animation/Clip.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/Mesh.h"
#include "engine/interface/Image.h"
#include "engine/objects/Transform.h"
#include "engine/values/Format.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/prices/BuilderUpgradesConfigurationParser.h"
#include "hub/builder/world/AnimationDirector.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/WorldController.h"
#include "run/setpieces/boss/BossData.h"

namespace Brenvik::Velmora {

using namespace Engine;

static void CheckAttractionLevel(const BuilderData& data, const AttractionLevel& level, bool isLast,
                                 const std::string& place, ContentCheck& check) {
    const auto require = [&](bool holds, const char* mistake) {
        if (!holds) check.Mistake(Format("{0}, \"{1}\": {2}", place, level.name, mistake));
    };
    // The two lists are paired by position, so their lengths must agree.
    require(level.renderers.size() == level.renderersMeshes.size(), "each renderer needs the path of a mesh");
    for (const std::string& mesh : level.renderersMeshes) require(Content::Load<Mesh>(mesh), "a mesh doesn't exist");
    // The last level has no upgrade after it, so it needs no clip, heroes or effects.
    if (isLast) return;

    const auto* clip = Content::Load<Clip>(level.upgradeAnimationPath);
    // A missing clip counts as 0, so it is reported by the conditions below instead of being
    // dereferenced.
    const float played = clip ? clip->length - AnimationDirector::RemovedMultiplierAnimationTimeOffset : 0;
    // With an effect at 3 seconds and a trigger time of 0.5, the camera zooms out at 2.5, so the
    // clip has to play for longer than that.
    const float zoomOut = level.multiplierVfxStartTime - data.cameraZoomOutEventTriggerTimeBeforeVfxMultiplier;
    require(played > 0, "it needs an upgrade clip of more than a second");
    require(zoomOut > 0 && zoomOut < played, "the camera must zoom out while the clip plays");
    const int heroes = level.characterUpgradeCrms.Count();
    require(heroes > 0 && heroes == level.characterUpgradeAnimClips.Count(), "it needs heroes, each with a marker");
    // The same limit that GetCharacterAnimationClips asserts, found here ahead of time.
    require(heroes <= data.charactersAnimationClipsData.Count(), "there are no clips for so many heroes");
    for (const auto& anchor : level.upgradeEffectsCrms) {
        // Only the last character counts: an anchor ending in "3" means index 2, the third effect.
        // A single digit can name nine effects at most.
        const int effect = anchor->Name().back() - '1';
        require(effect >= 0 && effect < data.upgradeEffects.Count(), "an effect's anchor ends in no effect's number");
    }
}

static void CheckBuilderWorld(const BuilderData& data, int index, ContentCheck& check) {
    const std::string& path = data.worldPaths[index];
    const Island& island = *data.islands[index];
    const auto needs = [&](bool holds, const char* what) {
        if (!holds) check.Mistake(Format("{0} has no {1}", island.Path(), what));
    };
    needs(island.boss, "boss, so nobody could get past it");
    needs(island.look, "look");
    needs(island.sign, "sign");
    needs(!island.nameKey.empty(), "title");
    constexpr int MostAttractions = 10; // the prices' keys have room for no more
    if (island.attractions.Count() > MostAttractions)
        check.Mistake(Format("{0} has more than {1} attractions", island.Path(), MostAttractions));
    // The number in the path is one above the index, so the first island needs "World_1".
    if (path.find(Format("World_{0}", index + 1)) == std::string::npos)
        check.Mistake(Format("the name of {0} must contain World_{1}", path, index + 1));
    const auto* world = Content::Load<WorldController>(path);
    if (!world) return check.Mistake(Format("{0} is no world", path));
    // Has to stop here: the loop below asks GetAttractionData for each attraction of the template,
    // and that throws for one which the island doesn't describe.
    if (world->attractions.Count() != data.GetAttractionsCountFromMetaData(index))
        return check.Mistake(Format("{0} has another number of attractions", path));

    for (int attraction = 0; attraction < world->attractions.Count(); ++attraction) {
        const AttractionData& described = data.GetAttractionData(index, attraction);
        // Four levels have three upgrades between them.
        const int upgrades = described.levelsCount - 1;
        const auto& levels = world->attractions[attraction]->levels;
        // The loop variable refers into the list, so comparing addresses tells which level is the
        // last, even if two have equal contents.
        for (const AttractionLevel& level : levels)
            CheckAttractionLevel(data, level, &level == &levels.back(), path + ", " + described.name, check);
        // Pictures are needed from level 1 on; the starting level 0 is not asked for one.
        for (int level = 1; level < described.levelsCount; ++level)
            if (!Content::Load<Sprite>(described.PictureOf(level)))
                check.Mistake(Format("{0} is missing: tools/run.sh faces", described.PictureOf(level)));
        if (levels.Count() != described.levelsCount)
            check.Mistake(Format("\"{0}\" has another number of levels in {1}", described.name, path));
        if (described.multiplierVfxOrigins.Count() != upgrades || described.cameraZoomDatas.Count() != upgrades)
            check.Mistake(
                Format("\"{0}\" of {1} needs one of MultiplierVfxOrigins and CameraZoomDatas for each upgrade",
                       described.name, path));
    }
}

// Works in both directions: first that each given price is valid for these attractions, then that
// no upgrade lacks one. The configuration is taken by value, so Init runs on this method's own
// object.
void BuilderData::CheckPrices(BuilderUpgradeConfig prices, ContentCheck& check) const {
    prices.Init();
    for (const BuilderUpgradeData& price : prices.builderUpgradeDatas)
        if (std::string why; !BuilderUpgradesConfigurationParser::IsValid(*this, price, why))
            check.Mistake("a built-in price is wrong: " + why);
    for (const AttractionData& attraction : attractions)
        for (int level = 0; level + 1 < attraction.levelsCount; ++level)
            if (!prices.GetUpgradeData(attraction.worldIndex, attraction.attractionIndex, level))
                check.Mistake(Format("\"{0}\" of world {1} has no price at level {2}", attraction.name,
                                     attraction.worldIndex + 1, level));
}

void BuilderData::Check(ContentCheck& check) const {
    if (!defaultBuilderMaterialSource || !defaultBuilderLOD1MaterialSource) check.Mistake("a material is missing");
    if (!upgradeButtonPrefab || !horizonPrefab || !frontalCloudsPrefab || !endingCloudsPrefab)
        check.Mistake("the template of the button, of the horizon or of some clouds is missing");
    if (characterUpgradeAnimationClips.Count() < 3) check.Mistake("the third of the heroes' clips does the cleaning");
    for (int heroes = 1; heroes <= charactersAnimationClipsData.Count(); ++heroes) {
        const CharactersAnimationClipsData& clips = charactersAnimationClipsData[heroes - 1];
        // The entry at index 2 serves three heroes and needs at least three clips of each kind;
        // more are allowed.
        if (clips.introAnimationClips.Count() < heroes || clips.outroAnimationClips.Count() < heroes)
            check.Mistake(Format("\"{0}\" needs an intro and an outro for each of {1} heroes", clips.name, heroes));
    }
    // WhenLoaded adds one path for each island, so the same index fits both lists.
    for (int world = 0; world < WorldsCountMetaData(); ++world) CheckBuilderWorld(*this, world, check);
}

}
