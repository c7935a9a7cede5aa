#include <gmock/gmock.h>

#include "core/logging/FileLogger.h"
#include "engine/storage/Files.h"
#include "screens/performance/TimingHistogram.h"
#include "support/WholeGame.h"
#include "user/services/DebugSettingsController.h"

using namespace Brenvik;
using namespace Brenvik::Velmora;
using namespace Engine;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

TEST(TimingHistogramTest, ALimitBelongsToTheNextBucket) {
    TimingHistogram histogram;
    EXPECT_THAT(histogram.ToString(), StartsWith("Frames: 0\n0-10: 0 (0.00 %)\n"));
    histogram.AppendTiming(0.010f);
    for (int i = 0; i < 7; ++i) histogram.AppendTiming(0.066f);
    EXPECT_THAT(histogram.ToString(), HasSubstr("\n10-12: 1 (12.50 %)\n"));
    EXPECT_THAT(histogram.ToString(), EndsWith("\n66-∞: 7 (87.50 %)"));
}

TEST(LogMailTest, LogsAreMailedOnRequestAndOnceForACrashThatCanBeMailed) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"canSendEmail": true}})");
    phone.expectedErrors = 1; // this platform only logs a crash's mail
    phone.Play([](VqGameStateManager&) {
        auto& debug = DebugSettingsController::Instance();
        Files::Write(DebugSettingsController::CrashFile, "stack");
        debug.logsRecipientEmail.clear();
        debug.SendLogs(false);
        debug.TrySendLogsForException();
        EXPECT_TRUE(WholeGame::Phone().Noted("startSendingLogsViaEmail").empty());
        EXPECT_FALSE(Preferences::Has(DebugSettingsController::QuitForExceptionTimestampPref));

        debug.logsRecipientEmail = "makers@velmora.invalid";
        debug.TrySendLogsForException();
        debug.TrySendLogsForException();
        debug.SendLogs(false);
        const auto mails = WholeGame::Phone().Noted("startSendingLogsViaEmail");
        ASSERT_EQ(mails.size(), 1u);
        EXPECT_THAT(mails[0]["arguments"][1].AsText(), StartsWith("(Vq) Log: "));
        EXPECT_EQ(mails[0]["arguments"][3][0].AsText(), FileLogger::LogPath());
    });
}
