#include "app/platform/java/JavaClass.h"
#include "app/platform/java/JavaEntry.h"
#include "features/social/chat/ChatKit_Android.h"

namespace Orvanta {

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnTextMessage)(JNIEnv* java, jclass, jstring body) {
    enterFromJava(java, ChatKit_Android::nativeOnTextMessage, body);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnSysMessage)(JNIEnv* java, jclass, jstring body) {
    enterFromJava(java, ChatKit_Android::nativeOnSysMessage, body);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnPlayerTextMessage)
(JNIEnv* java, jclass, jstring fromChatId, jstring body) {
    enterFromJava(java, ChatKit_Android::nativeOnPlayerTextMessage, fromChatId, body);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnGroupTextMessage)
(JNIEnv* java, jclass, jstring groupId, jstring fromChatId, jstring body) {
    enterFromJava(java, ChatKit_Android::nativeOnGroupTextMessage, groupId, fromChatId, body);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnPvpTextMessage)
(JNIEnv* java, jclass, jstring id, jstring fromChatId, jstring body) {
    enterFromJava(java, ChatKit_Android::nativeOnPvpTextMessage, id, fromChatId, body);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnKicked)
(JNIEnv* java, jclass, jstring conversationId, jstring text) {
    enterFromJava(java, ChatKit_Android::nativeOnKicked, conversationId, text);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnLoginDone)
(JNIEnv* java, jclass, jboolean isOk, jstring text) {
    enterFromJava(java, ChatKit_Android::nativeOnLoginDone, isOk, text);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnStatusChanged)(JNIEnv* java, jclass, jboolean isValid) {
    enterFromJava(java, ChatKit_Android::nativeOnStatusChanged, isValid);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnSendResult)
(JNIEnv* java, jclass, jboolean isOk, jstring error) {
    enterFromJava(java, ChatKit_Android::nativeOnSendResult, isOk, error);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnSendPlayerResult)
(JNIEnv* java, jclass, jstring chatId, jboolean isOk, jstring error) {
    enterFromJava(java, ChatKit_Android::nativeOnSendPlayerResult, chatId, isOk, error);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnSendGroupResult)
(JNIEnv* java, jclass, jstring groupId, jboolean isOk, jstring error) {
    enterFromJava(java, ChatKit_Android::nativeOnSendGroupResult, groupId, isOk, error);
}

JAVA_ENTRY(APP_PACKAGE, SimpleLeanChat, nativeOnSendPvpResult)
(JNIEnv* java, jclass, jstring id, jstring result, jstring error) {
    enterFromJava(java, ChatKit_Android::nativeOnSendPvpResult, id, result, error);
}

}  // namespace Orvanta
