// How the app's activity runs the game. It starts it, and asks for each frame, on the thread that draws,
// where its graphics context is the current one; it tells the rest from any thread.
#include <atomic>
#include <mutex>

#include "app/platform/java/AndroidInput.h"
#include "app/platform/java/JavaEntry.h"
#include "app/start/GameApplication.h"
#include "config/LocaleManager.h"
#include "engine/base/MainThread.h"
#include "engine/director/Director.h"
#include "engine/platform/ApplicationRun.h"
#include "engine/platform/HostedView.h"

namespace Orvanta {
namespace {

const JavaClass s_activity = JavaClass::ofApp("AppActivity");

// Held while the game is started, drawn or ended.
std::recursive_mutex s_frame;
std::unique_ptr<ApplicationRun> s_run;
// Null before the start. It stays until the process ends, as the game does.
std::atomic<HostedView*> s_view = nullptr;

void launch(const std::string& package, const std::string& writable, const std::string& language) {
    RunOptions options = GameApplication::options();
    options.packagePath = package;
    options.writablePath = writable;
    if (!options.openFolders()) throw WrongCall("Nothing can be written to " + writable + ".");
    if (!GameApplication::hasData()) throw WrongCall("There is no game data in " + options.packagePath + ".");
    if (language != "zh") LocaleManager::getInstance()->setLanguage(LocaleManager::Language::english);

    auto application = std::make_unique<GameApplication>();
    auto view = std::make_unique<HostedView>(application->contextAttributes());
    view->onTyping = [](bool begins) { s_activity.call("showKeyboard", begins); };
    HostedView* shown = view.get();
    s_run = std::make_unique<ApplicationRun>(std::move(application), std::move(view));
    s_view = shown;
}

// A further surface, of this activity or of one that was made anew, goes on with the same game.
void start(const std::string& package, const std::string& writable, const std::string& language) {
    const std::lock_guard guard(s_frame);
    if (!s_run) return launch(package, writable, language);
    claimMainThread();
    s_view.load()->renewContext();
}

void end() {
    const std::lock_guard guard(s_frame);
    if (!s_run) return;
    claimMainThread();
    s_run->end(0);
}

void runFrame() {
    const std::lock_guard guard(s_frame);
    if (!s_run) return;
    s_run->runFrame();
    if (Director::instance().isEnding()) s_run->end(0);
}

void resize(int width, int height) {
    if (HostedView* view = s_view) view->resize(Size(static_cast<float>(width), static_cast<float>(height)));
}

void touch(int finger, int action, float x, float y) {
    HostedView* view = s_view;
    const auto phase = phaseOfAction(action);
    if (view && phase) view->touch(finger, *phase, {x, y});
}

void key(int code, bool pressed) {
    if (HostedView* view = s_view) view->press(keyOfAndroid(code), pressed);
}

void type(const std::string& text) {
    if (HostedView* view = s_view) view->type(text);
}

void pause() {
    if (HostedView* view = s_view) view->change(View::Lifecycle::background);
}

void resume() {
    if (HostedView* view = s_view) view->change(View::Lifecycle::foreground);
}

}  // namespace
}  // namespace Orvanta

// For the first surface and for each that has another graphics context. The language is the phone's, "en" or
// "zh".
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeStart)
(JNIEnv* java, jclass, jstring package, jstring writable, jstring language) {
    JavaVM* machine = nullptr;
    java->GetJavaVM(&machine);
    engine::JavaBridge::instance().useJavaVm(machine, Orvanta::s_activity.path());
    Orvanta::enterFromJava(java, Orvanta::start, package, writable, language);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeFrame)(JNIEnv* java, jclass) {
    Orvanta::enterFromJava(java, Orvanta::runFrame);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeResize)(JNIEnv* java, jclass, jint width, jint height) {
    Orvanta::enterFromJava(java, Orvanta::resize, width, height);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeTouch)
(JNIEnv* java, jclass, jint finger, jint action, jfloat x, jfloat y) {
    Orvanta::enterFromJava(java, Orvanta::touch, finger, action, x, y);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeKey)(JNIEnv* java, jclass, jint code, jboolean pressed) {
    Orvanta::enterFromJava(java, Orvanta::key, code, pressed);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeType)(JNIEnv* java, jclass, jstring text) {
    Orvanta::enterFromJava(java, Orvanta::type, text);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativePause)(JNIEnv* java, jclass) {
    Orvanta::enterFromJava(java, Orvanta::pause);
}
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeResume)(JNIEnv* java, jclass) {
    Orvanta::enterFromJava(java, Orvanta::resume);
}
// Lets the game save. The process ends with it.
JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeEnd)(JNIEnv* java, jclass) {
    Orvanta::enterFromJava(java, Orvanta::end);
}
