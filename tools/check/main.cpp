// check [FOLDER]: reads a whole content pack and lists every mistake in it.

#include <iostream>

#include "PhoneCheck.h"
#include "app/Register.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Registry.h"

int main(int count, char** arguments) {
    const std::string folder = count > 1 ? arguments[1] : "content";
    try {
        Brenvik::Velmora::RegisterGame();
        Engine::Registry::Close();
        // These lines are only printed and don't enter `mistakes`. A pack with nothing else to
        // report still ends with "no mistakes" and exit code 0.
        for (auto& missing : Engine::Registry::Missing())
            std::cout << "not registered, so content can't use it: " << missing << "\n";
        auto mistakes = Engine::ContentCheck::Run(folder);
        for (auto& mistake : FindPhoneMistakes(folder)) mistakes.push_back(std::move(mistake));
        for (auto& mistake : FindMissingStates(folder)) mistakes.push_back(std::move(mistake));
        for (auto& mistake : mistakes) std::cout << mistake << "\n";
        std::cout << folder << ": " << (mistakes.empty() ? "no" : std::to_string(mistakes.size()))
                  << (mistakes.size() == 1 ? " mistake\n" : " mistakes\n");
        // 0 is a pack without mistakes and 1 a pack with at least one. The handler below returns 2
        // when the check itself threw, so a script can tell a faulty pack from a check that didn't
        // finish.
        return mistakes.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 2;
    }
}
