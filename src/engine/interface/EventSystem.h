#pragma once

#include "engine/input/Input.h"
#include "engine/interface/Pointer.h"
#include "engine/objects/List.h"

namespace Engine {

class Graphic;
class Rectangle;

/// Turns touches and the mouse into pointer events. Switching it off drops every pointer.
class EventSystem : public Component {
public:
    ~EventSystem() override;

    static EventSystem* Current(); // the one enabled last, or made current
    void MakeCurrent();

    int dragThreshold = 10; // pixels
    bool IsOverObject(int pointer = PointerEvent::Mouse) const;
    SceneObject* Selected() const { return selected; }
    void Select(SceneObject* object);
    /// What a pointer at this pixel would meet, nearest first.
    std::vector<SceneObject*> ObjectsAt(Vector2 pixel) const;

    static bool RectangleContains(const Rectangle& rectangle, Vector2 pixel, const Camera* camera);
    /// A pixel in the space of a rectangle; none where the camera doesn't see its plane.
    static std::optional<Vector2> PixelToRectangle(const Rectangle& rectangle, Vector2 pixel, const Camera* camera);

    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Step 1 of the frame.
    static void Process();

private:
    struct Pointer {
        PointerEvent event;
        List<Ref<SceneObject>> inside; // who was told that it came in: the innermost first
        Ref<SceneObject> lastClicked;
        double clickedAt = -1;
        bool isDown = false;
    };
    Pointer& Get(int number) { return pointers[static_cast<size_t>(number + 1)]; }
    void ReadInput();
    void Move(Pointer& pointer, Vector2 position);
    void Press(Pointer& pointer);
    void Drag(Pointer& pointer);
    bool TakeOver(Pointer& pointer);
    void Release(Pointer& pointer, bool cancelled);
    void Enter(Pointer& pointer, SceneObject* under);
    void Drop(Pointer& pointer);
    static Graphic* Topmost(Vector2 pixel);

    Ref<SceneObject> selected;
    std::array<Pointer, Input::MostFingers + 1> pointers; // the mouse, then fingers
};

}
