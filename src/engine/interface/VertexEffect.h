#pragma once

#include "engine/interface/InterfaceMesh.h"
#include "engine/objects/Component.h"

namespace Engine {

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
    /// Puts copies of the mesh below it, each moved by so much.
    void AddCopies(InterfaceMesh& mesh, std::span<const Vector2> moves) const;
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
