#include "journeys/support/NewRecords.h"

#include <gtest/gtest.h>

#include <map>
#include <sstream>

#include "core/base/FindRecord.h"
#include "core/windows/ModuleUI.h"
#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "features/policy/PolicyMgr.h"
#include "journeys/support/Journey.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/MaterialsInForge.h"
#include "record/StageRecordManager.h"
#include "record/types/TowerParam.h"
#include "server/ServerSession.h"
#include "server/record/RecordWatch.h"
#include "server/transport/DeedQueue.h"

namespace Orvanta {
namespace {

// So many show what moves by itself, and what the new record brings.
constexpr int kFrames = 3;
constexpr int kLongestWay = 12;

using Look = std::map<std::string, std::string>;

// By name, what may not change. Several of one name are numbered.
class Facts {
public:
    template <class Value>
    void add(const std::string& name, const Value& value) {
        std::ostringstream text;
        text << value;
        m_facts.emplace(name + " #" + std::to_string(++m_counts[name]), text.str());
    }
    template <class List, class Tell>
    void addList(const std::string& name, const List& list, Tell tell) {
        std::ostringstream text;
        for (const auto& entry : list) tell(text << ' ', entry);
        add(name, text.str());
    }
    const Look& get() const { return m_facts; }

private:
    Look m_facts;
    std::map<std::string, int> m_counts;
};

constexpr auto tellValue = [](std::ostream& text, const auto& value) { text << value; };
constexpr auto tellPair = [](std::ostream& text, const auto& entry) {
    text << entry.first << '=' << entry.second;
};

// What the next fight or deed goes by, also where no screen shows it.
void addChoices(Facts& facts) {
    const GameRecord& record = *GameRecord::getInstance();
    const StageRecordManager& stages = *StageRecordManager::getInstance();
    facts.addList("teams", record.m_curRoleIdMap, [](std::ostream& text, const auto& entry) {
        text << static_cast<int>(entry.first) << ':';
        // Empty places may be left out.
        for (int slot = 0; const int id : entry.second)
            if (++slot; id >= 0) text << slot << '=' << id << ',';
    });
    for (const TowerParam& run : record.m_curTowerParams)
        facts.addList("climbers", run.rolePram, [](std::ostream& text, const TowerRoleParam& role) {
            text << role.roleIdx << '/' << role.curHpPercent;
        });
    // The centres are the team's.
    for (std::map<int, int> board : PolicyMgr::getInstance()->m_policyMaps) {
        board.erase(0);
        facts.addList("board", board, tellPair);
    }
    facts.addList("aids", record.m_curAidId, tellValue);
    facts.addList("forge", MaterialsInForge::getInstance()->counts, tellPair);
    facts.add("item", GameRecord::s_curItemId);
    facts.add("chapter", stages.m_curSectionIdx);
    facts.add("difficulty", static_cast<int>(stages.m_CurSectionDif));
}

// What is typed, ticked and scrolled, and which windows are open.
void addScreen(Facts& facts) {
    facts.addList("windows", ModuleUI::s_waitingStack,
                  [](std::ostream& text, const auto& window) { text << Screen::describe(*window); });
    Scene* scene = Director::instance().runningScene();
    const auto isAny = [](Node&) { return true; };
    if (!scene) return;
    for (Node* node : Screen::findIn(*scene, {"all", isAny, Place::current()})) {
        const std::string name = Screen::describe(*node);
        if (const auto* field = dynamic_cast<TextField*>(node)) facts.add(name, field->getString());
        if (const auto* box = dynamic_cast<CheckBox*>(node)) facts.add(name, box->isSelected());
        if (const auto* list = dynamic_cast<ScrollView*>(node))
            facts.add(name, std::lround(list->getPercentVertical() + list->getPercentHorizontal()));
    }
}

Look look() {
    Facts facts;
    addChoices(facts);
    addScreen(facts);
    return facts.get();
}

bool mayRecordCome() {
    const RecordWatch& watch = *RecordWatch::getInstance();
    return !ServerSession::isAway() && watch.isSure() && watch.mayAsk();
}

// What has changed between the first two by itself may go on, parts of a window may go, and more may come.
std::vector<std::string> listChanges(const Look& first, const Look& before, const Look& after) {
    std::vector<std::string> changes;
    for (const auto& [name, value] : before) {
        const std::string* earlier = findRecord(first, name);
        const std::string* now = findRecord(after, name);
        if (earlier && *earlier == value && now && !now->starts_with(value))
            changes.push_back(name + ": " + value + " -> " + *now);
    }
    return changes;
}

std::map<std::string, int> countWindows() {
    std::map<std::string, int> counts;
    for (const auto& window : ModuleUI::s_waitingStack) ++counts[Screen::describe(*window)];
    return counts;
}

void tryRecord(bool hasSlept, const std::function<void()>& nextFrame) {
    if (!mayRecordCome()) return;
    const Look first = look();
    for (int frame = 0; frame < kFrames; ++frame) nextFrame();
    if (!mayRecordCome() || journey().hasNews()) return;
    const Look before = look();
    const std::map<std::string, int> windows = countWindows();
    // What the player has begun may end just then.
    bool isDeedUnderWay = false;
    const auto next = [&] {
        nextFrame();
        isDeedUnderWay |= DeedQueue::isBusy();
    };
    RecordWatch& watch = *RecordWatch::getInstance();
    hasSlept ? watch.noteSleep() : watch.noteOld();
    for (int frame = 0; frame < kLongestWay && !watch.isSure(); ++frame) next();
    for (int frame = 0; frame < kFrames; ++frame) next();
    if (isDeedUnderWay) return;
    for (const auto& [name, count] : countWindows())
        if (windows.contains(name) && count > windows.at(name)) ADD_FAILURE() << name << " opens again";
    for (const std::string& change : listChanges(first, before, look())) {
        // Windows may close, with all that they hold.
        if (hasSlept)
            log("The record changes " + change);
        else
            ADD_FAILURE() << "A record without news changes " << change;
    }
}

}  // namespace

void bringNewRecord() {
    RecordWatch::getInstance()->noteOld();
    journey().waitUntil([] { return RecordWatch::getInstance()->isSure(); });
    journey().wait(1);
}

void bringNews() {
    journey().changeOnServer([](Value& player) { player["copper"] = player["copper"].asInt() + 1; });
    bringNewRecord();
}

void swapNumbers(Value& owned, int one, int other) {
    std::swap(owned[std::to_string(one)], owned[std::to_string(other)]);
    for (const int id : {one, other}) {
        owned[std::to_string(id)]["id"] = id;
        GuessedIds::getInstance()->add(id);
    }
}

void swapHeroes(Value& player, int one, int other) {
    swapNumbers(player["characterEntMap"], one, other);
    for (auto [id, piece] : player["equipMap"].asMap()) {
        const int wearer = piece["chId"].asInt();
        if (wearer == one || wearer == other) player["equipMap"][id]["chId"] = one + other - wearer;
    }
}

bool letRecordCome(float seconds, const std::function<void()>& nextFrame) {
    // Shorter ones are no step.
    constexpr float kStep = 0.5f;
    const char* mode = std::getenv("JOURNEY_RECORDS");
    if (!mode || seconds < kStep) return false;
    long left = std::lround(seconds / Player::kJourneyFrame);
    const auto next = [&] {
        --left;
        nextFrame();
    };
    while (left > kLongestWay) next();
    tryRecord(mode == std::string_view("nap"), next);
    while (left > 0) next();
    return true;
}

}  // namespace Orvanta
