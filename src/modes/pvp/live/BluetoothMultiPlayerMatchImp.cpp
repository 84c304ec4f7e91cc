/*
 * Carries a live match over the Java service. Outgoing messages are framed and given to its write
 * call; incoming bytes pass through s_frames, which restores the messages. The native calls come
 * on the service's thread, so work for the delegate and the messages is posted to the main thread.
 * s_isConnected gates both directions: a started match sets it, and a failure, a loss or a broken
 * frame clears it.
 */
#include "modes/pvp/live/BluetoothMultiPlayerMatchImp.h"

#include <atomic>

#include "app/platform/java/JavaEntry.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/platform/PlatformLog.h"
#include "modes/pvp/live/IMultiPlayerMatchDelegate.h"
#include "modes/pvp/live/MatchFrames.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"

namespace Orvanta {

namespace {

// With a single peer, one fixed number serves for every connection.
constexpr int kConnection = 0;

const JavaClass s_service = JavaClass::ofApp("BluetoothMatchService");

// All that the service's thread touches; the main thread only reads the flag.
std::atomic<bool> s_isConnected = false;
MatchFrames s_frames;

void logEntry(const std::string& name) {
    platformLog(LogPriority::error, "game", "native " + name);
}

void post(std::function<void()> task) {
    Director::instance().scheduler().runOnMainThread(std::move(task));
}

// The kit and its delegate are looked up when the task runs, not when it is posted: the match may
// be gone by then, and nobody is told.
void tellDelegate(std::function<void(IMultiPlayerMatchDelegate&)> tell) {
    post([tell = std::move(tell)] {
        const auto& kit = MultiPlayerMatchKit::s_self;
        if (kit && kit->getdelegate()) tell(*kit->getdelegate());
    });
}

}  // namespace

void BluetoothMultiPlayerMatchImp::_hostMatch() {
    s_service.call("hostMatch");
}

void BluetoothMultiPlayerMatchImp::_cancelMatch() {
    s_service.call("_stop");
}

// The connection number is ignored, since the one peer is also all players.
void BluetoothMultiPlayerMatchImp::_sendProtocolToPlayer(std::unique_ptr<Protocol> message, int) {
    _sendProtocolToAllPlayer(std::move(message));
}

void BluetoothMultiPlayerMatchImp::_sendProtocolToAllPlayer(std::unique_ptr<Protocol> message) {
    // Without a connection the message is dropped, and the caller isn't told.
    if (s_isConnected) s_service.call("write", MatchFrames::frameOf(*message));
}

void BluetoothMultiPlayerMatchImp::nativeStartMatch(bool isHost) {
    logEntry("nativeStartMatch");
    // Emptied before the flag opens the way: bytes left from an earlier connection would be taken
    // for the head of the first new frame.
    s_frames.reset();
    s_isConnected = true;
    // One task for both calls, so the delegate knows its role before it hears of the peer.
    tellDelegate([isHost](IMultiPlayerMatchDelegate& delegate) {
        isHost ? delegate.onHostMatch() : delegate.onStartMatch();
        delegate.onPlayerConnectMatch(kConnection);
    });
}

void BluetoothMultiPlayerMatchImp::nativeMatchFailed() {
    logEntry("nativeMatchFailed");
    s_isConnected = false;
    tellDelegate(&IMultiPlayerMatchDelegate::onMatchFail);
}

void BluetoothMultiPlayerMatchImp::nativeConnectionLost() {
    logEntry("nativeConnectionLost");
    s_isConnected = false;
    tellDelegate([](IMultiPlayerMatchDelegate& delegate) {
        delegate.onSendError();
        delegate.onPlayerDisconnectMatch(kConnection);
    });
}

void BluetoothMultiPlayerMatchImp::nativeReadMessage(const JavaBytes& bytes, int length) {
    logEntry("nativeReadMessage");
    if (!s_isConnected || length <= 0) return;

    // Reads no further than the array reaches: a length of 1024 with 512 bytes gives 512.
    MatchFrames::Arrivals arrivals =
        s_frames.read(std::span(bytes).first(std::min(static_cast<std::size_t>(length), bytes.size())));
    for (std::unique_ptr<Protocol>& message : arrivals.messages)
        post([message = std::shared_ptr(std::move(message))] { message->process(kConnection); });
    // Messages ahead of the broken frame have already been posted and are still processed.
    if (!arrivals.isBroken) return;

    // Cleared at once, so further bytes are ignored even before the main thread gets to stop the
    // service.
    s_isConnected = false;
    post([] { s_service.call("_stop"); });
}

// The names here and below must match the Java class and its native methods, so a rename has to be
// made on both sides.
JAVA_ENTRY(APP_PACKAGE, BluetoothMatchService, nativeStartMatch)(JNIEnv* java, jclass, jboolean isHost) {
    enterFromJava(java, BluetoothMultiPlayerMatchImp::nativeStartMatch, isHost);
}

JAVA_ENTRY(APP_PACKAGE, BluetoothMatchService, nativeMatchFailed)(JNIEnv* java, jclass) {
    enterFromJava(java, BluetoothMultiPlayerMatchImp::nativeMatchFailed);
}

JAVA_ENTRY(APP_PACKAGE, BluetoothMatchService, nativeConnectionLost)(JNIEnv* java, jclass) {
    enterFromJava(java, BluetoothMultiPlayerMatchImp::nativeConnectionLost);
}

JAVA_ENTRY(APP_PACKAGE, BluetoothMatchService, nativeReadMessage)
(JNIEnv* java, jclass, jbyteArray bytes, jint length) {
    enterFromJava(java, BluetoothMultiPlayerMatchImp::nativeReadMessage, bytes, length);
}

}  // namespace Orvanta
