#pragma once

#include <functional>

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"
#include "record/types/MailData.h"

namespace engine {
class Armature;
class Sprite;
}  // namespace engine

namespace Orvanta {

class ItemBoxWithText;

// One mail in the list.
class MailNode : public Widget, public OVUIProtocol {
public:
    static MailNode* create() { return createObject<MailNode>(); }
    static MailNode* createByData(const MailData& mail);
    void initAfterCSBLoaded() override;
    void initByData(const MailData& mail);

    const MailData& getMailData() const { return m_mailData; }
    bool hasRead() const { return m_hasRead; }
    void afterHasRead();
    void afterHasGetReward();
    void setChecked(bool isChecked);
    Sprite* getBg() const { return m_background; }
    Rect getBgBoundingBox() const;
    bool isTouchIn(const Vec2& world) const {
        return getBgBoundingBox().containsPoint(convertToNodeSpace(world));
    }

    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;

    std::function<void(MailNode&)> m_clickCallback;

private:
    MailData m_mailData;
    bool m_isChecked = false;
    bool m_isMoved = false;
    bool m_hasRead = false;
    Sprite* m_background = nullptr;
    ItemBoxWithText* m_icon = nullptr;
    Armature* m_checkedArm = nullptr;
    Sprite* m_attachmentMark = nullptr;
};

}  // namespace Orvanta
