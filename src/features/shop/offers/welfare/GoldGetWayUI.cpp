#include "features/shop/offers/welfare/GoldGetWayUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/FrontWindow.h"
#include "engine/actions/Actions.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/activities/signin/SevenDaySignLayer.h"
#include "player/notices/RecordViews.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

const FollowsRecord<GoldGetWayUI> kFollows;

constexpr int kGoldSpendingActivity = 21;
constexpr int kGrowthFundActivity = 18;

// By the ways' numbers.
const std::vector<void (*)()> kDestinations{
    TownNavigators::showSignInLayer,
    TownNavigators::showLevelRewardsLayer,
    [] { ModuleUI::addModuleUI(SevenDaySignLayer::create()); },
    [] { TownNavigators::showActivityLayer(kGoldSpendingActivity); },
    [] { TownNavigators::showActivityLayer(kGrowthFundActivity); },
    [] { TownNavigators::enterStageChoose(nullptr, -1); },
    [] { TownNavigators::showDayMissionLayer("goldWayUI"); },
};

}  // namespace

bool GoldGetWayUI::init() {
    ListView* list = nullptr;
    Label* totalLabel = nullptr;
    if (!initWithLayout("UI/ActivityUI/GoldGetWayUI.csb",
                        {bind("listView", list), bind("totalLabel", totalLabel),
                         onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    list->setSwallowTouches(false);
    int total = 0;
    for (const GoldGetWayData& way : ConfigDataManager::getInstance()->m_goldGetWayDataVec) {
        list->pushBackCustomItem(createRow(way));
        total = clampedSum(total, way.Gold);
    }
    TTFLabelHelper::setShrinkString(totalLabel, std::to_string(total), 150);
    return true;
}

Widget* GoldGetWayUI::createRow(const GoldGetWayData& way) {
    Widget* row = Widget::create();
    row->setContentSize({455, 125});
    Node* content = layout_loader::load("UI/ActivityUI/GoldGetWayNode.csb");
    if (!content) return row;
    row->addChild(content);
    const ChildBinder children(content);
    children.g<Label*>("titleLabel")->setString(localized(way.Title));
    children.g<OrvantaRichLabel*>("descLabel")->setString(localized(way.Desc, way.Gold));
    if (Sprite* icon = Sprite::create(way.Icon)) {
        scaleToFit(icon, icon->getContentSize(), {50, 50});
        children.g<Node*>("iconNode")->addChild(icon);
    }
    onTap("goBtn", [this, navId = way.NavId] { go(navId); })(children);
    return row;
}

void GoldGetWayUI::go(int navId) {
    if (!isOnTop()) return;
    closeWindow();
    MainTownScene* town = MainTownScene::getSelf();
    const auto* destination = findRecordAt(kDestinations, navId);
    if (town && destination)
        town->runAction(actions::sequence({actions::delay(0.3f), actions::call(ifStillHere(*destination))}));
}

}  // namespace Orvanta
