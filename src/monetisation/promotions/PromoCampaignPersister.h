#pragma once

#include "core/util/SimpleFileReaderWriter.h"
#include "engine/storage/Files.h"

namespace Brenvik {

/// The file in the data folder that keeps the current campaign from one start to the next.
class PromoCampaignPersister : public JsonFileReaderWriter {
public:
    explicit PromoCampaignPersister(const std::string& fileName) : JsonFileReaderWriter(CreateFilePath(fileName)) {}

    static std::string CreateFilePath(const std::string& fileName) { return Engine::Files::PathTo(fileName); }
    static void DeleteFile(const std::string& fileName) { Engine::Files::Delete(CreateFilePath(fileName)); }

    /// Missing when there is no file, or a damaged one.
    Engine::Json LoadCampaign() {
        if (!campaignJ.Exists()) campaignJ = ReadJson();
        return campaignJ;
    }
    void SaveCampaign(const Engine::Json& node) {
        campaignJ = node;
        WriteJson(node);
    }
    virtual void DeleteCampaign() = 0;

protected:
    Engine::Json campaignJ;
};

}
