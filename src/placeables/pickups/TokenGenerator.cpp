/*
 * Decides by chance whether a seasonal token appears, places it and dresses it for the running
 * event. CanSpawn reads the switch and the probability from the run's state. SpawnPlaceableObject
 * lets the base class place the object, then has the token set itself up from the event's
 * configuration and counts it in that same state.
 */
#include "placeables/pickups/TokenGenerator.h"

#include "core/util/StaticRandom.h"
#include "engine/registry/Class.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "events/tokens/TokenEventConfig.h"
#include "placeables/pickups/TokenController.h"
#include "run/RunnerController.h"
#include "run/RunnerStateData.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool TokenGeneratorData::CanSpawn(RunnerController* runnerController) {
    if (!runnerController) return false;
    const RunnerStateData& run = *runnerController->runnerStateData;
    // The switch is tested first, so no random number is drawn while the event is off. With a
    // probability of 0.25, a draw of 0.25 still passes.
    return run.isSeasonalTokenEventActive && StaticRandom::NextFloat() <= run.seasonalTokenEventSpawnProbability;
}

PlaceableObject* TokenGeneratorData::SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                                          Vector3 offsetPosition, Vector3 characterPosition,
                                                          Worlds world) {
    PlaceableObject* placed =
        PickupData::SpawnPlaceableObject(runnerController, ppm, offsetPosition, characterPosition, world);
    // The cast gives null for a null or different object, which is then returned as it is and not
    // counted.
    auto* token = dynamic_cast<TokenGenerator*>(placed);
    if (token && runnerController) {
        token->SetUpAndEnableTokenForId(world, runnerController->tokenEventManager);
        ++runnerController->runnerStateData->seasonalTokensSpawned;
    }
    return placed;
}

void TokenGenerator::OnInstantiate() {
    Pickup::OnInstantiate();
    TintFlare(White, White);
}

void TokenGenerator::SetUpAndEnableTokenForId(Worlds world, const SeasonalTokenEventManager* tokenEventManager) {
    constexpr float FlareIntensity = 1.25f;
    // White comes first, so a token without a configuration, or without both flare colours,
    // doesn't keep the tint of an earlier setup.
    TintFlare(White, White);
    if (const auto* configuration = tokenEventManager ? tokenEventManager->Configuration() : nullptr) {
        const auto& meshes = configuration->meshesConfigurationData;
        tokenController->SetBaseOffset(meshes.runnerPlaceablePositionOffset);
        tokenController->SetMesh(configuration->placeableMesh);
        const ColorPairData colours = meshes.GetRunnerFlareColorPairForWorld(world);
        // A flare needs both colours. The factor brightens them: a channel of 0.8 becomes 1.0.
        if (colours.foreground && colours.background)
            TintFlare(*colours.foreground * FlareIntensity, *colours.background * FlareIntensity);
    }
    tokenController->Enable(true);
    // This goes through the token's own runnerController, which must be set before the setup runs.
    tokenController->ToggleDouble(runnerController->runnerStateData->isDoubleUpEventActive);
}

void TokenGenerator::TintFlare(Colour primary, Colour secondary) {
    static const ValueId Lower("_MultColor0"), Upper("_MultColor1");
    ShaderValues& values = backgroundFlare->OwnMaterial().values;
    values.SetColour(Lower, primary);
    values.SetColour(Upper, secondary);
}

const Type& TokenGenerator::CorrespondingType() const { return *FindType(typeid(TokenGeneratorData)); }

void TokenGenerator::Register() {
    Class<TokenGeneratorData, PickupData>("TokenGeneratorData");
    Class<TokenGenerator, Pickup>("TokenGenerator")
        .Field("tokenController", &TokenGenerator::tokenController)
        .Field("backgroundFlare", &TokenGenerator::backgroundFlare);
}

}
