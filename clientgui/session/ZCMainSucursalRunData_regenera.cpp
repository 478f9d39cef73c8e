/*
 * Rebuilds the indexes or the data area of a table, or a complex index, by a call to the server
 * that can show its progress. The three methods choose the texts, the name to show and the remote
 * function, and RegeneraEnServidor does the rest: it sets up the dialog, passes on a progress
 * callback and turns the resulting code into a bool. Tables in memory are settled before that,
 * without a remote call.
 */
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/ZCProgressModalDialog.h"

#include <QCoreApplication>

#include <memory>

namespace {

// `operacion` goes untranslated into the error report. The other two are only marked for
// translation here and pass through TrObjeto when used, in the same "QObject" context; `que` needs
// its %1 for the name.
struct TextosRegenera
{
    const char* operacion;
    const char* titulo;
    const char* que;
};

const TextosRegenera textosIndices{"RegenerarIndicesTabla", QT_TRANSLATE_NOOP("QObject", "Regeneración de índices"),
                                   QT_TRANSLATE_NOOP("QObject", "Tabla %1")};
// Must stay below textosIndices, whose `que` it reads when it is initialised.
const TextosRegenera textosDatos{"RegenerarDatosTabla", QT_TRANSLATE_NOOP("QObject", "Regeneración de datos"),
                                 textosIndices.que};
const TextosRegenera textosComplejo{"RegenerarIndiceComplejo",
                                    QT_TRANSLATE_NOOP("QObject", "Regeneración de indice complejo"),
                                    QT_TRANSLATE_NOOP("QObject", "Indice %1")};

QString TrObjeto(const char* texto) { return QCoreApplication::translate("QObject", texto); }

/// What the server is doing, by the letter with which its texts begin.
QString FaseRegenera(const QString& texto)
{
    static const struct
    {
        char codigo;
        const char* fase;
    } fases[] = {{'0', QT_TRANSLATE_NOOP("QObject", "Leyendo fichas")},
                 {'1', QT_TRANSLATE_NOOP("QObject", "Ordenando claves")},
                 {'2', QT_TRANSLATE_NOOP("QObject", "Indexando claves")},
                 {'C', QT_TRANSLATE_NOOP("QObject", "Reparando contenedor")},
                 {'D', QT_TRANSLATE_NOOP("QObject", "Reparando área de datos")}};
    // An empty text, or one that begins with another letter, falls through to an empty phase.
    for (const auto& f : fases)
        if (texto.startsWith(QLatin1Char(f.codigo)))
            return TrObjeto(f.fase);
    return QString();
}

QString FaseDeIndice(const QString& indice, const QString& texto)
{
    // Both values go into one arg call, which replaces in a single pass, so a "%2" inside an index
    // name is left alone. Index X with a text beginning with '1' gives "Indice X: Ordenando
    // claves" before translation.
    return TrObjeto(QT_TRANSLATE_NOOP("QObject", "Indice %1: %2")).arg(indice, FaseRegenera(texto));
}

QString NombreDe(const ZCMapObjeto* objeto, const ZCIdentificadorPrimario& id)
{
    // An object that the box does not know is shown by its identifier, so the dialog has a name in
    // either case.
    return objeto ? objeto->GetNombre() : QString::fromLatin1(id.GetID());
}

/// Asks the server, behind a dialog if one is wanted. `descripcion` makes its text from what the server tells. A cancel
/// is no failure: the server goes on.
template<class Descripcion>
bool RegeneraEnServidor(ZCMainSucursalRunData* sucursal, const TextosRegenera& textos,
                        const ZCIdentificadorPrimario& id, const QString& nombre, bool conDialogo, QWidget* padre,
                        const Descripcion& descripcion,
                        unsigned short (*pide)(const QString&, const QString&, const ZCIdentificadorPrimario&,
                                               const LlamadaZatp::Progreso&))
{
    std::unique_ptr<ZCProgressModalDialog> dialogo;
    // Stays an empty function when no dialog is wanted.
    LlamadaZatp::Progreso progreso;
    if (conDialogo) {
        const QString que = TrObjeto(textos.que).arg(nombre);
        constexpr int ancho = 64; // room for what the label will say
        dialogo = std::make_unique<ZCProgressModalDialog>(
            que + QString(ancho, QLatin1Char(' ')), TrObjeto(QT_TRANSLATE_NOOP("QObject", "Cancelar")), 100, padre);
        dialogo->setWindowTitle(TrObjeto(textos.titulo));
        dialogo->m_prefijo = que;
        dialogo->presentar();
        dialogo->setValue(0);
        // Captures locals by reference, so it may be called only while `pide` runs. The percentage
        // is set at each call, but the label keeps its last text when none comes; false tells the
        // caller that the user has cancelled.
        progreso = [&](int porCiento, const QString& texto) {
            if (!texto.isEmpty())
                dialogo->setDescripcion(descripcion(texto));
            dialogo->setValue(porCiento);
            return !dialogo->wasCanceled();
        };
    }
    const unsigned short codigo = pide(sucursal->GetServidor(), sucursal->GetEnganche(), id, progreso);
    // Taken as success with or without a dialog; other codes are left to InformaEnlace.
    if (codigo == ErrorZatp::errorCierreComando)
        return true;
    return sucursal->InformaEnlace(codigo, QString::fromLatin1(textos.operacion));
}

} // namespace

bool ZCMainSucursalRunData::RegenerarIndicesTabla(const ZCIdentificadorPrimario& tabla, bool progreso, QWidget* padre)
{
    if (EsTablaEnMemoria(tabla)) {
        ZCRunTablaMemClient* memoria = GetTablaEnMemoria(tabla);
        // A table in memory that is not held here has nothing to rebuild and counts as done.
        return !memoria || memoria->RegenerarIndicesTabla(progreso, padre);
    }
    const ZCMapObjeto* objeto = GetCaja()->GetObjeto(moTabla, tabla);
    return RegeneraEnServidor(
        this, textosIndices, tabla, NombreDe(objeto, tabla), progreso, padre,
        [&](const QString& texto) {
            // The index identifier starts at the third character: "1 AB" is phase '1' of index AB.
            // A text of one or two characters leaves it empty, and then the phase is shown alone.
            const ZCIdentificadorPrimario indice(texto.mid(2).toLatin1());
            if (indice.IsEmpty())
                return FaseRegenera(texto);
            return FaseDeIndice(NombreDe(objeto ? objeto->GetObjeto(moIndice, indice) : nullptr, indice), texto);
        },
        RemotoRunUtilRegenIndicesTabla);
}

bool ZCMainSucursalRunData::RegenerarDatosTabla(const ZCIdentificadorPrimario& tabla, bool progreso, QWidget* padre)
{
    if (EsTablaEnMemoria(tabla)) // there is nothing to repair
        return !GetTablaEnMemoria(tabla);
    return RegeneraEnServidor(this, textosDatos, tabla, NombreDe(GetCaja()->GetObjeto(moTabla, tabla), tabla), progreso,
                              padre, FaseRegenera, RemotoRunUtilRegenAreaDatosTabla);
}

bool ZCMainSucursalRunData::RegenerarIndiceComplejo(const ZCIdentificadorPrimario& indice, bool progreso,
                                                    QWidget* padre)
{
    const QString nombre = NombreDe(GetCaja()->GetObjeto(moIndiceComplejo, indice), indice);
    // The index is known beforehand, so its name is put before each phase and nothing but the
    // first letter is read from the server's text.
    return RegeneraEnServidor(
        this, textosComplejo, indice, nombre, progreso, padre,
        [&](const QString& texto) { return FaseDeIndice(nombre, texto); }, RemotoRunUtilRegenIndiceComplejo);
}
