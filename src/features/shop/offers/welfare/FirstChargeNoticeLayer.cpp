#include "features/shop/offers/welfare/FirstChargeNoticeLayer.h"

#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/shop/shops/openChargeShop.h"
#include "player/items/RewardList.h"
#include "player/items/RewardNotices.h"
#include "record/GameRecord.h"
#include "record/types/FirstChargeData.h"
#include "server/functions/WebServersOffers.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

enum Status { kNotCharged = 0, kClaimable = 1, kClaimed = 2 };

constexpr int kTiers = 3;

struct TierPictures {
    const char* sprite;
    const char* files[kTiers];
};

constexpr TierPictures kPictures[] = {
    {"titleSpr", {"Payfirst_Baiyin.png", "Payfirst_Huangjin.png", "Payfirst_Zuanshi.png"}},
    {"titleSpr2", {"baiyinjiang.png", "Hangjinjiang.png", "Zuanshijiang.png"}},
    {"iconSpr", {"Payfirst_Lihui1.png", "Payfirst_Lihui2.png", "Payfirst_Lihui3.png"}},
};

}  // namespace

bool FirstChargeNoticeLayer::init(int tier) {
    m_tier = tier;
    OrvantaRichLabel* extraLabel = nullptr;
    const bool isBuilt =
        initWithLayout("UI/firstRewardLayer_time2.csb", {
                                                            bind("buyBtn", m_buyBtn),
                                                            bindOptional("extraLabel", extraLabel),
                                                            onTap("buyBtn", [this] { buyOrClaim(); }),
                                                            onTap("Button_1", [this] { closeIfOnTop(); }),
                                                        });
    if (!isBuilt) return false;
    m_buyBtn->setBtnLabelString(localized("Buy"));
    m_buyBtn->setColorType(ButtonWithLabel::ColorType::red);
    if (extraLabel) extraLabel->setString(localized("id_eyhs_%s", getDHMDesc(0)));
    for (const auto& [id, charge] : GameRecord::getInstance()->m_firstChargeDataMap) addTag(charge.type);
    _refreshInfo();
    return true;
}

void FirstChargeNoticeLayer::addTag(int tier) {
    const ChildBinder children(m_rootNode);
    const std::string name = "tagAllNode/tagBtn" + std::to_string(tier);
    auto* button = children.optional<Button*>(name);
    auto* label = children.optional<OrvantaRichLabel*>("tagAllNode/tagLabel" + std::to_string(tier));
    if (!button || !label) return;
    button->setVisible(true);
    label->setVisible(true);
    label->setString(localized("id_scTag_%d", tier));
    m_tags[tier] = button;
    onTap(name, [this, tier] {
        m_tier = tier;
        _refreshInfo();
    })(children);
}

void FirstChargeNoticeLayer::_refreshInfo() {
    const FirstChargeData& charge = GameRecord::getInstance()->getFirstChargeDataByType(m_tier);
    for (const auto& [tier, tag] : m_tags)
        tag->loadTextureNormal(tier == m_tier ? "UI/PackLayerRes/UI_Button7.png"
                                              : "UI/PackLayerRes/UI_Button8.png");
    showPictures();
    showButton(charge.status);
    ChildBinder(m_rootNode).g<OrvantaRichLabel*>("Text_1")->setString(localized(charge.desc1));
    showRewards("listView", charge.rewardIds);
    showRewards("extraListView", getStringParam("firstChargeExtraRewards"));
}

void FirstChargeNoticeLayer::showPictures() {
    if (m_tier < 1 || m_tier > kTiers) return;
    for (const auto& [name, files] : kPictures) {
        if (auto* sprite = m_rootNode->getChild<Sprite>(name))
            sprite->setPicture(std::string("UI/ActivityUI2/") + files[m_tier - 1]);
    }
}

void FirstChargeNoticeLayer::showButton(int status) {
    constexpr const char* kLabels[] = {"Buy", "GetReward", "getAlready"};
    if (status < kNotCharged || status > kClaimed) return;
    m_buyBtn->setBtnLabelString(localized(kLabels[status]));
    m_buyBtn->setColorType(status == kClaimed ? ButtonWithLabel::ColorType::gray
                                              : ButtonWithLabel::ColorType::gold);
    m_buyBtn->setTouchEnabled(status != kClaimed);
}

void FirstChargeNoticeLayer::showRewards(const char* name, const std::string& rewards) {
    ListView& list = *ChildBinder(m_rootNode).g<ListView*>(name);
    fillRewardList(list, splitToStringVector(rewards, ","),
                   {.boxScale = 0.6f, .cellScale = 0.8f, .gap = 16, .hasTooltips = true});
}

void FirstChargeNoticeLayer::buyOrClaim() {
    if (!isOnTop()) return;
    const FirstChargeData& charge = GameRecord::getInstance()->getFirstChargeDataByType(m_tier);
    if (charge.status == kNotCharged) {
        closeWindow();
        openChargeShop("FirstChargeNoticeLayer");
    } else if (charge.status == kClaimable) {
        WebServersOffers::getFirstChargeReward(
            charge.id, [this, held = RefPtr<Node>(this)](bool isOk, const std::vector<std::string>& rewards) {
                if (!isOk) return;
                grantRewards(rewards);
                NoticeManager::getInstance()->updateFirstCash();
                _refreshInfo();
            });
    }
}

}  // namespace Orvanta
