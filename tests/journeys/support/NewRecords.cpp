#include "journeys/support/NewRecords.h"

#include <iostream>
#include <set>
#include <sstream>

#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "engine/ui/CheckBox.h"
#include "features/policy/PolicyMgr.h"
#include "journeys/support/Journey.h"
#include "record/GameRecord.h"
#include "record/MaterialsInForge.h"
#include "record/StageRecordManager.h"
#include "record/types/TowerParam.h"
#include "server/ServerSession.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"

namespace Orvanta {
namespace {

// So many show what moves by itself, and what the new record brings.
constexpr int kFrames = 3;
constexpr int kLongestWay = 30;
constexpr int kMostLines = 16;

using Lines = std::multiset<std::string>;

bool mayRecordCome() {
    const RecordWatch& watch = *RecordWatch::getInstance();
    return !ServerSession::isAway() && watch.isSure() && watch.mayAsk();
}

// What the next fight or deed would go by, also where no screen shows it.
Lines listChoices() {
    Lines lines;
    const auto add = [&](const std::string& name, const auto& tell) {
        std::ostringstream text;
        text << name << ':';
        tell(text);
        lines.insert(text.str());
    };
    const GameRecord& record = *GameRecord::getInstance();
    for (const auto& [stage, team] : record.m_curRoleIdMap)
        add("team " + std::to_string(static_cast<int>(stage)), [&, &team = team](std::ostream& text) {
            for (const int id : team) text << ' ' << id;
        });
    for (const TowerParam& run : record.m_curTowerParams)
        add("tower", [&](std::ostream& text) {
            for (const TowerRoleParam& role : run.rolePram)
                text << ' ' << role.roleIdx << '/' << role.curHpPercent;
        });
    int position = 0;
    for (const auto& board : PolicyMgr::getInstance()->m_policyMaps)
        add("board " + std::to_string(position++), [&](std::ostream& text) {
            for (const auto& [slot, piece] : board) text << ' ' << slot << '=' << piece;
        });
    add("aids", [&](std::ostream& text) {
        for (const int id : record.m_curAidId) text << ' ' << id;
    });
    add("item", [](std::ostream& text) { text << ' ' << GameRecord::s_curItemId; });
    add("forge", [](std::ostream& text) {
        for (const auto& [id, count] : MaterialsInForge::getInstance()->counts)
            text << ' ' << id << '=' << count;
    });
    add("chapter", [](std::ostream& text) {
        const StageRecordManager& stages = *StageRecordManager::getInstance();
        text << ' ' << stages.m_curSectionIdx << ' ' << static_cast<int>(stages.m_CurSectionDif);
    });
    return lines;
}

// Clocks are no news.
std::string withoutTimes(std::string text) {
    for (std::size_t colon = 0; (colon = text.find(':', colon + 1)) != std::string::npos;)
        for (const std::size_t digit : {colon - 2, colon - 1, colon + 1, colon + 2})
            if (digit < text.size() && std::isdigit(static_cast<unsigned char>(text[digit])))
                text[digit] = '#';
    return text;
}

// Toasts and the marquee.
bool isPassing(const Node& node) {
    const std::string name = Screen::describe(node);
    return name.find("/toast") != std::string::npos || name.find("/rollStrip") != std::string::npos;
}

std::string describeNode(Node& node) {
    const std::string text = Screen::ownText(node);
    const auto* box = dynamic_cast<const CheckBox*>(&node);
    return (Screen::findAround<ModuleUI>(&node) ? "node " : "scene ") + Screen::describe(node) +
           (text.empty() ? "" : " \"" + withoutTimes(text) + '"') +
           (box && box->isSelected() ? " ticked" : "");
}

std::string describeWindows() {
    std::string windows = "windows";
    for (const auto& window : ModuleUI::s_waitingStack) windows += " > " + Screen::describe(*window);
    return windows;
}

struct Moment {
    Lines lines = listChoices();
    PlayerDescription player = describePlayer();
    std::string windows = describeWindows();

    Moment() {
        lines.insert(windows);
        Scene* scene = Director::instance().runningScene();
        const auto stays = [](Node& node) { return !isPassing(node); };
        if (!scene) return;
        for (Node* node : Screen::findIn(*scene, {"all", stays, Place::current()}))
            lines.insert(describeNode(*node));
    }
};

Lines without(const Lines& all, const Lines& less) {
    Lines rest;
    std::ranges::set_difference(all, less, std::inserter(rest, rest.end()));
    return rest;
}

// Countdowns and animations change by themselves, as between the first two moments.
void report(const Moment& first, const Moment& before, const Moment& after) {
    Lines moving = without(first.lines, before.lines);
    moving.merge(without(before.lines, first.lines));
    int count = 0;
    const auto tell = [&](const char* sign, const Lines& lines) {
        for (const std::string& line : lines)
            if (!moving.contains(line) && ++count <= kMostLines)
                std::cout << "RECORD " << sign << ' ' << line << '\n';
    };
    tell("-", without(before.lines, after.lines));
    tell("+", without(after.lines, before.lines));
    const bool isNews = after.player != before.player;
    if (count > 0 || isNews)
        std::cout << "RECORD = " << count << " changes " << (isNews ? "with" : "without") << " news, "
                  << before.windows << std::endl;
}

}  // namespace

void bringNewRecord() {
    RecordWatch::getInstance()->noteOld();
    journey().waitUntil([] { return RecordWatch::getInstance()->isSure(); });
    journey().wait(1);
}

void letRecordCome(const std::function<void()>& nextFrame) {
    const char* setting = std::getenv("JOURNEY_RECORDS");
    if (!setting || !mayRecordCome()) return;
    const std::string mode = setting;
    const Moment first;
    for (int frame = 0; frame < kFrames; ++frame) nextFrame();
    if (!mayRecordCome()) return;
    const Moment before;
    RecordWatch& watch = *RecordWatch::getInstance();
    if (mode == "quiet") watch.noteOld();
    if (mode == "nap") watch.noteSleep();
    for (int frame = 0; frame < kLongestWay && !watch.isSure(); ++frame) nextFrame();
    for (int frame = mode == "none" ? -kFrames : 0; frame < kFrames; ++frame) nextFrame();
    report(first, before, Moment());
}

}  // namespace Orvanta
