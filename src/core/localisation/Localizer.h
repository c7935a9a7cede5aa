#pragma once

#include "core/localisation/L10n.h"
#include "engine/interface/Text.h"

namespace Brenvik {

/// Shows a text of the game in the text control beside it. Without a key, the authored text is the key.
class Localizer : public Engine::Component {
public:
    bool dynamic = false; // the text comes from code
    bool allCaps = false;
    bool asianBold = false;
    std::string key;

    /// For texts from code; the key above stays as it is.
    template <class... A> void Localize(std::string_view newKey, const A&... args) {
        CheckDynamic();
        Show(L10n::GetText(newKey, args...));
    }

    Engine::Text& GetText();

    void WhenEnabled() override { LocalizeStatic(); }
    void WhenStarted() override { LocalizeStatic(); }

    static void Register();

private:
    void LocalizeStatic();
    void CheckDynamic() const;
    void Show(std::string localized);

    Engine::Ref<Engine::Text> text;
};

}
