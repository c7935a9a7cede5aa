/*
 * Describes the interface's classes to the registry under fixed names, and hooks input,
 * preparation and drawing into the frame. RegisterInterface is the way in: it handles rectangles,
 * canvases and graphics itself and leaves layout, text, controls and scrolling to helpers. Each
 * base class registered here comes before the classes derived from it, and the enumerations come
 * before the classes whose fields use them; new entries should keep to that. Names are strings
 * apart from the members, so renaming a member does not rename its entry.
 */
#include "engine/interface/Register.h"

#include "engine/drawing/DrawList.h"
#include "engine/frame/Frame.h"
#include "engine/interface/Arc.h"
#include "engine/interface/Button.h"
#include "engine/interface/EventSystem.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/InterfaceDrawing.h"
#include "engine/interface/Mask.h"
#include "engine/interface/Plate.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "engine/interface/controls/RecyclingList.h"
#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/interface/controls/Slider.h"
#include "engine/interface/controls/TextField.h"
#include "engine/interface/controls/Toggle.h"
#include "engine/interface/layout/GridGroup.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LinearGroup.h"
#include "engine/interface/layout/SizeFitter.h"
#include "engine/registry/Class.h"

namespace Engine {

static void RegisterLayout() {
    // A plain record and no component, hence RecordClass. It stands before LayoutGroup and
    // RecyclingList, which both hold a Padding.
    RecordClass<Padding>("Padding")
        .Field("left", &Padding::left)
        .Field("right", &Padding::right)
        .Field("top", &Padding::top)
        .Field("bottom", &Padding::bottom);
    Class<SizeFitter, Component>("SizeFitter")
        .StandsOn<Rectangle>()
        .Field("fitWidth", &SizeFitter::fitWidth)
        .Field("fitHeight", &SizeFitter::fitHeight)
        .Field("most", &SizeFitter::most);
    // `spacing` is not among the shared fields, because its type differs: one number in
    // LinearGroup, a vector with a value for each axis in GridGroup. Each registers its own.
    Class<LayoutGroup, Component>("LayoutGroup")
        .StandsOn<Rectangle>()
        .Field("padding", &LayoutGroup::padding)
        .Field("alignment", &LayoutGroup::alignment);
    Class<LinearGroup, LayoutGroup>("LinearGroup")
        .Field("spacing", &LinearGroup::spacing)
        .Field("controlWidth", &LinearGroup::controlWidth)
        .Field("controlHeight", &LinearGroup::controlHeight)
        .Field("expandWidth", &LinearGroup::expandWidth)
        .Field("expandHeight", &LinearGroup::expandHeight)
        .Field("reverse", &LinearGroup::reverse);
    // These two add no fields. Their direction is passed to the constructor of LinearGroup and is
    // not offered by name.
    Class<HorizontalGroup, LinearGroup>("HorizontalGroup");
    Class<VerticalGroup, LinearGroup>("VerticalGroup");
    Class<GridGroup, LayoutGroup>("GridGroup")
        .Field("cellSize", &GridGroup::cellSize)
        .Field("spacing", &GridGroup::spacing)
        .Field("columns", &GridGroup::columns)
        .Field("rows", &GridGroup::rows);
}

// The description is a temporary made by RegisterInterface and ends with that statement, so no
// reference to it may be kept here. Only `text` goes through a getter and a setter; the rest are
// bare members.
static void RegisterText(Class<Text, Graphic>&& text) {
    text.Property("text", &Text::GetText, &Text::SetText)
        .Field("font", &Text::font)
        .Field("size", &Text::size)
        .Field("bold", &Text::bold)
        .Field("rich", &Text::rich)
        .Field("alignment", &Text::alignment)
        .Field("alignByGeometry", &Text::alignByGeometry)
        .Field("across", &Text::across)
        .Field("down", &Text::down)
        .Field("lineSpacing", &Text::lineSpacing)
        .Field("letterSpacing", &Text::letterSpacing)
        .Field("evenDigits", &Text::evenDigits)
        .Field("balanced", &Text::balanced)
        .Field("bestFit", &Text::bestFit)
        .Field("leastSize", &Text::leastSize)
        .Field("mostSize", &Text::mostSize);
}

void RegisterControls() {
    Class<EventSystem, Component>("EventSystem").Field("dragThreshold", &EventSystem::dragThreshold);
    Class<Selectable, Component>("Selectable")
        .StandsOn<Rectangle>()
        .Property("interactable", &Selectable::interactable, &Selectable::SetInteractable)
        .Field("graphic", &Selectable::graphic)
        .Field("normal", &Selectable::normal)
        .Field("highlighted", &Selectable::highlighted)
        .Field("pressed", &Selectable::pressedColour)
        .Field("disabled", &Selectable::disabled)
        .Field("fadeSeconds", &Selectable::fadeSeconds)
        .Field("face", &Selectable::face)
        .Field("sinks", &Selectable::sinks);
    // Press is registered as a method to be called by name, while `clickCalls` is data.
    Class<Button, Selectable>("Button").Field("clickCalls", &Button::clickCalls).Call("Press", &Button::Press);
    Class<Toggle, Selectable>("Toggle")
        .Field("mark", &Toggle::mark)
        .Field("changeCalls", &Toggle::changeCalls)
        .Property("on", &Toggle::on, &Toggle::SetOn);
    // `value` is read from the member but has SetValue for writing. `least` and `most` are bare
    // fields, with no setter to react when they change.
    Class<Slider, Selectable>("Slider")
        .Field("fill", &Slider::fill)
        .Field("handle", &Slider::handle)
        .Field("least", &Slider::least)
        .Field("most", &Slider::most)
        .Field("wholeNumbers", &Slider::wholeNumbers)
        .Property("value", &Slider::value, &Slider::SetValue);
    Class<Scrollbar, Selectable>("Scrollbar")
        .Field("handle", &Scrollbar::handle)
        .Field("vertical", &Scrollbar::vertical);
    // A new value of the enum has no name until it is added to this list too.
    Enumeration<TextField::Content>("TextFieldContent", {{"Any", TextField::Content::Any},
                                                         {"WholeNumber", TextField::Content::WholeNumber},
                                                         {"Letters", TextField::Content::Letters}});
    Class<TextField, Selectable>("TextField")
        .Field("text", &TextField::text)
        .Field("placeholder", &TextField::placeholder)
        .Field("mostCharacters", &TextField::mostCharacters)
        .Field("content", &TextField::content);
}

static void RegisterScrolling() {
    using Movement = ScrollRectangle::Movement;
    Enumeration<Movement>("ScrollMovement",
                          {{"Free", Movement::Free}, {"Elastic", Movement::Elastic}, {"Clamped", Movement::Clamped}});
    Class<ScrollRectangle, Component>("ScrollRectangle")
        .StandsOn<Rectangle>()
        .Field("content", &ScrollRectangle::content)
        .Field("viewport", &ScrollRectangle::viewport)
        .Field("horizontalBar", &ScrollRectangle::horizontalBar)
        .Field("verticalBar", &ScrollRectangle::verticalBar)
        .Field("horizontal", &ScrollRectangle::horizontal)
        .Field("vertical", &ScrollRectangle::vertical)
        .Field("inertia", &ScrollRectangle::inertia)
        .Field("movement", &ScrollRectangle::movement)
        .Field("elasticity", &ScrollRectangle::elasticity)
        .Field("deceleration", &ScrollRectangle::deceleration)
        .Field("wheelFactor", &ScrollRectangle::wheelFactor);
    // Only `kind` describes a cell for good. `active`, `cellIndex` and `dataIndex` change whenever
    // it is used for another row, so they stay out.
    Class<ListCell, Component>("ListCell").StandsOn<Rectangle>().Field("kind", &ListCell::kind);
    using Ease = RecyclingList::Ease;
    Enumeration<Ease>("ListEase", {{"AtOnce", Ease::AtOnce}, {"Linear", Ease::Linear}, {"InSine", Ease::InSine}});
    // The source is not a field: code must hand it over with SetSource, and the list holds it by a
    // plain pointer without owning it.
    Class<RecyclingList, Component>("RecyclingList")
        .StandsOn<Rectangle>()
        .Field("scroll", &RecyclingList::scroll)
        .Field("vertical", &RecyclingList::vertical)
        .Field("loop", &RecyclingList::loop)
        .Field("snap", &RecyclingList::snap)
        .Field("spacing", &RecyclingList::spacing)
        .Field("padding", &RecyclingList::padding)
        .Field("snapSpeed", &RecyclingList::snapSpeed)
        .Field("snapSeconds", &RecyclingList::snapSeconds)
        .Field("snapEase", &RecyclingList::snapEase)
        .Field("snapWatchOffset", &RecyclingList::snapWatchOffset)
        .Field("snapCellOffset", &RecyclingList::snapCellOffset);
}

// A friend of Rectangle and RawImage, whose private members it names. Moved into one of the
// helpers, those entries would not compile.
void RegisterInterface() {
    // `position` and `size` stand for `anchoredPosition` and `sizeDelta`, so `size` need not be
    // the real size: with anchors 0 and 1 in a parent 200 wide, -20 means 180. The offsets tell
    // the same placement another way: position 0, size 100 and pivot 0.5 are offsets -50 and 50.
    // Each of these four setters brings the other values into line, so the last one called wins.
    Class<Rectangle, Transform>("Rectangle")
        .Property("anchorMin", &Rectangle::anchorMin, &Rectangle::SetAnchorMin)
        .Property("anchorMax", &Rectangle::anchorMax, &Rectangle::SetAnchorMax, 3855674777321398421u)
        .Property("pivot", &Rectangle::pivot, &Rectangle::SetPivot)
        .Property("position", &Rectangle::anchoredPosition, &Rectangle::SetAnchoredPosition, 16899892407691550664u)
        .Property("size", &Rectangle::sizeDelta, &Rectangle::SetSizeDelta, 10625774802725675592u)
        .Property("offsetMin", &Rectangle::offsetMin, &Rectangle::SetOffsetMin)
        .Property("offsetMax", &Rectangle::offsetMax, &Rectangle::SetOffsetMax);
    Class<Canvas, Component>("Canvas")
        .StandsOn<Rectangle>()
        .Field("camera", &Canvas::camera)
        .Field("planeDistance", &Canvas::planeDistance)
        .Field("sortingOrder", &Canvas::sortingOrder)
        .Field("ownOrder", &Canvas::ownOrder)
        .Field("worldQueue", &Canvas::worldQueue)
        .Field("referenceSize", &Canvas::referenceSize)
        .Field("match", &Canvas::match)
        .Field("keepsHeight", &Canvas::keepsHeight);
    Class<FadeGroup, Component>("FadeGroup")
        .Property("alpha", &FadeGroup::GetAlpha, &FadeGroup::SetAlpha, 10397929002399725824u)
        .Property("interactable", &FadeGroup::Interactable, &FadeGroup::SetInteractable)
        .Field("takesTouches", &FadeGroup::takesTouches)
        .Field("ignoreParents", &FadeGroup::ignoreParents);
    // Mask::GetRect casts its transform to Rectangle without a check, so a mask must sit on an
    // object whose transform is one.
    Class<Mask, Component>("Mask")
        .StandsOn<Rectangle>()
        .Field("byShape", &Mask::byShape)
        .Field("showOwn", &Mask::showOwn)
        .Field("padding", &Mask::padding);
    Class<LayoutElement, Component>("LayoutElement")
        .Field("ignoreLayout", &LayoutElement::ignoreLayout)
        .Field("least", &LayoutElement::least)
        .Field("preferred", &LayoutElement::preferred)
        .Field("flexible", &LayoutElement::flexible);
    RegisterLayout();

    // Graphics such as Plate and RawImage build their meshes from GetRectangle. The need for a
    // Rectangle is stated here and not repeated at the derived classes.
    Class<Graphic, Component>("Graphic")
        .StandsOn<Rectangle>()
        .Property("colour", &Graphic::GetColour, &Graphic::SetColour, 17733227803270186318u)
        .Field("material", &Graphic::material)
        .Field("takesTouches", &Graphic::takesTouches);
    Class<TouchArea, Graphic>("TouchArea");
    Enumeration<Image::Mode>("ImageMode", {{"Simple", Image::Mode::Simple},
                                           {"Sliced", Image::Mode::Sliced},
                                           {"Tiled", Image::Mode::Tiled},
                                           {"Filled", Image::Mode::Filled}});
    Enumeration<Image::Fill>("ImageFill", {{"Horizontal", Image::Fill::Horizontal},
                                           {"Vertical", Image::Fill::Vertical},
                                           {"Radial90", Image::Fill::Radial90},
                                           {"Radial180", Image::Fill::Radial180},
                                           {"Radial360", Image::Fill::Radial360}});
    Class<Image, Graphic>("Image")
        .Field("sprite", &Image::sprite)
        .Field("mode", &Image::mode)
        .Field("fill", &Image::fill)
        .Property("fillAmount", &Image::fillAmount, &Image::SetFillAmount, 8500393072989325128u)
        .Field("fillOrigin", &Image::fillOrigin)
        .Field("fillClockwise", &Image::fillClockwise)
        .Field("keepAspect", &Image::keepAspect)
        .Field("borderScale", &Image::borderScale);
    // `kept` is left out: only SetTexture writes it, and it holds a texture just when one was
    // given as a shared pointer.
    Class<RawImage, Graphic>("RawImage").Field("texture", &RawImage::texture).Field("uv", &RawImage::uv);
    // Needs no setter, because Plate::Round limits the radius at each use: 1000 on a box of 60 by
    // 20 becomes 10.
    Class<Plate, Graphic>("Plate").Field("round", &Plate::round);
    Class<Arc, Graphic>("Arc")
        .Field("thickness", &Arc::thickness)
        .Field("from", &Arc::from)
        .Field("to", &Arc::to)
        .Property("amount", &Arc::amount, &Arc::SetAmount);
    RegisterText(Class<Text, Graphic>("Text"));

    Class<VertexEffect, Component>("VertexEffect");
    Class<Shadow, VertexEffect>("Shadow")
        .Property("colour", &Shadow::colour, &Shadow::SetColour, 15937837349049480078u)
        .Field("distance", &Shadow::distance)
        .Field("useGraphicAlpha", &Shadow::useGraphicAlpha);
    Class<Outline, Shadow>("Outline");
    Class<VerticalGradient, VertexEffect>("VerticalGradient")
        .Field("top", &VerticalGradient::top)
        .Field("bottom", &VerticalGradient::bottom);

    RegisterControls();
    RegisterScrolling();

    // The three hooks capture nothing, so they depend on no object's lifetime. RegisterInterface
    // is to run once, as a second run would call Add for each of them again.
    Frame::OnCollect().Add([] { EventSystem::Process(); });
    Frame::OnLayout().Add([] { InterfaceDrawing::Prepare(); });
    // Drawing hangs on DrawList and not on Frame, because AddTo needs the list that is being
    // filled.
    DrawList::OnCollect().Add([](DrawList& list) { InterfaceDrawing::AddTo(list); });
}

}
