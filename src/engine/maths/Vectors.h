#pragma once

#ifndef GLM_FORCE_QUAT_DATA_XYZW
#define GLM_FORCE_QUAT_DATA_XYZW
#endif
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace Engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Rotation = glm::quat;
using Matrix = glm::mat4;

inline constexpr Vector3 Zero{0, 0, 0}, One{1, 1, 1}, Right{1, 0, 0}, Up{0, 1, 0}, Forward{0, 0, 1};
inline constexpr Rotation NoRotation{1, 0, 0, 0};

/// Four floats that nothing clamps.
struct Colour {
    float r = 0, g = 0, b = 0, a = 0;

    friend bool operator==(const Colour&, const Colour&) = default;
    friend Colour operator+(Colour x, Colour y) { return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a}; }
    friend Colour operator-(Colour x, Colour y) { return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a}; }
    friend Colour operator*(Colour x, Colour y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend Colour operator*(Colour x, float f) { return {x.r * f, x.g * f, x.b * f, x.a * f}; }
};
inline constexpr Colour White{1, 1, 1, 1}, Black{0, 0, 0, 1};

/// x and y are the lower left corner.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    friend bool operator==(const Rect&, const Rect&) = default;
    Vector2 Centre() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vector2 point) const {
        return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
    }
};

}
