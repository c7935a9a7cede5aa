/*
 * Ties each kind of cell data to the controller that shows it, by answering CellControllerType
 * through one shared template.
 */
#include "settings/cells/SettingsCellData.h"

#include "settings/cells/SettingsCellControllers.h"

namespace Brenvik::Velmora {

template <class Controller> static const Engine::Type& ShownBy() {
    return CellDataOf<Controller>().CellControllerType();
}

// With the bodies here, SettingsCellData.h doesn't have to include the controllers. Data paired
// with the wrong controller would make Take throw.
const Engine::Type& CheckboxCellData::CellControllerType() const { return ShownBy<CheckboxCellController>(); }
const Engine::Type& SettingsButtonCellData::CellControllerType() const {
    return ShownBy<SettingsButtonCellController>();
}
const Engine::Type& PerformanceCellData::CellControllerType() const { return ShownBy<PerformanceCellController>(); }
const Engine::Type& GooglePlayCellData::CellControllerType() const { return ShownBy<GooglePlayCellController>(); }
const Engine::Type& AchievementCellData::CellControllerType() const { return ShownBy<AchievementCellController>(); }
const Engine::Type& CountryPreviewCellData::CellControllerType() const {
    return ShownBy<CountryPreviewCellController>();
}

}
