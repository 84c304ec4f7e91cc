/*
 * Turns JSON rows of id and value into a map of named numbers, which getVariable reads with a
 * fallback from the caller for names that were not loaded.
 */
#include "features/companions/souls/ModuleVariable.h"

#include "core/base/FindRecord.h"
#include "engine/io/FileUtils.h"
#include "record/json/DescribeRecord.h"

namespace Orvanta {

template <>
RecordFields<SoulVariableCfg> describe() {
    return {{"id", &SoulVariableCfg::id}, {"value", &SoulVariableCfg::value}};
}

void ModuleVariable::loadVariableCfg(const JsonValue& rows) {
    std::vector<SoulVariableCfg> variables;
    JsonReader::getVectorValue(rows, variables);
    // Of rows with the same id the last one wins: 1 and then 2 leaves 2.
    for (const SoulVariableCfg& variable : variables) m_variables[variable.id] = variable.value;
}

void ModuleVariable::loadVariableCfgFromFile(const std::string& path) {
    loadVariableCfg(readPackagedJson(path));
}

float ModuleVariable::getVariable(const std::string& name, float missing) const {
    const float* value = findRecord(m_variables, name);
    return value ? *value : missing;
}

JsonDocument readPackagedJson(const std::string& path) {
    JsonDocument document;
    if (!parseJson(FileUtils::instance().readFile(path), document)) document.SetNull();
    return document;
}

}  // namespace Orvanta
