/*
 * Connects path editors, a formula editor, a tree menu and a web view to the form. In the first
 * two c.widget is the whole with its button and c.editor the line edit within it. The menu has no
 * value and passes on what is activated. The web view shows source code or an address, and its
 * events reach handlers through signalPVC from the event loop, not from inside the engine.
 */
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZTreeMenu.h"

// Formulas, paths, menus and pages of the web.

namespace {

// The choice between file and directory is a template argument so that each version can stand in a
// table as a plain function.
template<bool directorio>
QWidget* CreaSenda(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    auto* editor = new ZFilePathEditBrowser(&f, false, directorio);
    // Has to be set here: CreaControl puts the whole widget in an empty c.editor, and the
    // functions below expect a line edit there.
    c.editor = editor->lineEdit();
    // textEdited comes from typing and not from setText, so showing a record does not count as an
    // edit.
    QObject::connect(editor->lineEdit(), SIGNAL(textEdited(QString)), &f, SLOT(onControlEdit_TextEdited(QString)));
    return editor;
}

void AjustaSenda(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    EditorDe<ZLineEdit>(c)->SetLetras(LetrasDeSenda(f.GetMapEscritoControl(c.objeto)));
}

void EscribeSenda(ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& senda)
{
    f.ControlToFicha(c.objeto, ZCDato(senda.toString()));
}

QVariant MuestraSenda(const ControlDeFormulario& c) { return EditorDe<QLineEdit>(c)->text(); }

// Gets the whole widget and not the line edit in c.editor, so that the button goes with it.
void SoloLecturaBoton(ZCPVControlFormulario&, ControlDeFormulario& c, bool solo)
{
    SoloLectura(WidgetDe<ZAbstractBrowser>(c), solo);
}

} // namespace

const TipoDeControl tipoSendaDeFichero = {
    CreaSenda<false>, AjustaSenda, TextoDe, PonTextoDeLinea, MuestraSenda, EscribeSenda, SoloLecturaBoton,
};
const TipoDeControl tipoSendaDeDirectorio = {
    CreaSenda<true>, AjustaSenda, TextoDe, PonTextoDeLinea, MuestraSenda, EscribeSenda, SoloLecturaBoton,
};

const TipoDeControl tipoEdicionFormula = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
        auto* editor = new ZFormulaEditBrowser(&f);
        c.editor = editor->lineEdit();
        QObject::connect(editor->lineEdit(), SIGNAL(textEdited(QString)), &f, SLOT(onControlEdit_TextEdited(QString)));
        return editor;
    },
    nullptr,
    TextoDe,
    [](ControlDeFormulario& c, const QVariant& texto) {
        // The formula goes in and out through the outer widget, by setFormula and getFormula, and
        // not as the plain text of the line edit.
        WidgetDe<ZFormulaEditBrowser>(c)->setFormula(texto.toString());
        // After a new text the cursor stands at its end, and a long formula would show its tail.
        EditorDe<QLineEdit>(c)->setCursorPosition(0);
    },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZFormulaEditBrowser>(c)->getFormula()); },
    EscribeTexto,
    SoloLecturaBoton,
};

// Ends after its first function: nothing is read from the record or written to it.
const TipoDeControl tipoMenuArbolado = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
        auto* menu = new ZTreeMenu(&f);
        menu->SetActivarOnClick(c.objeto->TieneEstilo(eoSimpleClickDispara));
        menu->SetOnlyOneExpanded(c.objeto->TieneEstilo(eoUnaRamaAbierta));
        QObject::connect(menu, &ZTreeMenu::objetoActivated, &f, &ZCPVControlFormulario::onTreeMenuActivated);
        QObject::connect(menu, &ZTreeMenu::actionStockActivated, &f,
                         &ZCPVControlFormulario::onTreeMenuActionStockActivated);
        return menu;
    },
};

const TipoDeControl tipoVisorHtml = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
        ZCWebView* visor = ZCWebView::Crea(GetBarraHerramientasControl(c.objeto) != brhNinguna, false, &f);
        // Handlers get this inner view as the sender, and CreaControl filters its events as well
        // as those of visor.
        c.editor = visor->GetWebView();
        // The engine is still at work when it tells something, and a handler may open a dialog or close the form.
        const auto avisa = [&f, visor](auto signal, EMISignalEventoConnect evento) {
            // With visor as the context Qt drops the calls still waiting when it is deleted. The
            // form deletes its widgets first in its destructor, so f still exists whenever one is
            // delivered.
            QObject::connect(
                visor, signal, visor,
                [&f, visor, evento](const auto& valor) {
                    emit f.signalPVC(evento, visor->GetWebView(), QVariant(valor));
                },
                Qt::QueuedConnection);
        };
        // For signals without an argument, which the lambda above could not take.
        const auto avisaSinValor = [&f, visor](auto signal, EMISignalEventoConnect evento) {
            QObject::connect(
                visor, signal, visor, [&f, visor, evento] { emit f.signalPVC(evento, visor->GetWebView()); },
                Qt::QueuedConnection);
        };
        // Queued calls arrive in the order in which they were emitted: a handler hears of
        // loadStarted before the loadFinished that follows it.
        avisa(&ZCWebView::linkClicked, sgLinkClicked);
        avisa(&ZCWebView::loadProgress, sgLoadProgress);
        avisa(&ZCWebView::loadFinished, sgLoadFinished);
        avisa(&ZCWebView::urlChanged, sgUrlChanged);
        avisaSinValor(&ZCWebView::loadStarted, sgLoadStarted);
        avisaSinValor(&ZCWebView::contentsChanged, sgContentsChanged);
        return visor;
    },
    nullptr,
    DireccionDe,
    [](ControlDeFormulario& c, const QVariant& texto) {
        auto* visor = WidgetDe<ZCWebView>(c);
        // Type 1 has the source of the page itself as its content. An empty text goes the same way
        // and gives an empty page, since there is no address to build.
        if (GetTipoContenidoVisorHtmlControl(c.objeto) == 1 || texto.toString().isEmpty())
            visor->setSourceCode(texto.toString());
        else
            visor->MuestraOEnlaza(ZCWebView::GeneraUrlOk(texto.toString()));
    },
};
