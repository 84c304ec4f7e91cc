/*
 * Opens a window for one gift and adds its rewards to GameRecord while it is being built. init
 * finds the gift and binds the layout; takeRewards then books each reward and has addBox append a
 * box to the list. addBox also sums the widths in m_rowWidth, from which init sizes the list at
 * the end. The button grants nothing more and merely calls m_doneCallback.
 */
#include "features/items/GiftUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/CoinIcon.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "player/items/ItemBoxWithText.h"
#include "player/money/CurrencyReports.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// It shows the gift alone, which no record has.
const FollowsRecord<GiftUI> kFollows([](GiftUI&) {});

constexpr float kBoxScale = 0.8f;
// A wider row is cut to this width and can be scrolled.
constexpr float kMaxRowWidth = 445;

// The binding runs after this function has returned, so it holds copies. Of the place only the
// pointer is copied, which suits the literals passed here.
ChildBinding line(const char* place, const std::string& key, float fontSize, float lineHeight) {
    return [=](const ChildBinder& children) {
        Node* parent = children.g<Node*>(place);
        if (!parent) return;
        OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, 420);
        label->setDefaultOutLineSize(2);
        label->setMaxHeightOfLine(lineHeight);
        label->setString(localized(key));
        parent->addChild(label);
    };
}

}  // namespace

bool GiftUI::init(const std::string& giftId) {
    const GiftInfo* gift = findRecord(ConfigDataManager::getInstance()->m_giftInfoMap, giftId);
    ButtonWithLabel* getButton = nullptr;
    const auto get = [this] {
        // The callback is copied before the call, so that it lives on if it closes the window that
        // owns it. Without a callback the tap does nothing.
        if (const auto done = m_doneCallback) done();
    };
    // An unknown gift ends the test at once, before the bindings read its texts.
    if (!gift || !initWithLayout("UI/giftLayer.csb", {
                                                         line("giftTop/giftTitle_1", gift->desc1, 30, 40),
                                                         line("giftTop/giftTitle_2", gift->desc2, 25, 30),
                                                         bind("giftBot/listView", m_listView),
                                                         bind("getBtn", getButton),
                                                         onTap("getBtn", get),
                                                         onTap("closeBtn", [this] { closeIfOnTop(); }),
                                                     }))
        return false;
    getButton->setBtnLabelString(localized(gift->btnText));
    // The rewards are taken only once the layout stands, so a window that can't be built grants
    // nothing. The two lines after it need the width summed here.
    takeRewards(gift->rewardIds);
    // A row of 400 keeps its width and stays still; one of 500 is cut to 445 and takes touches.
    m_listView->setTouchEnabled(m_rowWidth > kMaxRowWidth);
    m_listView->setContentSize({std::min(m_rowWidth, kMaxRowWidth), m_listView->getContentSize().height});
    return true;
}

// All currencies count as copper.
void GiftUI::takeRewards(const std::string& rewards) {
    GameRecord& record = *GameRecord::getInstance();
    int coins = 0;
    for (const std::string& reference : splitToStringVector(rewards, ",")) {
        // The report is made for each reference, even for one that is passed over below.
        analyseRewardBonus(reference, 1, "Get_GiftCoin");
        const RewardDataInfo reward = ConfigDataManager::getInstance()->getRewardInfoMapByName(reference);
        if (reward.ItemId.empty()) continue;
        if (reward.Type == ItemType::Currency) {
            // Currencies are gathered into one box and one payment: 100 and 250 become 350 copper.
            coins = clampedSum(coins, reward.RewardNum);
            continue;
        }
        addBox(reward.ItemIcon, reward.RewardNum, 1);
        record.getARewards(reference, 1);
    }
    // Without any currency there is neither a coin box nor a payment.
    if (coins < 1) return;
    addBox(getCoinIconPath(CoinType::Copper), coins, 0.8f);
    record.addCopperCoin(coins);
}

void GiftUI::addBox(const std::string& icon, int count, float iconScale) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    // A missing box only shortens the row; the caller books the reward all the same.
    if (!box) return;
    box->setScale(kBoxScale);
    box->setIconWithFile(icon);
    // The factor is applied on top of the scale that the icon already has.
    box->getIcon()->setScale(box->getIcon()->getScale() * iconScale);
    box->setInnerNum(count);
    box->setTouchEnabled(false);
    const Size size = box->getBoundingBox().size;
    // For a size.width of 100 the box is put at 52 in a cell 105 wide, which is close to its
    // middle.
    box->setPosition(kBoxScale * size.width / 2 + 12, kBoxScale * size.height / 2);
    Widget* cell = Widget::create();
    cell->setContentSize({kBoxScale * size.width + 25, kBoxScale * size.height});
    cell->addChild(box);
    m_listView->pushBackCustomItem(cell);
    m_rowWidth += cell->getContentSize().width;
}

}  // namespace Orvanta
