#pragma once

#include <unordered_map>

#include "effects/environment/EnvironmentConfig.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CameraFollowPlayer;
class RunnerController;
class UniverseData;
class WorldData;

/// Holds the horizons of all worlds, shows one at a time and keeps it ahead of the running character.
class HorizonController : public Engine::Component {
public:
    /// Makes every horizon, hidden, and gives each world's description its horizon id.
    void Init(UniverseData* universe, RunnerController* runner, CameraFollowPlayer* camera);
    /// Makes the next `SetEnvironmentConfig` start its horizon afresh.
    void Reset() { activeHorizonId.clear(); }
    /// Shows the description's horizon. Throws if there is no description, or `Init` has made no horizon for it.
    void SetEnvironmentConfig(const EnvironmentConfig* envConfig);

    bool CurrentWorldHasSpecialHorizon() const { return specialHorizons.contains(activeHorizonId); }
    /// Switches to the rooftop horizon, which the world must have, or back.
    void ToggleSpecialHorizon(bool isSpecial);
    /// Fades the rooftop horizon out over the normal one, in so many seconds of the game clock.
    void StartFadingSpecialHorizon(float time);

    void OnUpdate(float deltaTime);

    static void Register();

private:
    using Elements = Engine::List<HorizonElement>;
    using Roots = std::unordered_map<std::string, Engine::Ref<Engine::Transform>>;

    void AddWorld(WorldData* world);
    Engine::Transform& CreateHorizon(const std::string& name, const Elements& elements);
    void Activate(Engine::Transform& root, const Elements& elements);
    void SetTransparency(float value);
    void Pan(float distanceRun);
    void Fade();

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<CameraFollowPlayer> cameraFollowPlayer;
    Roots horizons; // by the world's name
    Roots specialHorizons;

    std::string activeHorizonId;
    Engine::Ref<Engine::Transform> activeHorizon; // child i belongs to element i
    Engine::Wired<const Elements> activeHorizonElementsData;
    Engine::Wired<const EnvironmentConfig> activeEnvironmentConfig;
    float backgroundWidth = 0;

    std::optional<float> specialHorizonFadeTimer; // while a fade runs
    float oneOverSpecialHorizonFadingTime = 0;
};

}
