/*
 * Fills the widgets of form controls with sample content, chosen by the type of the control.
 * PonContenido gets the widget to fill, which can be the one inside a menu button, and leaves what
 * takes several steps to the small helpers. Controls that hold forms get their pages from
 * PonPaginas, which throws the old ones away and makes one for each subcontrol through the
 * AddSubFormulario methods. Each page is a form of its own in modoPrevio.
 */
#include "basegui/display/ZCMedidorWidget.h"
#include "basegui/display/ZClockWidget.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTextEdit.h"
#include "core/kinds/Control.h"
#include "core/kinds/Subcontrol.h"
#include "core/model/ZCImagen.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/controls/ZCCtrlBaseFormulario.h"
#include "devgui/designers/controls/ZCCtrlEdicionPVC.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZImageEdit.h"

#include <QAbstractSlider>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QMovie>
#include <QProgressBar>
#include <QPushButton>
#include <QStackedWidget>
#include <QTabWidget>
#include <QToolBox>

// What a control shows while there is no record. The attributes have been applied: they bring fonts, colours, ranges
// and pictures.

/// What has nothing to show is seen all the same.
static void PonFondoDeVacio(QWidget* widget, bool vacio)
{
    if (vacio) {
        widget->setBackgroundRole(QPalette::Base);
        widget->setAutoFillBackground(true);
    } else if (widget->parentWidget()) {
        // Taking the parent's role undoes an earlier empty state once there is something to show.
        widget->setBackgroundRole(widget->parentWidget()->backgroundRole());
    }
}

/// From its beginning.
static void PonTexto(QLineEdit* linea, const QString& texto)
{
    linea->setText(texto);
    // setText leaves the cursor at the end, which would scroll a long text to its tail.
    linea->setCursorPosition(0);
    linea->setModified(false);
}

static QString IconoDeTipo(EMITipoControl tipo)
{
    QString icono;
    GetMimeSourceIcosTipoControl(tipo, icono);
    return icono;
}

static void PonPelicula(QLabel* etiqueta, const QString& fichero)
{
    QMovie* pelicula = etiqueta->movie();
    if (!pelicula)
        return;
    PonFondoDeVacio(etiqueta, fichero.isEmpty());
    // With the same file nothing is restarted, so a refresh does not throw the film back to its
    // first frame.
    if (pelicula->fileName() == fichero)
        return;
    pelicula->stop();
    pelicula->setFileName(fichero);
    pelicula->start();
}

static void PonDibujo(const ZCMapObjeto* control, ZImageEdit* editor)
{
    // The largest there is: it may have to fill the field.
    static const QImage icono(IconoDeTipo(ctObjetoDibujo).replace(QLatin1String(".png"), QLatin1String("_g@2x.png")));
    editor->SetImagen(icono);
    editor->setViewMode(GetAspectoDibujoControl(control));
    editor->ActualizaSeleccionAspecto();
    editor->setReadOnly(GetSoloLecturaControl(control).GetTexto() == QLatin1String("1"));
}

static void PonReloj(const ZCMapObjeto* control, const QString& texto, ZClockWidget* reloj)
{
    // The formula is asked and not texto, because GetTextoControl answers the name when there is
    // no content. A text that is not a number counts as 0 in toInt.
    if (GetContenidoControl(control).isEmpty())
        reloj->setLocal();
    else
        reloj->setUTC(texto.toInt());
}

void ZCCtrlBaseFormulario::PonContenido(QWidget* widget)
{
    const ZCMapObjeto* control = GetMapObjeto();
    const QString texto = GetTextoControl();
    // The null pointer passed in only carries the class to cast to. A widget of another class is
    // left alone, so the cases below need no test of their own.
    const auto si = [widget](auto* clase, auto pon) {
        if (auto* w = qobject_cast<decltype(clase)>(widget))
            pon(w);
    };
    // Works on a copy and takes out every quote, not just the outer pair: "kg" gives kg.
    const auto sinComillas = [](const ZCFormula& formula) {
        return QString(formula.GetTexto()).remove(QLatin1Char('"'));
    };
    // Shared by bars and sliders, whose ranges may not hold it: a slider from 0 to 20 goes to 20,
    // while a progress bar ignores a value outside its range.
    constexpr int valor = 50;
    switch (GetTipoControl(control)) {
    case ctDibujo: PonFondoDeVacio(widget, !GetImagenDibujoControl(control)); break;
    case ctCajaDeGrupo:
        si((QGroupBox*)nullptr, [&](QGroupBox* w) {
            if (w->title() != texto)
                w->setTitle(texto);
        });
        break;
    case ctTextoEstatico: si((QLabel*)nullptr, [&](QLabel* w) { w->setText(texto); }); break;
    case ctEdicionAlfabetica:
    case ctDataCatcherEdit: si((QLineEdit*)nullptr, [&](QLineEdit* w) { PonTexto(w, texto); }); break;
    case ctBoton: si((QPushButton*)nullptr, [&](QPushButton* w) { w->setText(texto); }); break;
    case ctEdicionNumerica:
        si((ZNumberSpinBox*)nullptr, [&](ZNumberSpinBox* w) {
            w->setPrefix(sinComillas(GetPrefijoControl(control)));
            w->setSuffix(sinComillas(GetSufijoControl(control)));
        });
        break;
    case ctBarraDeProgreso: si((QProgressBar*)nullptr, [](QProgressBar* w) { w->setValue(valor); }); break;
    case ctDeslizador:
    case ctDial:
    case ctRueda: si((QAbstractSlider*)nullptr, [](QAbstractSlider* w) { w->setValue(valor); }); break;
    case ctVistaDeDatos: si((ZCCtrlEdicionPVC*)nullptr, [&](ZCCtrlEdicionPVC* w) { w->Init(control); }); break;
    case ctCajaDeTexto:
    case ctCajaDeTextoEnriquecido: si((ZTextEdit*)nullptr, [&](ZTextEdit* w) { w->SetText(texto); }); break;
    case ctPelicula: si((QLabel*)nullptr, [&](QLabel* w) { PonPelicula(w, texto); }); break;
    case ctVisorHtml:
        si((QLabel*)nullptr, [](QLabel* w) {
            w->setPixmap(QPixmap(IconoDeTipo(ctVisorHtml)));
            w->setAlignment(Qt::AlignLeft | Qt::AlignTop);
            PonFondoDeVacio(w, true);
        });
        break;
    case ctObjetoDibujo: si((ZImageEdit*)nullptr, [&](ZImageEdit* w) { PonDibujo(control, w); }); break;
    case ctReloj: si((ZClockWidget*)nullptr, [&](ZClockWidget* w) { PonReloj(control, texto, w); }); break;
    case ctEdicionFormula:
        si((ZFormulaEditBrowser*)nullptr, [&](ZFormulaEditBrowser* w) { w->setFormula(texto); });
        break;
    case ctEdicionSendaDeFichero:
    case ctEdicionSendaDeDirectorio:
        // The line edit is looked for inside the widget, at any depth; without one nothing is
        // shown.
        if (auto* linea = widget->findChild<QLineEdit*>())
            PonTexto(linea, texto);
        break;
    case ctSeparadorDeFormularios:
    case ctCajaDeFormularios:
    case ctPilaDeFormularios: PonPaginas(widget); break;
    default: break;
    }
}

// Pages

static QWidget* CreaPaginaDeFormulario(QWidget* padre, const ZCMapObjeto* subcontrol)
{
    // A subcontrol without a form still gets a page, though without content, so the page indexes
    // keep to the order of the subcontrols.
    auto* pagina = new ZCFormulario(padre, ZCContenedorControles::modoPrevio);
    if (ZCMapObjeto* formulario = GetMapObjetoFormularioSubcontrol(subcontrol))
        pagina->SetPagina(formulario);
    return pagina;
}

static QIcon IconoDeSubcontrol(const ZCMapObjeto* subcontrol)
{
    const ZCImagen* imagen = GetImagenIconoSubcontrol(subcontrol);
    return imagen && !imagen->isNull() ? QIcon(QPixmap::fromImage(imagen->GetImage())) : QIcon();
}

int ZCCtrlBaseFormulario::AddSubFormularioTab(QTabWidget* tabs, const ZCMapObjeto* subcontrol, bool& primerIcono)
{
    const ZCImagen* imagen = GetImagenIconoSubcontrol(subcontrol);
    // A tab widget has one icon size for all its tabs, and the first subcontrol with a picture
    // sets it. The pointer is tested first, so that a tab without a picture does not use up
    // primerIcono, which the caller starts as true and passes on from page to page.
    if (imagen && std::exchange(primerIcono, false)) {
        QSize size;
        ZCMapFormularioControles().CalculaSizeIconoControl(tabs, &imagen->GetImage(),
                                                           GetSizeIconoSubcontrol(subcontrol), size);
        tabs->setIconSize(size);
    }
    return tabs->addTab(CreaPaginaDeFormulario(tabs, subcontrol), IconoDeSubcontrol(subcontrol),
                        subcontrol->GetNombre());
}

int ZCCtrlBaseFormulario::AddSubFormularioToolBox(QToolBox* caja, const ZCMapObjeto* subcontrol)
{
    return caja->addItem(CreaPaginaDeFormulario(caja, subcontrol), IconoDeSubcontrol(subcontrol),
                         subcontrol->GetNombre());
}

int ZCCtrlBaseFormulario::AddSubFormularioStacked(QStackedWidget* pila, const ZCMapObjeto* subcontrol)
{
    // A stack shows neither titles nor icons, so just the page goes in.
    return pila->addWidget(CreaPaginaDeFormulario(pila, subcontrol));
}

void ZCCtrlBaseFormulario::PonPaginas(QWidget* widget)
{
    // At most one of these casts succeeds, and the loops and branches for the others do nothing.
    // Deleting a page also takes it out of its container, so count() goes down and the loop ends;
    // removeTab and its like would leave the page alive.
    auto* tabs = qobject_cast<QTabWidget*>(widget);
    auto* caja = qobject_cast<QToolBox*>(widget);
    auto* pila = qobject_cast<QStackedWidget*>(widget);
    // Nobody is inside: the pages go at once, before the forms that they show can.
    while (tabs && tabs->count())
        delete tabs->widget(tabs->count() - 1);
    while (caja && caja->count())
        delete caja->widget(caja->count() - 1);
    while (pila && pila->count())
        delete pila->widget(pila->count() - 1);
    const ZCSublista* subcontroles = GetMapObjeto()->GetSublista(moSubcontrol);
    if (!subcontroles)
        return;
    bool primerIcono = true;
    for (const ZCMapObjeto* subcontrol : *subcontroles) {
        if (tabs)
            AddSubFormularioTab(tabs, subcontrol, primerIcono);
        else if (caja)
            AddSubFormularioToolBox(caja, subcontrol);
        else if (pila)
            AddSubFormularioStacked(pila, subcontrol);
    }
}
