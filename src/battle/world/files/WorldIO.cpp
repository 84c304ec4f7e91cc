#include "battle/world/files/WorldIO.h"

#include <tinyxml.h>

#include <atomic>

#include "battle/world/files/StageFile.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/files/WorldFields.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"
#include "core/text/TextHelpers.h"
#include "engine/base/StepTimer.h"

namespace Orvanta {
namespace {

constexpr int kCustomType = 3;

// Maps are read on several threads.
std::atomic<int> logicNameCounter = 0;

// The first child counts whatever it is called, the others by their name.
void forEachListEntry(const TiXmlElement* list, const char* name,
                      const std::function<void(const TiXmlElement&)>& visit) {
    for (const TiXmlElement* entry = list ? list->FirstChildElement() : nullptr; entry;
         entry = entry->NextSiblingElement(name))
        visit(*entry);
}

// `openFiles` are the parts files being read: a part that leads back into one loses its file, and so has no
// parts.
void readWithParts(const TiXmlElement* element, EnvParam& param, CustomParts& parts,
                   std::set<std::string>& openFiles) {
    WorldIO::parseBaseEnvObjInfo(element, param);
    if (param.type != kCustomType) return;
    forEachChild(element, nullptr, [&](const TiXmlElement& child) {
        WorldIO::parseBaseEnvObjInfo(&child, param.childParams[getStringValue(&child, "childName", "")]);
    });

    const std::string file = param.fileName;
    if (openFiles.contains(file)) return param.fileName.clear();
    if (parts.contains(file)) return;
    openFiles.insert(file);
    forEachElement(file, nullptr, [&](const TiXmlElement& child) {
        EnvParam part;
        readWithParts(&child, part, parts, openFiles);
        parts[file].push_back(std::move(part));
    });
    openFiles.erase(file);
}

void readMapElement(const TiXmlElement& element, WorldConfigInfo& info) {
    const std::string& kind = element.ValueStr();
    if (kind == "simpleInfo") {
        kMapFields.read(&element, info);
    } else if (kind == "envObj") {
        forEachChild(&element, "info", [&](const TiXmlElement& child) {
            readEnvObjWithParts(&child, info.envObj.emplace_back(), info.customParts);
        });
    } else if (kind == "layer") {
        forEachChild(&element, "info", [&](const TiXmlElement& child) {
            kLayerFields.read(&child, info.layer[getIntValue(&child, "layerTag", 1)]);
        });
    } else if (kind == "road") {
        readChildren(&element, "info", kLandPointFields, info.road);
    } else if (kind == "roadOffSet") {
        info.roadOffSet = getIntValue(&element, "x", 0);
    } else if (kind == "weather") {
        kMapWeatherFields.read(&element, info);
    }
}

TriggerParam readTrigger(const TiXmlElement& element) {
    return {getIntValue(&element, "type", 0), getStringValue(&element, "npcName", ""),
            getTriggerCompletePath(getStringValue(&element, "fileName", "")), readRect(element)};
}

FZParam readSign(const TiXmlElement& element) {
    FZParam sign;
    WorldIO::parseBaseEnvObjInfo(element.FirstChildElement("envEle"), sign);
    kSignFields.read(&element, sign);
    sign.fileName = sign.isCanbeHit ? "Sign1" : "Sign2";
    sign.armatureConfigFile = "Object/fz/" + sign.fileName + ".csb";
    sign.specialParam1 = "Idle";
    return sign;
}

void replaceSet(const TiXmlElement& element, const char* name, std::set<std::string>& set) {
    const std::string text = getStringValue(&element, name, "");
    if (!text.empty()) set = splitToStringSet(text, ",");
}

void readLogicElement(const TiXmlElement& element, WorldConfigInfo& info) {
    const std::string& kind = element.ValueStr();
    if (kind == "entity") {
        WorldIO::parseEntity(&element, info.entity);
    } else if (kind == "trigger") {
        info.worldTriggerFile = getTriggerCompletePath(getStringValue(&element, "worldTriggerFile", ""));
        forEachListEntry(&element, "info",
                         [&](const TiXmlElement& entry) { info.trigger.push_back(readTrigger(entry)); });
    } else if (kind == "externSrc") {
        replaceSet(element, "entities", info.entities);
        replaceSet(element, "configFiles", info.configFiles);
    } else if (kind == "fz") {
        forEachChild(&element, "info", [&](const TiXmlElement& sign) { info.fz.push_back(readSign(sign)); });
    }
}

}  // namespace

std::string getTriggerCompletePath(const std::string& name) {
    return name.empty() ? name : "data/trigger/" + name + ".lua";
}

std::string getMapCompletePath(const std::string& name) {
    return "data/map/" + name + ".xml";
}

std::string getSpawnGroupCompletePath(const std::string& name) {
    return "data/entityGroup/" + name + ".xml";
}

void WorldIO::loadStageInfo(const std::string& path, StageInfo& info) {
    StageFile(path, info).read();
}

void WorldIO::parseWorldConfigInfoFromXMLFile(const std::string& path, WorldConfigInfo& info) {
    const StepTimer timer("WorldIO::parseWorldConfigInfoFromXMLFile");
    info.isLoop = false;
    info.roadOffSet = 0;
    forEachElement(path, nullptr, [&](const TiXmlElement& element) { readMapElement(element, info); });
}

void WorldIO::parseWorldLogicInfoFromXMLFile(const std::string& path, WorldConfigInfo& info) {
    const StepTimer timer("WorldIO::parseWorldLogicInfoFromXMLFile");
    forEachElement(path, nullptr, [&](const TiXmlElement& element) { readLogicElement(element, info); });
}

void WorldIO::parseWorldSpawnGroupXMLFile(const std::string& groupFile, int index, WorldConfigInfo& info) {
    forEachElement(getSpawnGroupCompletePath(groupFile), "entity", [&](const TiXmlElement& list) {
        if (!info.spawnGroup.contains(index)) parseEntity(&list, info.spawnGroup[index]);
    });
}

void WorldIO::parseBaseEnvObjInfo(const TiXmlElement* element, EnvParam& param) {
    kEnvFields.read(element, param);
    if (param.logicName.empty()) param.logicName = "auto_" + std::to_string(logicNameCounter++);
}

void readEnvObjWithParts(const TiXmlElement* element, EnvParam& param, CustomParts& customParts) {
    std::set<std::string> openFiles;
    readWithParts(element, param, customParts, openFiles);
}

void WorldIO::loadEntityInfo(const TiXmlElement* element, AddEntityParam& param) {
    if (!element) return;
    kEntityFields.read(element, param);
    kEntranceFields.read(element->FirstChildElement("enterParam"), param.enterParam);
    kMapAIFields.read(element->FirstChildElement("mapAIParam"), param.mapAIParam);
}

void WorldIO::parseEntity(const TiXmlElement* element, std::vector<AddEntityParam>& entities) {
    forEachListEntry(element, "param",
                     [&](const TiXmlElement& entry) { loadEntityInfo(&entry, entities.emplace_back()); });
}

}  // namespace Orvanta
