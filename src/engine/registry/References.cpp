/*
 * Finds the references inside registered values and lets a visitor change them in place.
 * EachReference goes down through records, lists, optionals and calls as ToJson does, but only
 * into the fields that Type::ReferenceFields picked out beforehand by asking HoldsReferences about
 * their types. Stored fields are visited where they lie, while properties pass through a temporary
 * and their setter.
 */
#include "engine/registry/References.h"

#include "engine/content/AuthoredCall.h"

namespace Engine {
namespace {

void VisitValue(Value& value, const ReferenceVisitor& visit) {
    auto* held = std::get_if<Ref<Object>>(&value.Content());
    if (!held) return;
    Ref<Object> changed = *held;
    visit(changed);
    // The visitor works on a copy, and the value is assigned only if the reference now points
    // elsewhere.
    if (!changed.SamePlace(*held)) value = changed;
}

// A record may hold a list of its own kind: `above` are the types being looked through.
bool HoldsReferencesBelow(const ValueType& type, std::vector<const Type*>& above) {
    switch (type.kind) {
    case Kind::Reference:
    // Answered without looking inside, since the record may be of a derived type with fields that
    // the declared one lacks.
    case Kind::SharedRecord: // also of a type that isn't known yet
    case Kind::Value:
    case Kind::Call:
        return true;
    case Kind::List:
    case Kind::Optional:
        return HoldsReferencesBelow(*type.element, above);
    case Kind::Record:
        break;
    default:
        return false;
    }
    const Type* record = type.GetType();
    // A type that is already being looked through can add nothing new: the outer round goes
    // through its fields anyway. Without this a record with a list of its own kind would recurse
    // without end.
    if (!record || std::find(above.begin(), above.end(), record) != above.end()) return false;
    above.push_back(record);
    bool found = false;
    record->EachField([&](const Member& field) { found = found || HoldsReferencesBelow(*field.value, above); });
    // Taking the type off again keeps `above` a path, so the same type beside this one is looked
    // through again.
    above.pop_back();
    return found;
}

}

void EachReference(const ValueType& type, void* at, const ReferenceVisitor& visit) {
    switch (type.kind) {
    case Kind::Reference:
        return visit(*static_cast<AnyRef*>(at));
    case Kind::Value:
        return VisitValue(*static_cast<Value*>(at), visit);
    case Kind::Call:
        visit(static_cast<AuthoredCall*>(at)->target);
        return VisitValue(static_cast<AuthoredCall*>(at)->argument, visit);
    case Kind::Record:
        if (const Type* record = type.GetType()) EachReference(*record, at, visit);
        return;
    case Kind::SharedRecord:
        if (void* record = type.target(at))
            if (const Type* own = FindType(type.targetInfo(at))) EachReference(*own, record, visit);
        return;
    case Kind::List:
    case Kind::Optional:
        for (size_t i = 0, count = type.count(at); i < count; ++i) EachReference(*type.element, type.at(at, i), visit);
        return;
    default:
        return;
    }
}

const std::vector<const Member*>& Type::ReferenceFields() const {
    // Worked out at the first call and kept, so a field that is registered afterwards would not be
    // visited.
    if (referenceFields) return *referenceFields;
    std::vector<const Member*> found;
    EachField([&](const Member& field) {
        // A live-only property is left out, so its getter isn't run just to look for references.
        if ((field.IsStored() || !field.liveOnly) && HoldsReferences(*field.value)) found.push_back(&field);
    });
    return referenceFields.emplace(std::move(found));
}

void EachReference(const Type& type, void* record, const ReferenceVisitor& visit) {
    for (const Member* field : type.ReferenceFields()) {
        if (field->IsStored()) {
            EachReference(*field->value, field->In(record), visit);
            continue;
        }
        auto& object = *static_cast<Object*>(record);
        Holder value(*field->value);
        field->Read(object, value.Get());
        bool changed = false;
        EachReference(*field->value, value.Get(), [&](AnyRef& reference) {
            // The copy shows whether the visitor moved the reference. One change among many is
            // enough to write the whole property back; with none the setter isn't called, which
            // spares its side effects.
            const AnyRef before = reference;
            visit(reference);
            changed = changed || !reference.SamePlace(before);
        });
        if (changed) field->Write(object, value.Get());
    }
}

bool HoldsReferences(const ValueType& type) {
    std::vector<const Type*> above;
    return HoldsReferencesBelow(type, above);
}

}
