/*
 * Puts a formatting bar above a text area. The buttons come from g_acciones and carry their valor
 * as data, which the handlers of the groups turn into a call to CambiaFormato, PonLista or
 * setAlignment. In the other direction, ActualizaFormato reads the format at the cursor back into
 * buttons and boxes. SetReadOnly calls SetAceptaTextoEnriquecido, and that calls
 * ActualizaToolBars, so a change of state reaches both actions and bars. SetText goes the same way
 * to lock the editor when a text is too large to lay out.
 */
#include "basegui/editors/ZTextEdit.h"

#include "basegui/app/ZCAccesible.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/ZCLayoutFlujo.h"
#include "basegui/editors/ZCPaletaWidget.h"

#include <QActionGroup>
#include <QFontComboBox>
#include <QTextList>
#include <QToolBar>
#include <QToolButton>
#include <QVBoxLayout>

namespace {
// One button of the bar. What valor means depends on grupo: an EEstilo, a Qt alignment, or a list
// style or ESangria. An empty tecla means no shortcut.
struct ZCAccionFormato
{
    ZTextEdit::EGrupo grupo;
    int valor;
    ZCIconos::EIcono icono;
    const char* texto;
    const char* tecla;
    bool marcable;
};

enum EEstilo { Negrita, Cursiva, Subrayado, Tachado };
// These share valor with the styles of QTextListFormat, which are small negative numbers, so
// starting at 1000 keeps them apart.
enum ESangria { SangriaMas = 1000, SangriaMenos };

// Within a group, the order here is the order of the buttons. The texts are only marked for
// translation; CreaToolBars translates them with tr when it makes the actions.
const ZCAccionFormato g_acciones[] = {
    {ZTextEdit::Estilos, Negrita, ZCIconos::Negrita, QT_TRANSLATE_NOOP("ZTextEdit", "Negrita"), "Ctrl+B", true},
    {ZTextEdit::Estilos, Cursiva, ZCIconos::Cursiva, QT_TRANSLATE_NOOP("ZTextEdit", "Cursiva"), "Ctrl+I", true},
    {ZTextEdit::Estilos, Subrayado, ZCIconos::Subrayado, QT_TRANSLATE_NOOP("ZTextEdit", "Subrayado"), "Ctrl+U", true},
    {ZTextEdit::Estilos, Tachado, ZCIconos::Tachado, QT_TRANSLATE_NOOP("ZTextEdit", "Tachado"), "", true},
    {ZTextEdit::Alineacion, Qt::AlignLeft, ZCIconos::AlinearIzquierda, QT_TRANSLATE_NOOP("ZTextEdit", "Izquierda"),
     "Ctrl+L", true},
    {ZTextEdit::Alineacion, Qt::AlignHCenter, ZCIconos::AlinearCentro, QT_TRANSLATE_NOOP("ZTextEdit", "Centrado"),
     "Ctrl+E", true},
    {ZTextEdit::Alineacion, Qt::AlignRight, ZCIconos::AlinearDerecha, QT_TRANSLATE_NOOP("ZTextEdit", "Derecha"),
     "Ctrl+R", true},
    {ZTextEdit::Alineacion, Qt::AlignJustify, ZCIconos::Justificar, QT_TRANSLATE_NOOP("ZTextEdit", "Justificado"),
     "Ctrl+J", true},
    {ZTextEdit::Numeracion, QTextListFormat::ListDisc, ZCIconos::Vinetas, QT_TRANSLATE_NOOP("ZTextEdit", "Viñetas"), "",
     true},
    {ZTextEdit::Numeracion, QTextListFormat::ListDecimal, ZCIconos::Numeracion,
     QT_TRANSLATE_NOOP("ZTextEdit", "Numeración"), "", true},
    {ZTextEdit::Numeracion, SangriaMenos, ZCIconos::SangriaMenos, QT_TRANSLATE_NOOP("ZTextEdit", "Reducir sangría"), "",
     false},
    {ZTextEdit::Numeracion, SangriaMas, ZCIconos::SangriaMas, QT_TRANSLATE_NOOP("ZTextEdit", "Aumentar sangría"), "",
     false},
};

// One list for all editors, static because EligeColor hands its address to the palette.
QList<QColor>& ColoresTexto()
{
    static QList<QColor> colores{QColor(0, 0, 0),     QColor(89, 89, 89),   QColor(140, 140, 140),
                                 QColor(200, 50, 47), QColor(214, 120, 20), QColor(184, 148, 0),
                                 QColor(46, 139, 87), QColor(0, 130, 140),  QColor(42, 110, 187),
                                 QColor(75, 70, 170), QColor(140, 60, 150), QColor(190, 50, 110)};
    return colores;
}
} // namespace

ZTextEdit::ZTextEdit(QWidget* parent) : QFrame(parent), m_textEdit(new ZCTextEdit), m_barra(new QWidget)
{
    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(2);
    layout->addWidget(m_barra);
    layout->addWidget(m_textEdit, 1);
    setFocusProxy(m_textEdit);

    CreaToolBars();
    CreaMenuContexto();
    SetMenuContexto(true);
    connect(m_textEdit, &QTextEdit::textChanged, this, &ZTextEdit::textChanged);
    connect(m_textEdit, &QTextEdit::currentCharFormatChanged, this, &ZTextEdit::ActualizaFormato);
    // Alignment and lists belong to the paragraph, so they can differ after a cursor move that
    // leaves the character format, and thus its signal, unchanged.
    connect(m_textEdit, &QTextEdit::cursorPositionChanged, this, &ZTextEdit::ActualizaFormato);
    ActualizaFormato();
}

void ZTextEdit::showEvent(QShowEvent* event)
{
    NombraPorSuMarco(this, m_textEdit);
    QFrame::showEvent(event);
}

void ZTextEdit::keyPressEvent(QKeyEvent* tecla)
{
    // What the text leaves comes from the bar: there Return has chosen a font or a size, and does not accept the form.
    const bool entra = tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter;
    // QFrame ignores the key, which sends it on to the parent. A plain Return that is not passed
    // on stays accepted and ends here; with Ctrl, or in a read-only editor, it still reaches the
    // form.
    if (!entra || isReadOnly() || tecla->modifiers() & Qt::ControlModifier)
        QFrame::keyPressEvent(tecla);
}

void ZTextEdit::CreaToolBars()
{
    auto* flujo = new ZCLayoutFlujo(m_barra);
    const QString titulos[NumGrupos] = {tr("Estilos de texto"), tr("Formato"), tr("Alineación"),
                                        tr("Numeración y viñetas")};
    for (int i = 0; i < NumGrupos; ++i) {
        m_toolBars[i] = new QToolBar(titulos[i]);
        m_toolBars[i]->setIconSize(QSize(18, 18));
        m_toolBars[i]->layout()->setContentsMargins(0, 0, 6, 0);
        m_acciones[i] = new QActionGroup(this);
        // A paragraph has one alignment, but styles combine, and a marked list button can be
        // clicked again to remove the list, which an exclusive group would not allow.
        m_acciones[i]->setExclusive(i == Alineacion);
        flujo->addWidget(m_toolBars[i]);
    }

    for (const ZCAccionFormato& accion : g_acciones) {
        QAction* action = m_toolBars[accion.grupo]->addAction(ZCIconos::Get(accion.icono), tr(accion.texto));
        action->setCheckable(accion.marcable);
        action->setData(accion.valor);
        if (*accion.tecla) {
            action->setShortcut(QKeySequence(QLatin1String(accion.tecla)));
            // The shortcut works while the focus is in this editor, so two editors in one window
            // do not compete for Ctrl+B. For that the action is added to this widget too, as the
            // focus is not in the tool bar while writing.
            action->setShortcutContext(Qt::WidgetWithChildrenShortcut);
            action->setToolTip(
                QStringLiteral("%1 (%2)").arg(action->text(), action->shortcut().toString(QKeySequence::NativeText)));
            addAction(action);
        }
        m_acciones[accion.grupo]->addAction(action);
    }
    // triggered comes from the user and not from setChecked, so ActualizaFormato can mark buttons
    // without changing the text. The format holds just the one property, and merging it leaves the
    // others as they are.
    connect(m_acciones[Estilos], &QActionGroup::triggered, this, [this](const QAction* action) {
        QTextCharFormat formato;
        switch (action->data().toInt()) {
        case Negrita: formato.setFontWeight(action->isChecked() ? QFont::Bold : QFont::Normal); break;
        case Cursiva: formato.setFontItalic(action->isChecked()); break;
        case Subrayado: formato.setFontUnderline(action->isChecked()); break;
        case Tachado: formato.setFontStrikeOut(action->isChecked()); break;
        }
        CambiaFormato(formato, !action->isChecked());
    });
    connect(m_acciones[Alineacion], &QActionGroup::triggered, this,
            [this](const QAction* action) { m_textEdit->setAlignment(Qt::Alignment(action->data().toInt())); });
    connect(m_acciones[Numeracion], &QActionGroup::triggered, this,
            [this](const QAction* action) { PonLista(action->data().toInt()); });

    m_fuente = new QFontComboBox;
    NombraSinTexto(m_fuente, tr("Fuente"));
    m_fuente->setMaximumWidth(fontMetrics().averageCharWidth() * 22);
    m_size = new QComboBox;
    NombraSinTexto(m_size, tr("Tamaño"));
    m_size->setEditable(true);
    m_size->setInsertPolicy(QComboBox::NoInsert);
    for (const int size : {8, 9, 10, 11, 12, 14, 16, 18, 20, 24, 28, 36, 48})
        m_size->addItem(QString::number(size));
    m_size->setFixedWidth(fontMetrics().horizontalAdvance(QStringLiteral("00")) + 44);
    // What follows the text is the next field of the form.
    for (QComboBox* campo : {static_cast<QComboBox*>(m_fuente), m_size})
        campo->setFocusPolicy(Qt::ClickFocus);
    QToolBar* barraFormato = m_toolBars[Formato];
    barraFormato->addWidget(m_fuente);
    barraFormato->addWidget(m_size);
    m_color =
        barraFormato->addAction(ZCIconos::Get(ZCIconos::Paleta), tr("Color del texto"), this, &ZTextEdit::EligeColor);
    // activated reports a choice of the user; setCurrentFont in ActualizaFormato does not cause
    // it.
    connect(m_fuente, QOverload<int>::of(&QComboBox::activated), this, [this] {
        QTextCharFormat formato;
        formato.setFontFamily(m_fuente->currentFont().family());
        CambiaFormato(formato);
        m_textEdit->setFocus();
    });
    connect(m_size, &QComboBox::textActivated, this, [this](const QString& texto) {
        // Text that is no number gives 0 and is dropped like a size of 0 or less. Sizes outside
        // the list are taken too.
        if (const double puntos = locale().toDouble(texto); puntos > 0) {
            QTextCharFormat formato;
            formato.setFontPointSize(puntos);
            CambiaFormato(formato);
        }
        ActualizaFormato(); // what is no size is gone
        m_textEdit->setFocus();
    });
}

void ZTextEdit::CreaMenuContexto()
{
    const auto anade = [this](const QString& texto, QKeySequence::StandardKey tecla, void (QTextEdit::*slot)()) {
        auto* action = new QAction(texto, m_textEdit);
        action->setShortcut(tecla);
        // The text area has these keys already; here they are only shown.
        action->setShortcutContext(Qt::WidgetShortcut);
        connect(action, &QAction::triggered, m_textEdit, slot);
        m_textEdit->addAction(action);
        return action;
    };
    const auto separador = [this] {
        auto* action = new QAction(m_textEdit);
        action->setSeparator(true);
        m_textEdit->addAction(action);
    };
    QAction* deshacer = anade(tr("&Deshacer"), QKeySequence::Undo, &QTextEdit::undo);
    QAction* rehacer = anade(tr("&Rehacer"), QKeySequence::Redo, &QTextEdit::redo);
    separador();
    QAction* cortar = anade(tr("Cor&tar"), QKeySequence::Cut, &QTextEdit::cut);
    QAction* copiar = anade(tr("&Copiar"), QKeySequence::Copy, &QTextEdit::copy);
    anade(tr("&Pegar"), QKeySequence::Paste, &QTextEdit::paste);
    separador();
    anade(tr("&Seleccionar todo"), QKeySequence::SelectAll, &QTextEdit::selectAll);
    // Nothing can be undone, redone or copied yet, and the signals below report only changes, so
    // the starting state is set by hand.
    for (QAction* action : {deshacer, rehacer, cortar, copiar})
        action->setEnabled(false);
    connect(m_textEdit, &QTextEdit::undoAvailable, deshacer, &QAction::setEnabled);
    connect(m_textEdit, &QTextEdit::redoAvailable, rehacer, &QAction::setEnabled);
    connect(m_textEdit, &QTextEdit::copyAvailable, copiar, &QAction::setEnabled);
    connect(m_textEdit, &QTextEdit::copyAvailable, cortar,
            [this, cortar](bool hay) { cortar->setEnabled(hay && !isReadOnly()); });
}

// Works on a copy of the cursor, so the selection of the word is not seen. With acaba a style is
// being switched off: after Ctrl+B, "hola" and Ctrl+B again, the revision has moved on and the
// cursor is at the end of the word, so "hola" stays bold and what follows is normal. If nothing
// was written since the last change of format, the word itself loses the style.
void ZTextEdit::CambiaFormato(const QTextCharFormat& formato, bool acaba)
{
    // Without a selection the word at the cursor changes, and what is typed next.
    QTextCursor cursor = m_textEdit->textCursor();
    if (!cursor.hasSelection()) {
        const int aqui = cursor.position();
        cursor.select(QTextCursor::WordUnderCursor);
        if (acaba && aqui == cursor.selectionEnd() && document()->revision() != m_formateado)
            cursor.setPosition(aqui); // it has been written like that
    }
    cursor.mergeCharFormat(formato);
    m_textEdit->mergeCurrentCharFormat(formato);
    // Taken after both merges, so that the changes made here do not count as writing.
    m_formateado = document()->revision();
}

void ZTextEdit::PonLista(int estilo)
{
    QTextCursor cursor = m_textEdit->textCursor();
    // Makes one step for undo out of what may be several changes.
    cursor.beginEditBlock();
    QTextList* lista = cursor.currentList();
    if (estilo == SangriaMas || estilo == SangriaMenos) {
        const int paso = estilo == SangriaMas ? 1 : -1;
        if (lista) {
            QTextListFormat formato = lista->format();
            formato.setIndent(qMax(1, formato.indent() + paso));
            // A new list takes the paragraphs of the cursor; changing the format of the old one
            // would indent its other paragraphs too. Within a list the indent stops at 1, outside
            // at 0.
            cursor.createList(formato);
        } else {
            QTextBlockFormat formato = cursor.blockFormat();
            formato.setIndent(qMax(0, formato.indent() + paso));
            cursor.setBlockFormat(formato);
        }
    } else if (lista && lista->format().style() == estilo) {
        lista->remove(cursor.block());
        // Read after the removal: an earlier format would still name the list and put the
        // paragraph back into it. The removal leaves the indent of the list behind, hence the 0.
        QTextBlockFormat formato = cursor.blockFormat();
        formato.setIndent(0);
        cursor.setBlockFormat(formato);
    } else {
        cursor.createList(QTextListFormat::Style(estilo));
    }
    cursor.endEditBlock();
    // The click has changed the mark of its own button only. Going from bullets to numbers, the
    // bullet button must lose its mark here.
    ActualizaFormato();
}

void ZTextEdit::EligeColor()
{
    auto* boton = qobject_cast<QToolButton*>(m_toolBars[Formato]->widgetForAction(m_color));
    auto* paleta = new ZCPaletaWidget(&ColoresTexto(), boton, true, true);
    // Each call makes a new palette, which deletes itself on closing. show does not wait, so the
    // color arrives later through the signal.
    paleta->setAttribute(Qt::WA_DeleteOnClose);
    paleta->setHorizontal(4);
    paleta->setFocoEnColor(m_textEdit->textColor());
    connect(paleta, &ZCPaletaWidget::colorSelected, this, [this](const QColor& color) {
        QTextCharFormat formato;
        formato.setForeground(color);
        CambiaFormato(formato);
        m_textEdit->setFocus();
    });
    paleta->show();
}

void ZTextEdit::ActualizaFormato()
{
    const QTextCharFormat formato = m_textEdit->currentCharFormat();
    const auto marca = [this](EGrupo grupo, int valor, bool marcada) {
        const QList<QAction*> acciones = m_acciones[grupo]->actions();
        for (QAction* action : acciones) {
            if (action->data().toInt() == valor)
                action->setChecked(marcada);
        }
    };
    marca(Estilos, Negrita, formato.fontWeight() >= QFont::Bold);
    marca(Estilos, Cursiva, formato.fontItalic());
    marca(Estilos, Subrayado, formato.fontUnderline());
    marca(Estilos, Tachado, formato.fontStrikeOut());
    // The horizontal mask includes AlignAbsolute, which has to go or the value would match no
    // button. Marking one is enough, as the group is exclusive.
    marca(Alineacion, int(m_textEdit->alignment() & Qt::AlignHorizontal_Mask & ~Qt::AlignAbsolute), true);
    const QTextList* lista = m_textEdit->textCursor().currentList();
    marca(Numeracion, QTextListFormat::ListDisc, lista && lista->format().style() == QTextListFormat::ListDisc);
    marca(Numeracion, QTextListFormat::ListDecimal, lista && lista->format().style() == QTextListFormat::ListDecimal);

    // The format names just what has been set in the text; the rest comes from the font of the
    // editor. QFontInfo gives points even for a font set in pixels, whose own point size is -1.
    const QFont fuente = formato.font().resolve(m_textEdit->font());
    m_fuente->setCurrentFont(fuente);
    m_size->setCurrentText(QString::number(qRound(QFontInfo(fuente).pointSizeF())));
}

void ZTextEdit::ActualizaToolBars()
{
    const bool barra = m_enriquecido && m_toolbarVisible && !isReadOnly();
    for (int i = 0; i < NumGrupos; ++i)
        m_toolBars[i]->setVisible(m_grupoVisible[i]);
    // With no group left to show, the bar goes too, instead of leaving an empty strip.
    m_barra->setVisible(barra &&
                        std::find(m_grupoVisible, m_grupoVisible + NumGrupos, true) != m_grupoVisible + NumGrupos);
}

void ZTextEdit::SetToolbarVisible(bool visible)
{
    m_toolbarVisible = visible;
    ActualizaToolBars();
}

void ZTextEdit::SetGrupoVisible(EGrupo grupo, bool visible)
{
    m_grupoVisible[grupo] = visible;
    // An invisible action cannot be chosen, so the shortcuts of a hidden group stop working as
    // well.
    m_acciones[grupo]->setVisible(visible);
    ActualizaToolBars();
}

void ZTextEdit::SetEstiloBotones(Qt::ToolButtonStyle estilo)
{
    for (QToolBar* toolBar : m_toolBars)
        toolBar->setToolButtonStyle(estilo);
}

void ZTextEdit::SetMenuContexto(bool menu)
{
    // The menu consists of the actions that CreaMenuContexto has added to the text area.
    m_textEdit->setContextMenuPolicy(menu ? Qt::ActionsContextMenu : Qt::NoContextMenu);
}

void ZTextEdit::SetAceptaTextoEnriquecido(bool acepta)
{
    m_enriquecido = acepta;
    m_textEdit->setAcceptRichText(acepta);
    // Hiding the bar is not enough: the shortcuts belong to this widget and would still format
    // plain or read-only text.
    for (QActionGroup* acciones : m_acciones)
        acciones->setEnabled(acepta && !isReadOnly());
    ActualizaToolBars();
}

void ZTextEdit::SetReadOnly(bool readOnly)
{
    // The wish of the caller is kept apart from m_cabe, so that SetText can restore it when a text
    // that fits follows one that did not.
    m_soloLectura = readOnly;
    m_textEdit->setReadOnly(readOnly || !m_cabe);
    m_textEdit->viewport()->setBackgroundRole(isReadOnly() ? QPalette::Window : QPalette::Base);
    // The same flag again, to bring actions and bars in line with the new state.
    SetAceptaTextoEnriquecido(m_enriquecido);
}

QString ZTextEdit::GetText() const
{
    // toHtml writes a whole page even for an empty document, so without this an empty editor would
    // not give empty text.
    if (m_textEdit->document()->isEmpty())
        return QString();
    return m_enriquecido ? m_textEdit->toHtml() : m_textEdit->toPlainText();
}

/// Each letter that is laid out takes some 30 bytes, and each paragraph or mark some hundreds. Pictures stand within
/// marks.
static bool CabeEnMemoria(const QString& texto, bool conMarcas)
{
    constexpr int maximoLetras = 8000000, maximoPartes = 1000000;
    int letras = 0, partes = 0;
    bool marca = false;
    // With marks, "<b>ab</b>" and a line break count 3 letters and 3 parts: the two marks and the
    // break. What stands between < and > is not counted as letters. Without marks, both signs are
    // letters like others.
    for (const QChar c : texto) {
        if (conMarcas && (c == QLatin1Char('<') || c == QLatin1Char('>'))) {
            marca = c == QLatin1Char('<');
            partes += marca;
        } else if (!marca) {
            ++letras;
            partes += c == QLatin1Char('\n');
        }
    }
    return letras <= maximoLetras && partes <= maximoPartes;
}

void ZTextEdit::SetText(const QString& texto)
{
    const bool conMarcas = m_enriquecido && Qt::mightBeRichText(texto);
    const bool cabe = CabeEnMemoria(texto, conMarcas);
    // When the answer changes, SetReadOnly runs again with the wish it has stored: a text that is
    // too long locks the editor, since what is shown then is a notice and not the text, and the
    // next one that fits releases it.
    if (cabe != m_cabe) {
        m_cabe = cabe;
        SetReadOnly(m_soloLectura);
    }
    if (!cabe)
        m_textEdit->setPlainText(tr("Texto demasiado largo para mostrarlo: %1 letras").arg(texto.size()));
    else if (conMarcas)
        m_textEdit->setHtml(texto);
    else
        m_textEdit->setPlainText(texto);
    m_textEdit->document()->setModified(false);
    m_formateado = document()->revision(); // nothing is written yet
}
