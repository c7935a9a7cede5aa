// members [WORD]: lists what content may use, class by class; with a word only the types whose names contain it.

#include <algorithm>
#include <iostream>

#include "../Register.h"
#include "engine/registry/Registry.h"

using namespace Engine;

static void Print(const Member& member) {
    std::cout << "    " << member.name;
    if (member.role == Member::Role::Call) std::cout << member.signature->Name();
    else std::cout << ": " << member.value->Name();
    if (member.liveOnly) std::cout << "  (sequences only)";
    if (member.mustBeCalled) std::cout << "  (must be called)";
    for (size_t i = 0; i < member.uses.size(); ++i) std::cout << (i ? ", " : "  uses ") << member.uses[i];
    std::cout << "\n";
}

int main(int count, char** arguments) {
    const std::string word = count > 1 ? arguments[1] : "";
    RegisterEverything();
    auto types = Registry::All();
    std::sort(types.begin(), types.end(), [](auto* a, auto* b) { return a->GetName() < b->GetName(); });
    for (const Type* type : types) {
        if (type->GetName().find(word) == std::string::npos) continue;
        std::cout << type->GetName() << (type->Base() ? " : " + type->Base()->GetName() : "") << "\n";
        if (type->IsEnumeration()) {
            for (size_t i = 0; i < type->Names().size(); ++i) std::cout << (i ? ", " : "    ") << type->Names()[i].name;
            std::cout << "\n";
        }
        for (const Member& member : type->Members()) Print(member);
    }
}
