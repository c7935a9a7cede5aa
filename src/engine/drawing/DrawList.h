#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Vertex.h"
#include "engine/objects/Callbacks.h"

namespace Engine {

struct ShaderSource;
struct Surface;

/// Shapes of masks: what draws into the stencil, and what is only drawn where it stands.
struct Stencil {
    enum class Test : uint8_t { Always, Equal, NotEqual } test = Test::Always;
    enum class Change : uint8_t { Keep, Set, Add, Subtract } change = Change::Keep;
    uint8_t value = 0;
    uint8_t bits = 255;
    bool colours = true; // false: only the stencil changes
    friend bool operator==(const Stencil&, const Stencil&) = default;
};

/// Triangles that are made anew each frame. Everything is copied when it is added.
struct DrawBatch {
    std::span<const Vertex> vertices;
    std::span<const uint32_t> triangles{}; // empty: every four vertices are a quad
    const Material* material = nullptr;
    const ShaderValues* values = nullptr; // go before the material's
    Texture* texture = nullptr;           // goes before both, as "_MainTex"
    Matrix place{1.0f};                   // from the vertices' space to the world
    std::optional<Rect> clip{};           // in the vertices' space, where its axes lie along the screen's
    Stencil stencil{};
    int sortingOrder = 0;
    float distance = -1; // in front of the camera; below 0: of the place's origin
    int queue = -1;      // goes before the material's
};

/// What one camera sees in one frame: collected, sorted, joined, drawn.
///
/// Up to queue 2499 the nearest come first, and equal meshes with one material are drawn at once. From 2500 on the
/// sorting order comes first, then the queue, then the farthest, then who was added first.
class DrawList {
public:
    static constexpr int FirstBlendedQueue = 2500;

    /// None: straight onto the screen after all cameras, in pixels from the lower left.
    const Camera* GetCamera() const { return camera; }
    Vector3 Eye() const { return eye; }
    // Directions of the picture.
    Vector3 Aside() const { return aside; }
    Vector3 Upwards() const { return upwards; }
    /// What things are sorted by: away from the eye, or forward of an orthographic camera.
    float DistanceOf(Vector3 world) const;
    bool Sees(const Bounds& bounds) const;

    void Add(const DrawBatch& batch);
    void AddMesh(const Mesh& mesh, int subMesh, const Material& material, const ShaderValues* values,
                 const Matrix& place, int sortingOrder = 0);
    /// `bones` are already in the world, one for each bind pose; `at` is where the figure stands.
    void AddSkinned(const Mesh& mesh, int subMesh, const Material& material, const ShaderValues* values,
                    std::span<const Matrix> bones, const Matrix& at, int sortingOrder = 0);
    /// A picture that fills the screen.
    void AddBackdrop(const Material& material, const ShaderValues* values, Texture& picture, int sortingOrder = 0);

    /// Raised for each camera, and once for the screen: whoever makes pictures that no renderer shows adds them here.
    static CallbackList<DrawList&>& OnCollect();

    // The steps of a picture; see Drawing.cpp.
    void Begin(const Camera* newCamera, const Matrix& newViewProjection, const Matrix& culling, int newWidth,
               int newHeight);
    void Draw(const Shader* instead = nullptr);
    bool Empty() const { return items.empty(); }
    bool UsesDepth() const; // pictures of the interface don't
    struct Counts {
        int drawCalls = 0, triangles = 0;
    };
    Counts Drawn() const { return drawn; }

private:
    struct Item {
        const Material* material = nullptr;
        const ShaderValues* values = nullptr;
        const ShaderSource* shader = nullptr;
        const Mesh* mesh = nullptr; // none: triangles of this frame
        Texture* texture = nullptr;
        uint32_t first = 0, count = 0; // indices
        uint32_t rows = 0, rowCount = 0;
        float distance = 0;
        int order = 0, queue = 0;
        unsigned uses = 0;
        bool mirrored = false, clipped = false;
        std::array<int, 4> clip{}; // pixels: x, y, width, height
        Stencil stencil;
    };
    struct Run {                       // of items that are drawn at once
        uint32_t first = 0, count = 0; // in `sorted`
        uint32_t start = 0;            // of its rows in bytes, or of its indices
    };

    Item* NewItem(const Material& material, const ShaderValues* values, int sortingOrder, Vector3 at);
    Item* NewMeshItem(const Mesh& mesh, int subMesh, const Material& material, const ShaderValues* values, Vector3 at,
                      float scale, int sortingOrder);
    float PixelsPerUnitAt(Vector3 world) const;
    void AddRows(Item& item, const Matrix& place);
    bool AddReplacement(const Surface& surface, Vector3 at, int sortingOrder);
    void Sort();
    static bool CanJoin(const Item& a, const Item& b);
    void Upload();
    struct DepthUse {
        bool tests = false, writes = false;
    };
    static DepthUse DepthUseOf(const Item& item, const ShaderSource& shader);
    void DrawRun(const Run& run, const Shader* instead);
    unsigned FillValues(const Item& item, const ShaderSource& shader);

    const Camera* camera = nullptr;
    Matrix viewProjection{1.0f};
    Vector3 eye{0}, forward{0, 0, 1}, aside{1, 0, 0}, upwards{0, 1, 0};
    // Places are sent as seen from here: a run goes so far that layers of paint on a board would be one.
    Vector3 origin{0};
    int width = 0, height = 0;
    std::array<Vector4, 6> planes{};
    // All of these are kept from frame to frame, so that a steady one takes no memory.
    std::vector<Item> items;
    std::vector<uint32_t> sorted;
    std::vector<Run> runs;
    std::vector<Vector4> rows, sentRows, own;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices, sentIndices;
    Counts drawn;
};

}
