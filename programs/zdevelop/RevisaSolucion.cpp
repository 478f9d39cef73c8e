/*
 * Checks the boxes of a solution, and those that inherit from them, before an installation and
 * decides whether it goes on. The boxes that need a look are gathered first, which also gives the
 * progress dialog its length. They are then gone through object by object, and a box without
 * errors is remembered with its builds, so that a later call passes over it until one of them
 * changes. If errors were found, a question lists the first of them, and its answer becomes the
 * result.
 */
#include "programs/zdevelop/RevisaSolucion.h"

#include "core/kinds/Marco.h"
#include "core/kinds/SinEfecto.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QHash>
#include <QMessageBox>
#include <QPushButton>

#include <algorithm>

namespace {

/// The builds of a box and of all that it inherits: while they stay the same nothing in it can have become wrong.
QString Builds(const ZCMapCaja* caja)
{
    // A box A of build 3 that inherits B of build 7 gives the lines "A 3" and "B 7". A new build
    // of B alone thus changes the text of A, which is looked through again.
    QList<const ZCMapCaja*> cajas{caja};
    caja->GetAllCajasHeredadas(cajas);
    QStringList builds;
    for (const ZCMapCaja* una : qAsConst(cajas))
        builds += una->GetIdentificador() + QLatin1Char(' ') + QString::number(una->GetBuild());
    return builds.join(QLatin1Char('\n'));
}

/// An application that opens with an empty window. One that others inherit need not be opened by itself.
bool FaltaMarco(const ZCMapCaja* caja)
{
    return caja->GetTipo() == ZCMapCaja::cajaAplicacion && !GetMarcoInicio(caja) && !EsHeredadaPorOtra(caja);
}

/// What is wrong in a box, a line for each object. False when it was cancelled.
bool Revisa(const ZCMapCaja* caja, ZCProgressModalDialog& progreso, QStringList& errores)
{
    for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
        QList<const ZCMapObjeto*> objetos;
        caja->GetObjetos(kind, objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            ZCMapErrorInfo info(kind, objeto->GetIdentificador(), nullptr);
            // Just the yes or no is used: an object with several errors still gives one line.
            if (objeto->GetErrores(&info)) {
                QString clase;
                objeto->GetMapInfoNombreSingular(clase);
                errores +=
                    QStringLiteral("%1: %2 %3").arg(caja->GetNombre(), clase, objeto->GetIdentificador().GetTexto());
            }
            progreso.setValue(progreso.value() + 1);
            // Lines already added for this box stay in the list, but the caller returns at once
            // and shows none of them.
            if (progreso.wasCanceled())
                return false;
        }
    }
    return true;
}

} // namespace

bool RevisaSolucion(ZCMainWindowDevelop& ventana, const ZCSitio* sitio)
{
    GetEstibador()->PonAlDia(sitio);          // the server installs what it has
    // Kept while the program runs. A box that is not in it gives a null string, which never equals
    // Builds, as that has at least the line of the box itself.
    static QHash<QString, QString> revisadas; // without errors, with their builds
    const QList<ZCMapCaja*> cajas = GetEstibador()->GetCajasDatos() + GetEstibador()->GetCajasAplicacion();
    QList<ZCMapCaja*> pendientes;
    int objetos = 0;
    for (ZCMapCaja* caja : cajas) {
        // A box of another solution counts, too, when it inherits from one of this solution,
        // directly or through others: a change here can break it there.
        const bool afectada =
            caja->GetSitio() == sitio || std::any_of(cajas.begin(), cajas.end(), [&](const ZCMapCaja* suya) {
                return suya->GetSitio() == sitio && caja->HeredasDeLaCaja_Recursivo(suya->GetIdentificador());
            });
        if (!afectada || revisadas.value(caja->GetIdentificador()) == Builds(caja))
            continue;
        pendientes += caja;
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            objetos += caja->GetNumeroObjetos(kind);
    }
    // The maximum is one above the number of objects, so that counting the last one does not reach
    // it; reset() ends the dialog.
    ZCProgressModalDialog progreso(ZCMainWindowDevelop::tr("Buscando errores en %1").arg(sitio->nombre),
                                   ZCMainWindowDevelop::tr("Cancelar"), objetos + 1, &ventana);
    QStringList errores;
    ZCMapCaja* conErrores = nullptr;
    for (ZCMapCaja* caja : qAsConst(pendientes)) {
        const bool faltaMarco = FaltaMarco(caja);
        if (faltaMarco)
            errores += ZCMainWindowDevelop::tr("%1: no tiene el marco AUTOEXEC, y se abrirá una ventana vacía")
                           .arg(caja->GetNombre());
        // Taken after the line about the frame, so that a missing frame alone does not count as an
        // error to be shown in an object. It still keeps the box from being remembered, and the
        // question comes again next time.
        const int antes = errores.size();
        // Boxes that were finished without errors before the cancel stay in `revisadas`, so the
        // next call need not repeat them.
        if (!Revisa(caja, progreso, errores))
            return false;
        if (errores.size() > antes && !conErrores)
            conErrores = caja;
        if (errores.size() == antes && !faltaMarco)
            revisadas.insert(caja->GetIdentificador(), Builds(caja));
    }
    progreso.reset();
    if (errores.isEmpty()) {
        if (pendientes.contains(ventana.GetCaja()))
            emit ventana.cajaRevisada(ventana.GetCaja()); // "Errores" may still show what is mended
        return true;
    }

    // With 13 errors the question shows ten lines and "y 3 más"; with ten there is no such line.
    constexpr int aLaVista = 10;
    QStringList lineas = errores.mid(0, aLaVista);
    if (errores.size() > aLaVista)
        lineas += ZCMainWindowDevelop::tr("y %1 más").arg(errores.size() - aLaVista);
    QMessageBox pregunta(
        QMessageBox::Warning, sitio->nombre,
        ZCMainWindowDevelop::tr("Hay errores. Si instala %1 así, los encontrarán sus usuarios.").arg(sitio->nombre),
        QMessageBox::NoButton, &ventana);
    // Escaped before the breaks are put in: the other way round, the <br> would be shown as text.
    pregunta.setInformativeText(
        lineas.join(QLatin1Char('\n')).toHtmlEscaped().replace(QLatin1Char('\n'), QLatin1String("<br>")));
    const QPushButton* instala =
        pregunta.addButton(ZCMainWindowDevelop::tr("Instalar de todos modos"), QMessageBox::AcceptRole);
    // The default button refuses, and as the only one with RejectRole it also answers to Escape.
    // Installing takes a deliberate click.
    pregunta.setDefaultButton(pregunta.addButton(conErrores ? ZCMainWindowDevelop::tr("Ver los errores")
                                                            : ZCMainWindowDevelop::tr("No instalar"),
                                                 QMessageBox::RejectRole));
    pregunta.exec();
    if (pregunta.clickedButton() == instala)
        return true;
    // Null when nothing but frames was missing: then there is no object to lead to, and the choice
    // stays as it was.
    if (conErrores) {
        ventana.EligeCaja(conErrores);
        ventana.MuestraErrores(conErrores);
    }
    return false;
}
