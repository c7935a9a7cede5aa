/*
 * Turns a camera's settings and transform into matrices, and carries points between world,
 * viewport and pixels with them. Matrices are worked out anew on each call, so changed fields take
 * effect at once; a projection or culling matrix set by hand replaces the computed one. The pixel
 * functions wrap the viewport ones with the size of the target or the window. Enabled cameras
 * stand in one shared list, which All() puts in order before handing it out.
 */
#include "engine/drawing/Camera.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/Window.h"

namespace Engine {
namespace {

std::vector<Camera*>& EnabledCameras() {
    // Never freed, so a camera that is disabled while the program shuts down still finds the list.
    static auto& cameras = *new std::vector<Camera*>;
    return cameras;
}

}

void Camera::CopyFrom(const Camera& other) {
    fieldOfView = other.fieldOfView;
    near = other.near;
    far = other.far;
    orthographic = other.orthographic;
    halfHeight = other.halfHeight;
    background = other.background;
    clear = other.clear;
    layers = other.layers;
    order = other.order;
    target = other.target;
    ownProjection = other.ownProjection;
    ownCulling = other.ownCulling;
}

Vector2 Camera::PixelSize() const {
    if (target) return {target->Width(), target->Height()};
    return {Window::Width(), Window::Height()};
}

float Camera::Aspect() const {
    const Vector2 size = PixelSize();
    return size.y > 0 ? size.x / size.y : 1;
}

Matrix Camera::Projection() const {
    if (ownProjection) return *ownProjection;
    return orthographic ? Orthographic(halfHeight, Aspect(), near, far) : Perspective(fieldOfView, Aspect(), near, far);
}

void Camera::SetProjection(const Matrix& matrix) { ownProjection = matrix; }

Matrix Camera::WorldToCamera() const {
    const Transform& at = GetTransform();
    return Inverse(Place(at.Position(), at.WorldRotation(), One)); // whatever the scale
}

void Camera::SetCullingMatrix(const Matrix& matrix) { ownCulling = matrix; }
void Camera::ResetCullingMatrix() { ownCulling.reset(); }
Matrix Camera::CullingMatrix() const { return ownCulling ? *ownCulling : Projection() * WorldToCamera(); }

Vector3 Camera::WorldToViewport(Vector3 world) const {
    const Vector4 seen = WorldToCamera() * Vector4(world, 1);
    const Vector4 clip = Projection() * seen;
    const float w = clip.w != 0 ? clip.w : 1e-6f;
    // x and y go from -1..1 to 0..1: a clip x of 2 with w 4 gives 0.5, hence 0.75. z is the depth
    // before projection, which ViewportToWorld takes back.
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
    // The depth of a point straight ahead tells where the wanted plane lies in the projection.
    const Matrix projection = Projection();
    const Vector4 ahead = projection * Vector4(0, 0, viewport.z, 1);
    const float w = ahead.w != 0 ? ahead.w : 1;
    const Vector3 seen = TransformPoint(Inverse(projection), {viewport.x * 2 - 1, viewport.y * 2 - 1, ahead.z / w});
    return TransformPoint(Inverse(WorldToCamera()), seen);
}

Vector3 Camera::WorldToPixel(Vector3 world) const {
    const Vector3 viewport = WorldToViewport(world);
    const Vector2 size = PixelSize();
    return {viewport.x * size.x, viewport.y * size.y, viewport.z};
}

Vector3 Camera::PixelToWorld(Vector3 pixel) const {
    const Vector2 size = PixelSize();
    // At least 1, so that a window without area doesn't divide by zero.
    return ViewportToWorld({pixel.x / std::max(size.x, 1.0f), pixel.y / std::max(size.y, 1.0f), pixel.z});
}

Ray Camera::PixelToRay(Vector2 pixel) const {
    // Two depths under one pixel give the direction in both kinds of projection; the ray starts on
    // the near plane.
    const Vector3 from = PixelToWorld({pixel, near}), to = PixelToWorld({pixel, near + 1});
    return {from, Normalised(to - from)};
}

void Camera::Render() { Drawing::Render(*this); }

const std::vector<Camera*>& Camera::All() {
    auto& cameras = EnabledCameras();
    // Orders change at any time, and rarely. This keeps equal ones as they were enabled and takes no memory.
    for (size_t i = 1; i < cameras.size(); ++i)
        for (size_t j = i; j > 0 && cameras[j]->order < cameras[j - 1]->order; --j)
            std::swap(cameras[j], cameras[j - 1]);
    // The shared list itself: enabling or disabling a camera while walking through it changes it
    // under the loop.
    return cameras;
}

Camera* Camera::Main() {
    const auto& cameras = All();
    for (Camera* camera : cameras)
        if (camera->GetObject().tag == "MainCamera") return camera;
    return cameras.empty() ? nullptr : cameras.front();
}

void Camera::WhenEnabled() { EnabledCameras().push_back(this); }
void Camera::WhenDisabled() { std::erase(EnabledCameras(), this); }

}
