/*
 * Offers completions while a formula is typed and replaces the partial word with the choice. After
 * a key has changed the text, the line is read backwards from the cursor to find the catalogue
 * that fits and what is already written, and the completer shows the matches. `m_inicio` keeps the
 * start of the partial word until an entry is chosen. The choice is mapped back to its own
 * catalogue and sent out with `completado`, whose receiver must insert before the signal returns,
 * as the document's length is compared right after it.
 */
#include "devgui/formula/ZCEditFormulaZ7.h"

#include "devgui/formula/ZCCompleter.h"
#include "devgui/formula/ZCModelUnion.h"

#include <QAbstractItemView>
#include <QFontDatabase>
#include <QKeyEvent>
#include <QScrollBar>
#include <QSortFilterProxyModel>
#include <QTextBlock>

#include <cstring>

namespace {

/// Of the fields, those of record extensions.
class SoloExtensiones : public QSortFilterProxyModel
{
public:
    using QSortFilterProxyModel::QSortFilterProxyModel;

protected:
    bool filterAcceptsRow(int fila, const QModelIndex& padre) const override
    {
        // Roots tell how formulas begin that name their fields.
        return padre.isValid() ||
               sourceModel()->index(fila, 0).data(Qt::UserRole).toString().startsWith(QLatin1String("##"));
    }
};

bool TerminaPalabraCompletada(QChar c)
{
    // Zero is kept out because `strchr` would find the string's own end. Letters beyond ASCII and
    // the underscore do not end a word, so "año_1" is one.
    return c.unicode() > 0 && c.unicode() < 128 && std::strchr("~!@#$%^&*()+{}|:\"<>?,./;'[]\\-= ", c.toLatin1());
}

} // namespace

ZCEditFormulaZ7::ZCEditFormulaZ7(QWidget* parent)
    : ZCTextEdit(parent), m_completer(new ZCCompleter(this)), m_palabras(new ZCModelUnion(this)),
      m_palabrasOrdenadas(new QSortFilterProxyModel(this)), m_extensiones(new SoloExtensiones(this))
{
    // The dialog opens from cells, and this takes a tenth of the time.
    static const QFont deSistema = QFontDatabase::systemFont(QFontDatabase::FixedFont);
    QFont fuente = deSistema;
    fuente.setPointSize(int(fuente.pointSizeF() + 2));
    setFont(fuente);
    m_completer->setCaseSensitivity(Qt::CaseInsensitive);
    m_completer->setWrapAround(false);
    m_completer->setCompletionMode(QCompleter::PopupCompletion);
    m_completer->setCompletionRole(Qt::DisplayRole);
    m_completer->setWidget(this);
    connect(m_completer, QOverload<const QModelIndex&>::of(&QCompleter::activated), this,
            &ZCEditFormulaZ7::onInsertCompletion);
}

void ZCEditFormulaZ7::PonPalabras(QAbstractItemModel* m)
{
    // The union is sorted again only when `Propone` next needs it, so setting three catalogues in
    // a row costs one sort.
    m_palabras->AddModel(m);
    m_ordenadas = false;
}

bool ZCEditFormulaZ7::focusNextPrevChild(bool next)
{
    // False makes Qt deliver Tab as a key press instead of moving the focus.
    return !m_completer->popup()->isVisible() && ZCTextEdit::focusNextPrevChild(next);
}

void ZCEditFormulaZ7::keyPressEvent(QKeyEvent* e)
{
    if (!m_completa) {
        ZCTextEdit::keyPressEvent(e);
        return;
    }
    switch (e->key()) {
    case Qt::Key_Escape:
    case Qt::Key_Tab:
    case Qt::Key_Backtab:
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (m_completer->popup()->isVisible())
            e->ignore(); // the list takes it
        else
            ZCTextEdit::keyPressEvent(e);
        return;
    default: break;
    }
    const bool control = e->modifiers() & Qt::ControlModifier;
    const bool pedida = control && e->key() == Qt::Key_E;
    if (pedida && e->modifiers() & Qt::ShiftModifier) {
        m_completa = false;
        m_completer->popup()->hide();
        return;
    }
    if (!pedida)
        ZCTextEdit::keyPressEvent(e);
    // A command such as "copy" writes nothing; an open list follows what it does to the text.
    const bool orden = control && !e->text().isEmpty() && !e->text().at(0).isPrint();
    // Ctrl+C carries a control character as its text, so it is a command; AltGr, which Windows
    // reports as Ctrl+Alt, gives a printable "#" and counts as writing. Backspace has text too.
    const bool escribe = !e->text().isEmpty() && (!orden || m_completer->popup()->isVisible());
    const bool modificada = control || e->modifiers() & Qt::ShiftModifier;
    // Shift alone or Shift+Left leaves the list as it is, while a plain Left falls through to an
    // empty proposal, which closes it.
    if (modificada && !escribe && !pedida)
        return;
    const bool propone =
        pedida ||
        (escribe && (modificada || e->modifiers() == Qt::NoModifier || e->modifiers() == Qt::KeypadModifier)) ||
        e->text() == QLatin1String("#");
    Muestra(propone ? Propone() : Propuesta(), pedida);
}

/// The table's node stands first in the tree, and in a path behind "#" nobody writes it.
QString ZCEditFormulaZ7::PrefijoDeTabla() const
{
    // For "#NOM" and a first root CLIENTES the prefix becomes "CLIENTES.NOM". A root with text of
    // its own in `UserRole`, or no catalogue, leaves just ".NOM".
    const QModelIndex tabla = m_campos ? m_campos->index(0, 0) : QModelIndex();
    return (tabla.data(Qt::UserRole).toString().isEmpty() ? tabla.data().toString() : QString()) + QLatin1Char('.');
}

ZCEditFormulaZ7::Propuesta ZCEditFormulaZ7::Propone()
{
    const QString linea = textCursor().block().text();
    const int pos = textCursor().positionInBlock();
    if (pos == 0 || linea.count(QLatin1Char('"')) % 2)
        return {};
    // `inicio` is where the replacement starts, `escrito` where the prefix does: in "2*~PI" with
    // the cursor at 5, "~" stands at 2, so `inicio` is 2 and the prefix, from 3 on, is "PI".
    const auto propuesta = [&](QAbstractItemModel* modelo, int inicio, int escrito) {
        return Propuesta{modelo, linea.mid(escrito, pos - escrito), inicio};
    };
    for (int j = pos - 1; j >= 0; --j) {
        const QChar c = linea.at(j);
        if (c == QLatin1Char('#')) {
            // A colon behind the "#" means that a function of the field is being written: "#A:ro"
            // has it at 2, so just "ro" from 3 on is replaced and the field stays.
            const int funcion = linea.lastIndexOf(QLatin1Char(':'), pos - 1);
            if (funcion > j)
                return propuesta(m_funcionesCampo, funcion + 1, funcion + 1);
            if (j > 0 && linea.at(j - 1) == QLatin1Char('#')) {
                if (m_extensiones->sourceModel() != m_campos)
                    m_extensiones->setSourceModel(m_campos);
                return propuesta(m_extensiones, j - 1, j + 1);
            }
            Propuesta campos = propuesta(m_campos, j, j + 1);
            campos.prefijo.prepend(PrefijoDeTabla());
            return campos;
        }
        if (c == QLatin1Char('$'))
            return propuesta(m_variablesGlobales, j, j + 1);
        if (c == QLatin1Char('~'))
            return propuesta(m_constantes, j, j + 1);
        // Both words have three letters, so the entry starts at `j - 3`, and the check on `j`
        // keeps that inside the line.
        if (c == QLatin1Char(':') && j >= 3) {
            const QStringRef cuatro = linea.midRef(j - 3, 4);
            if (cuatro == QLatin1String("fun:"))
                return propuesta(m_funcionesProceso, j - 3, j + 1);
            if (cuatro == QLatin1String("dll:"))
                return propuesta(m_funcionesDll, j - 3, j + 1);
        }
        // Both are in the set that ends a word, but in "#A.B" the search has to pass them to reach
        // the "#".
        if (c == QLatin1Char('.') || c == QLatin1Char(':'))
            continue;
        const bool termina = TerminaPalabraCompletada(c);
        if (!termina && j > 0)
            continue;
        // Nothing of a word stands before the cursor, as after "a+"; also after "ab.", where the
        // loop passed the dot.
        if (TerminaPalabraCompletada(linea.at(pos - 1)))
            return {};
        if (!m_ordenadas) {
            m_palabrasOrdenadas->setSourceModel(m_palabras);
            m_palabrasOrdenadas->sort(0);
            m_ordenadas = true;
        }
        const int inicio = termina ? j + 1 : 0;
        return propuesta(m_palabrasOrdenadas, inicio, inicio);
    }
    return {};
}

void ZCEditFormulaZ7::Muestra(const Propuesta& propuesta, bool pedida)
{
    QAbstractItemView* lista = m_completer->popup();
    if (!propuesta.modelo && !pedida) {
        lista->hide();
        return;
    }
    m_inicio = propuesta.inicio;
    m_completer->setModel(propuesta.modelo);
    m_completer->setCompletionPrefix(propuesta.prefijo);
    lista = m_completer->popup();
    if (m_completer->completionCount() > 0)
        lista->setCurrentIndex(m_completer->completionModel()->index(0, 0));
    QRect lugar = cursorRect();
    lugar.setWidth(lista->sizeHintForColumn(0) + lista->verticalScrollBar()->sizeHint().width());
    m_completer->complete(lugar);
}

void ZCEditFormulaZ7::onInsertCompletion(const QModelIndex& index)
{
    // The index comes from the completion model, so it takes one step back to the model given in
    // `Muestra`, and for sorted words and extensions a further one to the catalogue itself.
    QModelIndex elegida = static_cast<QAbstractProxyModel*>(m_completer->completionModel())->mapToSource(index);
    auto* modelo = const_cast<QAbstractItemModel*>(elegida.model());
    if (modelo == m_palabrasOrdenadas) {
        const QModelIndex fila = m_palabrasOrdenadas->mapToSource(elegida);
        modelo = m_palabras->GetModelIndex(fila.row(), fila.column(), elegida);
    } else if (modelo == m_extensiones) {
        elegida = m_extensiones->mapToSource(elegida);
        modelo = m_campos;
    }
    if (!modelo)
        return;
    // One step to undo. An entry that inserts nothing leaves what was typed.
    QTextCursor cursor = textCursor();
    // Drops a selection, so that the next move with `KeepAnchor` spans exactly from `m_inicio` to
    // the cursor.
    cursor.setPosition(cursor.position());
    cursor.beginEditBlock();
    cursor.setPosition(cursor.block().position() + m_inicio, QTextCursor::KeepAnchor);
    const QString escrito = cursor.selectedText();
    cursor.removeSelectedText();
    const int largo = document()->characterCount();
    setTextCursor(cursor);
    emit completado(modelo, elegida);
    if (document()->characterCount() == largo)
        cursor.insertText(escrito);
    cursor.endEditBlock();
}

#include "moc_ZCEditFormulaZ7.cpp"
