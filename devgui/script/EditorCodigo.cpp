/*
 * Sets up a QScintilla editor for one kind of source file and exchanges its text as UTF-8 bytes.
 * PreparaEditorCodigo picks a lexer by extension, gives it the word list that editors of that
 * extension share, adapts the colours to the palette, and installs an event filter that governs
 * completion before each key. Lexer and filter belong to the editor, the word lists to the
 * application. PonTextoEditor compares the new text with what GetTextoEditor reads and replaces
 * the one stretch between the first and the last difference.
 */
#include "devgui/script/EditorCodigo.h"

#include "basegui/drawing/ZCTonos.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/script/ZCEditScript.h"

#include <Qsci/qsciapis.h>
#include <Qsci/qscilexercss.h>
#include <Qsci/qscilexerhtml.h>
#include <Qsci/qscilexerjavascript.h>
#include <Qsci/qscilexerxml.h>
#include <Qsci/qsciscintilla.h>

#include <QCoreApplication>
#include <QDir>
#include <QEvent>
#include <QGuiApplication>
#include <QHash>
#include <QKeyEvent>

#include <algorithm>

namespace {

// The highest style number that PonColores looks at.
constexpr int ultimoEstilo = 127;

const QFont& FuenteCodigo()
{
    static const QFont fuente(QStringLiteral("Courier New"), 10, QFont::Normal, false);
    return fuente;
}

// Null for an extension without a lexer; the editor then shows plain text. The comparison is
// exact, so "JS" is not "js".
QsciLexer* CreaLexer(const QString& extension, QObject* padre)
{
    if (extension == QLatin1String("js") || extension == QLatin1String("qml"))
        return new QsciLexerJavaScript(padre);
    if (extension == QLatin1String("css"))
        return new QsciLexerCSS(padre);
    if (extension == QLatin1String("htm") || extension == QLatin1String("html"))
        return new QsciLexerHTML(padre);
    if (extension == QLatin1String("xml") || extension == QLatin1String("svg"))
        return new QsciLexerXML(padre);
    return nullptr;
}

/// Behind "theRegister.f" only what theRegister has is offered, when that is known.
class PalabrasCodigo : public QsciAPIs
{
public:
    using QsciAPIs::QsciAPIs;

    // Typing "theRegister.f" gives the context "theRegister", "f". It is asked first with an empty
    // last word, which brings all members, and these are then filtered by "f", case included. Only
    // when none is left does the usual search run with the full context.
    void updateAutoCompletionList(const QStringList& contexto, QStringList& lista) override
    {
        if (contexto.size() > 1 && !contexto.last().isEmpty()) {
            QStringList miembros;
            QsciAPIs::updateAutoCompletionList(contexto.mid(0, contexto.size() - 1) << QString(), miembros);
            for (const QString& miembro : qAsConst(miembros))
                if (miembro.startsWith(contexto.last()))
                    lista.append(miembro);
            if (!lista.isEmpty())
                return;
        }
        QsciAPIs::updateAutoCompletionList(contexto, lista);
    }
};

/// The words that completion knows beside those of the document. There is one list for each extension, for the life of
/// the program: it is prepared on a thread of its own, which would not outlive an editor that is closed at once.
QsciAPIs* GetPalabras(const QString& extension)
{
    static QHash<QString, QsciAPIs*> listas;
    // A reference into the hash: assigning to it below stores the new list there.
    QsciAPIs*& lista = listas[extension];
    if (lista)
        return lista;
    // The list hangs on a lexer of its own, whose parent is the application, and not on the lexer
    // of an editor, which goes with that editor. The extension must be one that CreaLexer knows.
    lista = new PalabrasCodigo(CreaLexer(extension, QCoreApplication::instance()));
    lista->load(QStringLiteral(":/Resources/%1.api").arg(extension));
    const QDir carpeta(QCoreApplication::applicationDirPath() + QLatin1String("/SourceApis/") + extension);
    for (const QString& fichero : carpeta.entryList({QStringLiteral("*.api")}, QDir::Files, QDir::NoSort))
        if (!lista->load(carpeta.filePath(fichero)))
            SendMensajeError(QObject::tr("No se ha podido cargar el fichero de api: %1").arg(fichero),
                             ZCGestorMensajes::Aviso);
    // Comes after all files are loaded, since only words added before it take part in completion.
    lista->prepare();
    return lista;
}

/// Paper is darker than what is written on it.
QColor PapelCodigo(const QColor& color, const QPalette& paleta)
{
    // White paper becomes the plain background of the desktop, so that such stretches do not stand
    // out from the rest.
    if (color == Qt::white)
        return paleta.color(QPalette::Base);
    return ZCTonos::EsOscura(paleta) ? ZCTonos::Mezcla(paleta.color(QPalette::Base), color, 0.15) : color;
}

// With a lexer on a dark desktop, each style is recoloured; on a light one the lexer keeps its
// colours. The editor's own colours are set in either case, also with a null lexer.
void PonColores(QsciScintilla* editor, QsciLexer* lexer)
{
    const QPalette paleta = editor->palette();
    const QColor papel = paleta.color(QPalette::Base);
    const QColor texto = paleta.color(QPalette::Text);
    if (lexer && ZCTonos::EsOscura(paleta)) {
        for (int estilo = 0; estilo <= ultimoEstilo; ++estilo) {
            // A style without a description is not used by this lexer.
            if (lexer->description(estilo).isEmpty())
                continue;
            // What has no colour of its own has that of the desktop already.
            const QColor suyo = lexer->defaultColor(estilo);
            const QColor suPapel = lexer->defaultPaper(estilo);
            lexer->setColor(suyo == lexer->defaultColor() ? texto : ColorCodigo(suyo, paleta), estilo);
            lexer->setPaper(suPapel == lexer->defaultPaper() ? papel : PapelCodigo(suPapel, paleta), estilo);
        }
        // The defaults change only after the loop, which compares each style with the old ones to
        // see whether it has a colour of its own.
        lexer->setDefaultColor(texto);
        lexer->setDefaultPaper(papel);
    }
    editor->setColor(texto);
    editor->setPaper(papel);
    editor->setCaretForegroundColor(texto);
    editor->setMarginsBackgroundColor(ZCTonos::Fondo(paleta));
    editor->setMarginsForegroundColor(ZCTonos::TextoTenue(paleta));
    editor->setFoldMarginColors(ZCTonos::Fondo(paleta), ZCTonos::Fondo(paleta));
    editor->setMatchedBraceForegroundColor(ColorCodigo(QColor(QStringLiteral("red")), paleta));
    editor->setMatchedBraceBackgroundColor(papel);
    editor->setSelectionBackgroundColor(QColor(80, 160, 255));
    editor->setSelectionForegroundColor(QColor(255, 255, 255));
}

/// The editor looks for room for its list on the screen below the word, and crashes when there is none: in a window
/// that lies partly outside, words are not completed there. And where the chosen word stands already, Return would only
/// close the list.
class ListaEnPantalla : public QObject
{
public:
    explicit ListaEnPantalla(QsciScintilla* editor) : QObject(editor), m_editor(editor)
    {
        // The filter sees each event before the editor does, so the completion source is settled
        // by the time the key is handled. Being a child of the editor, it goes with it.
        editor->installEventFilter(this);
    }

    bool eventFilter(QObject* objeto, QEvent* event) override
    {
        if (event->type() == QEvent::KeyPress || event->type() == QEvent::InputMethod) {
            const long cursor = m_editor->SendScintilla(QsciScintilla::SCI_GETCURRENTPOS);
            // Where the word at the cursor begins; the list opens there. The 1 makes only word
            // characters count.
            const long palabra = m_editor->SendScintilla(QsciScintilla::SCI_WORDSTARTPOSITION, cursor, 1L);
            const auto* tecla = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent*>(event) : nullptr;
            // Compares what is typed up to the cursor with the chosen entry. With "width" typed
            // and "width" chosen, the list is closed here and the same Return goes on to the
            // editor as a new line; with "wid" typed, Return completes the word.
            if (tecla && tecla->matches(QKeySequence::InsertParagraphSeparator) && m_editor->isListActive() &&
                GetTextoEditor(m_editor).mid(int(palabra), int(cursor - palabra)) == GetElegida())
                m_editor->cancelList(); // there is nothing to complete: a new line
            // Set anew at each key, so completion comes back once the window has been moved fully
            // onto a screen. Both ends of the word are tested because it may start on a screen and
            // end outside.
            m_editor->setAutoCompletionSource(
                EstaEnPantalla(cursor) && EstaEnPantalla(palabra) ? QsciScintilla::AcsAll : QsciScintilla::AcsNone);
        }
        // The event is not swallowed: the editor still gets it.
        return QObject::eventFilter(objeto, event);
    }

private:
    /// The word that is chosen in the list.
    QByteArray GetElegida() const
    {
        // The first call, without a buffer, tells the length; the second fills the array.
        // QByteArray keeps one byte more than its size, where the closing zero goes.
        QByteArray elegida(int(m_editor->SendScintilla(QsciScintilla::SCI_AUTOCGETCURRENTTEXT)), ' ');
        m_editor->SendScintilla(QsciScintilla::SCI_AUTOCGETCURRENTTEXT, 0UL, elegida.data());
        return elegida;
    }
    bool EstaEnPantalla(long posicion) const
    {
        // Scintilla gives points relative to the viewport, so they are mapped to the whole desktop
        // before a screen is looked for.
        const QPoint donde(int(m_editor->SendScintilla(QsciScintilla::SCI_POINTXFROMPOSITION, 0L, posicion)),
                           int(m_editor->SendScintilla(QsciScintilla::SCI_POINTYFROMPOSITION, 0L, posicion)));
        // The key may scroll the text by a line.
        const QPoint lineas(0, 2 * m_editor->textHeight(0));
        const QPoint enPantalla = m_editor->viewport()->mapToGlobal(donde);
        return QGuiApplication::screenAt(enPantalla) && QGuiApplication::screenAt(enPantalla - lineas) &&
               QGuiApplication::screenAt(enPantalla + lineas);
    }

    QsciScintilla* m_editor;
};

} // namespace

// Lightness is turned round and squeezed into 0.60 to 0.85, so that dark colours become the
// lightest: black goes from 0 to 0.85, pure red from 0.5 to 0.725, white from 1 to 0.60.
// Saturation loses a fifth. A grey has hue -1, which fromHslF does not accept, hence the limit at
// 0; without saturation the hue does not show.
QColor ColorCodigo(const QColor& color, const QPalette& paleta)
{
    if (!ZCTonos::EsOscura(paleta))
        return color;
    const QColor hsl = color.toHsl();
    return QColor::fromHslF(qMax(0.0, hsl.hslHueF()), hsl.hslSaturationF() * 0.8, 0.85 - 0.25 * hsl.lightnessF());
}

void PreparaEditorCodigo(QsciScintilla* editor, const QString& extension)
{
    editor->setFrameStyle(QFrame::NoFrame);
    editor->setUtf8(true);
    editor->setFont(FuenteCodigo());
    QsciLexer* lexer = CreaLexer(extension, editor);
    // The lexer gets font, words and colours before the editor takes it over, so the editor starts
    // with them complete.
    if (lexer) {
        lexer->setFont(FuenteCodigo());
        lexer->setAPIs(GetPalabras(extension));
        PonColores(editor, lexer);
        editor->setLexer(lexer);
    }
    // Called a second time because setLexer puts the lexer's colours over those of the editor.
    // Without a lexer, this is the only call.
    PonColores(editor, nullptr); // a lexer brings its own
    editor->SendScintilla(QsciScintilla::SCI_SETMARGINLEFT, 0UL, 4L);
    editor->setTabWidth(4);
    editor->setEolMode(QsciScintilla::EolMode(ZCEditScript::m_nDefaultEolMode));
    editor->setAutoIndent(ZCEditScript::m_bDefaultAutoIndent);
    editor->setBraceMatching(QsciScintilla::SloppyBraceMatch);
    editor->setAutoCompletionSource(QsciScintilla::AcsAll);
    // The list opens from the first character on.
    editor->setAutoCompletionThreshold(1);
    // The editor owns it through the parent, so no pointer is kept.
    new ListaEnPantalla(editor);
    editor->zoomTo(ZCEditScript::m_nDefaultZoom);
    PonPliegues(editor, ZCEditScript::m_nDefaultFoldStyle);
    // As wide as the text, which else can always be scrolled.
    editor->setScrollWidth(1);
    editor->setScrollWidthTracking(true);
}

void PonPliegues(QsciScintilla* editor, int estilo)
{
    // Comes first, since setFolding defines the marks with colours of its own; the loop then
    // replaces these with those of the palette. The 2 is the margin where the marks stand.
    editor->setFolding(QsciScintilla::FoldStyle(estilo), 2);
    for (int marca = QsciScintilla::SC_MARKNUM_FOLDEREND; marca <= int(QsciScintilla::SC_MARKNUM_FOLDEROPEN); ++marca) {
        editor->SendScintilla(QsciScintilla::SCI_MARKERSETFORE, ulong(marca), ZCTonos::Fondo(editor->palette()));
        editor->SendScintilla(QsciScintilla::SCI_MARKERSETBACK, ulong(marca), ZCTonos::TextoTenue(editor->palette()));
    }
}

QByteArray GetTextoEditor(const QsciScintilla* editor)
{
    // For this pointer Scintilla closes the gap in its buffer, so the text lies in one piece. The
    // length is asked for separately, so zero bytes within the text do not cut it short.
    const auto* texto =
        static_cast<const char*>(editor->SendScintillaPtrResult(QsciScintilla::SCI_GETCHARACTERPOINTER));
    return QByteArray(texto, int(editor->SendScintilla(QsciScintilla::SCI_GETLENGTH)));
}

void PonTextoEditor(QsciScintilla* editor, const QByteArray& nuevo)
{
    const QByteArray viejo = GetTextoEditor(editor);
    if (viejo == nuevo)
        return;
    // In UTF-8 the bytes after the first of a character have the form 10xxxxxx.
    const auto esContinuacion = [](char c) { return (uchar(c) & 0xC0) == 0x80; };
    // Finds the common start, then the common end. From "hola" to "hora" inicio is 2 and final is
    // 1, so only the "l" is replaced by "r".
    const int menor = std::min(viejo.size(), nuevo.size());
    int inicio = 0;
    while (inicio < menor && viejo.at(inicio) == nuevo.at(inicio))
        ++inicio;
    int final = 0;
    // The end may not reach into the start already counted. From "aa" to "aaa" inicio is 2 and
    // final has to stay 0, which inserts one "a"; else the target would end before it begins.
    while (final < menor - inicio && viejo.at(viejo.size() - 1 - final) == nuevo.at(nuevo.size() - 1 - final))
        ++final;
    // Characters stay whole.
    while (inicio > 0 && ((inicio < viejo.size() && esContinuacion(viejo.at(inicio))) ||
                          (inicio < nuevo.size() && esContinuacion(nuevo.at(inicio)))))
        --inicio;
    // The common end is the same in both texts, so looking at the old one is enough. If only the
    // last byte of a two-byte character is shared, final goes back from 1 to 0 and the character
    // is replaced whole.
    while (final > 0 && esContinuacion(viejo.at(viejo.size() - final)))
        --final;

    const bool soloLectura = editor->isReadOnly();
    // Scintilla ignores changes to a read-only document, so the lock is lifted for the replacement
    // and then put back as it was.
    editor->setReadOnly(false);
    editor->SendScintilla(QsciScintilla::SCI_SETTARGETSTART, inicio);
    // Positions are bytes, as are the sizes of the arrays. An empty target inserts, and an empty
    // replacement deletes.
    editor->SendScintilla(QsciScintilla::SCI_SETTARGETEND, viejo.size() - final);
    editor->SendScintilla(QsciScintilla::SCI_REPLACETARGET, uintptr_t(nuevo.size() - inicio - final),
                          nuevo.constData() + inicio);
    editor->setReadOnly(soloLectura);
}
