#include "partner/DromelAutoAdHeight.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "monetisation/channel/ChannelInfo.h"

namespace Dromel {

void DromelAutoAdHeight::WhenCreated() {
    const int height = ChannelInfo::Instance().GetNativeNeedHeight();
    if (height >= 1) pnlContent->SetAnchoredPosition({0, -height});
}

void DromelAutoAdHeight::Register() {
    Engine::Class<DromelAutoAdHeight, Engine::Component>("DromelAutoAdHeight")
        .Field("pnlContent", &DromelAutoAdHeight::pnlContent);
}

}
