#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

class VideoGalleryManager;

class VideoGalleryPlugin : public Engine::Component {
public:
    Engine::Wired<VideoGalleryManager> videoGalleryManager;

    void OpenVideoGalleryView(const std::string& videoId);
    void OpenVideoGalleryView(const std::string& videoId, const std::string& room);
    void OpenVideoGalleryViewWithUrl(const std::string& videoUrl);
    void ReportVGButtonImpression();

    static void Register();

private:
    void SetVideoGalleryReady(const std::string& ready);
};

}
