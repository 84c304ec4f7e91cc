#include <regex>
#include <sstream>

#include "battle/world/drama/DramaBehaviors.h"
#include "battle/world/drama/DramaParser.h"
#include "config/records/StageConfigRecords.h"
#include "config/tables/getWholeParam.h"
#include "engine/base/Log.h"
#include "engine/io/FileUtils.h"
#include "stages/MainRoad.h"
#include "testing/package/PackageCheck.h"
#include "testing/package/StoryReferences.h"

using namespace engine;
using namespace Orvanta;

namespace {

// Dramas and scripts name other files by their whole paths.
void checkNamedFiles(const std::string& file) {
    static const std::regex kPath(R"((?:data|UI|texture)/[\w/]+\.\w+)");
    const std::string text = FileUtils::instance().readFile(file);
    for (std::sregex_iterator path(text.begin(), text.end(), kPath), end; path != end; ++path)
        if (!FileUtils::instance().fileExists(path->str())) log("no file " + path->str());
}

void checkNames(const DramaLogicData& statement) {
    static const std::set<std::string> kOthers{"world", "worldGuide", "dramaManager"};
    if (!kOthers.contains(statement.object) && !isNameInBattles(statement.object))
        log("no fighter \"" + statement.object + "\"");
    std::vector<std::string> arguments;
    for (const Param& param : statement.params) arguments.push_back(param.strValue);
    for (const std::string& fault : findDanglingArguments(statement.behavior, arguments)) log(fault);
}

void checkDrama(const std::string& file) {
    std::string last = "the beginning";
    const auto checkStatement = [&](const DramaLogicData& statement) {
        last = statement.object + "." + statement.behavior;
        if (!isKnownDramaBehavior(statement)) log("unknown behavior " + last);
        if (!canDramaStatementEnd(statement)) log("nothing ends " + last);
        checkNames(statement);
    };
    std::ostringstream trace, errors;
    if (orvantaDrama_parse(FileUtils::instance().readFile(file), checkStatement, trace, errors) !=
        DramaParseResult::Done)
        log(errors.str().substr(0, errors.str().find('\n')) + " after " + last);
    checkNamedFiles(file);
}

// It leads each player out of the town, until that stage is won.
void checkWayToMap(const std::string&) {
    constexpr char kLast[] = "needGuideXuanguanEnterStageIdx";
    int highest = 0;
    for (int i = 0; const SectionInfo* chapter = findChapter(i); ++i)
        for (const auto& [name, stage] : chapter->stages)
            if (stage.type == 0) highest = std::max(highest, numberOfStage(name));
    if (highest < getWholeParam(kLast, 6))
        log("leads the player out of the town for ever: data/common/commonFloatFactor.json needs " +
            std::string(kLast) + " of at most " + std::to_string(highest));
}

void checkScript(const std::string& file) {
    checkNamedFiles(file);
    for (const TableFault& fault : findScriptFaults(file))
        log(file + ":" + std::to_string(fault.line) + ": " + fault.text);
}

const PackageCheck kChecks[] = {
    {"data/drama/*.txt", checkDrama},
    {"data/drama/guide_force_enterStage.txt", checkWayToMap},
    {"*.lua", checkScript},
};

}  // namespace
