#pragma once

#include <typeindex>

#include "sequencer/animation/OrrinValueInterpolator.h"

namespace Pentaro::Orrin {

/// Finds the arithmetic of a type of value. All fourteen are there from the start.
class OrrinInterpolatorOverseer {
public:
    template <class T> static void RegisterInterpolator(OrrinValueInterpolatorBase<T>* interpolator) {
        Set(typeid(T), interpolator);
    }
    /// Throws KeyNotFoundError for a type that has none.
    template <class T> static OrrinValueInterpolatorBase<T>* GetInterpolator() {
        return static_cast<OrrinValueInterpolatorBase<T>*>(Get(typeid(T)));
    }

private:
    static void Set(std::type_index type, void* interpolator);
    static void* Get(std::type_index type);
};

}
