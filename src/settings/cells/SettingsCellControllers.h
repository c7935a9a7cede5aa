#pragma once

#include "ui_toolkit/scroll/AbstractCellController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class Switch;

/// What the rows of the settings share. Each throws if it is given the data of another kind of row.
class SettingsCellController : public AbstractCellController {
public:
    /// Registers all kinds of rows.
    static void Register();

protected:
    /// Takes the item, shows its sign, and returns it as what it has to be.
    template <class Data> const Data& Take(const std::shared_ptr<AbstractCellData>& item);

    Engine::Ref<Piece> row; // sign and label
    Engine::Ref<GameActionButton> button;
};

class CheckboxCellController : public SettingsCellController {
public:
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;

    Engine::Ref<Switch> checkbox;

private:
    std::weak_ptr<AbstractCellData> shownItem;
};

class SettingsButtonCellController : public SettingsCellController {
public:
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;
};

class PerformanceCellController : public SettingsCellController {
public:
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;

    Engine::Ref<GameActionButton> buttonLow, buttonMid, buttonHigh;
};

/// Signs in to the phone's game service, and out again.
class GooglePlayCellController : public SettingsCellController {
public:
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;

    Engine::Ref<Engine::SceneObject> googlePlayButton, checkmark;
};

class AchievementCellController : public SettingsCellController {
public:
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;

    Engine::Ref<Engine::SceneObject> achievementsArrow;
    Engine::Ref<GameActionButton> signInGooglePlayButton;
};

class CountryPreviewCellController : public SettingsCellController {
public:
    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;

    Engine::Ref<Piece> countryPreviewText;
};

}
