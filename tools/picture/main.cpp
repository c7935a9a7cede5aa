// picture [NAME] [OPTIONS]: shows a sample scene of content/samples, "kit" unless another is named. Its options are
// the game's.

#include <string>
#include <vector>

#include "app/VelmoraGame.h"
#include "engine/content/Content.h"
#include "engine/program/Program.h"

int main(int count, char** arguments) {
    std::vector<const char*> rest(arguments, arguments + count);
    std::string scene = "samples/kit";
    if (count > 1 && arguments[1][0] != '-') {
        scene = std::string("samples/") + arguments[1];
        rest.erase(rest.begin() + 1);
    }
    Engine::Game game = Brenvik::Velmora::VelmoraGame();
    game.start = [&] {
        const auto* sample = Engine::Content::Load<Engine::SceneObject>(scene);
        if (!sample) throw Engine::ArgumentError("there is no sample " + scene);
        Engine::Instantiate(*sample);
    };
    return Engine::RunProgram(static_cast<int>(rest.size()), rest.data(), game);
}
