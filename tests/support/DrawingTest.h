#pragma once

#include <gtest/gtest.h>

#include "engine/Register.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Window.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"

namespace Engine {

inline std::unique_ptr<Mesh> Cube() {
    auto mesh = std::make_unique<Mesh>();
    for (int axis = 0; axis < 3; ++axis)
        for (float side : {-0.5f, 0.5f}) {
            Vector3 normal(0), u(0), v(0);
            normal[axis] = side * 2;
            u[(axis + 1) % 3] = 0.5f;
            v[(axis + 2) % 3] = side;
            const auto first = static_cast<uint32_t>(mesh->positions.size());
            for (Vector3 corner : {-u - v, u - v, u + v, -u + v}) {
                mesh->positions.push_back(normal * 0.5f + corner);
                mesh->normals.push_back(normal);
            }
            for (uint32_t i : {0u, 1u, 2u, 0u, 2u, 3u}) mesh->subMeshes[0].push_back(first + i);
        }
    mesh->Changed();
    return mesh;
}

/// One camera that looks at the middle of the scene, from 5 units away.
class DrawingTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterEngine();
        Window::Open({.width = 120, .height = 160, .headless = true});
        camera = &SceneObject::Create("Camera").AddComponent<Camera>();
        camera->background = {0, 0, 1, 1};
        camera->GetTransform().SetPosition({0, 0, -5});
    }
    void TearDown() override { Scene::Clear(); }
    static void TearDownTestSuite() { Window::Close(); }

    MeshRenderer& Add(Mesh& mesh, Material& material, Vector3 position = Zero) {
        auto& renderer = SceneObject::Create("Thing").AddComponent<MeshRenderer>();
        renderer.mesh = &mesh;
        renderer.SetSharedMaterial(&material);
        renderer.GetTransform().SetPosition(position);
        return renderer;
    }
    /// What stands where that point of the world is seen.
    Colour32 PixelAt(Vector3 world) {
        const Vector3 pixel = camera->WorldToPixel(world);
        return PixelAt(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    }
    static Colour32 PixelAt(int x, int y) {
        Window::Screen().Resolve();
        const auto pixels = Window::Screen().ReadPixels();
        const uint8_t* at = &pixels[static_cast<size_t>((y * Window::Width() + x) * 4)];
        return {at[0], at[1], at[2], at[3]};
    }

    Camera* camera = nullptr;
};

}
