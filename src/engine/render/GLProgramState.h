#pragma once

#include <string>

#include "engine/base/Ref.h"

namespace engine {

// A shader program under a name.
class GLProgramState : public Ref {
public:
    // The cached program of that name; an unknown name gives the normal one and a log line.
    static GLProgramState* getOrCreate(const std::string& name);

    GLProgramState(std::string name, std::string fragmentSource)
        : m_name(std::move(name)), m_fragmentSource(std::move(fragmentSource)) {}
    const std::string& getName() const { return m_name; }
    const std::string& getFragmentSource() const { return m_fragmentSource; }

private:
    std::string m_name;
    std::string m_fragmentSource;
};

}  // namespace engine
