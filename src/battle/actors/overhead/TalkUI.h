#pragma once

namespace engine {
class Armature;
class ImageView;
}  // namespace engine

namespace Orvanta {

// A bubble of speech or thought that shows a picture or a little animation. Null without its layout.
class TalkUI : public Node {
public:
    static TalkUI* createTalkUI(const std::string& image);
    static TalkUI* createThinkUI(const std::string& image);
    static TalkUI* createThinkAnimUI(const std::string& animName);
    using Node::init;
    bool init(const std::string& layoutFile);

    void setIcon(const std::string& image);
    // The bubble swells anew, then the animation plays in it.
    void playAnim(const std::string& animName);
    // The picture stays readable.
    void setFlipped(bool isFlipped);
    void setOffset(const Vec2& offset) { m_rootNode->setPosition(offset); }

private:
    void showAnim();

    Node* m_rootNode = nullptr;
    ImageView* m_icon = nullptr;
    Armature* m_bgArmature = nullptr;
    Armature* m_innerArmature = nullptr;
    std::string m_animName;
};

}  // namespace Orvanta
