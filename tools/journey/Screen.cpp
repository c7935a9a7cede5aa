/*
 * Finds out what a player could read and touch, by walking the components under each root canvas.
 * Examine turns a component into a Button: it looks for a pixel that a touch would reach and names
 * the first obstacle it meets. Buttons, WorkingButtons and WorkingButton build on one another, and
 * ButtonUnderHand uses the same test at the tip of the hand. Nothing is kept between calls, so
 * pixels and problems hold only until the interface changes.
 */
#include "Screen.h"

#include "engine/drawing/Window.h"
#include "engine/interface/EventSystem.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Text.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/registry/References.h"
#include "engine/values/Text.h"
#include "screens/buttons/ClickableText.h"
#include "screens/numbers/ImageTextController.h"
#include "tutorials/TutorialHelper.h"
#include "tutorials/TutorialHelperController.h"
#include "ui_toolkit/AbstractActionButton.h"

namespace Journey::Screen {
namespace {

using namespace Engine;

std::string PathOf(const Transform& transform) {
    return transform.Parent() ? PathOf(*transform.Parent()) + "/" + transform.Name() : transform.Name();
}

/// Each of the interface's components of a kind, with the canvas at its root.
template <class T, class F> void ForEach(F visit) {
    // Visitors get the root canvas as well, since its camera decides how a place becomes a pixel.
    for (const Canvas* canvas : Canvas::Roots())
        for (T* component : canvas->GetObject().GetComponentsInChildren<T>()) visit(*component, *canvas);
}

Vector2 PixelAt(const Component& component, const Canvas& canvas, Vector3 place) {
    const Vector3 world = component.GetTransform().PointToWorld(place);
    // Without a camera the canvas's world coordinates already are pixels.
    return Vector2(canvas.GetCamera() ? canvas.GetCamera()->WorldToPixel(world) : world);
}

/// `part` goes from 0 to 1 across and up the object's rectangle.
Vector2 PixelOf(const Component& component, const Canvas& canvas, Vector2 part) {
    const auto* rectangle = dynamic_cast<const Rectangle*>(&component.GetTransform());
    // An object without a rectangle gets an empty one, so every part of it falls on its origin. In
    // a rectangle from (-100, -50), 200 wide and 100 high, the part (0.5, 0.1) is the place (0,
    // -40).
    const Rect rect = rectangle ? rectangle->GetRect() : Rect();
    return PixelAt(component, canvas, {rect.x + rect.width * part.x, rect.y + rect.height * part.y, 0});
}

/// Where a finger aims: at the middle, but in a text with a link at that one's last letter.
Vector2 AimAt(const Component& component, const Canvas& canvas) {
    const auto* linked = dynamic_cast<const Brenvik::Velmora::ClickableText*>(&component);
    if (!linked) return PixelOf(component, canvas, Vector2(0.5f));
    // Code points, not bytes, because the position found is used as a letter's number in the
    // layout below.
    const std::u32string letters = ToCodePoints(linked->text->GetText());
    const size_t end = letters.find(ToCodePoints(linked->clickableTextEndString));
    if (end == letters.npos) return PixelOf(component, canvas, Vector2(0.5f));
    linked->text->GetMesh(); // lays it out, if it has changed
    // The letter before the end mark is the link's last, with four vertices to a letter: a mark at
    // 12 gives letter 11 and vertices 44 to 47. Corners 0 and 2 lie opposite each other, so their
    // mean is its middle.
    const Vertex* corners = &linked->text->GetLayout().Vertices()[4 * (end - 1)];
    return PixelAt(component, canvas, (corners[0].position + corners[2].position) / 2.0f);
}

bool IsOnScreen(Vector2 pixel) {
    // Width and height themselves are outside: on a screen 1080 wide the last column is below
    // 1080.
    return pixel.x >= 0 && pixel.y >= 0 && pixel.x < static_cast<float>(Window::Width()) &&
           pixel.y < static_cast<float>(Window::Height());
}

/// Whether this object by itself hides what stands below it.
bool Hides(const Transform& transform) {
    if (!transform.GetObject().ActiveSelf() || transform.LocalScale().x == 0 || transform.LocalScale().y == 0)
        return true;
    // Each group is judged by its own alpha, not by the product with those above it.
    const auto* group = transform.GetComponent<FadeGroup>();
    return group && group->Enabled() && group->GetAlpha() < 0.05f;
}

bool IsHidden(const Component& component) {
    if (!component.ActiveAndEnabled()) return true;
    // One hiding ancestor is enough, so the walk goes up to the root.
    for (const Transform* at = &component.GetTransform(); at; at = at->Parent())
        if (Hides(*at)) return true;
    return false;
}

/// "Home.newsButton, Lesson.target": the members of living objects that refer to an object or its components.
std::string WhoHas(const SceneObject& wanted) {
    std::string members;
    // A reference to a component on the wanted object counts as one to the object.
    const auto isWanted = [&wanted](const Object* object) {
        const auto* component = dynamic_cast<const Component*>(object);
        return object == &wanted || (component && &component->GetObject() == &wanted);
    };
    Object::ForEach([&](Object& object) {
        // This leaves out the object and its own components, which say nothing about who else
        // knows it.
        if (isWanted(&object)) return;
        const Type& type = Type::Of(object);
        for (const Member* field : type.ReferenceFields()) {
            if (!field->IsStored()) continue;
            // A field may hold many references, as a list does; the flag names it once however
            // many of them match.
            bool hasIt = false;
            EachReference(*field->value, field->In(&object),
                          [&](const AnyRef& reference) { hasIt = hasIt || isWanted(reference.Target()); });
            if (hasIt) members += (members.empty() ? "" : ", ") + type.GetName() + "." + field->name;
        }
    });
    return members;
}

bool Shows(const Component& component, const Canvas& canvas) {
    return !IsHidden(component) && IsOnScreen(PixelOf(component, canvas, Vector2(0.5f)));
}

bool IsDead(const Component& component) {
    // What is neither a button nor a Selectable is never dead here. A plain button needs a
    // listener besides being interactable, and an action button may have a down or click action
    // instead of one.
    const auto* button = dynamic_cast<const Engine::Button*>(&component);
    if (!button) {
        const auto* control = dynamic_cast<const Selectable*>(&component);
        return control && !control->IsInteractable();
    }
    const bool isHeard = !button->onClick.Empty() || !button->clickCalls.empty();
    const auto* action = dynamic_cast<const Brenvik::AbstractActionButton*>(button);
    if (!action) return !button->IsInteractable() || !isHeard;
    return !action->CanTouch() || !(isHeard || action->IsDownActionSet() || action->IsClickActionSet());
}

/// What takes a touch at that pixel instead of the component; empty if nothing does.
std::string CoverAt(const Component& component, Vector2 pixel) {
    const auto objects = EventSystem::Current()->ObjectsAt(pixel);
    if (objects.empty()) return "nothing takes touches there";
    // The first object is the one that the touch meets. From it the walk goes up to whatever
    // handles the click: a label inside the button leads to the button, while a closing cross
    // inside a dialog stops the walk before the dialog. The component is compared first, as it may
    // itself be a TakesClick.
    for (const Transform* at = &objects.front()->GetTransform(); at; at = at->Parent()) {
        if (at == &component.GetTransform()) return {};
        if (at->GetComponent<TakesClick>()) break;
    }
    return "it is covered by " + PathOf(objects.front()->GetTransform());
}

Button Examine(const Component& component, const Canvas& canvas) {
    Button button;
    button.path = PathOf(component.GetTransform());
    const auto failed = [&button](std::string problem) {
        button.problem = std::move(problem);
        return button;
    };
    if (IsHidden(component)) return failed("it is hidden");
    button.pixel = AimAt(component, canvas);
    if (!IsOnScreen(button.pixel)) return failed("it is off the screen");
    // This must come before CoverAt, which uses the current event system without asking.
    if (!EventSystem::Current()) return failed("the interface takes no touches now");

    const std::string cover = CoverAt(component, button.pixel);
    if (!cover.empty()) {
        // A dialog covers the middle of its backdrop, and a player then taps beside it.
        const Vector2 parts[] = {{0.5f, 0.1f}, {0.5f, 0.9f}, {0.1f, 0.5f}, {0.9f, 0.5f}};
        // The search moves button.pixel along as it goes, so it stops with the first free place
        // stored. If all four are taken, the problem names what covers the first aim.
        const auto free = std::ranges::find_if(parts, [&](Vector2 part) {
            button.pixel = PixelOf(component, canvas, part);
            return IsOnScreen(button.pixel) && CoverAt(component, button.pixel).empty();
        });
        if (free == std::end(parts)) return failed(cover);
    }
    return IsDead(component) ? failed("it is dead: switched off, or nobody listens to it") : button;
}

}

bool Button::HasName(const std::string& name) const {
    // From the end: its own name must match, and those above it in their order, with any others between.
    std::string_view rest = name;
    const auto lastOf = [](std::string_view text) { return text.substr(text.rfind('/') + 1); };
    const auto withoutLast = [](std::string_view text) {
        return text.substr(0, text.find('/') == text.npos ? 0 : text.rfind('/'));
    };
    // The last names must be equal, or "Gems" would also match a button "Buy" below it.
    if (lastOf(rest) != lastOf(path)) return false;
    // For "Gems/Buy" and the path "Shop/Gems/Panel/Buy", "Buy" matches, "Panel" is passed over and
    // "Gems" matches; nothing is left of the name, so it fits. "Buy/Gems" fails at the last name
    // already.
    for (std::string_view above = path; !above.empty() && !rest.empty(); above = withoutLast(above))
        if (lastOf(rest) == lastOf(above)) rest = withoutLast(rest);
    return rest.empty();
}

std::vector<Button> Buttons() {
    std::vector<Button> buttons;
    ForEach<Component>([&](const Component& component, const Canvas& canvas) {
        // A component of both kinds is listed once.
        if (dynamic_cast<const TakesClick*>(&component) || dynamic_cast<const Selectable*>(&component))
            buttons.push_back(Examine(component, canvas));
    });
    return buttons;
}

std::string WhyHidden(const std::string& name) {
    std::string reasons;
    ForEach<Component>([&](const Component& component, const Canvas&) {
        if (!dynamic_cast<const TakesClick*>(&component) && !dynamic_cast<const Selectable*>(&component)) return;
        Button button;
        button.path = PathOf(component.GetTransform());
        if (!button.HasName(name)) return;
        const Transform* outermost = nullptr;
        // The loop goes on after a hit, so the one nearest the root remains. Showing anything
        // below it would change nothing. A component that is merely disabled, with nothing hiding
        // it, gets no line.
        for (const Transform* at = &component.GetTransform(); at; at = at->Parent())
            if (Hides(*at)) outermost = at;
        if (!outermost) return;
        const std::string members = WhoHas(outermost->GetObject());
        reasons += "\n    " + PathOf(*outermost) + ", known to " + (members.empty() ? "content alone" : members);
    });
    return reasons;
}

std::vector<Button> WorkingButtons() {
    std::vector<Button> buttons = Buttons();
    std::erase_if(buttons, [](const Button& button) { return !button.problem.empty(); });
    return buttons;
}

std::optional<Button> WorkingButton(const std::string& name, int number) {
    // The number goes down only at a match, so 0 and 1 both mean the first and 2 the second.
    // Hidden and covered ones don't count.
    for (const Button& button : WorkingButtons())
        if (button.HasName(name) && --number <= 0) return button;
    return {};
}

bool IsGliding() {
    bool glides = false;
    ForEach<ScrollRectangle>([&](const ScrollRectangle& list, const Canvas&) {
        // A list at a speed of 100 or less counts as still.
        if (list.ActiveAndEnabled() && glm::length(list.Velocity()) > 100) glides = true;
    });
    return glides;
}

std::optional<Button> ButtonUnderHand() {
    std::optional<Button> found;
    // Without an event system CoverAt could not be asked.
    if (!Brenvik::Velmora::TutorialHelper::ShownTarget() || !EventSystem::Current()) return found;
    ForEach<Brenvik::Velmora::TutorialHelperController>([&](const Component& hand, const Canvas& handCanvas) {
        const Vector2 tip = PixelOf(hand, handCanvas, Vector2(0.5f));
        ForEach<Selectable>([&](const Component& button, const Canvas& canvas) {
            // The tip only picks the button; the pixel in the result is the button's own aim. The
            // result may carry a problem, so callers have to look at it. If several match, the
            // last one stays.
            if (IsOnScreen(tip) && CoverAt(button, tip).empty()) found = Examine(button, canvas);
        });
    });
    return found;
}

std::vector<std::string> Texts() {
    std::vector<std::string> texts;
    ForEach<Text>([&](const Text& label, const Canvas& canvas) {
        // A text of alpha 0 is laid out and active but can't be read, so it is left out.
        if (Shows(label, canvas) && label.GetColour().a > 0) texts.push_back(label.GetText());
    });
    using Number = Brenvik::Velmora::ImageTextController;
    ForEach<Number>([&](const Number& number, const Canvas& canvas) {
        if (Shows(number, canvas)) texts.push_back(std::to_string(number.GetCurrentValue()));
    });
    return texts;
}

std::vector<std::string> CutTexts() {
    std::vector<std::string> texts;
    ForEach<Text>([&](const Text& label, const Canvas& canvas) {
        const TextLayout& layout = label.GetLayout();
        // The excess is how far the laid-out text goes beyond its rectangle. A text 210 wide in
        // one of 200 has 10 too many and is listed, while up to 1 is let pass. Height counts only
        // where the text is truncated and has several lines.
        const Vector2 excess = layout.Size() - label.GetRectangle().Size();
        const bool losesLine = label.down == TextHeight::Truncate && layout.Lines().size() > 1 && excess.y > 0.01f;
        if (Shows(label, canvas) && (losesLine || excess.x > 1)) texts.push_back(label.GetText());
    });
    return texts;
}

// The script counts y from the top and the screen from the bottom, hence the 1 - y / 960. On a
// screen of 1080 x 1920, (270, 240) becomes (540, 1440).
Vector2 ToPixel(double x, double y) { return Vector2(x / 540 * Window::Width(), (1 - y / 960) * Window::Height()); }

}
