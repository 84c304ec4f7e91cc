#include <unistd.h>

#include <fstream>

#include "battle/world/drama/DramaManager.h"
#include "battle/world/guide/GuideHelper.h"
#include "engine/render/Sprite.h"
#include "engine/render/TextureCache.h"
#include "journeys/whole/GuidedPlayer.h"
#include "server/record/RecordWatch.h"
#include "support/readSetting.h"

namespace Orvanta {
namespace {

// A newcomer follows all lessons, and at each of their steps something comes between. ALL=1 plays them to the
// tutorial's end.
class Tutorial : public Journey {
protected:
    void nextFrame() override {
        Journey::nextFrame();
        if (m_isActing || std::exchange(m_wasPointing, isPointing()) == isPointing()) return;
        m_isActing = true;
        const std::string drama = playingDrama();
        if (m_wasPointing)
            onStep(drama + " " + std::to_string(++m_steps[drama]));
        else
            onStepEnd();
        m_isActing = false;
    }

    static bool isPointing() {
        const GuideHelper* screen = DramaManager::getGlobalDramaManager()->m_curGuideHelper;
        return screen && screen->m_guideFinishCallback;
    }

    virtual void onStep(const std::string& /*name*/) {}
    virtual void onStepEnd() {}

    void playLessons() {
        const std::string last = readSetting("ALL", 0) ? "guide_completed" : "guide_out_2";
        const auto isOver = [&] { return record().getIsCompletedByGuideId(last); };
        skipPrologue();
        launch();
        logIn();
        for (int stage = 1; !isOver(); ++stage)
            m_player.playUntil([&] { return isOver() || GuidedPlayer::countStagesWon() >= stage; });
        wait(3);
        logInAgain();
        EXPECT_TRUE(isOver());
    }

private:
    GuidedPlayer m_player;
    bool m_isActing = false;
    bool m_wasPointing = false;
    std::map<std::string, int> m_steps;
};

class WithRecords : public Tutorial {
    void onStep(const std::string& name) override {
        log("A record comes at " + name);
        bool hasCome = false;
        RecordWatch::getInstance()->ask([&](const RecordWatch::Answer&) { hasCome = true; });
        waitUntil([&] { return hasCome; });
    }
};

class WithSecondTaps : public Tutorial {
    void onStep(const std::string&) override {
        const auto isRaised = [](Node& node) {
            return node.isGlobalZOrderLocked() && node.getGlobalZOrder() > 2000;
        };
        const std::vector<Node*> raised = Screen::findAll({"the widget", isRaised, Place::current()});
        if (!raised.empty()) m_place = Screen::middleOf(*raised.front());
    }
    void onStepEnd() override {
        touchAt(m_place, 1);
        lift(1);
    }
    Vec2 m_place;
};

// A tester hands each step to the play-test driver, and takes the next one back.
class WithDriver : public Tutorial {
    void onStep(const std::string& name) override {
        EXPECT_EQ(countPanels(), 1) << name;
        pressKey(KeyCode::f);
        waitUntil([] { return !isPointing(); });
        pressKey(KeyCode::f);
    }

    int countPanels() {
        const auto isPanel = [](Node& node) {
            const auto* sprite = dynamic_cast<Sprite*>(&node);
            for (const char* file : {"Teach_Teach6a", "Teach_Teach6", "Teach_Teach6b"})
                if (sprite && sprite->getTexture() ==
                                  TextureCache::instance().get(std::string("UI/GuideUI/") + file + ".png"))
                    return true;
            return false;
        };
        return static_cast<int>(Screen::findAll({"a lesson's panel", isPanel, Place::current()}).size());
    }
};

class WithKills : public Tutorial {
protected:
    // At each step once.
    void onStep(const std::string& name) override {
        std::string step;
        for (std::ifstream steps(m_file); std::getline(steps, step);)
            if (step == name) return;
        std::ofstream(m_file, std::ios::app) << name << std::endl;
        log("The game is killed at " + name);
        std::fflush(nullptr);
        _exit(HasFailure());
    }

    int countKills() const {
        std::ifstream steps(m_file);
        return static_cast<int>(std::count(std::istreambuf_iterator<char>(steps), {}, '\n'));
    }

private:
    const std::string m_file = writablePath() + "steps.txt";
};

TEST_F(WithRecords, LessonsGoOn) {
    playLessons();
}

TEST_F(WithSecondTaps, LessonsGoOn) {
    playLessons();
}

TEST_F(WithDriver, LessonsGoOn) {
    put("faking_mode.txt", "expTrial");
    playLessons();
}

TEST_F(WithKills, LessonsGoOn) {
    for (int kills = -1; countKills() > kills;) {
        kills = countKills();
        inEarlierRun([this] { playLessons(); });
    }
    EXPECT_GT(countKills(), 5);
}

}  // namespace
}  // namespace Orvanta
