/*
 * Builds outlines as one list of points, with a second list that holds the index of each part's
 * last point. Path text, polygons, boxes and discs all go through the same few drawing methods. A
 * curve is stored as its control points followed by its end point, and the kind of a point tells
 * these apart. A part is recorded only once it is closed, so whoever builds a shape by hand has to
 * call Close at the end.
 */
#include "engine/drawing/FlatShape.h"

#include <charconv>
#include <string>

#include "engine/base/Error.h"

namespace Engine {
namespace {

/// Reads numbers that stand apart by blanks, commas or signs.
class PathText {
public:
    explicit PathText(std::string_view text) : rest(text) {}
    bool AtEnd() {
        Skip();
        return rest.empty();
    }
    bool AtNumber() {
        return !AtEnd() && (std::isdigit(static_cast<unsigned char>(rest[0])) || rest[0] == '-' || rest[0] == '.');
    }
    char TakeLetter() {
        const char letter = rest[0];
        rest.remove_prefix(1);
        return letter;
    }
    float TakeNumber() {
        Skip();
        float number = 0;
        // Stops at the first character that can't belong to the number, so "10-5" is read as 10
        // and then -5 without a blank between them.
        const auto end = std::from_chars(rest.data(), rest.data() + rest.size(), number);
        // from_chars also accepts "inf" and "nan", which would spoil the outline.
        if (end.ec != std::errc() || !std::isfinite(number))
            throw FormatError("a path wants a number at \"" + std::string(rest.substr(0, 12)) + "\"");
        rest.remove_prefix(static_cast<size_t>(end.ptr - rest.data()));
        return number;
    }
    Vector2 TakePoint() {
        const float x = TakeNumber();
        return {x, TakeNumber()};
    }

private:
    void Skip() {
        while (!rest.empty() && (std::isspace(static_cast<unsigned char>(rest[0])) || rest[0] == ','))
            rest.remove_prefix(1);
    }
    std::string_view rest;
};

}

FlatShape::FlatShape(std::string_view path) {
    PathText text(path);
    Vector2 at{0}, start{0};
    // 0 means that no command has been read yet; a number is refused then.
    char letter = 0;
    while (!text.AtEnd()) {
        if (!text.AtNumber())
            letter = text.TakeLetter();
        else if (letter == 'M')
            letter = 'L'; // further points of a move are lines
        else if (letter == 'm')
            letter = 'l';
        else if (letter == 0 || letter == 'Z' || letter == 'z')
            throw FormatError("a path begins with a number");
        // Small letters count from the current point, large ones from the origin: "m10 10 l5 0"
        // draws a line to (15, 10).
        const Vector2 from = std::islower(static_cast<unsigned char>(letter)) ? at : Vector2(0);
        switch (letter) {
        case 'M':
        case 'm':
            // The start is kept for Z, which returns to it.
            MoveTo(start = at = from + text.TakePoint());
            break;
        case 'L':
        case 'l':
            LineTo(at = from + text.TakePoint());
            break;
        case 'H':
        case 'h':
            LineTo(at = {from.x + text.TakeNumber(), at.y});
            break;
        case 'V':
        case 'v':
            LineTo(at = {at.x, from.y + text.TakeNumber()});
            break;
        case 'Q':
        case 'q': {
            // Control points and end point all count from where the curve begins: `from` stays as
            // it is while `at` moves on.
            const Vector2 by = from + text.TakePoint();
            CurveTo(by, at = from + text.TakePoint());
            break;
        }
        case 'C':
        case 'c': {
            const Vector2 by = from + text.TakePoint(), by2 = from + text.TakePoint();
            CurveTo(by, by2, at = from + text.TakePoint());
            break;
        }
        case 'Z':
        case 'z':
            Close();
            // What follows counts from the start of the closed part: after "m10 10 h5 v5 z", "m2
            // 0" moves to (12, 10).
            at = start;
            break;
        default:
            throw FormatError(std::string("a path can't have \"") + letter + "\"");
        }
    }
    // Ends a last part that has no Z; after a Z it does nothing.
    Close();
}

FlatShape FlatShape::Polygon(std::span<const Vector2> corners) {
    FlatShape shape;
    for (Vector2 corner : corners) shape.LineTo(corner);
    shape.Close();
    return shape;
}

FlatShape FlatShape::Box(Rect place, float round) {
    // At most half the shorter side, or the corners would overlap: 100 by 20 with a rounding of 30
    // gets 10.
    round = std::min({round, place.width / 2, place.height / 2});
    const float left = place.x, top = place.y, right = left + place.width, bottom = top + place.height;
    // The distance of the control points from the corner: a rounding of 10 puts them 4.477 away
    // from it, along both edges.
    const float pull = round * 0.4477f; // what makes a curve a quarter of a circle
    FlatShape shape;
    if (round <= 0) {
        const Vector2 corners[]{{left, top}, {right, top}, {right, bottom}, {left, bottom}};
        return Polygon(corners);
    }
    shape.MoveTo({left + round, top});
    shape.LineTo({right - round, top});
    shape.CurveTo({right - pull, top}, {right, top + pull}, {right, top + round});
    shape.LineTo({right, bottom - round});
    shape.CurveTo({right, bottom - pull}, {right - pull, bottom}, {right - round, bottom});
    shape.LineTo({left + round, bottom});
    shape.CurveTo({left + pull, bottom}, {left, bottom - pull}, {left, bottom - round});
    shape.LineTo({left, top + round});
    shape.CurveTo({left, top + pull}, {left + pull, top}, {left + round, top});
    shape.Close();
    return shape;
}

FlatShape FlatShape::Disc(Vector2 centre, float radius) {
    // The rounding is exactly half of each side, so the straight edges shrink to nothing and four
    // quarter circles remain.
    return Box({centre.x - radius, centre.y - radius, radius * 2, radius * 2}, radius);
}

// The part before is ended first, so that the new point doesn't get joined to it.
void FlatShape::MoveTo(Vector2 to) {
    Close();
    LineTo(to);
}
void FlatShape::LineTo(Vector2 to) { points.push_back({to}); }
void FlatShape::CurveTo(Vector2 by, Vector2 to) {
    points.push_back({by, Point::Kind::Quadratic});
    LineTo(to);
}
void FlatShape::CurveTo(Vector2 by, Vector2 by2, Vector2 to) {
    points.push_back({by, Point::Kind::Cubic});
    points.push_back({by2, Point::Kind::Cubic});
    LineTo(to);
}
void FlatShape::Close() {
    // A part begins behind the last recorded end, and one without points isn't recorded. With 4
    // points and a last end of 3, 4 > 4 fails and nothing happens; a fifth point makes it 5 > 4
    // and 4 is added. This makes repeated calls harmless.
    if (points.size() > (ends.empty() ? 0 : ends.back() + 1)) ends.push_back(points.size() - 1);
}

FlatShape FlatShape::Placed(Vector2 at, float scale) const {
    FlatShape placed = *this;
    // With scale 2 and at (10, 10), the point (2, 3) comes to (14, 16).
    for (Point& point : placed.points) point.place = point.place * scale + at;
    return placed;
}

}
