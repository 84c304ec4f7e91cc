#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class Label;
class ListView;
}  // namespace engine

namespace Orvanta {

class RoomItemNode;

// The rooms in which characters study.
class StudyRoomMainUI : public ModuleUI, public GuideHelper {
public:
    static StudyRoomMainUI* create() { return createObject<StudyRoomMainUI>(); }
    bool init() override;
    void registerNeedToGuideNode() override;

private:
    void _initListView(ListView& list);
    void _refreshLeftStudyTimesInfo();
    void close();
    void showRules();

    Node* m_closeButton = nullptr;
    Label* m_leftTimesLabel = nullptr;
    // Null for a player without rooms.
    RoomItemNode* m_firstRoom = nullptr;
};

}  // namespace Orvanta
