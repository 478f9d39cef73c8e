#pragma once

#include <QKeySequence>

/// Key sequences that mean the same in every editor.
class ZCKeySequence : public QKeySequence
{
public:
    enum EKeyPreDef { Propiedades = 1, Subir = 2, Bajar = 3 };

    explicit ZCKeySequence(EKeyPreDef key);
};
