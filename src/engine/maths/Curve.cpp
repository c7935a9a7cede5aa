/*
 * Evaluates curves made of cubic pieces and edits their keys. `Evaluate` answers times outside the
 * keys itself, lets `PieceAt` find the two keys around any other time, and for weighted pieces
 * first solves for the place on the cubic. The constructor and the editing methods keep the keys
 * sorted by time, which the binary searches rely on.
 */
#include "engine/maths/Curve.h"

#include <algorithm>
#include <atomic>
#include <cmath>

#include "engine/objects/List.h"

namespace Engine {
namespace {

bool EarlierKey(const Curve::Key& a, const Curve::Key& b) { return a.time < b.time; }

bool WeightedOut(const Curve::Key& key) {
    // The values of the enum work as bits: In is 1, Out is 2, and Both is 3.
    return static_cast<int>(key.weighting) & static_cast<int>(Curve::Weighting::Out);
}
bool WeightedIn(const Curve::Key& key) {
    return static_cast<int>(key.weighting) & static_cast<int>(Curve::Weighting::In);
}

/// A cubic from 0 to 1 whose inner control points stand at a and b.
double BezierOf(double a, double b, double s) {
    double rest = 1 - s;
    return 3 * rest * rest * s * a + 3 * rest * s * s * b + s * s * s;
}

/// Where on a weighted piece the given part of its time has passed. Time only grows along the piece.
double PlaceOnPiece(double a, double b, double part) {
    // Newton steps inside a bracket that shrinks each time; where the slope is too flat or a step
    // would leave the bracket, it is halved instead. The first guess is already right for weights
    // of a third, as time then runs evenly.
    double low = 0, high = 1, s = part;
    for (int step = 0; step < 40; ++step) {
        double error = BezierOf(a, b, s) - part;
        if (std::abs(error) < 1e-9) break;
        (error > 0 ? high : low) = s;
        double slope = 3 * ((1 - s) * (1 - s) * a + 2 * (1 - s) * s * (b - a) + s * s * (1 - b));
        double next = slope > 1e-6 ? s - error / slope : -1;
        s = next > low && next < high ? next : (low + high) / 2;
    }
    return s;
}

}

Curve::Curve(std::vector<Key> unsorted) : keys(std::move(unsorted)) {
    std::stable_sort(keys.begin(), keys.end(), EarlierKey);
}

/// The last key that isn't later than a time between the first and the last key.
size_t Curve::PieceAt(float time) const {
    std::atomic_ref<size_t> last(lastPiece); // sounds evaluate curves on a thread of their own
    // Only a hint, checked against the keys before use, so relaxed order is enough and an outdated
    // value merely costs a search.
    size_t piece = last.load(std::memory_order_relaxed);
    auto holds = [&](size_t i) { return i + 1 < keys.size() && keys[i].time <= time && time < keys[i + 1].time; };
    if (holds(piece)) return piece;
    if (!holds(++piece)) {
        auto next = std::upper_bound(keys.begin(), keys.end(), Key{.time = time}, EarlierKey);
        // With keys at 0, 1 and 2, time 1 finds the key at 2 and steps back to piece 1. `Evaluate`
        // has ruled out times before the first key, so there is one to step back to.
        piece = static_cast<size_t>(next - keys.begin()) - 1;
    }
    last.store(piece, std::memory_order_relaxed);
    return piece;
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // Written as a negation so that NaN ends here too, with the first value.
    if (!(time > keys.front().time)) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;

    size_t piece = PieceAt(time);
    const Key &from = keys[piece], &to = keys[piece + 1];
    if (!std::isfinite(from.outTangent) || !std::isfinite(to.inTangent)) return from.value;
    // The length is above 0, since a piece starts no later than the time and ends after it; keys
    // at the same time are never divided by.
    double length = double(to.time) - from.time, part = (double(time) - from.time) / length;
    double first = 1.0 / 3, last = 1.0 / 3; // how far the control points stand from their keys
    if (WeightedOut(from) || WeightedIn(to)) {
        if (WeightedOut(from)) first = std::clamp<double>(from.outWeight, 0, 1);
        if (WeightedIn(to)) last = std::clamp<double>(to.inWeight, 0, 1);
        part = PlaceOnPiece(first, 1 - last, part);
    }
    double rest = 1 - part, push = 3 * rest * part * length;
    // The first part eases between the values, and push adds what the tangents contribute. From 0
    // to 1 with flat tangents, part 0.25 gives 0.0625 * 2.5 = 0.15625.
    double value = from.value + (double(to.value) - from.value) * part * part * (3 - 2 * part) +
                   push * (rest * first * from.outTangent - part * last * to.inTangent);
    return static_cast<float>(value);
}

const Curve::Key& Curve::operator[](int index) const {
    // A negative index turns into a huge one, so one comparison covers both ends.
    if (static_cast<size_t>(index) >= keys.size()) ThrowIndex(static_cast<size_t>(index), keys.size());
    return keys[static_cast<size_t>(index)];
}

int Curve::AddKey(const Key& key) {
    auto place = keys.insert(std::upper_bound(keys.begin(), keys.end(), key, EarlierKey), key);
    return static_cast<int>(place - keys.begin());
}

// A key that keeps its time keeps its place among keys of the same time. Otherwise it is taken out
// and sorted in again: with times 0, 1 and 2, moving key 0 to 1.5 gives back index 1.
int Curve::MoveKey(int index, const Key& key) {
    if ((*this)[index].time == key.time) {
        keys[static_cast<size_t>(index)] = key;
        return index;
    }
    RemoveKey(index);
    return AddKey(key);
}

void Curve::RemoveKey(int index) {
    (void)(*this)[index];
    keys.erase(keys.begin() + index);
}

std::shared_ptr<Curve> Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
    // Two keys at the same time would divide by 0.
    float slope = fromTime == toTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return std::make_shared<Curve>(
        std::vector<Key>{{.time = fromTime, .value = fromValue, .inTangent = slope, .outTangent = slope},
                         {.time = toTime, .value = toValue, .inTangent = slope, .outTangent = slope}});
}

std::shared_ptr<Curve> Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    // The tangents stay at their default 0, which makes both ends flat.
    return std::make_shared<Curve>(
        std::vector<Key>{{.time = fromTime, .value = fromValue}, {.time = toTime, .value = toValue}});
}

std::shared_ptr<Curve> Curve::Constant(float value) {
    return std::make_shared<Curve>(std::vector<Key>{{.value = value}});
}

}
