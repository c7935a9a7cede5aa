#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Vectors.h"

/// What a player sees of the interface in this frame.
namespace Journey::Screen {

/// Something that takes clicks.
struct Button {
    std::string path;         // names of objects from the root down
    Engine::Vector2 pixel{0}; // where a finger would hit it
    std::string problem;      // why a tap would do nothing; empty if it works

    /// True for its own name, and for that name behind those of some objects above it: "Buy", "Gems/Buy".
    bool HasName(const std::string& name) const;
};

/// In the order of the interface, the hidden ones too.
std::vector<Button> Buttons();
/// What hides the buttons of that name, a line each, and which members of the game's objects refer to it.
std::string WhyHidden(const std::string& name);
/// Those without a problem.
std::vector<Button> WorkingButtons();
/// The one of that name, or the Nth of several.
std::optional<Button> WorkingButton(const std::string& name, int number);

/// The button that a touch at the tip of the tutorials' hand would hit; none if no hand shows, or none is there.
std::optional<Button> ButtonUnderHand();

/// A list still moves from the last drag, so that a touch would only stop it.
bool IsGliding();

/// Labels and numbers that show.
std::vector<std::string> Texts();
/// The labels among them that lose a line, or are wider than their rectangle.
std::vector<std::string> CutTexts();

/// From the upper left corner of a picture of 540 x 960, stretched over the screen.
Engine::Vector2 ToPixel(double x, double y);

}
