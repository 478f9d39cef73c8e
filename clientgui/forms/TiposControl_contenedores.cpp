/*
 * Builds the controls that hold other forms as pages: tabs, tool boxes, stacks and splitters. The
 * container is made first, then one form for each subcontrol that is to have a page, and PonPagina
 * puts each in the way its container needs. These rows give no functions for content, because each
 * page looks after its own controls.
 */
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZSplitter.h"
#include "clientgui/forms/widgets/ZStackedWidget.h"
#include "clientgui/forms/widgets/ZTabWidget.h"
#include "clientgui/forms/widgets/ZToolBox.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Subcontrol.h"
#include "core/model/ZCImagen.h"
#include "core/records/ZCFicha.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include <QApplication>
#include <QTabBar>
#include <QToolButton>

// Forms in a form. They are filled, written back and refreshed as forms.

namespace {

// The connection by name lets one template serve unrelated classes, as long as they have
// currentChanged(int). A splitter has no current page and is made with CreaWidget instead.
template<class W>
QWidget* CreaContenedor(ZCPVControlFormulario& f, ControlDeFormulario&)
{
    auto* contenedor = new W(&f);
    QObject::connect(contenedor, SIGNAL(currentChanged(int)), &f, SLOT(emitSignalCurrentChanged(int)));
    return contenedor;
}

/// Makes a form for each page that there is to be.
void CreaPaginas(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    for (const ZCMapObjeto* sub : GetSubObjetos(c.objeto, moSubcontrol)) {
        // Subcontrols without a page get an entry too, so the index is the place in the object and
        // not the one in the container. With true, false, true there are two tabs, and the third
        // subcontrol is on tab 1.
        c.paginas.append(f.HayPagina(sub));
        if (ZCPVControlFormulario* pagina = c.paginas.last() ? f.CreaSubFormulario(c.widget, sub) : nullptr)
            PonPagina(f, c, *pagina, sub, -1);
    }
}

QIcon IconoDePagina(const ZCMapObjeto* sub)
{
    QIcon icono;
    GetIconoSubControl(sub, icono);
    return icono;
}

/// On the tab of an extension table, creates its record or deletes it; the form says which.
void PonBotonDeExtension(const ZCPVControlFormulario& f, const ZCPVControlFormulario& pagina, const ZCMapObjeto* sub,
                         ZTabWidget& tabs, int n)
{
    const bool alta = estaActivoFlagsTablasExtensionSubcontrol(sub, insBotonAlta);
    const bool baja = estaActivoFlagsTablasExtensionSubcontrol(sub, insBotonBaja);
    // A button needs a record on both sides, in different tables, and at least one of the two
    // permissions. A page that shows the table of its parent form gets none.
    if (!f.GetFicha() || !pagina.GetFicha() || f.GetFicha()->GetTabla() == pagina.GetFicha()->GetTabla() ||
        !(alta || baja))
        return;
    // It needs no parent here, as the tab bar adopts it in setTabButton(). Nothing is connected:
    // the two properties say what it may do.
    auto* boton = new QToolButton;
    boton->setAutoRaise(true);
    boton->setProperty("bAlta", alta);
    boton->setProperty("bBaja", baja);
    tabs.tabBar()->setTabButton(n, QTabBar::RightSide, boton);
}

/// The first page with an icon decides on the size of all.
void PonTamanoDeIconos(ZTabWidget& tabs, const ZCMapObjeto* sub)
{
    const ZCImagen* imagen = GetImagenIconoSubcontrol(sub);
    // The first icon found on a tab clears `imagen`, which ends the loop and leaves the size as it
    // is. A page without an icon changes nothing either.
    for (int i = 0; imagen && i < tabs.count(); ++i)
        if (!tabs.tabIcon(i).isNull())
            imagen = nullptr;
    if (!imagen)
        return;
    QSize size;
    ZCMapFormularioControles().CalculaSizeIconoControl(&tabs, &imagen->GetImage(), GetSizeIconoSubcontrol(sub), size);
    tabs.setIconSize(size);
}

void PonEnSplitter(ZSplitter& splitter, ZCPVControlFormulario& pagina, int donde)
{
    // Along the split the page gives up its fixed minimum and expands, so that it can be dragged
    // small and takes spare room. Across it the policy is Minimum. The orientation must therefore
    // be set before pages are put in.
    if (splitter.orientation() == Qt::Vertical) {
        pagina.setMinimumHeight(0);
        pagina.setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Expanding);
    } else {
        pagina.setMinimumWidth(0);
        pagina.setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Minimum);
    }
    splitter.insertWidget(donde, &pagina);
}

} // namespace

void PonPagina(ZCPVControlFormulario& f, const ControlDeFormulario& c, ZCPVControlFormulario& pagina,
               const ZCMapObjeto* sub, int donde)
{
    if (auto* tabs = qobject_cast<ZTabWidget*>(c.widget)) {
        // This comes before the tab is inserted; afterwards the page's own icon would be found and
        // the size would not be set.
        PonTamanoDeIconos(*tabs, sub);
        // The button goes to the index that insertTab() returns, since `donde` may be -1 and then
        // names no tab.
        PonBotonDeExtension(f, pagina, sub, *tabs,
                            tabs->insertTab(donde, &pagina, IconoDePagina(sub), sub->GetNombre()));
    } else if (auto* caja = qobject_cast<ZToolBox*>(c.widget)) {
        caja->insertItem(donde, &pagina, IconoDePagina(sub), sub->GetNombre());
    } else if (auto* pila = qobject_cast<ZStackedWidget*>(c.widget)) {
        pila->insertWidget(donde, &pagina);
    } else if (auto* splitter = qobject_cast<ZSplitter*>(c.widget)) {
        PonEnSplitter(*splitter, pagina, donde);
    }
}

const TipoDeControl tipoSeparador = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        QWidget* widget = CreaContenedor<ZTabWidget>(f, c);
        auto* tabs = static_cast<ZTabWidget*>(widget);
        // tabBarClicked comes from the mouse and not from setCurrentIndex(), so a page that the
        // program opens is not entered here.
        QObject::connect(tabs, &QTabWidget::tabBarClicked, tabs, [tabs](int n) {
            if (QApplication::mouseButtons() & ~Qt::LeftButton)
                return;
            ZCEsperaServidor::Despues(tabs, [tabs, n] { // it opens after that
                // The click may not have opened the tab, for instance when it is disabled, or
                // another may have been opened since. Then no page is entered.
                if (tabs->currentIndex() == n)
                    EntraEnPagina(tabs->currentWidget());
            });
        });
        return widget;
    },
    CreaPaginas,
};

const TipoDeControl tipoCajaDeFormularios = {CreaContenedor<ZToolBox>, CreaPaginas};
const TipoDeControl tipoPila = {CreaContenedor<ZStackedWidget>, CreaPaginas};

const TipoDeControl tipoSplitter = {
    CreaWidget<ZSplitter>,
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        auto* splitter = WidgetDe<ZSplitter>(c);
        // First the orientation, because PonEnSplitter reads it for each page that CreaPaginas
        // makes.
        splitter->setOrientation(GetOrientacionSplitterQtControl(c.objeto));
        ZCMapFormularioControles().SetBordeQtControl(c.objeto, splitter);
        CreaPaginas(f, c);
    },
};
