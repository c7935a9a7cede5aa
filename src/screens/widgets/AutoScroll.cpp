#include "screens/widgets/AutoScroll.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void AutoScroll::Init() {
    scrollRect = GetComponent<Engine::ScrollRectangle>();
    content = scrollRect->content;
    content->SetAnchoredPosition({content->AnchoredPosition().x, std::abs(content->OffsetMin().y)});
}

void AutoScroll::OnUpdate() {
    if (!scrollingEnabled) return;
    if (content->AnchoredPosition().y > minScroll)
        content->SetPosition(content->Position() - Engine::Up * scrollSpeed * Engine::Clock::FrameStep());
    else
        scrollingEnabled = false;
}

void AutoScroll::Register() {
    Engine::Class<AutoScroll, Engine::Component>("AutoScroll")
        .Field("scrollSpeed", &AutoScroll::scrollSpeed)
        .Field("minScroll", &AutoScroll::minScroll)
        .Call("Init", &AutoScroll::Init, 17948113974481197230u)
        .Call("EnableScrolling", &AutoScroll::EnableScrolling, 4738189331124546546u);
}

}
