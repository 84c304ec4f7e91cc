#pragma once

#include "core/layout/OVUIProtocol.h"
#include "core/layout/Places.h"
#include "engine/ui/Widget.h"
#include "features/characters/lists/RoleType.h"

namespace Orvanta {

class PolicyAtomNode;

// A character, an aid or a formation entity as a row of a list. Each kind has its own layout; what sets a
// piece that a layout lacks does nothing.
class CharListItemNode : public Widget, public OVUIProtocol {
public:
    static CharListItemNode* create() { return createObject<CharListItemNode>(); }
    // Null when the layout is missing.
    static CharListItemNode* createOwned(int instanceId, RoleType type);
    static CharListItemNode* createLocked(const std::string& characterId);
    void initAfterCSBLoaded() override;

    void initByInstanceId(int instanceId, RoleType type);
    // A character whom the player lacks.
    void initWhitUnlock(const std::string& characterId);

    void setNameLabelStr(const std::string& key);
    // A wide one breaks its lines.
    void setIntroLabelStr(const std::string& key, bool isWide);
    void setJobLabelStr(const std::string& job);
    void setBattlePointStr(int battlePoint);
    void setStarLevel(int level);
    void setStarLevelByRarity(int rarity);
    void setLevelAndPercent(int level, float percent);
    void refreshPolicyAtomNode(int instanceId, RoleType type);

    void showHereIcon(bool isShown);
    // Below 1 it is gray and marked as killed.
    void showHpInfo(int percent);
    void setItemEquiped(bool isEquiped);
    // A checked one takes no tap.
    void setIsChecked(bool isChecked);

    // -1 for a character whom the player lacks.
    int getItemDataInstanceId() const { return m_instanceId; }
    bool getItemEquiped() const { return m_equiped; }
    bool isChecked() const { return m_checked; }

    bool isTouchIn(const Vec2& world) const;
    bool isTouchIn(Touch* touch) const { return isTouchIn(touch->getLocation()); }
    bool hitTest(const Vec2& world) const override { return !m_checked && isTouchIn(world); }
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;

    std::function<void(CharListItemNode*)> m_clickCallback;
    // The id in the tables.
    std::string m_entId;
    // Of an owned character.
    int m_battlePoint = 0;

private:
    void onTapped() override;
    void showCharacter();
    void showAid();
    void showPolicyEnt();
    bool showOwner(int charInstanceId);
    void setText(const std::string& place, const std::string& text, const LabelLook& look = {});
    void showChosenLook(bool isShown);

    PolicyAtomNode* m_policyAtomNode = nullptr;
    Node* m_listItemBg = nullptr;
    Node* m_hereSprite = nullptr;
    Node* m_hpInfoNode = nullptr;
    int m_instanceId = -1;
    bool m_equiped = false;
    bool m_checked = false;
    bool m_touchMoved = false;
};

}  // namespace Orvanta
