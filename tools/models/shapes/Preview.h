#pragma once

#include <string>
#include <vector>

namespace Models {

/// Draws models with the game's own shading into one picture: a row for each "kasimo#run", its moments side by side.
struct Preview {
    std::string file;              // PNG
    std::string view = "front";    // front, back, side, above: as the run shows it
    int moments = 8, cell = 240;   // pixels
    float height = 2.4f;           // units that fit into a cell
    std::vector<std::string> what; // models, with or without a clip
};
void DrawPreview(const Preview& preview, const std::string& folder);

}
