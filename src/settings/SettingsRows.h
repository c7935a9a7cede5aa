#pragma once

#include <vector>

#include "core/platform/BuildStore.h"
#include "settings/SettingsData.h"
#include "settings/cells/SettingsCellData.h"

namespace Brenvik::Velmora {

using SettingsRows = std::vector<std::shared_ptr<SettingsCellData>>;

/// The rows of the settings, from the top, with their values.
SettingsRows RowsOfSettings(StoreGroup group, const SettingsData& settings);
/// The rows of the legal terms. Without a country code there is no row for the country.
SettingsRows RowsOfLegalTerms(StoreGroup group, bool showChildSafe, bool showEPrivacy, const std::string& countryCode);
/// Gives a row the value that it shows. One that shows none stays as it is.
void CopySettingTo(SettingsCellData& row, const SettingsData& settings);

}
