/*
 * Loads the layouts that make up a profile list, fills them and appends each as a cell of the same
 * width. addProfileBlock() does the loading and appending; addBasicBlock() and addCharacterBlock()
 * build on it. addBasicBlock() hands its layout back, so that callers can add taps or hide parts.
 * The character grid goes on filling after addCharacterBlock() has returned, through a schedule on
 * its own node.
 */
#include "features/social/profile/ProfileBlocks.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr float kBlockWidth = 500;
constexpr int kColumns = 4;

// A negative need puts a fixed text in place of the numbers and leaves the bar at 0. A need of
// zero also gives 0, which avoids dividing by it. With 50 of 200 the text is 50/200 and the bar
// stands at 25.
void showExperience(Node& block, int level, int exp) {
    const int need = GameRecord::getInstance()->getNeedTeamExp(level);
    LoadingBar* bar = nullptr;
    bindChildren(&block, {
                             bind("LoadingBar_1", bar),
                             showText("levelText2", std::to_string(level)),
                             showText("expText", need < 0 ? localized("id_yimanji")
                                                          : createStringFromFormat("%d/%d", exp, need)),
                         });
    bar->setPercent(need < 1 ? 0 : static_cast<float>(exp) * 100 / static_cast<float>(need));
}

// A character that the tables don't know leaves its box empty.
Node* createCharacterBox(const ProfileCharacter& character) {
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.infoId);
    if (!box || !info) return box;
    box->setTouchEnabled(false);
    box->setIconWithFile(avatar2AvatarSmall(info->visual.HeadIcon));
    box->setColorLevelByRarity(info->visual.Rarity);
    // The icon gets 100 and the parent of the stars 101, to keep the stars from being covered.
    box->getIcon()->setLocalZOrder(100);
    if (StarInfoNode* stars = box->getStarNode()) stars->getParent()->setLocalZOrder(101);
    box->setStarNum(character.starLevel);
    if (character.advanceLevel) box->setCharAdvanceLev(character.infoId, *character.advanceLevel);
    return box;
}

}  // namespace

Node* addProfileBlock(ListView& list, const std::string& file, float height) {
    Node* block = layout_loader::load("UI/PlayerProfileUI/" + file);
    if (!block) return nullptr;
    // Blocks hang from their top edge.
    block->setPositionY(height);
    list.pushBackCustomItem(createListCell(block, {kBlockWidth, height}));
    return block;
}

Node* addBasicBlock(ListView& list, const ProfileBasics& player) {
    constexpr float kRenameFontSize = 46.25f;
    Node* block = addProfileBlock(list, "ProfileBasicNode.csb", 200);
    if (!block) return nullptr;
    if (auto* rename = block->getChild<ButtonWithLabel>("gaimingBtn")) {
        rename->initAfterCSBLoadedByFontSize(kRenameFontSize);
        rename->setColorType(ButtonWithLabel::ColorType::teal);
        rename->setBtnLabelString(localized("id_player_rename"));
    }
    bindChildren(block, {showText("idText", getNoname(player.name)),
                         showText("scoreText2", std::to_string(player.power))});
    showProfileHead(*block, player.headIcon);
    showExperience(*block, player.level, player.exp);
    return block;
}

// Also run on a block already on show, after the player has changed the icon. An empty name keeps
// the picture that the box has; frame and order are set regardless.
void showProfileHead(Node& basicBlock, const std::string& headIcon) {
    auto* box = ChildBinder(&basicBlock).g<ItemBoxWithText*>("headIconNode");
    if (!headIcon.empty()) box->setIconWithFile(avatar2AvatarSmall(headIcon));
    box->setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    box->setIconZOrderUp(true);
}

void addCharacterBlock(ListView& list, const std::vector<ProfileCharacter>& characters,
                       const CharacterGridLook& look) {
    constexpr float kHeightOfOneRow = 150;
    const int count = static_cast<int>(characters.size());
    // Rounds up: 5 characters need (5 + 3) / 4 = 2 rows, and with a pitch of 105 the block is 150
    // + 105 = 255 high. No characters give no rows, but still the height of one.
    const int rows = (count + kColumns - 1) / kColumns;
    Node* block = addProfileBlock(list, "ProfileCharNode.csb",
                                  kHeightOfOneRow + look.pitch * static_cast<float>(std::max(rows - 1, 0)));
    Node* grid = ChildBinder(block).g<Node*>("contentNode");
    if (!grid) return;
    // A row in each frame: a large team would stall the window's first one.
    const auto addRow = [=](int row) {
        for (int index = row * kColumns; index < (row + 1) * kColumns; ++index) {
            // The last row is filled up with empty frames: 5 characters leave frames at 5, 6 and
            // 7.
            Node* cell = index < count ? createCharacterBox(characters[index])
                                       : Sprite::create("UI/Common/UI_FrameBg6.png");
            if (!cell) continue;
            cell->setScale(look.scale);
            cell->setPosition(static_cast<float>(index % kColumns) * look.pitch,
                              static_cast<float>(-row) * look.pitch);
            grid->addChild(cell);
        }
    };
    // The children already in the grid tell which row is next: 4 of them give row 1, so
    // contentNode has to start empty. The repeat count leaves out the first run, hence rows - 1,
    // which would be negative without the check. addRow keeps its own copies of the characters and
    // the look, as it runs after the caller's may be gone.
    if (rows > 0)
        grid->schedule([=](float) { addRow(static_cast<int>(grid->getChildrenCount()) / kColumns); }, 0,
                       rows - 1, 0, "addRow");
}

}  // namespace Orvanta
