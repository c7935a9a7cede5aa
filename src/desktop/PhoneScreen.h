#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace Brenvik::Velmora {

/// What a phone draws over the game. This one draws nothing and has no window: the program sets one that does.
class PhoneScreen {
public:
    virtual ~PhoneScreen() = default;

    /// With a window, addresses open in the system's browser.
    virtual bool HasWindow() const { return false; }
    virtual void Minimise() {}

    // The picture that covers the start.
    virtual void SetSplashProgress(float progress) { (void)progress; } // 0 to 1
    virtual void SetSplashTip(const std::string& text, std::optional<int32_t> colour, std::optional<int32_t> outline) {
        (void)text;
        (void)colour;
        (void)outline;
    }
    virtual void HideSplash() {}

    /// A card that stands for what a phone would show now, and waits for the player to finish or cancel it.
    struct Card {
        std::string kind;   // "purchase", "video" or "advert"
        std::string detail; // a line of its own, such as the price
        std::function<void(bool finished)> onAnswer;
    };
    /// False if this screen has no such card.
    virtual bool ShowCard(const Card& card) {
        (void)card;
        return false;
    }
    virtual void HideCard() {}
};

}
