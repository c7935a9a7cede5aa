#pragma once

#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/maths/Curve.h"
#include "engine/maths/Gradient.h"
#include "engine/maths/Vectors.h"
#include "engine/objects/List.h"
#include "engine/objects/Ref.h"

namespace Engine {

class Type;

/// What a value is made of. Everything that walks fields (content, copying, JSON, debug panels) switches on this.
enum class Kind : uint8_t {
    Bool,
    Int,
    UInt,
    Int64,
    UInt64,
    Float,
    Double,
    Text,
    Vector2,
    Vector3,
    Vector4,
    Rotation,
    Colour,
    Rect,
    Curve,
    Gradient,     // shared_ptr: curves and gradients are objects that several fields may share
    Enumeration,  // `type` holds the names
    Record,       // nested by value, `type` holds its fields
    SharedRecord, // shared_ptr to a record of its own, which may be of a derived type
    Reference,    // Ref to an object, component or asset of `type`
    AssetPath,    // AssetReference to an asset of `type`, which is loaded when it is needed
    Value,        // one of any plain kind
    Call,         // an AuthoredCall
    List,
    Optional // of `element`
};

/// One table of operations for each type of value, whichever class it stands in.
struct ValueType {
    Kind kind;
    size_t size;
    void (*construct)(void* at);
    void (*destroy)(void* at);
    void (*assign)(void* to, const void* from);
    const std::type_info* info;                  // of the value; of a reference or shared record what it points to
    const ValueType* element = nullptr;          // of lists and optionals
    size_t (*count)(const void* list) = nullptr; // lists; for an optional 0 or 1
    void (*resize)(void* list, size_t count) = nullptr;
    void* (*at)(void* list, size_t index) = nullptr;
    // Of shared records: the whole one behind the pointer, or none; its own type; giving the pointer a new one to own.
    void* (*target)(const void* shared) = nullptr;
    const std::type_info& (*targetInfo)(const void* shared) = nullptr;
    void (*share)(void* shared, void* record) = nullptr;
    bool mayDerive = false; // the new record may be of a derived type
    bool plain = false;     // may be copied as bytes

    /// The registered type of enumerations, records and what references point to; none if nobody registered it.
    const Type* GetType() const;
    /// "float", "list of Season", "Shop"
    std::string Name() const;

    // Of enumerations, whatever their size.
    int64_t GetNumber(const void* at) const;
    void SetNumber(void* at, int64_t value) const;
};

/// The base of records that exist in several kinds and are held by shared_ptr.
/// Derive from it first and not virtually.
class SharedRecord {
public:
    virtual ~SharedRecord() = default;
};

class Value;
struct AuthoredCall;
template <class T> class AssetReference;

/// What all AssetReferences have in common.
struct AnyAssetReference {
    std::string path;
};

template <class T> constexpr const ValueType& ValueTypeOf();

const Type* FindType(const std::type_info& info);

namespace Detail {

template <class T> struct IsRef : std::false_type {};
template <class T> struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};
template <class T> struct IsAssetReference : std::false_type {};
template <class T> struct IsAssetReference<AssetReference<T>> : std::true_type {
    using Target = T;
};
template <class T> struct IsShared : std::false_type {};
template <class T> struct IsShared<std::shared_ptr<T>> : std::true_type {
    using Target = T;
};
template <class T> struct IsOptional : std::false_type {};
template <class T> struct IsOptional<std::optional<T>> : std::true_type {
    using Element = T;
};
template <class T> struct IsList : std::false_type {};
template <class T> struct IsList<std::vector<T>> : std::true_type {
    using Element = T;
};
template <class T> struct IsList<List<T>> : std::true_type {
    using Element = T;
};

template <class T> constexpr Kind KindOf() {
    if constexpr (std::is_same_v<T, bool>)
        return Kind::Bool;
    else if constexpr (std::is_enum_v<T>)
        return Kind::Enumeration;
    else if constexpr (std::is_same_v<T, float>)
        return Kind::Float;
    else if constexpr (std::is_same_v<T, double>)
        return Kind::Double;
    else if constexpr (std::is_integral_v<T> && sizeof(T) == 8)
        return std::is_signed_v<T> ? Kind::Int64 : Kind::UInt64;
    else if constexpr (std::is_integral_v<T> && sizeof(T) == 4)
        return std::is_signed_v<T> ? Kind::Int : Kind::UInt;
    else if constexpr (std::is_same_v<T, std::string>)
        return Kind::Text;
    else if constexpr (std::is_same_v<T, Vector2>)
        return Kind::Vector2;
    else if constexpr (std::is_same_v<T, Vector3>)
        return Kind::Vector3;
    else if constexpr (std::is_same_v<T, Vector4>)
        return Kind::Vector4;
    else if constexpr (std::is_same_v<T, Rotation>)
        return Kind::Rotation;
    else if constexpr (std::is_same_v<T, Colour>)
        return Kind::Colour;
    else if constexpr (std::is_same_v<T, Rect>)
        return Kind::Rect;
    else if constexpr (std::is_same_v<T, std::shared_ptr<Curve>>)
        return Kind::Curve;
    else if constexpr (std::is_same_v<T, std::shared_ptr<Gradient>>)
        return Kind::Gradient;
    else if constexpr (std::is_same_v<T, Value>)
        return Kind::Value;
    else if constexpr (std::is_same_v<T, AuthoredCall>)
        return Kind::Call;
    else if constexpr (IsShared<T>::value)
        return Kind::SharedRecord;
    else if constexpr (IsRef<T>::value)
        return Kind::Reference;
    else if constexpr (IsAssetReference<T>::value)
        return Kind::AssetPath;
    else if constexpr (IsList<T>::value)
        return Kind::List;
    else if constexpr (IsOptional<T>::value)
        return Kind::Optional;
    else {
        static_assert(std::is_class_v<T>, "no field can be of this type");
        return Kind::Record;
    }
}

template <class T> struct Table {
    static const ValueType type;
};

template <class T> constexpr ValueType MakeValueType() {
    ValueType result{
        .kind = KindOf<T>(),
        .size = sizeof(T),
        .construct = [](void* at) { new (at) T(); },
        .destroy = [](void* at) { static_cast<T*>(at)->~T(); },
        .assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
        .info = &typeid(T),
        .plain = std::is_trivially_copyable_v<T>,
    };
    if constexpr (IsRef<T>::value) result.info = &typeid(typename IsRef<T>::Target);
    if constexpr (IsAssetReference<T>::value) result.info = &typeid(typename IsAssetReference<T>::Target);
    if constexpr (KindOf<T>() == Kind::SharedRecord) {
        using Target = std::remove_const_t<typename IsShared<T>::Target>;
        result.info = &typeid(Target);
        result.mayDerive = std::has_virtual_destructor_v<Target>;
        result.target = [](const void* shared) -> void* {
            auto* record = const_cast<Target*>(static_cast<const T*>(shared)->get());
            if constexpr (std::is_polymorphic_v<Target>)
                return dynamic_cast<void*>(record);
            else
                return record;
        };
        result.targetInfo = [](const void* shared) -> const std::type_info& {
            return typeid(**static_cast<const T*>(shared));
        };
        result.share = [](void* shared, void* record) { static_cast<T*>(shared)->reset(static_cast<Target*>(record)); };
    }
    if constexpr (IsList<T>::value) {
        static_assert(!std::is_same_v<typename IsList<T>::Element, bool>, "use a list of enumerations or ints");
        result.element = &Table<typename IsList<T>::Element>::type;
        result.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
        result.resize = [](void* list, size_t count) { static_cast<T*>(list)->resize(count); };
        result.at = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
    }
    if constexpr (IsOptional<T>::value) {
        result.element = &Table<typename IsOptional<T>::Element>::type;
        result.count = [](const void* box) -> size_t { return static_cast<const T*>(box)->has_value(); };
        result.resize = [](void* box, size_t count) {
            if (count)
                static_cast<T*>(box)->emplace();
            else
                static_cast<T*>(box)->reset();
        };
        result.at = [](void* box, size_t) -> void* { return &**static_cast<T*>(box); };
    }
    return result;
}

template <class T> constinit const ValueType Table<T>::type = MakeValueType<T>(); // no code runs for it at the start

}

template <class T> constexpr const ValueType& ValueTypeOf() { return Detail::Table<T>::type; }

}
