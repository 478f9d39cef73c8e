#pragma once

#include "core/store/ZCInstancia.h"

/// An installed data box with its records.
class ZCInstanciaDatos : public ZCInstancia
{
    Q_OBJECT
public:
    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    /// Where the server keeps the records, for who connects: another text when a copy has taken their place.
    QString m_carpeta;
};
