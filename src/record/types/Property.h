#pragma once

// A value with its getter and setter: PROPERTY(int, VipLev, 0) gives getVipLev() and setVipLev(3).
#define PROPERTY(Type, Name, initial)   \
    Type get##Name() const {            \
        return m_##Name;                \
    }                                   \
    void set##Name(const Type& value) { \
        m_##Name = value;               \
    }                                   \
    Type m_##Name = initial;
