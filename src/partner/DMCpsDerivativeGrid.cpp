#include "partner/DMCpsDerivativeGrid.h"

#include "monetisation/channel/ChannelInfo.h"

namespace Brenvik::Velmora {

void DMCpsDerivativeGrid::ParseGridConfig(const Engine::Json& node) {
    if (Dromel::ChannelInfo::Instance().mChannel != Dromel::MC::M_cps || !node.IsObject()) return;
    derivativeUrl = node["url"].AsText();
    if (derivativeUrl.empty()) return;
    waitSessonID = node["ss"].AsInt();
    enable = true;
}

}
