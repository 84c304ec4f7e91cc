#pragma once

#include <map>
#include <string>
#include <vector>

#include "config/reading/ShuffledTexts.h"

namespace Orvanta {

struct LoadingTipsData {
    std::string tipsId;
    std::string stageNames;
    int minLevel = 1;
    int maxLevel = 1;
    int propotion = 1;
};

// Tips and talks dealt one after another, and the words that random names are made of.
class TextTables {
public:
    // On the main thread, before the loading cover shows the first one.
    void loadOpTips();
    const std::string& getOpTip() { return m_opTips.deal(); }

    void loadLoadingTipsInfo();
    void loadLoadingCommonTips();
    const std::string& getLoadingCommonTip() { return m_loadingCommonTips.deal(); }

    void loadMainSceneTalks1();
    void loadMainSceneTalks2();
    void loadMainSceneTalks3();
    const std::string& getMainSceneTalk1() { return m_mainSceneTalks1.deal(); }
    const std::string& getMainSceneTalk2() { return m_mainSceneTalks2.deal(); }
    const std::string& getMainSceneTalk3() { return m_mainSceneTalks3.deal(); }

    void loadRandomTalkId(const std::string& group);
    // Any text of the group; empty when there is none.
    std::string getRandomTalkId(const std::string& group) const;

    void loadAllNames();
    // A name that no player uses and no forbidden word spoils.
    std::string getRandomName(const std::string& avoid) const;

    std::vector<LoadingTipsData> m_loadingTips;

private:
    ShuffledTexts m_opTips;
    ShuffledTexts m_loadingCommonTips;
    ShuffledTexts m_mainSceneTalks1;
    ShuffledTexts m_mainSceneTalks2;
    ShuffledTexts m_mainSceneTalks3;
    std::map<std::string, std::vector<std::string>> m_randomTalkIdMap;
    std::map<std::string, std::string> m_nameMap1;
    std::map<std::string, std::string> m_nameMap2;
};

// Reads pairs of quoted texts, a pair to a line.
void loadNames(const std::string& path, std::map<std::string, std::string>& table);
std::string generateRandomNameFromMap(const std::map<std::string, std::string>& table,
                                      const std::string& avoid);
// Whether the player's record knows the name as taken.
bool isUsed(const std::string& name);

}  // namespace Orvanta
