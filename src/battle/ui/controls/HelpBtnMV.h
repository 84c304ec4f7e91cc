#pragma once

namespace engine {
class ImageView;
class Label;
class Widget;
}  // namespace engine

namespace Orvanta {

class ControlsLayout;
class EntityObject;
struct AidEntInfo;

// The button of one aid: calls it into the battle, counts its cool-down, and fades it when it has struck.
class HelpBtnMV {
public:
    // The layout's buttons count from 1.
    HelpBtnMV(const ControlsLayout& layout, int number);
    ~HelpBtnMV();

    // An aid of the tables, or one that the player owns; -1 is none.
    void setAidId(const std::string& aidId);
    void setAidInst(int instanceId);
    bool holdsAid() const { return !m_aidId.empty() || m_aidInst >= 0; }
    // Null without an aid, or for an unknown one.
    const AidEntInfo* getAidInfo() const;

    // Answers whether the aid has come.
    bool playAssistSkill();
    bool isAssistInField() const { return m_assistEnt; }
    void updateAssitEnt();
    void updateUI(float dt);

    void setOffered(bool isOffered);
    void moveTo(float x);
    Widget& button() const { return *m_button; }
    Node& headImage() const;

private:
    void refreshBtn();
    int coolDownSeconds() const;
    // From 0 to 255.
    void shade(int brightness);

    Widget* m_button;
    ImageView* m_headImage;
    Label* m_titleLabel;
    Label* m_countdownLabel;

    std::string m_aidId;
    int m_aidInst = -1;
    RefPtr<EntityObject> m_assistEnt;
    bool m_isCounting = false;
    float m_elapsed = 0;
    float m_cdSeconds = 0;
};

}  // namespace Orvanta
