#include "battle/ui/hints/FZHint.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {
namespace {

// In bytes: longer texts would reach the icon from the middle.
constexpr std::size_t kLongestCentredText = 8;

void addDescription(Node& background, const std::string& text) {
    const Size size = background.getContentSize();
    const bool isCentred = text.size() <= kLongestCentredText;
    OrvantaRichLabel* label = createOutlinedRichLabel(text, 28, 0);
    label->setAnchorPoint({isCentred ? 0.5f : 0, 0.5f});
    label->setPosition(size.width * (isCentred ? 0.5f : 0.2f), size.height / 2);
    // English is wider than the badge was made for.
    label->setScale(std::min(1.0f, size.width * 0.78f / std::max(label->getContentSize().width, 1.0f)));
    background.addChild(label);
}

}  // namespace

FZHint* FZHint::createByParam(bool isBuff, const std::string& text, float seconds, int iconType) {
    FZHint* hint = autoreleased(new FZHint);
    hint->initByParam(isBuff, text, seconds, iconType);
    return hint;
}

bool FZHint::initByParam(bool isBuff, const std::string& text, float seconds, int iconType) {
    Sprite* background = createSprite(isBuff ? "UI/FightUI/fzBuffBg.png" : "UI/FightUI/fzDebuffBg.png");
    addChild(background);
    const Size size = background->getContentSize();

    Sprite* icon =
        createSprite(iconType == itemIcon ? "UI/FightUI/Iconbuff1.png" : "UI/FightUI/Iconbuff2.png");
    icon->setPosition(size.width * 0.1f, size.height / 2);
    background->addChild(icon);

    m_isCounting = seconds >= 0;
    if (m_isCounting) m_remainTime = seconds;
    m_countLabel = createOutlinedLabel(
        m_isCounting ? localized("%dsec", static_cast<int>(seconds) + 1) : localized("INF"), 15, 3);
    m_countLabel->setAdditionalKerning(2);
    m_countLabel->setAnchorPoint({0.5f, 0});
    m_countLabel->setPositionX(icon->getContentSize().width / 2);
    icon->addChild(m_countLabel);

    addDescription(*background, localized(text));
    setContentSize(size * 1.1f);
    setAllGlobalZOrder(kBattleUiZOrder);
    return true;
}

void FZHint::update(float dt) {
    if (!m_isCounting) return;
    m_remainTime -= dt;
    m_isCounting = m_remainTime >= 1;
    m_countLabel->setString(m_isCounting ? localized("%dsec", static_cast<int>(m_remainTime)) : "");
}

}  // namespace Orvanta
