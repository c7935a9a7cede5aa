/*
 * Decides when the builder worlds exist and what they are spawned for, and joins progress, prices,
 * boss, raccoons and sound to them, while BuilderLogic handles the world objects. Init has to run
 * first; InitData follows once, on the first spawn. The shared state is the mode: spawning for
 * home or for the builder switches it, TryDespawn resets it, and OnUpdate rests while it is
 * Despawned. An upgrade is first written to the progress, then shown by StartUpgradeAnimation, and
 * settled in OnAttractionUpgradeFinish.
 */
#include "hub/builder/BuilderManager.h"

#include "core/logging/KvLog.h"
#include "core/util/ResourcesCache.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/animation/Clip.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderLogic.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/prices/BuilderUpgradesConfigurationParser.h"
#include "hub/builder/unlock/UnlockWorldLogic.h"
#include "hub/builder/world/AnimationDirector.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/BuilderHelper.h"
#include "hub/builder/world/RaccoonBuilderController.h"
#include "hub/builder/world/RaccoonMode.h"
#include "hub/builder/world/WorldController.h"
#include "kinds/BuilderEvents.h"
#include "run/setpieces/boss/BossData.h"
#include "screens/buttons/UIManager.h"
#include "screens/touch/MainTouchController.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/AchievementManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Defined here and not in the header, because the unique_ptr can only delete the parser where its
// full type is known.
BuilderManager::BuilderManager() = default;
BuilderManager::~BuilderManager() = default;

// Starting

void BuilderManager::Init() {
    logic->InitWithMetaData(*data);
    for (const auto& island : data->islands) gameAudioEventManager->builderAmbientSfxAudios.push_back(island->ambience);
    builderUpgradesConfigurationParser = std::make_unique<BuilderUpgradesConfigurationParser>();
    builderUpgradesConfigurationParser->Init(*data, *builtInPrices, *configDispatcher, *bqTracker);
    // These handlers are added here and not in InitData, so they also work before the first spawn.
    BuilderEvents::onMakeBuilderVisible.Add(this, &BuilderManager::OnMakeBuilderVisible);
    StateLogic().onRestoreStart.Add(this, &BuilderManager::OnRestoreStart);
    StateLogic().onRestoreEnd.Add(this, &BuilderManager::OnRestoreEnd);
}

void BuilderManager::PreTrySpawn() {
    // Runs before every spawn, since TryDespawn may have unloaded the assets, whereas InitData is
    // needed once.
    data->LoadWorldsAssetsToMemory();
    if (!initializedWithData) InitData();
}

void BuilderManager::InitData() {
    // Worlds can't be spawned without materials, so a device that isn't measured yet counts as a middling one.
    SetDeviceQualityLevel(QualityOfDevice() == Quality::Undefined ? Quality::Mid : QualityOfDevice());
    hubBuilderBossLogic->Init(*bossCharacterManager);
    builderScrollController->Init(*this, uiManager->mainTouchController);
    animationDirector->Init(*data, *characterManager, StateLogic().State());
    unlockWorldLogic->Init(*builderScrollController);

    // Whoever has beaten what once was the last world goes on when an update brings another.
    constexpr int FirstLastWorld = 4;
    // Indices start at 0, so this concerns the fifth world and later ones; a player at index 3
    // isn't moved on here. It happens before the worlds are spawned, so they are already spawned
    // for the new index.
    if (StateLogic().CanUnlockNewWorld() && CurrentWorldIndex() >= FirstLastWorld) StateLogic().FinishWorld();

    // Added a single time, guarded by initializedWithData. Added again on each spawn, they would
    // handle one finished upgrade several times.
    BuilderEvents::onAttractionUpgradeFinish.Add(this, &BuilderManager::OnAttractionUpgradeFinish);
    BuilderEvents::onBuilderScrollStart.Add(this, &BuilderManager::OnBuilderScrollStart);
    BuilderEvents::onBuilderScrollEnd.Add(this, &BuilderManager::OnBuilderScrollEnd);
    PerformanceManager::Instance()->onDeviceQualityChanged.Add(this, &BuilderManager::OnDeviceQualityChanged);
    initializedWithData = true;
}

void BuilderManager::SetDeviceQualityLevel(Quality quality) {
    performanceSettings.SetDeviceQualityLevel(quality);
    // The logic keeps a pointer to this member and no copy, so the settings are changed in place.
    // Later calls pass the same pointer to reach clouds that are already spawned.
    logic->SetPerformanceSettings(performanceSettings);
    data->SetBuilderPerformanceSettingsAndInitMaterials(performanceSettings);
    // Comes last because it takes the default material from the data, whose materials are set up
    // in the line before.
    environmentShaderController->InitRaccoonPropsMaterialsForBuilder(data->DefaultBuilderMaterial());
}

void BuilderManager::OnDeviceQualityChanged(Quality quality) {
    // The cached meshes go even if the new quality is undefined; the materials then stay as they
    // are.
    BuilderHelper::TryDeleteCachedBuilderMeshes();
    if (quality == Quality::Undefined) return;
    SetDeviceQualityLevel(quality);
    // Worlds that are standing keep their old materials until TrySpawnForHomePreview replaces
    // them. With none spawned there is nothing to replace.
    materialsAreNew = mode != BuilderMode::Despawned;
}

// Each frame

void BuilderManager::OnUpdate() {
    if (mode == BuilderMode::Despawned) return;
    OnCurvatureUpdate();
    // Set to 15, this spawns the raccoons in the fifteenth update. The first test keeps an idle 0
    // from being counted down to -1.
    if (spawnRaccoonsIn > 0 && --spawnRaccoonsIn == 0) TrySpawnRaccoons(false);
    builderScrollController->OnUpdate();
    animationDirector->OnUpdate();
    logic->OnUpdate();
    unlockWorldLogic->OnUpdate();
    hubBuilderBossLogic->OnUpdate();
}

void BuilderManager::OnLateUpdate() { animationDirector->OnLateUpdate(); }

void BuilderManager::OnCurvatureUpdate() {
    environmentShaderController->ApplyWorldCurvatureForBuilder(curvatureDistance, {curvatureFactor, 0},
                                                               builderCurvatureXStrength, builderCurvatureZStrength);
}

// Progress and the boss

BuilderStateLogic& BuilderManager::StateLogic() const { return logic->stateLogic; }

void BuilderManager::OnRestoreStart() {
    // The worlds go first: their raccoons and shows belong to the old progress.
    modeBeforeRestore = mode;
    // The assets stay in memory, because OnRestoreEnd spawns for the same mode again. The mode is
    // noted beforehand, as this call resets it.
    TryDespawn(false);
}

BossData* BuilderManager::CurrentBossData() const { return data->TryGetBossDataForWorld(CurrentWorldIndex()); }

void BuilderManager::SpawnBossForHubPreview(HubBuilderBossLogic::IBossAnimationCRMSource* crmSource, bool forBuilder) {
    hubBuilderBossLogic->SetCRMSource(crmSource);
    hubBuilderBossLogic->loopMode = HubBuilderBossLogic::LoopModeType::Hub;
    hubBuilderBossLogic->TrySpawnBoss(CurrentBossData(), CurrentWorldIndex(), forBuilder, AllBossesDefeated());
}

void BuilderManager::SpawnBossForBuilder() {
    // The source is the spawned world itself, so the worlds must exist by now, and TryDespawn
    // clears the pointer before they are destroyed.
    hubBuilderBossLogic->SetCRMSource(&*logic->worldInstances[CurrentWorldIndex()]);
    hubBuilderBossLogic->loopMode = HubBuilderBossLogic::LoopModeType::Builder;
    hubBuilderBossLogic->TrySpawnBoss(CurrentBossData(), CurrentWorldIndex(), true, AllBossesDefeated());
}

void BuilderManager::DespawnBoss() { hubBuilderBossLogic->TryDespawnBoss(); }

// Upgrades

const BuilderUpgradeConfig& BuilderManager::GetBuilderUpgradeConfig() const {
    return builderUpgradesConfigurationParser->builderUpgradeConfig;
}

const BuilderUpgradeData* BuilderManager::NextUpgrade(int attraction) const {
    if (StateLogic().IsAttractionFullyBuild(attraction)) return nullptr;
    const int level = StateLogic().GetAttractionLevelIndex(attraction);
    return GetBuilderUpgradeConfig().GetUpgradeData(CurrentWorldIndex(), attraction, level);
}

bool BuilderManager::IsAttractionUpgradable(int world, int attraction) const {
    // The level is that of the current world whatever `world` says, so the answer holds for the
    // current world. The level reached is also the index of the next upgrade: at level 2, entry 2
    // is the one to pay for.
    const int level = StateLogic().GetAttractionLevelIndex(attraction);
    const BuilderUpgradeData* upgrade = GetBuilderUpgradeConfig().GetUpgradeData(world, attraction, level);
    if (!upgrade) return false;
    // Exactly enough will do: a balance of 500 pays a price of 500, while 499 falls through to the
    // video. Video availability is thus checked only for a player who is short of currency.
    if (currencyManager->GetBalanceForCurrency(upgrade->currencyId) >= upgrade->upgradePrice) return true;
    return upgrade->videoRewardEnabled &&
           videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::RepairMonument, false);
}

bool BuilderManager::IsBuilderUpgradeAvailableForPurchase() const {
    // NextUpgrade comes first because it rules out fully built attractions, which
    // IsAttractionUpgradable doesn't test itself. The search ends at the first match.
    for (int attraction = 0; attraction < StateLogic().AttractionsCount(); ++attraction)
        if (NextUpgrade(attraction) && IsAttractionUpgradable(CurrentWorldIndex(), attraction)) return true;
    return false;
}

void BuilderManager::UpgradeAttractionInCurrentWorld(int attraction) {
    StateLogic().UpgradeAttraction(attraction);
    ++userManager->GetLocalUser().numberOfAllUpgrades;
    // Saved after both changes, so that one save holds the new level and the counter together.
    userManager->SaveState(false, true);
    achievementManager->OnBuildingUpgrade();
}

bool BuilderManager::UpgradeNextAttractionInCurrentWorld() {
    // Takes the first attraction that isn't finished, so repeated calls complete attraction 0
    // before they touch 1.
    for (int attraction = 0; attraction < StateLogic().AttractionsCount(); ++attraction) {
        if (StateLogic().IsAttractionFullyBuild(attraction)) continue;
        UpgradeAttractionInCurrentWorld(attraction);
        return true;
    }
    return false;
}

void BuilderManager::StartUpgradeAnimation(int attraction, Vector3 upgradeButtonWorldPosition) {
    WorldController& world = *logic->worldInstances[CurrentWorldIndex()];
    // The progress already has the new level, so one is subtracted to find what to show: at level
    // 3 that is entry 2 of the levels. Called without an upgrade at level 0, this would give -1.
    const AttractionUpgradeData upgrade{.attraction = world.attractions[attraction],
                                        .attractionData = &data->GetAttractionData(CurrentWorldIndex(), attraction),
                                        .worldIndex = CurrentWorldIndex(),
                                        .attractionIndex = attraction,
                                        .levelIndex = StateLogic().GetAttractionLevelIndex(attraction) - 1,
                                        .isLastUpgrade = StateLogic().IsAttractionFullyBuild(attraction),
                                        .upgradeButtonWorldPosition = upgradeButtonWorldPosition};
    // Takes the combined meshes of this attraction apart before the animations start to work on
    // them.
    logic->OnUpgradeStart(world, attraction);
    animationDirector->RunUpgradeAnimationsCascade(upgrade, *world.animation,
                                                   upgrade.attraction->levels[upgrade.levelIndex]);
}

void BuilderManager::TryCancelUpgrade() {
    if (animationDirector->AnimationCascadeRunning()) animationDirector->CancelAnimations();
}

void BuilderManager::OnAttractionUpgradeFinish(const AttractionUpgradeData& upgrade) {
    logic->OnUpgradeFinish(upgrade.worldIndex, upgrade.attractionIndex);
    // Combines again what OnUpgradeStart took apart, now with the new levels.
    logic->SetCurrentStateForOneAttraction(upgrade.worldIndex, upgrade.attractionIndex);
    // The world stays the same, so the ambience isn't restarted and just the progress is updated.
    SetBuilderAudioData(upgrade.worldIndex, false);
}

// Spawning

bool BuilderManager::BuilderVisible() const { return GetObject().ActiveSelf(); }

void BuilderManager::SetBuilderVisible(bool visible) { GetObject().SetActive(visible); }

bool BuilderManager::TrySwitchMode(BuilderMode newMode, BuilderMode& previous) {
    // `previous` is filled even when nothing changes. The spawning methods use it to tell a fresh
    // spawn from a switch between home and builder.
    previous = std::exchange(mode, newMode);
    return previous != newMode;
}

void BuilderManager::TrySpawnForHomePreview(bool isIntro) {
    // This also resets the mode. Without that, worlds already spawned for home would make the
    // switch below return early and keep their old materials.
    if (materialsAreNew) TryDespawn(false);
    BuilderMode previous;
    if (!TrySwitchMode(BuilderMode::HubPreview, previous)) return;
    if (previous == BuilderMode::Despawned) {
        SpawnWorlds();
        if (isIntro)
            TrySpawnRaccoons(true);
        else if (performanceSettings.showRaccoonsInHomeScene)
            spawnRaccoonsIn = 15; // the first frames of home have enough to do
    }
    // Needed on the way back from the builder too, which hides these clouds but leaves the worlds
    // standing.
    logic->SetFrontalCloudsVisible(true);
    TryLoadAssetsAndShowCurrentBuilderWorld();
}

void BuilderManager::TrySpawnForBuilder() {
    BuilderMode previous;
    if (!TrySwitchMode(BuilderMode::Builder, previous)) return;
    const bool isFresh = previous == BuilderMode::Despawned;
    if (isFresh) {
        SpawnWorlds();
        TryLoadAssetsAndShowCurrentBuilderWorld();
    }
    // On a switch from home, a device that shows raccoons there already has them or is still
    // counting down to them. Otherwise they are spawned now.
    if (isFresh || !performanceSettings.showRaccoonsInHomeScene) TrySpawnRaccoons(false);
    logic->SetFrontalCloudsVisible(false);
    SpawnBossForBuilder();
    SetBuilderAudioData(CurrentWorldIndex(), false);
}

void BuilderManager::SpawnWorlds() {
    // Has to come before the spawn, which needs the assets, the materials and the settings in the
    // logic.
    PreTrySpawn();
    materialsAreNew = false;
    logic->SpawnEnvironmentAndWorlds();
}

void BuilderManager::SpawnFor(BuilderMode newMode) {
    // Despawned matches neither line, so a respawn or restore that began without worlds ends
    // without them.
    if (newMode == BuilderMode::HubPreview) TrySpawnForHomePreview(false);
    if (newMode == BuilderMode::Builder) TrySpawnForBuilder();
}

int BuilderManager::WorldIndexAtHome() const {
    // With the current index at 3 and that world still locked, home shows 2. World 3 is then
    // visible behind it, since SetWorldsVisibility shows the next one as well.
    return StateLogic().MustUnlockWorld() ? CurrentWorldIndex() - 1 : SelectedWorldIndex();
}

void BuilderManager::TryLoadAssetsAndShowCurrentBuilderWorld() {
    const int world = WorldIndexAtHome();
    // The worlds are set up before they are shown, so that none appears without its levels and
    // meshes.
    logic->TryLoadAssetsAndSetupVisibleWorlds(AllBossesDefeated(), world);
    builderScrollController->SetWorldIndex(world);
    logic->SetWorldsVisibility(world);
}

bool BuilderManager::TryDespawn(bool tryUnloadAssetsFromMemory) {
    if (mode == BuilderMode::Despawned) return false;
    // The upgrade show and the unlocking are cancelled while the worlds they act on still exist.
    TryCancelUpgrade();
    unlockWorldLogic->Cancel();
    mode = BuilderMode::Despawned;
    DespawnBoss();
    hubBuilderBossLogic->SetCRMSource(nullptr);
    // Must precede the despawn of the worlds, because the logic ignores raccoon calls once its
    // list is empty. Being forced, it also drops a countdown that is still running.
    TryDespawnRaccoons(true);
    logic->Despawn();
    if (tryUnloadAssetsFromMemory && !performanceSettings.keepWorldsAssetsInMemory)
        data->UnloadWorldsAssetsFromMemory();
    return true;
}

BuilderMode BuilderManager::TryRespawn() {
    // Read before TryDespawn, which overwrites the mode.
    const BuilderMode previous = mode;
    TryDespawn(false);
    SpawnFor(previous);
    return previous;
}

// Raccoons

void BuilderManager::TrySpawnRaccoons(bool isIntro) {
    // The special mode applies just to an intro on a device that shows no raccoons at home. An
    // intro on a better device, and any spawn outside the intro, uses the plain one.
    const bool onlyForIntro = isIntro && !performanceSettings.showRaccoonsInHomeScene;
    logic->PlayAllRaccoonsAnimations(onlyForIntro ? RaccoonMode::SpawnForIntroOnLow : RaccoonMode::Spawn);
    if (isIntro) {
        if (RaccoonBuilderController* raccoon = logic->worldInstances[0]->attractions[0]->GetRaccoon(0, 1))
            raccoon->SetBoundsForIntroAnimation();
        else
            KvLog::ErrorT(
                "BuilderManager",
                "Raccoon for intro animation not found. There is a problem in the logic. Either we want to "
                "run intro on other than World 1 or flag WasIntroAlreadySeen has wrong value for some reason.");
    }
    // Relies on the mode having been switched before the raccoons are spawned: shadows are on in
    // the builder and off at home.
    ToggleShadowsOnRaccoons(mode == BuilderMode::Builder);
}

void BuilderManager::ToggleShadowsOnRaccoons(bool enable) { logic->ToggleVisibilityOfRaccoonsShadow(enable); }

void BuilderManager::TryDespawnRaccoons(bool force) {
    // The raccoons stay and lose only their shadows. A pending countdown goes on as well.
    if (!force && performanceSettings.showRaccoonsInHomeScene) return ToggleShadowsOnRaccoons(false);
    spawnRaccoonsIn = 0;
    logic->PlayAllRaccoonsAnimations(RaccoonMode::Despawn);
    if (force) ResourcesCache<Clip>::UnloadAll();
}

// Scrolling and sound

void BuilderManager::OnBuilderScrollStart(int oldWorld, int newWorld, bool switchBuilderAudio) {
    // Going from world 2 to 3 restarts the ambience; snapping back from 2 to 2 doesn't.
    if (switchBuilderAudio) SetBuilderAudioData(newWorld, oldWorld != newWorld);
}

// Done at the end, so the world being left isn't hidden while it is still scrolling out of view.
void BuilderManager::OnBuilderScrollEnd(int, int newWorld, bool) { logic->SetWorldsVisibility(newWorld); }

void BuilderManager::SetBuilderAudioData(int world, bool restartAmbientSfxs) {
    // Finished worlds count as 1 and later ones as 0. The current one gets its share: 6 of 20
    // upgrades give 0.3. The casts prevent an integer division, and the lower bound of 1 prevents
    // a division by zero in a world without upgrades.
    float progress = world < CurrentWorldIndex() ? 1 : 0;
    if (world == CurrentWorldIndex())
        progress = static_cast<float>(StateLogic().GetCurrentWorldsCompletedUpgradesCount()) /
                   static_cast<float>(std::max(1, StateLogic().GetCurrentWorldUpgradesCount()));
    gameAudioEventManager->SetBuilderData(world, progress, restartAmbientSfxs);
}

void BuilderManager::Register() {
    using This = BuilderManager;
    Class<This, Component>("BuilderManager")
        .Field("CurvatureDistance", &This::curvatureDistance)
        .Field("CurvatureFactor", &This::curvatureFactor)
        .Field("BuilderCurvatureXStrength", &This::builderCurvatureXStrength)
        .Field("BuilderCurvatureZStrength", &This::builderCurvatureZStrength)
        .Field("BuilderScrollController", &This::builderScrollController)
        .Field("Data", &This::data)
        .Field("Logic", &This::logic)
        .Field("AnimationDirector", &This::animationDirector)
        .Field("UnlockWorldLogic", &This::unlockWorldLogic)
        .Field("HubBuilderBossLogic", &This::hubBuilderBossLogic);
}

}
