#include "core/services/video/VideoGalleryPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/services/video/VideoGalleryManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void VideoGalleryPlugin::OpenVideoGalleryView(const std::string& videoId) {
    AndroidPluginManager::Instance().ActivityCall("openVideoGalleryView", {videoId});
}
void VideoGalleryPlugin::OpenVideoGalleryView(const std::string& videoId, const std::string& room) {
    AndroidPluginManager::Instance().ActivityCall("openVideoGalleryView", {videoId, room});
}
void VideoGalleryPlugin::OpenVideoGalleryViewWithUrl(const std::string& videoUrl) {
    AndroidPluginManager::Instance().ActivityCall("openVideoGalleryViewWithUrl", {videoUrl});
}
void VideoGalleryPlugin::ReportVGButtonImpression() {
    AndroidPluginManager::Instance().ActivityCall("reportVGButtonImpression");
}

void VideoGalleryPlugin::SetVideoGalleryReady(const std::string& ready) {
    videoGalleryManager->SetReady(IsTrue(ready));
}

void VideoGalleryPlugin::Register() {
    Engine::Class<VideoGalleryPlugin, Engine::Component>("VideoGalleryPlugin")
        .Call("_SetVideoGalleryReady", &VideoGalleryPlugin::SetVideoGalleryReady);
}

}
