#include "town/notices/EquipProposer.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

using Outfit = EquipProposer::Outfit;

constexpr int kAnyJob = -1;

Outfit getWorn(const CharacterData& character) {
    Outfit worn{};
    for (const auto& [part, instanceId] : character.m_saveEquipInstanceIdMap) {
        if (const EquipData** place = findRecordAt(worn, static_cast<int>(part)))
            *place = GameRecord::getInstance()->getEquipDataByInstanceId(instanceId);
    }
    return worn;
}

bool isComplete(const Outfit& outfit) {
    return std::ranges::count(outfit, nullptr) == 0;
}

bool fits(const EquipBaseDataInfo& info, int job) {
    return std::ranges::any_of(info.CharacterType,
                               [job](int type) { return type == job || type == kAnyJob; });
}

int score(CharacterData& model, const Outfit& outfit) {
    for (std::size_t part = 0; part < outfit.size(); ++part)
        model.m_saveEquipInstanceIdMap[static_cast<CharacterEquipType>(part)] =
            outfit[part]->m_saveInstanceId;
    return model.clientFakeVisualBattlePoint();
}

}  // namespace

EquipProposer::EquipProposer() {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    for (auto& [instanceId, equip] : GameRecord::getInstance()->m_equipDataMap) {
        const EquipBaseDataInfo* info = config.getEquipDataInfoById(equip.m_infoId);
        if (!info) continue;
        equip.m_noticeSlotIdx = static_cast<int>(config.getCharEquipTypeByTypeStr(info->ApartName));
        equip.m_noticeGroupKey = info->equipSetId;
        m_pieces.push_back({&equip, info, equip.getVisualBattlePoint()});
    }
}

Outfit EquipProposer::propose(const CharacterData& character) const {
    const Outfit worn = getWorn(character);
    return isComplete(worn) ? choose(character, worn, findRivals(character, worn)) : worn;
}

Outfit EquipProposer::proposeAmong(const CharacterData& character, const std::set<int>& instanceIds) const {
    const Outfit worn = getWorn(character);
    if (!isComplete(worn)) return worn;
    const Rivals rivals = findRivals(character, worn);
    return rivals.includeAny(instanceIds) ? choose(character, worn, rivals) : Outfit{};
}

bool EquipProposer::Rivals::includeAny(const std::set<int>& instanceIds) const {
    for (const EquipData* equip : best)
        if (instanceIds.contains(equip->m_saveInstanceId)) return true;
    for (const auto& [setId, pieces] : sets) {
        for (const Piece* piece : pieces)
            if (piece && instanceIds.contains(piece->equip->m_saveInstanceId)) return true;
    }
    return false;
}

EquipProposer::Rivals EquipProposer::findRivals(const CharacterData& character, const Outfit& worn) const {
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    const int job = info ? static_cast<int>(info->CharacterType) : kAnyJob;
    Rivals rivals{worn, {}};
    std::array<int, 4> bestPowers{};
    std::ranges::transform(worn, bestPowers.begin(), &EquipData::getVisualBattlePoint);
    for (const Piece& piece : m_pieces) {
        const int wearer = piece.equip->m_equipCharInstanceId;
        if ((wearer >= 0 && wearer != character.m_saveInstanceId) || !fits(*piece.info, job)) continue;
        const int part = piece.equip->m_noticeSlotIdx;
        if (piece.power > bestPowers[part]) {
            rivals.best[part] = piece.equip;
            bestPowers[part] = piece.power;
        }
        if (piece.info->equipSetId.empty()) continue;
        const Piece*& ofSet = rivals.sets[piece.info->equipSetId][part];
        if (!ofSet || piece.power >= ofSet->power) ofSet = &piece;
    }
    return rivals;
}

// A set may beat stronger single pieces, so whole outfits are compared.
Outfit EquipProposer::choose(const CharacterData& character, const Outfit& worn, const Rivals& rivals) {
    CharacterData model = character;
    Outfit choice = rivals.best;
    int bestScore = score(model, choice);
    const auto tryOn = [&](const Outfit& outfit) {
        const int value = outfit == choice ? bestScore : score(model, outfit);
        if (value <= bestScore) return;
        choice = outfit;
        bestScore = value;
    };
    tryOn(worn);
    for (const auto& [setId, pieces] : rivals.sets) {
        Outfit outfit = rivals.best;
        for (std::size_t part = 0; part < outfit.size(); ++part)
            if (pieces[part]) outfit[part] = pieces[part]->equip;
        tryOn(outfit);
    }
    for (std::size_t part = 0; part < choice.size(); ++part)
        if (choice[part] == worn[part]) choice[part] = nullptr;
    return choice;
}

}  // namespace Orvanta
