#include "run/effects/HorizonController.h"

#include "animation/GameTime.h"
#include "core/util/Assert.h"
#include "effects/environment/EnvironmentShading.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float HorizonHeight = 2.4f;
static constexpr float UsualBackgroundWidth = 100;

void HorizonController::Init(UniverseData* universe, RunnerController* runner, CameraFollowPlayer* camera) {
    runnerController = runner;
    cameraFollowPlayer = camera;
    AddWorld(universe->mainWorld);
    for (const auto* worlds : {&universe->allWorlds, &universe->gadgetWorlds})
        for (WorldData* world : *worlds)
            if (world) AddWorld(world);
}

void HorizonController::AddWorld(WorldData* world) {
    Assert::NotNull(world, "world");
    const std::string& id = world->Name();
    if (horizons.contains(id)) return;
    EnvironmentConfig& config = world->environmentConfig;
    config.horizonId = id;
    horizons[id] = &CreateHorizon(id, config.horizonElements);
    if (!config.specialHorizonElements.empty())
        specialHorizons[id] = &CreateHorizon(id + " special", config.specialHorizonElements);
}

Transform& HorizonController::CreateHorizon(const std::string& name, const Elements& elements) {
    SceneObject& root = SceneObject::Create(name, &GetTransform());
    root.SetActive(false);
    for (const HorizonElement& element : elements) Instantiate(*element.horizonPrefab, &root.GetTransform());
    return root.GetTransform();
}

void HorizonController::SetEnvironmentConfig(const EnvironmentConfig* envConfig) {
    if (!envConfig) throw ArgumentNullError("envConfig", "Environment can't be null");
    const std::string& id = envConfig->horizonId;
    if (id.empty()) throw ArgumentNullError("envConfig.HorizonId", "Environment wasn't instantiated");
    Assert::State(horizons.contains(id), "Trying to change active horizon to {0} but horizon isn't instantiated.", id);
    if (id == activeHorizonId) return;

    for (const Roots* roots : {&horizons, &specialHorizons})
        for (const auto& [name, root] : *roots) root->GetObject().SetActive(false);
    specialHorizonFadeTimer.reset(); // or it would go on with the sky of this horizon
    activeEnvironmentConfig = envConfig;
    activeHorizonId = id;
    const std::optional<Bounds>& widest = envConfig->widestHorizonElementBounds;
    backgroundWidth = widest ? widest->extents.x * 2 : UsualBackgroundWidth;
    Activate(*horizons.at(id), envConfig->horizonElements);
    if (CurrentWorldHasSpecialHorizon()) { // it begins to paint its sky, which takes longer than a frame
        SceneObject& special = specialHorizons.at(id)->GetObject();
        special.SetActive(true);
        special.SetActive(false);
    }
}

void HorizonController::Activate(Transform& root, const Elements& elements) {
    activeHorizon = &root;
    activeHorizonElementsData = &elements;
    root.GetObject().SetActive(true);
    for (int i = 0; i < root.ChildCount(); ++i)
        root.Child(i).GetObject().SetActive(!(elements[i].highQuality && IsLowQualityDevice()));
    root.SetLocalPosition(Zero);
    root.SetLocalEuler(Zero);
    root.SetLocalScale(One);
}

void HorizonController::ToggleSpecialHorizon(bool isSpecial) {
    specialHorizonFadeTimer.reset(); // or it would go on with the sky of the next rooftops
    const EnvironmentConfig& config = *activeEnvironmentConfig;
    if (isSpecial) {
        Transform& special = *specialHorizons.at(activeHorizonId);
        if (!config.isSpecialHorizonInclusive) horizons.at(activeHorizonId)->GetObject().SetActive(false);
        Activate(special, config.specialHorizonElements);
        SetTransparency(1);
    } else {
        activeHorizon->GetObject().SetActive(false);
        Activate(*horizons.at(config.horizonId), config.horizonElements);
    }
}

void HorizonController::SetTransparency(float value) {
    static const ValueId AlphaMult("_AlphaMult");
    for (const HorizonElement& element : *activeHorizonElementsData)
        if (Material* material = element.skyRenderer ? element.skyRenderer->SharedMaterial() : nullptr)
            material->values.SetFloat(AlphaMult, value);
}

void HorizonController::StartFadingSpecialHorizon(float time) {
    horizons.at(activeHorizonId)->GetObject().SetActive(true);
    // From here on the normal horizon's birds fly: two flocks would beat their wings out of time.
    for (int i = 0; i < activeHorizon->ChildCount(); ++i)
        if (SceneObject& element = activeHorizon->Child(i).GetObject(); element.GetComponent<ClipPlayer>())
            element.SetActive(false);
    specialHorizonFadeTimer = time;
    oneOverSpecialHorizonFadingTime = 1 / time;
}

void HorizonController::OnUpdate(float deltaTime) {
    if (!activeHorizon) return;
    const CharacterPathKinematics& kinematics = *runnerController->characterPathKinematics;
    if (!kinematics.crashed && kinematics.canMove) Pan(deltaTime * kinematics.currentSpeed);
    for (int i = 0; i < activeHorizon->ChildCount(); ++i) {
        Transform& child = activeHorizon->Child(i);
        const Vector3 place = child.LocalPosition();
        child.SetLocalPosition({place.x, (*activeHorizonElementsData)[i].elementOffset, place.z});
    }
    const float cameraX = cameraFollowPlayer->camera->GetTransform().Position().x;
    GetTransform().SetPosition({cameraX, HorizonHeight, kinematics.worldSpacePosition.z});
    if (specialHorizonFadeTimer) Fade();
}

void HorizonController::Pan(float distanceRun) {
    const EnvironmentConfig& config = *activeEnvironmentConfig;
    Vector3 place = activeHorizon->LocalPosition();
    place.x += config.backgroundPanSpeed * distanceRun;
    const float direction = config.backgroundPanSpeed > 0 ? 1.0f : -1.0f;
    if (config.tilableBackground && place.x * direction > backgroundWidth / 4)
        place.x -= direction * backgroundWidth / 2;
    activeHorizon->SetLocalPosition(place);
}

void HorizonController::Fade() {
    *specialHorizonFadeTimer -= GameTime::deltaTime;
    const float rest = *specialHorizonFadeTimer * oneOverSpecialHorizonFadingTime;
    SetTransparency(std::max(rest, 0.0f));
    if (rest < 0) ToggleSpecialHorizon(false);
}

void HorizonController::Register() { Class<HorizonController, Component>("HorizonController"); }

}
