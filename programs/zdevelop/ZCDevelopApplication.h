#pragma once

#include "devgui/shell/ZCApplicationMap.h"

#include <QLockFile>

/// The application object of the development environment.
class ZCDevelopApplication : public ZCApplicationMap
{
    Q_OBJECT
public:
    ZCDevelopApplication();
    ~ZCDevelopApplication() override;

    /// Only the first of a user's programs takes up stored sessions, and stores its own: two in one session would share
    /// their locks.
    bool EsPrimera() const { return m_cerrojo.isLocked(); }

private:
    QLockFile m_cerrojo;
};
