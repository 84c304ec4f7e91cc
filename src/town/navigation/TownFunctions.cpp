#include "town/navigation/TownFunctions.h"

#include <array>

#include "battle/world/model/BaseWorld.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

constexpr char kPictureFolder[] = "UI/MainScene/enterSrc/";
constexpr TownFunction::Kind kButton = TownFunction::Kind::button;
constexpr TownFunction::Kind kBuilding = TownFunction::Kind::building;

// In the order of their numbers.
constexpr std::array<TownFunction, 30> kFunctions{{
    {"UI_Enter_Jingmai", kButton, "buttomAllNode/talentBtn"},
    {"UI_Enter_Xinfa", kButton, "buttomAllNode/dhammaBtn"},
    {"UI_Enter_Success", kButton, "topButtonNode/achBtn"},
    {"UI_Enter_Zfg"},
    {"UI_Enter_Front", kBuilding, "policy"},
    {"UI_Enter_Zhaomu", kBuilding, "gacha"},
    {"UI_Enter_Zhenbao", kBuilding, "shop"},
    {"UI_Enter_Hero"},
    {"UI_Enter_Ztongtian"},
    {"UI_Enter_Zudui"},
    {"UI_Enter_Zlilian"},
    {"UI_Enter_Zbangpai", kBuilding, "gang"},
    {"UI_Enter_Zbiwu", kBuilding, "pvp"},
    {"UI_Enter_Boss"},
    {"UI_Enter_Bingqi"},
    {"UI_Enter_Role", kButton, "buttomAllNode/charBtn"},
    {"UI_Enter_Shenshou", kButton, "buttomAllNode/petBtn"},
    {"UI_Enter_Lunjian"},
    {"UI_Enter_Lunjian", kButton, "buttomAllNode/bagBtn"},
    {"UI_Enter_Lunjian", kButton, "rightAllNode/rankBtn"},
    {"UI_Enter_Xiulian"},
    {"UI_Enter_Lunjian", kButton, "buttomAllNode/qianghuaBtn"},
    {"UI_Enter_Xuanshang"},
    {"UI_Enter_Shenqi"},
    {"UI_Enter_Jianghu"},
    {"UI_Enter_Jianghu", kBuilding, "pve"},
    {"UI_Enter_Jianghu", kBuilding, "travel"},
    {"UI_Enter_Wuhun", kButton, "buttomAllNode/soulBtn"},
    {"UI_Enter_Match", kBuilding, "wulin"},
    {"UI_Enter_Jinkuang", kBuilding, "jinkuang"},
}};

constexpr TownFunction kUnknown{"UI_Enter_Jianghu"};

}  // namespace

Node* TownFunction::findButton(Node& layoutRoot) const {
    return kind == kButton ? ChildBinder(&layoutRoot).optional<Node*>(entry) : nullptr;
}

EnvObject* TownFunction::findHouse(const BaseWorld& world) const {
    return kind == kBuilding ? world.getEnvObjectByName(entry + std::string("Btn")) : nullptr;
}

EnvObject* TownFunction::findTitle(const BaseWorld& world) const {
    return kind == kBuilding ? world.getEnvObjectByName(entry + std::string("Title")) : nullptr;
}

const TownFunction& getTownFunction(FuncUIType type) {
    const TownFunction* function = findRecordAt(kFunctions, static_cast<int>(type));
    return function ? *function : kUnknown;
}

std::string getFuncEnterImageName(FuncUIType type) {
    return getTownFunction(type).image;
}

std::string getFuncIconFile(FuncUIType type) {
    return kPictureFolder + getFuncEnterImageName(type) + ".png";
}

Sprite* createFuncTitleSprite(FuncUIType type) {
    return Sprite::create(kPictureFolder + getFuncEnterImageName(type) + "_Title.png");
}

}  // namespace Orvanta
