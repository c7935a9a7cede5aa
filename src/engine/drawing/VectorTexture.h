#pragma once

#include <map>
#include <string>

#include "engine/drawing/Texture.h"

namespace Engine {

/// The picture of a vector file. It has its own size in the units of a screen 540 x 960, and is painted anew for images
/// that show it larger or smaller.
class VectorTexture : public Texture {
public:
    /// Throws FormatError for a file that `PaintVectorFile` refuses.
    explicit VectorTexture(std::string file);

    Texture& SharpAt(float pixelsWide) override;
    /// Its sprite is as large on every screen, with however many pixels it was painted.
    Object* FindPart(std::string_view name, const Type& type) override;

private:
    std::string file;
    float scale;                                    // pixels for one unit of the file
    std::map<int, std::unique_ptr<Texture>> others; // by their step from the own size
};

}
