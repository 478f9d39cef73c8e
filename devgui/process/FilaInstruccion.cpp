/*
 * Answers the display roles for one instruction, so that the lists showing it agree on text, icon,
 * font and colour. GetFilaInstruccion hands each role to a helper, and GetPuntoInstruccion takes
 * font and colour from it for the mark column. An empty QVariant leaves the role to the view's
 * default.
 */
#include "devgui/process/FilaInstruccion.h"

#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFormula.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

QString GetTextoFila(const ZCMapObjeto* instruccion)
{
    QString texto;
    ZCFormula::CambiaIdCajaPorNombreCaja(GetDescripcionPublicaInstruccion(instruccion), texto);
    // Done after the names are put in, so that a line break in them goes too.
    return texto.replace(QLatin1Char('\n'), QLatin1Char(' '));
}

static QVariant GetFuenteFila(const ZCMapObjeto* instruccion)
{
    QFont fuente;
    // Disabled wins over the kind of command: a disabled ciRem is italic and not bold.
    if (GetDesactivadaInstruccion(instruccion))
        fuente.setItalic(true);
    else if (GetComandoInstruccion(instruccion) == ciRem)
        fuente.setWeight(QFont::Bold);
    else
        return {};
    return fuente;
}

static QVariant GetColorFila(const ZCMapObjeto* instruccion)
{
    // Tested first, so a disabled ciDebugAssert has the disabled colour. The printed listing
    // recognises disabled lines by it.
    if (GetDesactivadaInstruccion(instruccion))
        return GetColorDesactivada();
    const EMIComandoInstruccion comando = GetComandoInstruccion(instruccion);
    return comando == ciMensajeToDebugOutput || comando == ciDebugAssert ? GetColorDepuracion() : QVariant();
}

QVariant GetFilaInstruccion(const ZCMapObjeto* instruccion, int role)
{
    switch (role) {
    case Qt::DisplayRole: return GetTextoFila(instruccion);
    case Qt::DecorationRole: {
        QString ruta;
        GetMimeSourceIcosComandoInstruccion(instruccion, ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    case Qt::FontRole: return GetFuenteFila(instruccion);
    case Qt::ForegroundRole: return GetColorFila(instruccion);
    default: return {};
    }
}

QVariant GetPuntoInstruccion(const ZCMapObjeto* instruccion, int role)
{
    switch (role) {
    case Qt::DecorationRole:
        // No icon without a breakpoint; with one, the icon depends on whether the instruction is
        // disabled.
        if (!instruccion->TieneEstilo(eoPuntoInterrupcion))
            return {};
        return GetGestorRecursos()->GetIcono(GetDesactivadaInstruccion(instruccion) ? ZCGestorRecursos::td_quitarpunto
                                                                                    : ZCGestorRecursos::td_addpunto);
    case Qt::BackgroundRole: return QColor(240, 240, 240);
    case Qt::FontRole:
    case Qt::ForegroundRole: return GetFilaInstruccion(instruccion, role);
    default: return {};
    }
}
