/*
 * Plays the celebration of a finished world and carries the values that its sequence animates over
 * to that world's materials. Init has to name both worlds before UnlockWorld starts the sequence.
 * While it plays, OnUpdate applies the reflection; on the way it raises the event that starts the
 * scroll, and at its end the one that closes the show.
 */
#include "hub/builder/unlock/BuilderUnlockWorldController.h"

#include "engine/registry/Class.h"
#include "hub/builder/world/AttractionController.h"
#include "hub/builder/world/WorldController.h"
#include "kinds/BuilderEvents.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BuilderUnlockWorldController::Init(WorldController& previous, WorldController& unlocking) {
    previousWorld = &previous;
    unlockingWorld = &unlocking;
}

void BuilderUnlockWorldController::UnlockWorld() {
    unlockingSequence->onEndDelegate.Add(this, &BuilderUnlockWorldController::UnlockWorldFinish);
    unlockingSequence->Play(true, false);
    animationPlayed = true;
}

void BuilderUnlockWorldController::Cancel() {
    // Cleared before Stop, so that stopping cannot raise the finish event.
    unlockingSequence->onEndDelegate.Clear();
    if (unlockingSequence->Playing()) unlockingSequence->Stop();
    // The materials are shared with the other worlds.
    SetReflectionColor({0, 0, 0, 0});
    // Applied by hand, because OnUpdate does so only while the sequence plays. The app may quit
    // before Init, and then there is no world to reset.
    if (previousWorld) ApplyReflection();
}

void BuilderUnlockWorldController::UnlockWorldFinish(Pentaro::Orrin::OrrinSequence&) {
    BuilderEvents::onWorldUnlockFinish();
}

void BuilderUnlockWorldController::OnUpdate() {
    if (unlockingSequence->Playing()) ApplyReflection();
}

void BuilderUnlockWorldController::ApplyReflection() {
    // The last level is the one a finished attraction shows: with four levels, index 3.
    for (const auto& attraction : previousWorld->attractions)
        attraction->SetReflectionParametersToAttractionMaterials(attraction->levels.Count() - 1, reflectionColor,
                                                                 reflectionTilingOffset);
}

void BuilderUnlockWorldController::SetShineColor(Colour colour) {
    shineColor = colour;
    // The shine goes to the materials at once, unlike the reflection, whose colour and offset wait
    // for ApplyReflection.
    for (const auto& attraction : previousWorld->attractions)
        attraction->SetShineParametersToAttractionMaterials(attraction->levels.Count() - 1, colour);
}

void BuilderUnlockWorldController::SetReflectionOffset(float offset) {
    reflectionOffsetY = offset;
    // Only the last component moves: 0.5 turns (1, 1, 0, 0) into (1, 1, 0, 0.5).
    reflectionTilingOffset.w = offset;
}

void BuilderUnlockWorldController::MoveClouds() { unlockingWorld->RunWorldUnlockCloudsClip(); }

// Raised in the middle of the show; UnlockWorldLogic answers it with the scroll while the sequence
// goes on.
void BuilderUnlockWorldController::ScrollToNextWorld() { BuilderEvents::onWorldUnlockCelebrationFinish(); }

void BuilderUnlockWorldController::Register() {
    using This = BuilderUnlockWorldController;
    Class<This, Component>("BuilderUnlockWorldController")
        .Field("UnlockingSequence", &This::unlockingSequence)
        .Field("ShineColor", &This::shineColor)
        .Field("ReflectionColor", &This::reflectionColor, 5406665793302740216u)
        .Field("ReflectionOffsetY", &This::reflectionOffsetY, 1553324123363827460u)
        .Field("ReflectionTilingOffset", &This::reflectionTilingOffset)
        .Call("SetShineColor", &This::SetShineColor)
        .Call("SetReflectionColor", &This::SetReflectionColor, 7773191707692293726u)
        .Call("SetReflectionOffset", &This::SetReflectionOffset, 5525839393877038531u)
        .Call("MoveClouds", &This::MoveClouds, 833175952841886057u)
        .MustBeCalled()
        .Call("ScrollToNextWorld", &This::ScrollToNextWorld, 17154781746748427659u)
        .MustBeCalled();
}

}
