/*
 * Loads a layout and ties its parts together by events. A tap on the button starts the hero's
 * attack, a frame event inside the animation lowers the bar, and the end of a movement brings back
 * the stand. The check box starts and stops the music, whose id is kept so that it can be stopped.
 */
#include "app/DemoScene.h"

#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/audio/AudioEngine.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/LoadingBar.h"

namespace Orvanta {
namespace {

constexpr float kStrike = 15;  // percent of the bar

void playEffect(const char* name) {
    AudioEngine::instance().play(std::string("wav_sound/uiEffect/") + name + ".ogg", false, 1);
}

}  // namespace

bool DemoScene::init() {
    Node* layout = layout_loader::load("UI/Demo/scene.csb");
    if (!layout) return false;
    addChild(layout);
    bindWindow(layout->getChildByName("window"));
    bindHero(dynamic_cast<Armature*>(layout->getChildByName("hero")));
    playMusic(true);
    return true;
}

void DemoScene::bindWindow(Node* window) {
    m_bar = dynamic_cast<LoadingBar*>(window->getChildByName("bar"));
    dynamic_cast<Button*>(window->getChildByName("ok"))->addClickEventListener([this](Ref*) {
        // m_hero is read at the tap, so it doesn't matter that bindHero runs after bindWindow.
        playEffect("click");
        m_hero->getAnimation()->play("attack");
    });
    dynamic_cast<CheckBox*>(window->getChildByName("sound"))
        ->addEventListener(
            [this](Ref*, CheckBox::EventType type) { playMusic(type == CheckBox::EventType::selected); });
}

void DemoScene::bindHero(Armature* hero) {
    m_hero = hero;
    hero->getAnimation()->setFrameHandler([this](Armature*, const std::string&) {
        playEffect("windowHide");
        // From 100 six strikes lead to 10; the seventh finds no more than 15 left and fills the
        // bar again.
        m_bar->setPercent(m_bar->getPercent() > kStrike ? m_bar->getPercent() - kStrike : 100);
    });
    hero->getAnimation()->setMovementHandler(
        [](Armature* armature, MovementEventType type, const std::string&) {
            if (type == MovementEventType::complete) armature->getAnimation()->play("stand");
        });
}

void DemoScene::playMusic(bool on) {
    // The old track ends first, so two never play at once.
    AudioEngine::instance().stop(m_music);
    m_music = on ? AudioEngine::instance().play("wav_sound/background/town.mp3", true, 0.6f) : -1;
}

}  // namespace Orvanta
