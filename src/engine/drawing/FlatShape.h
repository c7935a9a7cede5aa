#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/maths/Vectors.h"

namespace Engine {

/// An outline of lines and curves, to be filled by a Painter. y goes down, as in vector files; holes are parts inside
/// parts.
class FlatShape {
public:
    FlatShape() = default;
    /// The path text of vector files: M, L, H, V, Q, C and Z, large or small. Throws FormatError for anything else.
    explicit FlatShape(std::string_view path);
    static FlatShape Polygon(std::span<const Vector2> corners);
    static FlatShape Box(Rect place, float round = 0); // x and y are the upper left corner
    static FlatShape Disc(Vector2 centre, float radius);

    void MoveTo(Vector2 to);
    void LineTo(Vector2 to);
    void CurveTo(Vector2 by, Vector2 to);
    void CurveTo(Vector2 by, Vector2 by2, Vector2 to);
    void Close();

    /// The same one elsewhere: first its size changes, then its position.
    FlatShape Placed(Vector2 at, float scale = 1) const;

    struct Point {
        Vector2 place;
        enum class Kind : char { On = 1, Quadratic = 0, Cubic = 2 } kind = Kind::On;
    };
    const std::vector<Point>& Points() const { return points; }
    const std::vector<size_t>& Ends() const { return ends; } // the last point of each part

private:
    std::vector<Point> points;
    std::vector<size_t> ends;
};

}
