/*
 * Makes the kit known to the engine: the names of its colours, its default font, its classes and
 * its content checks. It holds no state; each class describes its own fields in its `Register`,
 * and this calls them in turn.
 */
#include "screens/kit/Register.h"

#include "engine/registry/FieldReader.h"
#include "engine/text/Font.h"
#include "screens/kit/Bar.h"
#include "screens/kit/KitCheck.h"
#include "screens/kit/Perforation.h"
#include "screens/kit/Piece.h"
#include "screens/kit/RowEntrance.h"
#include "screens/kit/StoryLine.h"
#include "screens/kit/Switch.h"

namespace Brenvik::Velmora {

void RegisterKit() {
    using namespace Palette;
    // Content refers to colours by these strings, so a changed name breaks the content that uses
    // it.
    const std::pair<const char*, Engine::Colour> colours[]{
        {"ink", Ink},     {"lightInk", LightInk}, {"muted", Muted}, {"paper", Paper},  {"sand", Sand},
        {"track", Track}, {"gold", Gold},         {"amber", Amber}, {"teal", Teal},    {"violet", Violet},
        {"pale", Pale},   {"sun", Sun},           {"onSun", OnSun}, {"danger", Danger}};
    for (const auto& [name, colour] : colours) Engine::FieldReader::NameColour(name, colour);
    Engine::Font::SetDefault("LeagueSpartan-Bold.otf");

    // A new class of the kit needs its call here before content can name it.
    Piece::Register();
    Bar::Register();
    Perforation::Register();
    Switch::Register();
    RowEntrance::Register();
    StoryLine::Register();
    AddKitChecks();
}

}
