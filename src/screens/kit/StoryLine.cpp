/*
 * Says a story line once per player: `Say` notes the key in the preferences, splits its text over
 * two labels and plays the sequence that shows them. `End` acts only while that sequence plays.
 */
#include "screens/kit/StoryLine.h"

#include "core/localisation/L10n.h"
#include "core/prefs/UserPrefs.h"
#include "engine/registry/Class.h"
#include "screens/kit/Piece.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void StoryLine::Say(const std::string& key) {
    // The note is stored under the text's key, so a renamed key counts as a line not yet said.
    const std::string said = "StoryLine." + key;
    if (UserPrefs::GetBool(said, false)) return;
    UserPrefs::SetBool(said, true);
    UserPrefs::SaveDelayed();

    const std::string text = L10n::GetText(key);
    const size_t lineEnd = text.find('\n');
    const bool hasSecond = lineEnd != std::string::npos;
    // "Hello\nthere" becomes "Hello" and "there". Without a line break `lineEnd` is `npos`, and
    // the first label gets the whole text; further breaks stay in the second.
    first->SetText(text.substr(0, lineEnd));
    second->SetText(hasSecond ? text.substr(lineEnd + 1) : "");
    sequence->SetBoolParameter("HasSecond", hasSecond);
    sequence->Play(true, false, Pentaro::Orrin::OrrinSequencePlayFlags::kPersistOnDisable, after);
}

void StoryLine::End() {
    if (sequence->Playing()) sequence->Play(false, true);
}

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
