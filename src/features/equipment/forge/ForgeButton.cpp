#include "features/equipment/forge/ForgeButton.h"

#include "core/layout/Places.h"
#include "core/widgets/CoinIcon.h"
#include "core/widgets/PriceTag.h"
#include "engine/ui/Button.h"
#include "player/money/Payment.h"

namespace Orvanta {
namespace {

constexpr char kDullPicture[] = "UI/Common/UI_Button.png";
constexpr char kReadyPicture[] = "CoverUI/UI_Button2.png";

}  // namespace

void ForgeButton::bind(Node* layout) {
    constexpr char kPlace[] = "rightBookNode/forgeBtnNode";
    bindChildren(layout,
                 {Orvanta::bind(kPlace, m_node), Orvanta::bind(kPlace + std::string("/btn"), m_button),
                  bindIn(kPlace, m_caption, {.fontSize = 36, .outline = 3, .fitWidth = 150})});
    m_cost = priceIn(layout, kPlace, getCoinIconPath(CoinType::Copper), 22);
    m_cost->addGround();
}

void ForgeButton::showDull(const std::string& caption) const {
    show(kDullPicture, caption, "labelNode3");
}

void ForgeButton::showFree(const std::string& caption) const {
    show(kReadyPicture, caption, "labelNode3");
}

void ForgeButton::showCost(const std::string& caption, int copper) const {
    show(kReadyPicture, caption, "labelNode1");
    m_cost->setVisible(true);
    m_cost->setPosition(ChildBinder(m_node).g<Node*>("labelNode2")->getPosition());
    m_cost->setPrice(std::to_string(copper));
    changeCoinLabelColor(m_cost->getLabel(), copper, CoinType::Copper);
}

void ForgeButton::show(const std::string& picture, const std::string& caption,
                       const std::string& place) const {
    m_button->loadTextureNormal(picture);
    m_caption->setString(caption);
    m_caption->setPosition(ChildBinder(m_node).g<Node*>(place)->getPosition());
    m_cost->setVisible(false);
}

}  // namespace Orvanta
