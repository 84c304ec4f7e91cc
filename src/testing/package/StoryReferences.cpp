#include "testing/package/StoryReferences.h"

#include <filesystem>
#include <regex>

#include "battle/world/script/EntityObjectBinder.h"
#include "battle/world/script/EnvObjectBinder.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "battle/world/script/LuaValues.h"
#include "battle/world/script/ScriptInterface.h"
#include "battle/world/script/WorldBinder.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "record/StringDefine.h"
#include "testing/package/LessonWidgets.h"
#include "testing/package/TableCells.h"

namespace Orvanta {
namespace {

bool isText(const std::string& key) {
    return localized(key) != key;
}
bool isGroup(const std::string& id) {
    return ConfigDataManager::getInstance()->m_entityParamsMap.contains(id);
}
bool isNpc(const std::string& id) {
    return ConfigDataManager::getInstance()->m_npcEntInfoMap.contains(id);
}
bool isLessonWidget(const std::string& guideId) {
    constexpr std::string_view kStart = "guide_";
    return guideId.starts_with(kStart) && getLessonWidgets().contains(guideId.substr(kStart.size()));
}
bool isSound(const std::string& name) {
    return isPackageFile(fullFileOfSoundEffect(name, false));
}
bool isReward(const std::string& id) {
    return !ConfigDataManager::getInstance()->getRewardInfoMapByName(id).ItemId.empty();
}

// The game asks for these, whatever dramas the package has.
constexpr std::string_view kOwnLessons[] = {
    "guide_activity",  "guide_completed", "guide_out_0",      "guide_out_1",        "guide_out_3",
    "guide_out_4",     "guide_out_5",     "guide_out_6",      "guide_out_8",        "guide_out_10",
    "guide_out_hard",  "guide_out_hard2", "guide_out_pet",    "guide_out_policy",   "guide_out_section",
    "guide_out_skill", "guide_out_name",  "guide_out_unlock", "guide_unlock_skill", "guide_win_7",
    "guide_win_12",    "guide_win_hard"};

bool isLesson(const std::string& id) {
    return std::ranges::count(kOwnLessons, id) > 0 || isPackageFile("data/drama/" + id + ".txt");
}

struct Argument {
    std::string_view function;
    std::size_t index;
    const char* kind;
    bool (*exists)(const std::string&);
};

constexpr Argument kArguments[] = {
    {"addEntityByGroupId", 0, "group", isGroup},
    {"addEntityByGroupIdDelay", 0, "group", isGroup},
    {"addEntToWorld", 0, "NPC", isNpc},
    {"getAReward", 0, "reward", isReward},
    {"setActivate", 0, "fighter", isNameInBattles},
    {"moveCameraToObj", 0, "fighter", isNameInBattles},
    {"setCameraToEntByName", 0, "fighter", isNameInBattles},
    {"setObjToScreenPos", 0, "fighter", isNameInBattles},
    {"dramaTalk", 0, "fighter", isNameInBattles},
    {"dramaTalk", 1, "text", isText},
    {"dramaTalk", 2, "sound", isSound},
    {"talk", 0, "text", isText},
    {"interactionTalk", 0, "text", isText},
    {"interactionTalkWithSound", 0, "text", isText},
    {"interactionTalkWithSound", 12, "sound", isSound},
    {"showNoticeBoard", 0, "text", isText},
    {"showCenterWord", 0, "text", isText},
    {"showGuideById", 0, "widget", isLessonWidget},
    {"showGuideById", 1, "text", isText},
    {"showGuideById", 6, "sound", isSound},
    {"showGuideTalk", 0, "widget", isLessonWidget},
    {"showGuideTalk", 1, "text", isText},
    {"showGuideTalk", 7, "sound", isSound},
    {"showGuidePic", 1, "sound", isSound},
    {"showIntroTalk", 2, "text", isText},
    {"showIntroTalk", 3, "sound", isSound},
    {"setCircleClipArea", 0, "widget", isLessonWidget},
    {"setGuideCompleted", 0, "lesson", isLesson},
    {"waitEvent", 0, "event", isStoryEvent},
    {"waitEventFree", 0, "event", isStoryEvent},
};

struct BattleNames {
    std::set<std::string> fighters{StringDefine::WORLD_PLAYER_NAME, StringDefine::WORLD_FAKE_PLAYER_NAME,
                                   "realPlayer"};
    std::set<std::string> groups;
};

BattleNames collectNames(std::initializer_list<const char*> folders) {
    BattleNames names;
    static const std::regex kAdded(R"re(addEntToWorld\("[^"]*",\s*"([^"]*)")re");
    const std::filesystem::path package = FileUtils::instance().packagePath();
    for (const char* folder : folders) {
        if (!std::filesystem::is_directory(package / folder)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(package / folder)) {
            const std::string file = std::filesystem::relative(entry.path(), package).string();
            if (file.ends_with(".xml"))
                visitCells(file, [&](const TableCell& cell) {
                    if (cell.element == "param" && cell.attribute == "name") names.fighters.insert(cell.text);
                    if (cell.attribute == "groupId") names.groups.insert(cell.text);
                });
            if (!file.ends_with(".txt")) continue;
            const std::string text = FileUtils::instance().readFile(file);
            for (std::sregex_iterator call(text.begin(), text.end(), kAdded), end; call != end; ++call)
                names.fighters.insert(call->str(1));
        }
    }
    return names;
}

const BattleNames& battleNames() {
    static const BattleNames names = collectNames({"data/map", "data/entityGroup", "data/drama"});
    return names;
}

const BattleNames& calledNames() {
    static const BattleNames names = collectNames({"data/entityGroup", "data/drama"});
    return names;
}

// What scripts can reach: Lua's own functions, those of the game, and the methods of its objects.
class ScriptNames {
public:
    ScriptNames() {
        luaL_requiref(m_state.get(), "_G", luaopen_base, 1);
        luaL_requiref(m_state.get(), "string", luaopen_string, 1);
        registerScriptInterface(m_state.get());
    }

    bool isFunction(const std::string& name) const {
        lua_getglobal(m_state.get(), name.c_str());
        return popIsThere();
    }

    bool isMember(const std::string& table, const std::string& name) const {
        lua_getglobal(m_state.get(), table.c_str());
        if (lua_istable(m_state.get(), -1))
            lua_getfield(m_state.get(), -1, name.c_str());
        else
            lua_pushnil(m_state.get());
        lua_remove(m_state.get(), -2);
        return popIsThere();
    }

    bool isMethod(const std::string& name) const {
        return std::ranges::any_of(std::array{EntityObjectBinder::kClassName, EnvObjectBinder::kClassName,
                                              WorldBinder::kClassName, "string"},
                                   [&](const char* type) { return isMember(type, name); });
    }

private:
    bool popIsThere() const {
        const bool isThere = !lua_isnil(m_state.get(), -1);
        lua_pop(m_state.get(), 1);
        return isThere;
    }

    std::unique_ptr<lua_State, void (*)(lua_State*)> m_state{luaL_newstate(), lua_close};
};

}  // namespace

bool isNameInBattles(const std::string& name) {
    return battleNames().fighters.contains(name);
}

bool isNameCalled(const std::string& name) {
    return calledNames().fighters.contains(name);
}

bool isGroupCalled(const std::string& groupId) {
    return isGroup(groupId) || calledNames().groups.contains(groupId);
}

bool isStoryEvent(const std::string& name) {
    static const std::set<std::string> kEvents{"EquipFuncLayer_showImp",
                                               "EquipLayer_end",
                                               "EquipLayer_refinBagLayerShow",
                                               "PetManagerUI_end",
                                               "changeNameHide",
                                               "changeSection",
                                               "equipFuncLayer_close",
                                               "equipSetEffectLayerClosed",
                                               "fireStart",
                                               "fireStop",
                                               "fortMainSceneShow",
                                               "gachaUIShow",
                                               "guildSceneShow",
                                               "mainSceneShow",
                                               "policySetEffTipClose",
                                               "popWindowHide",
                                               "popWindowShow",
                                               "roleHistorySceneShow",
                                               "stageChooseShow",
                                               "stageIconUnlock",
                                               "talentAutoEnd",
                                               "teamSceneShow",
                                               "testAutoCreateEquip_end",
                                               "unlockSectionDone",
                                               "unlockSkillBtnOk",
                                               "waitAnimEnd"};
    return kEvents.contains(name);
}

std::vector<std::string> findDanglingArguments(const std::string& function,
                                               const std::vector<std::string>& arguments) {
    std::vector<std::string> faults;
    for (const Argument& argument : kArguments) {
        if (argument.function != function || argument.index >= arguments.size()) continue;
        const std::string& value = arguments[argument.index];
        if (!value.empty() && !argument.exists(value))
            faults.push_back(function + ": no " + argument.kind + " \"" + value + "\"");
    }
    return faults;
}

std::vector<TableFault> findScriptFaults(const std::string& file) {
    static const ScriptNames names;
    static const std::regex kComment("--[^\n]*");
    static const std::regex kDefinition(R"(function\s+(\w+)\s*\()");
    static const std::regex kCall(R"re((?:(\w+)\s*([.:])\s*)?\b([A-Za-z_]\w*)\s*\((?:"([^"]*)"\s*[,)])?)re");
    static const std::set<std::string> kKeywords{"and", "elseif", "function", "if",    "in",
                                                 "not", "or",     "return",   "until", "while"};

    const std::string text = std::regex_replace(FileUtils::instance().readFile(file), kComment, "");
    const auto lineOf = [&](std::string::const_iterator place) {
        return 1 + static_cast<int>(std::count(text.begin(), place, '\n'));
    };
    std::map<std::string, int> defined;
    for (std::sregex_iterator at(text.begin(), text.end(), kDefinition), end; at != end; ++at)
        defined[at->str(1)] = lineOf((*at)[1].first);

    std::vector<TableFault> faults;
    std::map<std::string, int> calls;
    for (std::sregex_iterator at(text.begin(), text.end(), kCall), end; at != end; ++at) {
        const std::string owner = at->str(1), separator = at->str(2), name = at->str(3);
        if (separator.empty() && kKeywords.contains(name)) continue;
        ++calls[name];
        const bool isKnown = separator == ":"   ? names.isMethod(name)
                             : separator == "." ? names.isMember(owner, name)
                                                : defined.contains(name) || names.isFunction(name);
        const int line = lineOf((*at)[3].first);
        if (!isKnown) faults.push_back({line, "no function " + name});
        for (const std::string& fault : findDanglingArguments(name, {at->str(4)}))
            faults.push_back({line, fault});
    }
    // Its own definition is one of the calls.
    for (const auto& [name, line] : defined)
        if (calls[name] < 2 && !LuaScriptEngine::isCallback(name))
            faults.push_back({line, "nobody calls " + name});
    return faults;
}

}  // namespace Orvanta
