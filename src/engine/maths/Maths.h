#pragma once

#include <cmath>
#include <optional>
#include <string>
#include <string_view>

#include "engine/maths/Vectors.h"

/// Left-handed space, Euler angles in degrees, rotation = Y * X * Z. Single precision unless it says double.
namespace Engine {

inline constexpr float Pi = 3.14159274f;
inline constexpr float ToRadians = Pi / 180, ToDegrees = 180 / Pi;

// Numbers. NaN clamps to 0, since progress is divided by goals that may be 0.
inline float Clamp01(float value) { return value >= 1 ? 1 : value > 0 ? value : 0; }
inline float Clamp(float value, float least, float most) { return value < least ? least : value > most ? most : value; }
inline int Clamp(int value, int least, int most) { return value < least ? least : value > most ? most : value; }
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline float LerpUnclamped(float a, float b, float t) { return a + (b - a) * t; }
float InverseLerp(float a, float b, float value); // clamped; 0 when a equals b
float Repeat(float t, float length);
float PingPong(float t, float length);
float MoveTowards(float from, float to, float most);
float DeltaAngle(float from, float to);
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float maxSpeed, float step);
Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float maxSpeed, float step);
int RoundToInt(float value); // half to even; saturates, NaN is 0
int RoundToInt(double value);
int FloorToInt(float value);
int CeilToInt(float value);
int ToInt(double value); // towards zero; saturates, NaN is 0
int64_t ToInt64(double value);
int WrapToInt(double value); // towards zero, then the low 32 bits

/// Stops at the ends of the type's range instead of running over.
template <std::signed_integral T> T SaturatedSum(T a, std::type_identity_t<T> b) {
    T sum;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}

// Vectors. A length of 0.00001 or less normalises to zero; equal means a squared distance below 1e-10.
template <class V> float Dot(V a, V b) { return glm::dot(a, b); }
template <class V> float Length(V v) { return std::sqrt(glm::dot(v, v)); }
template <class V> float SquaredLength(V v) { return glm::dot(v, v); }
template <class V> float Distance(V a, V b) { return Length(a - b); }
template <class V> V Normalised(V v) {
    float length = Length(v);
    return length > 0.00001f ? v / length : V(0);
}
template <class V> bool Same(V a, V b) { return SquaredLength(a - b) < 0.00001f * 0.00001f; }
template <class V>
    requires(!std::is_arithmetic_v<V>)
V Lerp(V a, V b, float t) {
    return a + (b - a) * Clamp01(t);
}
template <class V>
    requires(!std::is_arithmetic_v<V>)
V LerpUnclamped(V a, V b, float t) {
    return a + (b - a) * t;
}
Vector3 Cross(Vector3 a, Vector3 b);
Vector3 MoveTowards(Vector3 from, Vector3 to, float most);
Vector2 Turn(Vector2 v, float degrees);
float Angle(Vector3 a, Vector3 b); // 0 to 180

// Rotations. They may arrive unnormalised, even all zero: nothing here makes a NaN of that.
Rotation FromEuler(Vector3 degrees);
inline Rotation FromEuler(float x, float y, float z) { return FromEuler({x, y, z}); }
Vector3 ToEuler(Rotation rotation); // 0 to 360
Rotation AngleAxis(float degrees, Vector3 axis);
Rotation FromTo(Vector3 from, Vector3 to);
Rotation LookRotation(Vector3 forward, Vector3 up = Engine::Up); // identity when there is no direction
Rotation Inverse(Rotation rotation);
Rotation Normalised(Rotation rotation); // identity for all zero
Rotation RotateTowards(Rotation from, Rotation to, float degrees);
Rotation Slerp(Rotation a, Rotation b, float t); // the short way, clamped
Rotation SlerpUnclamped(Rotation a, Rotation b, float t);
Rotation Lerp(Rotation a, Rotation b, float t); // component by component, then normalised
Rotation LerpUnclamped(Rotation a, Rotation b, float t);
float Angle(Rotation a, Rotation b);
Vector3 Rotate(Rotation rotation, Vector3 v);

// Matrices.
Matrix Place(Vector3 position, Rotation rotation, Vector3 scale);
Matrix Inverse(const Matrix& matrix);
Vector3 TransformPoint(const Matrix& matrix, Vector3 point); // divided by the fourth component
Vector3 TransformVector(const Matrix& matrix, Vector3 vector);
Matrix Perspective(float verticalDegrees, float aspect, float near, float far); // left-handed, depth -1 to 1
Matrix Orthographic(float halfHeight, float aspect, float near, float far);

/// A box along the axes.
struct Bounds {
    Vector3 centre{0}, extents{0};

    Vector3 Least() const { return centre - extents; }
    Vector3 Most() const { return centre + extents; }
    Vector3 Size() const { return extents * 2.0f; }
    void SetLeastMost(Vector3 least, Vector3 most) {
        extents = (most - least) * 0.5f;
        centre = least + extents;
    }
    void Include(Vector3 point);
    void Include(const Bounds& other);
    bool Contains(Vector3 point) const;
    Bounds Transformed(const Matrix& matrix) const;
};

// Colours.
/// "#" and 3, 4, 6 or 8 hex digits; alpha is 1 when missing. None for any other text.
std::optional<Colour> ColourFromText(std::string_view text);
std::string ColourToText(Colour colour); // RRGGBBAA
struct Colour32 {
    uint8_t r = 0, g = 0, b = 0, a = 0;
    friend bool operator==(const Colour32&, const Colour32&) = default;
};
Colour32 Lerp(Colour32 a, Colour32 b, float t);
Colour32 ToColour32(Colour colour);
Colour ToColour(Colour32 colour);

}
