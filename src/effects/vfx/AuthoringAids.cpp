#include "effects/vfx/AuthoringAids.h"

#include "engine/drawing/Shader.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GlobalCurvatureZeroSetter::EachLateFrame() {
    static const ValueId OneOverDistance("_OneOverWorldCurvatureDistance");
    static const ValueId Factor("_WorldCurvatureFactor");
    ShaderGlobals::SetFloat(OneOverDistance, 0);
    ShaderGlobals::SetVector(Factor, Vector4(0));
}

void HologramMaterialsController::OnGui() {
    static const ValueId Names[]{"_Color", "_ItemALL", "_ItemR", "_ItemG", "_ItemB",
                                 "_Item1", "_Item2",   "_Item3", "_Item4", "_Item5"};
    if (!look) return;
    for (const Ref<Material>& material : materials) {
        if (!material) continue;
        for (const ValueId name : Names)
            if (look->values.Has(name)) material->values.SetVector(name, look->values.GetVector(name));
    }
}

void RegisterAuthoringAids() {
    Class<BombVFX, Component>("BombVFX").Field("Distance", &BombVFX::distance).Field("Fade", &BombVFX::fade);
    Class<GlobalCurvatureZeroSetter, Component>("GlobalCurvatureZeroSetter");
    Class<HologramMaterialsController, Component>("HologramMaterialsController")
        .Field("look", &HologramMaterialsController::look)
        .Field("materials", &HologramMaterialsController::materials)
        .Call("OnGui", &HologramMaterialsController::OnGui);
    Class<WaterRipples, Component>("WaterRipples")
        .Field("materials", &WaterRipples::materials)
        .Field("firstCentre", &WaterRipples::firstCentre)
        .Field("secondCentre", &WaterRipples::secondCentre);
}

}
