/*
 * A constant table of texts in English and Chinese, which LocaleManager asks when its loaded map
 * lacks a key. The conversions in a key are part of it and are looked up unfilled. Both languages
 * must take the same values in the same order, since the caller fills them without knowing the
 * language: "id_expScrolls_%d_%d" takes the owned number first and then the needed one, in both.
 */
#include "config/OwnTexts.h"

#include <algorithm>

namespace Orvanta {
namespace {

// docs/own-game.md lists the keys, too.
constexpr OwnText kTexts[] = {
    {"%s,%s", "%s, %s", "%s,%s"},
    {"%sx%d", "%s x%d", "%sx%d"},
    {"LC_PVP_NOBODY", "Nobody nearby wants a match.", "附近没有人应战。"},
    {"LC_PVP_SEARCHING", "Looking for an opponent ...", "正在寻找对手……"},
    {"NetworkError_1001", "That didn't work.", "操作失败。"},
    {"id_advance_lacks_material", "You lack materials.", "材料不足"},
    {"id_equip_sets_none", "No sets for this hero", "该侠客没有套装"},
    {"id_expScrolls_%d_%d", "Scrolls: you have %d and need %d", "卷轴：拥有 %d，需要 %d"},
    {"id_guild_joined_%s", "You are in the guild %s now.", "你已加入帮派%s"},
    {"id_guild_left_%s", "You are no longer in the guild %s.", "你已不是帮派%s的成员"},
    {"id_guild_price_changed", "Someone has raised it already. This is the new price.",
     "建筑已被他人升级，价格有变"},
    {"id_link_gacha_lacks_it", "None drawn now. The forge makes gear.", "目前抽不到，装备可在铁匠铺打造。"},
    {"id_no_chatGroup", "There is no chat group on this device.", "此设备上没有玩家群。"},
    {"id_no_support", "There is no help desk on this device.", "此设备上没有客服。"},
    {"id_payment_arrived", "Your payment has arrived.", "您的充值已到账。"},
    {"id_payment_under_way", "Your payment for this is still being checked.", "该商品的支付正在确认中。"},
    {"id_pvp_no_team", "Put a hero into your team first.", "请先上阵侠客。"},
    {"id_record_without_role", "The character on this server is incomplete. Please log in again.",
     "此服务器上的角色数据不完整，请重新登录"},
    {"id_report_void", "An earlier battle can't be counted any more.", "之前一场战斗的结果已经无法计入。"},
    {"id_report_waits", "The result of your last battle hasn't reached the server.",
     "上一场战斗的结果还没有传到服务器。"},
    {"id_talent_point_hint", "You have no talent point. Each first\nwin with three stars brings one.",
     "经脉点不足，\n首次三星通关可获得"},
    {"id_town_locked_desc", "This is not open yet", "功能尚未开启"},
    {"id_tryAgain", "Try again?", "要重试吗？"},
};

}  // namespace

// A view of the table itself, without a copy; it stays valid for the whole run.
std::span<const OwnText> getOwnTexts() {
    return kTexts;
}

const OwnText* findOwnText(std::string_view key) {
    // Compares the whole key, letter by letter, from the top of the table. The order of the rows
    // therefore doesn't matter as long as no key stands there twice.
    const auto* found = std::ranges::find(kTexts, key, &OwnText::key);
    return found == std::end(kTexts) ? nullptr : found;
}

}  // namespace Orvanta
