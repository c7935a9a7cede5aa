#include "screens/kit/StoryLine.h"

#include "core/localisation/L10n.h"
#include "core/prefs/UserPrefs.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/kit/Piece.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void StoryLine::Say(const std::string& key) {
    const std::string said = "StoryLine." + key;
    if (UserPrefs::GetBool(said, false)) return;
    UserPrefs::SetBool(said, true);
    UserPrefs::SaveDelayed();

    const std::string text = L10n::GetText(key);
    const size_t lineEnd = text.find('\n');
    const bool hasSecond = lineEnd != std::string::npos;
    first->SetText(text.substr(0, lineEnd));
    second->SetText(hasSecond ? text.substr(lineEnd + 1) : "");
    sequence->SetBoolParameter("HasSecond", hasSecond);
    sequence->Play(true, false, Pentaro::Orrin::OrrinSequencePlayFlags::kPersistOnDisable, after);
    end = Clock::SinceStart() + after + sequence->Duration();
}

void StoryLine::End() {
    if (sequence->Playing()) sequence->Play(false, true);
    end = 0;
}

float StoryLine::SecondsLeft() const { return static_cast<float>(std::max(end - Clock::SinceStart(), 0.0)); }

// It goes on when the screen that covers it is gone.
void StoryLine::WhenDisabled() { left = SecondsLeft(); }
void StoryLine::WhenEnabled() { end = Clock::SinceStart() + left; }

void StoryLine::Register() {
    Class<StoryLine, Component>("StoryLine")
        .Field("First", &StoryLine::first)
        .Field("Second", &StoryLine::second)
        .Field("After", &StoryLine::after)
        .Call("Say", &StoryLine::Say)
        .Field("Sequence", &StoryLine::sequence)
        .Uses({"HasSecond"});
}

}
