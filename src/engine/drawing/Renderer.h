#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/objects/Component.h"

namespace Engine {

/// What puts a scene object on the screen. Three ways to vary its look: the shared material (all who use it change), an
/// own copy (made when the own material is first read), and values of this renderer alone.
class Renderer : public Component {
public:
    ~Renderer() override;

    bool IsShown() const { return shown; }     // beside the component's own flag
    void SetShown(bool value) { shown = value; }
    int sortingOrder = 0;

    Material* SharedMaterial() const;           // the first one, or none
    void SetSharedMaterial(Material* material);
    const List<Ref<Material>>& SharedMaterials() const { return materials; }
    /// More materials than sub-meshes draw the last sub-mesh again, in list order.
    void SetSharedMaterials(List<Ref<Material>> value);
    Material& OwnMaterial();
    List<Ref<Material>> OwnMaterials();
    void SetMaterial(Material* material) { SetSharedMaterial(material); }

    const ShaderValues& Values() const { return values; } // read, change, write back: the others survive
    void SetValues(ShaderValues value) { values = std::move(value); }

    virtual Bounds WorldBounds() const = 0;

    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    friend class GraphicsDevice;
    friend void RegisterDrawing();
    bool shown = true;
    List<Ref<Material>> materials;
    std::vector<std::unique_ptr<Material>> own;
    ShaderValues values;
};

class MeshRenderer : public Renderer {
public:
    Ref<Mesh> mesh;
    Bounds WorldBounds() const override;
};

/// A mesh bent by bones. `localBounds` is in the space of the root bone.
class SkinnedRenderer : public Renderer {
public:
    Ref<Mesh> mesh;
    List<Ref<Transform>> bones;
    Ref<Transform> rootBone;
    std::optional<Bounds> localBounds;
    Bounds WorldBounds() const override;
};

class SpriteRenderer : public Renderer {
public:
    Ref<Sprite> sprite;
    Colour colour = White;
    bool flipX = false, flipY = false;
    Bounds WorldBounds() const override;
};

/// A ribbon behind a moving object.
class TrailRenderer : public Renderer {
public:
    float lifeTime = 1;                    // seconds a point lives; 0 shows nothing
    float width = 0.5f;
    float leastStep = 0.1f;                // distance between points
    std::shared_ptr<Curve> widthCurve;
    Colour GetStartColour() const { return startColour; }
    void SetStartColour(Colour value) { startColour = value; }
    std::shared_ptr<Gradient> GetGradient() const { return gradient; }
    void SetGradient(std::shared_ptr<Gradient> value) { gradient = std::move(value); }
    bool IsEmitting() const { return emitting; }
    void SetEmitting(bool value) { emitting = value; }
    float GetLifeTime() const { return lifeTime; }
    void SetLifeTime(float value) { lifeTime = value; }
    void Clear() { points.clear(); }
    Bounds WorldBounds() const override;
    void EachLateFrame() override;

private:
    friend class GraphicsDevice;
    friend void RegisterDrawing();
    struct Point { Vector3 position; float bornAt; };
    std::vector<Point> points;
    Colour startColour = White;
    std::shared_ptr<Gradient> gradient;
    bool emitting = true;
};

/// Draws a mesh in this frame only, without a scene object: call it late in the frame. `camera` none: every camera.
class Camera;
void DrawMesh(Mesh& mesh, const Matrix& place, Material& material, int layer, Camera* camera = nullptr, int subMesh = 0,
              const ShaderValues* values = nullptr);

}
