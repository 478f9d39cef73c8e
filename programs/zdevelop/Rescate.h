#pragma once

#include "core/store/GuardaAparte.h"

#include <QElapsedTimer>
#include <QHash>
#include <QObject>
#include <QStringList>
#include <QTimer>

class ZCMainWindowDevelop;

/// A crash costs a minute of work at most: what nobody has saved yet is written to this computer's disk half a minute
/// after a change, once the developer pauses, and is offered when he edits the project again.
class Rescate : public QObject
{
    Q_OBJECT
public:
    explicit Rescate(ZCMainWindowDevelop*);

    /// A project that has just been locked for editing. True when its developer has taken his work back.
    bool Ofrece(ZCMapCaja*);
    /// Projects that have never been saved: `guardados` are those that the solution has.
    void OfreceNuevos(const ZCSitio*, const QStringList& guardados);

    bool eventFilter(QObject*, QEvent*) override;

private:
    void Sigue(ZCMapCaja*);
    void Anota();
    void Guarda();

    ZCMainWindowDevelop* const m_ventana;
    QHash<const ZCMapCaja*, std::shared_ptr<CopiaViva>> m_copias;
    QTimer m_espera;        ///< runs while something may have changed
    QElapsedTimer m_cambio; ///< since the first change that is not written
    QElapsedTimer m_tecla;  ///< since the last key
};
