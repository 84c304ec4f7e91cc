#pragma once

#include "app/platform/java/JavaClass.h"

namespace Orvanta {

// From now on the action stands in for a method that answers nothing.
inline void answerJava(const JavaClass& type, const char* method, const char* signature,
                       std::function<void(const JavaArguments&)> action) {
    JavaBridge::instance().setFunction(type.path(), method, signature,
                                       [action](const JavaArguments& arguments) {
                                           action(arguments);
                                           return JavaResult();
                                       });
}

}  // namespace Orvanta
