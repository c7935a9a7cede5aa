#pragma once

#include "effects/audio/GameAudioEventManager.h"
#include "engine/objects/Asset.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

class BossData;
class WorldLook;

/// During an upgrade the camera moves so far towards a point. With a distance of 0 it stays.
struct CameraZoomData {
    Engine::Vector3 targetPoint{0};
    float zoomPathDistance = 0;
};

/// Positions are those that the attraction has while its world is the one shown.
struct AttractionData {
    std::string name;
    std::string title;                       // the key of what players call it
    bool hangs = false;                      // its price tag hangs below it, since others stand behind it
    int worldIndex = 0, attractionIndex = 0; // its places in the lists of islands, and of its island's attractions
    int levelsCount = 0;                     // one more than its upgrades
    Engine::Vector3 upgradeButtonPosition{0};
    // One for each upgrade.
    Engine::List<Engine::Vector3> multiplierVfxOrigins;
    Engine::List<CameraZoomData> cameraZoomDatas;

    /// The path of the picture of what it is from that level on, which counts from 1. `tools/run.sh faces` takes them.
    std::string PictureOf(int level) const;
};

/// One of the builder's islands, with all that differs between them. `BuilderData` lists them.
class Island : public Engine::Asset {
public:
    std::string path;    // of its template
    std::string nameKey; // of what players call it
    Engine::Ref<Engine::Sprite> sign;
    Engine::Ref<WorldLook> look;
    Engine::Ref<BossData> boss;
    GameAudioEventManager::MusicBuilderTypeData ambience;
    Engine::List<AttractionData> attractions;

    static void Register();
};

}
