/*
 * Collects what the driver's battles came to in one map, and writes that map to a file after each
 * logged battle. One of the two open methods must come first, because it sets the path and decides
 * whether old entries are dropped or read back. A tape run stores a short entry under each stage's
 * name. An account run appends longer ones, with the leader's state and the player's progress, to
 * the list under "result".
 */
#include "testing/autoplay/ResultLog.h"

#include <ctime>

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/ResultDic.h"
#include "core/base/Logging.h"
#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "features/characters/growth/TalentManager.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "modes/pvp/arena/PvpMainScene.h"
#include "record/GameRecord.h"
#include "record/types/PetData.h"
#include "record/types/ShenqiData.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

constexpr char kFolder[] = "networkLog/";

std::string describeDate() {
    const auto time = static_cast<std::time_t>(now());
    std::tm local{};
    localtime_r(&time, &local);
    char text[32];
    // The length that strftime returns becomes the string's length. This format gives 19
    // characters for a four-digit year, well within the buffer.
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &local)};
}

ValueMap describeBattle(const ResultDic& result) {
    ValueMap entry{{"win", result.isWin}, {"fail_type", result.failType}};
    // Without a world or a player, the entry has no "hp" and "pos_x" instead of zeros.
    if (EntityObject* player = GameFrame::currentWorld() ? GameFrame::currentPlayer() : nullptr) {
        entry["hp"] = player->getCurHp();
        entry["pos_x"] = player->getPositionX();
    }
    return entry;
}

ValueMap describeManuals() {
    ValueMap manuals;
    // The key is the place in m_kinds, so "0" is the first. Another order there would change the
    // meaning of logged keys.
    for (int kind = 0; const Dhamma& manual : DhammaManager::getInstance()->m_kinds)
        manuals[std::to_string(kind++)] = ValueMap{{"level", manual.curLevel}, {"forge", manual.curForge}};
    return manuals;
}

ValueMap describeLevels(const auto& companions) {
    ValueMap levels;
    // Companions with the same infoId share one entry, in which the last one's level stays.
    for (const auto& companion : companions) levels[companion.infoId]["level"] = companion.curLevel;
    return levels;
}

ValueMap describeLeader() {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* leader = record.getCurRoleData(StageType::Normal, 0);
    ValueMap skills, equips;
    if (leader) {
        for (const auto& [id, level] : leader->m_saveSkillMap) skills[id] = level;
        for (const auto& [slot, id] : leader->m_saveEquipInstanceIdMap)
            if (const EquipData* piece = record.getEquipDataByInstanceId(id))
                equips[piece->m_infoId]["level"] = piece->m_strengtheningLv;
    }
    // Without a leader the power is 0 and both maps are empty, so the keys are there in either
    // case.
    return {{"power", leader ? leader->getVisualBattlePoint() : 0}, {"skills", skills}, {"equips", equips}};
}

ValueMap describeProgress() {
    const GameRecord& record = *GameRecord::getInstance();
    return {{"date", describeDate()},
            {"stage", StageGlobalInfoManager::ensure()->getStageName()},
            {"dhamma", describeManuals()},
            {"talent", TalentManager::getInstance()->getCurNodeIndex()},
            {"pet", describeLevels(record.m_petDataVec)},
            {"shenqi", describeLevels(record.m_shenqiDataVec)},
            {"copper", record.m_saveCopper},
            {"gold", record.m_saveGold},
            {"pvp_rank", g_pvp_tmp_rank}};
}

}  // namespace

void ResultLog::openForTape() {
    m_logPath = kFolder + ("fake_log_" + logTimeStamp() + ".log");
    // Entries of an earlier run must not get into the new file.
    m_log.clear();
}

void ResultLog::openForAccount(const std::string& account, int serverId) {
    // The player chooses the account's name: it must not name a folder.
    std::string name = account;
    std::ranges::replace(name, '/', '_');
    // The server's id keeps apart accounts of the same name: "a/b" on server 3 becomes
    // "fake_mode3_a_b_3.txt".
    m_logPath = kFolder + ("fake_mode3_" + name + "_" + std::to_string(serverId) + ".txt");
    // Each write replaces the whole file, so the earlier battles have to be read in first to be
    // kept.
    m_log = FileUtils::instance().readValueMap(m_logPath);
}

void ResultLog::logTapeEntry(const std::string& name, const ResultDic& result) {
    m_log[name] = describeBattle(result);
    write();
}

void ResultLog::_doLog(const ResultDic& result) {
    ValueMap entry = describeBattle(result);
    // The three parts have no key in common, so none hides another's value.
    entry.merge(describeLeader());
    entry.merge(describeProgress());
    // This is a list of its own: the new battle reaches the log only when the list is put back.
    ValueList battles = m_log["result"].asList();
    battles.emplace_back(std::move(entry));
    m_log["result"] = std::move(battles);
    write();
}

void ResultLog::write() const {
    FileUtils::instance().createDirectory(kFolder);
    FileUtils::instance().writeValueMap(m_logPath, m_log);
}

}  // namespace Orvanta
