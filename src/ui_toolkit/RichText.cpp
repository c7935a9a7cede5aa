#include "ui_toolkit/RichText.h"

#include "core/logging/KvLog.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/RichTextHelper.h"

namespace Brenvik {

using namespace Engine;

void RichText::SetText(std::string value) {
    unformatedText = std::move(value);
    MarkVertices();
    MarkLayout();
}

void RichText::SetImage(int index, Sprite* sprite) {
    sprites[static_cast<size_t>(index)] = sprite;
    MarkVertices();
}

void RichText::SetSpriteInfo(int index, Vector2 offset) {
    const bool isKnown = index >= 0 && index < spritesInfo.Count();
    SetSpriteInfo(index, offset, isKnown ? spritesInfo[static_cast<size_t>(index)].scale : 1);
}

void RichText::SetSpriteInfo(int index, Vector2 offset, float scale) {
    if (index < 0 || index >= spritesInfo.Count()) return KvLog::ErrorT(Tag, "Setting sprite info index out of bounds");
    SpriteInfo& info = spritesInfo[static_cast<size_t>(index)];
    info.offset = offset;
    info.scale = scale;
}

void RichText::MarkVertices() {
    if (isPupulatingText) return;
    Text::MarkVertices();
    if (!parseImages)
        text = unformatedText;
    else if (!GetObject().IsTemplate())
        text = ParseImagesInText(unformatedText);
}

void RichText::WhenDisabled() {
    Text::WhenDisabled();
    for (auto& image : imageComponents)
        if (image) image->SetEnabled(false);
}

// From placeholders to cells

std::string RichText::ParseImagesInText(const std::string& unparsed) {
    imagesVertexIndicesAndSpriteInfo.clear();
    isPupulatingText = true;
    struct Done {
        bool& flag;
        ~Done() { flag = false; }
    } done{isPupulatingText};

    std::u32string parsed = ToCodePoints(unparsed);
    size_t used = 0;
    for (size_t from = 0; used < imageComponents.size();) {
        const size_t open = parsed.find(U'<', from), close = open == parsed.npos ? open : parsed.find(U'>', open + 1);
        if (close == parsed.npos) break;
        const auto number = ParseInt(FromCodePoints(std::u32string_view(parsed).substr(open + 1, close - open - 1)));
        if (!number || *number < 0 || *number >= spritesInfo.Count()) break;
        const SpriteInfo info = spritesInfo[static_cast<size_t>(*number)];
        Sprite& sprite = *sprites[static_cast<size_t>(info.spriteIndex)];
        Image* image = imageComponents[used];
        if (!image) break;
        image->SetSprite(&sprite);

        imagesVertexIndicesAndSpriteInfo.push_back({static_cast<int>(4 * open + 3), info});
        const float height = RichTextHelper::FontSizeOf(*this, FromCodePoints(parsed)) - 0.5f;
        const Rect picture = sprite.PixelRect();
        const float ratio = picture.width / picture.height;
        const int start = static_cast<int>(open) + 1, end = static_cast<int>(close);
        parsed =
            RichTextHelper::FixUnformattedStringWithUnicodeCharacters(std::move(parsed), U"<", U">", start, end).text;
        const std::u32string cell = ToCodePoints(Format(IconTemplateArg, sprite.Name(), ratio));
        parsed.insert(open, cell);
        from = open + cell.size();

        image->GetRectangle().SetSize(Vector2(height * ratio, height) * info.scale);
        image->GetRectangle().SetLocalScale(One);
        image->SetEnabled(true);
        ++used;
    }
    if (used > 0) PositionIconsBeforeDrawing();
    for (size_t i = used; i < imageComponents.size(); ++i)
        if (imageComponents[i]) imageComponents[i]->SetEnabled(false);
    return FromCodePoints(parsed);
}

// From cells to positions

void RichText::BuildMesh(InterfaceMesh& mesh) {
    Text::BuildMesh(mesh);
    if (!parseImages) return;
    positions.clear();
    for (size_t i = 0; i < imagesVertexIndicesAndSpriteInfo.size(); ++i) {
        const auto& [vertex, info] = imagesVertexIndicesAndSpriteInfo[i];
        Rectangle& place = imageComponents[i]->GetRectangle();
        const auto last = static_cast<size_t>(vertex);
        if (last >= mesh.vertices.size()) {
            place.SetLocalScale(Zero);
            continue;
        }
        const Vector2 corner(mesh.vertices[last].position), size = place.Size();
        positions.push_back(corner + size * 0.5f + info.offset * size);
        for (size_t k = last - 2; k <= last; ++k) mesh.vertices[k] = mesh.vertices[last - 3];
    }
    if (!positions.empty()) PositionIconsBeforeDrawing(); // the cells may have moved without a new text
}

void RichText::PositionIconsBeforeDrawing() { Frame::OnCanvasesAboutToDraw().AddOnce(this, &RichText::PositionIcons); }

void RichText::PositionIcons() {
    Frame::OnCanvasesAboutToDraw().Remove(this, &RichText::PositionIcons);
    if (!ActiveAndEnabled()) return;
    GetMesh(); // positions are those of the text as it is drawn now
    for (size_t i = 0; i < positions.size(); ++i) {
        Rectangle& place = imageComponents[i]->GetRectangle();
        place.SetAnchorMin(GetRectangle().Pivot());
        place.SetAnchorMax(GetRectangle().Pivot());
        place.SetAnchoredPosition(positions[i]);
    }
}

void RichText::Register() {
    RecordClass<SpriteInfo>("RichTextSpriteInfo")
        .Field("SpriteIndex", &SpriteInfo::spriteIndex)
        .Field("Offset", &SpriteInfo::offset)
        .Field("Scale", &SpriteInfo::scale);
    Class<RichText, Text>("RichText")
        .Field("SpritesInfo", &RichText::spritesInfo)
        .Field("ImageComponents", &RichText::imageComponents)
        .Field("Sprites", &RichText::sprites)
        .Field("ParseImages", &RichText::parseImages);
}

}
