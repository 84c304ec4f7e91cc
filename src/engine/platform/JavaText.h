#pragma once

#include <jni.h>

#include <string>

namespace engine {

// Java's texts are UTF-16, ours UTF-8. Null gives an empty text.
std::string textFromJava(JNIEnv* java, jstring text);
// A local reference of the calling frame; null with a pending exception when memory is short.
jstring textToJava(JNIEnv* java, const std::string& text);

}  // namespace engine
