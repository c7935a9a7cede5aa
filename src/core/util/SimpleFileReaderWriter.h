#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "engine/values/Json.h"

namespace Brenvik {

/// One text file that threads may share: its own reads and writes never mix. Neither ever throws.
class SimpleFileReaderWriter {
public:
    explicit SimpleFileReaderWriter(std::string filePath);
    virtual ~SimpleFileReaderWriter() = default;

    /// None when there is no file, or it can't be read.
    std::optional<std::string> ReadContent();
    void WriteContent(std::string_view text);

    const std::string& FilePath() const { return filePath; }

private:
    std::mutex lock;
    std::string filePath;
};

class JsonFileReaderWriter : public SimpleFileReaderWriter {
public:
    using SimpleFileReaderWriter::SimpleFileReaderWriter;

    /// Missing when there is no file; a damaged one is logged.
    Engine::Json ReadJson();
    /// A missing node empties the file.
    void WriteJson(const Engine::Json& json);
};

}
