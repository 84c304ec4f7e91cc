#pragma once

#include <memory>
#include <string>
#include <utility>

namespace Orvanta {

// What a script gets in place of an object of the game. The object owns it; a script that keeps it longer
// finds it gone.
class ScriptBinder {
public:
    ScriptBinder() = default;
    ScriptBinder(const ScriptBinder&) = delete;
    ScriptBinder& operator=(const ScriptBinder&) = delete;

    // The path under which the object's script was loaded; empty without one.
    const std::string& getScriptId() const { return m_scriptId; }
    void setScriptId(std::string id) { m_scriptId = std::move(id); }

    std::weak_ptr<ScriptBinder* const> getHandle() const { return m_handle; }

protected:
    ~ScriptBinder() = default;

private:
    std::string m_scriptId;
    std::shared_ptr<ScriptBinder* const> m_handle = std::make_shared<ScriptBinder* const>(this);
};

}  // namespace Orvanta
