#include "core/Register.h"
#include "core/localisation/LocalizationAsset.h"
#include "core/util/BitUtils.h"
#include "core/util/CryptoUtils.h"
#include "core/util/Entries.h"
#include "core/util/Gzip.h"
#include "core/util/NonReallocatingList.h"
#include "core/util/ResourcesCache.h"
#include "core/util/SimpleFileReaderWriter.h"
#include "core/util/StringUtils.h"
#include "core/util/VersionUtils.h"
#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;

namespace {

TEST(StringUtils, SplitsAtCommasOutsideQuotes) {
    using StringUtils::CommaDelimitedListToStringList;
    EXPECT_THAT(CommaDelimitedListToStringList("a,,b"), ElementsAre("a", "", "b"));
    EXPECT_THAT(CommaDelimitedListToStringList("a,"), ElementsAre("a", ""));
    EXPECT_THAT(CommaDelimitedListToStringList(""), ElementsAre(""));
    EXPECT_THAT(CommaDelimitedListToStringList("\"x,y\",z"), ElementsAre("\"x,y\"", "z"));
    EXPECT_THAT(StringUtils::Split(" a ,(b,(c),d), ", ",", true, true, "()"), ElementsAre("a", "(b,(c),d)"));
    EXPECT_THROW(StringUtils::Split("a", ",", false, false, "'"), ArgumentError);
}

TEST(Gzip, ComesBackAndRefusesWhatIsNone) {
    Bytes bytes(100'000, 'x');
    Bytes packed = Gzip::CompressBytes(bytes);
    EXPECT_LT(packed.size(), bytes.size() / 50);
    EXPECT_EQ(Gzip::DecompressBytes(packed), bytes);
    EXPECT_TRUE(Gzip::CompressBytes({}).empty());
    EXPECT_THROW(Gzip::DecompressBytes(bytes), FormatError);
    EXPECT_THROW(Gzip::DecompressBytes(packed, 99'999), FormatError);
    Bytes twice = packed;
    twice.insert(twice.end(), packed.begin(), packed.end());
    EXPECT_EQ(Gzip::DecompressBytes(twice).size(), 200'000);
    packed.resize(packed.size() / 2);
    EXPECT_THROW(Gzip::DecompressBytes(packed), FormatError);
}

TEST(Entries, OneThatIsWrongCostsItself) {
    const auto half = [](const Json& entry) {
        if (entry.AsInt() % 2 != 0) throw ArgumentError("odd");
        return entry.AsInt() / 2;
    };
    EXPECT_THAT(ReadEntries(Json::Parse("[2,3,8]"), "numbers", half), ElementsAre(1, 4));
    EXPECT_THAT(ReadEntries(Json(6), "numbers", half), ElementsAre(3));
    EXPECT_THAT(ReadEntries(Json(), "numbers", half), ElementsAre());
}

TEST(CryptoUtils, Sha1) { EXPECT_EQ(CryptoUtils::Sha1("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d"); }

TEST(VersionUtils, MissingNumbersAreZero) {
    EXPECT_EQ(VersionUtils::ParseMissingToZero("1.2").ToText(), "1.2.0.0");
    EXPECT_LT(VersionUtils::ParseMissingToZero("1.9.3"), VersionUtils::ParseMissingToZero("1.10"));
    for (const char* text : {"", "1", "1.2.3.4.5", "1.-2", "1.x"})
        EXPECT_THROW(VersionUtils::ParseMissingToZero(text), FormatError) << text;
}

TEST(BitUtils, PositionsBeyond32) {
    EXPECT_EQ(BitUtils::SetBit(0, 40), int64_t{1} << 40);
    EXPECT_TRUE(BitUtils::IsBitSet(INT64_MIN, 63));
    EXPECT_EQ(BitUtils::UnsetBit(INT64_MIN, 63), 0);
}

TEST(NonReallocatingList, RefusesToGrowWhileDeveloping) {
    EXPECT_THROW(NonReallocatingList<int>(0), ArgumentOutOfRangeError);
    NonReallocatingList<int> list(2);
    list.Add(1);
    list.Insert(0, 2);
    BuildConfig::SetFlavour(BuildConfig::Flavour::Development);
    EXPECT_THROW(list.Add(3), ReallocateException);
    EXPECT_THAT(list, ElementsAre(2, 1));
    BuildConfig::SetFlavour(BuildConfig::Flavour::Release);
    list.Add(3);
    EXPECT_EQ(list.Count(), 3);
}

TEST(ResourcesCache, LastHolderLetsTheResourceGo) {
    using Cache = ResourcesCache<LocalizationAsset>;
    RegisterEngine();
    RegisterCore();
    Content::AddFile("held.json", R"({"type": "LocalizationAsset"})");
    EXPECT_EQ(Cache::Load("missing"), nullptr);
    EXPECT_FALSE(Cache::IsLoaded("missing"));

    Ref<LocalizationAsset> asset = Cache::Load("held")->ref.Get();
    EXPECT_EQ(Cache::GetOrLoad("held")->count, 1);
    EXPECT_EQ(Cache::Load("held")->count, 2);
    Cache::Unload("held");
    Content::UnloadUnused();
    EXPECT_TRUE(asset);
    Cache::Unload(asset);
    EXPECT_FALSE(Cache::IsLoaded(asset));
    Content::UnloadUnused();
    EXPECT_FALSE(asset);
    Content::Close();
}

TEST(JsonFileReaderWriter, DamagedFileIsLoggedAndReadsAsMissing) {
    EXPECT_THROW(JsonFileReaderWriter(" "), ArgumentNullError);
    JsonFileReaderWriter file(testing::TempDir() + "JsonFileReaderWriterTest.json");
    file.WriteJson(Json::Object({{"a", 1}}));
    EXPECT_EQ(file.ReadJson()["a"].AsInt(), 1);
    int errors = Log::ErrorsSoFar().count;
    file.WriteJson({});
    EXPECT_FALSE(file.ReadJson().Exists());
    EXPECT_EQ(Log::ErrorsSoFar().count, errors);
    file.WriteContent("{");
    EXPECT_FALSE(file.ReadJson().Exists());
    EXPECT_EQ(Log::ErrorsSoFar().count, errors + 1);
    Files::Delete(file.FilePath());
    EXPECT_FALSE(file.ReadJson().Exists());
    EXPECT_EQ(Log::ErrorsSoFar().count, errors + 1);
}

}
