#pragma once

#include "core/model/emi.h"

#include <QByteArray>
#include <QObject>

#include <functional>

class ZCIdentificadorPrimario;
class ZCMapObjeto;

/// Tells of each project object that gets another identifier.
class AvisosRenombre : public QObject
{
    Q_OBJECT
public:
    using Cambia = std::function<bool(ZCMapObjeto*)>;
    struct Nombres
    {
        EMITipoMapObjeto kind;
        QByteArray viejo, nuevo;
    };

signals:
    /// Something gets another name; `objeto` is null when it is derived from what was renamed. Whoever keeps objects
    /// outside of the boxes calls `cambia` with each: true when it named the thing.
    void renombrando(const ZCMapObjeto* objeto, const AvisosRenombre::Nombres&, const AvisosRenombre::Cambia& cambia);
    /// It has its new identifier, and so has what names it.
    void renombrado(ZCMapObjeto* objeto, const ZCIdentificadorPrimario& viejo);
};

AvisosRenombre* GetAvisosRenombre();
