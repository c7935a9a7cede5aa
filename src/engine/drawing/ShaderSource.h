#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/ShaderValues.h"

namespace Engine {

/// A shader as the pack describes it in `shaders/NAME.json`: its text, the values it reads, and how its pixels are
/// written. The values stand in one list of 4-vectors that goes to the driver at once.
struct ShaderSource {
    struct Number {
        ValueId id;
        Vector4 usual{0};
        bool isExtra = false; // costs nothing until it differs from its usual value
    };

    /// Programs differ by how vertices are placed and by what is used.
    enum Use : unsigned { Textured = 1, Skinned = 2, Copies = 4, Made = 8, Extras = 16, Uses = 32 };
    static constexpr std::array<std::string_view, 5> UseNames{"TEXTURED", "SKINNED", "COPIES", "MADE", "EXTRAS"};
    struct Program {
        uint32_t handle = 0;
        int context = 0;
        int own = -1; // where the values go
    };

    std::string name;
    std::string code; // "lit": shaders/lit.glsl
    std::vector<std::string> defines;
    std::vector<Number> numbers;
    std::vector<ValueId> textures; // the first one is what "textured" means; the others are extras
    std::vector<ValueId> optional; // materials may have them too, for whoever reads them before drawing

    int queue = 2000;
    int blend = 0; // 0 covers, 1 by alpha, 2 adds light; a value "_Blend" goes before it
    bool writesDepth = true, testsDepth = true;
    int cull = 2;
    bool isLit = false; // its first two numbers are filled with the light that falls on it: see Shading
    bool fillsScreen = false;

    size_t ValueCount() const { return numbers.size() + textures.size(); }
    /// Where a number, or a texture's scale and offset, stand in the list. The first texture's begin it, so that
    /// shaders which only differ in extras share the programs without them.
    size_t PlaceOfNumber(size_t i) const { return textures.empty() ? i : i + 1; }
    size_t PlaceOfTexture(size_t i) const { return i == 0 ? 0 : numbers.size() + i; }
    /// Compiles it when it is first asked for. Throws with the driver's words, file and line when the text is wrong.
    const Program& GetProgram(unsigned uses) const;

    /// Those of the pack, read when the first one is needed, and then kept: materials last longer than a pack.
    /// Throws ContentError when it has none.
    static const std::vector<std::shared_ptr<const ShaderSource>>& All();

    mutable std::array<Program, Uses> programs{}; // those that were needed
};

/// Values that change how a surface is drawn whatever its shader, when they are set.
const std::vector<ValueId>& OptionalValueNames();

/// The names of the values that every shader sees, in the order of their block in `shaders/common.glsl`.
const std::vector<ValueId>& GlobalValueNames();

}
