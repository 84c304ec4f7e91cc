/*
 * Works through the manuals one place at a time, as a loop that is broken off for a request and
 * resumed by its answer. _doDhammaForgePhase walks on from m_dhammaSlot and m_dhammaSubSlot,
 * workOnSlot starts what the place needs, and goOn comes back in with both indices kept. A refused
 * equip, forge or combine request gives up the manual and moves to the next. After the last one
 * the drama is told, or another phase takes over.
 */
#include "testing/autoplay/DhammaPhase.h"

#include "config/ConfigDataManager.h"
#include "core/audio/audio_utils.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "features/items/StageDirectData.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersSkills.h"
#include "testing/autoplay/GameCycle.h"

namespace Orvanta {
namespace {

using Phase = GameCycle::Phase;

constexpr int kStarsToSweep = 3;
constexpr std::size_t kMostIngredients = 3;

DhammaManager& manuals() {
    return *DhammaManager::getInstance();
}

}  // namespace

void DhammaPhase::_doDhammaForgePhase(bool isFresh, bool isForgeOnly) {
    if (isFresh) {
        m_dhammaSlot = m_dhammaSubSlot = 0;
        m_forgeOnly = isForgeOnly;
    }
    // The operations drama has asked, and the cycle goes on behind it.
    m_cycle.m_phase = m_forgeOnly ? Phase::levelUpDrama : Phase::idle;
    // Manuals at their limit or locked are passed over. The loop is left as soon as workOnSlot has
    // something under way, because goOn runs it again afterwards.
    while (m_dhammaSlot < kDhammaKindCount) {
        if (manuals().isMaxForge(m_dhammaSlot) || manuals().isLockByTeamLevel(m_dhammaSlot))
            nextManual();
        else if (workOnSlot())
            return;
    }
    if (m_forgeOnly) return endDramaCommand("doDhammaForgePhase");
    inNextTurn([this] { m_cycle.modes._doLilianStagePhase(true); });
}

bool DhammaPhase::workOnSlot() {
    switch (manuals().getSlotStatus(m_dhammaSlot, m_dhammaSubSlot)) {
        case DhammaSlotStatus::Equipped:
            ++m_dhammaSubSlot;
            return false;
        case DhammaSlotStatus::CanEquip:
            equip();
            return true;
        case DhammaSlotStatus::NoSlot:
            forge();
            return true;
        case DhammaSlotStatus::CanCombine:
            combine();
            return true;
        default:
            // Nothing can be done with what is at hand: forge-only passes to the next manual and
            // lets the loop run on, otherwise the material is fetched and the loop is left.
            m_forgeOnly ? nextManual() : _doGetDhammaInDhammaFlow();
            return !m_forgeOnly;
    }
}

void DhammaPhase::equip() {
    const auto take = [this, materialId = getMaterialId()] {
        audio_utils::playUISound("dhamma_putMaterial");
        // The place that is filled is the old index; the increment then makes goOn look at the
        // next one.
        manuals().takeSlotMaterial(m_dhammaSlot, m_dhammaSubSlot++, materialId);
        goOn();
    };
    WebServersSkills::equipDhammaSlot(m_dhammaSlot, m_dhammaSubSlot, goOnOrHandOver(take, giveUpManual()));
}

void DhammaPhase::forge() {
    const auto take = [this] {
        // A forged manual starts again at its first place, so the loop fills it anew unless it has
        // reached its limit.
        m_dhammaSubSlot = 0;
        goOn();
    };
    WebServersSkills::forgeDhamma(m_dhammaSlot, goOnOrHandOver(take, giveUpManual()));
}

void DhammaPhase::combine() {
    const auto take = [this, materialId = getMaterialId()] {
        manuals().combineMaterial(materialId);
        goOn();
    };
    WebServersSkills::combineMaterial(getMaterialId(), goOnOrHandOver(take, giveUpManual()));
}

// Where it finds nothing to fetch, the run rests.
void DhammaPhase::_doGetDhammaInDhammaFlow() {
    const ItemDataInfo& material = *ConfigDataManager::getInstance()->getItemDataByName(getMaterialId());
    if (material.ItemID.empty()) return;
    if (material.combine.empty()) return _doGetDhammaMaterialInDhammaFlow(material.ItemID, 1);
    for (std::size_t i = 0; i < std::min(material.combine.size(), kMostIngredients); ++i) {
        const auto& [id, needed] = material.combine[i];
        // The first ingredient that falls short is fetched: 5 needed and 2 owned ask for 3. goOn
        // then looks at the place anew, so further ones get their turn later.
        const int missing = needed - GameRecord::getInstance()->getItemInfoItemCount(id);
        if (missing > 0) return _doGetDhammaMaterialInDhammaFlow(id, missing);
    }
}

void DhammaPhase::_doGetDhammaMaterialInDhammaFlow(const std::string& itemId, int count) {
    const std::vector<StageDirectData> sources = findStageDirectDataByItemId(itemId);
    StageRecordManager& stages = *StageRecordManager::getInstance();
    // Only the first source is considered; when its stage is locked, the manual is given up.
    if (sources.empty() || !stages.checkStageIsUnlock(sources.front().stageId))
        return inNextTurn(giveUpManual());

    const std::string stage = sources.front().stageId;
    const StageRecordInfo* record = stages.getStageRecodeInfoByStageId(stage);
    if (!record || record->passLevel < kStarsToSweep) return fightFor(stage);
    // A success runs straight from the sweep's answer, so goOn is put off by hand. A failure is
    // already put off by goOnOrHandOver, and then the stage is fought instead.
    ChapterPhase::_sweepStage(
        stage, "normal", itemId, count,
        goOnOrHandOver([this] { inNextTurn([this] { goOn(); }); }, [this, stage] { fightFor(stage); }));
}

void DhammaPhase::fightFor(const std::string& stage) {
    ChapterPhase::_enterStage(
        stage, "normal",
        goOnOrHandOver([this] { m_cycle.m_phase = Phase::backFromMaterialStage; }, giveUpManual()));
}

std::string DhammaPhase::getMaterialId() const {
    return manuals().getSlotMaterialId(m_dhammaSlot, m_dhammaSubSlot);
}

void DhammaPhase::nextManual() {
    ++m_dhammaSlot;
    m_dhammaSubSlot = 0;
}

DriverStep DhammaPhase::giveUpManual() {
    return [this] {
        nextManual();
        goOn();
    };
}

}  // namespace Orvanta
