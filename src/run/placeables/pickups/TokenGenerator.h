#pragma once

#include "run/placeables/data/PickupData.h"
#include "run/placeables/pickups/Pickup.h"

namespace Brenvik::Velmora {

class SeasonalTokenEventManager;
class TokenController;

/// Places a token while the seasonal event runs, with the chance that the event gives.
class TokenGeneratorData : public PickupData {
public:
    bool CanSpawn(RunnerController* runnerController) override;
    PlaceableObject* SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                          Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                                          Worlds world) override;
};

/// The seasonal event's token on the track.
class TokenGenerator : public Pickup {
public:
    Engine::Ref<TokenController> tokenController;
    Engine::Ref<Engine::MeshRenderer> backgroundFlare;

    /// Takes the event's mesh and its colours for the world. Without a configuration the template's look stays.
    void SetUpAndEnableTokenForId(Worlds world, const SeasonalTokenEventManager* tokenEventManager);

    void OnInstantiate() override;
    const Engine::Type& CorrespondingType() const override;

    static void Register();
};

}
