// sounds [--music] [FOLDER]: makes the game's sounds, or its music, which takes a minute. Writes them into
// content/sounds unless told otherwise, and prints what it measures.

#include <iostream>
#include <string_view>

#include "Instruments.h"
#include "Library.h"

int main(int count, char** arguments) {
    try {
        const bool music = count > 1 && std::string_view(arguments[1]) == "--music";
        const int last = music ? 2 : 1;
        const std::filesystem::path folder = count > last ? arguments[last] : "content/sounds";
        if (!std::filesystem::is_directory(folder))
            throw std::runtime_error(folder.string() + ": there is no such folder");
        Library library(folder);
        SeedChance(1);
        if (music) {
            AddMusic(library);
        } else {
            AddInterfaceSounds(library);
            AddRunSounds(library);
            AddVoices(library);
            AddAmbiences(library);
        }
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
