// sounds [FOLDER]: makes the game's music and sounds, writes them into content/sounds, and prints what it measures.

#include <iostream>

#include "Instruments.h"
#include "Library.h"

int main(int count, char** arguments) {
    try {
        const std::filesystem::path folder = count > 1 ? arguments[1] : "content/sounds";
        if (!std::filesystem::is_directory(folder))
            throw std::runtime_error(folder.string() + ": there is no such folder");
        Library library(folder);
        SeedChance(1);
        AddInterfaceSounds(library);
        AddRunSounds(library);
        AddVoices(library);
        AddAmbiences(library);
        AddMusic(library);
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
