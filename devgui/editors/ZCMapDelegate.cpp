/*
 * Builds the editor for a cell, paints colour cells and decides when an edit is stored.
 * createEditor() goes through the virtual CreaEditor(), which looks up a maker for the cell in
 * EditorDePropiedad and hands it this delegate, whose crea functions build the widgets and connect
 * their signals to emitCommitData(). On the way back ppFocus carries the widget that receives the
 * keys, which may be a line inside the editor, and the event filter is put on that one.
 * eventFilter() then finds the editor around such a line, because commitData must name the widget
 * that the view knows.
 */
#include "devgui/editors/ZCMapDelegate.h"

#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/TodasLasTeclas.h"
#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserEstilos.h"
#include "basegui/editors/ZCEditBrowserStringList.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/models/ZCModelIndexSource.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/CeldaPropiedad.h"
#include "devgui/editors/EditorDePropiedad.h"
#include "devgui/editors/serial/ZCEditBrowserSerialPort.h"
#include "devgui/editors/values/ZCComboPropiedad.h"
#include "devgui/editors/values/ZCEditBrowserControles.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/editors/values/ZCEditBrowserPlataformasSos.h"
#include "devgui/editors/values/ZCEditBrowserRefFont.h"
#include "devgui/formula/ZCEditBrowserFormulaIdentificadorList.h"
#include "devgui/formula/ZCEditBrowserFormulaList.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/script/ZCEditBrowserScriptFilePath.h"
#include "devgui/widgets/colores/ZCEditBrowserColor.h"

#include <QApplication>
#include <QComboBox>
#include <QDoubleSpinBox>
#include <QKeyEvent>
#include <QLineEdit>
#include <QPainter>
#include <QPointer>

// Making the editors

static QWidget* ConFoco(QWidget* editor, QWidget* foco, QWidget** ppFocus)
{
    // Null is allowed, for callers that do not need to know where the keys go.
    if (ppFocus)
        *ppFocus = foco;
    return editor;
}

QWidget* ZCMapDelegate::creaComboBox(QWidget* parent, QWidget** ppFocus) const
{
    auto* combo = new ZCComboPropiedad(parent);
    combo->setFrame(false);
    // A choice in the list is stored at once, without waiting for the cell to lose the keyboard.
    // The cast is needed because Qt creates editors through a const function, while the slot that
    // emits is not const.
    connect(combo, &ZCComboPropiedad::elegido, this,
            [this, combo] { const_cast<ZCMapDelegate*>(this)->emitCommitData(combo); });
    return ConFoco(combo, combo, ppFocus);
}

QWidget* ZCMapDelegate::creaComboTree(QWidget* parent, QWidget** ppFocus) const
{
    auto* combo = new ZCComboTree(parent);
    combo->setFrame(false);
    // Keeps the width from following the longest entry of the tree.
    combo->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
    connect(combo, &ZCComboTree::modelIndexSelected, this,
            [this, combo] { const_cast<ZCMapDelegate*>(this)->emitCommitData(combo); });
    return ConFoco(combo, combo, ppFocus);
}

QWidget* ZCMapDelegate::creaLineEdit(QWidget* parent, QWidget** ppFocus) const
{
    // No signal is connected: what is typed here is stored when eventFilter() sees Enter or the
    // end of the edit.
    auto* linea = new QLineEdit(parent);
    linea->setFrame(false);
    return ConFoco(linea, linea, ppFocus);
}

QWidget* ZCMapDelegate::creaSpinBox(QWidget* parent, QWidget** ppFocus) const
{
    auto* numero = new TodasLasTeclas<QSpinBox>(parent);
    numero->setFrame(false);
    return ConFoco(numero, numero, ppFocus);
}

QWidget* ZCMapDelegate::creaDoubleSpinBox(QWidget* parent, QWidget** ppFocus) const
{
    auto* numero = new TodasLasTeclas<QDoubleSpinBox>(parent);
    numero->setFrame(false);
    return ConFoco(numero, numero, ppFocus);
}

/// An editor around a line, flat as a cell wants it. What is chosen with its button counts at once: who saves then has
/// no cell to leave. `alTerminar`: what is typed as well, as soon as the line is left.
template<class E, class... A>
E* ZCMapDelegate::CreaBrowser(QWidget* parent, QWidget** ppFocus, bool alTerminar, A... argumentos) const
{
    auto* editor = new E(parent, argumentos...);
    editor->SetCaptureAndSendTabs();
    connect(editor, alTerminar ? &ZLineEditBrowser::editingFinished : &ZLineEditBrowser::textoElegido, this,
            [this, editor] { const_cast<ZCMapDelegate*>(this)->emitCommitData(editor); });
    // The keys go to the inner line and not to the editor around it, so that line is what
    // CreaEditor() must watch.
    ConFoco(editor, editor->lineEdit(), ppFocus);
    return editor;
}

QWidget* ZCMapDelegate::creaEditBrowserIdiomas(QWidget* parent, QWidget** ppFocus) const
{
    // With false only a choice made with the button is stored at once; typed text waits for the
    // edit to end.
    return CreaBrowser<ZCEditBrowserIdiomas>(parent, ppFocus, false);
}
QWidget* ZCMapDelegate::creaEditorEstilos(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZCEditBrowserEstilos>(parent, ppFocus, true);
}
QWidget* ZCMapDelegate::creaEditBrowserStringList(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZCEditBrowserStringList>(parent, ppFocus, true);
}
QWidget* ZCMapDelegate::creaEditBrowserColor(QWidget* parent, QWidget** ppFocus) const
{
    // The last argument goes on to the editor's constructor: an invalid colour, so it starts with
    // none.
    return CreaBrowser<ZCEditBrowserColor>(parent, ppFocus, true, QColor());
}
QWidget* ZCMapDelegate::creaEditBrowserFont(QWidget* parent, QWidget** ppFocus, const ZCMapCaja* caja) const
{
    return CreaBrowser<ZCEditBrowserRefFont>(parent, ppFocus, true, caja);
}
QWidget* ZCMapDelegate::creaEditBrowserFormula(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZFormulaEditBrowser>(parent, ppFocus, false);
}
QWidget* ZCMapDelegate::creaEditBrowserFormulaSinFichasExtension(QWidget* parent, QWidget** ppFocus) const
{
    auto* editor = CreaBrowser<ZFormulaEditBrowser>(parent, ppFocus, false);
    // Can be set after construction because the editor has not been loaded or shown yet.
    editor->m_bFichasExtension = false;
    return editor;
}
QWidget* ZCMapDelegate::creaEditBrowserFormulaList(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZCEditBrowserFormulaList>(parent, ppFocus, false);
}
QWidget* ZCMapDelegate::creaEditBrowserFormulaIdentificadorList(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZCEditBrowserFormulaIdentificadorList>(parent, ppFocus, false);
}
QWidget* ZCMapDelegate::creaEditBrowserScriptFilePath(QWidget* parent, QWidget** ppFocus, const ZCMapCaja* caja) const
{
    // Built by hand because this constructor takes the box before the parent, while CreaBrowser()
    // passes the parent first. No signal is connected, so storing is left to eventFilter().
    auto* editor = new ZCEditBrowserScriptFilePath(caja, parent);
    editor->SetCaptureAndSendTabs();
    return ConFoco(editor, editor->lineEdit(), ppFocus);
}
QWidget* ZCMapDelegate::creaEditBrowserIdCompuestoControl(QWidget* parent, QWidget** ppFocus, bool columnas) const
{
    auto* editor = CreaBrowser<ZCEditBrowserControles>(parent, ppFocus, true);
    editor->m_porColumnas = columnas;
    return editor;
}
QWidget* ZCMapDelegate::creaEditBrowserPlataformaSO(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZCEditBrowserPlataformasSos>(parent, ppFocus, false);
}
QWidget* ZCMapDelegate::creaEditBrowserSerialPort(QWidget* parent, QWidget** ppFocus, bool posix) const
{
    auto* editor = CreaBrowser<ZCEditBrowserSerialPort>(parent, ppFocus, false);
    editor->m_plataforma = posix ? 2 : 1;
    return editor;
}
QWidget* ZCMapDelegate::creaEditBrowserFile(QWidget* parent, QWidget** ppFocus) const
{
    // The first false is alTerminar; the other two go to the constructor, and only the last one
    // differs between a file and a directory.
    return CreaBrowser<ZFilePathEditBrowser>(parent, ppFocus, false, false, false);
}
QWidget* ZCMapDelegate::creaEditBrowserDir(QWidget* parent, QWidget** ppFocus) const
{
    return CreaBrowser<ZFilePathEditBrowser>(parent, ppFocus, false, false, true);
}

QWidget* ZCMapDelegate::CreaEditor(EPropiedadComun comun, QWidget* parent, const QStyleOptionViewItem&,
                                   const QModelIndex& index, QWidget** ppFocus) const
{
    // The caller decides the kind of editor, and the cell only gives the context. Without a maker
    // there is no editor. No event filter is installed here, unlike in the overload without a
    // kind, so whoever calls this directly has to see to it.
    const auto crea = EditorDePropiedad::De(comun).crea;
    return crea ? crea(*this, CeldaPropiedad(index), parent, ppFocus) : nullptr;
}

QWidget* ZCMapDelegate::CreaEditor(EMITipoDeDato tipo, QWidget* parent, const QStyleOptionViewItem&,
                                   const QModelIndex& index, QWidget** ppFocus) const
{
    // As above, but chosen by data type.
    const auto crea = EditorDePropiedad::De(tipo).crea;
    return crea ? crea(*this, CeldaPropiedad(index), parent, ppFocus) : nullptr;
}

QWidget* ZCMapDelegate::CreaEditor(QWidget* parent, const QStyleOptionViewItem& option, const QModelIndex& index,
                                   QWidget** ppFocus) const
{
    const CeldaPropiedad celda(index);
    QWidget* foco = nullptr;
    QWidget* editor = nullptr;
    // A negative class is a cell that holds no property to look up, so it gets the plain editor
    // that Qt makes for its value.
    if (celda.clase < 0)
        editor = foco = QItemDelegate::createEditor(parent, option, index);
    else if (const auto crea = EditorDePropiedad::De(celda).crea)
        editor = crea(*this, celda, parent, &foco);
    // On the widget with the keyboard, since key presses and the loss of focus arrive there and
    // not at the editor around it. Installing the same filter twice on one widget does not make it
    // run twice.
    if (foco)
        foco->installEventFilter(const_cast<ZCMapDelegate*>(this));
    return ConFoco(editor, foco, ppFocus);
}

QWidget* ZCMapDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem& option,
                                     const QModelIndex& index) const
{
    if (!index.isValid())
        return nullptr;
    // Through the virtual function, so that a derived delegate can put in its own editor and the
    // model still hears of it below.
    QWidget* editor = CreaEditor(parent, option, index, nullptr);
    const ZCModelIndexSource fuente(index);
    // The model is told only if there is an editor and the source is a ZCMapModel; views of other
    // models get their editor without this step.
    if (const ZCMapModel* modelo = editor ? GetMapModel(fuente) : nullptr)
        modelo->EditorCreado(editor, fuente);
    return editor;
}

const ZCMapModel* ZCMapDelegate::GetMapModel(const ZCModelIndexSource& index)
{
    return qobject_cast<const ZCMapModel*>(index.model());
}

// Painting

void ZCMapDelegate::paint(QPainter* painter, const QStyleOptionViewItem& option, const QModelIndex& index) const
{
    // Only column 1 of class 1 is special: a colour gets its own painting, and for an image
    // nothing is drawn here, not even the background. The rest is left to Qt.
    const CeldaPropiedad celda(index);
    if (celda.clase == 1 && celda.index.column() == 1 && celda.declarado == tdColor)
        PintaEditBrowserColor(painter, option, index);
    else if (celda.clase != 1 || celda.index.column() != 1 || celda.declarado != tdImagen)
        QItemDelegate::paint(painter, option, index);
}

void ZCMapDelegate::PintaEditBrowserColor(QPainter* painter, const QStyleOptionViewItem& option,
                                          const QModelIndex& index) const
{
    QItemDelegate::drawBackground(painter, option, index);
    // drawBackground() highlights a selected cell only if the option asks for selected
    // decorations, so it is done here in any case.
    if (option.state & QStyle::State_Selected)
        painter->fillRect(option.rect, option.palette.brush(QPalette::Highlight));
    const ZCColor color = ZCModelIndexSource(index).data(Qt::DisplayRole).value<ZCColor>();
    const QRect& celda = option.rect;
    painter->save();
    // In a cell 20 high the sample starts 2 below the top and is 14 high. It spans 16 from x = 2,
    // which leaves a small gap before the text at 21.
    const QRect muestra(celda.left() + 2, celda.top() + 2, 16, celda.height() - 6);
    // A black edge would be lost on a dark background.
    QPen borde(ZCTonos::EsOscura(option.palette) ? ZCTonos::TextoTenue(option.palette) : QColor(Qt::black));
    // Stays one pixel wide even if the painter is scaled.
    borde.setCosmetic(true);
    painter->setPen(borde);
    painter->setBrush(color.getColor(QPalette::Active));
    painter->drawRect(muestra);
    QFont negrita(painter->font());
    negrita.setWeight(QFont::Bold);
    painter->setFont(negrita);
    painter->setPen(
        option.palette.color(option.state & QStyle::State_Selected ? QPalette::HighlightedText : QPalette::Text));
    // 21 for the sample on the left and 6 of air on the right: a cell 100 wide leaves 73 for the
    // text.
    painter->drawText(celda.adjusted(21, 0, -6, 0), Qt::AlignLeft | Qt::AlignVCenter, color.GetDescripcion());
    painter->restore();
}

// When an edit ends

void ZCMapDelegate::emitCommitData(QWidget* pWidget)
{
    // sender() is known only while a signal is being delivered; in a direct call without a widget
    // it is null, and nothing is emitted.
    if (!pWidget)
        pWidget = qobject_cast<QWidget*>(sender());
    if (pWidget)
        emit commitData(pWidget);
}

bool ZCMapDelegate::eventFilter(QObject* object, QEvent* event)
{
    auto* editor = qobject_cast<QWidget*>(object);
    // The filter sits on the line inside a browser, but the view has opened the browser; a commit
    // in the name of the line would find no cell.
    if (editor && qobject_cast<ZLineEditBrowser*>(editor->parentWidget()))
        editor = editor->parentWidget();
    if (!editor)
        return QItemDelegate::eventFilter(object, event);
    switch (event->type()) {
    case QEvent::FocusOut: {
        // The dialog that the editor has opened has the keyboard.
        const QWidget* modal = QApplication::activeModalWidget();
        // A modal window that contains the editor is just where people work, and does not count.
        // For another one, false lets the widget have the event but skips QItemDelegate, which
        // would store and close the cell under the dialog.
        if (modal && !modal->isAncestorOf(editor))
            return false;
        if (!QApplication::activeWindow()) {
            // Another program has it: the value is stored, and the cell is still open when people come back.
            emit commitData(editor);
            return false;
        }
        break;
    }
    case QEvent::Wheel:
        // Somebody scrolls the view. Those that Qt makes for plain values would take it.
        if (qobject_cast<QAbstractSpinBox*>(object)) {
            // Both are needed: true keeps the event from the spin box, and an ignored one is
            // offered by Qt to the parent, so the view scrolls.
            event->ignore();
            return true;
        }
        break;
    case QEvent::KeyPress:
    case QEvent::KeyRelease: {
        const auto* tecla = static_cast<QKeyEvent*>(event);
        const bool flecha = tecla->key() == Qt::Key_Up || tecla->key() == Qt::Key_Down;
        // With Ctrl or Alt the arrows stay with the editor, as Alt+Down, which opens the list of a
        // combo box. Shift makes no exception. Press and release are treated alike, so the editor
        // never gets half a stroke.
        if (bFiltraFlechas && flecha && !(tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier))) {
            event->ignore(); // and so it rises to the view
            return true;
        }
        if (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter) {
            // Only on the press, or the release of the same key would store a second time.
            if (event->type() == QEvent::KeyPress) {
                // Turns the text typed so far into the number, which is what gets read when the
                // value is stored.
                if (auto* numero = qobject_cast<QAbstractSpinBox*>(object))
                    numero->interpretText();
                emit commitData(editor);
            }
            // Past QItemDelegate, which would also close the editor: after Enter the value is
            // stored and this filter leaves the cell open.
            return false;
        }
        break;
    }
    default: break;
    }
    // With the editor in place of the object, so that Tab, Escape and an ordinary loss of focus
    // commit or close the widget that the view knows.
    return QItemDelegate::eventFilter(editor, event);
}

#include "moc_ZCMapDelegate.cpp"
