#include "sequencer/animation/OrrinValueInterpolators.h"

#include <bit>

#include "engine/maths/Maths.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "sequencer/util/OrrinAssert.h"
#include "sequencer/util/StaticRandom.h"

namespace Pentaro::Orrin {

using Engine::Colour;
using Engine::Gradient;
using Engine::ParticleColour;
using Engine::Rotation;
using Engine::Vector3;

namespace {

/// Vectors, colours and rectangles: nothing but floats, each on its own.
template <class V>
concept Floats = std::same_as<V, Engine::Vector2> || std::same_as<V, Vector3> || std::same_as<V, Engine::Vector4> ||
                 std::same_as<V, Colour> || std::same_as<V, Engine::Rect>;
/// Sprites and materials, which can't be mixed.
template <class V>
concept Asset = std::same_as<V, SpriteValue> || std::same_as<V, MaterialValue>;

template <Floats V, class F> V EachFloat(const V& a, const V& b, F rule) {
    using Numbers = std::array<float, sizeof(V) / sizeof(float)>;
    Numbers x = std::bit_cast<Numbers>(a), y = std::bit_cast<Numbers>(b);
    for (size_t i = 0; i < x.size(); ++i) x[i] = rule(x[i], y[i]);
    return std::bit_cast<V>(x);
}

// One rule for each operation. Integers wrap.
struct InterpolateRule {
    double t;
    bool operator()(bool a, bool b) const { return t < 0.5 ? a : b; }
    int operator()(int a, int b) const {
        const int difference = static_cast<int>(static_cast<uint32_t>(b) - static_cast<uint32_t>(a));
        return Engine::ToInt(a + difference * t);
    }
    float operator()(float a, float b) const { return static_cast<float>(a + (b - a) * t); }
    double operator()(double a, double b) const { return a + (b - a) * t; }
    template <Floats V> V operator()(const V& a, const V& b) const {
        const float part = static_cast<float>(t);
        return EachFloat(a, b, [part](float x, float y) { return x + (y - x) * part; });
    }
    Rotation operator()(Rotation a, Rotation b) const { return Engine::SlerpUnclamped(a, b, static_cast<float>(t)); }
    template <Asset V> V operator()(const V& a, const V&) const { return a; }
};

struct AddRule {
    bool operator()(bool a, bool b) const { return a || b; }
    int operator()(int a, int b) const { return static_cast<int>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b)); }
    float operator()(float a, float b) const { return a + b; }
    double operator()(double a, double b) const { return a + b; }
    template <Floats V> V operator()(const V& a, const V& b) const { return EachFloat(a, b, *this); }
    Rotation operator()(Rotation a, Rotation b) const { return a * b; }
    template <Asset V> V operator()(const V& a, const V&) const { return a; }
};

struct MultiplyRule {
    bool operator()(bool a, bool b) const { return a && b; }
    int operator()(int a, int b) const { return static_cast<int>(static_cast<uint32_t>(a) * static_cast<uint32_t>(b)); }
    float operator()(float a, float b) const { return a * b; }
    double operator()(double a, double b) const { return a * b; }
    template <Floats V> V operator()(const V& a, const V& b) const { return EachFloat(a, b, *this); }
    Rotation operator()(Rotation a, Rotation b) const {
        return Engine::FromEuler(Engine::ToEuler(a) * Engine::ToEuler(b));
    }
    template <Asset V> V operator()(const V& a, const V&) const { return a; }
};

/// Looks at its first operand only.
struct MultiplyScalarRule {
    double scalar;
    bool operator()(bool a, bool) const { return a; }
    int operator()(int a, int) const { return Engine::ToInt(a * scalar); }
    float operator()(float a, float) const { return static_cast<float>(a * scalar); }
    double operator()(double a, double) const { return a * scalar; }
    template <Floats V> V operator()(const V& a, const V& b) const {
        const float by = static_cast<float>(scalar);
        return EachFloat(a, b, [by](float x, float) { return x * by; });
    }
    Rotation operator()(Rotation a, Rotation) const {
        return Engine::FromEuler(Engine::ToEuler(a) * static_cast<float>(scalar));
    }
    template <Asset V> V operator()(const V& a, const V&) const { return a; }
};

struct RandomRule {
    bool operator()(bool, bool) const { return StaticRandom::NextBool(); }
    int operator()(int a, int b) const { return StaticRandom::Next(a, b); }
    float operator()(float a, float b) const { return StaticRandom::NextFloat(a, b); }
    double operator()(double a, double b) const { return StaticRandom::NextDouble(a, b); }
    template <Floats V> V operator()(const V& a, const V& b) const { return EachFloat(a, b, *this); }
    Rotation operator()(Rotation a, Rotation b) const {
        return Engine::FromEuler((*this)(Engine::ToEuler(a), Engine::ToEuler(b)));
    }
    template <Asset V> V operator()(const V& a, const V& b) const { return StaticRandom::NextBool() ? a : b; }
};

template <class Rule, class T> T Apply(const Rule& rule, const T& a, const T& b) { return rule(a, b); }

/// Key by key, at the times of the first one.
template <class Rule> GradientValue Apply(const Rule& rule, const GradientValue& a, const GradientValue& b) {
    if (!a || !b) throw Engine::NullReferenceError("a gradient is missing");
    OrrinAssert::IsTrue(a->AlphaKeys().size() == b->AlphaKeys().size(), "Alpha keys length mismatch!");
    OrrinAssert::IsTrue(a->ColourKeys().size() == b->ColourKeys().size(), "Color keys length mismatch!");
    OrrinAssert::IsTrue(a->mode == b->mode, "Gradient mode mismatch!");
    auto alphas = a->AlphaKeys();
    for (size_t i = 0; i < alphas.size(); ++i) alphas[i].alpha = rule(alphas[i].alpha, b->AlphaKeys()[i].alpha);
    auto colours = a->ColourKeys();
    for (size_t i = 0; i < colours.size(); ++i) colours[i].colour = rule(colours[i].colour, b->ColourKeys()[i].colour);
    return std::make_shared<Gradient>(std::move(colours), std::move(alphas), a->mode);
}

/// What the mode uses; the rest stays empty.
template <class Rule> ParticleColour Apply(const Rule& rule, const ParticleColour& a, const ParticleColour& b) {
    OrrinAssert::IsTrue(a.mode == b.mode, "MinMaxGradient modes don't match!");
    ParticleColour result{.mode = a.mode, .colour = {}, .colourTo = {}, .gradient = {}, .gradientTo = {}};
    switch (a.mode) {
    case ParticleColour::Mode::TwoColours:
        result.colour = rule(a.colour, b.colour);
        result.colourTo = rule(a.colourTo, b.colourTo);
        break;
    case ParticleColour::Mode::Colour:
        result.colour = rule(a.colour, b.colour);
        break;
    case ParticleColour::Mode::TwoGradients:
        result.gradient = Apply(rule, a.gradient, b.gradient);
        result.gradientTo = Apply(rule, a.gradientTo, b.gradientTo);
        break;
    case ParticleColour::Mode::Gradient:
        result.gradient = Apply(rule, a.gradient, b.gradient);
        break;
    default:
        OrrinAssert::IsTrue(false, "MinMaxGradient mode {0} not implemented!", Engine::NameOf(a.mode));
    }
    return result;
}

}

template <class T> T OrrinValueInterpolator<T>::Interpolate(const T& start, const T& end, double t) const {
    return Apply(InterpolateRule{t}, start, end);
}
template <class T> T OrrinValueInterpolator<T>::Add(const T& value, const T& addValue) const {
    return Apply(AddRule{}, value, addValue);
}
template <class T> T OrrinValueInterpolator<T>::Multiply(const T& value, const T& multiplyValue) const {
    return Apply(MultiplyRule{}, value, multiplyValue);
}
template <class T> T OrrinValueInterpolator<T>::MultiplyScalar(const T& value, double scalar) const {
    return Apply(MultiplyScalarRule{scalar}, value, value);
}
template <class T> T OrrinValueInterpolator<T>::Random(const T& min, const T& max) const {
    return Apply(RandomRule{}, min, max);
}

template class OrrinValueInterpolator<bool>;
template class OrrinValueInterpolator<int>;
template class OrrinValueInterpolator<float>;
template class OrrinValueInterpolator<double>;
template class OrrinValueInterpolator<Engine::Vector2>;
template class OrrinValueInterpolator<Vector3>;
template class OrrinValueInterpolator<Engine::Vector4>;
template class OrrinValueInterpolator<Rotation>;
template class OrrinValueInterpolator<Colour>;
template class OrrinValueInterpolator<Engine::Rect>;
template class OrrinValueInterpolator<GradientValue>;
template class OrrinValueInterpolator<SpriteValue>;
template class OrrinValueInterpolator<ParticleColour>;
template class OrrinValueInterpolator<MaterialValue>;

}
