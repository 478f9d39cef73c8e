#pragma once

#include <QtGlobal>

class QScriptEngine;

/// A script that runs in debug mode. Scripts inside each other have a debugger each: an engine has only one agent, and
/// Qt's debugger one engine. Made before whatever else watches the engine.
class DepuraScript
{
public:
    /// `para`: it stops at its first statement. `interfaz`: the run has a user to whom the window can be shown.
    DepuraScript(QScriptEngine&, bool para, bool interfaz);
    ~DepuraScript();
    DepuraScript(const DepuraScript&) = delete;
    DepuraScript& operator=(const DepuraScript&) = delete;

private:
    int m_nivel = -1; ///< -1 when it is not debugged
};
