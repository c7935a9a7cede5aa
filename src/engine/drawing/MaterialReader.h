#pragma once

#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Engine {

class FieldReader;

// How the pack writes materials and shaders: see docs/drawing.md.
void ReadMaterial(const Json& json, Object& material, FieldReader& reader);
void ReadShader(const Json& json, Object& shader, FieldReader& reader);

}
