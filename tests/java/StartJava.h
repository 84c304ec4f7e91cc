#pragma once

#include <jni.h>

// The process's one virtual machine, which knows the classes of this folder. It stays until the end.
JavaVM* startJava();
// Of the calling thread.
JNIEnv* javaOfThread();
