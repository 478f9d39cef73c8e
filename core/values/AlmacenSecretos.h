#pragma once

#include <QString>

// The user's credential store on this machine. It is asked on a thread of its own; nothing is ever written elsewhere.

/// False when there is no store, or nothing under this name.
bool LeeSecreto(const QString& nombre, QString& valor);
/// False when there is no store.
bool GuardaSecreto(const QString& nombre, const QString& valor);
