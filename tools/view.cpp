// Shows a layout, armature, particle, sheet, font, map or picture file of the package in a window. Without a
// display, or with --headless, writes what it shows as a picture into the current folder.
#include <tinyxml.h>

#include <cstdio>
#include <filesystem>
#include <map>
#include <sstream>

#include "core/game.h"

#include "app/start/registReaders.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/WeatherConfigManager.h"
#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/base/Missing.h"
#include "engine/base/Unicode.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/platform/Application.h"
#include "engine/render/ScreenCapture.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/LayoutPanel.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

constexpr float kSettleTime = 0.5f;  // before the picture is taken: particles fly, armatures move

Vec2 windowCenter() {
    const Size size = Director::instance().getWinSize();
    return {size.width / 2, size.height / 2};
}

// Centred, and shrunk into the window when larger.
Node* fitted(Node* node) {
    // A failed create() is passed on as null, which onLaunch() reports.
    if (!node) return nullptr;
    const Size window = Director::instance().getWinSize(), size = node->getContentSize();
    // In a 960x640 window a picture of 1920x640 gets the smallest of 1, 0.5 and 1, so it is halved
    // and keeps its proportions. The 1 keeps small pictures from being enlarged.
    node->setScale(std::min({1.f, window.width / size.width, window.height / size.height}));
    node->setPosition(windowCenter());
    return node;
}

Node* showPicture(const std::string& file) {
    return fitted(Sprite::create(file));
}

Node* showFont(const std::string& file) {
    Node* lines = Node::create();
    // Starts at the top of the window and counts down, as y grows upwards. Each line hangs from
    // its upper left corner, 20 below the one before.
    float y = Director::instance().getWinSize().height;
    for (const float size : {16.f, 24.f, 36.f, 60.f, 90.f}) {
        Label* line = Label::createWithTTF("Hamburgefonts 0123456789 中文字体 +-%!?", file, size);
        if (!line) return nullptr;
        line->setAnchorPoint({0, 1});
        line->setPosition(20, y -= 20);
        y -= line->getContentSize().height;
        lines->addChild(line);
    }
    return lines;
}

// All its letters, as the font file lists them: one a line that begins with its code.
Node* showBitmapFont(const std::string& file) {
    std::istringstream lines(FileUtils::instance().readFile(file));
    std::u32string letters;
    // Lines that begin with a word, such as "picture" or "line", give 0 and are skipped. "65 8 0
    // 23 40 0 0 23" gives the letter A.
    for (std::string line; std::getline(lines, line);)
        if (const int code = std::atoi(line.c_str())) letters += static_cast<char32_t>(code);
    std::string text;
    if (letters.empty() || !utf32ToUtf8(letters, text)) return nullptr;
    return fitted(Label::createWithBMFont(file, text));
}

// The whole picture of the sheet.
Node* showSheet(const std::string& file, const ValueMap& frames) {
    // The sheet has to be in the cache before one of its frames can be asked for. Which frame it
    // is doesn't matter: it only leads to the texture they share.
    SpriteFrameCache::instance().addSheet(file);
    const SpriteFrame* any =
        frames.empty() ? nullptr : SpriteFrameCache::instance().getFrame(frames.begin()->first);
    return any ? fitted(Sprite::createWithTexture(any->getTexture())) : nullptr;
}

Node* showListOrParticles(const std::string& file) {
    const ValueMap list = FileUtils::instance().readValueMap(file);
    // Sheets and particles have the same ending. The key "frames", which saveSheet() of
    // make-package writes too, marks a sheet; a list without it is taken for particles.
    if (const auto frames = list.find("frames"); frames != list.end())
        return showSheet(file, frames->second.asMap());
    Node* particles = ParticleSystem::create(file);
    particles->setPosition(windowCenter());
    return particles;
}

// All armatures of the file side by side, each playing its movements in turn.
Node* showArmatures(const std::string& file, const TiXmlElement& top) {
    // Loads the file's armatures, so that they can be created by name below. The parsed XML only
    // tells which names there are, and those that can't be created are left out.
    ArmatureDataManager::instance().addFile(file);
    std::vector<Armature*> armatures;
    for (auto* element = top.FirstChildElement("armature"); element;
         element = element->NextSiblingElement("armature"))
        if (const char* name = element->Attribute("name"))
            if (Armature* armature = Armature::create(name)) armatures.push_back(armature);
    if (armatures.empty()) return nullptr;

    Node* row = Node::create();
    // Each armature stands in the middle of an equal strip: three in a window 960 wide stand at
    // 160, 480 and 800.
    const float step = Director::instance().getWinSize().width / static_cast<float>(armatures.size());
    float x = step / 2;
    for (Armature* armature : armatures) {
        armature->setPosition(x, windowCenter().y);
        x += step;
        ArmatureAnimation* animation = armature->getAnimation();
        // Movement 0 is started below, so the handler goes on with 1; with three movements it then
        // plays 2, 0, 1 and so on. The counter lives in the handler, so each armature keeps its
        // own.
        animation->setMovementHandler(
            [next = 1](Armature* shown, MovementEventType, const std::string&) mutable {
                shown->getAnimation()->playWithIndex(next++ % shown->getAnimation()->getMovementCount());
            });
        animation->playWithIndex(0);
        row->addChild(armature);
    }
    return row;
}

// As windows do after loading; here buttons bear their names.
void finishWidget(Node* node) {
    // Nodes of other types pass through untouched, and the flag keeps a widget that is already
    // initialised from going through it twice.
    auto* widget = dynamic_cast<Orvanta::OVUIProtocol*>(node);
    if (widget && !widget->m_isCsbInited) widget->initAfterCSBLoaded();
    if (auto* button = dynamic_cast<Orvanta::ButtonWithLabel*>(node))
        button->setBtnLabelString(node->getName());
}

Node* showLayoutOrArmatures(const std::string& file) {
    TiXmlDocument document;
    document.Parse(FileUtils::instance().readFile(file).c_str());
    const TiXmlElement* top = document.RootElement();
    // Armature files and layouts can share an ending, so the root element decides. Whatever has no
    // root called "armatures" goes to the layout loader.
    if (top && top->ValueStr() == "armatures") return showArmatures(file, *top);
    Node* layout = layout_loader::load(file, finishWidget);
    // Popups and single widgets are drawn around their place.
    if (layout && layout->getContentSize().width < Director::instance().getWinSize().width)
        layout->setPosition(windowCenter());
    return layout;
}

// One screen of a map, with the camera at this share of its way.
Node* showMapScreen(const std::string& file, float share) {
    const Size window = Director::instance().getWinSize();
    const RefPtr<Orvanta::GameWorld> world = Orvanta::GameWorld::createByFile(file, "");
    // The distance runs from 0 to the window's width less the map's length, which is negative for
    // a map wider than the window. With a window of 960 and a map of 2400, a share of 1/3 moves by
    // -480 and a share of 1 by -1440, where the far end is in view.
    world->moveCameraWithDis(share * (window.width - static_cast<float>(world->getWorldLengtha())), 0);
    LayoutPanel* screen = LayoutPanel::create();
    screen->setContentSize(window);
    // The map reaches beyond its screen and would otherwise be drawn over the neighbouring ones.
    screen->setClippingEnabled(true);
    screen->addChild(world->getRender());
    // The function holds its own reference to the world, which keeps it alive after the local one
    // is gone, for as long as the screen goes on updating it.
    screen->schedule([world](float dt) { world->update(dt); }, 0, "world");
    return screen;
}

// Four screens, from one end of the map to the other.
Node* showMap(const std::string& file) {
    Orvanta::WeatherConfigManager::getInstance()->loadWeatherConfig();
    Node* screens = Node::create();
    for (int i = 0; i < 4; ++i) {
        // Shares of 0, 1/3, 2/3 and 1. At half size each screen fills a quarter of the window: the
        // first two above, the last two below, from left to right.
        Node* screen = showMapScreen(file, static_cast<float>(i) / 3);
        screen->setScale(0.5f);
        screen->setPosition(i % 2 ? windowCenter().x : 0, i < 2 ? windowCenter().y : 0);
        screens->addChild(screen);
    }
    return screens;
}

Node* show(const std::string& file) {
    static const std::map<std::string, Node* (*)(const std::string&)> kinds{
        {".png", showPicture},
        {".jpg", showPicture},
        {".ttf", showFont},
        {".ttc", showFont},
        {".fnt", showBitmapFont},
        {".xml", showMap},
        {".plist", showListOrParticles},
        {".csb", showLayoutOrArmatures},
        {".ExportJson", showLayoutOrArmatures},
    };
    // Endings are compared letter by letter, so ".PNG" is unknown. An unknown ending gives null,
    // the same as a file that can't be shown.
    const auto kind = kinds.find(fs::path(file).extension());
    return kind == kinds.end() ? nullptr : kind->second(file);
}

// Shows one file in a scene of its own. With a window it stays open; otherwise it waits for things
// to settle, writes a picture and ends the program.
class Viewer : public Application {
public:
    // Both paths are made absolute at once, from the folder the tool was started in, so they hold
    // even if the current folder changes later. The picture drops the file's folders:
    // "maps/one.xml" becomes "one.xml.view.png" right there.
    explicit Viewer(const std::string& file)
        : m_file(fs::absolute(file)),
          m_picture(fs::absolute(fs::path(file).filename().string() + ".view.png")) {}

    bool onLaunch() override {
        Director& director = Director::instance();
        // The view comes before show(), whose functions ask the Director for the window's size.
        director.setView(View::create(wantedViewKind(), m_file, contextAttributes()));
        Orvanta::registReaders();
        Orvanta::LocaleManager::getInstance()->load();
        Label::setSystemFontFile("fonts/wqy-microhei.ttc");
        Node* shown = show(m_file);
        if (!shown) {
            std::fprintf(stderr, "%s: nothing to show\n", m_file.c_str());
            return false;
        }
        Scene* scene = Scene::create();
        ColorLayer* backdrop = ColorLayer::create({70, 80, 95});
        backdrop->setGlobalZOrder(-3000);  // behind a map's own
        scene->addChild(backdrop);
        scene->addChild(shown);
        director.replaceScene(scene);
        if (director.getView()->kind() != View::Kind::window)
            scene->scheduleOnce([this](float) { writePicture(); }, kSettleTime, "writePicture");
        return true;
    }

private:
    void writePicture() {
        // The program is ended from the callback and not after this call, so that the result is
        // known by then.
        captureScreen(m_picture, [this](bool ok, const std::string& path) {
            if (ok) {
                std::printf("%s\n", path.c_str());
                return Director::instance().end();
            }
            std::fprintf(stderr, "Nothing can be written to %s.\n", m_picture.c_str());
            // Stops at once with a failing status and runs no destructors. The message still gets
            // out, since stderr isn't buffered.
            std::_Exit(1);
        });
    }

    std::string m_file;
    std::string m_picture;
};

}  // namespace

int main(int argc, char** argv) {
    RunOptions options;
    options.name = "orvanta-view";
    options.logFile = "view.log";
    // Whoever draws a file wants to know what it lacks.
    setMissingListener([](const std::string& text) { std::fprintf(stderr, "%s\n", text.c_str()); });
    // The file must come first. Parsing starts at it, so it takes the place where a program's name
    // would stand and only what follows is read as options.
    if (argc < 2 || argv[1][0] == '-' || !options.parse(argc - 1, argv + 1)) {
        std::fprintf(stderr, "usage: view FILE [--headless] [--package DIR]\n");
        return 2;
    }
    // Built before the folders are opened, because its constructor resolves the file against the
    // current folder.
    auto viewer = std::make_unique<Viewer>(argv[1]);
    options.openFolders();
    runApplication(std::move(viewer), options);
}
