/*
 * Answers lookups of named parameters and of the experience for a level. The four experience
 * tables share one lookup, and the setNw methods write to the same maps, so a changed row counts
 * from the next lookup on. The free functions reach the parameters through the ConfigDataManager
 * singleton and spare callers that path.
 */
#include "config/ParameterTables.h"

#include "config/ConfigDataManager.h"

namespace Orvanta {
namespace {

int expOfLevel(const std::map<int, int>& table, int level) {
    const auto row = table.find(level);
    // A level without a row gives -1, which callers can tell from a row that holds 0. There is no
    // interpolation and no nearest row: with rows 1 and 3, level 2 gives -1.
    return row == table.end() ? -1 : row->second;
}

}  // namespace

// The caller chooses what a missing key means, so it can pick a number that its formula can work
// with.
float CommonFormulaParam::getParamByKey(const std::string& key, float missing) const {
    const auto found = m_params.find(key);
    return found == m_params.end() ? missing : found->second;
}

// A missing key and an empty text look the same to the caller.
std::string CommonStringParam::getParamByKey(const std::string& key) const {
    const auto found = m_params.find(key);
    return found == m_params.end() ? "" : found->second;
}

float getFormulaParam(const std::string& key, float missing) {
    return ConfigDataManager::getInstance()->m_commonFormulaParam.getParamByKey(key, missing);
}

std::string getStringParam(const std::string& key) {
    return ConfigDataManager::getInstance()->m_commonStringParam.getParamByKey(key);
}

int ParameterTables::getCharGrowExpByLevel(int level) const {
    return expOfLevel(m_charGrowExpMap, level);
}

int ParameterTables::getTeamGrowExpByLevel(int level) const {
    return expOfLevel(m_teamGrowExpMap, level);
}

int ParameterTables::getEquipGrowExpByLevel(int level) const {
    return expOfLevel(m_equipGrowExpMap, level);
}

int ParameterTables::getVipGrowExpByLevel(int level) const {
    return expOfLevel(m_vipGrowExpMap, level);
}

void ParameterTables::setNwCharExpInfo(int level, int exp) {
    // Adds the row or overwrites the one there, so the last value set for a level wins.
    m_charGrowExpMap[level] = exp;
}

void ParameterTables::setNwTeamExpInfo(int level, int exp) {
    m_teamGrowExpMap[level] = exp;
}

void ParameterTables::setNwEquipReinforceExpInfo(int level, int exp) {
    m_equipGrowExpMap[level] = exp;
}

void ParameterTables::setNwVipExpInfo(int level, int exp) {
    m_vipGrowExpMap[level] = exp;
}

void ParameterTables::loadFormulaParam() {
    NOT_BUILT("ParameterTables::loadFormulaParam");
}

void ParameterTables::loadCommonStringParam() {
    NOT_BUILT("ParameterTables::loadCommonStringParam");
}

void ParameterTables::loadCellConfig() {
    NOT_BUILT("ParameterTables::loadCellConfig");
}

void ParameterTables::loadEntityParamGroup() {
    NOT_BUILT("ParameterTables::loadEntityParamGroup");
}

void ParameterTables::loadCharGrowExp() {
    NOT_BUILT("ParameterTables::loadCharGrowExp");
}

void ParameterTables::loadTeamGrowExp() {
    NOT_BUILT("ParameterTables::loadTeamGrowExp");
}

void ParameterTables::loadVipGrowExp() {
    NOT_BUILT("ParameterTables::loadVipGrowExp");
}

}  // namespace Orvanta
