#pragma once

#include <QKeySequence>
#include <QList>

/// Key sequences that mean the same in every editor.
class ZCKeySequence : public QKeySequence
{
public:
    enum EKeyPreDef { Propiedades = 1, Subir = 2, Bajar = 3 };

    explicit ZCKeySequence(EKeyPreDef key);

    /// Each key once: one that an action has twice is ambiguous.
    static QList<QKeySequence> Rehacer();
};
