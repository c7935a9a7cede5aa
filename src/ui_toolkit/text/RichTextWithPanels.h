#pragma once

#include "engine/interface/Text.h"
#include "engine/objects/List.h"

namespace Brenvik {

class AtlasImage;

/// A text with parts of the screen in its lines: "Collect [[0]] to win" shows the first of its panels between the
/// words, and "[0]" the first of its atlas sprites. Panels and images are children of the text.
///
/// Each placeholder becomes an empty cell as high as the font. One that names nothing stays as it was typed.
class RichTextWithPanels : public Engine::Text {
public:
    static constexpr const char* Tag = "RichText";

    struct PanelInfo {
        Engine::Ref<Engine::Rectangle> panel;
        Engine::Vector2 offset{0}; // parts of the panel's width and height
        float scale = 1;
    };
    struct SpriteInfo {
        Engine::Ref<Engine::Sprite> sprite; // one of the images' atlas
        Engine::Vector2 offset{0};
        float scale = 1;
    };

    Engine::List<PanelInfo> panelsInfo;                    // by the placeholder's number
    Engine::List<SpriteInfo> spritesInfo;                  // by the placeholder's number
    Engine::List<Engine::Ref<AtlasImage>> imageComponents; // in order of the placeholders
    bool parsePanels = false, parseImages = false;

    const std::string& GetText() const override { return unformatedText; }
    void SetText(std::string value) override;
    const std::string& DisplayedText() const { return text; }
    /// These set the entry, whatever their name says. An index outside the list is logged.
    void GetSpriteInfo(int index, Engine::Vector2 offset);
    void GetSpriteInfo(int index, Engine::Vector2 offset, float scale);

    void MarkVertices() override;
    void BuildMesh(Engine::InterfaceMesh& mesh) override;
    void WhenCreated() override;
    void WhenDisabled() override;

    static void Register();

private:
    /// What lies over one cell.
    struct Inlay {
        Engine::Ref<Engine::Rectangle> place;
        float ratio; // width over height
        Engine::Vector2 offset;
        float scale;
        size_t vertex = 0; // the lower left corner of the cell
        std::optional<Engine::Vector2> position = {};
    };
    std::string ParsePanelsInText(const std::string& unparsed);
    std::optional<Inlay> TakePanel(int number) const;
    std::optional<Inlay> TakeImage(int number);
    void HideImagesFrom(size_t first);
    void PositionPanelsBeforeDrawing();
    void PositionPanels();

    std::string unformatedText;
    std::vector<Inlay> inlays;
    size_t usedImages = 0;
    bool isPupulatingText = false; // the parser is running
};

}
