/*
 * Declares three components that share the SetColors name and signature but no common base for it,
 * so each is registered on its own. In each, the first colour goes to the main parts and the
 * second to the background or outline.
 */
#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// Components that give a pair of colours to parts of a screen. Content places them and calls `SetColors`.
class ImageColorPairModuleHelper : public Engine::Component {
public:
    // The two lists are independent and needn't have the same length.
    Engine::List<Engine::Ref<Engine::Image>> foregroundImages, backgroundImages;
    void SetColors(Engine::Colour foreground, Engine::Colour background);
};

class ImageOutlineColorPairModuleHelper : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::RawImage>> rawImages;
    Engine::List<Engine::Ref<Engine::Outline>> outlines;
    void SetColors(Engine::Colour imageColor, Engine::Colour outlineColor);
};

class TextColorPairModuleHelper : public Engine::Component {
public:
    Engine::Ref<Engine::Text> text;
    Engine::Ref<Engine::Outline> outline;
    void SetColors(Engine::Colour textColor, Engine::Colour outlineColor);
};

// Registers all three classes in one call.
void RegisterColorPairModuleHelpers();

}
