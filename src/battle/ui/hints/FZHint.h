#pragma once

namespace engine {
class Label;
}

namespace Orvanta {

// The badge of a buff or debuff, which counts its seconds down.
class FZHint : public Node {
public:
    // The numbers are data.
    enum IconType { signIcon = 0, itemIcon = 1 };

    // With negative seconds it lasts.
    static FZHint* createByParam(bool isBuff, const std::string& text, float seconds, int iconType);
    bool initByParam(bool isBuff, const std::string& text, float seconds, int iconType);

    void update(float dt) override;

private:
    Label* m_countLabel = nullptr;
    float m_remainTime = -1;
    bool m_isCounting = false;
};

}  // namespace Orvanta
