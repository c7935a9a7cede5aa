// models [FOLDER]: writes the game's models as glTF files, into content/models unless told otherwise.

#include <filesystem>
#include <iostream>

#include "Hero.h"
#include "Raccoon.h"
#include "Scenery.h"
#include "Track.h"

using namespace Models;

int main(int count, char** arguments) {
    const std::filesystem::path folder = std::filesystem::absolute(count > 1 ? arguments[1] : "content/models");
    size_t total = 0;
    const auto write = [&](const Model& model) {
        size_t triangles = 0;
        for (const Model::Part& part : model.parts) triangles += part.shape.triangles.size() / 3;
        const size_t size = WriteModel(model, folder / (model.name + ".glb"));
        std::cout << model.name << ": " << triangles << " triangles, " << model.skeleton.joints.size() << " joints, " << size / 1024 << " KB\n";
        total += size;
    };
    for (const HeroLook& look : Heroes()) write(MakeHero(look));
    write(MakeRaccoon());
    write(MakeRaccoonSail());
    for (const Model& model : TrackThings()) write(model);
    for (const WorldPalette* world : {&SaffronBay, &Frost}) {
        write(MakePortal(*world));
        for (const Model& model : TrackThings(*world)) write(model);
        for (const Model& model : Scenery(*world)) write(model);
    }
    std::cout << total / 1024 << " KB in all\n";
}
