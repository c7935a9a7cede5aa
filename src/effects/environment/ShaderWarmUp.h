#pragma once

#include <set>

namespace Engine {
class Material;
class Shader;
class Type;
}

namespace Brenvik::Velmora {

/// A driver compiles a shader when it first draws with it, which takes many frames' time. This draws everything that
/// is loaded once, templates too, so that it happens behind the splash screen and not in a run. The next picture
/// covers what it drew.
class ShaderWarmUp {
public:
    /// Draws some of it. False once nothing is left.
    bool DrawSome();

private:
    bool hasBegun = false, hasPictures = false;
    std::set<std::pair<const Engine::Material*, const Engine::Type*>> seen;
    std::set<std::pair<const Engine::Shader*, const Engine::Type*>> ways;
};

}
