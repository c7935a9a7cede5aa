#pragma once

#include <GLES3/gl3.h>

/// What the sources of this folder share about OpenGL. No header that others include may include this one.
namespace Engine::Graphics {

/// Grows with each drawing context, 0 while there is none: what was made in an earlier one is gone.
int Context();
void ContextOpened();
void ContextClosed();

/// The largest block of matrices that a draw call sees: bones, or copies of one mesh.
inline constexpr int LargestPlaces = 256;

/// Blocks of values, by binding point.
enum Block : GLuint { GlobalsBlock = 0, CameraBlock = 1, PlacesBlock = 2 };

/// Inputs of vertex shaders.
enum Attribute : GLuint { Position = 0, Normal = 1, VertexColour = 2, Uv = 3, Uv2 = 4, Bones = 5, Weights = 6 };

}
