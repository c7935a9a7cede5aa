/*
 * Applies two colours to the interface parts that content has assigned to a component, and
 * registers these components with their fields and the SetColors call. The three differ in the
 * kind of parts they hold, but all pass the colours on directly and store none, so a part assigned
 * later keeps its own colour until the next call.
 */
#include "core/helpers/ColorPairModuleHelpers.h"

#include "engine/registry/Class.h"

namespace Brenvik {

// Either list may be empty; its colour then goes unused.
void ImageColorPairModuleHelper::SetColors(Engine::Colour foreground, Engine::Colour background) {
    for (auto& image : foregroundImages) image->SetColour(foreground);
    for (auto& image : backgroundImages) image->SetColour(background);
}

void ImageOutlineColorPairModuleHelper::SetColors(Engine::Colour imageColor, Engine::Colour outlineColor) {
    for (auto& image : rawImages) image->SetColour(imageColor);
    for (auto& outline : outlines) outline->SetColour(outlineColor);
}

// Needs both references filled, as there is one text and one outline here instead of lists.
void TextColorPairModuleHelper::SetColors(Engine::Colour textColor, Engine::Colour outlineColor) {
    text->SetColour(textColor);
    outline->SetColour(outlineColor);
}

void RegisterColorPairModuleHelpers() {
    using Engine::Class, Engine::Component;
    // The strings are the names that content uses, so they have to stay the same even when a C++
    // member is renamed.
    Class<ImageColorPairModuleHelper, Component>("ImageColorPairModuleHelper")
        .Field("ForegroundImages", &ImageColorPairModuleHelper::foregroundImages)
        .Field("BackgroundImages", &ImageColorPairModuleHelper::backgroundImages)
        .Call("SetColors", &ImageColorPairModuleHelper::SetColors);
    Class<ImageOutlineColorPairModuleHelper, Component>("ImageOutlineColorPairModuleHelper")
        .Field("RawImages", &ImageOutlineColorPairModuleHelper::rawImages)
        .Field("Outlines", &ImageOutlineColorPairModuleHelper::outlines)
        .Call("SetColors", &ImageOutlineColorPairModuleHelper::SetColors);
    Class<TextColorPairModuleHelper, Component>("TextColorPairModuleHelper")
        .Field("Text", &TextColorPairModuleHelper::text)
        .Field("Outline", &TextColorPairModuleHelper::outline)
        .Call("SetColors", &TextColorPairModuleHelper::SetColors);
}

}
