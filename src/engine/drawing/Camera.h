#pragma once

#include "engine/drawing/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"

namespace Engine {

struct Ray {
    Vector3 origin, direction;
    Vector3 At(float distance) const { return origin + direction * distance; }
};

class Shader;

/// What looks at the scene. Cameras draw one after another, each into its target.
class Camera : public Component {
public:
    float fieldOfView = 60; // vertical, degrees
    float near = 0.3f, far = 1000;
    bool orthographic = false;
    float halfHeight = 5; // of an orthographic one
    Colour background{0, 0, 0, 1};
    enum class Clear : int { Background, Depth, Nothing } clear = Clear::Background;
    uint32_t layers = ~0u;         // which layers it sees
    float order = 0;               // lower ones draw first
    Ref<Texture> target;           // none: the screen
    Ref<Shader> replacementShader; // draws everything with this one, for debugging
    float GetFieldOfView() const { return fieldOfView; }
    void SetFieldOfView(float degrees) { fieldOfView = degrees; }

    void CopyFrom(const Camera& other);

    Vector2 PixelSize() const;
    float Aspect() const;
    Matrix Projection() const;
    void SetProjection(const Matrix& matrix);
    Matrix WorldToCamera() const;
    void SetCullingMatrix(const Matrix& matrix);
    void ResetCullingMatrix();
    Matrix CullingMatrix() const;

    // Viewport: 0 to 1 from the lower left. Pixels: from the lower left too. z is the distance in front of the camera.
    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;
    Vector3 WorldToPixel(Vector3 world) const;
    Vector3 PixelToWorld(Vector3 pixel) const;
    Ray PixelToRay(Vector2 pixel) const;

    /// Now, into its target, whether enabled or not.
    void Render();

    static const std::vector<Camera*>& All(); // enabled ones, by order
    static Camera* Main();                    // the first with the tag "MainCamera"; without one the first of all

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    std::optional<Matrix> ownProjection, ownCulling;
};

}
