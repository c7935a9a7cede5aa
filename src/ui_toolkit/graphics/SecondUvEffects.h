#pragma once

#include "engine/interface/VertexEffect.h"

// Effects that write a second set of texture coordinates, for shaders that shade across a graphic or a line of text.
namespace Brenvik {

/// Each vertex gets its place in the rectangle, from 0 to 1 on both axes.
class AddNormalizedUv2 : public Engine::VertexEffect {
public:
    void Change(Engine::InterfaceMesh& mesh) override;
};

/// y is 0 at the foot of each glyph, and at its top its height as a part of the first glyph's.
class FontUIFixTop : public Engine::VertexEffect {
public:
    void Change(Engine::InterfaceMesh& mesh) override;
};

/// y is 1 at the top of each glyph, and at its foot less by its height as a part of the first glyph's.
class FontUIFixBottom : public Engine::VertexEffect {
public:
    void Change(Engine::InterfaceMesh& mesh) override;
};

void RegisterSecondUvEffects();

}
