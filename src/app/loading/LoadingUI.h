#pragma once

#include <array>
#include <string>
#include <vector>

#include "app/loading/ILoadingUI.h"
#include "core/base/Singleton.h"
#include "engine/base/RefPtr.h"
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
struct StageTextConfig;

// What the loading screen tells of the story: a voice, and lines that appear one after the other.
struct StoryHintContent {
    struct Line {
        std::string text;
        float delay = 0;
    };
    std::string voiceName;
    std::vector<Line> lines;
};

StoryHintContent toStoryHint(const StageTextConfig& story);

// The loading screen: a bar and a tip with the player's running figure, lines of the story, or a picture. One
// for the whole run; whatever loads adds it to its scene.
class LoadingUI : public Node, public ILoadingUI, public Singleton<LoadingUI> {
public:
    LoadingUI();
    ~LoadingUI() override;
    bool init() override;

    void startAction() override;
    void setIsComplete(bool isComplete, float progress, float) override;
    bool isComplete() const override { return m_isComplete; }
    void update(float dt) override;
    // Of the bar, 0 to 100.
    float getPercent() const;

    // Called once the screen has started; it takes the place of the picture alone.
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
    void createTips();
    void createHints();
    void createTouchHint();
    void listenToTouches();
    void begin();
    void stopLoading();
    void beginStory();
    void endStaticUI();
    void leaveStoryWhenTold();
    bool isStoryTold() const;
    void setLoadingTextShown(bool isShown);
    void setPlayerShown(bool isShown);
    void showProgress();
    void stopHeldSound();

    Node* m_rootNode = nullptr;
    Node* m_progressNode = nullptr;
    LoadingBar* m_bar = nullptr;
    Node* m_playerPos = nullptr;
    // Where the figure starts to run beside the bar.
    float m_playerStart = 0;
    Node* m_staticPic = nullptr;
    Sprite* m_snapshot = nullptr;
    OrvantaRichLabel* m_tipsLabel = nullptr;

    std::array<OrvantaRichLabel*, 6> m_hintLabels{};
    Node* m_hintBg = nullptr;
    Node* m_touchHintPlace = nullptr;
    Armature* m_touchHint = nullptr;
    Armature* m_loadingText = nullptr;
    OrvantaRichLabel* m_percentLabel = nullptr;

    RefPtr<EntityObject> m_player;
    RefPtr<Armature> m_playerRender;

    bool m_isComplete = false;
    float m_progress = 0;
    std::function<void()> m_completeFunc;

    bool m_isStoryMode = false;
    StoryHintContent m_story;
    int m_voiceId = -1;
    bool m_isHintsComplete = true;
    int m_heldSoundId = -1;
};

}  // namespace Orvanta
