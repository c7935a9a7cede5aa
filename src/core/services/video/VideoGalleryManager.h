#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik {

class GridManager;
class PushManager;
class VideoGalleryPlugin;

/// The gallery of videos about the game, with a badge on its button when there are new ones.
class VideoGalleryManager : public Engine::Object {
public:
    static constexpr const char* LastBadgeTimestampPref = "VideoGalleryManager.LastBadgeTimestamp";

    Engine::Wired<GridManager> gridManager;
    Engine::Wired<VideoGalleryPlugin> videoGalleryPlugin;
    Engine::Wired<PushManager> pushManager;

    Engine::DateTime badgeTime; // UTC, of the badge now offered
    int badge = 0;
    std::string pushVideoId; // named by the last push, until the gallery is opened

    void Init();
    bool Ready() const { return ready; }
    void SetReady(bool value);
    void OpenVideoGalleryView(const std::string& videoId, const std::string& room);

    /// "app://video/abc/" gives "abc"; any other address, and what is none, gives nothing.
    static std::string ParseVideoUrl(const std::string& videoUrl);

private:
    void OnPush(const Engine::Json& eventData);
    void ParseBadge();

    bool ready = false;
};

}
