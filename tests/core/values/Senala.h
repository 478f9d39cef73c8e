#pragma once

#include <QtGlobal>

#include <csignal>

/// Sends a signal to a process. One that has ended is number 0 for `QProcess`, and for `kill` all that were started
/// with this test, `ctest` among them.
inline bool Senala(qint64 proceso, int senal) { return proceso > 0 && ::kill(pid_t(proceso), senal) == 0; }
