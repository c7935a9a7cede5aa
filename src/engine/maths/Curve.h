#pragma once

#include <memory>
#include <vector>

namespace Engine {

/// Cubic pieces between keys, the end values outside them, 0 without keys. A key's weights, each a part of the way to
/// the neighbour, count only on the sides its weighting names. A side with an infinite tangent is a step.
/// A curve is an object: all who share it see a changed key. Copies are made on purpose.
class Curve {
public:
    enum class Weighting : int { None, In, Out, Both };
    struct Key {
        float time = 0, value = 0;
        float inTangent = 0, outTangent = 0;
        float inWeight = 1.0f / 3, outWeight = 1.0f / 3;
        Weighting weighting = Weighting::None;
        friend bool operator==(const Key&, const Key&) = default;
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys); // sorts them by time

    /// Takes constant time while the times asked for move on steadily.
    float Evaluate(float time) const;

    const std::vector<Key>& Keys() const { return keys; }
    int Length() const { return static_cast<int>(keys.size()); }
    const Key& operator[](int index) const;
    /// Replaces a key and gives back its index, which changes when its time does.
    int MoveKey(int index, const Key& key);
    int AddKey(const Key& key); // gives its index, behind keys of the same time
    void RemoveKey(int index);

    static std::shared_ptr<Curve> Line(float fromTime, float fromValue, float toTime, float toValue);
    static std::shared_ptr<Curve> EaseInOut(float fromTime, float fromValue, float toTime, float toValue);
    static std::shared_ptr<Curve> Constant(float value);

    friend bool operator==(const Curve& a, const Curve& b) { return a.keys == b.keys; }

private:
    size_t PieceAt(float time) const;

    std::vector<Key> keys;
    mutable size_t lastPiece = 0; // where the last time asked for was
};

}
