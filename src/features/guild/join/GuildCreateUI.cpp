/*
 * Lets the player name a new guild and pick its badge from a looping strip, and shows the popup
 * for a success. The strip's index callback keeps m_icon at the chosen badge. The create button
 * checks the gold and then the name, and only when both pass does it close the window and hand
 * name and badge to GuildMgr.
 */
#include "features/guild/join/GuildCreateUI.h"

#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/SlideUINew.h"
#include "core/text/EmojiFilter.h"
#include "core/text/KeywordStringVerifier.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/render/Sprite.h"
#include "engine/ui/TextField.h"
#include "features/guild/GuildLooks.h"
#include "features/guild/GuildMgr.h"
#include "player/money/Payment.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

int getCost() {
    constexpr int kPriceless = 9999999;
    const int cost = getWholeParam("guildCreateCost_a", 1);
    // A configured cost of 0 or less becomes 9999999, so a wrong value can't make a guild free.
    return cost < 1 ? kPriceless : cost;
}

}  // namespace

bool GuildCreateUI::init() {
    m_cost = getCost();
    Node* badgePlace = nullptr;
    const bool isBuilt =
        initWithLayout("UI/GuildUI/GangCreateLayer.csb",
                       {
                           bind("name-textfield", m_name),
                           bind("tubiaoArm", m_badgeFrame),
                           bind("icon-slide-node", badgePlace),
                           showNumber("gold-node/Text_3", m_cost),
                           labelledButton("create-bwl", "LC_CREATE_GUILD", ButtonWithLabel::ColorType::blue,
                                          [this] { onCreateBtnClicked(); }),
                           onTap("arrow-r-btn", [this] { m_badges->move2Left(); }),
                           onTap("arrow-l-btn", [this] { m_badges->move2Right(); }),
                           onTap("close-btn", [this] { closeIfOnTop(); }),
                       });
    if (!isBuilt) return false;
    prepareNameField();
    // The arrows' handlers and update use the strip made here, so it has to exist before
    // scheduleUpdate.
    addBadges(*badgePlace);
    scheduleUpdate();
    return true;
}

void GuildCreateUI::prepareNameField() {
    m_name->setFontName(TTFLabelHelper::getFontname());
    m_name->setPlaceHolder(localized("id_input_name"));
    m_name->setPlaceHolderColor({255, 255, 255, 255});
    m_name->setMaxLengthEnabled(true);
    m_name->setMaxLength(getWholeParam("guildMaxNameLength", 10));
    appendFixedEmojiListener(m_name);
}

void GuildCreateUI::addBadges(Node& place) {
    constexpr int kBadgesInSight = 5;
    m_badges = SlideUINew::create({540, 110}, kBadgesInSight);
    m_badges->setLoop(true);
    // The file holds the number of badges as text; one that reads as 0 leaves the strip empty.
    const int count = Value(getFileData("UI/GuildUI/icons/0.config")).asInt();
    for (int number = 1; number <= count; ++number) {
        Sprite* badge = Sprite::create(getGuildBadgeFile(std::to_string(number)));
        if (!badge) continue;
        Node* page = Node::create();
        page->addChild(badge);
        m_badges->PushBackSlide(page);
        m_badges->setNodeBoundingBox(badge->getBoundingBox());
    }
    m_badges->setOnIndexChanged([this](int index, bool) {
        // The index counts from 0 and the badges from 1, so index 2 gives badge 3.
        m_icon = std::to_string(index + 1);
        bindChildren(m_rootNode, {showPicture("icon-sprite", getGuildBadgeFile(m_icon))});
    });
    // The listener is set before this, so an index reported on opening reaches it as well.
    m_badges->firstOpen();
    place.addChild(m_badges);
}

void GuildCreateUI::update(float) {
    // The frame marks the chosen badge, and during a drag the choice isn't settled.
    m_badgeFrame->setVisible(!m_badges->isDragging());
}

void GuildCreateUI::onCreateBtnClicked() {
    const std::string name = m_name->getString();
    if (!isOnTop()) return;
    if (getOwnedCoins(CoinType::Gold) < m_cost) return showGuildNotice("not enough gold");
    if (name.empty()) return showGuildNotice("name is too short");
    // A space or a forbidden word empties the field, while the earlier checks leave it as typed.
    if (name.find(' ') != std::string::npos || !KeywordStringVerifier::getInstance()->isStringOk(name)) {
        m_name->setString("");
        return showGuildNotice("id_illegal_words");
    }
    closeWindowAtOnce();
    GuildMgr::getInstance()->createGuild(name, m_icon);
}

void showGuildCreateSuccessUI() {
    ModuleUI* popup = ModuleUI::createDummy();
    const auto closing = [popup](void (*then)()) {
        return [=] {
            // Once the popup is no longer on top, a second tap would pop some other window.
            if (!popup->isOnTop()) return;
            // The popup goes before the next window opens, or the pop would take the new one.
            ModuleUI::popWindowAtOnceWithoutReInit();
            if (then) then();
        };
    };
    if (!popup->initWithLayout(
            "UI/GuildUI/CreateGuildSuccessLayer.csb",
            {onTap("closeBtn", closing(nullptr)), onTap("confirmBtn", closing(MainTownScene::showGuildUI))}))
        return;
    showWindow(popup);
}

}  // namespace Orvanta
