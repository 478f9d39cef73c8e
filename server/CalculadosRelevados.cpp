#include "server/CalculadosRelevados.h"

#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCDatosProceso.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"

CalculadosRelevados::CalculadosRelevados(ZCAccesoDatos& acceso, const ZCRelevo& relevo, const VersionSiguiente& version)
{
    QSet<const ZCMapObjeto*> totales; // these begin with what records add
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas())
        for (const Sumando& sumando : tabla.nueva ? version.GetSumandos(tabla.nueva) : QVector<Sumando>())
            totales.insert(sumando.total);
    for (const ZCRelevo::Tabla& tabla : relevo.GetTablas()) {
        if (!tabla.vieja || !tabla.nueva || tabla.vieja == tabla.nueva)
            continue;
        QVector<QPair<int, QString>> campos;
        for (int i = 0; i < ::NumeroCampos(tabla.vieja); ++i) {
            const ZCMapObjeto* campo = ::GetCampo(tabla.vieja, i);
            const ZCMapObjeto* ahora = EsCampoFormula(GetTipoCampo(campo)) ? version.GetSucesor(campo) : nullptr;
            // What lies beside the record, and a key that others work out, is not written so.
            if (ahora && GetLongitudCampo(ahora) && GetTipoCampo(ahora) != tcObjeto &&
                GetTipoCampoPuntero(ahora) != cpIndirectoReal && !totales.contains(ahora))
                campos.append({i, ahora->GetIdentificador().GetTexto()});
        }
        if (campos.isEmpty())
            continue;
        ZCServerFicha ficha(acceso, tabla.vieja);
        auto& valores = m_valores[tabla.id];
        acceso.Tabla(tabla.vieja).RecorreAlmacenados([&](zdir n, const QByteArray& bytes) {
            PonLeida(ficha, n, bytes);
            for (const auto& [i, campo] : qAsConst(campos))
                ficha.GetCampo(i, valores[n][campo]);
        });
    }
}
