#pragma once

#include <string>

class TiXmlElement;

namespace Orvanta {

struct NetworkStageInfo;
struct StageInfo;

// One reading of a stage file into its record.
class StageFile {
public:
    StageFile(std::string path, StageInfo& stage) : m_path(std::move(path)), m_stage(stage) {}
    void read();

private:
    void readElement(const TiXmlElement& element);
    void readHead(const TiXmlElement& element);
    void readTasks(const TiXmlElement& element);
    void readRandomTasks(const TiXmlElement& element);
    const NetworkStageInfo* onlineStage() const;

    std::string m_path;
    StageInfo& m_stage;
};

}  // namespace Orvanta
