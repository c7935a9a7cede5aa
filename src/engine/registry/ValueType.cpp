/*
 * Names value types, reads and writes enumerations of any width as 64-bit numbers, and gives a
 * Holder storage for a value whose type is known only at run time. All of it works from the size,
 * kind and operations in the ValueType table.
 */
#include "engine/base/Trace.h"
#include "engine/registry/Type.h"

namespace Engine {

const Type* ValueType::GetType() const { return FindType(*info); }

std::string ValueType::Name() const {
    switch (kind) {
    case Kind::Bool:
        return "bool";
    case Kind::Int:
        return "int";
    case Kind::UInt:
        return "uint";
    case Kind::Int64:
        return "int64";
    case Kind::UInt64:
        return "uint64";
    case Kind::Float:
        return "float";
    case Kind::Double:
        return "double";
    case Kind::Text:
        return "text";
    case Kind::Vector2:
        return "2-vector";
    case Kind::Vector3:
        return "3-vector";
    case Kind::Vector4:
        return "4-vector";
    case Kind::Rotation:
        return "rotation";
    case Kind::Colour:
        return "colour";
    case Kind::Rect:
        return "rect";
    case Kind::Curve:
        return "curve";
    case Kind::Gradient:
        return "gradient";
    case Kind::Value:
        return "value";
    case Kind::Call:
        return "authored call";
    case Kind::List:
        // Recurses, so nested types read as "list of optional int".
        return "list of " + element->Name();
    case Kind::Optional:
        return "optional " + element->Name();
    case Kind::Enumeration:
    case Kind::Record:
    case Kind::SharedRecord:
    case Kind::Reference:
    case Kind::AssetPath:
        break;
    }
    // For a reference, info is that of its target, so one to a Shop is named like the Shop itself.
    const Type* type = GetType();
    return type ? type->GetName() : ReadableName(*info);
}

// One and two bytes are read as unsigned, wider ones as signed: a byte 0xFF gives 255, four of
// them give -1.
int64_t ValueType::GetNumber(const void* at) const {
    switch (size) {
    case 1:
        return *static_cast<const uint8_t*>(at);
    case 2:
        return *static_cast<const uint16_t*>(at);
    case 4:
        return *static_cast<const int32_t*>(at);
    default:
        return *static_cast<const int64_t*>(at);
    }
}

// Keeps the low `size` bytes: 258 written to one byte becomes 2.
void ValueType::SetNumber(void* at, int64_t value) const { std::memcpy(at, &value, size); } // little-endian

// Values up to 64 bytes live inside the holder, larger ones on the heap. The type is kept by
// reference and must outlive the holder.
Holder::Holder(const ValueType& type) : type(type) {
    at = type.size <= sizeof(small) ? small : ::operator new(type.size);
    type.construct(at);
}

Holder::~Holder() {
    type.destroy(at);
    if (at != small) ::operator delete(at);
}

}
