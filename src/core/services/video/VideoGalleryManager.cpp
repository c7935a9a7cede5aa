#include "core/services/video/VideoGalleryManager.h"

#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/PushManager.h"
#include "core/services/video/VideoGalleryPlugin.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik {

void VideoGalleryManager::Init() {
    pushManager->onPushStart.Add(this, &VideoGalleryManager::OnPush);
    pushManager->onPushReceive.Add(this, &VideoGalleryManager::OnPush);
}

void VideoGalleryManager::OnPush(const Engine::Json& eventData) {
    pushVideoId = ParseVideoUrl(eventData["action"].AsText());
}

std::string VideoGalleryManager::ParseVideoUrl(const std::string& videoUrl) {
    const auto address = Engine::Http::Address::Parse(videoUrl);
    if (!address || address->host != "video") return {};

    const std::string rest = address->query.empty() ? address->path : address->path + "?" + address->query;
    size_t first = rest.find_first_not_of('/');
    if (first == std::string_view::npos) return {};
    return rest.substr(first, rest.find_last_not_of('/') - first + 1);
}

void VideoGalleryManager::SetReady(bool value) {
    ready = value;
    if (ready) ParseBadge();
}

void VideoGalleryManager::ParseBadge() {
    const Engine::Json& grid = gridManager->JsonData();
    if (!grid.Exists()) return;
    badgeTime = UserPrefs::GetDateTime(LastBadgeTimestampPref);
    auto milliseconds = Engine::ParseInt64(grid["videoGalleryBadgeTimestamp"].AsText());
    if (!milliseconds) return;
    auto time = Engine::DateTime::FromUnixMilliseconds(*milliseconds);
    if (time > Engine::Clock::UtcNow() || time > badgeTime) {
        badge = grid["videoGalleryBadge"].AsInt();
        badgeTime = time;
    }
}

void VideoGalleryManager::OpenVideoGalleryView(const std::string& videoId, const std::string& room) {
    videoGalleryPlugin->OpenVideoGalleryView(videoId, room);
    badge = 0;
    UserPrefs::SetDateTime(LastBadgeTimestampPref, badgeTime);
    UserPrefs::SaveDelayed(1.2f);
    pushVideoId.clear();
}

}
