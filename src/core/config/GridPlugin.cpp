/*
 * Bridges the Android activity and the grid manager: stored text is fetched by a call into the
 * activity, while fresh text arrives through the method registered by name and is passed straight
 * on.
 */
#include "core/config/GridPlugin.h"

#include "core/config/GridManager.h"
#include "core/platform/AndroidPluginManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

std::string GridPlugin::LoadGridData() {
    return AndroidPluginManager::Instance().ActivityCall<std::string>("loadGridData");
}

void GridPlugin::OnFreshGridDataDownload(const std::string& text) { gridManager->OnFreshDataDownload(text); }

void GridPlugin::Register() {
    Class<GridPlugin, Component>("GridPlugin").Call("_OnFreshGridDataDownload", &GridPlugin::OnFreshGridDataDownload);
}

}
