/*
 * Describes an animated property class to the registry with the fields that such classes share.
 * The description is returned so that a caller can chain fields of its own, as the shader globals
 * do with targetShaderProperty.
 */
#pragma once

#include "engine/registry/Class.h"
#include "sequencer/animation/OrrinAnimationDataBase.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

/// What all animated properties have in common.
template <class P> Engine::Class<P, OrrinAnimationPropertyComponentBase> RegisterAnimationProperty(const char* name) {
    Engine::Class<P, OrrinAnimationPropertyComponentBase> described(name);
    described.Field("propertyType", &P::propertyType)
        .Field("offset", &P::offset)
        .Field("multiplier", &P::multiplier)
        .Field("applyMultiplier", &P::applyMultiplier)
        .Field("applyOffset", &P::applyOffset)
        .Field("executeFunctionOnly", &P::executeFunctionOnly);
    // Settled at compile time: a class without an applyValues member skips this field instead of
    // failing to build.
    if constexpr (requires(P& property) { property.applyValues; }) described.Field("applyValues", &P::applyValues);
    return described;
}

}
