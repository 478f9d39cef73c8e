#pragma once

#include "core/model/ZCImagen.h"
#include "core/values/ZCObjeto.h"

#include <QMap>
#include <QMapIterator>
#include <QString>

class ZCMapCaja;

/// A box of a solution as a server has it installed and runs it. Its number identifies it on that server.
class ZCInstancia : public ZCObjeto
{
    Q_OBJECT
public:
    /// A copy: the instance may change meanwhile.
    QMapIterator<QString, unsigned int> GetIteratorInstanciasDeHerencias() const { return {m_herencias}; }
    void SetImagenLogo(const ZCImagen& logo) { m_logo = logo; }

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    quint32 m_numero = 0;
    QString m_idCaja;
    QString m_nombre;
    QString m_solucion;
    ZCImagen m_logo;
    /// The instances whose boxes this one inherits, by the identifier of the box.
    QMap<QString, unsigned int> m_herencias;
    /// Set by the session that has loaded it, and owned by the box store.
    ZCMapCaja* m_caja = nullptr;

public slots:
    QString name() const { return m_nombre; }
};
