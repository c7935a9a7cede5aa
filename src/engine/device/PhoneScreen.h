#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Engine {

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

    /// Stands for a video or an advertisement ("video", "interstitial") until it is hidden.
    virtual void ShowPlaceholder(const std::string& what) { (void)what; }
    virtual void HidePlaceholder() {}
};

}
