#include "features/shop/gacha/GachaKind.h"

#include "server/functions/WebServersActivities.h"

namespace Orvanta {

namespace {

// The keys of the normal and the rare sounds are crossed in the tables.
const GachaKind kKinds[] = {
    {.type = GachaType::Normal,
     .coin = CoinType::Copper,
     .one = {"Btn1", "id_btnDescNode1", "gacha_price_a", "Cost_GachaOneCoin"},
     .ten = {"Btn2", "id_btnDescNode2", "gacha_price_b", "Cost_GachaTenCoin"},
     .request = WebServersActivities::getNormalCard,
     .summoner = "normalArm",
     .light = "lightArm1",
     .countdownLabel = "remainTimeText",
     .detailButton = "normalDetailBtn",
     .soundsKey = "rareGachaSoundIds",
     .firstAchievement = 2400,
     .guideWidget = "gatyaCopperBtn",
     .noticeKey = "notice_gacha_n_btn"},
    {.type = GachaType::Rare,
     .coin = CoinType::Gold,
     .one = {"Btn3", "id_btnDescNode3", "gacha_price_c", "GachaGoldOne"},
     .ten = {"Btn4", "id_btnDescNode4", "gacha_price_d", "GachaGoldTen"},
     .request = WebServersActivities::getRareCard,
     .summoner = "rareArm",
     .light = "lightArm2",
     .countdownLabel = "mustGetText2",
     .detailButton = "rareDetailBtn",
     .soundsKey = "normalGachaSoundIds",
     .firstAchievement = 2500,
     .guideWidget = "gatyaGoldBtn",
     .noticeKey = "notice_gacha_r_btn",
     .mustGetLabel = "buyTenText2",
     .mustGetKey = "id_gc_must_left_times_%s",
     .nextMustGetKey = "id_gc_next_must_get"},
    {.type = GachaType::Vip,
     .coin = CoinType::Gold,
     .one = {"Btn5", "id_btnDescNode3", "gacha_price_e", "GachaVipOne"},
     .ten = {"Btn6", "id_btnDescNode4", "gacha_price_f", "GachaVipTen"},
     .request = WebServersActivities::getVipCard,
     .summoner = "vipArm",
     .light = "lightArm3",
     .countdownLabel = "mustGetText2_0",
     .detailButton = "vipDetailBtn",
     .soundsKey = "vipGachaSoundIds",
     .firstAchievement = 2500,
     .mustGetLabel = "buyTenText2_0",
     .mustGetKey = "id_gc_must_left_times2_%s",
     .nextMustGetKey = "id_gc_next_must_get2"},
};

}  // namespace

const GachaKind& GachaKind::of(GachaType type) {
    return kKinds[static_cast<int>(type)];
}

}  // namespace Orvanta
