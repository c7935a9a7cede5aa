#pragma once

#include <functional>

#include "engine/registry/Type.h"

namespace Engine {

/// Visits every reference that registered values hold, also inside records, lists and authored calls. The visitor may
/// change it. Properties that aren't stored are read, and written back when they changed.
using ReferenceVisitor = std::function<void(AnyRef&)>;
void EachReference(const ValueType& type, void* at, const ReferenceVisitor& visit);
void EachReference(const Type& type, void* record, const ReferenceVisitor& visit);

/// Whether values of this type can hold references at all.
bool HoldsReferences(const ValueType& type);

}
