/*
 * Asks about a record after bringing its view to the front. TraeAlFrente climbs from the view
 * through its parents and turns the containers on the way to the page that holds it;
 * PreguntaSobreFicha then runs a modal box over the view. Switching pages and waiting for an
 * answer both let other code run that may destroy the view, so QPointers tell whether it still
 * exists.
 */
#include "clientgui/runner/PreguntaSobreFicha.h"

#include "clientgui/runner/VistaDePaginas.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCFicha.h"

#include <QCoreApplication>
#include <QDockWidget>
#include <QMdiArea>
#include <QMdiSubWindow>
#include <QPointer>
#include <QSplitter>
#include <QStackedWidget>
#include <QTabWidget>
#include <QToolBox>

void TraeAlFrente(QWidget& vista, const QWidget* dentroDe)
{
    const QPointer<QWidget> vive(&vista);
    for (QPointer<QWidget> w = &vista; w && w != dentroDe && !w->isWindow(); w = w->parentWidget()) {
        QWidget* encima = w->parentWidget();
        auto* pila = qobject_cast<QStackedWidget*>(encima);
        // A QTabWidget keeps its pages in an inner QStackedWidget. Switching through the tab
        // widget moves the tab bar along with the page.
        auto* pestanas = pila ? qobject_cast<QTabWidget*>(pila->parentWidget()) : nullptr;
        auto* ventana = qobject_cast<QMdiSubWindow*>(w);
        const bool deAsistente = pila && qobject_cast<QSplitter*>(pila->parentWidget()) &&
                                 dynamic_cast<VistaDePaginas*>(pila->parentWidget()->parentWidget());
        if (pestanas)
            pestanas->setCurrentWidget(w);
        else if (pila && !deAsistente)
            pila->setCurrentWidget(w);
        else if (auto* caja = qobject_cast<QToolBox*>(encima)) {
            // A QToolBox wraps its pages in scroll areas, so the child met while climbing is not
            // the page itself; the right page is the view or contains it.
            for (int i = 0; vive && i < caja->count(); ++i)
                if (caja->widget(i) == vive || caja->widget(i)->isAncestorOf(vive))
                    caja->setCurrentIndex(i);
        } else if (ventana && ventana->mdiArea())
            ventana->mdiArea()->setActiveSubWindow(ventana);
        else if (qobject_cast<QDockWidget*>(w))
            w->raise();
    }
}

void PonFocoALaVista(QWidget* widget, const QWidget* dentroDe)
{
    const QPointer<QWidget> vive(widget);
    if (vive)
        TraeAlFrente(*vive, dentroDe); // handlers hear of it
    if (vive)
        vive->setFocus(Qt::OtherFocusReason);
}

QMessageBox::StandardButton PreguntaSobreFicha(QWidget& vista, const ZCFicha* ficha, QString texto,
                                               QMessageBox::StandardButtons botones,
                                               QMessageBox::StandardButton defecto, const QString& titulo)
{
    const QString nombre = ficha ? IdentificaFicha(*ficha->GetRegistro()) : QString();
    // Without `%1` the name goes on a line above, but only when GetDir() is not 0. Without a
    // record `%1` becomes empty.
    if (texto.contains(QLatin1String("%1")))
        texto = texto.arg(nombre);
    else if (ficha && ficha->GetRegistro()->GetDir())
        texto = nombre + '\n' + texto;
    const QPointer<QWidget> vive(&vista);
    TraeAlFrente(vista); // handlers hear of it
    // Cancel comes back even when it is not among `botones`, so callers do best to test for the
    // answer that lets them go on.
    if (!vive)
        return QMessageBox::Cancel;
    // Whoever destroys the view meanwhile takes the question with it.
    const QPointer<QMessageBox> pregunta(new QMessageBox(QMessageBox::Question, titulo, texto, botones, &vista));
    pregunta->setTextFormat(Qt::PlainText); // names may look like markup
    pregunta->setDefaultButton(defecto);
    pregunta->exec();
    // The box is a child of the view and goes with it; on the stack it would then be destroyed
    // twice.
    if (!pregunta)
        return QMessageBox::Cancel;
    const auto respuesta = pregunta->standardButton(pregunta->clickedButton());
    delete pregunta;
    return respuesta;
}

bool PreguntaSiPierdeLoEscrito(QWidget& vista, const ZCFicha* ficha)
{
    // Cancel is the default and also the answer when the view goes away, so only an explicit
    // Discard gives up what was written.
    return PreguntaSobreFicha(
               vista, ficha,
               QCoreApplication::translate("PreguntaSobreFicha",
                                           "La aplicación ha cambiado en el servidor, y lo que ha escrito en %1 ya no "
                                           "se puede guardar.\n¿Descartarlo? Si cancela, puede copiar antes lo que "
                                           "necesite."),
               QMessageBox::Discard | QMessageBox::Cancel, QMessageBox::Cancel) == QMessageBox::Discard;
}
