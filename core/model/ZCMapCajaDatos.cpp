#include "core/model/ZCMapCajaDatos.h"

#include "core/kinds/Campo.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QDataStream>
#include <QScopedValueRollback>

namespace {

/// Fields that take their type and length from a table of the data model.
bool TieneMaestro(const ZCMapObjeto* campo)
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    return enlace > cpNinguno && enlace <= cpMaestroExtension && enlace != cpEstatica;
}

} // namespace

ZCMapCajaDatos::ZCMapCajaDatos() : ZCMapCaja(cajaDatos) { SetCompleta(cajaDatos); }

ZCMapCajaDatos::ZCMapCajaDatos(const ZCMapCajaDatos& otra) : ZCMapCaja(otra) { SetCompleta(cajaDatos); }

ZCMapCajaDatos& ZCMapCajaDatos::operator=(const ZCMapCajaDatos& otra)
{
    ZCMapCaja::operator=(otra);
    return *this;
}

bool ZCMapCajaDatos::LoadBinary(QDataStream& s)
{
    if (!ZCMapCaja::LoadBinary(s))
        return false;
    qint32 final = 0;
    s >> final;
    return s.status() == QDataStream::Ok;
}

void ZCMapCajaDatos::SaveBinary(QDataStream& s) const
{
    ZCMapCaja::SaveBinary(s);
    s << qint32(0);
}

void ZCMapCajaDatos::LimpiarHistoricos()
{
    if (const ZCSubcaja* subcaja = GetSubcaja(moTabla))
        for (ZCMapObjeto* tabla : *subcaja)
            ::LimpiarHistoricos(tabla);
}

bool ZCMapCajaDatos::ArreglaInfoTablas(bool mensaje)
{
    // The fields that it adjusts call it again through their hooks.
    if (m_arreglando)
        return false;
    const QScopedValueRollback<bool> arreglando(m_arreglando, true);
    bool arreglada = false;
    QString informe;
    const ZCSubcaja* subcaja = GetSubcaja(moTabla);
    const ZCSubcaja tablas = subcaja ? *subcaja : ZCSubcaja();
    // A code can be a link itself, and be put right after the fields that follow it: these are for the next pass.
    bool cambia = true;
    for (int pasada = 0; cambia && pasada < tablas.size(); ++pasada) {
        cambia = false;
        for (ZCMapObjeto* tabla : tablas) {
            QString suyo;
            if (!ArreglaCamposPunteros(tabla, suyo))
                continue;
            cambia = arreglada = true;
            if (!informe.contains(suyo))
                informe += suyo;
        }
    }
    if (arreglada && mensaje)
        GetGestorMensajes()->Send(
            QCoreApplication::translate("QObject", "Se han corregido diferencias con sus maestros en los campos\n%1")
                .arg(informe));
    return arreglada;
}

bool ZCMapCajaDatos::ArreglaCamposPunteros(ZCMapObjeto* tabla, QString& informe)
{
    const ZCSubcaja* subcaja = tabla->GetSubcaja(moCampo);
    const ZCSubcaja campos = subcaja ? *subcaja : ZCSubcaja();
    QString nombreTipo;
    tabla->GetMapInfoNombreSingular(nombreTipo);
    bool arreglada = false;
    for (ZCMapObjeto* campo : campos) {
        if (!TieneMaestro(campo) || IsOKInfoCampoPuntero(campo))
            continue;
        AjustaInfoCampoPuntero(campo);
        if (!IsOKInfoCampoPuntero(campo))
            continue; // its master is not loaded
        if (!arreglada)
            informe += QStringLiteral("\n%1: %2").arg(nombreTipo, tabla->GetNombre());
        arreglada = true;
        informe += QStringLiteral("\n%1%2 - %3")
                       .arg(QString(nombreTipo.size() + 2, QLatin1Char(' ')), campo->GetIdentificador().GetTexto(),
                            campo->GetNombre());
    }
    return arreglada;
}
