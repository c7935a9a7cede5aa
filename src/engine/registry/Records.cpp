/*
 * Turns registered values into JSON and back. The two main ToJson functions call each other: the
 * one for a Type goes through its stored fields, and the one for a ValueType switches on the kind
 * and returns to the first for records. The way back is a lenient FieldReader whose Mistake does
 * nothing, so values that don't fit are passed over silently. Each shape written here must
 * therefore stay one that FieldReader accepts, or the value is lost without a word.
 */
#include "engine/registry/Records.h"

#include "engine/content/Content.h"
#include "engine/maths/Maths.h"
#include "engine/registry/FieldReader.h"

namespace Engine {
namespace {

// The numbers must lie in a row in memory, since callers pass the address of the first member of a
// vector or colour.
Json NumbersToJson(const float* numbers, int count) {
    Json array = Json::Array();
    for (int i = 0; i < count; ++i) array.Add(numbers[i]);
    return array;
}

// A key becomes four numbers, or seven when it is weighted, two of the lengths that
// FieldReader::ReadCurve tells apart. Weights of an unweighted key aren't kept.
Json CurveToJson(const Curve& curve) {
    Json keys = Json::Array();
    for (auto& key : curve.Keys()) {
        Json made = Json::Array({key.time, key.value, key.inTangent, key.outTangent});
        if (key.weighting != Curve::Weighting::None)
            made.Add(key.inWeight).Add(key.outWeight).Add(static_cast<int>(key.weighting));
        keys.Add(made);
    }
    return keys;
}

// The colours carry their alpha too, but as "alphas" is present the reader takes the alpha keys
// from there alone.
Json GradientToJson(const Gradient& gradient) {
    Json colours = Json::Array(), alphas = Json::Array();
    for (auto& key : gradient.ColourKeys()) colours.Add(Json::Array({key.time, NumbersToJson(&key.colour.r, 4)}));
    for (auto& key : gradient.AlphaKeys()) alphas.Add(Json::Array({key.time, key.alpha}));
    return Json::Object({{"colours", colours}, {"alphas", alphas}, {"fixed", gradient.mode == Gradient::Mode::Fixed}});
}

/// Takes what it can: saved records outlive the classes that wrote them.
class RecordReader : public FieldReader {
public:
    RecordReader() : FieldReader(false) {}

protected:
    void ReadReference(const Json& json, const ValueType& type, AnyRef& at) override {
        const std::string path = json.AsText();
        // An empty path is what ToJson writes for a reference without an asset, so it becomes an
        // empty reference and nothing is loaded.
        at = path.empty() ? AnyRef() : AnyRef(Content::LoadObject(path, type.GetType()));
    }
};

}

Json ToJson(const ValueType& type, const void* value) {
    // The tag argument lets T be deduced, so that calls needn't spell out the template operator.
    // The cast is unchecked: the kind must match the memory.
    auto as = [&]<class T>(std::type_identity<T>) -> const T& { return *static_cast<const T*>(value); };
    switch (type.kind) {
    case Kind::Bool:
        return as(std::type_identity<bool>());
    case Kind::Int:
        return as(std::type_identity<int32_t>());
    case Kind::UInt:
        return as(std::type_identity<uint32_t>());
    case Kind::Int64:
        return as(std::type_identity<int64_t>());
    case Kind::UInt64:
        return as(std::type_identity<uint64_t>());
    case Kind::Float:
        return as(std::type_identity<float>());
    case Kind::Double:
        return as(std::type_identity<double>());
    case Kind::Text:
        return as(std::type_identity<std::string>());
    case Kind::Vector2:
        return NumbersToJson(static_cast<const float*>(value), 2);
    case Kind::Vector3:
        return NumbersToJson(static_cast<const float*>(value), 3);
    case Kind::Vector4:
    case Kind::Rotation: // x, y, z, w in memory too
    case Kind::Colour:
    case Kind::Rect:
        return NumbersToJson(static_cast<const float*>(value), 4);
    case Kind::Curve: {
        auto& curve = as(std::type_identity<std::shared_ptr<Curve>>());
        return curve ? CurveToJson(*curve) : Json(nullptr);
    }
    case Kind::Gradient: {
        auto& gradient = as(std::type_identity<std::shared_ptr<Gradient>>());
        return gradient ? GradientToJson(*gradient) : Json(nullptr);
    }
    case Kind::Enumeration:
        // Combined flags are one number here. They come back even if no name stands for the sum,
        // because the lenient reader doesn't ask for one.
        return type.GetNumber(value);
    case Kind::Record: {
        const Type* record = type.GetType();
        if (!record) throw InvalidOperationError(type.Name() + " isn't registered");
        return ToJson(*record, value);
    }
    case Kind::SharedRecord: {
        const void* record = type.target(value);
        if (!record) return nullptr;
        // The type of the record itself decides which fields are written, so those of a derived
        // type aren't lost.
        const Type* own = FindType(type.targetInfo(value));
        if (!own) throw InvalidOperationError(type.Name() + " isn't registered");
        Json made = ToJson(*own, record);
        // The name is needed only where the record isn't of the declared type; without it
        // FieldReader::ReadType falls back to that one.
        if (own != type.GetType()) made.Set("type", own->GetName());
        return made;
    }
    case Kind::Reference: {
        // An empty reference and a target that is no asset both fail the cast, are written as ""
        // and read back as empty.
        auto* asset = dynamic_cast<Asset*>(static_cast<const AnyRef*>(value)->Target());
        return asset ? Json(asset->Path()) : Json("");
    }
    case Kind::AssetPath:
        return static_cast<const AnyAssetReference*>(value)->path;
    case Kind::List: {
        Json items = Json::Array();
        for (size_t i = 0, count = type.count(value); i < count; ++i)
            items.Add(ToJson(*type.element, type.at(const_cast<void*>(value), i)));
        return items;
    }
    case Kind::Optional:
        return type.count(value) ? ToJson(*type.element, type.at(const_cast<void*>(value), 0)) : Json(nullptr);
    // These kinds have no saved form, so one stored field of such a kind makes saving the whole
    // record throw.
    case Kind::Value:
    case Kind::Call:
        break;
    }
    throw InvalidOperationError("a " + type.Name() + " can't be saved");
}

Json ToJson(const Type& type, const void* record) {
    Json json = Json::Object();
    type.EachField([&](const Member& field) {
        // Properties without storage are left out, as they have no memory in the record to read
        // from.
        if (field.IsStored()) json.Set(field.name, ToJson(*field.value, field.In(record)));
    });
    return json;
}

// Each call has a reader of its own, so no place is carried over from one to the next.
void FromJson(const Json& json, const ValueType& type, void* value) { RecordReader().Read(json, type, value); }
void FromJson(const Json& json, const Type& type, void* record) { RecordReader().ReadFields(json, type, record); }

}
