#pragma once

#include <string>
#include <vector>

#include "app/ILoadingUI.h"
#include "core/Singleton.h"
#include "engine/base/RefPtr.h"
#include "engine/base/RefVector.h"
#include "engine/scene/Node.h"

namespace engine {
class Action;
class Armature;
class LoadingBar;
class Sprite;
}  // namespace engine

namespace Orvanta {

class CharacterData;
class EntityObject;
class OrvantaRichLabel;

// What the loading screen tells of the story: a voice, and lines that appear one after the other.
struct StoryHintContent {
    struct Line {
        std::string text;
        float delay = 0;
    };
    std::string voiceName;
    std::vector<Line> lines;
};

// The loading screen: a bar and a tip with the player's running figure, lines of the story, or a picture. One
// for the whole run; whatever loads adds it to its scene.
class LoadingUI : public Node, public ILoadingUI, public Singleton<LoadingUI> {
public:
    LoadingUI();
    ~LoadingUI() override;
    bool init() override;

    void startAction() override;
    void setIsComplete(bool isComplete, float progress, float) override;
    void setRemoveFromParentCallback(const std::function<void()>& callback) override;
    bool isComplete() const override { return m_isComplete; }
    void update(float dt) override;
    // Of the bar, 0 to 100.
    float getPercent() const;

    // Runs when the screen has started, or in place of its removal when it shows only the picture.
    void setCompleteFunc(std::function<void()> function) { m_completeFunc = std::move(function); }
    void removeThisFromParent();
    void checkIsNeedShowTouchHint();

    // An empty picture name is the common one.
    void setStoryHint(const StoryHintContent& content, const std::string& picture);
    void showTextHintsAction();
    void onShowHintComplete();

    void hidePlayerLoadingNode();
    void hideStoryHintLoadingNode();
    void hideStaticPicLoadingNode();

    void showStaticUI();
    void changeToStaticUI();
    // Something to see behind the bar before the first scene runs.
    void screenShot();

    void setTips(const std::string& key);
    // One that fits the stage and the player's level.
    void setCurTips();

    void setPlayer(EntityObject* player);
    void setPlayerByData(const CharacterData* data);
    // Stops when the player's figure is no longer to be seen.
    void setHeldSound(int soundId) { m_heldSoundId = soundId; }

private:
    static constexpr int kMaxHints = 6;

    void createHintLabels();
    void createTouchHint();
    void listenToTouches();
    void begin();
    void runRemoveCallbacks();
    bool isStoryTold() const;
    void showLoadingText();
    void showBar();
    void stopHeldSound();
    void setPlayerShown(bool isShown);

    Node* m_rootNode = nullptr;
    Node* m_progressNode = nullptr;
    Node* m_playerPos = nullptr;
    Sprite* m_snapshot = nullptr;
    Node* m_staticPic = nullptr;
    LoadingBar* m_bar = nullptr;
    OrvantaRichLabel* m_tipsLabel = nullptr;
    OrvantaRichLabel* m_hintLabels[kMaxHints] = {};
    Node* m_hintBg = nullptr;
    Sprite* m_hintPicture = nullptr;
    Armature* m_touchHint = nullptr;
    Armature* m_loadingText = nullptr;
    OrvantaRichLabel* m_percentLabel = nullptr;

    std::string m_characterId;
    RefPtr<EntityObject> m_player;
    RefPtr<Armature> m_playerRender;

    bool m_isComplete = false;
    float m_progress = 0;
    std::function<void()> m_completeFunc;
    std::vector<std::function<void()>> m_removeCallbacks;

    bool m_isStoryMode = false;
    std::string m_voiceName;
    int m_voiceId = -1;
    bool m_isHintsComplete = true;
    RefVector<Action> m_hintActions;
    int m_heldSoundId = -1;
};

}  // namespace Orvanta
