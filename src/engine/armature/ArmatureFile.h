#pragma once

#include <memory>
#include <string>
#include <vector>

namespace engine {

struct ArmatureData;

// The content of one armature file.
struct ArmatureFile {
    struct Sheet {
        std::string list;
        std::string picture;
    };
    std::vector<Sheet> sheets;
    std::vector<std::shared_ptr<const ArmatureData>> armatures;
};

// Null when the file is missing or malformed, with a log line. Any thread.
std::shared_ptr<const ArmatureFile> readArmatureFile(const std::string& file);

}  // namespace engine
