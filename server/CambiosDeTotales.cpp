#include "server/CambiosDeTotales.h"

#include "core/kinds/TablaEstructura.h"
#include "core/records/VersionSiguiente.h"
#include "server/AportesDeRegistros.h"
#include "server/CambiosDeRegistros.h"
#include "server/TotalesRelevados.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QCoreApplication>

#include <algorithm>

using TotalQueCambia = VersionSiguiente::Total;

/// The loaded links that lead to it, in either version.
static QVector<Sumando> GetEnlaces(const TotalQueCambia& total, const VersionSiguiente& version)
{
    const auto lleva = [](const QVector<Sumando>& sumandos, const ZCMapObjeto* enlace) {
        return std::any_of(sumandos.cbegin(), sumandos.cend(),
                           [enlace](const Sumando& sumando) { return sumando.enlace == enlace; });
    };
    QVector<Sumando> enlaces;
    for (const ZCMapObjeto* tabla : total.tablas)
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
            if (lleva(total.sumaba, campo) || lleva(total.suma, version.GetSucesor(campo)))
                enlaces.append({tabla, campo, nullptr, total.antes});
    return enlaces;
}

namespace {

/// Of one total, in its records.
struct CuentaDeTotal
{
    quint32 llenos = 0;   ///< it holds anything
    quint32 escritos = 0; ///< ...that records have not added
};

} // namespace

static CuentaDeTotal Cuenta(const ZCServerTabla& tabla, const ZCMapObjeto* total,
                            const AportesDeRegistros::PorMaestro& sumas)
{
    CuentaDeTotal cuenta;
    ZCRegistro registro(tabla.GetDiseno());
    const int i = registro.GetDiseno().PosicionCampo(total->GetIdentificador());
    const auto hay = [&registro, i] {
        ZCDato valor;
        registro.GetCampo(i, valor);
        return !registro.IsEmpty(i) && !valor.IsEmpty();
    };
    tabla.RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
        registro.SetBuffer(bytes);
        cuenta.llenos += hay();
        const auto suma = sumas.constFind(n);
        if (suma != sumas.cend() && !suma->IsZero()) {
            ZCDato valor;
            registro.GetCampo(i, valor);
            SumaAporte(registro.GetDiseno().GetCampo(i), valor, -*suma);
            registro.SetCampo(i, valor);
        }
        cuenta.escritos += hay();
    });
    return cuenta;
}

static ZCCambioInstalacion DeTotal(const TotalQueCambia& total, const ZCInstancias& instancias)
{
    const ZCMapObjeto* tabla = total.antes->GetObjetoPadre();
    ZCCambioInstalacion cambio;
    cambio.tipo = ZCCambioInstalacion::CampoQuitado; // older programs know no other that says how many
    cambio.antes =
        QStringLiteral("%1.%2+").arg(instancias.GetTabla(tabla)->id).arg(total.antes->GetIdentificador().GetTexto());
    cambio.ahora =
        total.ahora->GetObjetoPadre()->GetFullID().GetTexto() + '.' + total.ahora->GetIdentificador().GetTexto();
    cambio.tabla = NombreVisible(total.ahora->GetObjetoPadre());
    cambio.campo = NombreVisible(total.ahora);
    return cambio;
}

/// Of tables that go while others add to the same total. Nobody can know whether these have the same records.
static CambiosInstalacion GetConservados(ZCAccesoDatos& acceso, const VersionSiguiente& version, bool cuenta)
{
    const ZCInstancias& instancias = acceso.GetServidor().instancias;
    QVector<TotalQueCambia> totales;
    QVector<Sumando> sumandos;
    for (const TotalQueCambia& total : version.GetTotalesQueConservan())
        if (total.antes && instancias.GetTabla(total.antes->GetObjetoPadre())) {
            totales.append(total);
            sumandos += total.quedan;
        }
    AportesDeRegistros aportes(acceso, sumandos);
    if (cuenta)
        aportes.SumaTodos();
    CambiosInstalacion cambios;
    for (const TotalQueCambia& total : qAsConst(totales)) {
        ZCCambioInstalacion cambio = DeTotal(total, instancias);
        cambio.antes += QLatin1Char('=');
        cambio.marca = QLatin1Char('=');
        QStringList tablas;
        for (const Sumando& sumando : total.quedan)
            tablas.append(NombreVisible(sumando.tabla));
        tablas.removeDuplicates();
        cambio.campo = QCoreApplication::translate("zserver", "%1, que conserva lo que sumaba %2")
                           .arg(cambio.campo, tablas.join(QStringLiteral(", ")));
        for (const ZCDecimal& suma : aportes.Get().value(total.antes))
            cambio.registros += !suma.IsZero();
        if (cambio.registros || !cuenta)
            cambios.append(cambio);
    }
    return cambios;
}

CambiosInstalacion GetCambiosDeTotales(ZCAccesoDatos& acceso, const ZCRelevo& relevo, VersionSiguiente version,
                                       bool cuenta)
{
    const ZCInstancias& instancias = acceso.GetServidor().instancias;
    version.SetSumandosQueVuelven(GetSumandosQueVuelven(acceso.GetConexion(), relevo, version));
    QVector<TotalQueCambia> totales;
    QVector<Sumando> sumandos;
    for (const TotalQueCambia& total : version.GetTotalesQueCambian()) {
        // A new one begins as the sum, and one to which nobody adds any more stays as it is.
        if (!total.antes || total.suma.isEmpty() || !instancias.GetTabla(total.antes->GetObjetoPadre()))
            continue;
        totales.append(total);
        sumandos += total.sumaba + total.quedan + GetEnlaces(total, version);
    }
    AportesDeRegistros aportes(acceso, sumandos);
    if (cuenta)
        aportes.SumaTodos();
    CambiosInstalacion cambios;
    for (const TotalQueCambia& total : qAsConst(totales)) {
        ZCCambioInstalacion cambio = DeTotal(total, instancias);
        if (cuenta) {
            const CuentaDeTotal suya =
                Cuenta(acceso.Tabla(total.antes->GetObjetoPadre()), total.antes, aportes.Get().value(total.antes));
            const auto texto = [](const char* que) { return QCoreApplication::translate("zserver", que); };
            if (total.sumaba.isEmpty() && !SumabaUnaTablaIda(acceso.GetConexion(), total.ahora)) {
                // Somebody has kept it in another way, perhaps by counting.
                cambio.registros = suya.llenos;
                cambio.marca = QLatin1Char('+');
                cambio.campo = texto("%1, que sigue con lo que tiene y solo suma lo nuevo (un campo nuevo empezaría "
                                     "con la suma)")
                                   .arg(cambio.campo);
            } else {
                cambio.registros = quint32(aportes.GetNombrados(total.antes).size());
                cambio.campo =
                    suya.escritos
                        ? texto("%1, que suma otra cosa, y en %2 hay algo escrito").arg(cambio.campo).arg(suya.escritos)
                        : texto("%1, que suma otra cosa").arg(cambio.campo);
            }
            if (!cambio.registros)
                continue;
        }
        cambios.append(cambio);
    }
    return cambios + GetConservados(acceso, version, cuenta);
}
