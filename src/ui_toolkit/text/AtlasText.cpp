/*
 * Draws text and numbers as rows of images, one image for each character. The setters store a
 * value and call Draw once the label is created; before that the value waits for WhenCreated. Draw
 * then decides what each image shows and passes it to Show or Hide, for whole numbers by way of
 * ShowWhole, which fills the row from its right end. A character finds its sprite by its position
 * among the code points of TextCharacters, so these and the sprites must keep the same order.
 */
#include "ui_toolkit/text/AtlasText.h"

#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "engine/values/Text.h"

namespace Brenvik {

using namespace Engine;

static constexpr const char* NoGroupSeparator = "Number Group (Thousands) Separator sprite doesn't exist";

void AbstractAtlasText::SetCharacterSprites(List<Ref<Sprite>> sprites) {
    characterSprites = std::move(sprites);
    OnSpriteInfoChanged();
}

void AbstractAtlasText::SetTextCharacters(std::string value) {
    textCharacters = std::move(value);
    characters = ToCodePoints(textCharacters);
    // Nothing is drawn again here. The number labels forget their number instead, so that setting
    // the same one afterwards isn't skipped as unchanged.
    OnSpriteInfoChanged();
}

void AbstractAtlasText::WhenCreated() {
    // The registry fills TextCharacters as a plain field, past SetTextCharacters, so the code
    // points have to be made here, before the first Draw looks for one.
    characters = ToCodePoints(textCharacters);
    if (atlasImages.empty())
        for (AtlasImage* image : GetObject().GetComponentsInChildren<AtlasImage>()) atlasImages.push_back(image);
    isCreated = true;
    Draw();
}

void AbstractAtlasText::DrawIfCreated() {
    if (isCreated) Draw();
}

void AbstractAtlasText::Show(int image, char32_t character, bool throughAtlas) {
    // The first match counts if a character is listed twice. One that isn't listed gives npos as
    // the index; HasGlyph tells beforehand.
    Sprite* glyph = characterSprites[characters.find(character)];
    AtlasImage& shown = *atlasImages[static_cast<size_t>(image)];
    shown.GetObject().SetActive(true);
    if (throughAtlas)
        shown.SetSpriteAndMaterialWithSprite(glyph);
    else
        shown.SetSprite(glyph);
}

void AbstractAtlasText::Hide(int image) { atlasImages[static_cast<size_t>(image)]->GetObject().SetActive(false); }

void AbstractAtlasText::ShowWhole(int64_t value, int last, bool grouped, bool throughAtlas, const char* tag) {
    for (int image = last; image >= 0; --image) {
        // Zero still shows one digit, at `last`; further left a value of zero means that the
        // digits are used up. This has to come before the separator's turn, or 123 would get a
        // separator in front.
        if (value < 0 || (value == 0 && image != last)) {
            // Images from a longer number drawn before are switched off here too.
            Hide(image);
        } else if (grouped && (last - image) % 4 == 3) {
            // Each fourth image from the right is a separator and uses up no digit: 1234 gives 4,
            // 3, 2, the separator and then 1.
            Show(image, Separator);
        } else {
            Show(image, U'0' + static_cast<char32_t>(value % 10), throughAtlas);
            value /= 10;
        }
    }
    // What is left are the leading digits: 1234 without groups in three images shows 234 and
    // leaves 1.
    if (value > 0) LogTooFewImages(tag);
}

void AbstractAtlasText::LogTooFewImages(const char* tag) {
    KvLog::ErrorT(tag, "Not enough AtlasImages for characters");
}

void AtlasText::SetText(std::string value) {
    text = std::move(value);
    DrawIfCreated();
}

void AtlasText::SetChars(std::u32string_view value) { SetText(FromCodePoints(value)); }

void AtlasText::Draw() {
    const std::u32string shown = ToCodePoints(text);
    for (int image = 0; image < atlasImages.Count(); ++image) {
        // Text fills the row from the left, unlike numbers, and what goes beyond the last image is
        // dropped.
        if (image < std::ssize(shown))
            Show(image, shown[static_cast<size_t>(image)]);
        else
            Hide(image);
    }
    if (shown.size() > atlasImages.size()) LogTooFewImages("AtlasText");
}

void AtlasInt::WhenCreated() {
    AbstractAtlasText::WhenCreated();
    Assert::State(!useNumberGroupSeparator || HasGlyph(Separator), NoGroupSeparator);
}

void AtlasInt::SetNumber(int value) {
    // The exchange stores the new number even when nothing is drawn yet, so WhenCreated finds it.
    if (std::exchange(previousValue, value) != value) DrawIfCreated();
}

void AtlasInt::Draw() {
    // No number was set, or the sprites have changed since; the images stay as they are.
    if (previousValue == None) return;
    ShowWhole(previousValue, atlasImages.Count() - 1, useNumberGroupSeparator, differentAtlasSprites, "AtlasInt");
}

void AtlasFloat::WhenCreated() {
    AbstractAtlasText::WhenCreated();
    Assert::State(HasGlyph(Separator),
                  useNumberGroupSeparator ? NoGroupSeparator : "Number Decimal Separator sprite doesn't exist");
}

void AtlasFloat::SetNumber(float value) {
    if (std::exchange(previousValue, value) != value) DrawIfCreated();
}

void AtlasFloat::Draw() {
    if (previousValue == None) return;
    int image = atlasImages.Count() - 1;
    // Decimals and separator need decimalNumbers + 1 images. With fewer, the index would fall
    // below 0 further down.
    if (image < decimalNumbers) return LogTooFewImages("AtlasFloat");
    // Rounded as a whole, so that decimals carry into the units.
    int64_t digits = ToInt64(std::nearbyint(static_cast<double>(previousValue) * std::pow(10.0, decimalNumbers)));
    // The negative value makes ShowWhole hide the whole row. The sign is tested after rounding, so
    // -0.004 with two decimals is a plain 0.
    if (digits < 0) return ShowWhole(digits, image, false, false, "AtlasFloat");
    // 1.999 with two decimals has become 200: two zeros go to the right end, and the 2 is left for
    // the whole part.
    for (int decimal = 0; decimal < decimalNumbers; ++decimal) {
        Show(image--, U'0' + static_cast<char32_t>(digits % 10));
        digits /= 10;
    }
    Show(image, Separator);
    // Groups are counted from the units, not from the end of the row, because `last` is now the
    // image left of the decimal separator.
    ShowWhole(digits, image - 1, useNumberGroupSeparator, false, "AtlasFloat");
}

void AbstractAtlasText::Register() {
    Class<AbstractAtlasText, Component>("AbstractAtlasText")
        .Field("DifferentAtlasSprites", &AbstractAtlasText::differentAtlasSprites)
        .Field("CharacterSprites", &AbstractAtlasText::characterSprites)
        .Field("TextCharacters", &AbstractAtlasText::textCharacters)
        .Field("AtlasImages", &AbstractAtlasText::atlasImages);
    Class<AtlasText, AbstractAtlasText>("AtlasText").Property("Text", &AtlasText::text, &AtlasText::SetText);
    Class<AtlasInt, AbstractAtlasText>("AtlasInt")
        .Field("UseNumberGroupSeparator", &AtlasInt::useNumberGroupSeparator)
        .Property("Number", &AtlasInt::previousValue, &AtlasInt::SetNumber);
    Class<AtlasFloat, AbstractAtlasText>("AtlasFloat")
        .Field("UseNumberGroupSeparator", &AtlasFloat::useNumberGroupSeparator)
        .Field("DecimalNumbers", &AtlasFloat::decimalNumbers)
        .Property("Number", &AtlasFloat::previousValue, &AtlasFloat::SetNumber);
    ContentCheck::Add(typeid(AbstractAtlasText), [](Object& object, ContentCheck& check) {
        const auto& label = static_cast<AbstractAtlasText&>(object);
        // Code points are counted, not bytes, since Show looks up sprites that way: an accented
        // letter of two bytes needs one sprite.
        if (ToCodePoints(label.textCharacters).size() != label.characterSprites.size())
            check.Mistake("an atlas label needs one of its CharacterSprites for each of its TextCharacters");
    });
}

}
