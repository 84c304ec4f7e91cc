#pragma once

#include <rapidjson/fwd.h>

#include <string>
#include <vector>

class TiXmlElement;

namespace Orvanta {

class IStreamIO;

// An achievement, a daily mission or a task of a stage, with its progress.
struct Mission {
    // A task of a stage file or of the common tasks.
    void loadConfig(const TiXmlElement* element);
    // An achievement or a daily mission of the tables.
    void loadConfig(const rapidjson::Value& object);
    void load(const IStreamIO& stream);
    void save(IStreamIO& stream) const;

    bool isComplete() const { return m_isComplete; }
    // These two advance it, by a total or by the name of what was done, and answer whether that completes it.
    bool isComplete(int value);
    bool isComplete(const std::string& key);
    // Takes what another phone has reached: a mission only goes forward.
    void advance(const Mission& other);
    // By the part of a mission that an upload tells.
    bool isAsFar(const Mission& other) const;
    // Draws the target of a stage's task for the level of the current character.
    void generateParam();

    // These two fill in the target, and keep the result.
    std::string getTitle();
    std::string getDesc();
    // "3/10".
    std::string getProcessDesc() const;

    bool operator==(const Mission&) const = default;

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
};

}  // namespace Orvanta
