#include "town/hub/HubFigures.h"

#include "app/platform/channels/PlayerNames.h"
#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "features/activities/titles/TitleMgr.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/types/OnlineFakePlayerInfo.h"

namespace Orvanta {
namespace {

constexpr int kFigureZOrder = 10;
constexpr float kLabelZOrder = 380;
constexpr float kFontSize = 25;
constexpr char kLabelName[] = "infoLabel";
constexpr char kTitleName[] = "roleTitle";
constexpr char kStrollingAI[] = "NPC2AI";

void putOnGround(EntityObject& figure, const GameWorld& world, float x) {
    const float ground = world.getLandHeight(x);
    figure.setPosition(x, ground);
    figure.setCurOnGroundHeight(ground);
    figure.setLocalZOrder(kFigureZOrder);
    figure.setScale(figure.getScaleX() * world.getRoleScale(), figure.getScaleY() * world.getRoleScale());
    figure.setInitFaceDir(LogicDir::Right);
}

Label& showLabel(EntityObject& figure, const std::string& text) {
    Node& head = *figure.getHeadTopNode();
    auto* label = head.getChild<Label>(kLabelName);
    if (!label) {
        label = TTFLabelHelper::create("", kFontSize, TextAlign::center, 0);
        label->enableOutline(Color4B(0, 0, 0), 2);
        head.addChild(label, 0, kLabelName);
    }
    label->setString(text);
    label->setAllGlobalZOrder(kLabelZOrder);
    return *label;
}

void addStroller(GameWorld& world, EntityObject& figure, float x, const std::string& ai) {
    putOnGround(figure, world, x);
    figure.setIsPlayer(false);
    world.addNpc(&figure, 0);
    figure.setIsAISleep(false);
    figure.excuteNpcAI(ai);
}

// A tap meets all figures on that spot; one of them has the button.
void offerView(const GameWorld& world, EntityObject& chosen) {
    for (const EntitySet* figures : {&world.getSelfObjSet(), &world.getEnemyObjSet()})
        for (EntityObject* figure : *figures) figure->showViewBtn(figure == &chosen);
}

// Where the names stand over the figures' heads: each in the lowest row that has room for it.
class NameRows {
public:
    void place(EntityObject& figure) {
        const Node& head = *figure.getHeadTopNode();
        auto* label = head.getChild<Label>(kLabelName);
        if (!label) return;
        Node* title = figure.hasShowRoleTitleName() ? head.getChild<Node>(kTitleName) : nullptr;
        const float half = std::max(widthOf(label), widthOf(title)) / 2 + kGap;
        Name name{figure.getPositionX() - half, figure.getPositionX() + half, 0, title ? kRowsWithTitle : 1};
        for (; isTaken(name); ++name.row) ++name.end;
        const float height = kRowHeight * static_cast<float>(name.row);
        label->setPositionY(height);
        if (title) title->setPositionY(height + kTitleLift);
        m_placed.push_back(name);
    }

private:
    struct Name {
        float left, right;
        int row, end;
    };
    static constexpr float kGap = 6;
    static constexpr float kRowHeight = 28;
    // A title stands above the name.
    static constexpr float kTitleLift = 36;
    static constexpr int kRowsWithTitle = 3;

    static float widthOf(const Node* node) { return node ? node->getBoundingBox().size.width : 0; }

    bool isTaken(const Name& name) const {
        return std::ranges::any_of(m_placed, [&](const Name& other) {
            return other.row < name.end && name.row < other.end && other.left < name.right &&
                   name.left < other.right;
        });
    }

    std::vector<Name> m_placed;
};

}  // namespace

EntityObject* hub_figures::addPlayer(GameWorld& world, float x, const Color3B& titleColor) {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    EntityObject* player =
        leader ? EntityCreateHelper::createPlayerByRoleData(leader, StringDefine::WORLD_PLAYER_NAME, true)
               : nullptr;
    if (!player) return nullptr;
    putOnGround(*player, world, x);
    player->setIsCanBeAttack(true);
    player->setIsCanBeTouch(false);
    player->setCurCampType(CampType::Player);
    player->setIsPlayer(true);
    world.addPlayer(player);
    player->changeShadowToHalo(true);
    showPlayerName(*player, titleColor);
    return player;
}

void hub_figures::showPlayerName(EntityObject& player, const Color3B& titleColor) {
    const std::string name = getNoname(GameRecord::getInstance()->getPlayerName());
    showLabel(player, localized("Lv%d", player.getCurLev()) + " " + name).setTextColor({30, 255, 0, 255});
    player.setRoleTitleName(TitleMgr::getInstance()->GetActivedTitleName(), titleColor);
}

void hub_figures::addOnlinePlayer(GameWorld& world, const OnlineFakePlayerMiniInfo& info, float x,
                                  const std::function<void()>& view) {
    EntityObject* figure = EntityCreateHelper::createOfflineOutFightPlayer(info);
    if (!figure) return;
    figure->setRoleTitleName(info.title, {255, 0, 0});
    const std::string jobAI = "Zhucheng_" + std::to_string(static_cast<int>(figure->getJobType()));
    addStroller(world, *figure, x,
                ConfigDataManager::getInstance()->getAIDataInfoByName(jobAI) ? jobAI : kStrollingAI);
    showLabel(*figure, getNoname(figure->getName()));
    figure->setIsCanBeTouch(true);
    figure->setTouchCallback([&world, figure] { offerView(world, *figure); });
    figure->setViewBtnCallback(view);
}

void hub_figures::addRandomPlayer(GameWorld& world, UIWorldSceneType hub) {
    EntityObject* figure = EntityCreateHelper::createOfflineOutFightPlayer(hub);
    if (!figure) return;
    addStroller(world, *figure, static_cast<float>(Random::between(100, 1000)), kStrollingAI);
    showLabel(*figure, localized("TeamLv%d", figure->getCurLev()) + " " + getNoname(figure->getName()));
}

// The player's own stays; the others go as far up as they must.
void hub_figures::spreadNames(GameWorld& world) {
    NameRows rows;
    for (const bool isOwn : {true, false})
        world.forEachEntity([&](EntityObject& figure) {
            if (figure.getIsPlayer() == isOwn) rows.place(figure);
        });
}

// The later ones stand ever nearer to the world's start.
void hub_figures::scatter(GameWorld& world) {
    constexpr int kMargin = 140;
    constexpr int kLeastSpan = 1000;
    const int span = std::max(world.getWorldLengtha() - kMargin, kLeastSpan);
    int count = 0;
    world.forEachEntity([&](EntityObject& figure) {
        if (figure.getIsPlayer()) return;
        const int farthest = span / ++count;
        const double least = std::min(0.2 * count, 1.0);
        figure.setPositionX(static_cast<float>(farthest * (least + (1 - least) * Random::unit())), false);
    });
}

}  // namespace Orvanta
