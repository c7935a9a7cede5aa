#pragma once

#include "sequencer/events/OrrinEvent.h"

namespace Pentaro::Orrin {

/// Names a frame, and may pause, stop or loop the sequence there.
class OrrinBookmarkEvent : public OrrinEvent {
public:
    enum class EOrrinBookmarkType : int {
        Ignore,
        Pause,
        Stop,
        Loop // back to the bookmark before it, or to the start
    };
    EOrrinBookmarkType bookmarkType = EOrrinBookmarkType::Ignore;
    std::string bookmarkName = "Le Bookmark";

    EOrrinEventType EventType() const override { return EOrrinEventType::Bookmark; }
    void Initialize(OrrinSequence& sequence) override;
    void OnEnter(int frame) override;

    static void Register();

private:
    Engine::Ref<OrrinSequence> sequence;
};

}
