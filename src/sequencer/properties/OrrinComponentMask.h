#pragma once

#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

/// Which components a property animates in Set mode; the target keeps the others.
struct OrrinApplyValues {
    bool first = true, second = true, third = true, fourth = true;
    bool operator[](int component) const { return component == 0 ? first : component == 1 ? second : component == 2 ? third : fourth; }
};

/// `animated`, with the components that aren't applied as `current()` has them.
template <class T, class F>
T KeepComponents(T animated, const OrrinApplyValues& apply, F&& current);

/// A property of several components.
template <class Property, class T, int Count>
class OrrinComponentMask : public Property {
public:
    static constexpr int c_ValueCount = Count;
    OrrinApplyValues applyValues;

protected:
    T ProcessValueComponents(const T& value, Engine::Object* target) override;
};

}
