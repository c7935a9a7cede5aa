/*
 * Finds the members that a class has marked for the debug panel and gives typed access to them on
 * one object. Of walks the registry's type records; the widgets then read, write or call through
 * the results. The conversions here let a slider treat int and float alike and a label show any
 * kind as text.
 */
#include "debug/panel/DebugMember.h"

#include "engine/registry/Value.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"

namespace Brenvik::Velmora {

using namespace Engine;

// T has to fit the member's kind; where several kinds are possible, the callers choose it by Is.
template <class T> static T ReadAs(const DebugMember& debugged) {
    T value{};
    debugged.member->Read(*debugged.object, &value);
    return value;
}

// Goes down to the base class before adding its own members, which puts inherited ones first. A
// member with two notes of the wanted kind is found twice, once with each note.
static void CollectDebugMembers(Object& object, const Type& type, DebugNote::As kind, std::vector<DebugMember>& found) {
    if (type.Base()) CollectDebugMembers(object, *type.Base(), kind, found);
    const bool wantsCalls = kind == DebugNote::As::Button || kind == DebugNote::As::Opening;
    for (const Member& member : type.Members()) {
        const bool isCall = member.role == Member::Role::Call;
        // Methods that take arguments are passed over, because Call has none to give.
        if (isCall != wantsCalls || (isCall && !member.signature->arguments.empty())) continue;
        for (const DebugNote& note : member.debug)
            if (note.as == kind) found.push_back({&object, &member, &note});
    }
}

std::vector<DebugMember> DebugMember::Of(Object& object, DebugNote::As kind) {
    std::vector<DebugMember> found;
    CollectDebugMembers(object, Type::Of(object), kind, found);
    return found;
}

bool DebugMember::Flag() const { return ReadAs<bool>(*this); }

void DebugMember::SetFlag(bool value) const { member->Write(*object, &value); }

float DebugMember::Number() const {
    return Is(Kind::Int) ? static_cast<float>(ReadAs<int>(*this)) : ReadAs<float>(*this);
}

// An int member must be written from an int, so 2.7 is stored as 2; a float member gets the value
// unchanged.
void DebugMember::SetNumber(float value) const {
    const int whole = ToInt(value);
    if (Is(Kind::Int))
        member->Write(*object, &whole);
    else
        member->Write(*object, &value);
}

std::string DebugMember::Text() const {
    if (Is(Kind::Text)) return ReadAs<std::string>(*this);
    if (Is(Kind::Bool)) return Flag() ? "True" : "False";
    if (Is(Kind::Int)) return std::to_string(ReadAs<int>(*this));
    if (Is(Kind::Int64)) return std::to_string(ReadAs<int64_t>(*this));
    if (Is(Kind::Float)) return Format("{0}", ReadAs<float>(*this));
    if (Is(Kind::Double)) return Format("{0}", ReadAs<double>(*this));
    if (Is(Kind::Reference)) {
        const auto target = ReadAs<Ref<Object>>(*this); // all references are laid out alike
        return target ? target->Name() : "null";
    }
    // Reached by kinds without a text form, such as structs. The member needs a value type here,
    // which Is merely tests for.
    return member->value->Name();
}

void DebugMember::Call() const { member->boxedCall(*member, *object, {}); }

}
