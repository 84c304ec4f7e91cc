#pragma once

#include <string>

namespace Orvanta {

class GameFrame;
class NoticeBoard;

// What a battle announces: words, notices, rounds, alerts and animations over the whole screen.
class BattleBoards {
public:
    explicit BattleBoards(GameFrame& frame);

    NoticeBoard& noticeBoard() const { return *m_noticeBoard; }
    void showCenterWords(const std::string& text, int fontSize, float duration);
    void showRoundTips(int round, int total);
    void removeRoundTips();
    void showAlertBoard(const std::string& title, const std::string& icon, int rarity, float duration);
    void hideAlertBoard();
    void showScreenAni(const std::string& name, const std::string& movement, const Vec2& offset);

private:
    void playRoundBanner(int round, int total);

    GameFrame& m_frame;
    NoticeBoard* m_noticeBoard;
    RefPtr<Node> m_roundTipsNode;
};

}  // namespace Orvanta
