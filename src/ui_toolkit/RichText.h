#pragma once

#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// A text with pictures in its lines: "<0> 100" shows the first of its sprites before the number.
///
/// Each placeholder becomes an empty cell, and one of the image components is laid over it just before drawing.
class RichText : public Engine::Text {
public:
    static constexpr const char* Tag = "RichText";
    static constexpr std::string_view IconTemplateArg = "<quad name={0} width={1}/>";

    struct SpriteInfo {
        int spriteIndex = 0;       // in `sprites`
        Engine::Vector2 offset{0}; // parts of the image's width and height
        float scale = 1;
    };

    Engine::List<SpriteInfo> spritesInfo;                     // by the placeholder's number
    Engine::List<Engine::Ref<Engine::Image>> imageComponents; // in order of the placeholders
    Engine::List<Engine::Ref<Engine::Sprite>> sprites;
    bool parseImages = false;

    const std::string& GetText() const override { return unformatedText; }
    void SetText(std::string value) override;
    const std::string& DisplayedText() const { return text; }
    void SetImage(int index, Engine::Sprite* sprite);
    void SetSpriteInfo(int index, Engine::Vector2 offset);
    void SetSpriteInfo(int index, Engine::Vector2 offset, float scale);

    void MarkVertices() override;
    void BuildMesh(Engine::InterfaceMesh& mesh) override;
    void WhenCreated() override { rich = true; }
    void WhenDisabled() override;

    static void Register();

private:
    struct Placed {
        int vertex; // the lower left corner of the cell
        SpriteInfo info;
    };
    std::string ParseImagesInText(const std::string& unparsed);
    void PositionIconsBeforeDrawing();
    void PositionIcons();

    std::string unformatedText;
    Engine::List<Placed> imagesVertexIndicesAndSpriteInfo;
    Engine::List<Engine::Vector2> positions;
    bool isPupulatingText = false; // the parser lays out the text
};

}
