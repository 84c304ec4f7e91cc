#include "config/TableReferences.h"

#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>
#include <tinyxml.h>

#include <cstdlib>
#include <sstream>

#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "config/StageInfoConfigManager.h"
#include "core/TextHelpers.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

// What an id can point to, with the test whether there is such a thing.
struct Target {
    const char* name;
    bool (*exists)(const std::string& id);
};

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

bool isFile(const std::string& name) {
    return FileUtils::instance().fileExists(name);
}
bool isCharacter(const std::string& id) {
    return config().m_characterEntInfoMap.contains(id);
}
bool isEntity(const std::string& id) {
    return isCharacter(id) || config().m_npcEntInfoMap.contains(id);
}
bool isAi(const std::string& id) {
    return config().m_aiDataInfoMap.contains(id);
}
bool isSkin(const std::string& id) {
    return config().m_skinInfoMap.contains(id);
}
bool isPart(const std::string& id) {
    return config().m_boneInfoMap.contains(id);
}
bool isSkill(const std::string& id) {
    return SkillInfoReader::getInstance()->m_skillCompositeInfoMap.contains(id);
}
bool isSkillObject(const std::string& id) {
    return SkillInfoReader::getInstance()->m_childSkillObjInfoMap.contains(id);
}
bool isSkillEffect(const std::string& id) {
    return config().m_skillEffectInfoMap.contains(std::atoi(id.c_str()));
}
bool isEffect(const std::string& id) {
    return config().m_visualEffectPosDescMap.contains(id);
}
bool isEffectSource(const std::string& id) {
    return config().m_visualEffectSrcDescMap.contains(id);
}
bool isStage(const std::string& id) {
    return StageInfoConfigManager::getInstance()->findSectionIndexByStageName(id) >= 0;
}
bool isStageFile(const std::string& id) {
    return isFile("data/stage/" + id + ".xml");
}

constexpr Target kFile{"file", isFile};
constexpr Target kCharacter{"character", isCharacter};
constexpr Target kEntity{"entity", isEntity};
constexpr Target kAi{"AI profile", isAi};
constexpr Target kSkin{"skin", isSkin};
constexpr Target kPart{"part of the body", isPart};
constexpr Target kSkill{"skill", isSkill};
constexpr Target kSkillObject{"shared skill object", isSkillObject};
constexpr Target kSkillEffect{"skill effect", isSkillEffect};
constexpr Target kEffect{"visual effect", isEffect};
constexpr Target kEffectSource{"source of a visual effect", isEffectSource};
constexpr Target kStage{"stage", isStage};
constexpr Target kStageFile{"stage with a file", isStageFile};

// A value that holds ids: a file or folder; the XML element, or nothing for any and for JSON; the attribute
// or member, or nothing for all of them.
struct Reference {
    std::string_view file;
    std::string_view element;
    std::string_view attribute;
    const Target& target;
    const char* separator = ",";
    // Counts only in elements of this "type".
    std::string_view type = "";
};

constexpr Reference kReferences[] = {
    {"data/object/", "SkillParam", "SkillList", kSkill},
    {"data/object/", "BurstParam", "SkillId", kSkill},
    {"data/object/", "ActionNameParam", "rebornCastSkillId", kSkill},
    {"data/object/", "ActionNameParam", "useItemCastSkillId", kSkill},
    {"data/object/", "ApartParam", "ApartList", kPart},
    {"data/object/", "ApartParam", "SkinList", kSkin},
    {"data/object/", "EntInfo", "HeadIcon", kFile},
    {"data/object/", "EntInfo", "aiDataId", kAi},
    {"data/object/npcInfo.xml", "", "AIDataId", kAi},
    {"data/object/npcInfo.xml", "info", "id", kEntity},
    {"data/object/aidEntInfo.json", "", "RelateId", kEntity},
    {"data/object/aidEntInfo.json", "", "SkillId", kSkill},
    {"data/object/policyEntInfo.json", "", "RelateId", kCharacter},
    {"data/ai/", "RegularSkillData", "skillIds", kSkill},
    {"data/skin/", "", "Src", kFile},
    {"data/other/headIconList", "", "", kFile},
    {"data/skill/SkillConfig.xml", "Skill", "iconFileName", kFile},
    {"data/skill/SkillConfig.xml", "Child", "objName", kSkillObject},
    {"data/skill/SkillConfig.xml", "SkillObj", "skillLists", kSkillObject},
    {"data/skill/SkillConfig.xml", "VisualEffect", "", kEffect},
    {"data/skill/SkillConfig.xml", "Respond", "value", kSkillEffect, ",", "buff"},
    {"data/visualEffect/EquipVisualEffectId.xml", "", "effects", kEffect},
    {"data/visualEffect/", "Effect", "SrcID", kEffectSource},
    {"data/visualEffect/", "Desc", "filename", kFile},
    {"data/animationHead/", "", "clip", kFile},
    {"data/unlock/", "", "unlockStage", kStage},
    {"data/stage/sectionInfo.xml", "stage", "name", kStageFile},
    {"data/stage/sectionInfo.xml", "stage", "next", kStage},
    {"data/stage/sectionInfo.xml", "stage", "icon", kFile},
    {"data/stage/", "", "npcTypeId", kEntity},
    {"data/stage/", "", "bossName", kEntity},
};

// One value of a table, and where it stands.
struct Cell {
    std::string element;
    std::string attribute;
    std::string text;
    int line;
    std::string type = "";
};

using CellVisitor = std::function<void(const Cell&)>;

void visitXml(const TiXmlElement* element, const CellVisitor& visit) {
    for (; element; element = element->NextSiblingElement()) {
        const char* type = element->Attribute("type");
        for (const TiXmlAttribute* a = element->FirstAttribute(); a; a = a->Next())
            visit({element->ValueStr(), a->Name(), a->ValueStr(), element->Row(), type ? type : ""});
        visitXml(element->FirstChildElement(), visit);
    }
}

// Hands on each text and number of a JSON file with the key before it.
class JsonCells : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, JsonCells> {
public:
    JsonCells(const std::string& text, const CellVisitor& visit)
        : m_text(text), m_visit(visit), m_stream(text.data(), text.size()), m_cell{"", "", "", 1} {
        rapidjson::Reader().Parse(m_stream, *this);
    }

    bool Key(const char* name, rapidjson::SizeType length, bool) {
        m_cell.attribute.assign(name, length);
        return true;
    }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        return visit(std::string(text, length));
    }
    bool Int(int number) { return visit(std::to_string(number)); }
    bool Uint(unsigned number) { return visit(std::to_string(number)); }

private:
    bool visit(std::string text) {
        m_cell.line += static_cast<int>(std::count(
            m_text.begin() + m_counted, m_text.begin() + static_cast<std::ptrdiff_t>(m_stream.Tell()), '\n'));
        m_counted = static_cast<std::ptrdiff_t>(m_stream.Tell());
        m_cell.text = std::move(text);
        m_visit(m_cell);
        return true;
    }

    const std::string& m_text;
    const CellVisitor& m_visit;
    rapidjson::MemoryStream m_stream;
    std::ptrdiff_t m_counted = 0;
    Cell m_cell;
};

void visitLines(const std::string& text, const CellVisitor& visit) {
    std::istringstream lines(text);
    Cell cell{"", "", "", 1};
    for (; std::getline(lines, cell.text); ++cell.line) visit(cell);
}

void visitFile(const std::string& file, const CellVisitor& visit) {
    const std::string text = FileUtils::instance().readFile(file);
    if (file.ends_with(".json")) {
        JsonCells(text, visit);
    } else if (file.ends_with(".xml")) {
        TiXmlDocument document;
        document.Parse(text.c_str());
        visitXml(document.RootElement(), visit);
    } else {
        visitLines(text, visit);
    }
}

void checkCell(const Cell& cell, const Reference& reference, std::vector<TableFault>& faults) {
    if (!reference.element.empty() && reference.element != cell.element) return;
    if (!reference.attribute.empty() && reference.attribute != cell.attribute) return;
    if (!reference.type.empty() && reference.type != cell.type) return;
    const std::string where = cell.attribute.empty() ? "" : cell.attribute + ": ";
    for (const std::string& id : splitToStringVector(cell.text, reference.separator))
        if (!id.empty() && id != "null" && !reference.target.exists(id))
            faults.push_back({cell.line, where + "no " + reference.target.name + " \"" + id + "\""});
}

}  // namespace

std::vector<TableFault> findDanglingIds(const std::string& file) {
    std::vector<TableFault> faults;
    visitFile(file, [&](const Cell& cell) {
        for (const Reference& reference : kReferences)
            if (file.starts_with(reference.file)) checkCell(cell, reference, faults);
    });
    return faults;
}

}  // namespace Orvanta
