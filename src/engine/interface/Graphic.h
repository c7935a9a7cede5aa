#pragma once

#include <vector>

#include "engine/drawing/Material.h"
#include "engine/interface/Canvas.h"
#include "engine/text/Font.h"

namespace Engine {

using InterfaceVertex = TextVertex;

/// Vertices of one graphic: four for each quad, in the order of texts; or triangles.
class InterfaceMesh {
public:
    std::vector<InterfaceVertex> vertices;
    std::vector<uint32_t> triangles;      // empty: every four vertices are a quad

    void Clear() { vertices.clear(), triangles.clear(); }
    void AddQuad(Rect place, Rect uv, Colour colour);
    void AddQuad(const std::array<InterfaceVertex, 4>& corners); // keeps vertices and triangles in step
    void MakeTriangles();                 // writes out the quads' triangles
};

/// What shows in the interface. It is drawn in sibling order.
class Graphic : public Component {
public:
    virtual Colour GetColour() const { return colour; }
    virtual void SetColour(Colour value);
    void SetAlpha(float value);
    /// One material, never copied by itself; none: the interface's own.
    Material* GetMaterial() const { return material; }
    void SetMaterial(Material* value);
    virtual Texture* GetTexture() const { return nullptr; }
    bool takesTouches = true;
    /// Is this point, in the rectangle's space, part of it?
    virtual bool IsHit(Vector2 point) const { (void)point; return true; }

    Rectangle& GetRectangle() const;
    Canvas* GetCanvas() const;

    void MarkVertices() { verticesChanged = true; }
    void MarkMaterial() { materialChanged = true; }
    void MarkLayout();
    void MarkAll() { MarkVertices(), MarkMaterial(), MarkLayout(); }

    /// Makes its own mesh; the vertex effects beside it follow.
    virtual void BuildMesh(InterfaceMesh& mesh);
    const InterfaceMesh& GetMesh(); // built anew when marked

    static Material& DefaultMaterial();

    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    friend void RegisterInterface();
    friend class InterfaceDrawing;
    Colour colour = White;
    Ref<Material> material;
    bool verticesChanged = true, materialChanged = true;
    Vector2 builtFor{-1};
    InterfaceMesh mesh;
};

/// Shows nothing and takes touches in its whole rectangle.
class TouchArea : public Graphic {
public:
    void BuildMesh(InterfaceMesh& mesh) override { mesh.Clear(); }
};

class Image : public Graphic {
public:
    enum class Mode : int { Simple, Sliced, Tiled, Filled };
    enum class Fill : int { Horizontal, Vertical, Radial90, Radial180, Radial360 };

    Sprite* GetSprite() const { return sprite; }
    void SetSprite(Sprite* value);
    float GetFillAmount() const { return fillAmount; }
    void SetFillAmount(float value); // 0 to 1
    Mode mode = Mode::Simple;
    Fill fill = Fill::Horizontal;
    int fillOrigin = 0;
    bool fillClockwise = true, keepAspect = false;
    float borderScale = 1;
    void SetNativeSize();

    Texture* GetTexture() const override;
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    friend void RegisterInterface();
    Ref<Sprite> sprite;
    float fillAmount = 1;
};

/// Any texture, without a sprite.
class RawImage : public Graphic {
public:
    Rect uv{0, 0, 1, 1};
    Texture* GetTexture() const override { return texture; }
    void SetTexture(Texture* value);
    void SetNativeSize();
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    friend void RegisterInterface();
    Ref<Texture> texture;
};

class Text : public Graphic {
public:
    const std::string& GetText() const { return text; }
    virtual void SetText(std::string value);
    TextSettings settings;          // change it, then `MarkAll`
    void SetFontSize(int size);
    int FoundSize();                // by best fit
    float PixelsPerUnit() const;
    TextSettings SettingsFor(Vector2 area) const;
    virtual Vector2 PreferredSize() const;

    Texture* GetTexture() const override;
    void BuildMesh(InterfaceMesh& mesh) override;

protected:
    friend void RegisterInterface();
    std::string text;
    TextLayout layout;
};

/// Rewrites the vertices of the graphics beside it, in component order.
class VertexEffect : public Component {
public:
    virtual void Change(InterfaceMesh& mesh) = 0;
    void MarkVertices();
    void WhenEnabled() override { MarkVertices(); }
    void WhenDisabled() override { MarkVertices(); }
};

/// Exactly a shadow; an outline derives from it.
class Shadow : public VertexEffect {
public:
    Colour GetColour() const { return colour; }
    void SetColour(Colour value);
    Vector2 distance{1, -1};
    bool useGraphicAlpha = true;
    void Change(InterfaceMesh& mesh) override;

protected:
    friend void RegisterInterface();
    void AddCopy(InterfaceMesh& mesh, size_t count, Vector2 by);
    Colour colour{0, 0, 0, 0.5f};
};
class Outline : public Shadow {
public:
    void Change(InterfaceMesh& mesh) override;
};
class VerticalGradient : public VertexEffect {
public:
    Colour top = White, bottom = White;
    void Change(InterfaceMesh& mesh) override;
};

}
