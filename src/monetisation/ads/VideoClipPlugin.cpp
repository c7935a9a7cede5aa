#include "monetisation/ads/VideoClipPlugin.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void VideoClipPlugin::Register() { Engine::Class<VideoClipPlugin, Engine::Component>("VideoClipPlugin"); }

}
