#include "engine/platform/JavaText.h"

#include "engine/base/Unicode.h"

namespace engine {
namespace {

constexpr char32_t kUnreadable = 0xFFFD;

bool isHigh(char16_t unit) {
    return unit >= 0xD800 && unit < 0xDC00;
}
bool isLow(char16_t unit) {
    return unit >= 0xDC00 && unit < 0xE000;
}

}  // namespace

std::string textFromJava(JNIEnv* java, jstring text) {
    if (!text) return "";
    std::vector<jchar> units(std::size_t(java->GetStringLength(text)));
    java->GetStringRegion(text, 0, jsize(units.size()), units.data());

    std::u32string letters;
    for (std::size_t i = 0; i < units.size(); ++i) {
        if (isHigh(units[i]) && i + 1 < units.size() && isLow(units[i + 1])) {
            letters += char32_t(0x10000 + ((units[i] - 0xD800) << 10) + (units[i + 1] - 0xDC00));
            ++i;
        } else {
            letters += isHigh(units[i]) || isLow(units[i]) ? kUnreadable : units[i];
        }
    }
    std::string result;
    utf32ToUtf8(letters, result);
    return result;
}

jstring textToJava(JNIEnv* java, const std::string& text) {
    const jclass stringClass = java->FindClass("java/lang/String");
    const jmethodID construct = java->GetMethodID(stringClass, "<init>", "([BLjava/lang/String;)V");
    const jbyteArray bytes = java->NewByteArray(jsize(text.size()));
    if (!bytes) return nullptr;
    java->SetByteArrayRegion(bytes, 0, jsize(text.size()), reinterpret_cast<const jbyte*>(text.data()));
    const jstring charset = java->NewStringUTF("utf-8");
    const jobject result = java->NewObject(stringClass, construct, bytes, charset);
    for (const jobject local : {jobject(stringClass), jobject(bytes), jobject(charset)})
        java->DeleteLocalRef(local);
    return static_cast<jstring>(result);
}

}  // namespace engine
