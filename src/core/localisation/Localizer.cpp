#include "core/localisation/Localizer.h"

#include "core/localisation/LocalizationSchema.h"
#include "engine/registry/Class.h"

namespace Brenvik {

Engine::Text& Localizer::GetText() {
    if (!text) text = GetComponent<Engine::Text>();
    return *text;
}

void Localizer::LocalizeStatic() {
    if (dynamic) return;
    // Enabled first and started right after: the first takes the authored text as key, the second shows its
    // translation.
    if (key.empty())
        key = GetText().GetText();
    else
        Show(L10n::GetText(key));
}

void Localizer::CheckDynamic() const {
    if (!dynamic)
        LocalizationSchema::Warning("Localizer", "A text that is changed from code needs the Dynamic flag: " + Name());
}

void Localizer::Show(std::string localized) {
    if (allCaps) localized = Engine::ToUpper(localized);
    if (asianBold && L10n::IsEasternLanguage()) localized = "<b>" + localized + "</b>";
    GetText().SetText(std::move(localized));
}

void Localizer::Register() {
    Engine::Class<Localizer, Engine::Component>("Localizer")
        .Field("Dynamic", &Localizer::dynamic)
        .Field("AllCaps", &Localizer::allCaps)
        .Field("AsianBold", &Localizer::asianBold)
        .Field("Key", &Localizer::key)
        .Field("Text", &Localizer::text);
}

}
