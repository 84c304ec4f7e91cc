#include "features/shop/gacha/GachaPresentation.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/isRoleKind.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/CoinIcon.h"
#include "engine/actions/Actions.h"
#include "features/characters/collection/EntBagData.h"
#include "features/shop/gacha/GatyaResultLayer.h"
#include "features/shop/gacha/GatyaUI.h"
#include "player/notices/RecordNotices.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

void announce(const GachaCard& card) {
    if (card.kind != GachaCard::Kind::coins)
        OverlapHint::checkAndShowGachaRollText(card.name, card.rarity, static_cast<int>(card.kind));
}

// Says how many are missing, and offers the handbook when none is. Neither a thing nor who has every star
// waits for more.
void showFragmentProgress(GatyaResultLayer& window, const std::string& fragmentId) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const FragmentDataInfo* fragment = tables.getFragmentInfoByName(fragmentId);
    if (!fragment || !isRoleKind(fragment->type)) return;
    bool upgrade = false;
    const int missing = tables.getFragmentLeftCompletedNum(fragmentId, upgrade);
    const bool isOwned = EntBagData::find(fragment->type, fragment->relateId).m_instanceId >= 0;
    if (isOwned && !upgrade) return;
    if (missing > 0)
        return window.showProgressText(localized(
            upgrade ? "id_fragment_upgradeStar_left_num_%d" : "id_fragment_get_left_num_%d", missing));
    window.showProgressText(localized(upgrade ? "id_fragment_can_upgradeStar" : "id_fragment_can_get"));
    if (GameRecord::getInstance()->getFuncIsUnlock(FuncUIType::Hero))
        window.showGetFragmentBtn(true, upgrade);
}

std::string colorOfQuality(int quality) {
    if (quality < 21 || quality > 100) return "";
    return fontColorTag(getRarityColor(quality - 1));
}

std::string describe(const ReplaceData& duplicate) {
    static const std::map<std::string, std::string> kKinds{{"Character", "RoleList_Main"},
                                                           {"PolicyEnt", "RoleList_Policy"},
                                                           {"AidEnt", "RoleList_Aid"},
                                                           {"Policy", "Policy"}};
    const std::string* kind = findRecord(kKinds, duplicate.kind);
    const std::string coin = getCoinIconPath(duplicate.isGold ? CoinType::Gold : CoinType::Copper);
    return "[]" + localized("id_gatyaReplace_%s", kind ? localized(*kind) : "") +
           colorOfQuality(duplicate.quality) + localized(duplicate.id) + "[]" +
           localized("id_gatyaReplaceGet") + "[picture=" + coin + "][fontColor=255#255#0]" +
           std::to_string(duplicate.amount);
}

}  // namespace

void GachaPresentation::_showResult(const std::string& mustGetText) const {
    LogDebug("_showResult", "start");
    GatyaResultLayer* window = createWindow();
    if (!window) return;
    window->setMustGetText(mustGetText);
    window->attachToGuideParent(&m_scene);
    for (const GachaCard& card : m_results.createCards(1)) {
        window->_layoutCardNode(card, localized(card.introduction));
        if (card.kind == GachaCard::Kind::fragment) showFragmentProgress(*window, card.fragmentId);
        announce(card);
    }
    window->m_maskOpacity = 220;
    open(*window, 0.5f);
}

void GachaPresentation::_showResultMore(GachaType type) const {
    GatyaResultLayer* window = createWindow();
    if (!window) return;
    for (const GachaCard& card : m_results.createCards(10)) {
        window->_layoutCardNodeMore(card);
        if (!card.isDefault) announce(card);
        if (type == GachaType::Rare && card.isOfHero && card.rarity >= 1)
            window->setMustGetText(localized("id_gc_must_get"));
    }
    open(*window, 3);
}

GatyaResultLayer* GachaPresentation::createWindow() const {
    return GatyaResultLayer::create();
}

void GachaPresentation::open(GatyaResultLayer& window, float secondsToPowerCheck) const {
    window.m_confirmCallback = [] { showVisibleBattlePointChangeEffect(true); };
    m_offerAgain(window);
    showWindow(&window);
    _showSameCharGetNotice();
    GatyaResultLayer::checkPowerLater(m_scene, secondsToPowerCheck);
}

void GachaPresentation::_showSameCharGetNotice() const {
    float delay = 0;
    for (const ReplaceData& duplicate : m_results.replaced) {
        OrvantaRichLabel* line = TTFLabelHelper::createRichLabel("", 25, 1000);
        line->setDefaultOutLineSize(2);
        line->setMaxHeightOfLine(25);
        line->setString(describe(duplicate));
        line->setPosition(kDesignSize.width / 2, 20);
        line->setVisible(false);
        m_scene.addChild(line);
        line->setAllGlobalZOrder(1500);
        setAllCOE(line);
        line->runAction(
            actions::sequence({actions::delay(delay++), actions::show(), actions::moveBy(1.5f, {0, 50}),
                               actions::delay(0.2f), actions::removeSelf()}));
        line->runAction(actions::fadeOut(1.5f));
    }
}

}  // namespace Orvanta
