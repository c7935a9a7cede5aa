#pragma once

#include <optional>
#include <vector>

#include "core/platform/BuildStore.h"
#include "settings/SettingsData.h"
#include "settings/cells/SettingsCellData.h"

namespace Brenvik::Velmora {

using SettingsRows = std::vector<std::shared_ptr<SettingsCellData>>;

/// The rows of the settings, from the top, with their values.
SettingsRows RowsOfSettings(StoreGroup group, const SettingsData& settings);
/// The rows of the legal terms. The one for the country shows if there is a code, which is empty while nobody knows it.
SettingsRows RowsOfLegalTerms(StoreGroup group, bool showChildSafe, bool showEPrivacy,
                              const std::optional<std::string>& countryCode);
/// Gives a row the value that it shows. One that shows none stays as it is.
void CopySettingTo(SettingsCellData& row, const SettingsData& settings);

}
