#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "player/money/Payment.h"

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;
struct GachaCard;

// The cards of a draw, with the choice to draw again.
class GatyaResultLayer : public ModuleUI, public GuideHelper {
public:
    static constexpr float kCardInterval = 0.2f;

    static GatyaResultLayer* create() { return createObject<GatyaResultLayer>(); }
    bool init() override;

    // The team's power is compared after this time, in place of a check that the host still waits for.
    static void checkPowerLater(Node& host, float seconds);

    // The only card, with a text below it.
    void _layoutCardNode(const GachaCard& card, const std::string& text);
    // The next of ten, in two rows.
    void _layoutCardNodeMore(const GachaCard& card);
    // Between the only card and its text.
    void showProgressText(const std::string& text);
    void setMustGetText(const std::string& text);
    // Another draw, which costs this much.
    void offerAgain(CoinType coin, int price, const std::function<void()>& draw);
    // The way to the handbook in place of that.
    void showGetFragmentBtn(bool show, bool upgrade);

    void registerNeedToGuideNode() override;

    // After the window has closed.
    std::function<void()> m_confirmCallback;

private:
    void _showCardLightByRarity(const Vec2& position, int rarity);
    void addText(const std::string& text, float belowMiddle);
    // False when it is not this window's turn.
    bool closeThen(const std::function<void()>& callback);
    void confirm();
    void drawAgain();

    ButtonWithLabel* m_confirmBtn = nullptr;
    ButtonWithLabel* m_againBtn = nullptr;
    OrvantaRichLabel* m_mustGetLabel = nullptr;
    std::function<void()> m_againCallback;
    bool m_showFragmentBtn = false;
    int m_placedCardCount = 0;
};

}  // namespace Orvanta
