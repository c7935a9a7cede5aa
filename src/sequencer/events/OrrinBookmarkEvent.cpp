/*
 * Carries out what a bookmark does to its sequence when its frame is entered. Initialize has to
 * come first, as it stores the sequence that OnEnter then pauses, stops or moves.
 */
#include "sequencer/events/OrrinBookmarkEvent.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Pentaro::Orrin {

void OrrinBookmarkEvent::Initialize(OrrinSequence& owner) {
    OrrinEvent::Initialize(owner);
    sequence = &owner;
}

void OrrinBookmarkEvent::OnEnter(int) {
    // Looked at anew on every entry, so a loop can end once a condition no longer holds.
    if (!ConditionsMet()) return;
    switch (bookmarkType) {
    case EOrrinBookmarkType::Ignore:
        return;
    case EOrrinBookmarkType::Pause:
        return sequence->Pause();
    case EOrrinBookmarkType::Stop:
        return sequence->Stop();
    case EOrrinBookmarkType::Loop:
        // Searches from the bookmark's own startFrame, not from the frame passed in. Null means
        // that none comes before it, and the sequence goes back to time 0.
        if (const std::string* name = sequence->FindFirstBookmarkBefore(startFrame))
            sequence->GoToBookmark(*name);
        else
            sequence->JumpToTime(0);
    }
}

void OrrinBookmarkEvent::Register() {
    using Type = EOrrinBookmarkType;
    Engine::Enumeration<Type>(
        "EOrrinBookmarkType",
        {{"Ignore", Type::Ignore}, {"Pause", Type::Pause}, {"Stop", Type::Stop}, {"Loop", Type::Loop}});
    Engine::Class<OrrinBookmarkEvent, OrrinEvent>("OrrinBookmarkEvent")
        .Field("bookmarkType", &OrrinBookmarkEvent::bookmarkType)
        .Field("bookmarkName", &OrrinBookmarkEvent::bookmarkName);
}

}
