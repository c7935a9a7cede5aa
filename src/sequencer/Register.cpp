/*
 * Registers the sequencer's classes with the engine, once per process. RegisterSequencer calls the
 * registration functions in a fixed order: parameters, conditions and sequences, then events and
 * tracks, then property components with the animation data and the groups of properties, and last
 * the sequence file. A later call returns at once.
 */
#include "sequencer/Register.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinAutoRegisterComponent.h"
#include "sequencer/OrrinCondition.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/OrrinTriggerPropertyComponentBase.h"
#include "sequencer/animation/OrrinAnimationDataCurves.h"
#include "sequencer/animation/OrrinAnimationDataSets.h"
#include "sequencer/animation/OrrinAnimationDataTweens.h"
#include "sequencer/content/SequenceFile.h"
#include "sequencer/events/OrrinAudioTriggerEvent.h"
#include "sequencer/events/OrrinBookmarkEvent.h"
#include "sequencer/events/OrrinCallFunctionContinuousEvent.h"
#include "sequencer/events/OrrinCallFunctionEvent.h"
#include "sequencer/events/OrrinGoToEvent.h"
#include "sequencer/events/OrrinPropertyEvent.h"
#include "sequencer/events/OrrinTrackGroup.h"
#include "sequencer/properties/OrrinAnimationDataProperties.h"
#include "sequencer/properties/OrrinMaterialProperties.h"
#include "sequencer/properties/OrrinParticleSystemProperties.h"
#include "sequencer/properties/OrrinShaderGlobalProperties.h"
#include "sequencer/properties/OrrinTriggerProperties.h"

namespace Pentaro::Orrin {

void RegisterSequencer() {
    static bool done = false;
    if (done) return;
    // Set before the work starts, so a call made during registration returns too. The flag is a
    // plain bool without a lock, so the first call must not run on two threads at once.
    done = true;

    Engine::Class<SceneObjectComponent, Engine::Component>("SceneObjectComponent");
    OrrinParameter::Register();
    OrrinCondition::Register();
    OrrinSequence::Register();
    OrrinAutoRegisterComponent::Register();

    OrrinEvent::Register();
    OrrinTriggerEvent::Register();
    OrrinContinuousEvent::Register();
    OrrinBookmarkEvent::Register();
    OrrinGoToEvent::Register();
    OrrinAudioTriggerEvent::Register();
    OrrinCallFunctionEvent::Register();
    OrrinCallFunctionContinuousEvent::Register();
    OrrinPropertyEvent::Register();
    OrrinTrack::Register();
    OrrinTrackGroup::Register();

    // Comes ahead of OrrinTriggerPropertyComponentBase, which derives from it, just as OrrinEvent
    // comes ahead of OrrinContinuousEvent above.
    OrrinPropertyComponent::Register();
    OrrinTriggerPropertyComponentBase::Register();

    OrrinAnimationDataComponentBase::Register();
    RegisterTweens();
    RegisterCurves();
    RegisterSets();

    RegisterTriggerProperties();
    OrrinAnimationPropertyComponentBase::Register();
    RegisterAnimationDataProperties();
    RegisterMaterialProperties();
    RegisterShaderGlobalProperties();
    RegisterParticleSystemProperties();

    SequenceFile::Register();
}

}
