/*
 * Builds a list of countries from a fixed table of codes, sorts it by translated name and feeds it
 * to a recycling list. SetData() fills the rows first and then reloads the scroller, which asks
 * this controller for the cells through View(). A click on a cell sends its country code to the
 * state as CountrySelected.
 */
#include "settings/legal/CountryOverrideUIController.h"

#include <algorithm>

#include "core/localisation/L10n.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "engine/values/Text.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "settings/cells/SettingsCellData.h"

namespace Brenvik::Velmora {

// The pieces join into one string, so the space at the end of a row matters: without it CM and CN
// would become the single code CMCN.
static constexpr std::string_view CountryCodes =
    "AD AE AF AG AL AM AO AR AT AU AZ BA BB BD BE BF BG BH BI BJ BN BO BR BS BT BW BY BZ CA CD CF CG CH CI CL CM "
    "CN CO CR CU CV CY CZ DE DJ DK DM DO DZ EC EE EG ER ES ET FI FJ FM FR GA GB GD GE GH GM GN GQ GR GT GW GY HN "
    "HR HT HU ID IE IL IN IQ IR IS IT JM JO JP KE KG KH KI KM KN KP KR KW KZ LA LB LC LI LK LR LS LT LU LV LY MA "
    "MC MD ME MG MH MK ML MM MN MR MT MU MV MW MX MY MZ NA NE NG NI NL NO NP NR NZ OM PA PE PG PH PK PL PS PT PW "
    "PY QA RO RS RU RW SA SB SC SD SE SG SI SK SL SM SN SO SR SS ST SV SY SZ TD TG TH TJ TL TM TN TO TR TT TV TZ "
    "UA UG US UY UZ VA VC VE VN VU WS YE ZA ZM ZW";

// Cells are reused for other countries, so both the tone and the tick are set on each call, for
// unselected rows as well.
void CountryOverrideCellView::SetData(const CountryOverrideCellData& country, VqGameStateManager& manager) {
    GetObject().SetName(country.countryCode);
    button->RegisterClick(manager, GameAction::CountrySelected, country.countryCode);
    row->SetText(country.name);
    row->SetTone(country.isSelected ? Tone::Sand : Tone::Bare);
    tick->SetActive(country.isSelected);
}

void CountryOverrideCellView::Register() {
    Engine::Class<CountryOverrideCellView, Engine::ListCell>("CountryOverrideCellView")
        .Field("Button", &CountryOverrideCellView::button)
        .Field("Row", &CountryOverrideCellView::row)
        .Field("Tick", &CountryOverrideCellView::tick);
}

void CountryOverrideUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
}

// May be called again, as it clears the old rows first. A code that isn't in the table marks no
// row.
void CountryOverrideUIController::SetData(const std::string& selectedCountryCode) {
    countries.clear();
    for (const auto& part : Engine::Split(CountryCodes, ' ')) {
        const std::string code(part);
        countries.push_back({code, L10n::GetText(CountryCodeLocalizationKey(code)), code == selectedCountryCode});
    }
    // Sorted by the names that the player reads, so the order differs between languages. Equal
    // names keep the order of the table.
    std::ranges::stable_sort(
        countries, [](const auto& a, const auto& b) { return Engine::CompareForReaders(a.name, b.name) < 0; });

    // Looked up after the sort, which moves the rows. If the marked country ends up third, the
    // difference from begin() is 2, and that is the index to jump to.
    const auto selected = std::ranges::find_if(countries, &CountryOverrideCellData::isSelected);
    scroller->SetSource(this);
    scroller->Reload();
    if (selected != countries.end())
        scroller->JumpTo(static_cast<int>(selected - countries.begin()), 0.5f, 0.5f, false);
}

// The index is a position in the sorted rows, the same order that the jump uses.
Engine::ListCell& CountryOverrideUIController::View(Engine::RecyclingList& list, int dataIndex, int) {
    auto& view = dynamic_cast<CountryOverrideCellView&>(list.GetView(*cellTemplate));
    view.SetData(countries[static_cast<size_t>(dataIndex)], *gameStateManager);
    return view;
}

void CountryOverrideUIController::WhenDestroyed() {
    // The scroller holds this object as its source, so it has to let go before the object is gone.
    if (scroller) scroller->SetSource(nullptr);
}

void CountryOverrideUIController::Register() {
    using This = CountryOverrideUIController;
    Engine::Class<This, OffsetedUIController>("CountryOverrideUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("Scroller", &This::scroller)
        .Field("CellTemplate", &This::cellTemplate);
}

}
