/*
 * Turns the touches and mouse state of a frame into enter, exit, down, up, click, drag, wheel and
 * selection events for scene objects. Process hands the frame to the system enabled or made
 * current last. For each pointer, Move finds the topmost graphic and updates what it is inside of;
 * then Press, Drag and Release choose the receivers by walking up the parents. Handlers may
 * destroy objects or disable the system in between, so receivers are kept as Ref and looked at
 * again after calls.
 */
#include "engine/interface/EventSystem.h"

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Mask.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr double ClickPause = 0.3; // seconds between clicks that count as one series

/// In pixels. A finger that taps rolls a little, and a dense display notices.
float Roll() { return DeviceFacts::Get().dotsPerInch / 20; }

// The last one is current. When it goes, the one before it takes over.
std::vector<EventSystem*>& EnabledSystems() {
    static auto& systems = *new std::vector<EventSystem*>;
    return systems;
}

template <class T> bool Takes(const SceneObject& object) {
    for (auto& component : object.Components())
        if (component->ActiveAndEnabled() && dynamic_cast<const T*>(component.get())) return true;
    return false;
}

/// The nearest object upwards that takes such events.
template <class T> SceneObject* FindTaker(SceneObject* from) {
    for (Transform* at = from ? &from->GetTransform() : nullptr; at; at = at->Parent())
        if (Takes<T>(at->GetObject())) return &at->GetObject();
    return nullptr;
}

/// To every component of the object that takes it; an exception costs that call only.
template <class T, class E> void Send(Ref<SceneObject> object, void (T::*event)(E), std::type_identity_t<E> argument) {
    // The size and the Ref are read anew in each round, because a handler may add or remove
    // components or destroy the object.
    for (size_t i = 0; object && i < object->Components().size(); ++i) {
        Component* component = object->Components()[i].get();
        auto* taker = component->ActiveAndEnabled() ? dynamic_cast<T*>(component) : nullptr;
        if (taker) Guarded("pointer event", [&] { (taker->*event)(argument); });
    }
}
// Unlike Send, it also reaches components that are inactive or disabled, so that one switched off
// while selected still hears that it was deselected.
template <class T> void SendPlain(Ref<SceneObject> object, void (T::*event)()) {
    for (size_t i = 0; object && i < object->Components().size(); ++i)
        if (auto* taker = dynamic_cast<T*>(object->Components()[i].get()))
            Guarded("selection", [&] { (taker->*event)(); });
}

// The cheap tests come first. The point must lie in the rectangle and in the graphic's own shape,
// all fade groups must let it through, and it must lie inside each enabled mask further up.
bool IsHit(const Graphic& graphic, Vector2 pixel, const Camera* camera) {
    if (!graphic.takesTouches || !graphic.ActiveAndEnabled()) return false;
    const auto point = EventSystem::PixelToRectangle(graphic.GetRectangle(), pixel, camera);
    if (!point || !graphic.GetRectangle().GetRect().Contains(*point) || !graphic.IsHit(*point)) return false;
    if (!FadeGroup::AllTakeTouches(graphic.GetObject())) return false;
    for (const Transform* at = &graphic.GetTransform(); at; at = at->Parent()) {
        auto* mask = at->GetComponent<Mask>();
        // A mask on the graphic's own object doesn't limit that graphic, only what lies below it.
        if (!mask || !mask->Enabled() || at == &graphic.GetTransform()) continue;
        // The cast isn't checked: a Mask has to stand on an object with a Rectangle.
        const auto inside = EventSystem::PixelToRectangle(static_cast<const Rectangle&>(*at), pixel, camera);
        if (!inside || !mask->GetRect().Contains(*inside)) return false;
    }
    return true;
}

struct Hit {
    Graphic* graphic;
    float camera; // its order; the screen itself lies on top
    int order;
};

/// All graphics at that pixel, the lowest first.
void CollectHits(Vector2 pixel, std::vector<Hit>& hits) {
    hits.clear();
    for (const Canvas* root : Canvas::Roots()) {
        const Camera* camera = root->camera;
        if (camera && !camera->ActiveAndEnabled()) continue;
        const auto& items = root->Content();
        // Canvases inside may have an order of their own, which counts up to their end.
        static auto& orders = *new std::vector<std::pair<size_t, int>>;
        // The bottom entry is the root's and is not popped. If an inner canvas of order 5 covers
        // items 3 to 5 of a root of order 0, its entry ends at 6: those three get 5, and item 6
        // gets 0 again.
        orders.assign(1, {items.size(), root->sortingOrder});
        for (size_t i = 0; i < items.size(); ++i) {
            while (orders.size() > 1 && i >= orders.back().first) orders.pop_back();
            if (items[i].canvas && items[i].canvas->ownOrder)
                orders.emplace_back(items[i].end, items[i].canvas->sortingOrder);
            if (items[i].graphic && IsHit(*items[i].graphic, pixel, camera))
                hits.push_back({items[i].graphic, camera ? camera->order : std::numeric_limits<float>::infinity(),
                                orders.back().second});
        }
    }
    // Compares the camera first, then the canvas order. The sort must be stable, since equal ones
    // stand in drawing order and the last hit counts as topmost.
    auto lower = [](const Hit& a, const Hit& b) { return std::pair(a.camera, a.order) < std::pair(b.camera, b.order); };
    if (!std::is_sorted(hits.begin(), hits.end(), lower)) std::stable_sort(hits.begin(), hits.end(), lower);
}

// The list is shared, so the next call overwrites what an earlier one returned.
std::vector<Hit>& HitsAt(Vector2 pixel) {
    static auto& hits = *new std::vector<Hit>;
    CollectHits(pixel, hits);
    return hits;
}

}

// Where is it?

std::optional<Vector2> EventSystem::PixelToRectangle(const Rectangle& rectangle, Vector2 pixel, const Camera* camera) {
    // Without a camera, Fit lays the canvas out in pixels, so a pixel already is a world position.
    if (!camera) return Vector2(rectangle.PointToLocal({pixel, 0}));
    const Ray ray = camera->PixelToRay(pixel);
    const Vector3 from = rectangle.PointToLocal(ray.origin), way = rectangle.VectorToLocal(ray.direction);
    // A ray along the plane meets it nowhere, and a negative factor would mean a point behind the
    // camera.
    if (std::abs(way.z) < 1e-9f || -from.z / way.z < 0) return std::nullopt;
    // Goes along the ray until z is 0: from z -10 with a way of 2 in z, that is 5 times the way.
    return Vector2(from - way * (from.z / way.z));
}

bool EventSystem::RectangleContains(const Rectangle& rectangle, Vector2 pixel, const Camera* camera) {
    const auto point = PixelToRectangle(rectangle, pixel, camera);
    return point && rectangle.GetRect().Contains(*point);
}

Graphic* EventSystem::Topmost(Vector2 pixel) {
    auto& hits = HitsAt(pixel);
    return hits.empty() ? nullptr : hits.back().graphic;
}

std::vector<SceneObject*> EventSystem::ObjectsAt(Vector2 pixel) const {
    std::vector<SceneObject*> objects;
    auto& hits = HitsAt(pixel);
    // Backwards, so that the topmost object comes first.
    for (size_t i = hits.size(); i-- > 0;) objects.push_back(&hits[i].graphic->GetObject());
    return objects;
}

bool EventSystem::IsOverObject(int pointer) const {
    if (pointer < PointerEvent::Mouse || pointer >= Input::MostFingers) return false;
    // Slots lie one above the pointer's number: finger 0 has slot 1.
    return bool(pointers[static_cast<size_t>(pointer + 1)].event.under);
}

// The one that counts

EventSystem::~EventSystem() { std::erase(EnabledSystems(), this); }
EventSystem* EventSystem::Current() { return EnabledSystems().empty() ? nullptr : EnabledSystems().back(); }

void EventSystem::MakeCurrent() {
    if (!ActiveAndEnabled()) return;
    // Taken out first, so that a system stands in the list once however often this is called.
    std::erase(EnabledSystems(), this);
    EnabledSystems().push_back(this);
}

void EventSystem::WhenEnabled() { MakeCurrent(); }

void EventSystem::WhenDisabled() {
    // Leaves the list before the notices go out, so handlers that ask for the current system no
    // longer get this one.
    std::erase(EnabledSystems(), this);
    for (Pointer& pointer : pointers) Drop(pointer);
    Select(nullptr);
}

void EventSystem::Select(SceneObject* object) {
    if (selected.Get() == object) return;
    const Ref<SceneObject> before = std::exchange(selected, Ref<SceneObject>(object));
    SendPlain(before, &TakesSelection::WhenDeselected);
    // A handler of the deselection may have selected something else, and then this object must not
    // be told that it is selected.
    if (selected.Get() == object) SendPlain(selected, &TakesSelection::WhenSelected);
}

// Events

void EventSystem::Process() {
    if (EventSystem* system = Current()) system->ReadInput();
}

void EventSystem::ReadInput() {
    static auto& touches = *new std::vector<Touch>; // handlers may send input
    touches = Input::Touches();
    for (const Touch& touch : touches) {
        // Asked for each touch, since the handler of an earlier one may have disabled this system.
        if (touch.finger < 0 || touch.finger >= Input::MostFingers || !ActiveAndEnabled()) continue;
        Pointer& pointer = Get(touch.finger);
        pointer.event.pointer = touch.finger;
        if (touch.phase == Touch::Phase::Began) {
            // Moves first, so that the object hears of the pointer coming in before it is pressed.
            Move(pointer, touch.position);
            Press(pointer);
        } else if (pointer.isDown) {
            // Touches whose beginning wasn't taken, or that were dropped since, don't get here.
            Move(pointer, touch.position);
            Drag(pointer);
            if (touch.phase == Touch::Phase::Canceled) {
                Drop(pointer);
            } else if (touch.phase == Touch::Phase::Ended) {
                // Released before it leaves, because a click needs the object that is still under
                // the finger. Drop does it the other way round. A lifted finger hovers over
                // nothing, so it leaves afterwards.
                Release(pointer, false);
                Enter(pointer, nullptr);
            }
        }
    }

    Pointer& mouse = Get(PointerEvent::Mouse);
    mouse.event.pointer = PointerEvent::Mouse;
    // While there are touches, the mouse can't begin a press, so a platform that reports a finger
    // as a mouse too doesn't press twice.
    const bool pressed = touches.empty() && Input::MousePressed(0);
    if (pressed || Input::MousePosition() != mouse.event.position) {
        Move(mouse, Input::MousePosition());
        if (mouse.isDown) Drag(mouse);
    }
    if (pressed) Press(mouse);
    if (mouse.isDown && Input::MouseReleased(0)) Release(mouse, false);

    if (const Vector2 wheel = Input::Wheel(); wheel != Vector2(0)) {
        // A copy, so that the wheel's turn doesn't stay in the mouse's later events.
        PointerEvent event = mouse.event;
        event.wheel = wheel;
        Graphic* under = Topmost(event.position);
        Send(FindTaker<TakesWheel>(under ? &under->GetObject() : nullptr), &TakesWheel::WhenWheelTurns, event);
    }
}

void EventSystem::Move(Pointer& pointer, Vector2 position) {
    PointerEvent& event = pointer.event;
    event.delta = position - event.position;
    event.position = position;
    // A finger at rest needs no new search. One not yet down does, even if it lands exactly where
    // the last one was.
    if (event.delta == Vector2(0) && pointer.isDown) return;
    Graphic* under = Topmost(position);
    Enter(pointer, under ? &under->GetObject() : nullptr);
}

/// Tells all objects from the one under the pointer upwards that it came in, and those it left.
void EventSystem::Enter(Pointer& pointer, SceneObject* under) {
    // If the object under the pointer was destroyed, its Ref is empty like the new one, but its
    // parents may still wait for their exit. That is why the list must be empty too.
    if (pointer.event.under.Get() == under && (under || pointer.inside.empty())) return;
    pointer.event.under = under;
    auto left = std::exchange(pointer.inside, {});
    for (Transform* at = under ? &under->GetTransform() : nullptr; at; at = at->Parent())
        pointer.inside.emplace_back(&at->GetObject());
    const auto entered = pointer.inside;
    // Parents common to both get nothing: from one button to its neighbour in a panel, the first
    // hears an exit and the second an enter, but the panel neither.
    for (auto& object : left)
        if (object && !entered.Contains(object)) Send(object, &TakesPointerExit::WhenPointerLeaves, pointer.event);
    for (auto& object : entered)
        if (object && !left.Contains(object)) Send(object, &TakesPointerEnter::WhenPointerEnters, pointer.event);
}

void EventSystem::Press(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    Graphic* graphic = Topmost(event.position);
    SceneObject* under = graphic ? &graphic->GetObject() : nullptr;
    const Canvas* canvas = graphic ? graphic->GetCanvas() : nullptr;
    pointer.isDown = true;
    event.pressPosition = event.position;
    event.pressCamera = canvas ? canvas->GetCamera() : nullptr;
    event.dragging = event.used = false;
    // Set before WhenDragMayBegin, whose handlers may change both: the first decides about the
    // press below, the second about the way needed before a drag.
    event.canClick = event.useThreshold = true;
    event.pressTime = Clock::RealSinceStart();

    event.dragged = FindTaker<TakesDrag>(under);
    Send(event.dragged, &TakesDrag::WhenDragMayBegin, event);
    SceneObject* met = event.canClick ? under : nullptr; // a list that glides takes the touch for itself
    SceneObject* taker = FindTaker<TakesPointerDown>(met);
    // Whatever takes the down event is pressed, even if something further up takes clicks. Without
    // such a taker, the nearest one for clicks is held until the release.
    event.pressed = taker ? taker : FindTaker<TakesClick>(met);
    // Measured from the last click to this press, on the same object: 0.2 seconds later makes a
    // double click, 0.4 begins again at 1.
    const bool again =
        event.pressed && event.pressed == pointer.lastClicked && event.pressTime - pointer.clickedAt < ClickPause;
    event.clicks = again ? event.clicks + 1 : 1;
    // A press on the selected object or on its children keeps the selection, unless a nearer one
    // takes selection itself.
    if (selected && FindTaker<TakesSelection>(under) != selected.Get()) Select(nullptr);
    if (taker) Send(taker, &TakesPointerDown::WhenPointerDown, event);
}

void EventSystem::Drag(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    if (!event.dragged || event.delta == Vector2(0)) return;
    if (!event.dragging) {
        const Vector2 way = event.position - event.pressPosition;
        // The larger limit holds: at 320 dots per inch, Roll gives 16 pixels, which wins over a
        // threshold of 10.
        if (event.useThreshold && glm::length(way) < std::max(static_cast<float>(dragThreshold), Roll())) return;
        // Fails if a later finger already drags the same object. This pointer then forgets the
        // object below and can't drag again until its next press.
        event.dragging = TakeOver(pointer);
        if (event.dragging) Send(event.dragged, &TakesDrag::WhenDragBegins, event);
    }
    // What is dragged can't be clicked any more, unless it takes both.
    if (event.pressed && event.pressed != event.dragged) {
        event.canClick = false;
        // Emptied as the up event goes out, so that Release doesn't send a second one.
        Send(std::exchange(event.pressed, {}), &TakesPointerUp::WhenPointerUp, event);
    }
    if (event.dragging)
        Send(event.dragged, &TakesDrag::WhenDragged, event);
    else
        event.dragged = nullptr;
}

/// Of several fingers on one object, the last to come down drags it: between them, a list would jump back and forth.
/// Mostly the other is a thumb that holds the phone, and rolls a little.
bool EventSystem::TakeOver(Pointer& pointer) {
    for (Pointer& other : pointers) {
        if (&other == &pointer || !other.event.dragging || other.event.dragged.Get() != pointer.event.dragged.Get())
            continue;
        // An earlier drag by a finger that came down later stays as it is. With equal times, the
        // pointer that asks takes over.
        if (other.event.pressTime > pointer.event.pressTime) return false;
        // The other finger stays down, but without a dragged object its further moves do nothing
        // in Drag, and its release sends no second end.
        other.event.dragging = false;
        Send(std::exchange(other.event.dragged, {}), &TakesDrag::WhenDragEnds, other.event);
    }
    return true;
}

// The order is up, click, end of drag. All three see the same event, and what was pressed or
// dragged is forgotten only after its last notice.
void EventSystem::Release(Pointer& pointer, bool cancelled) {
    PointerEvent& event = pointer.event;
    pointer.isDown = false;
    const Ref<SceneObject> pressed = event.pressed;
    Send(pressed, &TakesPointerUp::WhenPointerUp, event);
    // Looked up after the up event, whose handlers may have disabled or destroyed the object. The
    // click counts only if the nearest taker under the pointer is the one pressed.
    SceneObject* clicked = FindTaker<TakesClick>(event.under);
    if (!cancelled && event.canClick && pressed && pressed.Get() == clicked) {
        // Noted before the click is sent, for the next press to compare with.
        pointer.lastClicked = clicked;
        pointer.clickedAt = Clock::RealSinceStart();
        Send(pressed, &TakesClick::WhenClicked, event);
    }
    event.pressed = nullptr;
    if (std::exchange(event.dragging, false)) Send(event.dragged, &TakesDrag::WhenDragEnds, event);
    event.dragged = nullptr;
}

/// It leaves what it holds down first, as a finger that slides off: that is what tells a button that nothing came of
/// it.
void EventSystem::Drop(Pointer& pointer) {
    // This also empties what is under the pointer, and the cancelled release keeps a click from
    // being sent.
    Enter(pointer, nullptr);
    if (pointer.isDown) Release(pointer, true);
}

}
