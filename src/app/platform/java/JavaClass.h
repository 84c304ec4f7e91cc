#pragma once

#include <string>

#include "engine/platform/JavaBridge.h"

// The app's main Java package, as the names of exported functions write it.
#define APP_PACKAGE org_orvanta_mopelrun

namespace Orvanta {

// The static methods of one of the app's Java classes. A method's signature follows from the types of its
// arguments and of its answer. Any thread; a missing method does nothing.
class JavaClass {
public:
    explicit JavaClass(std::string path) : m_path(std::move(path)) {}
    // A class of the app's main package: "AppActivity".
    static JavaClass ofApp(const std::string& name);

    const std::string& path() const { return m_path; }

    // Whether there is such a method; then it has been called.
    template <class... Arguments>
    bool call(const char* method, const Arguments&... arguments) const {
        const std::string signature = "(" + (std::string() + ... + typeName(arguments)) + ")V";
        if (!JavaBridge::instance().has(m_path, method, signature)) return false;
        JavaBridge::instance().callVoid(m_path, method, signature, {JavaArgument(arguments)...});
        return true;
    }

    template <class... Arguments>
    std::string askText(const char* method, const std::string& fallback,
                        const Arguments&... arguments) const {
        return JavaBridge::instance().callText(m_path, method, signatureOf(fallback, arguments...),
                                               {JavaArgument(arguments)...}, fallback);
    }
    template <class... Arguments>
    int askInt(const char* method, int fallback, const Arguments&... arguments) const {
        return JavaBridge::instance().callInt(m_path, method, signatureOf(fallback, arguments...),
                                              {JavaArgument(arguments)...}, fallback);
    }
    template <class... Arguments>
    bool askBool(const char* method, bool fallback, const Arguments&... arguments) const {
        return JavaBridge::instance().callBool(m_path, method, signatureOf(fallback, arguments...),
                                               {JavaArgument(arguments)...}, fallback);
    }

private:
    static std::string typeName(const std::string&) { return "Ljava/lang/String;"; }
    static std::string typeName(int) { return "I"; }
    static std::string typeName(bool) { return "Z"; }
    static std::string typeName(float) { return "F"; }
    static std::string typeName(const JavaBytes&) { return "[B"; }

    template <class Result, class... Arguments>
    static std::string signatureOf(const Result& result, const Arguments&... arguments) {
        return "(" + (std::string() + ... + typeName(arguments)) + ")" + typeName(result);
    }

    std::string m_path;
};

}  // namespace Orvanta
