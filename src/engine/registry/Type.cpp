/*
 * Builds the description of a class while it is being registered, and answers the lookups made on
 * it later. New members go through Add, which sets what they have in common, and AddField or
 * AddCall then fills in the rest. Derive links a type to its base, and the searches for members
 * follow that link upwards, so a class's own member hides an inherited one that matches equally.
 */
#include "engine/registry/Type.h"

#include "engine/registry/Class.h"

namespace Engine {

std::string Signature::Name() const {
    std::string name = "(";
    // The name is longer than one character once an argument stands after the bracket, so the
    // first gets no comma: "(", "(text", "(text, bool". No arguments give "()".
    for (const ValueType* argument : arguments) name += (name.size() > 1 ? ", " : "") + argument->Name();
    return name + ")";
}

std::string Member::FullName() const { return owner->GetName() + "." + name + (signature ? signature->Name() : ""); }

// A property with a setter but no getter is read from its stored place. Assigning needs a
// constructed value in `to`, not raw memory.
void Member::Read(const Object& object, void* to) const {
    if (getter)
        getter(*this, object, to);
    else
        value->assign(to, In(static_cast<const void*>(&object)));
}

void Member::Write(Object& object, const void* from) const {
    if (setter)
        setter(*this, object, from);
    else
        value->assign(In(static_cast<void*>(&object)), from);
}

// The reference points into a vector: adding another member to this type may move it, so finish
// with one before adding the next.
Member& Type::Add(const char* member, Member::Role role, const Keys& keys) {
    Member& added = members.emplace_back();
    added.name = member;
    added.role = role;
    added.owner = this;
    added.keys = keys.several;
    // A single key of 0 counts as no key.
    if (keys.one) added.keys.push_back(keys.one);
    return added;
}

Member& Type::AddField(const char* member, const ValueType& value, size_t offset, const Keys& keys) {
    Member& added = Add(member, Member::Role::Field, keys);
    added.value = &value;
    added.offset = offset;
    return added;
}

Member& Type::AddCall(const char* member, const Signature& signature, MemberPointer call, void (*typed)(),
                      Value (*boxed)(const Member&, Object&, std::span<const Value>), const Keys& keys) {
    Member& added = Add(member, Member::Role::Call, keys);
    added.signature = &signature;
    added.call = call;
    added.typedCall = typed;
    added.boxedCall = boxed;
    return added;
}

// Copies the base's ancestors as they are now, so the base must have its own chain first. With a
// base at depth 1 and two ancestors, this type gets depth 2 and stands at index 2, which is where
// Is looks for it.
void Type::Derive(const Type& from) {
    base = &from;
    depth = from.depth + 1;
    transformType = from.transformType;
    ancestors = from.ancestors;
    ancestors.push_back(this);
}

const Member* Type::FindField(std::string_view wanted) const {
    for (const Type* type = this; type; type = type->base)
        for (const Member& member : type->members)
            if (member.role != Member::Role::Call && member.name == wanted) return &member;
    return nullptr;
}

// A call of the right name that doesn't fit doesn't end the search; later overloads and those of
// ancestors still get their turn.
template <class F> static const Member* FindCallWhere(const Type* type, std::string_view wanted, F&& fits) {
    for (; type; type = type->Base())
        for (const Member& member : type->Members())
            if (member.role == Member::Role::Call && member.name == wanted && fits(member)) return &member;
    return nullptr;
}

const Member* Type::FindCall(std::string_view wanted, size_t arguments) const {
    return FindCallWhere(this, wanted, [&](auto& member) { return member.signature->arguments.size() == arguments; });
}

const Member* Type::FindCall(std::string_view wanted, std::span<const Value> values) const {
    auto fits = [](const Value& value, const ValueType* type) { return Fits(value, *type); };
    return FindCallWhere(this, wanted, [&](auto& member) {
        auto& arguments = member.signature->arguments;
        // Calls without a boxed form are passed over. Given both ends of both ranges, std::equal
        // also refuses a different number of arguments.
        return member.boxedCall && std::equal(values.begin(), values.end(), arguments.begin(), arguments.end(), fits);
    });
}

void* Type::Make() const {
    if (!make) throw InvalidOperationError("a " + name + " can't be made by name");
    void* made = make();
    // Set after the constructor has run, so the constructor can't rely on it.
    if (IsObject()) static_cast<Object*>(made)->type = this;
    return made;
}

// When two names share a value, the first registered one is returned.
const std::string* Type::NameOf(int64_t value) const {
    for (const Name& each : names)
        if (each.value == value) return &each.name;
    return nullptr;
}

std::optional<int64_t> Type::ValueOf(std::string_view wanted) const {
    for (const Name& each : names)
        if (each.name == wanted) return each.value;
    return std::nullopt;
}

// An unregistered enumeration, or a value without a name, comes out as digits: 7 gives "7".
std::string NameOf(const std::type_info& enumeration, int64_t value) {
    const Type* type = FindType(enumeration);
    const std::string* name = type ? type->NameOf(value) : nullptr;
    return name ? *name : std::to_string(value);
}

}
