#pragma once

#include "engine/interface/controls/ListCell.h"
#include "engine/interface/controls/RecyclingList.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;

struct CountryOverrideCellData {
    static constexpr float CellSize = 140;

    std::string countryCode; // two letters, by ISO 3166
    std::string name;        // in the player's language
    bool isSelected = false;
};

class CountryOverrideCellView : public Engine::ListCell {
public:
    void SetData(const CountryOverrideCellData& country, VqGameStateManager& manager);

    static void Register();

private:
    Engine::Ref<GameActionButton> button;
    Engine::Ref<Piece> row;
    Engine::Ref<Engine::SceneObject> tick;
};

/// The list of countries, by name.
class CountryOverrideUIController : public OffsetedUIController, public Engine::ListSource {
public:
    void OnAwake() override;
    /// Opens the list at the selected country, or at its start if there is none.
    void SetData(const std::string& selectedCountryCode);

    int Count(Engine::RecyclingList&) override { return static_cast<int>(countries.size()); }
    float Size(Engine::RecyclingList&, int) override { return CountryOverrideCellData::CellSize; }
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;
    void WhenDestroyed() override;

    static void Register();

private:
    Engine::Ref<GameActionButton> closeButton;
    Engine::Ref<Engine::RecyclingList> scroller;
    Engine::Ref<CountryOverrideCellView> cellTemplate;

    std::vector<CountryOverrideCellData> countries;
};

}
