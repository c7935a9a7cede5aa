// members [WORD]: lists what content may use, class by class; with a word only the types whose names contain it, or
// that have a member so named.

#include <algorithm>
#include <iostream>

#include "app/Register.h"
#include "engine/registry/Registry.h"
#include "engine/values/Text.h"

using namespace Engine;

static void Print(const Member& member) {
    std::cout << "    " << member.name;
    if (member.role == Member::Role::Call)
        std::cout << member.signature->Name();
    else
        std::cout << ": " << member.value->Name();
    if (member.liveOnly) std::cout << "  (sequences only)";
    if (member.mustBeCalled) std::cout << "  (must be called)";
    for (size_t i = 0; i < member.uses.size(); ++i) std::cout << (i ? ", " : "  uses ") << member.uses[i];
    std::cout << "\n";
}

int main(int count, char** arguments) {
    const std::string word = count > 1 ? ToLower(arguments[1]) : "";
    auto fits = [&](const std::string& name) { return ToLower(name).find(word) != std::string::npos; };
    bool any = false;
    Brenvik::Velmora::RegisterGame();
    auto types = Registry::All();
    std::sort(types.begin(), types.end(), [](auto* a, auto* b) { return a->GetName() < b->GetName(); });
    for (const Type* type : types) {
        auto& members = type->Members();
        const bool whole = fits(type->GetName());
        if (!whole && std::none_of(members.begin(), members.end(), [&](auto& member) { return fits(member.name); }))
            continue;
        any = true;
        std::cout << type->GetName() << (type->Base() ? " : " + type->Base()->GetName() : "") << "\n";
        if (type->IsEnumeration()) {
            for (size_t i = 0; i < type->Names().size(); ++i) std::cout << (i ? ", " : "    ") << type->Names()[i].name;
            std::cout << "\n";
        }
        for (const Member& member : members)
            if (whole || fits(member.name)) Print(member);
    }
    if (!any) std::cerr << "nothing is called like \"" << arguments[1] << "\"\n";
    return any ? 0 : 1;
}
