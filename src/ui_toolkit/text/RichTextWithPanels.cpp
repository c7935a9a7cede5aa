/*
 * Turns placeholders into empty cells of rich text and lays panels and images over them.
 * MarkVertices parses the typed text into the displayed one and a list of inlays, BuildMesh reads
 * from the finished vertices where each cell lies, and PositionPanels moves the inlays there just
 * before the canvases draw. The steps share `inlays`, whose vertex indices hold only for the text
 * of the same parse.
 */
#include "ui_toolkit/text/RichTextWithPanels.h"

#include "core/logging/KvLog.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/RichText.h"
#include "ui_toolkit/RichTextHelper.h"
#include "ui_toolkit/text/AtlasImage.h"

namespace Brenvik {

using namespace Engine;

void RichTextWithPanels::SetText(std::string value) {
    unformatedText = std::move(value);
    MarkVertices();
    MarkLayout();
}

void RichTextWithPanels::GetSpriteInfo(int index, Vector2 offset) {
    const bool isKnown = index >= 0 && index < spritesInfo.Count();
    // An unknown index goes on with any scale, since the other overload logs it and changes
    // nothing.
    GetSpriteInfo(index, offset, isKnown ? spritesInfo[static_cast<size_t>(index)].scale : 1);
}

void RichTextWithPanels::GetSpriteInfo(int index, Vector2 offset, float scale) {
    if (index < 0 || index >= spritesInfo.Count()) return KvLog::ErrorT(Tag, "Setting sprite info index out of bounds");
    // The inlays hold copies of offset and scale, so a change shows only after the next parse.
    SpriteInfo& info = spritesInfo[static_cast<size_t>(index)];
    info.offset = offset;
    info.scale = scale;
}

void RichTextWithPanels::MarkVertices() {
    // The parser changes images and panels below this text, which can mark it again. Going on
    // would clear the inlays while they are being filled.
    if (isPupulatingText) return;
    Text::MarkVertices();
    inlays.clear();
    // Until it is active, as in a template or a copy in the making, its panels aren't its own to change.
    const bool parses = (parsePanels || parseImages) && GetObject().ActiveInTree();
    text = parses ? ParsePanelsInText(unformatedText) : unformatedText;
}

void RichTextWithPanels::WhenCreated() {
    // The cells are tags, which only rich text understands.
    rich = true;
    alignByGeometry = true;
}

void RichTextWithPanels::WhenDisabled() {
    Text::WhenDisabled();
    HideImagesFrom(0);
}

void RichTextWithPanels::HideImagesFrom(size_t first) {
    for (size_t i = first; i < imageComponents.size(); ++i)
        if (imageComponents[i]) imageComponents[i]->SetEnabled(false);
}

// From placeholders to cells

std::optional<RichTextWithPanels::Inlay> RichTextWithPanels::TakePanel(int number) const {
    if (!parsePanels || number < 0 || number >= panelsInfo.Count()) return std::nullopt;
    const PanelInfo& info = panelsInfo[static_cast<size_t>(number)];
    // The height is a divisor below, so a flat panel counts as none.
    if (!info.panel || info.panel->Size().y <= 0) return std::nullopt;
    return Inlay{info.panel, info.panel->Size().x / info.panel->Size().y, info.offset, info.scale};
}

std::optional<RichTextWithPanels::Inlay> RichTextWithPanels::TakeImage(int number) {
    if (!parseImages || number < 0 || number >= spritesInfo.Count()) return std::nullopt;
    if (usedImages >= imageComponents.size() || !imageComponents[usedImages]) return std::nullopt;
    const SpriteInfo& info = spritesInfo[static_cast<size_t>(number)];
    AtlasImage& image = *imageComponents[usedImages];
    image.SetSpriteAndMaterialWithSprite(info.sprite);
    // The image isn't counted as used yet, so the next placeholder may still take it.
    if (!image.GetSprite()) return std::nullopt;
    image.SetEnabled(true);
    ++usedImages;
    const Rect picture = image.GetSprite()->PixelRect();
    return Inlay{&image.GetRectangle(), picture.width / picture.height, info.offset, info.scale};
}

std::string RichTextWithPanels::ParsePanelsInText(const std::string& unparsed) {
    isPupulatingText = true;
    // Lowers the flag even if parsing throws; left up, it would make MarkVertices return early
    // from then on.
    struct Done {
        bool& flag;
        ~Done() { flag = false; }
    } done{isPupulatingText};

    // Only the rest is cut, since cutting would also change the blanks inside the cells' tags.
    std::u32string parsed, rest = ToCodePoints(unparsed);
    usedImages = 0;
    for (size_t open = rest.find(U'['); open != rest.npos;) {
        const bool isPanel = rest.compare(open, 2, U"[[") == 0;
        const std::u32string_view opening = isPanel ? U"[[" : U"[", closing = isPanel ? U"]]" : U"]";
        const size_t start = open + opening.size(), end = rest.find(closing, start);
        const auto number = end == rest.npos ? std::nullopt : ParseInt(FromCodePoints(rest.substr(start, end - start)));
        auto inlay = !number ? std::nullopt : isPanel ? TakePanel(*number) : TakeImage(*number);
        if (!inlay) {
            // A number without an inlay is skipped up to its closing bracket, so that an unknown
            // [[7]] isn't read as the image [7]. Anything else moves on by one bracket only: in
            // [[[0]] the second bracket opens a valid placeholder.
            open = rest.find(U'[', number ? end : open + 1);
            continue;
        }
        rest = RichTextHelper::FixUnformattedStringWithUnicodeCharacters(std::move(rest), opening, closing,
                                                                         static_cast<int>(start), static_cast<int>(end))
                   .text;
        parsed += rest.substr(0, open);
        rest.erase(0, open);
        // Each character has four vertices, and the cell's first character comes right after
        // `parsed`: with 8 characters there, its last corner is 4 * 8 + 3 = 35. This must be taken
        // before the tag is appended.
        inlay->vertex = 4 * parsed.size() + 3;
        parsed += ToCodePoints(Format(RichText::IconTemplateArg, inlay->place->Name(), inlay->ratio));
        inlays.push_back(*inlay);
        open = rest.find(U'[');
    }
    // Images that an earlier parse used and this one didn't are switched off.
    HideImagesFrom(usedImages);

    std::string shown = FromCodePoints(parsed + rest);
    if (inlays.empty()) return shown;
    const float height = RichTextHelper::FontSizeOf(*this, shown) - 0.5f;
    // Both sides grow by the same factor, so a panel keeps its ratio for the next parse. A height
    // of 19.5 and a ratio of 4 give 78 by 19.5, and half of each at scale 0.5.
    for (const Inlay& inlay : inlays) inlay.place->SetSize(Vector2(height * inlay.ratio, height) * inlay.scale);
    PositionPanelsBeforeDrawing();
    return shown;
}

// From cells to positions

void RichTextWithPanels::BuildMesh(InterfaceMesh& mesh) {
    Text::BuildMesh(mesh);
    for (Inlay& inlay : inlays) {
        // A cell that is gone from the mesh must not keep its old place; PositionPanels hides an
        // inlay without a position.
        inlay.position.reset();
        if (!inlay.place || inlay.vertex >= mesh.vertices.size()) continue;
        // The middle of the inlay: from a corner at (10, 0), a size of 78 by 19.5 without offset
        // gives (49, 9.75).
        inlay.position = Vector2(mesh.vertices[inlay.vertex].position) + inlay.place->Size() * (inlay.offset + 0.5f);
        // All four corners fall together, so the cell's own character draws nothing. The position
        // is read first, since this overwrites its corner.
        for (size_t i = inlay.vertex - 2; i <= inlay.vertex; ++i) mesh.vertices[i] = mesh.vertices[inlay.vertex - 3];
    }
    if (!inlays.empty()) PositionPanelsBeforeDrawing(); // the cells may have moved without a new text
}

void RichTextWithPanels::PositionPanelsBeforeDrawing() {
    Frame::OnCanvasesAboutToDraw().AddOnce(this, &RichTextWithPanels::PositionPanels);
}

void RichTextWithPanels::PositionPanels() {
    if (ActiveAndEnabled()) GetMesh(); // positions are those of the text as it is drawn now
    // Removed only after GetMesh, because building the mesh can register this again through
    // BuildMesh.
    Frame::OnCanvasesAboutToDraw().Remove(this, &RichTextWithPanels::PositionPanels);
    if (!ActiveAndEnabled()) return;
    for (const Inlay& inlay : inlays) {
        if (!inlay.place) continue;
        // The scale of the info is already part of the size, so here it is just shown or hidden.
        inlay.place->SetLocalScale(inlay.position ? One : Zero); // its cell may have been cut off
        if (!inlay.position) continue;
        // With both anchors on the text's pivot, the anchored position counts from the same origin
        // as the vertices.
        inlay.place->SetAnchorMin(GetRectangle().Pivot());
        inlay.place->SetAnchorMax(GetRectangle().Pivot());
        inlay.place->SetAnchoredPosition(*inlay.position);
    }
}

void RichTextWithPanels::Register() {
    RecordClass<PanelInfo>("RichTextPanelInfo")
        .Field("Panel", &PanelInfo::panel)
        .Field("Offset", &PanelInfo::offset)
        .Field("Scale", &PanelInfo::scale);
    RecordClass<SpriteInfo>("RichTextAtlasSpriteInfo")
        .Field("Sprite", &SpriteInfo::sprite)
        .Field("Offset", &SpriteInfo::offset)
        .Field("Scale", &SpriteInfo::scale);
    Class<RichTextWithPanels, Text>("RichTextWithPanels")
        .Field("PanelsInfo", &RichTextWithPanels::panelsInfo)
        .Field("SpritesInfo", &RichTextWithPanels::spritesInfo)
        .Field("ImageComponents", &RichTextWithPanels::imageComponents)
        .Field("ParsePanels", &RichTextWithPanels::parsePanels)
        .Field("ParseImages", &RichTextWithPanels::parseImages);
}

}
