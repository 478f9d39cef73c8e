#pragma once

#include <QObject>

class ZCBankItem;

/// Tells which file or folder of a bank has changed, of whatever box. The root of each bank only tells that something
/// has.
class AvisosBanco : public QObject
{
    Q_OBJECT
signals:
    /// Its contents, its name, or what it holds.
    void modificado(ZCBankItem*);
    /// Is about to go, with all that it holds. Listeners compare the pointer and never follow it.
    void borrado(ZCBankItem*);
};

/// Never null, never destroyed.
AvisosBanco* GetAvisosBanco();
