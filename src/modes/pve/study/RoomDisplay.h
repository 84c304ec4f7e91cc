/*
 * Declares the visual side of one study room, apart from what its taps do. The owner hands it the
 * loaded layout and then, going by the room's record, asks for a look: the locked one, or the bed
 * with one of the study states. Three of the effects take a callback, so that the owner can hold
 * back its next step until the effect ends; playUpgrade takes none.
 */
#pragma once

#include <functional>
#include <string>

namespace engine {
class Armature;
class Label;
class Widget;
}  // namespace engine

namespace Orvanta {

class EntityObject;
class OrvantaRichLabel;
struct StudyRoomData;

enum class StudyState : int { Idle = 0, Studying = 1, Finished = 2 };

// What one study room looks like, and the clock of its study.
class RoomDisplay {
public:
    explicit RoomDisplay(Node& layout);

    StudyState getState() const { return m_state; }
    void showBed(const StudyRoomData& room);
    void _showLockedUI();
    void _showStudyUI(StudyState state, const StudyRoomData& room);

    // Each calls back at its end.
    void playUnlock(std::function<void()> ended);
    void playStart(std::function<void()> ended);
    void playResult(std::function<void()> ended);
    void playUpgrade();

private:
    Node& part(const std::string& name) const;
    void showParts(StudyState state);
    void placeTitle(float x, const Color4B& color);
    void showStudying(int finishTime);
    void showFinished();
    EntityObject* addStudent(const std::string& movement);

    // Kept as a reference, so the layout must outlive this object.
    Node& m_layout;
    Label* m_titleLabel = nullptr;
    Label* m_bedLabel = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    Widget* m_addButton = nullptr;
    Widget* m_infoButton = nullptr;
    Widget* m_collectButton = nullptr;
    Armature* m_seat = nullptr;
    Armature* m_collectSign = nullptr;
    Armature* m_lock = nullptr;
    Armature* m_upgradeEffect = nullptr;

    StudyState m_state = StudyState::Idle;
    int m_studentId = -1;
};

}  // namespace Orvanta
