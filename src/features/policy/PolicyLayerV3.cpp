#include "features/policy/PolicyLayerV3.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/loadWidget.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/director/Scheduler.h"
#include "engine/text/Label.h"
#include "features/characters/collection/showEntHandbook.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/policy/PolicyAtomNode.h"
#include "features/policy/PolicyAutoPlacement.h"
#include "features/policy/PolicyBonusPanel.h"
#include "features/policy/PolicyMapNode.h"
#include "features/policy/PolicyMgr.h"
#include "features/policy/PolicySideList.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "record/types/PolicyChartData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersGrowth.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

const FollowsRecord<PolicyLayerV3> kFollows(&PolicyLayerV3::followRecord);

const PlayerScoped kForget(releaseKeptWindow<PolicyLayerV3>);

constexpr char kLayout[] = "UI/FuncMenuLayerRes/PolicyUI/PolicyUILayerV3.csb";
constexpr int kTeamSize = 3;
constexpr int kCollectionTab = 6;
constexpr int kGuidedSlots = 3;

PolicyMgr& policy() {
    return *PolicyMgr::getInstance();
}

GameRecord& record() {
    return *GameRecord::getInstance();
}

// Null when the player lacks the character's chart, or the tables do.
PolicyMapNode* loadBoard(const CharacterData& character) {
    const PolicyChartData* chart =
        findRecord(record().m_policyDataMap, character.m_tmpUsePolicyDataInstanceId);
    const PolicyDataInfo* info =
        chart ? ConfigDataManager::getInstance()->getPolicyInfoByName(chart->m_infoId) : nullptr;
    return info ? loadWidget<PolicyMapNode>(info->layoutFile) : nullptr;
}

}  // namespace

PolicyLayerV3::PolicyLayerV3() = default;
PolicyLayerV3::~PolicyLayerV3() = default;

void PolicyLayerV3::showAsync(const std::function<void(PolicyLayerV3*)>& ready) {
    preLoadAsync([this, ready] { ready(this); });
}

void PolicyLayerV3::preparePreload() {
    scanLayouts({kLayout, "UI/Common/CharListItem1.csb", "UI/Common/CharListItem3.csb"});
}

void PolicyLayerV3::afterPreloaded() {
    if (!m_rootNode) build();
}

void PolicyLayerV3::build() {
    setTypeName(UITypeName::Policy);
    Node* sidePanel = nullptr;
    ButtonWithLabel* autoPut = nullptr;
    if (!initWithLayout(
            kLayout, {
                         bind("PolicyCharListNode", sidePanel),
                         bind("char-choose-node", m_teamRow),
                         bind("aid-choose-node", m_aidRow),
                         bind("title-name-richlabel", m_titleLabel),
                         bind("leftBookNode", m_boardHolder),
                         bind("autoPut", autoPut),
                         bind("closeBtn", m_closeButton),
                         onTap("autoPut", [this] { onAutoPutBtnClicked(); }),
                         onTap("btnNote", [] { showImageUI("UI/FuncMenuLayerRes/PolicyUI/Guize_Zf.png"); }),
                         onTap("closeBtn", [this] { _exitPolicyLayer(); }),
                     }))
        return;
    autoPut->getLabel()->setAdditionalKerning(-1);
    autoPut->setBtnLabelString(localized("Auto Put"));
    autoPut->setColorType(ButtonWithLabel::ColorType::gold);
    m_autoPutButton = autoPut;
    m_bonuses = std::make_unique<PolicyBonusPanel>(*m_rootNode);
    m_sideList =
        std::make_unique<PolicySideList>(*sidePanel, PolicySideList::Handlers{
                                                         .choose = [this](int pieceId) { putPiece(pieceId); },
                                                         .remove = [this] { removePiece(); },
                                                         .close = [this] { closeSideList(); },
                                                         .openCollection = [this] { openEntHandbookUI(); },
                                                     });
    bindTeamRows();
}

void PolicyLayerV3::bindTeamRows() {
    const auto edit = [this](int charInstanceId, int position) {
        if (charInstanceId < 0) return;
        m_teamRow->setSlotIsChecked(position);
        curCharChanged(charInstanceId, position);
    };
    m_teamRow->m_slotSelectCallback = edit;
    // A choice for another position can change the edited one too: the two then swap.
    m_teamRow->m_roleChangeCallback = [edit](auto...) {
        edit(record().getCurRoleId(StageType::Normal, policy().m_curEditIdx), policy().m_curEditIdx);
    };
    m_teamRow->initWithInfo(RoleType::Character, StageType::Normal, true);
    m_aidRow->initWithInfo(RoleType::Aid, StageType::Normal, true);
}

void PolicyLayerV3::onEnter() {
    ModuleUI::onEnter();
    m_isDisposed = false;
    policy().checkSlotAndTryDirectActiveAll();
    policy().AddObserver(this);
    scheduleUpdate();
}

void PolicyLayerV3::onExit() {
    unscheduleUpdate();
    policy().RemoveObserver(this);
    if (!m_isDisposed) _dispose();
    ModuleUI::onExit();
}

// The collection, to which the side list leads, may have brought new pieces.
void PolicyLayerV3::onReShow() {
    if (m_selectedSlot != kNone) showSideList();
}

void PolicyLayerV3::update(float) {
    if (isOnTop() && record().getIsCompletedByGuideId("guide_out_policy") && policy().hasNewActivedAidSlot())
        scheduler().runOnMainThread([] { policy().showActivedAidSlotLayer(); });
}

void PolicyLayerV3::refreshWhenOpen() {
    m_bonuses->forgetShownNumbers();
    m_teamRow->refreshBoxsByRecord();
    m_aidRow->refreshBoxsByRecord();
    m_charInstanceId = kNone;
    for (int position = 0; position < kTeamSize; ++position) {
        const CharacterData* character = record().getCurRoleData(StageType::Normal, position);
        if (!character) continue;
        m_teamRow->setSlotIsChecked(position);
        takeCharacter(character->m_saveInstanceId, position);
        break;
    }
    refreshPolicyMap();
}

void PolicyLayerV3::followRecord() {
    const int position = policy().m_curEditIdx;
    refreshWhenOpen();
    m_teamRow->m_slotSelectCallback(record().getCurRoleId(StageType::Normal, position), position);
}

void PolicyLayerV3::curCharChanged(int charInstanceId, int position) {
    const bool isShownAlready = position == policy().m_curEditIdx && charInstanceId == m_charInstanceId;
    if (charInstanceId < 0 || isShownAlready || !findRecordAt(policy().m_policyMaps, position)) return;
    takeCharacter(charInstanceId, position);
    refreshPolicyMap();
}

CharacterData* PolicyLayerV3::findCharacter() const {
    return findRecord(record().m_characterDataMap, m_charInstanceId);
}

void PolicyLayerV3::takeCharacter(int charInstanceId, int position) {
    policy().fixedActivedPolicy(StageType::Normal);
    policy().m_curEditIdx = position;
    m_charInstanceId = charInstanceId;
    record().setTmpCurPolicyCenterRoleId(charInstanceId);
    CharacterData* character = findCharacter();
    if (!character) return;
    character->m_tmpUsePolicyDataInstanceId = character->m_saveUsePolicyDataInstanceIds[0];
    character->m_savePolicyContentIdx = 0;
    refreshPolicyInfo();
}

void PolicyLayerV3::refreshPolicyMap() {
    selectSlot(kNone);
    m_sideList->hideAtOnce();
    if (m_board) m_board->removeFromParent();
    const CharacterData* character = findCharacter();
    m_board = character ? loadBoard(*character) : nullptr;
    if (!m_board) return;
    m_board->setName("policyMapNode");
    m_board->m_countsCallback = std::bind_front(&PolicyLayerV3::refreshColorStaticsNum, this);
    m_boardHolder->addChild(m_board);
    bindPieces();
    setContent(policy().m_policyMaps[policy().m_curEditIdx]);
    registerNeedToGuideNode();
}

void PolicyLayerV3::bindPieces() {
    for (int slot = 0; PolicyAtomNode* piece = m_board->getAtomNode(slot); ++slot) {
        piece->setIsChecked(false);
        piece->setIsLocked(!policy().isSlotActived(slot));
        piece->enableCharBtnTouch(slot != 0);
        piece->setCharBtnCallback([this, slot](int) { onSlotTapped(slot); });
    }
}

void PolicyLayerV3::setContent(std::map<int, int> content) {
    CharacterData* character = findCharacter();
    if (!character || !m_board) return;
    content[0] = m_charInstanceId;
    character->m_savePolicyContentDataMaps[0] = content;
    policy().m_policyMaps[policy().m_curEditIdx] = content;
    m_board->showContent(content);
    m_board->checkLineMatch();
}

void PolicyLayerV3::refreshColorStaticsNum(int red, int yellow, int blue, int green) {
    const std::array counts{red, yellow, blue, green};
    if (CharacterData* character = findCharacter()) character->m_policyColorNums = counts;
    policy().m_policyColorNums[policy().m_curEditIdx] = counts;
    m_bonuses->showLineCounts(counts);
    refreshPolicyInfo();
}

void PolicyLayerV3::refreshPolicyInfo() {
    const CharacterData* character = findCharacter();
    if (!character) return;
    m_titleLabel->setString(localized("id_zfsh") + "-" + localized(character->m_saveTitle));
    const int position = record().getCurRoleDataIdx(character, StageType::Normal);
    if (position < 0) return;
    m_bonuses->showBonuses(policy().getPolicyProps(position));
    NoticeManager::getInstance()->updatePolicyUINotice();
}

void PolicyLayerV3::OBS_OnPolicySlotChanged(int slotIndex) {
    PolicyAtomNode* piece = m_board ? m_board->getAtomNode(slotIndex) : nullptr;
    if (piece) piece->setIsLocked(!policy().isSlotActived(slotIndex));
    NoticeManager::getInstance()->updatePolicyUINotice();
}

void PolicyLayerV3::onSlotTapped(int slot) {
    if (!findCharacter() || !m_slotLock.Lock(800)) return;
    finishGuideStep();
    if (!policy().isSlotActived(slot)) {
        if (policy().canUnlockSlot(slot))
            policy().requestActivePolicySlot(slot);
        else
            policy().tryShowUnlockUIInPolicyLayer(slot);
        return;
    }
    selectSlot(slot);
    audio_utils::playUISound("windowShow");
    showSideList();
}

void PolicyLayerV3::showSideList() {
    const CharacterData* character = findCharacter();
    if (!character) return;
    m_sideList->show(m_board->getAtomNode(m_selectedSlot)->getInstanceId(), *character);
    if (m_parentGuideHelper) m_sideList->registerEntries(*m_parentGuideHelper);
}

void PolicyLayerV3::selectSlot(int slot) {
    m_selectedSlot = slot;
    setEnableUITouch(slot == kNone);
    if (!m_board) return;
    for (PolicyAtomNode* piece : m_board->getPieces())
        piece->setIsChecked(piece == m_board->getAtomNode(slot));
}

// A piece that lies elsewhere on the board changes places with the one on the selected slot.
void PolicyLayerV3::putPiece(int pieceId) {
    if (m_selectedSlot == kNone || !m_entryLock.Lock(800)) return;
    finishGuideStep();
    const int formerId = m_board->getAtomNode(m_selectedSlot)->getInstanceId();
    if (pieceId == formerId) return;
    audio_utils::playUISound("cardInPosition");

    std::map<int, int> content = policy().m_policyMaps[policy().m_curEditIdx];
    const auto from = std::ranges::find_if(
        content, [pieceId](const auto& entry) { return entry.first > 0 && entry.second == pieceId; });
    if (from == content.end())
        m_sideList->markOffBoard(formerId);
    else if (formerId == PolicyAtomNode::kEmpty)
        content.erase(from);
    else
        from->second = formerId;
    content[m_selectedSlot] = pieceId;
    m_sideList->markChosen(pieceId);
    setContent(content);
}

void PolicyLayerV3::removePiece() {
    if (m_selectedSlot == kNone) return;
    m_sideList->markChosen(kNone);
    m_sideList->markOffBoard(m_board->getAtomNode(m_selectedSlot)->getInstanceId());
    std::map<int, int> content = policy().m_policyMaps[policy().m_curEditIdx];
    content.erase(m_selectedSlot);
    setContent(content);
}

void PolicyLayerV3::closeSideList() {
    if (m_selectedSlot == kNone) return;
    selectSlot(kNone);
    m_sideList->slideOut();
    uploadEdits();
    const bool isGuided = m_parentGuideHelper && m_parentGuideHelper->m_guideFinishCallback;
    finishGuideStep();
    if (isGuided) m_parentGuideHelper->removeNodeFromGuideMap("policyCharListClose");
}

void PolicyLayerV3::onAutoPutBtnClicked() {
    if (!m_autoPutLock.Lock(1000) || !getEnableUITouch() || !m_board) return;
    setContent(PolicyAutoPlacement::fill(policy().m_policyMaps[policy().m_curEditIdx], m_board->getLines()));
    uploadEdits();
    finishGuideStep();
}

void PolicyLayerV3::uploadEdits() {
    if (DramaManager::getGlobalDramaManager()->isDramaPlaying()) return;
    WebServersGrowth::updateCharPolicyMapDataV3(StageType::Normal,
                                                [window = RefPtr<PolicyLayerV3>(this)](bool) {
                                                    window->refreshPolicyInfo();
                                                    showVisibleBattlePointChangeEffect(true);
                                                });
}

void PolicyLayerV3::openEntHandbookUI() {
    showEntHandbook(kCollectionTab, "", m_parentGuideHelper);
}

void PolicyLayerV3::_exitPolicyLayer() {
    if (!isOnTop()) return;
    selectSlot(kNone);
    m_sideList->hideAtOnce();
    umengadapter::popPage(StringDefine::MAIN_POLICY_UI);
    closeWindow();
    if (isOfflineVer())
        record().save();
    else if (!m_isDisposed)
        _dispose();
    finishGuideStep();
}

void PolicyLayerV3::_dispose() {
    m_isDisposed = true;
    WebServersGrowth::updateCharPolicyMapDataV3(StageType::Normal, [](bool) {
        serverSession().uploadCacheWebserversOper([](bool) {});
        showVisibleBattlePointChangeEffect(false);
    });
    if (const MainTownScene* town = MainTownScene::getSelf(); town && town->isRunning())
        MainTownScene::refreshPlayerShow();
}

void PolicyLayerV3::registerNeedToGuideNode() {
    GuideHelper* guide = m_parentGuideHelper;
    if (!guide || !m_sideList) return;
    const auto name = [guide](Node* node, const std::string& id) {
        guide->registerNodeToGuideMap(node, "guide_" + id, id);
    };
    name(m_closeButton, "policyUIClose");
    name(m_autoPutButton, "policyUIOnekeySet");
    name(m_sideList->getCloseButton(), "policyCharListClose");
    for (int slot = 1; m_board && slot <= kGuidedSlots; ++slot)
        name(m_board->getAtomNode(slot), "policyUISlot" + std::to_string(slot + 1));
    m_teamRow->attachToGuideParent(guide);
    m_aidRow->attachToGuideParent(guide);
}

}  // namespace Orvanta
