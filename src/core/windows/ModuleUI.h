#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "core/audio/SoundID.h"
#include "core/layout/ChildBinder.h"
#include "core/windows/InOutParam.h"
#include "core/windows/WindowContainer.h"
#include "engine/base/RefPtr.h"
#include "engine/base/RefVector.h"
#include "engine/layout/LayoutFilesInfo.h"
#include "engine/scene/Layer.h"

namespace engine {
class Touch;
}

namespace Orvanta {

class DarkMaskLayer;
class StateEnableModuleUI;

// What layouts are drawn for; a window of this size stands in the middle of the screen.
inline constexpr Size kDesignSize{1136, 640};
// Of a usual window and all it holds; popups have higher ones.
inline constexpr float kWindowZOrder = 1000;

// Base of every window. The open windows are a stack above the scene's host layer, with one dark mask under
// the top one; they come and go with an animation.
class ModuleUI : public Layer {
public:
    // Makes the dark mask, once; the first scene calls it.
    static void create();
    static void destroy();
    // The layer above which windows open; what was open above another one is gone.
    static void setParentLayer(StateEnableModuleUI* host);

    // Opens a window; one that is open already comes to the top. The one below stays visible, or is hidden
    // first; at once, or when that has gone.
    static void addModuleUI(ModuleUI* window, bool hidePrevious = false, bool showAtOnce = true,
                            bool ownMask = true, bool lockHostTouch = true, bool storeHost = true);
    // In place of the top window.
    static void changeModuleUI(ModuleUI* window, bool showAtOnce = true);
    // Closes the top window.
    static void popWindow(bool animated = true, bool showAtOnce = true, bool reInitHost = true);

    // The combinations of those flags that the game uses.
    static void addWithoutMask(ModuleUI* window) { addModuleUI(window, false, true, false); }
    static void addAfterPrevious(ModuleUI* window) { addModuleUI(window, false, false); }
    static void addHidingPrevious(ModuleUI* window) { addModuleUI(window, true); }
    static void popWindowAtOnce() { popWindow(false, false, true); }
    // The scene is about to be left, or another window follows: the host is not set up again.
    static void popWindowAtOnceWithoutReInit() { popWindow(false, false, false); }
    static void popWindowWithoutReInit() { popWindow(true, false, false); }

    static void clearAllWindow();
    static void cleanNotUsedUI();
    // Shows a node for some seconds above everything, whatever windows are open.
    static void showStaticNoticeNode(Node* node, float seconds);

    // A window for one layout file that needs no class of its own.
    static ModuleUI* createDummy() { return createObject<ModuleUI>(); }
    bool init() override;
    // The usual window: its layout, the children it wants, and what a tap on them does.
    bool initWithLayout(const std::string& file, const std::vector<ChildBinding>& children);
    // From then on nothing below hears a touch, unless `m_letsTouchesThrough`.
    void onEnter() override;
    void reposToCenter();
    // The player sees it in front of all others. That is the last one to open, unless it came behind a popup.
    bool isOnTop() const;
    // Closes this window, wherever it lies.
    void closeWindow();
    void closeWindowAtOnce();
    // For its own buttons: nothing while it is covered or leaving.
    void closeIfOnTop() {
        if (isOnTop()) closeWindow();
    }

    void setInOutMode(InOutType type, float duration);
    // A tap beside its widgets calls back.
    void swallowAllTouchEvent(const std::function<void()>& onTap);
    void swallowAllTouchEventEx(const std::function<void(Touch*)>& onTap);
    // A tap outside `m_contentRect` closes the window, once it has fully come.
    void setIsCloseWithOutTouch(bool enable);

    // The steps of coming and going; `popWindow` and its like take them.
    void actionShow();
    void actionHide() { onActionHidea(); }
    void actionRemove() { onActionRemovea(); }
    void onFinishAdd();
    void callshowEventWithDelay(float seconds);
    void actionHideWithDelay(float seconds);
    void actionRemoveWithDelay(float seconds);
    void hideAfterAction();
    void removeAfterAction();
    void onFinishHide();
    void onFinishRemove();
    void deleteMe();

    // Loads what `preparePreload` names, then calls `afterPreloaded` and `done`. Once at a time.
    void preLoadAsync(std::function<void()> done = nullptr);
    void checkpreloaded();

    virtual void onActionShowa();
    virtual void onActionHidea();
    virtual void onActionRemovea();
    virtual Action* _getShowAction();
    virtual Action* _getHideAction();
    // The window's own controls: off while another window is above it.
    virtual void enableUItouch(bool) {}
    // On top again.
    virtual void onReShow() {}
    // No longer on top.
    virtual void onPushBack() {}
    // Each runs after the callback of its kind, and only when there was one.
    virtual void _onFinishShow() {}
    virtual void _onFinishRemove() {}
    virtual void _onFinishHide() {}
    // Fills `m_preloadFiles` on a worker, by `scanLayouts`: it must not touch nodes.
    virtual void preparePreload() {}
    // Builds the window.
    virtual void afterPreloaded() {}

    // From the bottom up.
    static inline std::deque<RefPtr<ModuleUI>> s_waitingStack;
    // For the next window that shows.
    static inline int s_currentLocalZOrder = 100;
    // Released a frame later: their own callbacks may still run.
    static inline RefVector<ModuleUI> s_shouldRemoveArray;
    static inline StateEnableModuleUI* s_parentLayer = nullptr;
    // Kept until `destroy`.
    static inline DarkMaskLayer* s_darkFrame = nullptr;

    bool m_isHiddenByNext = false;
    RefPtr<WindowContainer> m_container;
    float m_maskOpacity = 200;
    float m_maskFadeTime = 0.15f;
    int m_maskLocalZOrder = 0;
    std::function<void()> m_finishAddCallback;
    std::function<void()> m_finishRemoveCallback;
    std::function<void()> m_finishHideCallback;
    InOutParam m_inOutParam;
    bool m_letsTouchesThrough = false;
    bool m_isCloseWithOutTouch = false;
    bool m_canCloseByOutTouch = false;
    Rect m_contentRect;
    std::string m_openSound = SoundID::SD_COMMON_OPEN;
    std::string m_closeSound = SoundID::SD_COMMON_CLOSE;
    bool m_sendDramaEvent = true;
    // Dramas wait for windows to come and go.
    static inline void (*s_tellDrama)(const std::string& event) = nullptr;
    LayoutFilesInfo m_preloadFiles;
    int m_loadedImageCount = 0;
    int m_loadedArmatureCount = 0;
    bool m_isPreloading = false;

protected:
    void scanLayouts(const std::vector<std::string>& files);

    // Of the window's layout, when it has one.
    Node* m_rootNode = nullptr;

private:
    static DarkMaskLayer& getMask();
    // The last one to open.
    static ModuleUI* getTop();
    static void dropLeavingWindows();

    void openOnHost(bool showAtOnce, bool ownMask, bool lockHostTouch, bool storeHost);
    void openAbove(ModuleUI& below, bool hideBelow, bool showAtOnce, bool ownMask);
    void returnTo(ModuleUI& below, bool animated, bool showAtOnce);
    void returnToHost(bool animated, bool reInitHost);
    bool takeOffStack();
    bool leaveFromBelow();
    void moveDown();
    int wantedLocalZOrder() const;
    // Shows the window when it is called, unless the window has gone meanwhile.
    std::function<void()> showLater();
    bool canMove() const;
    void leaveBy(void (ModuleUI::*end)(float));
    void leave();
    void finishLeaving();
    // Takes the window off at once; none of its callbacks run.
    void drop();
    void keepForThisTurn();
    void closeByOutTouch(Touch& touch);
    void loadPreloadFiles();

    // Off the stack, while their exit runs.
    static inline RefVector<ModuleUI> s_leavingWindows;

    // Shows the window above, which waits until this one has hidden.
    std::function<void()> m_showNext;
    bool m_isShowPending = false;
    bool m_hearsOutTouch = false;
    bool m_keepsTouches = false;
    std::function<void()> m_preloadedCallback;
};

// Opens a window the usual way.
template <class Window>
Window* showWindow(Window* window) {
    ModuleUI::addModuleUI(window);
    return window;
}

// A popup, with all it holds at this global z-order.
template <class Window>
Window* showWindow(Window* window, float globalZOrder) {
    if (showWindow(window)) window->setAllGlobalZOrder(globalZOrder);
    return window;
}

// For windows with much to load: `done` gets the window when it is built, without a stall on the way.
template <class Window>
void createAsync(const std::function<void(Window*)>& done) {
    const RefPtr<Window> window = adopt(new Window);
    if (window->init()) window->preLoadAsync([window = window.get(), done] { done(window); });
}

}  // namespace Orvanta
