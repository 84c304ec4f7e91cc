#pragma once

#include <jni.h>

#include <stdexcept>
#include <string>

#include "app/platform/java/JavaClass.h"
#include "engine/base/Log.h"
#include "engine/platform/JavaText.h"

// Heads a native method of one of the app's Java classes, which the library exports:
//     JAVA_ENTRY(APP_PACKAGE, AppActivity, nativeOnNewPushCommand)(JNIEnv* java, jclass, jstring command) {
//         enterFromJava(java, nativeOnNewPushCommand, command);
//     }
// The work is done by a plain function that takes texts and numbers. It runs on a thread of Java's, so it
// copies, queues for the next turn and returns.
#define JAVA_ENTRY(package, type, method) JAVA_ENTRY_NAME(package, type, method)
#define JAVA_ENTRY_NAME(package, type, method) \
    extern "C" JNIEXPORT void JNICALL Java_##package##_##type##_##method

namespace Orvanta {

// Null gives an empty text.
inline std::string jStringToStdString(JNIEnv* java, const jstring& text) {
    return textFromJava(java, text);
}
inline jstring StdStringToJString(JNIEnv* java, const std::string& text) {
    return textToJava(java, text);
}

inline std::string fromJava(JNIEnv* java, jstring text) {
    return jStringToStdString(java, text);
}
inline int fromJava(JNIEnv*, jint number) {
    return number;
}
inline float fromJava(JNIEnv*, jfloat number) {
    return number;
}
inline bool fromJava(JNIEnv*, jboolean flag) {
    return flag != JNI_FALSE;
}

// Null gives no bytes.
inline JavaBytes fromJava(JNIEnv* java, jbyteArray array) {
    JavaBytes bytes(array ? java->GetArrayLength(array) : 0);
    if (!bytes.empty())
        java->GetByteArrayRegion(array, 0, static_cast<jsize>(bytes.size()),
                                 reinterpret_cast<jbyte*>(bytes.data()));
    return bytes;
}

// What the caller has done wrong: Java throws it there. No other exception may reach Java.
struct WrongCall : std::runtime_error {
    using std::runtime_error::runtime_error;
};

template <class... Parameters, class... Arguments>
void enterFromJava(JNIEnv* java, void (*entry)(Parameters...), Arguments... arguments) noexcept {
    try {
        entry(fromJava(java, arguments)...);
    } catch (const WrongCall& mistake) {
        java->ThrowNew(java->FindClass("java/lang/IllegalArgumentException"), mistake.what());
    } catch (const std::exception& error) {
        log(error.what());
    } catch (...) {
        log("a call from Java has failed");
    }
}

}  // namespace Orvanta
