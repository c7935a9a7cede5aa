#include "engine/base/Log.h"
#include "engine/objects/Asset.h"
#include "engine/objects/Copying.h"
#include "engine/objects/SceneCalls.h"
#include "engine/registry/References.h"
#include "engine/registry/Registry.h"

namespace Engine {

/// How the fields of a type are copied, worked out once: runs of plain bytes, references to be turned to the copy, and
/// the few fields that need more.
struct CopyPlan {
    struct Bytes {
        size_t offset, size;
    };
    struct Value {
        const Member* field;
        bool references;
    };
    std::vector<Bytes> bytes;
    std::vector<size_t> references;
    std::vector<Value> values;
    std::vector<const Member*> properties; // that aren't stored

    explicit CopyPlan(const Type& type);
    void Copy(const void* from, void* to) const;

    static const CopyPlan& Of(const Type& type) {
        if (!type.copyPlan) type.copyPlan = std::make_shared<const CopyPlan>(type);
        return *type.copyPlan;
    }
};

CopyPlan::CopyPlan(const Type& type) {
    const Type *component = FindType(typeid(Component)), *transform = FindType(typeid(Transform));
    type.EachField([&](const Member& field) {
        // A tree's shape has the values of these two classes already.
        if (field.liveOnly || field.owner == component || field.owner == transform) return;
        const ValueType& value = *field.value;
        if (!field.IsStored()) {
            properties.push_back(&field);
        } else if (value.plain && (value.kind == Kind::Reference || !HoldsReferences(value))) {
            if (value.kind == Kind::Reference) references.push_back(field.offset);
            const bool goesOn = !bytes.empty() && bytes.back().offset + bytes.back().size == field.offset;
            if (goesOn)
                bytes.back().size += value.size;
            else
                bytes.push_back({field.offset, value.size});
        } else {
            values.push_back({&field, HoldsReferences(value)});
        }
    });
}

/// Gives the copy records of its own where it shares the original's.
static void OwnSharedRecords(const ValueType& type, void* at) {
    if (type.kind == Kind::SharedRecord) {
        const void* original = type.target(at);
        const Type* own = original ? FindType(type.targetInfo(at)) : nullptr;
        if (!own || !own->CanMake()) return;
        void* copy = own->Make();
        own->EachField([&](const Member& field) {
            field.value->assign(field.In(copy), field.In(original));
            OwnSharedRecords(*field.value, field.In(copy));
        });
        type.share(at, copy); // lets go of the original
    } else if (type.kind == Kind::Record) {
        if (const Type* record = type.GetType())
            record->EachField([&](const Member& field) { OwnSharedRecords(*field.value, field.In(at)); });
    } else if (type.element && HoldsReferences(*type.element)) {
        for (size_t i = 0, count = type.count(at); i < count; ++i) OwnSharedRecords(*type.element, type.at(at, i));
    }
}

static void OwnCurves(const ValueType& type, void* at) {
    if (type.kind == Kind::Curve) {
        auto& curve = *static_cast<std::shared_ptr<Curve>*>(at);
        if (curve) curve = std::make_shared<Curve>(*curve);
    } else if (type.kind == Kind::Gradient) {
        auto& gradient = *static_cast<std::shared_ptr<Gradient>*>(at);
        if (gradient) gradient = std::make_shared<Gradient>(*gradient);
    } else if (type.element) {
        for (size_t i = 0, count = type.count(at); i < count; ++i) OwnCurves(*type.element, type.at(at, i));
    }
}

static void TurnToCopy(AnyRef& reference) { reference.TurnToCopy(); }

static void Finish(const Member& field, bool references, void* at) {
    if (references) {
        OwnSharedRecords(*field.value, at);
        EachReference(*field.value, at, TurnToCopy);
    }
    if (field.ownCopy) OwnCurves(*field.value, at);
}

void CopyPlan::Copy(const void* from, void* to) const {
    auto* source = static_cast<const char*>(from);
    auto* target = static_cast<char*>(to);
    for (auto [offset, size] : bytes) std::memcpy(target + offset, source + offset, size);
    for (size_t offset : references) reinterpret_cast<AnyRef*>(target + offset)->TurnToCopy();
    for (auto [field, hasReferences] : values) {
        field->value->assign(field->In(to), field->In(from));
        Finish(*field, hasReferences, field->In(to));
    }
    for (const Member* property : properties) {
        Holder value(*property->value);
        property->Read(*static_cast<const Object*>(from), value.Get());
        Finish(*property, HoldsReferences(*property->value), value.Get());
        property->Write(*static_cast<Object*>(to), value.Get());
    }
}

using CopiedPairs = SceneCalls::CopiedPairs;

/// While it lives, references to the originals can be turned to their copies.
class CopyMarks {
public:
    explicit CopyMarks(const CopiedPairs& pairs) : pairs(pairs) {
        for (auto& [original, copy] : pairs) AnyRef::MarkCopy(*original, copy);
    }
    ~CopyMarks() {
        for (auto& [original, copy] : pairs) AnyRef::MarkCopy(*original, nullptr);
    }

private:
    const CopiedPairs& pairs;
};

SceneObject& CopyLoose(const SceneObject& original) {
    static CopiedPairs spare; // keeps its memory; a copy made by a setter below gets a new one
    CopiedPairs pairs = std::exchange(spare, {});
    pairs.clear();
    std::unique_ptr<SceneObject> copy(&SceneCalls::CopyShape(original, pairs));
    {
        CopyMarks marks(pairs);
        for (auto& [from, to] : pairs) CopyPlan::Of(from->GetType()).Copy(from, to);
    }
    spare = std::move(pairs);
    return *copy.release();
}

/// By index, since a component may add others.
static void TellContentLoaded(SceneObject& object) {
    for (size_t i = 0; i < object.Components().size(); ++i) {
        Ref<Component> component = object.Components()[i].get();
        try {
            component->WhenContentLoaded();
        } catch (...) {
            Log::CurrentException(DescribeCallback("WhenContentLoaded", component));
        }
    }
    Transform& transform = object.GetTransform();
    for (int i = 0; i < transform.ChildCount(); ++i) TellContentLoaded(transform.Child(i).GetObject());
}

SceneObject& Instantiate(const SceneObject& original, Transform* parent, Keep keep) {
    SceneObject& copy = CopyLoose(original);
    TellContentLoaded(copy);
    if (const Transform& from = original.GetTransform(); keep == Keep::WorldPlace && from.Parent()) {
        Transform& place = copy.GetTransform();
        place.SetLocalPosition(from.Position());
        place.SetLocalRotation(from.WorldRotation());
        place.SetLocalScale(from.WorldScale());
    }
    SceneCalls::Enter(copy, parent, keep);
    return copy;
}

SceneObject& Instantiate(const SceneObject& original, Vector3 position, Rotation rotation, Transform* parent) {
    SceneObject& copy = CopyLoose(original);
    TellContentLoaded(copy);
    copy.GetTransform().SetLocalPosition(position);
    copy.GetTransform().SetLocalRotation(rotation);
    SceneCalls::Enter(copy, parent, Keep::WorldPlace);
    return copy;
}

Object& InstantiateObject(const Object& original) {
    if (auto* object = dynamic_cast<const SceneObject*>(&original)) return Instantiate(*object);
    if (auto* component = dynamic_cast<const Component*>(&original)) return Instantiate(*component);
    const Type& type = original.GetType();
    if (type.Info() != typeid(original)) throw InvalidOperationError("an unregistered object can't be copied");
    std::unique_ptr<Object> copy(static_cast<Object*>(type.Make()));
    CopyPlan::Of(type).Copy(&original, copy.get());
    if (auto* asset = dynamic_cast<Asset*>(copy.get())) asset->WhenLoaded();
    return *copy.release();
}

}
