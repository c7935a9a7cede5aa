/*
 * Holds the arithmetic for numbers, vectors, rotations, matrices, bounds and colours. Conversions
 * to whole numbers go through one saturating template. Most rotation functions bring their input
 * to unit length first, and the interpolating ones end in a shared `Blend`. Angles are degrees
 * outside and radians inside, with doubles in between where digits matter.
 */
#include "engine/maths/Maths.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include <glm/gtc/matrix_transform.hpp>

namespace Engine {
namespace {

template <class I> I Saturated(double value) {
    constexpr double end = -static_cast<double>(std::numeric_limits<I>::min()); // exact, which max isn't for 64 bits
    // A cast of NaN or of a value out of range is undefined, so these cases leave before it: 3e9
    // as an int gives 2147483647.
    if (std::isnan(value)) return 0;
    if (value >= end) return std::numeric_limits<I>::max();
    return value <= -end ? std::numeric_limits<I>::min() : static_cast<I>(value);
}

float SquaredLengthOf(Rotation q) { return glm::dot(q, q); }

// Mixes in double and normalises afterwards, so the weights needn't add up to 1.
Rotation Blend(Rotation a, Rotation b, double partOfA, double partOfB) {
    auto mix = [&](float x, float y) { return static_cast<float>(x * partOfA + y * partOfB); };
    return Normalised(Rotation(mix(a.w, b.w), mix(a.x, b.x), mix(a.y, b.y), mix(a.z, b.z)));
}

double Degrees(double radians) { return radians * (180 / 3.14159265358979323846); }
double Radians(double degrees) { return degrees * (3.14159265358979323846 / 180); }

/// In degrees. C libraries round the arc tangent of a float differently, and then each would make its own models.
double AngleOf(double sine, double cosine) { return Degrees(std::atan2(sine, cosine)); }

/// Any direction at a right angle to a unit vector.
Vector3 AnyPerpendicular(Vector3 v) { return Normalised(Cross(v, std::abs(v.x) < 0.9f ? Right : Up)); }

}

// Equal ends would divide by 0.
float InverseLerp(float a, float b, float value) { return a == b ? 0 : Clamp01((value - a) / (b - a)); }

float Repeat(float t, float length) {
    // Rounding down makes negative values wrap upwards: -30 with length 360 gives 330. The clamp
    // catches results that rounding pushes past the ends.
    return length > 0 ? Clamp(t - std::floor(t / length) * length, 0.0f, length) : 0;
}

// With length 2, t = 3 is 1 away from the turning point at 2, which gives 1 on the way back.
float PingPong(float t, float length) { return length - std::abs(Repeat(t, length * 2) - length); }

float MoveTowards(float from, float to, float most) {
    return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}

float DeltaAngle(float from, float to) {
    float delta = Repeat(to - from, 360);
    // Takes the shorter way, above -180 up to 180: from 350 to 10 is 20, from 10 to 350 is -20.
    return delta > 180 ? delta - 360 : delta;
}

float SmoothDamp(float from, float to, float& velocity, float smoothTime, float maxSpeed, float step) {
    Vector3 speed(velocity, 0, 0);
    float result = SmoothDamp(Vector3(from, 0, 0), Vector3(to, 0, 0), speed, smoothTime, maxSpeed, step).x;
    velocity = speed.x;
    return result;
}

// A critically damped spring with a cheap exponential (Game Programming Gems 4, 1.10).
Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime, float maxSpeed, float step) {
    if (step <= 0) return from;
    // Keeps the division below finite when the time is 0.
    smoothTime = std::max(smoothTime, 0.0001f);
    float omega = 2 / smoothTime, x = omega * step;
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);

    Vector3 way = from - to;
    float length = Length(way), longest = maxSpeed * smoothTime;
    // Speed is limited through distance: a goal too far away is replaced by a nearer target in the
    // same direction.
    if (length > longest) way *= longest / length;
    Vector3 target = from - way;

    Vector3 push = (velocity + omega * way) * step;
    velocity = (velocity - omega * push) * decay;
    Vector3 result = target + (way + push) * decay;
    // Not above 0 means that the result hasn't passed the goal, seen from the start. The real goal
    // is tested here, not the nearer target.
    if (Dot(to - from, result - to) <= 0) return result;
    velocity = Vector3(0); // it would have gone past its goal
    return to;
}

// In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
int RoundToInt(float value) { return Saturated<int>(std::nearbyint(static_cast<double>(value))); }
int RoundToInt(double value) { return Saturated<int>(std::nearbyint(value)); }
int FloorToInt(float value) { return Saturated<int>(std::floor(value)); }
int CeilToInt(float value) { return Saturated<int>(std::ceil(value)); }
int ToInt(double value) { return Saturated<int>(value); }
int64_t ToInt64(double value) { return Saturated<int64_t>(value); }
int WrapToInt(double value) {
    if (!std::isfinite(value)) return 0;
    // Keeps the low 32 bits instead of saturating: 3000000000 becomes -1294967296. The remainder
    // comes first so that the value fits into 64 bits.
    return static_cast<int>(static_cast<uint32_t>(static_cast<int64_t>(std::fmod(std::trunc(value), 0x1p32))));
}

Vector3 Cross(Vector3 a, Vector3 b) { return glm::cross(a, b); }

Vector3 MoveTowards(Vector3 from, Vector3 to, float most) {
    float distance = Distance(from, to);
    // The test for 0 still matters when most is negative, as the first one then fails and the
    // division would have no direction.
    return distance <= most || distance == 0 ? to : from + (to - from) / distance * most;
}

Vector2 Turn(Vector2 v, float degrees) {
    float sine = std::sin(degrees * ToRadians), cosine = std::cos(degrees * ToRadians);
    return {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
}

// Both arguments grow with the lengths of a and b, so these needn't be unit vectors. Unlike an arc
// cosine, this stays precise near 0 and 180.
float Angle(Vector3 a, Vector3 b) { return static_cast<float>(AngleOf(Length(Cross(a, b)), Dot(a, b))); }

Rotation FromEuler(Vector3 degrees) {
    double x = Radians(degrees.x) / 2, y = Radians(degrees.y) / 2, z = Radians(degrees.z) / 2;
    // The rightmost turn acts first: around z, then x, then y. `ToEuler` relies on this order.
    glm::dquat turn = glm::dquat(std::cos(y), 0, std::sin(y), 0) * glm::dquat(std::cos(x), std::sin(x), 0, 0) *
                      glm::dquat(std::cos(z), 0, 0, std::sin(z));
    return Rotation(turn);
}

Vector3 ToEuler(Rotation rotation) {
    // With the half angles of y * x * z, sum and difference of y and z stand apart, and each has a length that tells x.
    // This stays exact near x = 90, where the usual way through sines loses half of the digits.
    Rotation q = Normalised(rotation);
    double sumSine = double(q.y) + q.z, sumCosine = double(q.w) - q.x;
    double differenceSine = double(q.y) - q.z, differenceCosine = double(q.w) + q.x;
    double sumLength = std::hypot(sumSine, sumCosine), differenceLength = std::hypot(differenceSine, differenceCosine);
    double sum = std::atan2(sumSine, sumCosine), difference = std::atan2(differenceSine, differenceCosine);
    // At these poles one pair is almost 0 and its angle only noise. Setting both angles equal
    // makes z 0.
    if (sumLength < 1e-6) sum = difference; // looking straight down or up: the whole turn counts as y
    if (differenceLength < 1e-6) difference = sum;
    // The lengths stand to each other as the sine and cosine of 45 degrees plus half of x. Without
    // a turn both are 1, the arc is 45, and 2 * 45 - 90 gives 0.
    double x = Degrees(2 * std::atan2(differenceLength, sumLength)) - 90;
    double y = Degrees(sum + difference), z = Degrees(sum - difference);

    auto read = [&](double grid) {
        auto angle = [grid](double degrees) {
            double result = std::nearbyint(degrees * grid) / grid;
            result -= std::floor(result / 360) * 360;
            float single = static_cast<float>(result);
            // A value just below 360 may round up to it as a float, and 360 has to read as 0.
            return single < 360 ? single : 0;
        };
        return Vector3(angle(x), angle(y), angle(z));
    };
    // Angles that were set come back as they were, without the noise of the last digits.
    for (double grid : {1e2, 1e4}) {
        Vector3 angles = read(grid);
        // Rounded angles count only if they rebuild the very same numbers; the negated quaternion
        // is the same turn. Coarse steps of 0.01 degrees are tried before finer ones.
        if (Rotation again = FromEuler(angles); again == q || again == -q) return angles;
    }
    return read(1e9);
}

Rotation AngleAxis(float degrees, Vector3 axis) {
    axis = Normalised(axis);
    if (axis == Zero) return NoRotation;
    double half = Radians(degrees) / 2;
    return Rotation(static_cast<float>(std::cos(half)), axis * static_cast<float>(std::sin(half)));
}

Rotation FromTo(Vector3 from, Vector3 to) {
    from = Normalised(from);
    to = Normalised(to);
    if (from == Zero || to == Zero) return NoRotation;
    float cosine = Dot(from, to);
    // For opposite directions the formula below shrinks to nothing, so this takes half a turn
    // around any perpendicular axis.
    if (cosine < -0.999999f) return Rotation(0, AnyPerpendicular(from));
    // 1 + cosine and the cross product stand to each other as cosine and sine of half the angle.
    // At 90 degrees both have length 1, and normalising makes each about 0.707.
    return Normalised(Rotation(1 + cosine, Cross(from, to)));
}

Rotation LookRotation(Vector3 forward, Vector3 up) {
    forward = Normalised(forward);
    if (forward == Zero) return NoRotation;
    Vector3 right = Normalised(Cross(up, forward));
    // With up along forward no right side can be found, so the roll is left to the shortest turn.
    if (right == Zero) return FromTo(Forward, forward);
    return Normalised(glm::quat_cast(glm::mat3(right, Cross(forward, right), forward)));
}

// The conjugate is the inverse only at unit length.
Rotation Inverse(Rotation rotation) { return glm::conjugate(Normalised(rotation)); }

Rotation Normalised(Rotation rotation) {
    float squared = SquaredLengthOf(rotation);
    // The negated comparison catches NaN along with lengths near 0.
    if (!(squared > 1e-30f) || !std::isfinite(squared)) return NoRotation;
    // Leaving almost unit rotations alone keeps their exact bits, which `ToEuler` compares.
    return std::abs(squared - 1) < 1e-6f ? rotation : rotation * (1 / std::sqrt(squared));
}

Rotation RotateTowards(Rotation from, Rotation to, float degrees) {
    float angle = Angle(from, to);
    return angle <= degrees || angle == 0 ? Normalised(to) : SlerpUnclamped(from, to, degrees / angle);
}

Rotation Slerp(Rotation a, Rotation b, float t) { return SlerpUnclamped(a, b, Clamp01(t)); }

Rotation SlerpUnclamped(Rotation a, Rotation b, float t) {
    a = Normalised(a);
    b = Normalised(b);
    // A quaternion and its negative are the same turn; the sign picks the shorter way between the
    // two.
    double cosine = glm::dot(a, b), side = cosine < 0 ? -1 : 1;
    double angle = std::acos(std::min(std::abs(cosine), 1.0)), sine = std::sin(angle);
    // Almost equal rotations would divide by nearly 0, and straight weights hardly differ there.
    if (sine < 1e-4) return Blend(a, b, 1 - t, side * t);
    return Blend(a, b, std::sin((1 - t) * angle) / sine, side * std::sin(t * angle) / sine);
}

Rotation Lerp(Rotation a, Rotation b, float t) { return LerpUnclamped(a, b, Clamp01(t)); }

Rotation LerpUnclamped(Rotation a, Rotation b, float t) {
    a = Normalised(a);
    b = Normalised(b);
    // Negating the weight of b takes the shorter way, as `SlerpUnclamped` does with its side.
    return Blend(a, b, 1 - t, glm::dot(a, b) < 0 ? -t : t);
}

float Angle(Rotation a, Rotation b) {
    Rotation way = Inverse(a) * Normalised(b);
    // Without the absolute value, turns stored with the opposite sign would read as more than 180
    // degrees.
    return static_cast<float>(2 * AngleOf(Length(Vector3(way.x, way.y, way.z)), std::abs(way.w)));
}

Vector3 Rotate(Rotation rotation, Vector3 v) {
    float squared = SquaredLengthOf(rotation);
    if (!(squared > 1e-30f)) return v;
    Vector3 part(rotation.x, rotation.y, rotation.z), turned = Cross(part, v);
    // Dividing by the squared length makes this right for rotations that aren't of unit length,
    // without a square root.
    return v + (turned * rotation.w + Cross(part, turned)) * (2 / squared);
}

Matrix Place(Vector3 position, Rotation rotation, Vector3 scale) {
    glm::mat3 turn = glm::mat3_cast(Normalised(rotation));
    // Each column is a turned axis times its scale, so points are scaled first, then turned, then
    // moved.
    return Matrix(Vector4(turn[0] * scale.x, 0), Vector4(turn[1] * scale.y, 0), Vector4(turn[2] * scale.z, 0),
                  Vector4(position, 1));
}

// A matrix that can't be inverted gives all zeros instead of a division by 0.
Matrix Inverse(const Matrix& matrix) { return glm::determinant(matrix) == 0 ? Matrix(0.0f) : glm::inverse(matrix); }

Vector3 TransformPoint(const Matrix& matrix, Vector3 point) {
    Vector4 result = matrix * Vector4(point, 1);
    // Only projections need the division; with w at 0 the undivided result comes back.
    return result.w == 0 || result.w == 1 ? Vector3(result) : Vector3(result) / result.w;
}

// The 0 leaves out the matrix's translation.
Vector3 TransformVector(const Matrix& matrix, Vector3 vector) { return Vector3(matrix * Vector4(vector, 0)); }

Matrix Perspective(float verticalDegrees, float aspect, float near, float far) {
    // Left-handed, with depth running from -1 to 1.
    return glm::perspectiveLH_NO(verticalDegrees * ToRadians, aspect, near, far);
}

Matrix Orthographic(float halfHeight, float aspect, float near, float far) {
    float halfWidth = halfHeight * aspect;
    return glm::orthoLH_NO(-halfWidth, halfWidth, -halfHeight, halfHeight, near, far);
}

void Bounds::Include(Vector3 point) { SetLeastMost(glm::min(Least(), point), glm::max(Most(), point)); }

void Bounds::Include(const Bounds& other) {
    SetLeastMost(glm::min(Least(), other.Least()), glm::max(Most(), other.Most()));
}

bool Bounds::Contains(Vector3 point) const { return glm::all(glm::lessThanEqual(glm::abs(point - centre), extents)); }

Bounds Bounds::Transformed(const Matrix& matrix) const {
    glm::mat3 turn(matrix);
    // Absolute columns give the upright box around the turned one, which can be larger than its
    // content: extents of 1 in x and y, turned by 45 degrees around z, become about 1.414 each.
    return {TransformPoint(matrix, centre),
            glm::abs(turn[0]) * extents.x + glm::abs(turn[1]) * extents.y + glm::abs(turn[2]) * extents.z};
}

std::optional<Colour> ColourFromText(std::string_view text) {
    if (!text.starts_with('#')) return std::nullopt;
    text.remove_prefix(1);
    // Up to four digits are read as one per channel, more as two. Lengths 3, 4, 6 and 8 pass the
    // next test; 5 gives a count of 2, and 7 leaves a remainder.
    size_t digits = text.size() <= 4 ? 1 : 2, count = text.size() / digits;
    if (count < 3 || count > 4 || text.size() % digits) return std::nullopt;
    uint8_t bytes[4] = {0, 0, 0, 255};
    for (size_t i = 0; i < text.size(); ++i) {
        int value = 0;
        if (std::from_chars(&text[i], &text[i] + 1, value, 16).ec != std::errc()) return std::nullopt;
        // A single digit is doubled, so F gives 15 * 17 = 255. Of a pair the first counts 16
        // times: A5 gives 160 + 5 = 165.
        if (digits == 1 || i % 2 == 0)
            bytes[i / digits] = static_cast<uint8_t>(value * (digits == 1 ? 17 : 16));
        else
            bytes[i / digits] += static_cast<uint8_t>(value);
    }
    return ToColour({bytes[0], bytes[1], bytes[2], bytes[3]});
}

std::string ColourToText(Colour colour) {
    Colour32 bytes = ToColour32(colour);
    std::string text;
    // Always eight digits and no '#', which `ColourFromText` would need in front.
    for (uint8_t part : {bytes.r, bytes.g, bytes.b, bytes.a}) {
        text += "0123456789ABCDEF"[part >> 4];
        text += "0123456789ABCDEF"[part & 15];
    }
    return text;
}

Colour32 Lerp(Colour32 a, Colour32 b, float t) {
    t = Clamp01(t);
    auto part = [t](uint8_t x, uint8_t y) {
        // The difference is taken as an int and may be negative. The cast cuts off the fraction:
        // halfway from 0 to 255 is 127.
        return static_cast<uint8_t>(static_cast<float>(x) + static_cast<float>(y - x) * t);
    };
    return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), part(a.a, b.a)};
}

Colour32 ToColour32(Colour colour) {
    // Clamped before scaling, so that values outside 0 to 1 can't wrap around in the byte.
    auto part = [](float value) { return static_cast<uint8_t>(RoundToInt(Clamp01(value) * 255)); };
    return {part(colour.r), part(colour.g), part(colour.b), part(colour.a)};
}

Colour ToColour(Colour32 colour) {
    auto part = [](uint8_t value) { return static_cast<float>(value) / 255; };
    return {part(colour.r), part(colour.g), part(colour.b), part(colour.a)};
}

}
