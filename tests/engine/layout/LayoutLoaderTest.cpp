#include "engine/layout/LayoutLoader.h"

#include <thread>

#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/layout/LayoutOptions.h"
#include "engine/layout/LayoutReaderRegistry.h"
#include "engine/layout/NodeReader.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TextWidget.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

class Panel : public Node {
public:
    bool init() override {
        childrenInInit = getChildrenCount();
        return true;
    }
    std::size_t childrenInInit = 99;
};

class PanelReader : public NodeReader {
public:
    Node* createNode(const LayoutOptions& options) override {
        Node* node = options.getCustom() == "none" ? nullptr : createObject<Panel>();
        if (node) applyProperties(node, options);
        return node;
    }
};

class LayoutLoaderTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        layout_loader::clearCache();
        LayoutReaderRegistry::instance().add("PanelReader", [] {
            static PanelReader reader;
            return &reader;
        });
    }

    static void write(const std::string& file, const std::string& root) {
        FileUtils::instance().writeFile(file, "<layout>" + root + "</layout>");
    }

    static Node* load(const std::string& root) {
        write("test.csb", root);
        layout_loader::clearCache();
        return layout_loader::load("test.csb");
    }
};

TEST_F(LayoutLoaderTest, ElementsBecomeNodesWithTheirProperties) {
    Node* root = load(R"(
        <node name="Node" size="1136,640">
          <button name="ok" pos="10,20" scale="2,3" skew="30,30" anchor="0,1" z="5" size="80,40" opacity="128"
                  color="1,2,3" visible="0" touch="0" tag="7"/>
          <text name="title" text="abc" fontSize="30" color="255,255,0"/>
          <list name="list" size="100,100" margin="5" dir="h"><panel size="40,40"/><panel size="40,40"/></list>
        </node>)");
    ASSERT_TRUE(root);
    EXPECT_EQ(root->getName(), "Node");
    EXPECT_TRUE(root->isCascadeOpacityEnabled());
    auto* ok = root->getChild<Button>("ok");
    ASSERT_TRUE(ok);
    EXPECT_EQ(ok->getStoredPosition(), Vec2(10, 20));
    EXPECT_EQ(Vec2(ok->getScaleX(), ok->getScaleY()), Vec2(2, 3));
    EXPECT_EQ(ok->getRotation(), 30);
    EXPECT_EQ(ok->getAnchorPoint(), Vec2(0, 1));
    EXPECT_EQ(ok->getContentSize(), Size(80, 40));
    EXPECT_EQ(ok->getColor(), Color3B(1, 2, 3));
    EXPECT_EQ(ok->getOpacity(), 128);
    EXPECT_EQ(ok->getTag(), 7);
    EXPECT_FALSE(ok->isVisible());
    EXPECT_FALSE(ok->isTouchEnabled());
    EXPECT_EQ(root->getChildren().back(), ok);
    auto* title = root->getChild<TextWidget>("title");
    EXPECT_EQ(title->getString(), "abc");
    EXPECT_EQ(title->getColor(), Color3B(255, 255, 255));
    EXPECT_EQ(root->getChild<ListView>("list")->getInnerContainerSize(), Size(85, 100));
}

TEST_F(LayoutLoaderTest, LowTagsKeepTheDistanceToTheWindowsEdges) {
    const Size window(1400, 800);
    struct Case {
        int tag;
        Vec2 place;
    };
    for (const Case& c : std::vector<Case>{{-22, {1300, 760}},
                                           {-33, {1400 * 1036 / 1136.f, 750}},
                                           {-9, {1036, 600}},
                                           {5, {1036, 600}},
                                           {-123, {1036, 750}},
                                           {-32, {1400 * 1036 / 1136.f, 760}}})
        EXPECT_TRUE(placeByTag(c.tag, {1036, 600}, window).near(c.place, 0.01f)) << c.tag;

    director().setWinSize(window);
    Node* root = load(R"(<node tag="-22" pos="1036,600"/>)");
    EXPECT_EQ(root->getStoredPosition(), Vec2(1300, 760));
    EXPECT_EQ(root->getTag(), -22);
}

TEST_F(LayoutLoaderTest, OwnClassesGetTheirChildrenAfterInit) {
    write(
        "own.csb",
        R"(<node class="Panel" name="p"><node name="a"/><node class="Panel" custom="none"><node/></node></node>)");
    std::vector<std::string> finished;
    Node* root = layout_loader::load("own.csb", [&](Node* node) {
        finished.push_back(node->getName() + std::to_string(node->getChildrenCount()));
    });
    ASSERT_TRUE(dynamic_cast<Panel*>(root));
    EXPECT_EQ(static_cast<Panel*>(root)->childrenInInit, 0u);
    EXPECT_EQ(finished, (std::vector<std::string>{"a0", "p1"}));
    EXPECT_EQ(load(R"(<node class="Panel" custom="none"/>)"), nullptr);
    EXPECT_TRUE(dynamic_cast<Button*>(load(R"(<button class="Unknown"/>)")));
}

TEST_F(LayoutLoaderTest, EmbeddedRootsStandUnderTheElementsName) {
    write("box.csb", R"(<node name="root" pos="1,2" opacity="100"><node name="icon"/></node>)");
    Node* root = load(R"(<node><file name="box" src="box.csb" pos="30,40"/></node>)");
    Node* box = root->getChildByName("box");
    ASSERT_TRUE(box);
    EXPECT_EQ(box->getStoredPosition(), Vec2(30, 40));
    EXPECT_EQ(box->getOpacity(), 100);
    EXPECT_TRUE(box->getChildByName("icon"));
}

TEST_F(LayoutLoaderTest, AnEmbeddingElementGivesItsFileACaptionAndFurtherChildren) {
    write("piece.csb", R"(<node><node name="label" class="Panel" custom="{}"/></node>)");
    write("outer.csb", R"(<file src="piece.csb"><node name="extra"/></file>)");
    Node* root = load(R"(<node><file name="a" src="outer.csb" custom="some"><node name="own"/></file>
                               <file name="b" src="outer.csb" custom="none"/></node>)");
    for (const char* name : {"label", "extra", "own"})
        EXPECT_NE(root->getChildByName("a")->getChildByName(name), nullptr) << name;
    // The reader makes no node for this caption.
    EXPECT_EQ(root->getChildByName("b")->getChildByName("label"), nullptr);
}

TEST_F(LayoutLoaderTest, UnusableFilesGiveNothing) {
    write("self.csb", R"(<node name="top"><file src="self.csb"/></node>)");
    Node* self = layout_loader::load("self.csb");
    ASSERT_TRUE(self);
    EXPECT_EQ(self->getChildrenCount(), 0u);
    FileUtils::instance().writeFile("armature.csb", "<armatures/>");
    FileUtils::instance().writeFile("broken.csb", "<layout><node></layout>");
    for (const char* file : {"armature.csb", "broken.csb", "missing.csb"})
        EXPECT_EQ(layout_loader::load(file), nullptr) << file;
    write("missing.csb", "<node/>");
    EXPECT_TRUE(layout_loader::load("missing.csb"));
}

TEST_F(LayoutLoaderTest, AScanNamesWhatTheFilesNeed) {
    write("inner.csb", R"(<node><armature file="a/Hero.csb"/><file src="outer.csb"/></node>)");
    write("outer.csb", R"(<node><sprite pic="a.png"/><image pic="b.png"/><image pic="f.png" sheet="s.plist"/>
                          <image/><button pic="no.png"/><file src="inner.csb"/><file src="missing.csb"/></node>)");
    LayoutFilesInfo info;
    std::thread([&] {
        layout_loader::scan("outer.csb", info);
        layout_loader::scan("outer.png", info);
    }).join();
    EXPECT_EQ(info.pictures, (std::set<std::string>{"a.png", "b.png"}));
    EXPECT_EQ(info.sheets, (std::set<std::string>{"s.plist"}));
    EXPECT_EQ(info.armatures, (std::set<std::string>{"a/Hero.csb"}));
    EXPECT_TRUE(info.unused.empty());
}

TEST_F(LayoutLoaderTest, TheCheckNamesFileAndLineOfEachFault) {
    write("faults.csb", R"(<node name="top">
        <buton name="a"/>
        <button pick="b.png" pic="missing.png"/>
        <node name="a" class="Unknown" pos="1,2"/>
        <node scale="2" color="1,2,3,4"/></node>)");
    EXPECT_EQ(layout_loader::check("faults.csb"),
              (std::vector<std::string>{
                  "faults.csb:2: unknown element buton", "faults.csb:3: missing file missing.png",
                  "faults.csb:3: button has no attribute pick", "faults.csb:4: unknown class Unknown",
                  "faults.csb:4: a second a", "faults.csb:5: scale needs 2 numbers, not 2"}));
    EXPECT_EQ(layout_loader::check("missing.csb"),
              (std::vector<std::string>{"missing.csb: missing or empty"}));
}

}  // namespace
