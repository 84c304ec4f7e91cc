#include "java/StartJava.h"

#include <stdexcept>
#include <string>

namespace {

JavaVM* createMachine() {
    std::string classPath = "-Djava.class.path=" JAVA_CLASSES;
    std::string library = "-Dgame.library=" GAME_LIBRARY;
    JavaVMOption options[] = {{classPath.data(), nullptr}, {library.data(), nullptr}};
    JavaVMInitArgs arguments{JNI_VERSION_1_6, 2, options, JNI_FALSE};
    JavaVM* machine = nullptr;
    void* java = nullptr;
    if (JNI_CreateJavaVM(&machine, &java, &arguments) != JNI_OK) throw std::runtime_error("no Java here");
    return machine;
}

}  // namespace

JavaVM* startJava() {
    static JavaVM* const machine = createMachine();
    return machine;
}

JNIEnv* javaOfThread() {
    void* java = nullptr;
    startJava()->GetEnv(&java, JNI_VERSION_1_6);
    return static_cast<JNIEnv*>(java);
}
