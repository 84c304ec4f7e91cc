#pragma once

#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"

namespace engine {
class Label;
class LoadingBar;
}  // namespace engine

namespace Orvanta {

class CharacterData;
class OrvantaRichLabel;

enum class RoleLevelNodeType : int { Result = 0 };

// The player's name, face and team level, with the bar of experience, which runs through its level-ups.
class RoleLevelInfoUI : public Node, public OVUIProtocol {
public:
    static RoleLevelInfoUI* create() { return createObject<RoleLevelInfoUI>(); }
    static RoleLevelInfoUI* createFromCSB() { return loadWidget<RoleLevelInfoUI>("UI/RoleLevelInfoUI.csb"); }
    void initAfterCSBLoaded() override;
    void onExit() override;

    // Shows the player's head icon, whoever the character is.
    void setCharacterInfo(const CharacterData* character, RoleLevelNodeType type);
    void setAddExpLabelStr(const std::string& text);
    void setLevel(int level);
    void setPercentage(int percent);
    static int getPercentByExp(int experience) { return experience; }

    // Starts the bar; with a start of 0 from where it last ran to.
    void levelUpToPercent(int finalPercent, int levelUps, int startPercent);
    // Starts it towards its present target.
    void addExprience(int levelUps);
    bool getIsUpdateExp() const { return m_isUpdateExp; }
    void setIsUpdateExp(bool isRunning) { m_isUpdateExp = isRunning; }

    // When set, the bar stands still at each new level until it is told to go on.
    std::function<void(int level)> m_levelUpCallback;
    std::function<void()> m_finishCallback;

private:
    void updateExp(float dt);
    void startSound();
    void stopSound();
    void reachTarget();
    void _showLevelUpEffect();

    LoadingBar* m_loadingBar = nullptr;
    Label* m_levelLabel = nullptr;
    OrvantaRichLabel* m_addExpLabel = nullptr;
    Node* m_charIcon = nullptr;

    bool m_isUpdateExp = true;
    int m_level = 0;
    int m_levelUpsLeft = 0;
    float m_curPercent = 0;
    // Where the present run ends, and where the last one does.
    float m_targetPercent = 0;
    float m_finalPercent = 0;
    // Set while the bar fills; -1 when effects are switched off.
    std::optional<int> m_soundId;
};

}  // namespace Orvanta
