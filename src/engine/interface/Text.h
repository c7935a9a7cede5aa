#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/layout/LayoutSource.h"
#include "engine/text/TextLayout.h"

namespace Engine {

/// After a change of its style call `MarkAll`.
class Text : public Graphic, public LayoutSource, public TextStyle {
public:
    virtual const std::string& GetText() const { return text; }
    virtual void SetText(std::string value);
    void SetFontSize(int value);
    float PixelsPerUnit() const;
    TextSettings SettingsFor(Vector2 area) const;
    float PreferredHeight() const { return PreferredSize(1); }
    const TextLayout& GetLayout() const { return layout; }

    float PreferredSize(int axis) const override; // the height is that for its present width

    Texture* GetTexture() const override;
    void MarkLayout() override;
    void BuildMesh(InterfaceMesh& mesh) override;

protected:
    friend void RegisterInterface();
    bool IsOutdated() const override;
    std::string text; // as shown

private:
    TextLayout layout;
    uint64_t scaledAt = 0;
    // Remembered, since groups ask often.
    mutable float preferredWidth = -1, preferredHeight = -1, heightFor = -1;
};

}
