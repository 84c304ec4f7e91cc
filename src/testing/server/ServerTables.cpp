/*
 * Answers questions about stages, chapters, characters and prices from the package's XML and JSON
 * files. A reader fetches the file's text, and a cache keyed by that text hands back the parsed
 * document, parsing only what is new. The finders then walk the document from its start and copy
 * out what they need. Cache entries are never erased, so references into them stay good until the
 * program ends.
 */
#include "testing/server/ServerTables.h"
#include "core/files/ResourceFiles.h"

#include <tinyxml.h>

#include <map>
#include <mutex>

#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "testing/server/JsonText.h"
#include "testing/server/memberOf.h"

namespace Orvanta::ServerTables {
namespace {

constexpr char kChaptersFile[] = "data/stage/sectionInfo.xml";

// What a text holds. Each is understood once and kept, since some are asked for a hundred times in one call.
template <class Content>
const Content& understand(const std::string& text, void (*parse)(const std::string& text, Content& content)) {
    // There is one lock and one map for each Content type. How a text is parsed isn't part of the
    // key, so all callers with the same Content must pass an equivalent parse function. The lock
    // is held while parsing, or a second thread could see a half-filled entry.
    static std::mutex s_mutex;
    static std::map<std::string, Content> s_known;
    const std::lock_guard lock(s_mutex);
    // The key is the whole text and not the file's name, so a changed file gets an entry of its
    // own. Later insertions don't move a map's entries, which lets the reference outlive the lock.
    const auto [known, isNew] = s_known.try_emplace(text);
    if (isNew) parse(text, known->second);
    return known->second;
}

// A text without any element leaves the document without a root; the helpers below accept that
// null.
const TiXmlDocument& readXml(const std::string& file) {
    return understand<TiXmlDocument>(
        readPackageFile(file),
        [](const std::string& text, TiXmlDocument& document) { document.Parse(text.c_str()); });
}

const TiXmlElement* firstChild(const TiXmlElement* parent, const char* name) {
    return parent ? parent->FirstChildElement(name) : nullptr;
}

// The first match in the order of the file. A child that lacks the attribute counts as having an
// empty one.
const TiXmlElement* findChild(const TiXmlElement* parent, const char* name, const char* attribute,
                              const std::string& value) {
    const TiXmlElement* child = parent ? parent->FirstChildElement(name) : nullptr;
    while (child && value != std::string(child->Attribute(attribute) ? child->Attribute(attribute) : ""))
        child = child->NextSiblingElement(name);
    return child;
}

// The values stay texts until a caller converts them. No element, or one without attributes, gives
// none, which is how findStage reports a missing stage.
Value attributesOf(const TiXmlElement* element) {
    Value attributes;
    const TiXmlAttribute* attribute = element ? element->FirstAttribute() : nullptr;
    for (; attribute; attribute = attribute->Next()) attributes[attribute->Name()] = attribute->Value();
    return attributes;
}

std::string textOf(const TiXmlElement& element, const char* attribute) {
    const char* text = element.Attribute(attribute);
    return text ? text : "";
}

// A stage without a type counts as type 0, so it lies on the main road too.
bool isOnMainRoad(const TiXmlElement& stage) {
    return std::atoi(textOf(stage, "type").c_str()) == 0;
}

// An attribute of each row in one of the stage's lists.
std::vector<std::string> readStageList(const std::string& stageName, const char* list,
                                       const char* attribute) {
    // findStage gives none for a name with a slash or a file without "simpleInfo", so such a name
    // ends here before it becomes part of a path.
    if (findStage(stageName).isNone()) return {};
    const TiXmlElement* rows = firstChild(readXml("data/stage/" + stageName + ".xml").RootElement(), list);
    std::vector<std::string> values;
    // Rows count whatever their element is called, and one without the attribute adds an empty
    // text, so the places in the result match those in the list.
    for (const TiXmlElement* row = rows ? rows->FirstChildElement() : nullptr; row;
         row = row->NextSiblingElement())
        values.push_back(textOf(*row, attribute));
    return values;
}

}  // namespace

const Value& readJson(const std::string& file) {
    return understand<Value>(FileUtils::instance().readFile(file),
                             [](const std::string& text, Value& table) { table = valueOfJson(text); });
}

// Members are compared as text, and rows that lack the key are passed over. The first match is
// returned as a copy, so callers may change it without touching the cached table.
Value findRow(const std::string& file, const std::string& key, const std::string& id) {
    for (const Value& row : readJson(file).asList()) {
        const auto member = row.asMap().find(key);
        if (member != row.asMap().end() && member->second.asString() == id) return row;
    }
    return {};
}

Value findVip(int level) {
    const Value* reached = nullptr;
    for (const Value& row : readJson("data/vip/vipInfo.json").asList()) {
        // The last row that fits wins, so the table has to be in ascending order. With rows for 0,
        // 1 and 2, level 5 ends at the row for 2, and level -1 finds none.
        if (memberOf(row, "VIPLevel").asInt() <= level) reached = &row;
    }
    return reached ? *reached : Value();
}

// The fallback stands in for a missing row, not for a row with an odd value. getFraction reads the
// same table but keeps decimals.
int getParameter(const std::string& id, int fallback) {
    Value row = findRow("data/common/commonFloatFactor.json", "id", id);
    return row.isNone() ? fallback : row["value"].asInt();
}

float getFraction(const std::string& id, float fallback) {
    Value row = findRow("data/common/commonFloatFactor.json", "id", id);
    return row.isNone() ? fallback : row["value"].asFloat();
}

Value findEquipKind(const std::string& infoId) {
    // What stands before the first underscore names the file: "sword_3" is sought in
    // data/equip/swordInfo.json. An id without an underscore is used whole.
    return findRow("data/equip/" + infoId.substr(0, infoId.find('_')) + "Info.json", "Id", infoId);
}

Value findStage(const std::string& name) {
    // A slash would make the path lead to another folder than data/stage.
    if (name.find('/') != std::string::npos) return {};
    return attributesOf(firstChild(readXml("data/stage/" + name + ".xml").RootElement(), "simpleInfo"));
}

std::vector<std::string> findCompleteRewards(const std::string& stageName) {
    return readStageList(stageName, "completeRewardInfo", "rewardIds");
}

std::vector<std::string> findTreasures(const std::string& stageName) {
    return readStageList(stageName, "treasure", "id");
}

std::vector<std::string> findSkills(const std::string& infoId) {
    Value character = findCharacter(infoId);
    const auto listed = splitToStringVector(character["SkillList"].asString(), ",");
    // The plain attacks stand at both ends.
    std::vector<std::string> skills;
    // Of "a,b,c,d" this keeps b and c. Adding to i instead of subtracting from size() keeps an
    // empty list from wrapping round to a huge number.
    for (std::size_t i = 1; i + 1 < listed.size(); ++i) skills.push_back(listed[i]);
    skills.push_back(character["SkillId"].asString());
    return skills;
}

Value findCharacter(const std::string& infoId) {
    const TiXmlElement* info =
        findChild(readXml("data/object/characterInfo.xml").RootElement(), "EntInfo", "Id", infoId);
    if (!info) return {};
    Value attributes = attributesOf(info);
    // The parts are laid over the character's own attributes in this order, so where names
    // coincide the later part wins.
    for (const char* part : {"BaseParam", "SkillParam", "BurstParam"}) {
        const Value more = attributesOf(info->FirstChildElement(part));
        for (const auto& [name, value] : more.asMap()) attributes[name] = value;
    }
    return attributes;
}

Chapter findChapter(int index) {
    // The chapter is sought by its "idx", while findPlace counts the sections from 0 in the order
    // of the file. The two agree as long as "idx" follows that order.
    const TiXmlElement* section =
        findChild(readXml(kChaptersFile).RootElement(), "info", "idx", std::to_string(index));
    Chapter chapter{attributesOf(section), {}, {}};
    const TiXmlElement* stage = section ? section->FirstChildElement("stage") : nullptr;
    for (; stage; stage = stage->NextSiblingElement("stage")) {
        chapter.stages.push_back(textOf(*stage, "name"));
        // Side stages may end without a successor as well, so they are left out. If several main
        // stages have none, the last one listed stays.
        if (isOnMainRoad(*stage) && textOf(*stage, "next").empty()) chapter.lastStage = chapter.stages.back();
    }
    return chapter;
}

StagePlace findPlace(const std::string& stageName) {
    const TiXmlElement* chapters = readXml(kChaptersFile).RootElement();
    const TiXmlElement* section = chapters ? chapters->FirstChildElement() : nullptr;
    for (int index = 0; section; section = section->NextSiblingElement(), ++index) {
        const TiXmlElement* stage = findChild(section, "stage", "name", stageName);
        if (!stage) continue;
        // A fork lists its successors with commas, as in "a,b".
        const std::list<std::string> next = splitToStringList(textOf(*stage, "next"), ",");
        return {index, isOnMainRoad(*stage), {next.begin(), next.end()}};
    }
    return {};
}

}  // namespace Orvanta::ServerTables
