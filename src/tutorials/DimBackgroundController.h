#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/objects/List.h"

namespace Engine {
class FadeGroup;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// The tutorials' dim layer: it darkens the screen and takes its touches, but for the elements lifted above it.
class DimBackgroundController : public Engine::Component {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> sequence;
    Engine::Ref<Engine::FadeGroup> veil; // what darkens

    /// Lifts the element above the layer. It keeps its place on the screen, and its child "Spotlight", if it has one,
    /// shows behind it as it darkens. With `isLayoutGroup` its siblings don't close the gap; with `reparent` those that
    /// were lifted before go back first.
    void AddToBackground(Engine::Rectangle& element, bool isLayoutGroup, bool reparent);
    /// Each lifted element becomes the last child of the parent that it had.
    void ReparentToOriginalParent();

    void Dim();
    bool IsDark() const;
    /// The lifted elements go back.
    void Undim();
    void UndimAndBlock(bool instant);
    void BlockTouches();

    void EachLateFrame() override;
    static void Register();

private:
    void FadeSpotlight(const Engine::Rectangle& element);

    struct ChildParentPair {
        Engine::Ref<Engine::Rectangle> child, parent;
        bool isLayoutGroup = false;
        Engine::Vector2 anchoredPosition{0}; // in the parent
        Engine::Vector2 placeHere{0};        // in the dim layer; another one has been given by the element's screen
    };

    Engine::List<ChildParentPair> lifted;
};

}
