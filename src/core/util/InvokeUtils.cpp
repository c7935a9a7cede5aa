/*
 * Looks up and runs an operation through the registry, and gives a default Value when the registry
 * returns nothing.
 */
#include "core/util/InvokeUtils.h"

#include "engine/registry/Registry.h"

Engine::Value Brenvik::InvokeUtils::Invoke(Engine::Object& objectThis, std::string_view name,
                                           std::span<const Engine::Value> parameters) {
    return Engine::Registry::CallByName(objectThis, name, parameters).value_or(Engine::Value());
}
