#include "battle/ui/overlay/AlertBoards.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/DarkMaskLayer.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

constexpr float kFontSize = 30;
constexpr float kMargin = 20;
constexpr float kZOrder = 1500;

Sprite* createBoard() {
    Sprite* board = Sprite::create();
    board->setPicture("UI/FightUI/UI_Fight_AlertBox.png");
    return board;
}

Node* createAlertNode(Sprite* board) {
    Node* node = Node::create();
    node->setName("alertNode");
    node->addChild(board, 1);
    return node;
}

void addItemIcon(Sprite* board, const std::string& iconFile, int rarity) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return;
    box->setIconWithFile(iconFile);
    box->setColorLevelByRarity(rarity);
    box->setScale(0.7f);
    box->setPosition(88, board->getContentSize().height / 2 - 4);
    board->addChild(box);
}

void addPlainIcon(Sprite* board, const std::string& iconFile) {
    Sprite* back = Sprite::create("UI/FightUI/UI_Fight_AlertIconBg.png");
    Sprite* icon = Sprite::create(iconFile);
    if (!back || !icon) return;
    const Size room = back->getContentSize();
    back->setPosition(room.width + 30, board->getContentSize().height / 2);
    icon->setPosition(room.width / 2, room.height / 2);
    scaleToFit(icon, icon->getContentSize(), room);
    back->addChild(icon);
    board->addChild(back);
}

}  // namespace

Node* getAlertBoardWithDarkFrame(const std::string& textKey, const std::string& iconFile, int rarity) {
    Sprite* board = createBoard();
    const Size screen = Director::instance().getWinSize(), size = board->getContentSize();
    board->setPosition(screen.width / 2, screen.height / 2);
    Node* node = createAlertNode(board);
    node->addChild(DarkMaskLayer::create(), 0);

    const float textStart = iconFile.empty() ? 0 : 155;
    OrvantaRichLabel* label =
        TTFLabelHelper::createRichLabel(localized(textKey), kFontSize, size.width - textStart - kMargin);
    label->setDefaultOutLineSize(2);
    board->addChild(label);
    if (iconFile.empty()) {
        label->setAnchorPoint({0.5f, 0.5f});
        label->setPosition(size.width / 2, size.height / 2);
    } else {
        label->setAlignmentH(TextAlign::start);
        label->setAnchorPoint({0, 0.5f});
        label->setPosition(textStart, size.height / 2 - 4);
        addItemIcon(board, iconFile, rarity);
    }
    label->refresh();
    node->setAllGlobalZOrder(kZOrder);
    return node;
}

Node* getAlertBoard(const std::string& text, const std::string& iconFile) {
    Sprite* board = createBoard();
    board->setScale(0.01f);
    board->runAction(actions::scaleTo(0.1f, 1));
    Node* node = createAlertNode(board);

    const bool hasIcon = !iconFile.empty();
    const float textWidth = board->getContentSize().width - (hasIcon ? 220 : kMargin);
    Label* label = TTFLabelHelper::create(text, kFontSize, TextAlign::start, static_cast<int>(textWidth));
    if (hasIcon) label->setPositionX(90);
    node->addChild(label, 2);
    if (hasIcon) addPlainIcon(board, iconFile);
    node->setAllGlobalZOrder(kZOrder);
    return node;
}

}  // namespace Orvanta
