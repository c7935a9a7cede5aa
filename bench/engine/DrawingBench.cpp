/*
 * Times whole headless frames: once with a full picture of balls and interface quads, once with
 * balls that all stand behind the camera. Both build their scene from the same ball mesh and run
 * five frames untimed before allocations are counted. The first also draws quads through a
 * callback on the draw list, and reports the draw calls and triangles of its last frame.
 */
#include "Allocations.h"
#include "engine/Register.h"
#include "engine/content/Content.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"

using namespace Engine;

namespace {

/// A ball of 2 * sides * rings triangles or so.
std::unique_ptr<Mesh> Ball(int sides, int rings) {
    auto mesh = std::make_unique<Mesh>();
    for (int i = 0; i <= sides; ++i)
        for (int j = 0; j <= rings; ++j) {
            // `i` and `j` run up to and including their ends, so the seam has two columns of
            // vertices at the same place. 12 sides and 10 rings give 13 * 11 = 143 vertices.
            const float a = 2 * Pi * static_cast<float>(i) / static_cast<float>(sides),
                        b = Pi * static_cast<float>(j) / static_cast<float>(rings);
            const Vector3 out{std::sin(b) * std::cos(a), std::cos(b), std::sin(b) * std::sin(a)};
            // A radius of 0.45 leaves a gap between balls that stand 1 apart.
            mesh->positions.push_back(out * 0.45f);
            mesh->normals.push_back(out);
            mesh->colours.push_back({200, 120, 90, 255});
        }
    for (int i = 0; i < sides; ++i)
        for (int j = 0; j < rings; ++j) {
            // Vertices lie column by column, rings + 1 in each, so `b` is the same ring one column
            // on. With 10 rings, a = 0 has b = 11.
            const auto a = static_cast<uint32_t>(i * (rings + 1) + j), b = a + static_cast<uint32_t>(rings) + 1;
            // Two triangles that share the edge from `b` to `a + 1`. 12 * 10 * 2 makes 240 for a
            // ball and 15,120 for 63 of them.
            for (uint32_t corner : {a, b, a + 1, a + 1, b, b + 1}) mesh->subMeshes[0].push_back(corner);
        }
    mesh->Changed();
    return mesh;
}

/// 15,000 triangles and 100 pictures of the interface at 540 by 960, as in a run. `oneMaterial`: everything is joined
/// into two draw calls; otherwise each thing is drawn on its own.
void RunPicture(benchmark::State& state) {
    RegisterEngine();
    Content::Open("content"); // for its shaders
    Window::Open({.width = 540, .height = 960, .headless = true});
    Scene::Clear();
    const bool oneMaterial = state.range(0) == 1;
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.GetTransform().SetPosition({0, 0, -12});
    auto ball = Ball(12, 10);
    std::vector<std::unique_ptr<Material>> materials;
    materials.push_back(Material::Make("world"));
    for (int i = 0; i < 63; ++i) {
        auto& renderer = SceneObject::Create("Ball").AddComponent<MeshRenderer>();
        renderer.mesh = ball.get();
        if (!oneMaterial) materials.push_back(Material::Make("world"));
        // The last material is the shared one when joined, else the one just made for this ball.
        // The list holds pointers, so growing it moves no material.
        renderer.SetSharedMaterial(materials.back().get());
        // Seven columns from -3 to 3 and nine rows from -4 to 4: ball 62 stands at (3, 4).
        renderer.GetTransform().SetPosition({static_cast<float>(i % 7 - 3), static_cast<float>(i / 7 - 4), 0});
    }
    auto pictures = Material::Make("interface");
    const Callback<DrawList&> interface([&](DrawList& list) {
        // Lists that belong to a camera are left alone, so the quads are added only where there is
        // none.
        if (list.GetCamera()) return;
        for (int i = 0; i < 100; ++i) {
            // Ten columns of 54 fill the width of 540, and ten rows lie 20 apart. Quads of 40 by
            // 18 leave gaps between them.
            const auto x = static_cast<float>(i % 10 * 54), y = static_cast<float>(i / 10 * 20);
            const Colour32 white{255, 255, 255, 255};
            const Vertex corners[]{{{x, y + 18, 0}, white, {0, 1}, {}},
                                   {{x + 40, y + 18, 0}, white, {1, 1}, {}},
                                   {{x + 40, y, 0}, white, {1, 0}, {}},
                                   {{x, y, 0}, white, {0, 0}, {}}};
            list.Add({.vertices = corners, .material = pictures.get()});
        }
    });
    DrawList::OnCollect().Add(interface);
    for (int i = 0; i < 5; ++i) Frame::Run();
    {
        CountAllocations count(state);
        for (auto _ : state) Frame::Run();
    }
    // Read before the scene is cleared, so the numbers describe the last timed frame.
    state.counters["calls"] = Window::LastFrame().drawCalls;
    state.counters["triangles"] = Window::LastFrame().triangles;
    // The callback refers to `pictures`, a local, and must not be called once this function has
    // returned.
    DrawList::OnCollect().Remove(interface);
    Scene::Clear();
}
BENCHMARK(RunPicture)->ArgName("joined")->Arg(1)->Arg(0)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Most of a level stands outside the picture. What that costs, beside a frame without it.
void UnseenThings(benchmark::State& state) {
    RegisterEngine();
    Content::Open("content"); // for its shaders
    Window::Open({.width = 540, .height = 960, .headless = true});
    Scene::Clear();
    SceneObject::Create("Camera").AddComponent<Camera>();
    auto ball = Ball(12, 10);
    auto material = Material::Make("world");
    // With 0 the loop adds nothing, which gives the bare frame to compare with.
    for (int i = 0; i < state.range(0); ++i) {
        auto& renderer = SceneObject::Create("Ball").AddComponent<MeshRenderer>();
        renderer.mesh = ball.get();
        renderer.SetSharedMaterial(material.get());
        // RunPicture looks from z = -12 towards balls at 0, so a camera looks along +z. This one
        // stays at its default place, and balls from -10 downwards are behind it.
        renderer.GetTransform().SetPosition({0, 0, -10.0f - static_cast<float>(i)});
    }
    for (int i = 0; i < 5; ++i) Frame::Run();
    CountAllocations count(state);
    for (auto _ : state) Frame::Run();
}
BENCHMARK(UnseenThings)->Arg(0)->Arg(1000)->Unit(benchmark::kMillisecond)->UseRealTime();

}
