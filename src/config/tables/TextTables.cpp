/*
 * Loads tips, talk lines and name parts from files and draws random names and talk ids from them.
 * Tips and talks become ShuffledTexts, while talk ids are kept by group. getRandomName joins parts
 * from one of two name tables and repeats until the keyword check accepts the result. loadAllNames
 * must have run before, or it can only give the fallback name.
 */
#include "config/tables/TextTables.h"

#include <sstream>

#include "config/reading/TableFiles.h"
#include "core/base/RandomIndex.h"
#include "core/files/ResourceFiles.h"
#include "core/text/KeywordStringVerifier.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr const char* kFallbackName = "Nameless0";

const Fields<LoadingTipsData> kLoadingTipsFields{
    {"tipsId", &LoadingTipsData::tipsId},       {"stageNames", &LoadingTipsData::stageNames},
    {"minLevel", &LoadingTipsData::minLevel},   {"maxLevel", &LoadingTipsData::maxLevel},
    {"propotion", &LoadingTipsData::propotion},
};

// The table must not be empty, as there would be no entry to step to. generateRandomNameFromMap
// makes sure of that.
const std::pair<const std::string, std::string>& randomEntry(
    const std::map<std::string, std::string>& table) {
    return *std::next(table.begin(), static_cast<std::ptrdiff_t>(randomIndex(table.size())));
}

// The quoted texts of a line.
std::vector<std::string> quotedTexts(const std::string& line) {
    std::vector<std::string> texts;
    std::size_t open = line.find('"');
    while (open != std::string::npos) {
        const std::size_t close = line.find('"', open + 1);
        // A quote that is never closed ends the search, and the text after it is dropped.
        if (close == std::string::npos) break;
        // For the line "ab" = "cd" with its quotes, this yields ab and then cd, without the
        // quotes.
        texts.push_back(line.substr(open + 1, close - open - 1));
        open = line.find('"', close + 1);
    }
    return texts;
}

}  // namespace

void TextTables::loadOpTips() {
    m_opTips = ShuffledTexts(readLineList("CoverUI/opTips_ch", LineEdges::trimmed));
}

void TextTables::loadLoadingTipsInfo() {
    loadJsonList("data/other/loadingTips.json", kLoadingTipsFields, m_loadingTips);
}

void TextTables::loadLoadingCommonTips() {
    m_loadingCommonTips = ShuffledTexts(readLineList("data/other/loadingTipsCommon", LineEdges::trimmed));
}

void TextTables::loadMainSceneTalks1() {
    // Talk lines keep the spaces at their edges, unlike the tips above, which are trimmed.
    m_mainSceneTalks1 = ShuffledTexts(readLineList("data/other/mainSceneTalk1", LineEdges::kept));
}

void TextTables::loadMainSceneTalks2() {
    m_mainSceneTalks2 = ShuffledTexts(readLineList("data/other/mainSceneTalk2", LineEdges::kept));
}

void TextTables::loadMainSceneTalks3() {
    m_mainSceneTalks3 = ShuffledTexts(readLineList("data/other/mainSceneTalk3", LineEdges::kept));
}

void TextTables::loadRandomTalkId(const std::string& group) {
    // The group is the end of the file name: "2" reads data/other/randomTalkIds2. Loading a group
    // again keeps its first list.
    m_randomTalkIdMap.emplace(group, readLineList("data/other/randomTalkIds" + group, LineEdges::trimmed));
}

std::string TextTables::getRandomTalkId(const std::string& group) const {
    const std::vector<std::string>* ids = findRecord(m_randomTalkIdMap, group);
    // An empty list must be caught here, as the upper bound below would become -1.
    if (!ids || ids->empty()) return {};
    return (*ids)[static_cast<std::size_t>(Random::between(0, static_cast<int>(ids->size()) - 1))];
}

void TextTables::loadAllNames() {
    loadNames("data/other/monster_xingming.name", m_nameMap1);
    loadNames("data/other/monster_xingrong.name", m_nameMap2);
}

std::string TextTables::getRandomName(const std::string& avoid) const {
    constexpr int kMostNames = 512;
    std::string name;
    for (int i = 0; i < kMostNames; ++i) {
        // Each try chooses the table anew, so a rejected name may be followed by one from the
        // other table.
        name = generateRandomNameFromMap(randomShare() < 0.5f ? m_nameMap1 : m_nameMap2, avoid);
        if (KeywordStringVerifier::getInstance()->isStringOk(name)) break;
    }
    return name;
}

void loadNames(const std::string& path, std::map<std::string, std::string>& table) {
    constexpr const char* kEnd = "End";
    table.clear();
    std::istringstream text(getFileData(path));
    for (std::string line; std::getline(text, line) && !line.empty();) {
        const std::vector<std::string> texts = quotedTexts(line);
        // The table ends at "End" or at the first line without a quoted text, so nothing after a
        // blank line is read.
        if (texts.empty() || texts[0] == kEnd) break;
        // A line with a single text is skipped. A repeated first text keeps its first partner.
        if (texts.size() > 1) table.emplace(texts[0], texts[1]);
    }
}

std::string generateRandomNameFromMap(const std::map<std::string, std::string>& table,
                                      const std::string& avoid) {
    constexpr int kMostCandidates = 2000;
    if (table.empty()) return kFallbackName;
    for (int i = 0; i < kMostCandidates; ++i) {
        std::string name = randomEntry(table).first;
        // The second part is drawn separately, so the pairs of the file are mixed: (A, b) and (C,
        // d) can give Ab, Ad, Cb or Cd.
        name += randomEntry(table).second;
        // The name is only compared with the used ones, not recorded as used, so that is left to
        // the caller.
        if (!isUsed(name) && name != avoid) return name;
    }
    return kFallbackName;
}

bool isUsed(const std::string& name) {
    return GameRecord::getInstance()->m_usedRandomNames.contains(name);
}

}  // namespace Orvanta
