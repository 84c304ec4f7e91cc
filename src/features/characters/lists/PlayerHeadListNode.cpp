#include "features/characters/lists/PlayerHeadListNode.h"

#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "features/social/friends/SuggestFriendUI.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

constexpr float kNameHeight = 34;

}  // namespace

void PlayerHeadListNode::refreshUI(const std::vector<PlayerHeadListModel>& models) {
    m_models.clear();
    m_headCount = 0;
    m_isPlaceholderShown = false;
    addUnknown(models);
    beginFilling();
}

void PlayerHeadListNode::appendData(const std::vector<PlayerHeadListModel>& models) {
    addUnknown(models);
    if (std::exchange(m_isPlaceholderShown, false)) m_list->removeLastItem();
    appendItems(2);
}

void PlayerHeadListNode::addUnknown(const std::vector<PlayerHeadListModel>& models) {
    for (const PlayerHeadListModel& model : models) {
        const auto isSame = [&](const PlayerHeadListModel& known) {
            return known.playerId == model.playerId;
        };
        if (std::none_of(m_models.begin(), m_models.end(), isSame))
            m_models.push_back({model.playerId, model.avatar, model.name});
    }
}

void PlayerHeadListNode::selectPlayer(const std::string& playerId) {
    for (const PlayerHeadListModel& model : m_models)
        if (model.box) model.box->setIsChecked(model.playerId == playerId);
}

void PlayerHeadListNode::onHeadClicked(const std::string& playerId) {
    if (const auto callback = m_headCallback) callback(playerId);
}

void PlayerHeadListNode::onAddFriendClicked() {
    SuggestFriendUI* window = showWindow(SuggestFriendUI::create());
    if (window) window->scheduleOnce([window](float) { window->updateData(); }, 0.01f, "updateData");
}

bool PlayerHeadListNode::appendItem() {
    if (m_headCount == m_models.size()) {
        if (isShort() && !m_isPlaceholderShown) appendInvitation();
        return false;
    }
    PlayerHeadListModel& model = m_models[m_headCount++];
    model.box = appendBox(kNameHeight);
    model.box->setIconWithFile(avatar2AvatarSmall(model.avatar));
    model.box->setIconZOrderUp(true);
    finishBox(*model.box, withoutMarkup(model.name), [this, id = model.playerId] { onHeadClicked(id); });
    return true;
}

void PlayerHeadListNode::appendInvitation() {
    m_isPlaceholderShown = true;
    finishBox(*appendPlaceholder("UI/Common/Morepeple.png", kNameHeight),
              localized("id_mine_click_addfriend"), [this] { onAddFriendClicked(); });
}

void PlayerHeadListNode::finishBox(ItemBoxWithText& box, const std::string& name,
                                   std::function<void()> onTap) {
    box.setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    box.setItemName(name);
    box.m_touchCallback = [onTap = std::move(onTap)](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onTap();
    };
}

}  // namespace Orvanta
