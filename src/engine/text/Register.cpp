#include "engine/text/Register.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/text/TextLayout.h"

namespace Engine {

void RegisterText() {
    Enumeration<Alignment>("Alignment", {{"UpperLeft", Alignment::UpperLeft},
                                         {"UpperCentre", Alignment::UpperCentre},
                                         {"UpperRight", Alignment::UpperRight},
                                         {"MiddleLeft", Alignment::MiddleLeft},
                                         {"MiddleCentre", Alignment::MiddleCentre},
                                         {"MiddleRight", Alignment::MiddleRight},
                                         {"LowerLeft", Alignment::LowerLeft},
                                         {"LowerCentre", Alignment::LowerCentre},
                                         {"LowerRight", Alignment::LowerRight}});
    Enumeration<TextOverflow>("TextOverflow", {{"Wrap", TextOverflow::Wrap}, {"Overflow", TextOverflow::Overflow}});
    Enumeration<TextHeight>("TextHeight", {{"Truncate", TextHeight::Truncate}, {"Overflow", TextHeight::Overflow}});
    Class<Font, Asset>("Font");
    for (const char* ending : {"ttf", "otf"})
        Content::AddReader(ending, typeid(Font),
                           [](const Bytes& file, std::string_view path) { return Font::Read(file, path); });
}

}
