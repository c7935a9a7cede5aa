#pragma once

#include "engine/interface/Graphic.h"

namespace Engine {

/// A sprite, or a plain rectangle without one.
class Image : public Graphic {
public:
    enum class Mode : int { Simple, Sliced /* the border keeps its size */, Tiled, Filled };
    enum class Fill : int { Horizontal, Vertical, Radial90, Radial180, Radial360 };

    Sprite* GetSprite() const { return sprite; }
    void SetSprite(Sprite* value);
    float GetFillAmount() const { return fillAmount; }
    void SetFillAmount(float value); // 0 to 1
    // After a change of these call `MarkVertices`.
    Mode mode = Mode::Simple;
    Fill fill = Fill::Horizontal;
    /// Where it begins. Horizontal: left, right. Vertical: bottom, top. Radial90: bottom left, top left, top right,
    /// bottom right. The others: bottom, left, top, right.
    int fillOrigin = 0;
    bool fillClockwise = true, keepAspect = false;
    float borderScale = 1;

    Vector2 NativeSize() const;

    Texture* GetTexture() const override;
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    friend void RegisterInterface();
    void AddSliced(InterfaceMesh& mesh, Rect place, Rect uv) const;
    void AddTiled(InterfaceMesh& mesh, Rect place, Rect uv) const;
    void AddFilled(InterfaceMesh& mesh, Rect place, Rect uv) const;
    void AddSector(InterfaceMesh& mesh, Rect place, Rect uv) const;
    Ref<Sprite> sprite;
    float fillAmount = 1;
};

}
