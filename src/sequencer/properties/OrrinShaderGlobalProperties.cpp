/*
 * Gives the registry the three kinds of global shader value that a sequence can animate.
 */
#include "sequencer/properties/OrrinShaderGlobalProperties.h"

#include "sequencer/properties/RegisterAnimationProperty.h"

namespace Pentaro::Orrin {

template <class P> static void RegisterShaderGlobalProperty(const char* name) {
    // Chains the one field that these properties add to the common ones; Initialize later makes
    // the shader id from it.
    RegisterAnimationProperty<P>(name).Field("targetShaderProperty", &P::targetShaderProperty);
}

void RegisterShaderGlobalProperties() {
    RegisterShaderGlobalProperty<OrrinShaderGlobalPropertyFloat>("OrrinShaderGlobalPropertyFloat");
    RegisterShaderGlobalProperty<OrrinShaderGlobalPropertyColor>("OrrinShaderGlobalPropertyColor");
    RegisterShaderGlobalProperty<OrrinShaderGlobalPropertyVector4>("OrrinShaderGlobalPropertyVector4");
}

}
