#include "run/screens/GadgetSelectionController.h"

#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "economy/gadgets/GadgetsManager.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/track/Prop.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"
#include "run/setpieces/gadgets/vehicles/GadgetController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/RoadBehaviour.h"
#include "run/track/Road.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// Moves it towards the hero, and forward by `period` once it lies behind `limit`.
static void ScrollPast(Transform& transform, float step, float limit, float period) {
    Vector3 position = transform.Position() - Forward * step;
    if (position.z < limit) position.z += period;
    transform.SetPosition(position);
}

void GadgetSelectionController::Init(const GadgetSelectionData& selectionData) {
    run = selectionData;
    CharacterManager& characters = *gameStateManager->characterManager;
    characterSkinGroup = &characters.GetCharacterSkinGroup(characters.selectedCharacter->characterType);
    speed = run.characterPathKinematics->runningSpeed;

    // The actors of a track are all of one class, so rigid gear is left out.
    Pentaro::Orrin::ActorList actors;
    for (Renderer* renderer : run.characterController->AllRenderers())
        if (dynamic_cast<SkinnedRenderer*>(renderer)) actors.push_back(&renderer->GetObject());
    transitionSequence->SetActorListParameter("Renderers", actors);
    transitionSequence->Play("Start", false);

    FindAvailableGadgets();
    StartEndlessRoad();
}

void GadgetSelectionController::OnExit(bool withGadget) {
    if (!run.activeLevelBlockBehaviour) return;
    run.characterController->EnableBodyAddon(true);
    for (const auto& gadget : availableGadgets) {
        gadget->LeavePreview(); // first, or one that still shrinks or grows would be ridden at the preview's size
        gadget->GetObject().SetActive(false);
        gadget->EnablePreviewForGadgetSelection(false, nullptr);
    }
    availableGadgets.clear();
    EndEndlessRoad(withGadget);
    run = GadgetSelectionData();

    holographicWatchPrefab->SetActive(false);
    holographicWatchPrefab->GetTransform().SetParent(&GetTransform(), false);
    // This scene has been switched off by now.
    transitionSequence->Play("End", true, Pentaro::Orrin::OrrinSequencePlayFlags::kPlayIfDisabled);
}

void GadgetSelectionController::OnWatchTransition() {
    if (!run.characterController) return;
    holographicWatchPrefab->SetActive(true);
    holographicWatchPrefab->GetTransform().SetParent(run.characterController->rightHandJoint, false);
    run.characterController->EnableBodyAddon(false);
}

// The gadgets

void GadgetSelectionController::FindAvailableGadgets() {
    const GadgetsManager& gadgets = *gameStateManager->gadgetsManager;
    for (GadgetType type : gadgets.GetAvailableGadgets())
        availableGadgets.push_back(
            &run.runnerController->runnerGadgetsController->GetGadgetControllerByType(type)->GetController());
    selectedIndex = std::max(0, gadgets.GetAvailableGadgets().IndexOf(gadgets.GetCurrentlySelectedGadgetType()));
}

void GadgetSelectionController::LoadSelectedGadget() {
    GadgetController& gadget = *availableGadgets[selectedIndex];
    gadget.GetObject().SetActive(true);
    gadget.SetExhaustFireColorsForCharacter(*characterSkinGroup);
    gadget.EnablePreviewForGadgetSelection(true, run.gadgetParentTransform);
    gameStateManager->gadgetsManager->SetCurrentlySelectedGadget(gadget.gadgetType);
}

GadgetType GadgetSelectionController::ChangeSelectedGadget(bool next) {
    availableGadgets[selectedIndex]->LeavePreview();
    const int count = availableGadgets.Count();
    selectedIndex = (selectedIndex + (next ? 1 : count - 1)) % count;
    LoadSelectedGadget();
    return availableGadgets[selectedIndex]->gadgetType;
}

// The road

void GadgetSelectionController::StartEndlessRoad() {
    constexpr float Piece = Road::LaneLength;
    Transform& hero = run.characterController->GetTransform();
    originalCharacterPosition = hero.Position();
    hero.SetPosition(originalCharacterPosition + Right * OffsetX);
    originalWorldSpacePosition = std::exchange(run.characterPathKinematics->worldSpacePosition, hero.Position());
    run.cameraFollowPlayer->OffsetTo000(Right * OffsetX);

    LevelBlockBehaviour& block = *run.activeLevelBlockBehaviour;
    originalLevelBlockPosition = block.GetTransform().Position();
    const float roadInitialOffset = std::trunc(originalCharacterPosition.z / Piece) * Piece;
    // The road runs under the middle lane, and the picture is framed for a hero on it.
    const Vector3 start(hero.Position().x, originalLevelBlockPosition.y, roadInitialOffset);
    block.GetTransform().SetPosition(start);
    originalRoadPositions.clear();
    for (const auto& road : block.Roads()) {
        const float z = Piece * static_cast<float>(originalRoadPositions.size());
        originalRoadPositions.push_back(road->GetTransform().LocalPosition());
        road->GetTransform().SetLocalPosition(Forward * z);
    }
    TakeSceneryAlong(start.x - originalLevelBlockPosition.x);
}

/// What stands beside the track goes on beside the endless road, so that nothing changes before the player's eyes.
void GadgetSelectionController::TakeSceneryAlong(float aside) {
    const PlaceablesOnTrack& track = *run.runnerController->placeables;
    for (const PlaceableList* placeables : {&track.nearObstacles, &track.farObstacles})
        for (PlaceableObject* placeable : *placeables)
            if (auto* prop = dynamic_cast<Prop*>(placeable)) scenery.push_back({prop, prop->GetTransform().Position()});
    for (const auto& [prop, place] : scenery) prop->GetTransform().SetPosition(place + Right * aside);
}

void GadgetSelectionController::EndEndlessRoad(bool withGadget) {
    LevelBlockBehaviour& block = *run.activeLevelBlockBehaviour;
    for (int i = 0; i < originalRoadPositions.Count(); ++i)
        block.Roads()[i]->GetTransform().SetLocalPosition(originalRoadPositions[i]);
    block.GetTransform().SetPosition(originalLevelBlockPosition);
    for (const auto& [prop, place] : scenery) {
        if (!prop) continue;
        // Only on the way back to the track does something cover the change.
        const Vector3 passed = prop->GetTransform().Position();
        prop->GetTransform().SetPosition(withGadget ? Vector3(place.x, passed.y, passed.z) : place);
    }
    scenery.clear();
    run.characterController->GetTransform().SetPosition(originalCharacterPosition);
    run.characterPathKinematics->worldSpacePosition = originalWorldSpacePosition;
    run.cameraFollowPlayer->OffsetTo000(-Right * OffsetX);
}

void GadgetSelectionController::OnLateUpdate() {
    constexpr float RoadBehind = 15;
    constexpr float SceneryLength = 110; // what the player sees of it, and a piece behind
    if (!run.activeLevelBlockBehaviour) return;
    const LevelBlockBehaviour& block = *run.activeLevelBlockBehaviour;
    const float step = speed * GameTime::deltaTime;
    const float heroZ = originalCharacterPosition.z;
    const float roadLength = (static_cast<float>(block.Roads().size()) - 0.5f) * Road::LaneLength;
    for (const auto& road : block.Roads()) ScrollPast(road->GetTransform(), step, heroZ - RoadBehind, roadLength);
    for (const auto& [prop, place] : scenery) {
        if (!prop) continue;
        const float depth = prop->obstacleSize.z;
        ScrollPast(prop->GetTransform(), step, heroZ - RoadBehind - depth, SceneryLength + depth);
        prop->OnUpdate(GameTime::deltaTime, run.characterPathKinematics);
    }
}

void GadgetSelectionController::Register() {
    using This = GadgetSelectionController;
    Class<This, SceneController>("GadgetSelectionController")
        .Field("holographicWatchPrefab", &This::holographicWatchPrefab)
        .Field("transitionSequence", &This::transitionSequence)
        .Uses({"Start", "End", "Renderers"})
        .Call("OnWatchTransition", &This::OnWatchTransition, 14030560848384316206u)
        .MustBeCalled();
}

}
