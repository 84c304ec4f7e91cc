#pragma once

#include <map>
#include <string>

#include "core/base/Singleton.h"
#include "core/text/CheckedFormat.h"

namespace Orvanta {

// The player's texts by key. Main thread.
class LocaleManager : public Singleton<LocaleManager> {
public:
    enum class Language { english, chinese };

    // Before the texts are loaded. The game itself never changes it.
    void setLanguage(Language language) { m_language = language; }
    void load();

    // The key's own pointer when there is no text for it; else valid until the server replaces the text.
    const char* getLocalizedString(const char* key) const;
    // A text from the online configuration.
    void setNwStringMap(std::string key, std::string text);

    // "\n" written as two characters becomes a line feed.
    static void processLineBreakChar(std::string& text);
    void loadDramaString(const char* path);
    // The picture as drawn for the player's language.
    std::string getLocaleResPathFile(const char* name) const;

    bool isChinese() const { return m_language == Language::chinese; }

private:
    std::map<std::string, std::string, std::less<>> m_stringMap;
    std::map<std::string, std::string> m_dramaStringMap;
    Language m_language = Language::chinese;
    // Whose texts are there. The start and each title screen ask for them.
    std::optional<Language> m_loaded;
};

// The player's text for a key, or the key itself.
std::string localized(const std::string& key);

// The text with its conversions filled: localized("id_signIn_total%d", days).
template <class... Values>
requires(sizeof...(Values) > 0) std::string localized(const std::string& key, const Values&... values) {
    return formatChecked(localized(key), {FormatValue(values)...});
}

}  // namespace Orvanta
