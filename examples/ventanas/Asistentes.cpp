/*
 * Adds entries to a list of windows, each with a file name, a title and a function that makes the
 * widget when it is called. A wizard gets one entry for each page to be seen, and each entry
 * starts a fresh wizard and drives it forward by clicking its own buttons. The functions hold the
 * solution by reference, so it has to outlive the list.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/model/ZCMapCaja.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"
#include "devgui/wizards/table/ZCNuevaTablaWizard.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QAction>
#include <QLineEdit>
#include <QListWidget>
#include <QPushButton>
#include <QTabWidget>
#include <QToolButton>

/// Goes on page by page. What is asked first is answered.
static QWidget* EnPagina(ZCBaseWizard* wizard, int pagina, int eleccion)
{
    wizard->show(); // a grid's wizard makes its first page now
    // Only lists on view take the row, and this happens once, before the first step. A list that
    // comes into view on a later page keeps the row it has.
    for (auto* lista : wizard->findChildren<QListWidget*>())
        if (lista->isVisible())
            lista->setCurrentRow(eleccion);
    // Fields on hidden pages are filled too, as long as they exist by now. Text that the wizard
    // has put there itself stays.
    for (auto* texto : wizard->findChildren<QLineEdit*>())
        if (texto->text().isEmpty())
            texto->setText(QStringLiteral("Facturas rectificadas"));
    // With 0 nothing is clicked and the first page stays. The adding buttons come after the
    // default one, so that a page just reached has its fields before the next round leaves it.
    for (int i = 0; i < pagina; ++i) {
        for (auto* boton : wizard->findChildren<QPushButton*>())
            if (boton->isDefault())
                boton->click();
        // Fields for a form or a grid.
        for (auto* boton : wizard->findChildren<QToolButton*>())
            if (boton->toolTip().startsWith(QStringLiteral("Añadir tod")))
                boton->click();
    }
    return wizard;
}

/// The wizards of the development environment, page by page.
void VentanasAsistentes(const Solucion& solucion, ListaVentanas& ventanas)
{
    const auto anade = [&](const QString& fichero, const QString& titulo, int paginas, int eleccion,
                           const std::function<ZCBaseWizard*()>& crea) {
        // With "tabla" and 6 pages this gives asistente_tabla_0 to asistente_tabla_5, titled from
        // "Nueva tabla: 1" to "Nueva tabla: 6". The inner function copies crea and i, which are
        // gone when it is called.
        for (int i = 0; i < paginas; ++i)
            ventanas +=
                {QStringLiteral("asistente_%1_%2").arg(fichero).arg(i), QStringLiteral("%1: %2").arg(titulo).arg(i + 1),
                 [=] { return EnPagina(crea(), i, eleccion); }};
    };
    const ZCIdentificadorRef facturas = Ref(solucion.datos, moTabla, "FACTURAS");
    const auto tabla = [&solucion] { return new ZCNuevaTablaWizard(solucion.datos, nullptr); };
    // The kind of table serves as the row to select, so the wizard's list has to keep the order of
    // these constants.
    anade(QStringLiteral("tabla"), QStringLiteral("Nueva tabla"), 6, DatosTabla::claseMaestro, tabla);
    anade(QStringLiteral("submaestro"), QStringLiteral("Nuevo submaestro"), 2, DatosTabla::claseSubmaestro, tabla);
    anade(QStringLiteral("arbol"), QStringLiteral("Nueva tabla arbolada"), 2, DatosTabla::claseArbol, tabla);
    anade(QStringLiteral("extension"), QStringLiteral("Nueva extensión"), 2, DatosTabla::claseExtension, tabla);
    anade(QStringLiteral("formulario"), QStringLiteral("Nuevo formulario"), 3, 4,
          [&solucion, facturas] { return new ZCNuevoFormularioWizard(solucion.aplicacion, facturas, true, nullptr); });
    // One step leads to the page with the tabs, and its fourth tab is chosen only then. The wizard
    // must have a tab widget, as the result of the search is used unchecked.
    ventanas += {QStringLiteral("asistente_formulario_botones"), QStringLiteral("Nuevo formulario: botones"),
                 [&solucion, facturas] {
                     QWidget* wizard =
                         EnPagina(new ZCNuevoFormularioWizard(solucion.aplicacion, facturas, true, nullptr), 1, 4);
                     wizard->findChild<QTabWidget*>()->setCurrentIndex(3);
                     return wizard;
                 }};
    anade(QStringLiteral("rejilla"), QStringLiteral("Nueva rejilla"), 4, 0,
          [&solucion, facturas] { return new ZCNuevaRejillaWizard(solucion.aplicacion, facturas, true, nullptr); });
}
