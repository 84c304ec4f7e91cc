#pragma once

namespace Orvanta {

class ButtonWithLabel;
class CharacterData;
class CharacterListNode;
class GuideHelper;

// The panel that slides in beside the board, with the pieces that can be put on a slot.
class PolicySideList {
public:
    struct Handlers {
        std::function<void(int pieceId)> choose;
        std::function<void()> remove;
        std::function<void()> close;
        std::function<void()> openCollection;
    };

    PolicySideList(Node& panel, Handlers handlers);

    // `pieceId` lies on the slot now.
    void show(int pieceId, const CharacterData& character);
    void slideOut();
    void hideAtOnce();

    // The piece that has come onto the slot; -1 for none.
    void markChosen(int pieceId);
    void markOffBoard(int pieceId);
    void registerEntries(GuideHelper& guide) const;
    Node* getCloseButton() const;

private:
    void fill(int pieceId, const CharacterData& character);
    // False when it was hidden.
    bool leave();

    Node& m_panel;
    Handlers m_handlers;
    CharacterListNode* m_list = nullptr;
    ButtonWithLabel* m_closeButton = nullptr;
    bool m_isShown = false;
};

}  // namespace Orvanta
