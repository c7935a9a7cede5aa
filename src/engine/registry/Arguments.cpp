/*
 * Carries values between the registry's boxed Value and typed memory. Fits decides whether a boxed
 * value may stand for a type, ToValue boxes what lies at an address, and UnboxNumber asks Fits
 * before it writes a number to an address. Unbox in Class.h relies on the last for arithmetic and
 * enumeration parameters.
 */
#include "engine/registry/Class.h"

namespace Engine {

// Numbers may widen but not narrow: an int32_t fits a Double, while a double fits no Float and a
// float no Int. None fits every type, whatever its kind.
bool Fits(const Value& value, const ValueType& type) {
    // The arguments carry just their types; the fold is true if the value holds one of them.
    auto holds = [&]<class... T>(std::type_identity<T>...) {
        return (std::holds_alternative<T>(value.Content()) || ...);
    };
    constexpr std::type_identity<int32_t> whole;
    constexpr std::type_identity<int64_t> large;
    constexpr std::type_identity<float> single;
    constexpr std::type_identity<double> exact;
    if (value.IsNone()) return true;
    switch (type.kind) {
    case Kind::Value:
        return true;
    case Kind::Bool:
        return holds(std::type_identity<bool>());
    case Kind::Int:
    case Kind::UInt:
        return holds(whole);
    case Kind::Int64:
    case Kind::UInt64:
        return holds(whole, large);
    case Kind::Float:
        return holds(whole, single);
    case Kind::Double:
        return holds(whole, large, single, exact);
    case Kind::Text:
        return holds(std::type_identity<std::string>());
    case Kind::Curve:
        return holds(std::type_identity<std::shared_ptr<Curve>>());
    case Kind::Enumeration: {
        auto* named = std::get_if<Value::Enumeration>(&value.Content());
        // A named value must be of the very same enumeration; a bare int32_t passes without a
        // check that some name has it.
        return named ? *named->type == *type.info : holds(whole);
    }
    case Kind::Reference: {
        auto* object = value.As<Object>();
        const Type* wanted = type.GetType();
        // An enumeration or class that the registry can't find has no Type to compare with, so no
        // object fits it.
        return object && wanted && object->GetType().Is(*wanted);
    }
    default:
        return false;
    }
}

// The casts are unchecked: `at` must point to a live object of exactly the kind that `type`
// states. Kinds without a case give none.
Value ToValue(const ValueType& type, const void* at) {
    switch (type.kind) {
    case Kind::Bool:
        return *static_cast<const bool*>(at);
    case Kind::Int:
    case Kind::UInt:
        // Unsigned numbers are boxed as the signed ones with the same bits, 4294967295 as -1; Fits
        // expects int32_t for both kinds.
        return *static_cast<const int32_t*>(at);
    case Kind::Int64:
    case Kind::UInt64:
        return *static_cast<const int64_t*>(at);
    case Kind::Float:
        return *static_cast<const float*>(at);
    case Kind::Double:
        return *static_cast<const double*>(at);
    case Kind::Text:
        return *static_cast<const std::string*>(at);
    case Kind::Curve:
        return *static_cast<const std::shared_ptr<Curve>*>(at);
    case Kind::Enumeration:
        return Value::Enumeration{type.info, static_cast<int32_t>(type.GetNumber(at))};
    case Kind::Reference:
        return static_cast<const AnyRef*>(at)->Target();
    case Kind::Value:
        return *static_cast<const Value*>(at);
    default:
        return {};
    }
}

// A misfit throws before anything is written. None passes but matches neither branch below, so
// `to` keeps its content: the zero that Unbox put there.
void Detail::UnboxNumber(const Value& value, void* to, const ValueType& type) {
    if (!Fits(value, type)) throw InvalidCastError("the argument is no " + type.Name());
    std::visit(
        [&]<class H>(const H& held) {
            if constexpr (std::is_same_v<H, Value::Enumeration>) {
                type.SetNumber(to, held.value);
            } else if constexpr (std::is_arithmetic_v<H>) {
                switch (type.kind) {
                // A whole number beyond 2^24 may be rounded here: 16777217 becomes 16777216.
                case Kind::Float:
                    *static_cast<float*>(to) = static_cast<float>(held);
                    break;
                case Kind::Double:
                    *static_cast<double*>(to) = static_cast<double>(held);
                    break;
                default:
                    // Fits has already turned away fractions for the integer, bool and enumeration
                    // kinds, so this cast cuts nothing off for them.
                    type.SetNumber(to, static_cast<int64_t>(held));
                }
            }
        },
        value.Content());
}

}
