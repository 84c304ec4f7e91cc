#include "features/equipment/forge/EquipCreateLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "config/records/EntityRecords.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "core/files/ResourceFiles.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/armature/Armature.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/WindowParts.h"
#include "features/equipment/forge/CuihuoLayer.h"
#include "features/equipment/forge/ForgeBench.h"
#include "features/equipment/forge/ForgeResultLayer.h"
#include "features/equipment/forge/ForgedPiece.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "record/types/ForgeEntData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersItems.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ScreenWait.h"
#include "town/navigation/WindowOpening.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

const FollowsRecord<EquipCreateLayer> kFollows(&EquipCreateLayer::followRecord);

constexpr int kApperaceCount = 4;
constexpr int kAutoTestTries = 6;
constexpr int kAutoTestHeat = 80;

const PlayerScoped kForget(releaseKeptWindow<EquipCreateLayer>);

void rememberLeadersSmith() {
    GameRecord& record = *GameRecord::getInstance();
    if (record.m_curForgeEntId != -1) return;
    for (const auto& [id, smith] : record.m_forgeEntDataMap)
        if (smith.m_saveRelatedInstanceId == record.getCurRoleId(StageType::Normal, 0))
            record.m_curForgeEntId = smith.m_saveInstanceId;
}

void logChoices(const std::string& typeName, const std::vector<std::string>& materialIds) {
    const GameRecord& record = *GameRecord::getInstance();
    if (const ForgeEntData* smith = findRecord(record.m_forgeEntDataMap, record.m_curForgeEntId))
        umengadapter::logEvent("ForgeManInfo", smith->m_infoId);
    umengadapter::logEvent("ForgeTypeInfo", typeName);
    for (const std::string& id : materialIds) umengadapter::logEvent("ForgeMaterialInfo", id);
}

}  // namespace

EquipCreateLayer::EquipCreateLayer() {
    setTypeName(UITypeName::Forge);
    EquipCreateLayer::init();
    GameRecord::getInstance()->m_forgeWindowBuilt = true;
}

EquipCreateLayer::~EquipCreateLayer() = default;

bool EquipCreateLayer::init() {
    if (m_bench) return true;
    const auto showRules = [this] {
        if (m_bench->canForge()) showImageUI("UI/FuncMenuLayerRes/ForgeUI/Guize_Dz.png");
    };
    if (!initWithLayout("UI/FuncMenuLayerRes/ForgeUI/ForgeLayer.csb",
                        {bind("rightBookNode/FgingArm", m_furnace), bind("btnClose", m_closeButton),
                         onTap("btnClose", [this] { onCloseBtnClicked(); }), onTap("btnNote", showRules),
                         onTap("rightBookNode/forgeBtnNode/btn", [this] { onForgeBtnClick(); })}))
        return false;
    rememberLeadersSmith();
    m_bench = std::make_unique<ForgeBench>(*this);
    m_bench->bind(m_rootNode);
    listenToSelectors();
    return true;
}

void EquipCreateLayer::navTo(ApperaceType type) {
    if (m_bench) m_bench->choose(type);
}

void EquipCreateLayer::autoTest(bool isRepeated) {
    m_isAutoTesting = false;
    if (m_bench && playsWholeGame()) {
        m_autoTestIdx = isRepeated ? (m_autoTestIdx + 1) % kApperaceCount : 0;
        for (; m_autoTestIdx < kAutoTestTries; ++m_autoTestIdx) {
            navTo(static_cast<ApperaceType>(m_autoTestIdx % kApperaceCount));
            m_isAutoTesting = m_bench->_autoSetMaterial() && m_bench->_checkMtIsEnough() && canPayForForge();
            if (m_isAutoTesting) return _doForgeLogic(kAutoTestHeat);
        }
    }
    scheduler().runOnMainThread([] {
        popWindow();
        sendDramaEvent("testAutoCreateEquip_end");
    });
}

void EquipCreateLayer::onEnter() {
    ModuleUI::onEnter();
    if (!m_bench) return;
    if (isOfflineVer()) return scheduleUpdate();
    WebServersItems::getForgeState(
        [this, held = RefPtr(this)](const std::string&, const std::string& smithName, int, int state, int) {
            // A piece that waits is fetched at the next opening.
            if (!isRunning()) return;
            m_bench->_clearCurPutMt();
            m_bench->_initCharSlide(smithName);
            _changeForgeStage(static_cast<ForgeStage>(state));
            scheduleUpdate();
        });
}

void EquipCreateLayer::onExit() {
    m_navToCharInst = -1;
    if (m_bench) {
        endQuenchResult();
        m_cuihuoLayer = nullptr;
        m_bench->_clearCurPutMt();
        m_bench->setStage(ForgeStage::Idle);
    }
    ModuleUI::onExit();
}

void EquipCreateLayer::onReShow() {
    m_cuihuoLayer = nullptr;
    if (m_bench) m_bench->refreshSoon();
}

// Whether a piece waits, no record tells. Then the new stock lacks what it was made of, and what lies in the
// slots is for the next one.
void EquipCreateLayer::followRecord() {
    if (!m_bench) return;
    onReShow();
    // The quench has closed, and its movement never ends.
    if (m_quenchResult) _showResultUI();
    WebServersItems::getForgeState(
        [this, held = RefPtr(this)](const std::string&, const std::string&, int, int state, int) {
            if (!isRunning()) return;
            const auto stage = static_cast<ForgeStage>(state);
            if (stage != ForgeStage::Idle) m_bench->_clearCurPutMt();
            _changeForgeStage(stage);
        });
}

void EquipCreateLayer::update(float) {
    m_bench->update();
}

void EquipCreateLayer::registerNeedToGuideNode() {
    if (!m_bench || !m_parentGuideHelper) return;
    m_bench->registerGuideTargets(m_rootNode);
    registerGuideTarget(*this, ChildBinder(m_rootNode).g<Node*>("rightBookNode/forgeBtnNode"), "forgeStart");
    registerGuideTarget(*this, m_closeButton, "forgeClose");
}

void EquipCreateLayer::listenToSelectors() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        if (!getEnableUITouch()) return false;
        if (isOnTop()) m_bench->onTouch(touch->getLocation());
        return true;
    };
    events().addListener(listener, this);
}

void EquipCreateLayer::onCloseBtnClicked() {
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::MAIN_FORGE_UI);
    audio_utils::playUISound("click");
    m_bench->_clearCurPutMt();
    closeWindow();
    finishGuideStep();
    if (isOfflineVer()) return GameRecord::getInstance()->save();
    serverSession().uploadCacheWebserversOper([](bool) {});
}

void EquipCreateLayer::onForgeBtnClick() {
    if (!isOnTop() || m_bench->offerLockedSmith() || !m_bench->canForge()) return;
    audio_utils::playUISound("click");
    if (!m_bench->_checkMtIsEnough()) return audio_utils::playUISound("didang_fail");
    canPayForForge() ? openQuench() : showCopperShortage();
    finishGuideStep();
}

bool EquipCreateLayer::canPayForForge() const {
    return checkCanPayCost(m_bench->_getForgeCost(), CoinType::Copper, false);
}

// Not before the work has begun: the quench may still be left.
void EquipCreateLayer::payForForge() {
    const int cost = m_bench->_getForgeCost();
    pay(cost, CoinType::Copper);
    umengadapter::use("ForgeService", 1, cost);
    costCopper("Cost_ForgeCoin", cost);
}

void EquipCreateLayer::showCopperShortage() {
    showNoCoinAlert(CoinType::Copper, "ForgeUI", [held = RefPtr(this)] { held->m_bench->refreshSoon(); });
}

void EquipCreateLayer::openQuench() {
    m_cuihuoLayer = RefPtr(CuihuoLayer::create());
    if (!m_cuihuoLayer) return;
    m_cuihuoLayer->m_onFinish = [this](int heat) { _doForgeLogic(heat); };
    m_cuihuoLayer->attachToGuideParent(m_parentGuideHelper);
    addModuleUI(m_cuihuoLayer.get());
}

void EquipCreateLayer::_doForgeLogic(int heat) {
    const ForgeSmithSlide& smiths = m_bench->getSmiths();
    m_heat = heat;
    m_smithName = smiths.getName();
    std::vector<std::string> materialIds;
    for (const ItemDataInfo* material : m_bench->getMaterials().getAll())
        materialIds.push_back(material->ItemID);
    logChoices(m_bench->getTypeName(), materialIds);
    if (isOfflineVer()) {
        payForForge();
        _startForge();
    } else {
        const CharacterEntInfo* character = findCharacterOfSmith(m_smithName);
        WebServersItems::startForge(
            m_smithName, heat, static_cast<int>(getForgeEquipType(m_bench->getTypeName())),
            character ? static_cast<int>(character->CharacterType) : 0, materialIds,
            static_cast<int>(smiths.getBuff(ForgeAttachType::Quality)),
            smiths.getBuff(ForgeAttachType::ReduceCost), isFirstForge(),
            [held = RefPtr(this)](const std::string& code, const std::string&, int, int state, int) {
                held->onForgeStarted(code, static_cast<ForgeStage>(state));
            });
    }
    finishGuideStep();
}

void EquipCreateLayer::onForgeStarted(const std::string& code, ForgeStage stage) {
    if (ReturnCodes::checkRetCodeIsOk(code)) {
        payForForge();
    } else if (code == ReturnCodes::RET_NOT_ENOUGH_SILVER) {
        showCopperShortage();
    } else if (code == ReturnCodes::RET_NOT_ENOUGH_MATERIAL || code == ReturnCodes::RET_NOT_MATERIAL_MAP) {
        showAlert(ReturnCodes::getErrorCodeDesc(code));
        m_bench->_clearAllTypeNode();
    }
    if (isRunning()) _changeForgeStage(stage);
}

void EquipCreateLayer::_startForge() {
    m_bench->setStage(ForgeStage::Forging);
    const ForgeMaterials& materials = m_bench->getMaterials();
    m_bench->getSlotButtons().closeLids(static_cast<int>(materials.getKinds().size()), [this, &materials] {
        if (!materials.isFull()) return;
        m_forgedEquipId = drawOfflinePiece(materials, m_bench->getTypeName(),
                                           m_bench->getSmiths().getBuff(ForgeAttachType::Quality));
        _changeForgeStage(ForgeStage::Forging);
    });
}

void EquipCreateLayer::_changeForgeStage(ForgeStage stage) {
    if (stage != ForgeStage::Idle && stage != ForgeStage::Forging && stage != ForgeStage::Fetching) return;
    m_furnace->getAnimation()->play("Idle");
    m_bench->setStage(stage);
    if (stage == ForgeStage::Idle) return;
    m_bench->_clearAllTypeNode();
    _getTheResult();
}

void EquipCreateLayer::_getTheResult() {
    if (isOfflineVer()) {
        countPiece();
        return _showResultUI();
    }
    const auto take = [this, wait = ScreenWait(), held = RefPtr(this)](
                          const std::string&, const std::string& smithName, int equipId) {
        if (equipId == -1) return;
        m_smithName = smithName;
        m_forgedEquipId = equipId;
        countPiece();
        playQuenchResult();
    };
    WebServersItems::getForgeResult(take);
}

// At once, before it is shown: the next record counts it, too.
void EquipCreateLayer::countPiece() {
    if (const EquipData* piece = findEquip(m_forgedEquipId))
        countForgedPiece(*piece, m_bench->getApperaceType());
}

// Off stage no movement ends, so neither window can be closed meanwhile.
void EquipCreateLayer::playQuenchResult() {
    const std::string movement = isRunning() ? getQuenchMovement(m_heat) : "";
    Armature* result = movement.empty()
                           ? nullptr
                           : loadArmature("UI/FuncMenuLayerRes/ForgeUI/Forge_Cuihuo.csb", "Forge_Cuihuo");
    if (!result) return _showResultUI();
    m_quenchResult = RefPtr(result);
    m_closeButton->setTouchEnabled(false);
    if (m_cuihuoLayer) m_cuihuoLayer->setClosable(false);
    (m_cuihuoLayer ? static_cast<Node*>(m_cuihuoLayer.get()) : this)->addChild(result, 0, "quenchResult");
    result->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    if (!m_cuihuoLayer) result->setAllGlobalZOrder(1500);
    playToEnd(*result, movement, [this] { _showResultUI(); });
}

void EquipCreateLayer::endQuenchResult() {
    if (const RefPtr<Armature> result = std::exchange(m_quenchResult, nullptr)) result->removeFromParent();
    m_closeButton->setTouchEnabled(true);
}

void EquipCreateLayer::_showResultUI() {
    endQuenchResult();
    if (const RefPtr<CuihuoLayer> quench = std::exchange(m_cuihuoLayer, nullptr)) quench->closeWindow();
    audio_utils::playUISound("goodChange");
    const auto rest = [held = RefPtr(this)] { held->_changeForgeStage(ForgeStage::Idle); };
    const EquipData* piece = findEquip(m_forgedEquipId);
    if (piece) playForgedPieceSound(*piece);
    if (m_isAutoTesting)
        return scheduler().runOnMainThread([this, rest] {
            rest();
            autoTest(true);
        });

    ForgeResultLayer* popup = piece ? ForgeResultLayer::create() : nullptr;
    if (!popup) {
        showAlert(localized("sorry,forge failed!"));
        return rest();
    }
    popup->attachToGuideParent(m_parentGuideHelper);
    popup->showPiece(*piece);
    offerForgedPiece(*popup, *piece, m_smithName, rest);
    popup->m_onReturn = rest;
    showWindow(popup);
}

}  // namespace Orvanta
