#pragma once

#include <string>

namespace engine {
class ImageView;
}

namespace Orvanta {

// The panel shown while something is held. It grows downwards with what is put into it.
class LongPressInfoNode : public Node {
public:
    static LongPressInfoNode* create() { return createObject<LongPressInfoNode>(); }
    bool init() override;

    // Below the former content. The separator is a picture at its top; empty: none.
    void addContentNode(Node* node, float height, const std::string& separatorFile);
    void setInfoBgScale(float scaleX, float scaleY);

private:
    ImageView* m_infoBg = nullptr;
    float m_contentHeight = 40;
    Size m_bgSize;
};

}  // namespace Orvanta
