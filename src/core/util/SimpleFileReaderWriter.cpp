/*
 * Reads and writes a whole text file under a lock, and builds JSON reading and writing on top of
 * that. The lock covers one call only: between a read and a later write, another thread can write.
 */
#include "core/util/SimpleFileReaderWriter.h"

#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "engine/storage/Files.h"

namespace Brenvik {

SimpleFileReaderWriter::SimpleFileReaderWriter(std::string path) : filePath(std::move(path)) {
    Assert::HasText(filePath, "filePath");
}

std::optional<std::string> SimpleFileReaderWriter::ReadContent() {
    std::lock_guard guard(lock);
    return Engine::Files::ReadText(filePath);
}

void SimpleFileReaderWriter::WriteContent(std::string_view text) {
    std::lock_guard guard(lock);
    Engine::Files::Write(filePath, text);
}

Engine::Json JsonFileReaderWriter::ReadJson() {
    auto content = ReadContent();
    // WriteJson leaves an empty file for a missing node, so emptiness reads back as missing and
    // isn't logged.
    if (!content || content->empty()) return {};
    try {
        return Engine::Json::Parse(*content);
    } catch (const std::exception& exception) {
        KvLog::ErrorT("FileReaderWriter", exception, "Cannot parse JSON from file {0}", FilePath());
        return {};
    }
}

void JsonFileReaderWriter::WriteJson(const Engine::Json& json) {
    WriteContent(json.Exists() ? json.ToQuotedText() : std::string());
}

}
