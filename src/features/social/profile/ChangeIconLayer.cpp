/*
 * Builds a grid of the configured head icons, four to a row, and lets one be checked before it is
 * confirmed. init() fills the list, then checks the icon that the record holds. A tap only moves
 * the check, through select(); confirm() sends the choice to the server, and the record, the
 * town's top bar and the m_onIconChanged callback follow only once the answer is good. The number
 * that travels this path is the icon's index in the config list.
 */
#include "features/social/profile/ChangeIconLayer.h"

#include "config/ConfigDataManager.h"
#include "core/lists/ListRows.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/ListView.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersCustom.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

constexpr int kColumns = 4;
constexpr float kBoxScale = 0.75f;

}  // namespace

bool ChangeIconLayer::init() {
    using Color = ButtonWithLabel::ColorType;
    ListView* list = nullptr;
    if (!initWithLayout("UI/PlayerProfileUI/changeIconLayer.csb",
                        {
                            labelledButton("confirmBtn", "Confirm", Color::gold, [this] { confirm(); }),
                            labelledButton("cancelBtn", "Cancel", Color::blue, [this] { closeWindow(); }),
                            bind("listView", list),
                        }))
        return false;
    // Boxes come first: select() can only check those already in m_iconBoxes.
    _initList(*list);
    select(GameRecord::getInstance()->getPlayerHeadIconIdx());
    return true;
}

void ChangeIconLayer::_initList(ListView& list) {
    constexpr float kGap = 18;
    for (const std::string& file : ConfigDataManager::getInstance()->getHeadIconVec()) {
        const int index = static_cast<int>(m_iconBoxes.size());
        ItemBoxWithText* box = createIconBox(file, index);
        // Ends the fill instead of skipping one: index is the number of boxes made so far, so
        // after a skipped file the next ones would no longer match the config list.
        if (!box) return;
        const Size full = box->getBoundingBox().size;
        const Size size(full.width * kBoxScale, full.height * kBoxScale);
        const auto column = static_cast<float>(index % kColumns);
        // Index 4 is in column 0 again, so it opens the second row; the boxes after it join that
        // newest row.
        if (column == 0)
            list.pushBackCustomItem(
                createListCell(nullptr, {(size.width + kGap) * kColumns, size.height + 20}));
        box->setPosition(size.width / 2 + 15 + column * (size.width + kGap), size.height / 2 + 5);
        list.getItems().back()->addChild(box);
        m_iconBoxes.push_back(box);
    }
}

ItemBoxWithText* ChangeIconLayer::createIconBox(const std::string& file, int index) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return nullptr;
    box->setName("icon" + std::to_string(index));
    box->setTag(index);
    box->setScale(kBoxScale);
    box->setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    box->setIconWithFile(file);
    box->setSwallowTouches(false);
    box->m_touchCallback = [this, index](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) select(index);
    };
    return box;
}

void ChangeIconLayer::select(int index) {
    m_selectedIconIdx = index;
    for (ItemBoxWithText* box : m_iconBoxes) box->setIsChecked(box->getTag() == index, true);
}

void ChangeIconLayer::confirm() {
    // A copy, so that the reply stores what was sent even if another icon was tapped meanwhile.
    // The RefPtr below keeps the window alive for the reply, and for reading m_onIconChanged after
    // closeWindow().
    const int index = m_selectedIconIdx;
    WebServersCustom::sendCustomMsg("on_headIcon_idx", Value(index),
                                    [window = RefPtr(this), index](bool isOk, const Value&) {
                                        if (!isOk) return;
                                        GameRecord::getInstance()->setPlayerHeadIconIdx(index);
                                        TopFrameNode::getInstance()->refreshPlayerHeadIcon();
                                        window->closeWindow();
                                        if (window->m_onIconChanged) window->m_onIconChanged();
                                    });
}

}  // namespace Orvanta
