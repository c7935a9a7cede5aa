/*
 * Hands the registry the sound enumerations, records and classes under string names, together with
 * pointers to their members, so that content can refer to them. A single function does the work in
 * one pass: enumerations, then records, then the classes that derive from an asset. Types that
 * have a `Register` of their own are called from here rather than described here. A flag lets the
 * pass run once, however often it is asked for.
 */
#include "sound/Register.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventBehaviour.h"
#include "sound/AudioEventObject.h"
#include "sound/ClimbingAudioEventData.h"
#include "sound/MainAudioPlayer.h"

namespace Brenvik {

using Engine::Class;
using Engine::Enumeration;
using Engine::RecordClass;

// The flag is set before the first registration, so a repeated call returns at once, and so would
// a call made from within one of the registrations below.
void RegisterSoundEvents() {
    static bool done = false;
    if (done) return;
    done = true;
    // Each string is written apart from its enumerator. The compiler notices when an enumerator is
    // renamed, but not when a string no longer matches it, so the two have to be kept in step by
    // hand. The same holds for the enumerations that follow.
    Enumeration<EPlayMode>("EPlayMode", {{"Sequential", EPlayMode::Sequential},
                                         {"Probability", EPlayMode::Probability},
                                         {"RandomNoRepeat", EPlayMode::RandomNoRepeat},
                                         {"UserDefined", EPlayMode::UserDefined},
                                         {"Custom", EPlayMode::Custom},
                                         {"RandomNoRepeatGlobal", EPlayMode::RandomNoRepeatGlobal}});
    Enumeration<ELoopMode>(
        "ELoopMode",
        {{"OneShot", ELoopMode::OneShot}, {"LoopSingle", ELoopMode::LoopSingle}, {"LoopCycle", ELoopMode::LoopCycle}});
    Enumeration<EPriority>(
        "EPriority",
        {{"Low", EPriority::Low}, {"Normal", EPriority::Normal}, {"High", EPriority::High}, {"Epic", EPriority::Epic}});
    Enumeration<StealInstance>("StealInstance", {{"Dont", StealInstance::Dont},
                                                 {"StealOldest", StealInstance::StealOldest},
                                                 {"StealNewest", StealInstance::StealNewest}});
    Enumeration<EAudioEventDataAttributes>("EAudioEventDataAttributes",
                                           {{"None", EAudioEventDataAttributes::None},
                                            {"StopOnSceneChange", EAudioEventDataAttributes::StopOnSceneChange}});

    // The string is the name for content, the member pointer says where the value lives. Renaming
    // the member in code can leave the string as it is, and with it the name that content uses.
    RecordClass<AudioMinMax>("AudioMinMax")
        .Field("minLimit", &AudioMinMax::minLimit)
        .Field("maxLimit", &AudioMinMax::maxLimit)
        .Field("min", &AudioMinMax::min)
        .Field("max", &AudioMinMax::max);
    RecordClass<AudioEventDataFade>("AudioEventDataFade")
        .Field("fadeInTime", &AudioEventDataFade::fadeInTime)
        .Field("fadeOutTime", &AudioEventDataFade::fadeOutTime)
        .Field("fadeInCurve", &AudioEventDataFade::fadeInCurve)
        .Field("fadeOutCurve", &AudioEventDataFade::fadeOutCurve);
    // `spatialBlend`, `spread` and `reverbZoneMix` each come with a second field ending in
    // `Curve`, and the rolloff has a mode and a curve. These are separate members with separate
    // names, so a change to one of a pair doesn't reach the other.
    RecordClass<AudioSourceData>("AudioSourceData")
        .Field("mixer", &AudioSourceData::mixer)
        .Field("mixerGroup", &AudioSourceData::mixerGroup)
        .Field("bypassEffects", &AudioSourceData::bypassEffects)
        .Field("bypassListenerEffects", &AudioSourceData::bypassListenerEffects)
        .Field("bypassReverbZones", &AudioSourceData::bypassReverbZones)
        .Field("dopplerLevel", &AudioSourceData::dopplerLevel)
        .Field("panStereo", &AudioSourceData::panStereo)
        .Field("spatialBlend", &AudioSourceData::spatialBlend)
        .Field("spread", &AudioSourceData::spread)
        .Field("reverbZoneMix", &AudioSourceData::reverbZoneMix)
        .Field("minDistance", &AudioSourceData::minDistance)
        .Field("maxDistance", &AudioSourceData::maxDistance)
        .Field("rolloffMode", &AudioSourceData::rolloffMode)
        .Field("rolloffCurve", &AudioSourceData::rolloffCurve)
        .Field("reverbZoneMixCurve", &AudioSourceData::reverbZoneMixCurve)
        .Field("spatialBlendCurve", &AudioSourceData::spatialBlendCurve)
        .Field("spreadCurve", &AudioSourceData::spreadCurve);
    RecordClass<AudioEventDataClip>("AudioEventDataClip")
        .Field("clipReference", &AudioEventDataClip::clipReference)
        .Field("probability", &AudioEventDataClip::probability)
        .Field("volume", &AudioEventDataClip::volume)
        .Field("pitch", &AudioEventDataClip::pitch)
        .Field("startPoints", &AudioEventDataClip::startPoints)
        .Field("beatsPerMinute", &AudioEventDataClip::beatsPerMinute)
        .Field("leadInLength", &AudioEventDataClip::leadInLength)
        .Field("leadOutLength", &AudioEventDataClip::leadOutLength);
    RecordClass<CustomPlayModeEntry>("CustomPlayModeEntry")
        .Field("playMode", &CustomPlayModeEntry::playMode)
        .Field("value", &CustomPlayModeEntry::value);
    // Has no fields here. It is registered so that it can be named as the parent of
    // `AudioEventData`, whose entry follows it; keep the parent ahead of the child.
    Class<AbstractAudioEventData, Engine::Asset>("AbstractAudioEventData");
    Class<AudioEventData, AbstractAudioEventData>("AudioEventData")
        .Field("audioDefinitions", &AudioEventData::audioDefinitions)
        .Field("sourceData", &AudioEventData::sourceData)
        .Field("playMode", &AudioEventData::playMode)
        .Field("loopMode", &AudioEventData::loopMode)
        .Field("priority", &AudioEventData::priority)
        .Field("instanceLimit", &AudioEventData::instanceLimit)
        .Field("stealInstance", &AudioEventData::stealInstance)
        .Field("customPlayModeList", &AudioEventData::customPlayModeList)
        .Field("overlappingLimitRelativeLength", &AudioEventData::overlappingLimitRelativeLength)
        .Field("volume", &AudioEventData::volume)
        .Field("pitch", &AudioEventData::pitch)
        .Field("fadeInOut", &AudioEventData::fadeInOut)
        .Field("crossFade", &AudioEventData::crossFade)
        .Field("attributes", &AudioEventData::attributes);
    // Its parent is the asset class itself, not `AbstractAudioEventData`: it holds `dataArray` and
    // is registered as no kind of audio event data.
    Class<AudioEventDataArray, Engine::Asset>("AudioEventDataArray")
        .Field("dataArray", &AudioEventDataArray::dataArray);
    // This type and the next three register from a static method of their own. Such a method can
    // name private members, which this free function can't: `MainAudioPlayer`, for one, keeps the
    // methods meant for content private.
    ClimbingAudioEventData::Register();
    AudioEvent::Register();
    AudioEventBehaviour::Register();
    MainAudioPlayer::Register();
    // Registered as a record, so unlike the classes above it names no parent.
    RecordClass<AudioEventObject>("AudioEventObject")
        .Field("audioEventData", &AudioEventObject::audioEventData)
        .Field("volume", &AudioEventObject::volume)
        .Field("pitch", &AudioEventObject::pitch)
        .Field("delay", &AudioEventObject::delay)
        .Field("attachTransform", &AudioEventObject::attachTransform)
        .Field("userDefinedPlayIndex", &AudioEventObject::userDefinedPlayIndex);
}

}
