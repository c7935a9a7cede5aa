#include "engine/base/Trace.h"
#include "engine/registry/Type.h"

namespace Engine {

const Type* ValueType::GetType() const { return FindType(*info); }

std::string ValueType::Name() const {
    switch (kind) {
    case Kind::Bool: return "bool";
    case Kind::Int: return "int";
    case Kind::UInt: return "uint";
    case Kind::Int64: return "int64";
    case Kind::UInt64: return "uint64";
    case Kind::Float: return "float";
    case Kind::Double: return "double";
    case Kind::Text: return "text";
    case Kind::Vector2: return "2-vector";
    case Kind::Vector3: return "3-vector";
    case Kind::Vector4: return "4-vector";
    case Kind::Rotation: return "rotation";
    case Kind::Colour: return "colour";
    case Kind::Rect: return "rect";
    case Kind::Curve: return "curve";
    case Kind::Gradient: return "gradient";
    case Kind::Value: return "value";
    case Kind::Call: return "authored call";
    case Kind::List: return "list of " + element->Name();
    case Kind::Optional: return "optional " + element->Name();
    case Kind::Enumeration:
    case Kind::Record:
    case Kind::SharedRecord:
    case Kind::Reference: break;
    }
    const Type* type = GetType();
    return type ? type->GetName() : ReadableName(*info);
}

Holder::Holder(const ValueType& type) : type(type) {
    at = type.size <= sizeof(small) ? small : ::operator new(type.size);
    type.construct(at);
}

Holder::~Holder() {
    type.destroy(at);
    if (at != small) ::operator delete(at);
}

}
