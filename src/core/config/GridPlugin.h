#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Brenvik {

class GridManager;

/// The native side of the remote configuration.
class GridPlugin : public Engine::Component {
public:
    Engine::Wired<GridManager> gridManager;

    /// The text that the native side keeps; empty when there is none.
    std::string LoadGridData();

    static void Register();

private:
    void OnFreshGridDataDownload(const std::string& text);
};

}
