#pragma once

#include <functional>
#include <memory>

#include "battle/world/guide/GuideHelper.h"
#include "core/layout/ChildBinder.h"
#include "record/types/StudyRoomData.h"

namespace Orvanta {

class RoomDisplay;
class StageRoleChooseListView;

// One study room: what a tap on it does, from unlocking it to collecting a study.
class RoomItemNode : public Node, public GuideHelper {
public:
    // After a study has just begun, the seat lights up first.
    enum class Change { other, started };

    static RoomItemNode* create(const StudyRoomData& room) { return createObject<RoomItemNode>(room); }
    RoomItemNode();
    ~RoomItemNode() override;
    using Node::init;
    bool init(const StudyRoomData& room);
    void refreshInfoByData(const StudyRoomData& room, Change change);
    void registerNeedToGuideNode() override;

    // A study has begun. Not called once the room has left the screen.
    std::function<void()> m_changeCallback;

private:
    ChildBinding onCalmTap(const std::string& name, void (RoomItemNode::*action)());
    void _setNewData(Change change);
    void offerUnlock();
    void _showUnlockEff();
    void offerUpgrade();
    void showSimpleInfo();
    void _showRoleList();
    void offerRecruit(const std::string& characterId);
    void _chooseRoleStartStudy(int charInstanceId);
    void collect();
    void offerQuickDone();
    void askResult(int goldPrice = 0);
    void showResult(int count);

    Node* m_layout = nullptr;
    std::unique_ptr<RoomDisplay> m_display;
    StudyRoomData m_room;
    int m_chosenCharId = -1;
    // The last one that was opened.
    RefPtr<StageRoleChooseListView> m_roleList;
    // An effect plays, and the room still shows what it was before.
    bool m_isChanging = false;
};

}  // namespace Orvanta
