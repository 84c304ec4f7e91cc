#pragma once

#include <jni.h>

#include <memory>
#include <string>

#include "engine/platform/JavaBridge.h"

namespace engine {

// Calls static methods in a running Java virtual machine. Any thread: it is attached at its first call and
// detached when it ends.
class JavaMachine {
public:
    // Null when the class can't be found. Its loader finds the app's classes later, which a thread of our own
    // could not.
    static std::shared_ptr<JavaMachine> open(JavaVM* machine, const std::string& anyClass);
    ~JavaMachine();

    bool has(const std::string& classPath, const std::string& method, const std::string& signature) const;
    // No value for a missing method, or one that threw. The kinds of the arguments fit the signature.
    JavaResult call(const std::string& classPath, const std::string& method, const std::string& signature,
                    const JavaArguments& arguments) const;

private:
    struct Method {
        jclass owner = nullptr;
        jmethodID id = nullptr;
    };

    JavaMachine() = default;
    JNIEnv* attach() const;
    Method find(JNIEnv* java, const std::string& classPath, const std::string& method,
                const std::string& signature) const;

    JavaVM* m_machine = nullptr;
    jobject m_loader = nullptr;
    jmethodID m_loadClass = nullptr;
};

}  // namespace engine
