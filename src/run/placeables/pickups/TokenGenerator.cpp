#include "run/placeables/pickups/TokenGenerator.h"

#include "core/util/StaticRandom.h"
#include "engine/registry/Class.h"
#include "events/common/TokenEventUtils.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "events/tokens/TokenEventConfig.h"
#include "run/controller/RunnerController.h"
#include "run/placeables/pickups/TokenController.h"
#include "run/record/RunnerStateData.h"
#include "ui_toolkit/web/CachedMesh.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool TokenGeneratorData::CanSpawn(RunnerController* runnerController) {
    if (!runnerController) return false;
    const RunnerStateData& run = *runnerController->runnerStateData;
    return run.isSeasonalTokenEventActive && StaticRandom::NextFloat() <= run.seasonalTokenEventSpawnProbability;
}

PlaceableObject* TokenGeneratorData::SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                                          Vector3 offsetPosition, Vector3 characterPosition,
                                                          Worlds world) {
    PlaceableObject* placed =
        PickupData::SpawnPlaceableObject(runnerController, ppm, offsetPosition, characterPosition, world);
    auto* token = dynamic_cast<TokenGenerator*>(placed);
    if (token && runnerController) {
        token->SetUpAndEnableTokenForId(world, runnerController->tokenEventManager);
        ++runnerController->runnerStateData->seasonalTokensSpawned;
    }
    return placed;
}

void TokenGenerator::OnInstantiate() {
    Pickup::OnInstantiate();
    TokenEventUtils::SetUberShaderMultColors(*backgroundFlare, White, White, 1);
}

void TokenGenerator::SetUpAndEnableTokenForId(Worlds world, const SeasonalTokenEventManager* tokenEventManager) {
    TokenEventUtils::SetUberShaderMultColors(*backgroundFlare, White, White, 1);
    if (const auto* configuration = tokenEventManager ? tokenEventManager->Configuration() : nullptr) {
        const auto& meshes = configuration->meshesConfigurationData;
        tokenController->SetBaseOffset(meshes.runnerPlaceablePositionOffset);
        tokenController->SetMesh(configuration->placeableMesh->GetMesh());
        const ColorPairData colours = meshes.GetRunnerFlareColorPairForWorld(world);
        if (colours.foreground && colours.background)
            TokenEventUtils::SetUberShaderMultColors(*backgroundFlare, *colours.foreground, *colours.background,
                                                     TokenEventUtils::FlareIntensity);
    }
    tokenController->Enable(true);
    tokenController->ToggleDouble(runnerController->runnerStateData->isDoubleUpEventActive);
}

const Type& TokenGenerator::CorrespondingType() const { return *FindType(typeid(TokenGeneratorData)); }

void TokenGenerator::Register() {
    Class<TokenGeneratorData, PickupData>("TokenGeneratorData");
    Class<TokenGenerator, Pickup>("TokenGenerator")
        .Field("tokenController", &TokenGenerator::tokenController)
        .Field("backgroundFlare", &TokenGenerator::backgroundFlare);
}

}
