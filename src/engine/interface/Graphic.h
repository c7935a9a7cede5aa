#pragma once

#include "engine/drawing/Material.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/InterfaceMesh.h"

namespace Engine {

/// What shows in the interface. It is drawn in sibling order. A class that overrides `WhenEnabled` or `WhenDisabled`
/// calls those of its base.
class Graphic : public Component {
public:
    ~Graphic() override;

    virtual Colour GetColour() const { return colour; }
    virtual void SetColour(Colour value);
    void SetAlpha(float value);
    /// One material, never copied by itself; the interface's own unless another is set.
    Material* GetMaterial() const;
    void SetMaterial(Material* value);
    virtual Texture* GetTexture() const { return nullptr; } // none: plain white
    bool takesTouches = true;
    /// Is this point, in the rectangle's space, part of it?
    virtual bool IsHit(Vector2 point) const {
        (void)point;
        return true;
    }

    Rectangle& GetRectangle() const;
    Canvas* GetCanvas() const; // the nearest one, or none

    // What has changed. Vertices are only made anew when they are marked or the rectangle has another size.
    virtual void MarkVertices() { verticesChanged = true; }
    virtual void MarkMaterial() {} // drawing looks anyway; for classes that prepare one
    virtual void MarkLayout();
    void MarkAll() {
        MarkVertices();
        MarkMaterial();
        MarkLayout();
    }

    /// Makes its own mesh, a filled rectangle; the vertex effects beside it follow.
    virtual void BuildMesh(InterfaceMesh& mesh);
    const InterfaceMesh& GetMesh(); // built anew when needed

    /// Multiplies what is drawn without building it anew: how buttons show that they are pressed.
    Colour GetTint() const { return tint; }
    void SetTint(Colour value);
    void FadeTint(Colour to, float seconds);
    static void StepFades();

    static Material& DefaultMaterial();

    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    virtual bool IsOutdated() const { return false; } // for other reasons than marks and sizes
    float OnePixel() const;                           // in units of the canvas
    friend void RegisterInterface();
    Colour colour = White;
    Ref<Material> material;

private:
    InterfaceMesh mesh;
    Rect builtFor{-1, -1, -1, -1};
    Colour tint = White;
    bool verticesChanged = true;
    mutable Rectangle* rectangle = nullptr;
};

/// Shows nothing and takes touches in its whole rectangle.
class TouchArea : public Graphic {
public:
    void BuildMesh(InterfaceMesh& built) override { built.Clear(); }
};

}
