#include "features/characters/lists/HeadStrip.h"

#include "core/layout/ChildBinder.h"
#include "core/layout/StandIns.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/characters/lists/ArrowListModel.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

constexpr int kFirstHeads = 4;
constexpr int kFullStrip = 5;
constexpr float kBoxScale = 0.8f;
constexpr float kMargin = 16;

}  // namespace

void HeadStrip::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    Button* left = nullptr;
    Button* right = nullptr;
    bindChildren(this, {bind("content-listview", m_list), bind("left-arrow-btn", left),
                        bind("right-arrow-btn", right)});
    ArrowListModel().bind_relation(m_list, left, right,
                                   m_list->getDirection() == ScrollView::Direction::vertical);
}

void HeadStrip::onEnter() {
    Node::onEnter();
    if (m_list) scheduleUpdate();
}

void HeadStrip::onExit() {
    unscheduleUpdate();
    Node::onExit();
}

void HeadStrip::appendItems(int count) {
    for (int made = 0; made < count; ++made) appendItem();
}

void HeadStrip::beginFilling() {
    m_list->removeAllItems();
    appendItems(kFirstHeads);
    if (isRunning()) scheduleUpdate();
}

ItemBoxWithText* HeadStrip::appendBox(float nameHeight) {
    ItemBoxWithText* box = orEmpty(ItemBoxWithText::createFromCSB());
    const Size size = box->getBoundingBox().size * kBoxScale;
    Widget* cell = Widget::create();
    cell->setContentSize({size.width + kMargin, size.height + kMargin + nameHeight});
    box->setScale(kBoxScale);
    box->setPosition((size.width + kMargin) / 2, (size.height + kMargin) / 2 + nameHeight);
    cell->addChild(box);
    m_list->pushBackCustomItem(cell);
    return box;
}

ItemBoxWithText* HeadStrip::appendPlaceholder(const std::string& picture, float nameHeight) {
    ItemBoxWithText* box = appendBox(nameHeight);
    box->setName("placeholder");
    box->setIconWithFile(picture);
    box->setColorLevelByRarity(0);
    return box;
}

bool HeadStrip::isShort() const {
    return m_list->getItemCount() < kFullStrip;
}

}  // namespace Orvanta
