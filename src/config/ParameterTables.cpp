#include "config/ParameterTables.h"

#include "config/ConfigDataManager.h"

namespace Orvanta {

float CommonFormulaParam::getParamByKey(const std::string& key, float missing) const {
    const auto found = m_params.find(key);
    return found == m_params.end() ? missing : found->second;
}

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

}  // namespace Orvanta
