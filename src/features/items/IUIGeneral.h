#pragma once

#include "config/PackDataMangaer.h"

namespace Orvanta {

// What the shared lists and side windows know of the feature window that they serve.
class IUIGeneral {
public:
    virtual ~IUIGeneral() = default;

    virtual bool getEnableUITouch() const { return m_enableUITouch; }
    virtual void setEnableUITouch(bool enabled) { m_enableUITouch = enabled; }
    virtual UITypeName getTypeName() const { return m_typeName; }
    virtual void setTypeName(UITypeName name) { m_typeName = name; }

private:
    bool m_enableUITouch = true;
    UITypeName m_typeName = UITypeName::None;
};

}  // namespace Orvanta
