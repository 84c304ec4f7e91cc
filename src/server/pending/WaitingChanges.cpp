#include "server/pending/WaitingChanges.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "core/files/OctetsStream.h"
#include "features/characters/skills/SkillLevelRules.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/ChangeRules.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {
namespace {

using List = WaitingChanges::List;
using Way = OperInfo::Way;

const ChangeRules& rulesOf(const OperInfo& change) {
    return ChangeRules::of(change.type);
}

bool isUnpaid(const OperInfo& change) {
    return rulesOf(change).isUnpaid;
}

// The server may know the piece or the hero by another id.
bool waitsForRecord(const OperInfo& change) {
    const GuessedIds& guesses = *GuessedIds::getInstance();
    return !guesses.isEmpty() && guesses.areNamedIn(rulesOf(change).complete(change.param));
}

// As it was sent.
bool contains(const List& changes, const OperInfo& change) {
    return std::ranges::any_of(changes, [&](const OperInfo& sent) {
        return sent.number == change.number && sent.param == change.param;
    });
}

int findLevel(const OperInfo& bought) {
    const Reply skill(bought.param);
    const CharacterData* owner =
        findRecord(GameRecord::getInstance()->m_characterDataMap, skill.get("id", -1));
    return owner ? owner->getSkillLevelById(skill.get("skillId", "")) : -1;
}

// On a record that may lack the level. False when there is nothing left to tell the server.
bool buyAgain(OperInfo& bought) {
    const Reply skill(bought.param);
    const bool hasArrived = bought.way != Way::waits && findLevel(bought) >= bought.level;
    const bool isBought = !hasArrived && buySkillLevelAgain(skill.get("id", -1), skill.get("skillId", ""));
    if (bought.way == Way::underWay) return true;
    bought.way = Way::waits;
    bought.level = findLevel(bought);
    return isBought;
}

}  // namespace

void WaitingChanges::addUnsaved(const std::string& kind, const std::string& body) {
    OperInfo& change = m_changes.emplace_back(OperInfo{kind, body, ++m_lastNumber, getServerDay()});
    if (rulesOf(change).isLevel) change.level = findLevel(change);
}

void WaitingChanges::replaceUnsaved(const std::string& kind, const std::string& body) {
    const auto waiting = std::ranges::find(m_changes, kind, &OperInfo::type);
    if (waiting == m_changes.end()) return addUnsaved(kind, body);
    waiting->param = body;
    waiting->day = getServerDay();
}

void WaitingChanges::remove(const std::string& kind, const std::string& body) {
    std::erase_if(m_changes,
                  [&](const OperInfo& change) { return change.type == kind && change.param == body; });
    saveWaiting();
}

List WaitingChanges::take() {
    forgetEarlierDays();
    List taken;
    for (OperInfo& change : m_changes) {
        if (change.way != Way::waits || waitsForRecord(change)) continue;
        taken.push_back(change);
        if (rulesOf(change).isLevel) change.way = Way::underWay;
    }
    if (!taken.empty()) saveWaiting();
    return taken;
}

void WaitingChanges::settle(const List& delivered) {
    std::erase_if(m_changes, [&](const OperInfo& waiting) { return contains(delivered, waiting); });
    saveWaiting();
}

void WaitingChanges::noteUndelivered(const List& sent, Way way) {
    for (OperInfo& change : m_changes)
        if (rulesOf(change).isLevel && contains(sent, change)) change.way = way;
    saveWaiting();
}

List WaitingChanges::listForLogin() const {
    List changes = m_changes;
    // The marks of reports go with the tutorial, and only a record tells those of other phones.
    const bool hasMarks = WaitingProgress::getInstance()->m_marks.areInUse();
    std::erase_if(changes, [=](const OperInfo& change) {
        return !rulesOf(change).fitsAnyRecord || (hasMarks && change.type == OPTYPE_GUIDE_MAP);
    });
    return changes;
}

bool WaitingChanges::isAnyUnpaid() const {
    return std::ranges::any_of(
        m_changes, [](const OperInfo& change) { return isUnpaid(change) && !waitsForRecord(change); });
}

void WaitingChanges::giveUpUnpaid() {
    std::erase_if(m_changes, isUnpaid);
    saveWaiting();
}

void WaitingChanges::renumber(const FormerIds& former) {
    for (OperInfo& change : m_changes) change.param = rulesOf(change).renumber(change.param, former);
}

void WaitingChanges::repeat() {
    m_isRecordNew = true;
    forgetEarlierDays();
    std::erase_if(m_changes, [](const OperInfo& change) { return !rulesOf(change).repeat(change.param); });
}

void WaitingChanges::repeatLevels() {
    if (!std::exchange(m_isRecordNew, false)) return;
    List changes;
    for (OperInfo& change : m_changes)
        if (!rulesOf(change).isLevel || buyAgain(change)) changes.push_back(change);
    m_changes = changes;
    saveWaiting();
}

// The server would take it for the new day's.
void WaitingChanges::forgetEarlierDays() {
    std::erase_if(m_changes, [](const OperInfo& change) {
        return rulesOf(change).endsWithDay && change.day != getServerDay();
    });
}

// What still has to go out comes as far as the file is whole. The rest has the levels that may have arrived.
void WaitingChanges::load(OctetsStream& changes, const ReplyObject& rest) {
    m_changes.clear();
    const auto bodies = rest.get<std::vector<std::string>>("levelUps");
    const auto levels = rest.get<std::vector<int>>("levels");
    for (std::size_t i = 0; i < std::min(bodies.size(), levels.size()); ++i)
        m_changes.push_back(
            {OPTYPE_SKILL_LEV_UP, bodies[i], ++m_lastNumber, getServerDay(), Way::inDoubt, levels[i]});
    if (changes.octets().bytes().empty()) return;
    try {
        int count = 0;
        for (changes >> count; count > 0; --count) {
            std::string kind, body;
            changes >> kind >> body;
            addUnsaved(kind, body);
            m_changes.back().day = rest.get("playTimeDay", 0);
        }
    } catch (const StreamEnd&) {
        log("the file of waiting changes is cut off");
    }
    forgetEarlierDays();
}

void WaitingChanges::save(OctetsStream& changes, RequestBody& rest) const {
    const auto waits = [](const OperInfo& change) { return change.way == Way::waits; };
    std::vector<std::string> bodies;
    std::vector<int> levels;
    changes << static_cast<int>(std::ranges::count_if(m_changes, waits));
    for (const OperInfo& change : m_changes) {
        if (rulesOf(change).endsWithDay) rest.add("playTimeDay", change.day);
        if (waits(change)) {
            changes << change.type << change.param;
        } else {
            bodies.push_back(change.param);
            levels.push_back(change.level);
        }
    }
    rest.add("levelUps", bodies, "levels", levels);
}

}  // namespace Orvanta
