// models [FOLDER]: writes the game's models as glTF files, into content/models unless told otherwise.
// models --clips [FOLDER]: writes all clips of the heroes and the raccoon into clips/, which takes longer.
// models --boss [FOLDER]: writes the bosses' things and the heroes' clips of the fight into boss/.
// models --islands [FOLDER]: writes the islands into builder/, and their templates and clips into ../builder/.
// models --events [FOLDER]: writes the meshes that live events download into ../phone/web/events.
// models --preview FILE.png [--view front|back|side|above] [--moments N] [--height UNITS] MODEL[#CLIP]...: shows them.

#include <cstring>
#include <filesystem>
#include <iostream>

#include "clips/Teamwork.h"
#include "figures/Boss.h"
#include "figures/Hero.h"
#include "figures/Outfit.h"
#include "figures/Raccoon.h"
#include "places/Daysailer.h"
#include "places/Island.h"
#include "places/Scenery.h"
#include "places/Viaduct.h"
#include "shapes/Preview.h"
#include "shapes/WebMeshFile.h"
#include "things/Boxes.h"
#include "things/Gadgets.h"
#include "things/Hazards.h"
#include "things/Pickups.h"
#include "things/Rides.h"
#include "things/Track.h"
#include "things/VideoBox.h"

using namespace Models;

// Writes each model to its own file, named after the model, and prints its size. The total is kept
// in bytes and divided once at the end, so the rounding down in the single lines does not add up.
static void WriteAll(const std::filesystem::path& folder) {
    size_t total = 0;
    const auto write = [&](const Model& model) {
        size_t triangles = 0;
        // The list holds three entries for each triangle.
        for (const Model::Part& part : model.parts) triangles += part.shape.triangles.size() / 3;
        const size_t size = WriteModel(model, folder / (model.name + ".glb"));
        std::cout << model.name << ": " << triangles << " triangles, " << model.skeleton.joints.size() << " joints, "
                  << size / 1024 << " KB\n";
        total += size;
    };
    for (const HeroLook& look : Heroes()) write(MakeHero(look));
    write(MakeRaccoon());
    // The far version is a file of its own, raccoon_far.glb, so it does not overwrite the near
    // one.
    write(MakeRaccoon(true));
    write(MakeRaccoonSail());
    write(MakeRaccoonThings());
    write(MakeHeroThings());
    for (const Model& model : Outfits()) write(model);
    for (const Model& model : TrackThings()) write(model);
    for (const Model& model : Pickups()) write(model);
    for (const Model& model : Hazards()) write(model);
    for (const Model& model : Rides()) write(model);
    for (const Model& model : TeamworkClips()) write(model);
    for (const Model& model : Gadgets()) write(model);
    for (const Model& model : VideoThings()) write(model);
    for (const Model& model : Boxes()) write(model);
    for (const Model& model : HubThings()) write(model);
    write(Lanes());
    // Each palette gives a portal and its own set of track pieces, in addition to the sets without
    // a palette above. A new world has to be added here and, for its scenery, to the list below.
    for (const WorldPalette* world : {&SaffronBay, &Frost, &Heather, &Kiln, &Willow}) {
        write(MakePortal(*world));
        for (const Model& model : TrackThings(*world)) write(model);
    }
    // A list of functions, called one by one; they need the same signature to stand in one list.
    for (const auto scenery : {SaffronScenery, FrostScenery, HeatherScenery, KilnScenery, WillowScenery})
        for (const Model& model : scenery()) write(model);
    std::cout << total / 1024 << " KB in all\n";
}

// Writes skeletons and clips without any mesh, for animations that are loaded apart from the
// models.
static void WriteClips(const std::filesystem::path& folder) {
    // Takes the model by value because it empties the parts before writing.
    const auto write = [&](Model model) {
        model.parts.clear();
        const size_t size = WriteModel(model, folder / "clips" / (model.name + ".glb"));
        std::cout << model.name << ": " << model.clips.size() << " clips, " << size / 1024 << " KB\n";
    };
    for (const HeroLook& look : Heroes()) write(MakeHero(look, AllHeroClips));
    for (const HeroLook& look : Heroes()) {
        Model riding = MakeHero(look, RidingClips);
        // The slash makes a subfolder: a model named `x` goes to clips/riding/x.glb, next to the
        // full set in clips/x.glb.
        riding.name = "riding/" + riding.name;
        write(std::move(riding));
        Model friendly = MakeHero(look, IslandClips);
        friendly.name = "friends/" + friendly.name;
        write(std::move(friendly));
    }
    // `far` has to be false here, since MakeRaccoon makes no clips for the far version and the
    // file would hold none.
    write(MakeRaccoon(false, AllRaccoonClips));
}

static void WriteBoss(const std::filesystem::path& folder) {
    std::vector<Model> models = BossThings();
    for (const HeroLook& look : Heroes()) {
        models.push_back(MakeHero(look, HeroFightClips));
        // Heroes keep just skeleton and clips, while the bosses' things above keep their meshes.
        models.back().parts.clear();
    }
    // The writing happens inside the printed expression, so without this output no file would be
    // written.
    for (const Model& model : models)
        std::cout << model.name << ": " << WriteModel(model, folder / "boss" / (model.name + ".glb")) / 1024 << " KB\n";
}

static void WriteEvents(const std::filesystem::path& folder) {
    // Goes up one level from the models: content/models leads to content/phone/web/events. The
    // folder must be absolute, because a bare name such as `models` has an empty parent.
    WriteWebMesh(FestivalLeaf(), folder.parent_path() / "phone/web/events/leaf/token.mesh");
}

// Returns 0 when done, 1 when the work throws and 2 for an option it does not know.
int main(int count, char** arguments) {
    std::string folder = "content/models";
    Preview preview;
    bool clips = false;
    bool boss = false;
    bool events = false;
    bool islands = false;
    for (int i = 1; i < count; ++i) {
        const std::string_view option = arguments[i];
        // An option that needs a value but comes last fails its own test, falls through to the
        // check for a leading dash and ends in the usage text.
        const bool hasValue = i + 1 < count;
        if (option == "--clips")
            clips = true;
        else if (option == "--boss")
            boss = true;
        else if (option == "--events")
            events = true;
        else if (option == "--islands")
            islands = true;
        else if (option == "--preview" && hasValue)
            preview.file = std::filesystem::absolute(arguments[++i]);
        else if (option == "--view" && hasValue)
            preview.view = arguments[++i];
        else if (option == "--moments" && hasValue)
            preview.moments = std::max(2, std::atoi(arguments[++i]));
        else if (option == "--height" && hasValue)
            preview.height = std::max(0.1f, static_cast<float>(std::atof(arguments[++i])));
        else if (option.starts_with("-")) {
            std::cerr << "models [--clips|--boss|--events|--islands] [FOLDER]\nmodels --preview FILE.png [--view "
                         "front|back|side|above] "
                         "[--moments N] "
                         "[--height UNITS] MODEL[#CLIP]...\n";
            return 2;
        } else if (preview.file.empty())
            folder = option;
        else
            preview.what.emplace_back(option);
    }
    try {
        // One job per run: with several flags the first in this chain wins, and a preview is drawn
        // when none of them is set.
        if (clips)
            WriteClips(std::filesystem::absolute(folder));
        else if (boss)
            WriteBoss(std::filesystem::absolute(folder));
        else if (islands)
            WriteIslands(std::filesystem::absolute(folder).parent_path());
        else if (events)
            WriteEvents(std::filesystem::absolute(folder));
        else if (preview.file.empty())
            WriteAll(std::filesystem::absolute(folder));
        else
            DrawPreview(preview, std::filesystem::absolute(folder));
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
