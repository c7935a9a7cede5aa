/*
 * Gives all barrier shadows one flat four-cornered mesh, built on first use and kept from then on.
 */
#include "effects/scenery/BarShadow.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static Mesh& OneBar() {
    static Mesh& bar = *[] {
        auto* mesh = new Mesh;
        // From -0.54 to 0.72, so the middle lies 0.09 to the right.
        mesh->positions = {
            {-0.54f, 0.012f, -0.2f}, {-0.54f, 0.012f, 0.2f}, {0.72f, 0.012f, 0.2f}, {0.72f, 0.012f, -0.2f}};
        mesh->subMeshes[0] = {0, 1, 2, 0, 2, 3};
        mesh->Changed();
        return mesh;
    }();
    return bar;
}

void BarShadow::WhenCreated() {
    // Set before the base class's own start, which then finds the mesh in place.
    mesh = &OneBar();
    MeshRenderer::WhenCreated();
}

void BarShadow::Register() { Class<BarShadow, MeshRenderer>("BarShadow"); }

}
