#include "engine/platform/JavaMachine.h"

#include "engine/platform/JavaText.h"

namespace engine {
namespace {

constexpr jint kVersion = JNI_VERSION_1_6;
constexpr jint kLocalReferences = 32;

// Every local reference made meanwhile is released at its end.
class LocalFrame {
public:
    explicit LocalFrame(JNIEnv* java)
        : m_java(java && java->PushLocalFrame(kLocalReferences) == 0 ? java : nullptr) {}
    ~LocalFrame() {
        if (m_java) m_java->PopLocalFrame(nullptr);
    }
    explicit operator bool() const { return m_java; }

private:
    JNIEnv* m_java;
};

struct Attachment {
    JavaVM* machine = nullptr;
    ~Attachment() {
        if (machine) machine->DetachCurrentThread();
    }
};

bool clearException(JNIEnv* java) {
    if (!java->ExceptionCheck()) return false;
    java->ExceptionDescribe();
    java->ExceptionClear();
    return true;
}

jvalue toJava(JNIEnv* java, const JavaArgument& argument) {
    jvalue value{};
    if (const auto* text = std::get_if<std::string>(&argument)) value.l = textToJava(java, *text);
    if (const int* number = std::get_if<int>(&argument)) value.i = *number;
    if (const float* number = std::get_if<float>(&argument)) value.f = *number;
    if (const bool* flag = std::get_if<bool>(&argument)) value.z = *flag;
    if (const JavaBytes* bytes = std::get_if<JavaBytes>(&argument)) {
        const jbyteArray array = java->NewByteArray(jsize(bytes->size()));
        if (array)
            java->SetByteArrayRegion(array, 0, jsize(bytes->size()),
                                     reinterpret_cast<const jbyte*>(bytes->data()));
        value.l = array;
    }
    return value;
}

JavaResult invoke(JNIEnv* java, jclass owner, jmethodID method, char resultKind, const jvalue* arguments) {
    switch (resultKind) {
        case 'Z':
            return java->CallStaticBooleanMethodA(owner, method, arguments) != JNI_FALSE;
        case 'I':
            return java->CallStaticIntMethodA(owner, method, arguments);
        case 'L': {
            const auto text = static_cast<jstring>(java->CallStaticObjectMethodA(owner, method, arguments));
            return java->ExceptionCheck() ? JavaResult() : textFromJava(java, text);
        }
        default:
            java->CallStaticVoidMethodA(owner, method, arguments);
            return {};
    }
}

}  // namespace

std::shared_ptr<JavaMachine> JavaMachine::open(JavaVM* machine, const std::string& anyClass) {
    std::shared_ptr<JavaMachine> opened(new JavaMachine);
    opened->m_machine = machine;
    JNIEnv* java = opened->attach();
    const LocalFrame frame(java);
    const jclass known = frame ? java->FindClass(anyClass.c_str()) : nullptr;
    if (!known) {
        if (frame) clearException(java);
        return nullptr;
    }
    const jmethodID getLoader =
        java->GetMethodID(java->GetObjectClass(known), "getClassLoader", "()Ljava/lang/ClassLoader;");
    const jobject loader = java->CallObjectMethod(known, getLoader);
    if (clearException(java) || !loader) return nullptr;
    opened->m_loader = java->NewGlobalRef(loader);
    opened->m_loadClass = java->GetMethodID(java->FindClass("java/lang/ClassLoader"), "loadClass",
                                            "(Ljava/lang/String;)Ljava/lang/Class;");
    return opened;
}

JavaMachine::~JavaMachine() {
    JNIEnv* java = m_loader ? attach() : nullptr;
    if (java) java->DeleteGlobalRef(m_loader);
}

JNIEnv* JavaMachine::attach() const {
    thread_local Attachment attachment;
    void* java = nullptr;
    if (m_machine->GetEnv(&java, kVersion) != JNI_EDETACHED) return static_cast<JNIEnv*>(java);
#ifdef __ANDROID__
    JNIEnv* attached = nullptr;
    const jint result = m_machine->AttachCurrentThread(&attached, nullptr);
    java = attached;
#else
    const jint result = m_machine->AttachCurrentThread(&java, nullptr);
#endif
    if (result != JNI_OK) return nullptr;
    attachment.machine = m_machine;
    return static_cast<JNIEnv*>(java);
}

JavaMachine::Method JavaMachine::find(JNIEnv* java, const std::string& classPath, const std::string& method,
                                      const std::string& signature) const {
    std::string className = classPath;
    std::replace(className.begin(), className.end(), '/', '.');
    const auto owner =
        static_cast<jclass>(java->CallObjectMethod(m_loader, m_loadClass, textToJava(java, className)));
    if (!java->ExceptionCheck() && owner)
        if (const jmethodID id = java->GetStaticMethodID(owner, method.c_str(), signature.c_str()))
            return {owner, id};
    java->ExceptionClear();
    return {};
}

bool JavaMachine::has(const std::string& classPath, const std::string& method,
                      const std::string& signature) const {
    JNIEnv* java = attach();
    const LocalFrame frame(java);
    return frame && find(java, classPath, method, signature).id;
}

JavaResult JavaMachine::call(const std::string& classPath, const std::string& method,
                             const std::string& signature, const JavaArguments& arguments) const {
    JNIEnv* java = attach();
    const LocalFrame frame(java);
    const Method found = frame ? find(java, classPath, method, signature) : Method();
    if (!found.id) return {};
    std::vector<jvalue> values;
    for (const JavaArgument& argument : arguments) values.push_back(toJava(java, argument));
    if (clearException(java)) return {};
    JavaResult result =
        invoke(java, found.owner, found.id, signature[signature.find(')') + 1], values.data());
    return clearException(java) ? JavaResult() : result;
}

}  // namespace engine
