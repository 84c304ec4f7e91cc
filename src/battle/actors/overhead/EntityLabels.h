#pragma once

#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

class ButtonWithLabel;
class EntityObject;
class OrvantaRichLabel;

// What is written around a fighter: its title, its button, banners, and the names of what it picks up. All of
// it hangs on three nodes that follow the body and are never mirrored.
class EntityLabels {
public:
    explicit EntityLabels(EntityObject& entity) : m_entity(entity) {}

    void build();
    Node* getHeadTopNode() const { return m_headTopNode; }
    Node* getFootNode() const { return m_footNode; }
    Node* getNoChangeDirInfoNode() const { return m_noChangeDirInfoNode; }

    // An empty text hides it.
    void setTitle(const std::string& textKey, const Color3B& color);
    bool isTitleShown() const;

    void setViewBtnCallback(const std::function<void()>& callback) { m_viewBtnCallback = callback; }
    // For a few seconds.
    void showViewBtn();
    void hideViewBtn();
    bool isViewBtnShown() const;

    // They rise one after the other, the newest first.
    void queueDropText(const std::string& textKey, const Color3B& color);
    // One at a time.
    void showBanner(SpecialDamageType type);

    void update();

private:
    OrvantaRichLabel* addLabel(const std::string& textKey, float size, const Color3B& color, int outline,
                               float kerning);
    void createViewBtn();
    void _updateNoChangeDirInfoNode();
    void _updateDropDescLabelVec();

    EntityObject& m_entity;
    RefPtr<Node> m_headTopNode;
    RefPtr<Node> m_footNode;
    RefPtr<Node> m_noChangeDirInfoNode;
    OrvantaRichLabel* m_roleTitleNode = nullptr;
    ButtonWithLabel* m_viewBtn = nullptr;
    std::function<void()> m_viewBtnCallback;
    std::vector<RefPtr<Node>> m_dropDescLabels;
    bool m_isDropDescLabelsIdle = true;
};

}  // namespace Orvanta
