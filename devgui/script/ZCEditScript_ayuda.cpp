/*
 * Shows the class reference in a web view beside the script, and prints the script or exports it
 * to PDF. The view is made when help is first wanted; after that it is shown and hidden together
 * with its actions in the toolbar. m_ayudaCargada records that a page has been asked for, so that
 * showing the help again keeps the page. Printing and exporting each prepare a printer and share
 * ImprimeCodigo.
 */
#include "basegui/app/ZCAction.h"
#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/reports/ZCTrabajoImpresion.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <Qsci/qsciprinter.h>
#include <Qsci/qsciscintilla.h>

#include <QPrintDialog>
#include <QSplitter>
#include <QToolBar>
#include <QToolButton>

// The reference beside the script, and the script on paper.

QString ZCEditScript::baseLibraryHelpPath() { return QStringLiteral("qrc:/Resources/ClasesDocHtml"); }

// The pages are in the resources of the program, so the help needs no network.
QUrl ZCEditScript::urlAyudaIndex()
{
    return QUrl(baseLibraryHelpPath() + QLatin1String("/index.html"), QUrl::TolerantMode);
}

void ZCEditScript::AseguraAyuda()
{
    // May be called repeatedly: the view is made once, and not at all in a window without help.
    // The splitter and the toolbar must exist by then.
    if (m_ayuda || !m_conAyuda)
        return;
    using R = ZCGestorRecursos;
    // Made without a parent, as the splitter adopts it a few lines below.
    m_ayuda = ZCWebView::Crea(false, false, nullptr);
    m_ayuda->PonPapelBlanco();
    m_ayuda->setTextSizeMultiplier(m_dTextSizeMultiplierAyuda);
    connect(m_ayuda, &ZCWebView::fontSizeChanged, this, &ZCEditScript::onFontSizeChangedAyuda);
    m_divisor->addWidget(m_ayuda);
    m_divisor->setStretchFactor(1, 1);
    // Two thirds for the script and one for the help: a width of 900 gives 600 and 300.
    m_divisor->setSizes({2 * m_divisor->width() / 3, m_divisor->width() / 3});

    auto* inicio = new QAction(GetGestorRecursos()->GetIcono(R::a_web_home, 0), tr("Página de inicio"), this);
    connect(inicio, &QAction::triggered, m_ayuda, [this] { m_ayuda->load(urlAyudaIndex()); });
    m_accionesAyuda = m_ayuda->GetAtrasYAdelante() << inicio;
    m_toolBar->addActions(m_accionesAyuda);
    // Added to the list after addActions, because addWidget has already put it in the bar. The
    // action it returns is what hides the button; hiding the widget itself would not do in a
    // toolbar.
    m_accionesAyuda += m_toolBar->addWidget(m_ayuda->createToolButtonMenuZoom(tr("Tamaño fuente de la ayuda")));
}

void ZCEditScript::showAyuda(bool bShow)
{
    if (bShow)
        AseguraAyuda();
    // Hiding help that was never shown, or asking for it in a window that has none.
    if (!m_ayuda)
        return;
    m_ayuda->setVisible(bShow);
    for (QAction* accion : qAsConst(m_accionesAyuda))
        accion->setVisible(bShow);
}

void ZCEditScript::onVerAyuda(bool bShow)
{
    showAyuda(bShow);
    // Only the first showing loads the index. Later the view returns with the page it had.
    if (!m_ayuda || m_ayudaCargada)
        return;
    m_ayuda->load(urlAyudaIndex());
    m_ayudaCargada = true;
}

QStringList ZCEditScript::extractCurrentContext() const
{
    return extractContextAt(int(m_editor->SendScintilla(QsciScintilla::SCI_GETCURRENTPOS)));
}

QString ZCEditScript::getClassFromContext(const QString& palabra) const
{
    static const QHash<QString, QString> clases{{QStringLiteral("theRoot"), QStringLiteral("ZRoot")},
                                                {QStringLiteral("theRegister"), QStringLiteral("ZRegister")},
                                                {QStringLiteral("theRegisterIn"), QStringLiteral("ZRegister")},
                                                {QStringLiteral("theRegisterOut"), QStringLiteral("ZRegister")},
                                                {QStringLiteral("theRegisterListIn"), QStringLiteral("ZRegisterList")},
                                                {QStringLiteral("theRegisterListOut"), QStringLiteral("ZRegisterList")},
                                                {QStringLiteral("theMainWindow"), QStringLiteral("ZMainWindow")},
                                                {QStringLiteral("theApp"), QStringLiteral("ZApp")},
                                                {QStringLiteral("theSender"), QStringLiteral("QWidget")}};
    // A word that is not one of these global objects is taken as the name of a class:
    // theRegisterIn gives ZRegister, and ZRegister stays as it is.
    return clases.value(palabra, palabra);
}

void ZCEditScript::onAyudaContext()
{
    if (!m_editor || !m_conAyuda)
        return;
    // Just the mark of the button. setChecked does not emit triggered, so the view has to be shown
    // by the next line.
    m_verAyuda->setChecked(true);
    showAyuda(true);
    const QStringList palabras = extractCurrentContext();
    // value() covers an empty list as well as an empty first word.
    if (palabras.value(0).isEmpty()) {
        m_ayuda->load(urlAyudaIndex());
    } else {
        // The first word gives the page and the second the place in it: theApp.quit opens
        // ZApp.html at quit. Further words are ignored.
        QString pagina = getClassFromContext(palabras.first()) + QLatin1String(".html");
        if (palabras.size() > 1)
            pagina += QLatin1Char('#') + palabras.at(1);
        m_ayuda->load(QUrl(baseLibraryHelpPath() + QLatin1Char('/') + pagina, QUrl::TolerantMode));
    }
    // Keeps onVerAyuda from replacing this page with the index.
    m_ayudaCargada = true;
}

// Shared by all windows, and read when the help of another one is made.
void ZCEditScript::onFontSizeChangedAyuda(qreal dSize) { m_dTextSizeMultiplierAyuda = dSize; }

// Printing

static void ImprimeCodigo(QsciScintilla* editor, QsciPrinter& impresora, const QString& titulo)
{
    // Light letters are for dark screens.
    editor->SendScintilla(QsciScintilla::SCI_SETPRINTCOLOURMODE, ZCTonos::EsOscura(editor->palette())
                                                                     ? QsciScintilla::SC_PRINT_INVERTLIGHT
                                                                     : QsciScintilla::SC_PRINT_NORMAL);
    ZCTrabajoImpresion trabajo(impresora, titulo);
    QPainter* pintor = trabajo.Empieza();
    // Each step runs only if the one before succeeded, and a failure to finish counts as a failure
    // to print. The message prefers the error of the job and falls back on a general one.
    const bool hecho = pintor && impresora.printRange(editor, *pintor) && trabajo.Termina();
    if (!hecho)
        SendMensajeError(trabajo.GetError().isEmpty() ? ZCEditScript::tr("No se ha podido imprimir %1.").arg(titulo)
                                                      : trabajo.GetError());
}

void ZCEditScript::onPrint()
{
    ZCTrabajoImpresion::BuscaServidor();
    QsciPrinter impresora(QPrinter::ScreenResolution);
    const auto titula = [](QPrintDialog& dialogo) { dialogo.setWindowTitle(tr("Impresión de documento")); };
    // The window may go while the dialog is open. It is tested after the answer, before the editor
    // is used; the export below does the same.
    const QPointer<ZCEditScript> yo(this);
    if (ZCTrabajoImpresion::Pregunta(impresora, this, GetNombre(), {}, titula) && yo)
        ImprimeCodigo(m_editor, impresora, GetNombre());
}

void ZCEditScript::onExportToPDF()
{
    const QString nombre = GetNombre();
    // The name of a handler has no extension, so a dot in it is kept. For files, main.js proposes
    // main.pdf, and a name without a dot just gets the ending.
    const int punto = m_evento ? -1 : nombre.lastIndexOf(QLatin1Char('.'));
    const QString propuesto = (punto < 0 ? nombre : nombre.left(punto)) + QLatin1String(".pdf");
    const QPointer<ZCEditScript> yo(this);
    const QString ruta = PideFicheroNuevo(this, tr("Exportar a pdf"), propuesto,
                                          tr("PDF Document") + QLatin1String(" (*.pdf)"), QStringLiteral("pdf"));
    if (ruta.isEmpty() || !yo)
        return;
    ZCTrabajoImpresion::BuscaServidor();
    QsciPrinter impresora(QPrinter::HighResolution);
    impresora.setOutputFormat(QPrinter::PdfFormat);
    impresora.setOutputFileName(ruta);
    ImprimeCodigo(m_editor, impresora, nombre);
}
