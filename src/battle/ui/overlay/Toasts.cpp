/*
 * Builds the nodes that serve as toasts. An item toast comes from a finished layout whose parts
 * are filled in, while money and text toasts are put together by createBanner from a picture and a
 * rich label. Colours and sizes inside a text are set by tags in square brackets, which the label
 * reads. The nodes come back without a parent or a place.
 */
#include "battle/ui/overlay/Toasts.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

constexpr float kBannerMargin = 100;
constexpr float kHeight = OverlapHint::kToastHeight;

// The times sign is seven tenths of the font size in whole numbers: 30 gives 21 and 25 gives 17. A
// count below 2 leaves just the name, in another colour.
std::string itemText(const ItemDataInfo& item, int count, int fontSize) {
    const int timesSignSize = fontSize * 7 / 10;
    const std::string name = localized(item.ItemName);
    if (count < 2) return "[fontColor=255#255#0]" + name;
    return localized("[fontColor=255#200#0]%s[fontSize=%d]x[]%d", name, timesSignSize, count);
}

// The text on a picture that is stretched to its width.
Node* createBanner(const std::string& text, float fontSize, Sprite& picture) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, fontSize, 0);
    label->setAnchorPoint({0.5f, 0.5f});
    // The picture is stretched in width by the text's width plus the margin: a text of 300 on a
    // picture 200 wide gives a scale of 2. The label is a sibling of the picture and not its
    // child, or it would be stretched too.
    picture.setScaleX((label->getContentSize().width + kBannerMargin) / picture.getContentSize().width);
    Node* banner = Node::create();
    banner->addChild(&picture);
    banner->addChild(label);
    setAllCOE(banner);
    return banner;
}

void addRateBadge(Node& toast, int rate, float x) {
    Node* badge = layout_loader::load("UI/TravelUI/rateNode.csb");
    if (!badge) return;
    auto* label = ChildBinder(badge).g<Label*>("bg/rate-label");
    label->setString(std::to_string(rate));
    label->setAnchorPoint({1, 0.5f});
    badge->setPosition(x, 0);
    toast.addChild(badge);
}

}  // namespace

Node* createItemToast(const std::string& itemId, int count) {
    Node* toast = layout_loader::load("UI/Common/OverlayHintGetItemNode.csb");
    const ChildBinder children(toast);
    auto* background = children.g<Sprite*>("bg-sprite");
    auto* box = children.g<ItemBoxWithText*>("content-node/icon-ib");
    auto* label = children.g<OrvantaRichLabel*>("content-node/text-richlabel");
    // The layout must hold all three parts; with one lacking there is no toast.
    if (!background || !box || !label) return nullptr;

    // The id must name an item of the config, as the entry is used at once.
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(itemId);
    label->setString(itemText(item, count, label->getDefaultFontSize()));
    box->setColorLevelByRarity(item.Rarity, ItemBoxFrameType::second);
    box->setIconWithFile(item.SrcName);
    box->setTouchEnabled(false);
    // Currencies keep the picture that the layout brings.
    if (item.Type != ItemType::Currency) background->setPicture("UI/Common/Juneits3.png");
    // Moves icon and text together, since both lie in the content node. On a background 600 wide
    // they start from x -200.
    label->getParent()->setPosition(-background->getContentSize().width / 3, 0);
    setAllCOE(toast);
    return toast;
}

Node* createMoneyToast(const std::string& prefix, const std::string& currencyKey, int amount) {
    Sprite* picture = Sprite::create("UI/Common/Juneits.png");
    if (!picture) return nullptr;
    // Brings the picture to the toast's height; createBanner later sets the width alone, so this
    // scale stays.
    picture->setScaleY(kHeight / picture->getContentSize().height);
    std::string text = "[fontColor=255#255#0]" + localized(currencyKey);
    // An amount of 500 adds X500 behind the currency's name, an amount of 1 adds nothing.
    if (amount > 1) text = localized("%s[fontColor=255#255#255]X%d", text, amount);
    return createBanner("[]" + prefix + text, kHeight - 20, *picture);
}

Node* createTextToast(const std::string& text, int rate) {
    Sprite* picture = Sprite::create("UI/Common/Juneits2.png");
    if (!picture) return nullptr;
    Node* toast = createBanner(text, kHeight - 30, *picture);
    if (rate >= 2) addRateBadge(*toast, rate, picture->getContentSize().width / 2);
    return toast;
}

}  // namespace Orvanta
