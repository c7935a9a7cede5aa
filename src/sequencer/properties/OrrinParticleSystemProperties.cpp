/*
 * Puts three animatable particle settings (emission, simulation speed and start colour) in the
 * registry under their class names, each with the fields that RegisterAnimationProperty gives to
 * animated properties.
 */
#include "sequencer/properties/OrrinParticleSystemProperties.h"

#include "sequencer/properties/RegisterAnimationProperty.h"

namespace Pentaro::Orrin {

void RegisterParticleSystemProperties() {
    RegisterAnimationProperty<OrrinParticleSystemEMPropertyEnabled>("OrrinParticleSystemEMPropertyEnabled");
    RegisterAnimationProperty<OrrinParticleSystemMainPropertySimulationSpeed>(
        "OrrinParticleSystemMainPropertySimulationSpeed");
    RegisterAnimationProperty<OrrinParticleSystemMainPropertyStartColor>("OrrinParticleSystemMainPropertyStartColor");
}

}
