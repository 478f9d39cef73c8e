#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZSplitter.h"
#include "clientgui/forms/widgets/ZStackedWidget.h"
#include "clientgui/forms/widgets/ZTabWidget.h"
#include "clientgui/forms/widgets/ZToolBox.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Subcontrol.h"
#include "core/model/ZCImagen.h"
#include "core/records/ZCFicha.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include <QTabBar>
#include <QToolButton>

// Forms in a form. They are filled, written back and refreshed as forms.

namespace {

/// Makes a form for each page that there is to be.
template<class F>
void CreaPaginas(ZCPVControlFormulario& f, const ControlDeFormulario& c, F pon)
{
    for (const ZCMapObjeto* sub : GetSubObjetos(c.objeto, moSubcontrol)) {
        if (ZCPVControlFormulario* pagina = f.CreaSubFormulario(c.widget, sub))
            pon(pagina, sub);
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
    if (!f.GetFicha() || !pagina.GetFicha() || f.GetFicha()->GetTabla() == pagina.GetFicha()->GetTabla() ||
        !(alta || baja))
        return;
    auto* boton = new QToolButton;
    boton->setAutoRaise(true);
    boton->setProperty("bAlta", alta);
    boton->setProperty("bBaja", baja);
    tabs.tabBar()->setTabButton(n, QTabBar::RightSide, boton);
}

} // namespace

const TipoDeControl tipoSeparador = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* tabs = new ZTabWidget(&f);
        QObject::connect(tabs, SIGNAL(currentChanged(int)), &f, SLOT(emitSignalCurrentChanged(int)));
        return tabs;
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        auto* tabs = WidgetDe<ZTabWidget>(c);
        bool primero = true;
        CreaPaginas(f, c, [&](ZCPVControlFormulario* pagina, const ZCMapObjeto* sub) {
            const ZCImagen* imagen = GetImagenIconoSubcontrol(sub);
            if (imagen && std::exchange(primero, false)) {
                QSize size;
                ZCMapFormularioControles().CalculaSizeIconoControl(tabs, &imagen->GetImage(),
                                                                   GetSizeIconoSubcontrol(sub), size);
                tabs->setIconSize(size);
            }
            const int n = tabs->addTab(pagina, IconoDePagina(sub), sub->GetNombre());
            PonBotonDeExtension(f, *pagina, sub, *tabs, n);
        });
    },
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
};

const TipoDeControl tipoCajaDeFormularios = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* caja = new ZToolBox(&f);
        QObject::connect(caja, SIGNAL(currentChanged(int)), &f, SLOT(emitSignalCurrentChanged(int)));
        return caja;
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        CreaPaginas(f, c, [&c](ZCPVControlFormulario* pagina, const ZCMapObjeto* sub) {
            WidgetDe<ZToolBox>(c)->addItem(pagina, IconoDePagina(sub), sub->GetNombre());
        });
    },
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
};

const TipoDeControl tipoPila = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* pila = new ZStackedWidget(&f);
        QObject::connect(pila, SIGNAL(currentChanged(int)), &f, SLOT(emitSignalCurrentChanged(int)));
        return pila;
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        CreaPaginas(f, c, [&c](ZCPVControlFormulario* pagina, const ZCMapObjeto*) {
            WidgetDe<ZStackedWidget>(c)->addWidget(pagina);
        });
    },
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
};

const TipoDeControl tipoSplitter = {
    CreaWidget<ZSplitter>,
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        auto* splitter = WidgetDe<ZSplitter>(c);
        splitter->setOrientation(GetOrientacionSplitterQtControl(c.objeto));
        ZCMapFormularioControles().SetBordeQtControl(c.objeto, splitter);
        CreaPaginas(f, c, [splitter](ZCPVControlFormulario* pagina, const ZCMapObjeto*) {
            if (splitter->orientation() == Qt::Vertical) {
                pagina->setMinimumHeight(0);
                pagina->setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Expanding);
            } else {
                pagina->setMinimumWidth(0);
                pagina->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Minimum);
            }
            splitter->addWidget(pagina);
        });
    },
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
};
