#pragma once

#include <map>

#include "engine/drawing/Texture.h"

namespace Engine {

/// A picture that stays packed in its file until it is drawn, and is then unpacked no larger than it is shown.
class FileTexture : public Texture {
public:
    using File = std::shared_ptr<const std::vector<uint8_t>>;

    /// Throws FormatError for a file that is no picture or too large. One that turns out to be damaged shows nothing.
    explicit FileTexture(File file);

    Texture& SharpAt(float pixelsWide) override;

private:
    std::vector<uint8_t> Unpack() const override;

    File file;
    std::map<int, std::unique_ptr<Texture>> smaller; // by how often they were halved
};

}
