/*
 * Applies a trial offset and flare colours to one token, chosen by tokenType. The hub uses a
 * single colour pair, while the track searches a list of worlds for its pair.
 */
#include "events/tokens/meshes/MeshConfigurationModuleHelper.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "events/common/TokenEventUtils.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MeshConfigurationModuleHelper::SetValues(Vector3 homeOffset, Vector3 runnerOffset, const ColorPairData& homeFlare,
                                              const List<Worlds>& worlds, const List<Colour>& foregrounds,
                                              const List<Colour>& backgrounds) {
    using namespace TokenEventUtils;
    if (tokenType == Type::Home) {
        tokenTransform->SetLocalPosition(homeOffset);
        // The offset stays applied even when a colour is missing; only the colouring is skipped.
        if (!homeFlare.foreground || !homeFlare.background) return;
        SetUberShaderMultColors(*backgroundFlare, *homeFlare.foreground, *homeFlare.background, FlareIntensity);
        SetUnlitMaterialColor(*backgroundGlow, *homeFlare.background);
        return;
    }
    tokenTransform->SetLocalPosition(runnerOffset);
    // The first match ends the search, so an entry for AllWorlds hides any entry after it, and
    // specific worlds belong in front. The match's index is used in both colour lists, which must
    // be at least as long as worlds. With no match, the flare keeps its colours.
    for (int index = 0; index < worlds.Count(); ++index) {
        if (worlds[index] == world || worlds[index] == Worlds::AllWorlds)
            return SetUberShaderMultColors(*backgroundFlare, foregrounds[index], backgrounds[index], FlareIntensity);
    }
}

void MeshConfigurationModuleHelper::Register() {
    using This = MeshConfigurationModuleHelper;
    Enumeration<Type>("MeshConfigurationModuleHelper.Type", {{"Home", Type::Home}, {"Runner", Type::Runner}});
    Class<This, Component>("MeshConfigurationModuleHelper")
        .Field("TokenType", &This::tokenType)
        .Field("BackgroundFlare", &This::backgroundFlare)
        .Field("BackgroundGlow", &This::backgroundGlow)
        .Field("TokenTransform", &This::tokenTransform);
}

}
