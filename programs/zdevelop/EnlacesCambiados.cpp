#include "programs/zdevelop/EnlacesCambiados.h"

#include "basegui/app/ZCSettings.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

/// When solutions were first opened here by a program that names links in this way.
static QDateTime GetDesde()
{
    const QString clave = QStringLiteral("enlacesPropiosDesde");
    ZCSettings ajustes;
    if (!ajustes.contains(clave))
        ajustes.setValue(clave, QDateTime::currentDateTime());
    return ajustes.value(clave).toDateTime();
}

/// What names the object in projects of the solution that nobody has saved since.
static void AnadeQuienesLoNombran(const ZCMapObjeto* enlace, const ZCSitio* sitio, const QDateTime& desde,
                                  QStringList& nombran)
{
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(enlace, usuarios);
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        for (const ZCInspectorUsoItem& uso : usuario.usos) {
            const ZCMapCaja* caja = uso.objeto->GetCaja();
            const QString linea =
                usuario.ObtenerIDLegible() + QStringLiteral(": ") + enlace->GetIdentificador().GetTexto();
            if (!uso.objeto->EsObjetoAuto() && caja && caja->GetSitio() == sitio && caja->GetFechaBuild().isValid() &&
                caja->GetFechaBuild() < desde && !nombran.contains(linea))
                nombran.append(linea);
        }
}

void AvisaEnlacesCambiados(const ZCSitio* sitio)
{
    const QDateTime desde = GetDesde();
    QStringList nombran;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos()) {
        const ZCSubcaja* tablas = caja->GetSubcaja(moTabla);
        for (const ZCMapObjeto* tabla : tablas ? *tablas : ZCSubcaja()) {
            // By the name that each would have alone, and then by project.
            QMap<QByteArray, QMap<QString, const ZCMapObjeto*>> tocayos;
            QList<const ZCMapObjeto*> derivados;
            tabla->GetObjetos(moHistorico, derivados);
            tabla->GetObjetos(moCampo, derivados);
            for (const ZCMapObjeto* derivado : qAsConst(derivados)) {
                const bool plural = derivado->GetTipo() == moHistorico;
                const ZCMapObjeto* otra =
                    derivado->EsObjetoAuto() || plural
                        ? GetEstibador()->GetObjeto(moTabla, plural ? GetIDTablaHistorico(derivado)
                                                                    : GetIDTablaEnlazada(derivado))
                        : nullptr;
                if (otra)
                    tocayos[(plural ? ComponerIDHistorico(otra->GetIdentificador(), GetIndiceHistorico(derivado))
                                    : ComponerIDCampoExtension(otra))
                                .GetID()]
                        .insert(otra->GetCaja()->GetIdentificador(), derivado);
            }
            for (auto it = tocayos.cbegin(); it != tocayos.cend(); ++it)
                if (it->size() > 1 && it->first()->GetIdentificador().GetID() != it.key())
                    for (const ZCMapObjeto* enlace : *it)
                        AnadeQuienesLoNombran(enlace, sitio, desde, nombran);
        }
    }
    if (!nombran.isEmpty())
        SendMensajeError(ZCMainWindowDevelop::tr(
                             "Dos proyectos tienen una tabla que se llama igual. Donde se nombra el enlace con ella, "
                             "ahora es la del proyecto de su maestro, y la otra lleva un número. Compruebe a cuál se "
                             "refieren estos objetos, y guarde sus proyectos:\n\n%1")
                             .arg(nombran.join(QLatin1Char('\n'))));
}
