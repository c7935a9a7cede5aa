#include "sequencer/SequencerTest.h"
#include "sequencer/properties/OrrinAnimationDataProperties.h"
#include "sequencer/properties/OrrinTriggerPropertyBase.h"
#include "sequencer/properties/OrrinUtility.h"

namespace Pentaro::Orrin {
namespace {

using namespace Engine;

TEST_F(SequencerTest, KeysAreHashesOfNames) {
    EXPECT_EQ(OrrinUtility::HashString("INVALID_PROPERTY"), OrrinUtility::invalidHash);
    EXPECT_EQ(OrrinUtility::HashString("Trail.LifeTime"), 11203857682309984198u);
}

TEST_F(SequencerTest, PropertiesAreOnlyBoundToMembersThatFit) {
    using Compiler::PropertyReflectionCompiledOutput;
    struct Switch : Compiler::OrrinTriggerPropertyBase<bool> {
    } call;
    OrrinAnimationDataPropertyFloat value;
    auto configure = [&](const char* member) {
        call.targetHash = value.targetHash = HashOf(member);
        try {
            PropertyReflectionCompiledOutput::ConfigureOrrinTriggerProperty(&call);
        } catch (const KeyNotFoundError&) {
            return "no such key";
        } catch (const InvalidCastError&) {
            try {
                PropertyReflectionCompiledOutput::ConfigureOrrinAnimationProperty(&value);
                return "value";
            } catch (const InvalidCastError&) {
                return "neither";
            }
        }
        return "call";
    };
    EXPECT_THROW(call.OnEnter(), NullReferenceError);
    EXPECT_THROW(value.GetValue(nullptr), NullReferenceError);
    EXPECT_STREQ(configure("Lamp.Switch(bool)"), "call");
    EXPECT_STREQ(configure("Lamp.Dim(float)"), "neither");
    EXPECT_STREQ(configure("Lamp.brightness: float"), "no such key");
    EXPECT_STREQ(configure("Lamp.on"), "neither");
    EXPECT_STREQ(configure("Lamp.brightness"), "value");
    EXPECT_EQ(value.GetValue(nullptr), 0);
    EXPECT_THROW(value.GetValue(&SceneObject::Create("no lamp")), NullReferenceError);
}

}
}
