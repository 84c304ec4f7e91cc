#pragma once

#include <functional>
#include <set>
#include <string>

#include "config/GameTypes.h"
#include "config/PackDataMangaer.h"
#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "engine/ui/Widget.h"
#include "record/types/Property.h"

namespace engine {
class Armature;
class Button;
class Label;
class Sprite;
class SpriteFrame;
}  // namespace engine

namespace Orvanta {

class CharacterData;
class ItemBoxWithText;
class OrvantaRichLabel;
class StarInfoNode;

// The numbers are data. A touch always ends with `touchEnded`, which comes before a click or the end of a
// long press.
enum class ItemBoxTouchEventType : int {
    // Sent by a list whose row was chosen, but not yet taken.
    rowChosen = -999,
    clicked = 0,
    longPressBegan = 1,
    longPressEnded = 2,
    // Sent by the item picker, not by a box.
    unequip = 3,
    touchBegan = 4,
    touchEnded = 5,
};

// Whose frame it is; the numbers are data.
enum class ItemBoxFrameType : int { item = 0, aid = 1, policy = 2, second = 3 };

// The square icon of nearly every window: an item, reward or character with its frame, count, name and marks.
// Layouts give their boxes different marks; what sets one that a box lacks does nothing.
class ItemBoxWithText : public Widget, public OVUIProtocol {
public:
    using TouchCallback = std::function<void(ItemBoxWithText* box, ItemBoxTouchEventType event)>;

    ~ItemBoxWithText() override { s_withArrows.erase(this); }
    static ItemBoxWithText* create() { return createObject<ItemBoxWithText>(); }
    // Null when the file's top element is no box.
    static ItemBoxWithText* createFromCSB(const std::string& file = "UI/Common/ItemBox.csb") {
        return loadWidget<ItemBoxWithText>(file);
    }
    bool init() override;
    void initAfterCSBLoaded() override;

    // Built without a layout, for long lists (ItemBoxWithTextVariants.cpp).

    static ItemBoxWithText* createForPrefight(bool iconAboveFrame);
    static ItemBoxWithText* createForBagList();
    // Its owner finishes it with `initAfterCSBLoaded`.
    static ItemBoxWithText* createForEquipList();
    static ItemBoxWithText* createForMissionList();
    static ItemBoxWithText* createForSignInList();
    // An icon, its background and a count beside them. Null when a picture is missing.
    static ItemBoxWithText* createWithFiles(const std::string& icon, const std::string& background,
                                            int count);
    static ItemBoxWithText* createWithFrameNames(const std::string& icon, const std::string& background,
                                                 int count);
    static ItemBoxWithText* createWithFrames(SpriteFrame* icon, SpriteFrame* background, int count);

    // What it shows, from the tables and the player's record (ItemBoxWithTextData.cpp).

    // Keeps a copy of the cell.
    void setData(const CellItemDataInfo& cell);
    void initWithCellkData(const CellItemDataInfo& cell);
    // How many the player has now; of equipment a piece, by default one that nobody wears.
    void refreshById(const std::string& itemId, int equipInstanceId = -1);
    // Only equipment in `m_cellData` is named with its level, and with its title.
    void setItemName(const std::string& name, int plusLevel = 0, bool withTitle = true);
    void setCharAdvanceLev(const std::string& characterId, int advanceLevel,
                           ItemBoxFrameType frame = ItemBoxFrameType::item, bool highlight = false,
                           ItemType type = ItemType::All);
    void setCharAdvanceLev(const CharacterData& character, ItemBoxFrameType frame = ItemBoxFrameType::item,
                           bool highlight = false, ItemType type = ItemType::All);

    // Counts and texts (ItemBoxWithTextLook.cpp, as all that follows but the touches).

    // 1 and less are not shown.
    void setInnerNum(int count);
    // 1 changes nothing.
    void setOutNum(int count);
    // Red when there is too little. A negative need hides it.
    void setInnerNumWithTotal(int have, int need);
    void setInnerString(const std::string& text, bool shrink);
    void setInnerTextVisible(bool visible);
    void setInnerLabelPos(const Vec2& position);
    void setOutString(const std::string& text);
    void setOutTextVisible(bool visible);
    void setOutLabelPos(const Vec2& position);
    // Changes how many of the count are chosen; answers by how much it did.
    int splitItemNum(int change);
    // Empty hides it.
    void setLvString(const std::string& text);
    void setShowLvLabel(bool visible);
    // Takes the name from below the frame to its right.
    void setNameLabelToRight();

    void setIconWithFile(const std::string& file);
    void setIconWithSpriteFrame(SpriteFrame* frame);
    void setIconWithSpriteFrameName(const std::string& name);
    void setIconAnchor(const Vec2& anchor);
    void setIconRotation(float degrees);
    void setIconInfo(const CellConfigInfo& place);
    void setIconZOrderUp(bool up);
    void setFrameWithFile(const std::string& file);
    void setBgWithFile(const std::string& file);
    void setBgWithSpriteFrame(SpriteFrame* frame);
    void setBgWithSpriteFrameName(const std::string& name);

    // Of the name; the frame stays.
    void setColorLevel(int level);
    // Frame, background and name. What is rare enough can have a highlight.
    void setColorLevelByRarity(int rarity, ItemBoxFrameType frame = ItemBoxFrameType::item,
                               bool highlight = false, ItemType type = ItemType::All);
    // -1 means the box's own.
    Color3B getColorByLevel(int level) const;

    void setStarNum(int count);
    void setStarNumByRarity(int rarity);
    void setStarNodeVisible(bool visible);
    void setCharAdvanceLevSpotNum(int count);
    void setIsEquiped(bool equiped);
    // Part of a set, and whether that set works.
    void setIsTZ(bool isSetPiece);
    void setTZActive(bool active);
    void setIsX2(bool isDouble);
    void setGetEffctShow(bool obtained);
    void setIsCai(bool isRubbish);
    // An empty movement hides it.
    void showFragmentStamp(const std::string& movement);
    // Character, formation entity or aid; others have none.
    void showTypeIcon(ItemType type);
    // Below 1 % it is gray and marked as killed.
    void showHpInfo(float percent);
    void setIsChecked(bool checked, bool withHere = false);
    void setHereSpriteVisible(bool visible);
    // Shows by arrows that it is the chosen one of its window. Whoever had them there has lost them.
    void setBagNodeIsChecked(bool checked);

    // Touches (ItemBoxWithText.cpp).

    // Off: neither clicks nor long presses are reported, but touches still are.
    void setEnabled(bool enabled) override { m_enabled = enabled; }
    bool isTouchIn(Touch* touch) const;
    // The finger has left the box or scrolls: no click will come.
    bool isMovedOut() const { return m_movedOut; }
    bool isScrolledAway() const { return m_scrolledAway; }
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;
    void update(float dt) override;
    void onEnter() override;
    void onExit() override;

    // The background's, not scaled by the box; points count from its middle.
    Rect getBoundingBox() const override;
    Vec2 convertToNodeSpace(const Vec2& world) const override;
    Vec2 convertTouchToNodeSpace(Touch* touch) const override;

    Sprite* getBg() const { return m_bg; }
    Sprite* getIcon() const { return m_icon; }
    Sprite* getFrame() const { return m_frame; }
    OrvantaRichLabel* getInnerLabel() const { return m_innerLabel; }
    OrvantaRichLabel* getPerLabel() const { return m_perLabel; }
    OrvantaRichLabel* getNameLabel() const { return m_nameLabel; }
    OrvantaRichLabel* getNameLabelRight() const { return m_nameLabelRight; }
    StarInfoNode* getStarNode() const { return m_starNode; }
    int getNum() const { return m_num; }
    int getSplitNum() const { return m_splitNum; }
    int getColorLevel() const { return m_level; }
    bool isChecked() const { return m_isChecked; }
    bool isGetEffectShown() const { return m_isGetEffectShown; }

    // Whether it gets a name below and one to its right; before it is finished.
    PROPERTY(bool, HasLabelName, true)
    PROPERTY(bool, HasLabelNameRight, true)
    PROPERTY(Vec2, LastTouchPt, {})
    // Free for the owner.
    PROPERTY(int, SortIndex, 0)
    PROPERTY(bool, IsBeDeleted, false)

    TouchCallback m_touchCallback;
    // Seconds.
    float m_longPressTime = 1.5f;
    // The minus button has taken one back.
    std::function<void()> m_splitChangedCallback;
    CellItemDataInfo m_cellData{.count = 1};

private:
    static ItemBoxWithText* createWithSprites(Sprite* icon, Sprite* background, int count);
    void createStars();
    void createNameLabels();

    void showEquip(const ItemDataInfo& item, const std::string& id, int instanceId);
    void showFragment(const ItemDataInfo& item, const std::string& id);

    float frameWidth() const;
    void showInnerText(const std::string& text);
    void showHighlight(bool visible);
    void addMark(Node* mark, const Vec2& position);
    // All that only some items have.
    void hideMarks();

    void endTouch();
    void onClicked(ItemBoxTouchEventType event);
    void report(ItemBoxTouchEventType event);

    void showArrows(bool visible);
    void takeArrowsFromOthers();
    static inline std::set<ItemBoxWithText*> s_withArrows;

    int m_num = 1;
    int m_splitNum = 0;
    int m_level = 1;

    Sprite* m_bg = nullptr;
    Sprite* m_icon = nullptr;
    Sprite* m_frame = nullptr;
    OrvantaRichLabel* m_innerLabel = nullptr;
    Label* m_outLabel = nullptr;
    OrvantaRichLabel* m_nameLabel = nullptr;
    // What it shows, there perhaps in two lines.
    std::string m_name;
    OrvantaRichLabel* m_nameLabelRight = nullptr;
    OrvantaRichLabel* m_perLabel = nullptr;
    OrvantaRichLabel* m_lvLabel = nullptr;
    Node* m_lvBg = nullptr;
    Node* m_hpNode = nullptr;
    Node* m_spotNode = nullptr;
    StarInfoNode* m_starNode = nullptr;
    Button* m_redBtn = nullptr;
    Node* m_equipedMark = nullptr;
    Node* m_getEffect = nullptr;
    Node* m_caiIcon = nullptr;
    Node* m_checkedEffect = nullptr;
    Node* m_hereArmature = nullptr;
    // Made when first needed.
    Armature* m_fragmentStamp = nullptr;
    Armature* m_highlightArmature = nullptr;
    Sprite* m_typeBadge = nullptr;

    bool m_enabled = true;
    bool m_isChecked = false;
    bool m_isGetEffectShown = false;
    bool m_movedOut = false;
    bool m_scrolledAway = false;
    bool m_longPressed = false;
    // Of the present touch; -1 without one.
    float m_pressTime = -1;
};

}  // namespace Orvanta
