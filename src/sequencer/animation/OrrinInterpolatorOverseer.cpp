#include "sequencer/animation/OrrinInterpolatorOverseer.h"

#include <unordered_map>

#include "engine/base/Error.h"
#include "engine/base/Trace.h"
#include "engine/particles/Particles.h"
#include "sequencer/animation/OrrinValueInterpolators.h"

namespace Pentaro::Orrin {

// Interpolators are kept as their base for the type of value, and read back as just that.
template <class... T> static std::unordered_map<std::type_index, void*> DefaultInterpolators() {
    return {{typeid(T), static_cast<OrrinValueInterpolatorBase<T>*>(&OrrinValueInterpolator<T>::Default())}...};
}

static std::unordered_map<std::type_index, void*>& InterpolatorRegistry() {
    static auto registry = DefaultInterpolators<bool, int, float, double, Engine::Vector2, Engine::Vector3,
                                                Engine::Vector4, Engine::Rotation, Engine::Colour, Engine::Rect,
                                                GradientValue, SpriteValue, Engine::ParticleColour, MaterialValue>();
    return registry;
}

void OrrinInterpolatorOverseer::Set(std::type_index type, void* interpolator) {
    InterpolatorRegistry()[type] = interpolator;
}

void* OrrinInterpolatorOverseer::Get(std::type_index type) {
    auto found = InterpolatorRegistry().find(type);
    if (found == InterpolatorRegistry().end())
        throw Engine::KeyNotFoundError(std::string("nothing interpolates values of ") + type.name());
    return found->second;
}

}
