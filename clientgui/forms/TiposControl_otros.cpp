#include "basegui/editors/ZFilePathEditBrowser.h"
#include "clientgui/forms/TiposControl_comun.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZTreeMenu.h"

#include <QWebFrame>
#include <QWebPage>
#include <QWebView>

// Formulas, paths, menus and pages of the web.

namespace {

template<bool directorio>
QWidget* CreaSenda(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    auto* editor = new ZFilePathEditBrowser(&f, false, directorio);
    c.editor = editor->lineEdit();
    QObject::connect(editor->lineEdit(), SIGNAL(textEdited(QString)), &f, SLOT(onControlEdit_TextEdited(QString)));
    return editor;
}

QVariant MuestraSenda(const ControlDeFormulario& c) { return EditorDe<QLineEdit>(c)->text(); }

void SoloLecturaBoton(ZCPVControlFormulario&, ControlDeFormulario& c, bool solo)
{
    if (WidgetDe<ZAbstractBrowser>(c)->isReadOnly() != solo)
        WidgetDe<ZAbstractBrowser>(c)->setReadOnly(solo);
}

} // namespace

const TipoDeControl tipoSendaDeFichero = {
    CreaSenda<false>, nullptr, TextoDe, PonTextoDeLinea, MuestraSenda, EscribeTexto, SoloLecturaBoton,
};
const TipoDeControl tipoSendaDeDirectorio = {
    CreaSenda<true>, nullptr, TextoDe, PonTextoDeLinea, MuestraSenda, EscribeTexto, SoloLecturaBoton,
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
        WidgetDe<ZFormulaEditBrowser>(c)->setFormula(texto.toString());
        EditorDe<QLineEdit>(c)->setCursorPosition(0);
    },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZFormulaEditBrowser>(c)->getFormula()); },
    EscribeTexto,
    SoloLecturaBoton,
};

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
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
};

const TipoDeControl tipoVisorHtml = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) -> QWidget* {
        auto* visor = new ZCWebView(GetBarraHerramientasControl(c.objeto) != brhNinguna, false, &f);
        const auto avisa = [&f, visor](EMISignalEventoConnect signal, const QVariant& valor) {
            emit f.signalPVC(signal, visor, valor);
        };
        QObject::connect(visor, &ZCWebView::linkClicked, &f, [avisa](const QUrl& url) { avisa(sgLinkClicked, url); });
        QObject::connect(visor, &ZCWebView::loadProgress, &f, [avisa](int n) { avisa(sgLoadProgress, n); });
        QObject::connect(visor, &ZCWebView::loadFinished, &f, [avisa](bool bien) { avisa(sgLoadFinished, bien); });
        QObject::connect(visor, &ZCWebView::urlChanged, &f, [avisa](const QUrl& url) { avisa(sgUrlChanged, url); });
        QObject::connect(visor, &ZCWebView::loadStarted, &f, [&f, visor] { emit f.signalPVC(sgLoadStarted, visor); });
        QObject::connect(visor, &ZCWebView::contentsChanged, &f,
                         [&f, visor] { emit f.signalPVC(sgContentsChanged, visor); });
        return visor;
    },
    nullptr,
    DireccionDe,
    [](ControlDeFormulario& c, const QVariant& texto) {
        auto* visor = WidgetDe<ZCWebView>(c);
        if (GetTipoContenidoVisorHtmlControl(c.objeto) == 1 || !texto.isValid())
            visor->GetWebView()->setHtml(texto.toString());
        else if (!texto.toString().isEmpty())
            visor->load(ZCWebView::GeneraUrlOk(texto.toString()));
    },
    nullptr,
    nullptr,
    nullptr,
};
