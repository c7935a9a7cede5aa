#pragma once

#include <limits>

#include "ui_toolkit/text/AtlasImage.h"

namespace Brenvik {

/// A label made of one image for each character. Images that aren't needed are deactivated. A character without a
/// sprite throws, and too few images are a line in the log.
class AbstractAtlasText : public Engine::Component {
public:
    bool differentAtlasSprites = false;                // digits take their materials from the atlas
    Engine::List<Engine::Ref<AtlasImage>> atlasImages; // left to right; those below it unless set

    void SetCharacterSprites(Engine::List<Engine::Ref<Engine::Sprite>> sprites);
    /// One character for each sprite, in UTF-8.
    void SetTextCharacters(std::string characters);

    void WhenCreated() override;

    static void Register();

protected:
    /// Shows what the label holds. What is set before the label was created waits until then.
    virtual void Draw() = 0;
    void DrawIfCreated();
    virtual void OnSpriteInfoChanged() {}

    bool HasGlyph(char32_t character) const { return characters.find(character) != characters.npos; }
    void Show(int image, char32_t character, bool throughAtlas = false);
    void Hide(int image);
    /// Writes a number so that it ends at the image `last`, and hides the images before it. A negative one is hidden.
    void ShowWhole(int64_t value, int last, bool grouped, bool throughAtlas, const char* tag);
    static void LogTooFewImages(const char* tag);

    static constexpr char32_t Separator = U'.'; // both of groups and of decimals

private:
    Engine::List<Engine::Ref<Engine::Sprite>> characterSprites;
    std::string textCharacters;
    std::u32string characters; // the same, one for each sprite
    bool isCreated = false;
};

class AtlasText : public AbstractAtlasText {
public:
    void SetText(std::string value);
    void SetChars(std::u32string_view value);

protected:
    void Draw() override;

private:
    friend class AbstractAtlasText;
    std::string text;
};

/// A whole number, at the right end of its images. Setting the same one again costs nothing.
class AtlasInt : public AbstractAtlasText {
public:
    bool useNumberGroupSeparator = false;

    void SetNumber(int value);
    void WhenCreated() override;

protected:
    void Draw() override;
    void OnSpriteInfoChanged() override { previousValue = None; }

private:
    friend class AbstractAtlasText;
    static constexpr int None = std::numeric_limits<int>::min();
    int previousValue = None;
};

/// A number that isn't negative, rounded to its decimals. Setting the same one again costs nothing.
class AtlasFloat : public AbstractAtlasText {
public:
    bool useNumberGroupSeparator = false;
    int decimalNumbers = 2;

    void SetNumber(float value);
    void WhenCreated() override;

protected:
    void Draw() override;
    void OnSpriteInfoChanged() override { previousValue = None; }

private:
    friend class AbstractAtlasText;
    static constexpr float None = std::numeric_limits<float>::lowest();
    float previousValue = None;
};

}
