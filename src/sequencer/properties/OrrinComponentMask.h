#pragma once

#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

/// Which components of a value a property animates in Set mode; the target keeps the others. In the order of the type:
/// r, g, b, a; x, y, z, w; x, y, width, height.
struct OrrinApplyValues {
    bool first = true, second = true, third = true, fourth = true;
};

/// `animated`, with the other components as `current` has them. When a rectangle keeps a near edge, its animated far
/// edge stays where it is.
template <class T> T KeepComponents(T animated, const T& current, const OrrinApplyValues& apply);

/// Gives a property of several components their flags.
template <class Property, class T> class OrrinComponentMask : public Property {
public:
    OrrinApplyValues applyValues;

protected:
    T ProcessValueComponents(const T& value, Engine::Object* target) override {
        const bool all = applyValues.first && applyValues.second && applyValues.third && applyValues.fourth;
        return all ? value : KeepComponents<T>(value, this->GetValue(target), applyValues);
    }
};

}
