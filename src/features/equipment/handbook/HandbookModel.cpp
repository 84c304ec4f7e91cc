/*
 * Keeps a figure of the current job and changes its skins to those of a set. After bind, showJob
 * replaces the figure and wear dresses it, so showJob has to come before wear. m_charEntity is
 * null when no figure could be made, and wear then does nothing.
 */
#include "features/equipment/handbook/HandbookModel.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/text/TextHelpers.h"
#include "features/equipment/EquipLookups.h"
#include "player/rules/RuleNames.h"

namespace Orvanta {
namespace {

const CharacterEntInfo* findFirstCharacterOf(JobType job) {
    for (const auto& [id, character] : ConfigDataManager::getInstance()->m_characterEntInfoMap)
        if (character.CharacterType == job) return &character;
    return nullptr;
}

// The tables write a lacking part or skin as the text "null"; a null piece has none either.
bool hasSkin(const EquipBaseDataInfo* piece) {
    return piece && piece->ApartName != "null" && piece->SkinId != "null";
}

// Empty when the job can't wear it.
std::string skinFor(const EquipBaseDataInfo& piece, int job) {
    // A kind open to all (-1), or to several jobs with this one among them, has a skin for each
    // job: "hat" for job 2 becomes "hat_2". A kind for {2} alone takes its fixed skin.
    const bool namesJob = isInVector(piece.CharacterType, job) >= 0;
    const bool isShared =
        isInVector(piece.CharacterType, -1) >= 0 || (namesJob && piece.CharacterType.size() >= 2);
    if (isShared) return piece.SkinId + "_" + std::to_string(job);
    return namesJob ? fixedChangeSkinId(&piece) : "";
}

}  // namespace

void HandbookModel::bind(Node* layout) {
    ChildBinder{layout}(&m_holder, "charNode")(&m_titleLabel, "char-title-label");
}

void HandbookModel::showJob(JobType job) {
    m_job = job;
    // The old figure goes here; m_charEntity gets its new value below before anything can use it.
    m_holder->removeAllChildren();
    const CharacterEntInfo* character = findFirstCharacterOf(job);
    m_titleLabel->setString(character ? localized(character->visual.Title) : "");
    m_charEntity =
        character ? EntityCreateHelper::createPlayerById(character->Id, "equip_set_char", true, 1) : nullptr;
    if (!m_charEntity) return;
    m_charEntity->setPosition(0, 0);
    m_charEntity->setName("charEnt");
    m_holder->addChild(m_charEntity);
    standBy();
}

void HandbookModel::wear(const HandbookSet& set) {
    if (!m_charEntity) return;
    for (const HandbookPiece& piece : set.m_pieces)
        if (hasSkin(piece.m_baseInfo)) putOn(*piece.m_baseInfo);
    // Without an accessory skin in the set, the plain one is put on; otherwise the accessory of
    // the set worn before would stay.
    const EquipBaseDataInfo* plainAccessory = findEquipKind("Hero_acc1");
    if (!hasSkin(set.m_pieces.back().m_baseInfo) && hasSkin(plainAccessory)) putOn(*plainAccessory);
    standBy();
}

void HandbookModel::putOn(const EquipBaseDataInfo& piece) {
    const std::string skin = skinFor(piece, static_cast<int>(m_job));
    if (!skin.empty())
        m_charEntity->changePartSkin(getJobTypeString(m_job) + "_" + piece.ApartName, skin, false);
}

// Needs a figure; both callers have checked for it.
void HandbookModel::standBy() {
    m_charEntity->tryStandByBehavior(EntityIdleType::Fight);
}

}  // namespace Orvanta
