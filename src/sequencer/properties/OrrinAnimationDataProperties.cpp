#include "sequencer/properties/OrrinAnimationDataProperties.h"

#include "sequencer/properties/RegisterAnimationProperty.h"

namespace Pentaro::Orrin {

void RegisterAnimationDataProperties() {
    RegisterAnimationProperty<OrrinAnimationDataPropertyBool>("OrrinAnimationDataPropertyBool");
    RegisterAnimationProperty<OrrinAnimationDataPropertyInt>("OrrinAnimationDataPropertyInt");
    RegisterAnimationProperty<OrrinAnimationDataPropertyFloat>("OrrinAnimationDataPropertyFloat");
    RegisterAnimationProperty<OrrinAnimationDataPropertyDouble>("OrrinAnimationDataPropertyDouble");
    RegisterAnimationProperty<OrrinAnimationDataPropertyColor>("OrrinAnimationDataPropertyColor");
    RegisterAnimationProperty<OrrinAnimationDataPropertyQuaternion>("OrrinAnimationDataPropertyQuaternion");
    RegisterAnimationProperty<OrrinAnimationDataPropertyRect>("OrrinAnimationDataPropertyRect");
    RegisterAnimationProperty<OrrinAnimationDataPropertyVector2>("OrrinAnimationDataPropertyVector2");
    RegisterAnimationProperty<OrrinAnimationDataPropertyVector3>("OrrinAnimationDataPropertyVector3");
    RegisterAnimationProperty<OrrinAnimationDataPropertyVector4>("OrrinAnimationDataPropertyVector4");
    RegisterAnimationProperty<OrrinAnimationDataPropertyGradient>("OrrinAnimationDataPropertyGradient");
    RegisterAnimationProperty<OrrinAnimationDataPropertyMaterial>("OrrinAnimationDataPropertyMaterial");
    RegisterAnimationProperty<OrrinAnimationDataPropertySprite>("OrrinAnimationDataPropertySprite");
}

}
