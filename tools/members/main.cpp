// members [WORD]: lists what content may use, class by class; with a word only the types whose names contain it, or
// that have a member so named. Behind a member stands its value where content gives none, behind a class who uses it.

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>

#include <fmt/format.h>

#include "app/Register.h"
#include "engine/registry/Registry.h"
#include "engine/values/Text.h"

using namespace Engine;

using Files = std::vector<std::pair<std::string, std::string>>; // path and text

// Reads every .json file below the folder, at whatever depth. A missing folder gives an empty
// list, and the listing then simply names no users.
static Files ReadPack(const std::filesystem::path& folder) {
    Files files;
    if (!std::filesystem::is_directory(folder)) return files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        std::stringstream text;
        text << std::ifstream(entry.path()).rdbuf();
        files.emplace_back(entry.path().string(), text.str());
    }
    // A directory is walked in no particular order. Sorting by path keeps the output the same from
    // run to run, and decides which files `UsersOf` names first.
    std::ranges::sort(files);
    return files;
}

/// "  in content/run/scene.json", and how many more.
static std::string UsersOf(const std::string& name, const Files& pack) {
    constexpr int Most = 3;
    // The quotes make it match a whole JSON string, so "Coin" is not found in "CoinMagnet". It is
    // a search of the text, not of its structure: a key or a value of that name counts alike, and
    // a file counts once however often it has it.
    const std::string quoted = '"' + name + '"';
    std::string users;
    int count = 0;
    for (const auto& [path, text] : pack) {
        if (text.find(quoted) == std::string::npos) continue;
        // Counting goes on after the names stop, so that five users give three paths and " and 2
        // more".
        if (++count <= Most) users += (count == 1 ? "  in " : ", ") + path;
    }
    return count > Most ? users + fmt::format(" and {} more", count - Most) : users;
}

/// " = 10", or nothing for what can't be said in a word.
static std::string ValueIn(const void* object, const Member& member) {
    // There is no object if the type can't be made, and a member that isn't stored has no place in
    // one to read from.
    if (!object || !member.IsStored()) return "";
    const void* at = member.In(object);
    switch (member.value->kind) {
    case Kind::Bool:
        return *static_cast<const bool*>(at) ? " = true" : " = false";
    case Kind::Int:
        return fmt::format(" = {}", *static_cast<const int*>(at));
    case Kind::Float:
        return fmt::format(" = {}", *static_cast<const float*>(at));
    case Kind::Enumeration: {
        // A number that no name stands for is left out rather than printed bare.
        const std::string* name = member.value->GetType()->NameOf(member.value->GetNumber(at));
        return name ? " = " + *name : "";
    }
    default:
        return "";
    }
}

// `fresh` is a newly made object of the member's type, or null, in which case the values are left
// out. Calls show their signature and never a value.
static void Print(const Member& member, const void* fresh) {
    std::cout << "    " << member.name;
    if (member.role == Member::Role::Call)
        std::cout << member.signature->Name();
    else
        std::cout << ": " << member.value->Name() << ValueIn(fresh, member);
    if (member.liveOnly) std::cout << "  (sequences only)";
    if (member.mustBeCalled) std::cout << "  (must be called)";
    // The first round writes the heading and the later ones a comma, so a member without uses
    // prints neither.
    for (size_t i = 0; i < member.uses.size(); ++i) std::cout << (i ? ", " : "  uses ") << member.uses[i];
    std::cout << "\n";
}

int main(int count, char** arguments) {
    const std::string word = count > 1 ? ToLower(arguments[1]) : "";
    // Both sides are in lower case, so case doesn't matter. Without an argument the word is empty,
    // which is found in every name, and everything is listed.
    auto fits = [&](const std::string& name) { return ToLower(name).find(word) != std::string::npos; };
    bool any = false;
    Brenvik::Velmora::RegisterGame();
    const Files pack = ReadPack("content");
    auto types = Registry::All();
    std::sort(types.begin(), types.end(), [](auto* a, auto* b) { return a->GetName() < b->GetName(); });
    for (const Type* type : types) {
        auto& members = type->Members();
        // If the type's own name fits, all its members are printed, otherwise only those that fit
        // themselves. The names of an enumeration's values are not searched, so they show only
        // along with a type that is listed anyway.
        const bool whole = fits(type->GetName());
        if (!whole && std::none_of(members.begin(), members.end(), [&](auto& member) { return fits(member.name); }))
            continue;
        any = true;
        std::cout << type->GetName() << (type->Base() ? " : " + type->Base()->GetName() : "")
                  << UsersOf(type->GetName(), pack) << "\n";
        if (type->IsEnumeration()) {
            for (size_t i = 0; i < type->Names().size(); ++i) std::cout << (i ? ", " : "    ") << type->Names()[i].name;
            std::cout << "\n";
        }
        // The values shown are read from this object, so they are what a new one has before
        // content sets anything.
        const void* fresh = type->CanMake() ? type->Make() : nullptr; // kept: the program ends soon
        for (const Member& member : members)
            if (whole || fits(member.name)) Print(member, fresh);
    }
    if (!any) std::cerr << "nothing is called like \"" << arguments[1] << "\"\n";
    // The exit code lets a script tell a search without a match from one that found something.
    return any ? 0 : 1;
}
