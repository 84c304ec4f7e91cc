#pragma once

#include <string>
#include <vector>

class TiXmlElement;

namespace Orvanta {

// An achievement, a daily mission or a task of a stage, with its progress.
struct Mission {
    // A task of a stage file or of the common tasks.
    void loadConfig(const TiXmlElement* element);

    std::string id;
    int m_type = -1;
    // The achievement that must be claimed before this one shows; -1 for none.
    int m_preType = -1;
    std::string m_strTarget;
    int m_countTarget = 0;
    int m_getAchPoint = 0;
    bool isShow = false;
    int vitality = 0;
    std::string m_iconFile;
    std::string navTo;
    std::string unlockStage;
    int processCount = 0;
    bool m_isComplete = false;
    bool m_isClaimed = false;
    std::vector<std::string> rewards;
    float weight = 1;
    float target_cnt_a = 0;
    float target_cnt_b = 0;
    float percent = 0;
    bool isSyncToGameCenter = false;
    std::string gameCenterId;
    std::string desc;
    std::string title;

    bool operator==(const Mission&) const = default;
    // These two fill in the targets.
    std::string getTitle();
    std::string getDesc() const;
    std::string getProcessDesc() const;
    bool isComplete() const { return m_isComplete; }
};

}  // namespace Orvanta
