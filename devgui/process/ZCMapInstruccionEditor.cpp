/*
 * Edits one instruction of a process: a combo holds its command, and an editor is made for each
 * parameter of that command that has one. SetModel has to come before SetCurrentModelIndex, which
 * stores what is pending in the old line and then refreshes the editors with Recarga, or makes
 * them again with Rehace if the object or its command is another. GuardaComando and
 * GuardaParametro write to the model, while m_ocupado keeps the signals this causes from being
 * taken for new changes. The delegate at the end puts the same panel, laid out horizontally, into
 * a row.
 */
#include "devgui/process/ZCMapInstruccionEditor.h"

#include "basegui/editors/ZCFrameColor.h"
#include "basegui/editors/ZCTecleado.h"
#include "basegui/models/ZCModelIndexSource.h"
#include "core/kinds/HaceFalta.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/values/ZCComboPropiedad.h"
#include "devgui/pickers/ZCEditBrowserComandos.h"
#include "devgui/process/ZCMapInstruccionesModel.h"

#include <QAbstractItemView>
#include <QAbstractSpinBox>
#include <QApplication>
#include <QHBoxLayout>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QVBoxLayout>

#include <utility>

ZCMapInstruccionEditor::ZCMapInstruccionEditor(Qt::Orientation orientacion, QWidget* parent)
    : QWidget(parent), m_orientacion(orientacion), m_comandos(new ZCComboPropiedad(this)),
      m_elegir(new ZCEditBrowserComandos(this))
{
    connect(m_comandos, &ZCComboPropiedad::elegido, this, [this] { OnComandoSelChanged(m_comandos->currentIndex()); });
    m_comandos->installEventFilter(this);
    m_elegir->SetWidget(m_comandos, false);
    const QKeySequence teclaElegir(tr("Shift+F4"));
    m_elegir->SetTeclaAceleradora(teclaElegir);
    connect(m_elegir, &ZCEditBrowserComandos::ComandoActivated, this, [this](int fila) {
        // GuardaComando reads the combo and not the row it is told, so the combo has to move
        // first.
        m_comandos->setCurrentIndex(fila);
        OnComandoSelChanged(fila);
    });

    QBoxLayout* todo;
    if (m_orientacion == Qt::Vertical) {
        m_parametros = new QVBoxLayout;
        m_parametros->setSpacing(2);
        // Holds the place of the parameters until a line is shown for the first time. Rehace then
        // takes it out for good.
        m_hueco = new QSpacerItem(0, 150, QSizePolicy::Minimum, QSizePolicy::Fixed);
        m_parametros->addItem(m_hueco);
        m_franja = new ZCFrameColor(this);
        m_franja->setFixedWidth(16);
        m_franja->setColorFondo(Qt::gray);
        m_franja->setColorTexto(Qt::white);
        m_franja->setTexto(tr("Parámetros"), Qt::Vertical);
        auto* fila = new QHBoxLayout;
        fila->setContentsMargins(0, 0, 0, 0);
        fila->setSpacing(3);
        fila->addWidget(m_franja);
        fila->addLayout(m_parametros, 1);
        todo = new QVBoxLayout;
        todo->addWidget(m_elegir);
        m_sinComando = tr("Elija qué hace la línea: escriba las primeras letras del comando, o pulse el botón "
                          "(%1) para buscarlo por grupos o con otras palabras, como \"si\" o \"bucle\".")
                           .arg(teclaElegir.toString(QKeySequence::NativeText));
        m_ayuda = new QLabel(this);
        m_ayuda->setWordWrap(true);
        m_ayuda->hide();
        todo->addWidget(m_ayuda);
        todo->addLayout(fila);
        todo->addStretch(1);
    } else {
        // In a row there is no strip, no help and no labels. The methods shared by both layouts
        // have to ask for these, or for the orientation, before they touch them.
        m_parametros = new QHBoxLayout;
        m_parametros->setContentsMargins(0, 0, 0, 0);
        todo = new QHBoxLayout;
        todo->setContentsMargins(0, 0, 0, 0);
        todo->addWidget(m_elegir);
        todo->addLayout(m_parametros);
    }
    m_parametros->setAlignment(Qt::AlignTop);
    setLayout(todo);
    setAutoFillBackground(true);
    setEnabled(false);
    // Whoever gives the keyboard to the panel gives it to the command.
    setFocusProxy(m_comandos);
    connect(qApp, &QApplication::focusChanged, this, &ZCMapInstruccionEditor::OnFocusChanged);
    // Its lists may show objects of another project.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaReleida, this, [this] {
        if (m_instruccion && m_instruccion == GetInstruccionActual())
            Recarga(-1);
    });
}

ZCMapInstruccionEditor::~ZCMapInstruccionEditor()
{
    // The child widgets are destroyed after this body, and the keyboard may move as they go.
    // OnFocusChanged would then work on a panel that is half gone.
    disconnect(qApp, nullptr, this, nullptr);
    m_modelo = nullptr; // editors that lose the keyboard as they go have nowhere to store
    m_linea = QPersistentModelIndex();
}

void ZCMapInstruccionEditor::SetFiltro(QObject* filtro)
{
    m_filtro = filtro;
    // The panel comes first, which sees to what has to be stored.
    m_comandos->removeEventFilter(this);
    // Qt asks the filter installed last first, hence this order. Parameters that already have an
    // editor do not get the new filter; CreaMapeaParametros gives it to those made from now on.
    m_comandos->installEventFilter(filtro);
    m_comandos->installEventFilter(this);
}

void ZCMapInstruccionEditor::SetModel(ZCMapInstruccionesModel* modelo)
{
    // The old line is let go without storing it. Whoever wants to keep what is pending calls
    // GuardaTodo before.
    BorraParametros();
    m_linea = QPersistentModelIndex();
    m_instruccion = nullptr;
    if (m_modelo)
        m_modelo->disconnect(this);
    delete m_delegado;
    m_modelo = modelo;
    m_delegado = new ZCMapDelegate(this);
    m_delegado->bFiltraFlechas = false;
    connect(m_modelo, &QAbstractItemModel::dataChanged, this, &ZCMapInstruccionEditor::OnModelDataChanged);
    // The editor that commits may be a widget inside that of the parameter, which GetEditor finds
    // too. The combo of commands gives -1 and is stored by GuardaComando instead.
    connect(m_delegado, &QAbstractItemDelegate::commitData, this, [this](QWidget* editor) {
        const int i = GetEditor(editor);
        if (i >= 0)
            GuardaParametro(i);
    });
    // The editors last as long as their line and command are shown, so a request to close one is
    // ignored unless it asks to revert.
    connect(m_delegado, &QAbstractItemDelegate::closeEditor, this,
            [this](QWidget*, QAbstractItemDelegate::EndEditHint como) {
                if (como == QAbstractItemDelegate::RevertModelCache) // Escape
                    Revierte();
            });
}

// The line shown

QModelIndex ZCMapInstruccionEditor::GetCelda(int columna) const
{
    return m_linea.isValid() ? m_linea.sibling(m_linea.row(), columna) : QModelIndex();
}

// This is the object that the row holds now, while m_instruccion is the one the editors were made
// for. They can differ once the rows have changed, which is why callers compare them.
ZCMapObjeto* ZCMapInstruccionEditor::GetInstruccionActual() const
{
    return m_modelo && m_linea.isValid() ? m_modelo->GetInstruccion(m_linea) : nullptr;
}

// False when the stored command is no longer the one the editors were made for. What they show
// then belongs to other parameters and must not be stored.
bool ZCMapInstruccionEditor::EstaAlDia() const
{
    const ZCMapObjeto* o = GetInstruccionActual();
    return o && GetComandoInstruccion(o) == m_comando;
}

// Lets the line go without storing it. BorraParametros notes by itself a parameter that has the
// keyboard, but not the combo, so that case is noted here for DevuelveFoco.
void ZCMapInstruccionEditor::Suelta()
{
    if (SeEscribeEn(m_comandos))
        m_foco = {CaminoObjeto(m_instruccion), NumeroParametros}; // behind the last parameter, as for Tab
    BorraParametros();
    m_linea = QPersistentModelIndex();
    m_instruccion = nullptr;
    m_elegir->m_pMapInstruccion = nullptr;
    setEnabled(false);
}

void ZCMapInstruccionEditor::SetCurrentModelIndex(const QModelIndex& index)
{
    if (!m_modelo)
        return;
    // The index may come from a proxy, while m_modelo needs one of its own. Taking column 0 makes
    // two cells of a row count as the same line.
    const ZCModelIndexSource fuente(index);
    const QPersistentModelIndex linea(m_modelo->GetInstruccion(fuente) ? fuente.siblingAtColumn(0) : QModelIndex());
    // After a reset m_linea is invalid although the object may still have a row. Finding it again
    // lets GuardaTodo store there what is pending before the panel moves on.
    if (!m_linea.isValid() && m_instruccion) // all rows are new ones
        m_linea = m_modelo->GetIndexInstruccion(m_instruccion);
    if (linea != m_linea)
        GuardaTodo();
    // Not before GuardaTodo: the cells it writes to are worked out from m_linea.
    m_linea = linea;
    setEnabled(m_linea.isValid());
    if (m_ayuda && !m_linea.isValid())
        m_ayuda->hide();
    if (!m_linea.isValid())
        return;
    // With the same object and command the editors can stay, and with them the keyboard and the
    // cursor. Otherwise they would show the parameters of something else.
    if (m_instruccion && m_instruccion == GetInstruccionActual() && EstaAlDia())
        Recarga(-1);
    else
        Rehace();
}

void ZCMapInstruccionEditor::BorraParametros()
{
    QWidget* foco = window()->focusWidget();
    if (const int i = GetEditor(foco); i >= 0) {
        const auto* texto = qobject_cast<const QLineEdit*>(foco);
        m_foco = {CaminoObjeto(m_instruccion), i, texto ? texto->cursorPosition() : 0};
        // Or the list of commands would get the keyboard, and the next letters.
        const QScopedValueRollback<bool> ocupado(m_ocupado, true);
        // Losing the keyboard may make the delegate commit the editor. With m_ocupado set,
        // GuardaParametro does not store it.
        foco->clearFocus();
    }
    for (int i = 0; i < NumeroParametros; ++i) {
        for (QWidget* w : {m_editores[i], static_cast<QWidget*>(m_etiquetas[i])}) {
            if (!w)
                continue;
            // The widget is deleted later, when control is back in the event loop. Until then it
            // would take up room beside the new editors if it were not taken out of the layout and
            // hidden.
            m_parametros->removeWidget(w);
            w->hide();
            w->deleteLater(); // one of its own events may be under way
        }
        // Forgotten at once, so that GetEditor answers -1 if an old editor still commits something
        // before it is deleted.
        m_editores[i] = m_focos[i] = nullptr;
        m_etiquetas[i] = nullptr;
    }
}

void ZCMapInstruccionEditor::DevuelveFoco()
{
    // The note serves once, whether or not it is used. If some widget of the window has the
    // keyboard by now, it keeps it.
    const Foco antes = std::exchange(m_foco, {});
    if (antes.parametro < 0 || window()->focusWidget())
        return;
    QWidget* editor = nullptr;
    // NumeroParametros stands for the combo, and a smaller number for that parameter. If the line
    // is another, or its new command has no editor there, editor stays null and the keyboard goes
    // to the window of the filter.
    if (antes.linea == CaminoObjeto(m_instruccion))
        editor = antes.parametro == NumeroParametros ? m_comandos : m_focos[antes.parametro];
    if (editor)
        editor->setFocus(Qt::OtherFocusReason);
    else if (auto* ventana = qobject_cast<QWidget*>(m_filtro))
        ventana->setFocus(Qt::OtherFocusReason); // its tree
    if (auto* texto = qobject_cast<QLineEdit*>(editor))
        texto->setCursorPosition(antes.cursor);
}

/// What nobody would guess from the name of a command and its parameters.
QString ZCMapInstruccionEditor::AyudaDe(int comando)
{
    // A command without a text of its own gives an empty one, and Rehace then hides the label.
    switch (comando) {
    case ciFicheroLeerLinea:
    case ciBDRecorrerLista:
    case ciBDGetColumnaPorNombre:
    case ciBDGetColumnaPorNum:
        return tr("En un campo se entienden los números con punto decimal, y las fechas como 31/12/2026 o 2026-12-31. "
                  "Los demás se leen antes con una fórmula: toNumber(texto, \",\") o toDate(texto, formato).");
    case ciBDSql:
        return tr(
            "Mientras se recorren sus filas se pueden ejecutar otras órdenes en la misma conexión, como un UPDATE; "
            "no en el modo sólo avanzar, que pierde entonces las que faltan.");
    case ciAltaFicha:
        return tr("Si otra ficha tiene ya su código, y la tabla da los códigos, recibe el siguiente. Para conservar "
                  "números antiguos, pregunte antes con \"¿Ya existe en el índice?\".");
    case ciCrearCopiaFichaMemoria:
        return tr("La copia lleva también los totales de la ficha. Si va a ser una ficha nueva, póngalos a 0 antes de "
                  "darla de alta, o no serán la suma de lo suyo.");
    case ciRecorrerListaLecturaEscritura:
        // The advice for the loop that only reads holds here too, so it is added behind.
        return tr("Otro usuario, o el mismo proceso lanzado dos veces, puede haber cambiado una ficha desde que se "
                  "eligió. Lo que no ha de hacerse dos veces, como una factura, se pregunta aquí dentro otra vez, con "
                  "un \"If\".") +
               QLatin1Char(' ') + AyudaDe(ciRecorrerListaSoloLectura);
    case ciRecorrerListaSoloLectura:
        return tr("Las variables llegan a cada ficha con lo que dejó la anterior. La que ha de empezar de nuevo con "
                  "cada una, como una suma de sus plurales, se pone a 0 al principio del bloque.");
    case ciSeleccionarFichaPorPosicion:
        return tr(
            "Selecciona el lugar: si después se ordena o se filtra la lista, la ficha seleccionada es la que haya "
            "entonces en él.");
    default: return {};
    }
}

void ZCMapInstruccionEditor::Rehace()
{
    ZCMapObjeto* o = GetInstruccionActual();
    if (!o)
        return;
    // Filling the combo and the editors sends the same signals as a choice of the user. The flag
    // stays set to the end of the method, and since the earlier value is put back, the nested use
    // in BorraParametros does not clear it too soon.
    const QScopedValueRollback<bool> ocupado(m_ocupado, true);
    if (m_hueco) {
        // removeItem hands the spacer back to the caller, who has to delete it.
        m_parametros->removeItem(m_hueco);
        delete m_hueco;
        m_hueco = nullptr;
    }
    // Before m_instruccion changes, since it notes the keyboard under the old line. DevuelveFoco
    // then gives it back just when the new line is the same one.
    BorraParametros();
    m_instruccion = o;
    m_elegir->m_pMapInstruccion = o;
    ZCMapDelegate::OlvidaTecleado(m_comandos);
    m_delegado->setEditorData(m_comandos, GetCelda(ZCMapInstruccionesModel::colComando));
    m_comando = GetComandoInstruccion(o);
    ZCIdentificadorRef tabla;
    // A command that is not allowed in this line, or does not accept its origin, is shown without
    // parameters.
    if (GetPermiteComandoInstruccion(o, EMIComandoInstruccion(m_comando)) &&
        AceptaOrigenComandoInstruccion(EMIComandoInstruccion(m_comando), GetOrigenInstruccion(o, tabla)))
        CreaMapeaParametros();
    DevuelveFoco();
    // The first label exists just when some parameter is shown, so a command without them hides
    // the strip as well.
    if (m_franja)
        m_franja->setVisible(m_etiquetas[0]);
    if (m_ayuda) {
        m_ayuda->setText(m_comando == ciLibre ? m_sinComando : AyudaDe(m_comando));
        m_ayuda->setVisible(!m_ayuda->text().isEmpty());
    }
    update();
}

/// Editors of cells have no frame of their own.
static void PonMarcoDeEditor(QWidget* editor)
{
    if (auto* linea = qobject_cast<QLineEdit*>(editor))
        linea->setFrame(true);
    else if (auto* combo = qobject_cast<QComboBox*>(editor))
        combo->setFrame(true);
    else if (auto* numero = qobject_cast<QAbstractSpinBox*>(editor))
        numero->setFrame(true);
}

void ZCMapInstruccionEditor::CreaMapeaParametros()
{
    const auto comando = EMIComandoInstruccion(m_comando);
    // The arrays of editors and labels have NumeroParametros places, whatever the command asks
    // for.
    const int cuantos = qMin(NumeroParametros, GetNumeroParametrosComandoInstruccion(comando));
    QWidget* anterior = m_comandos;
    for (int i = 0; i < cuantos; ++i) {
        // Parameters count from 0 here and from 1 in the functions of the core: i = 0 is column
        // colParametro1 and parameter 1.
        const QModelIndex celda = GetCelda(ZCMapInstruccionesModel::colParametro1 + i);
        QWidget* foco = nullptr;
        // An editor may be a container whose inner widget takes the keyboard. m_editores keeps the
        // outer one, for layout and data, and m_focos the inner one, for keys, filters and the
        // order of Tab; without an inner one both are the same.
        QWidget* editor = m_delegado->CreaEditor(this, QStyleOptionViewItem(), celda, &foco);
        if (m_orientacion == Qt::Vertical) {
            m_etiquetas[i] = new QLabel(this);
            m_etiquetas[i]->setBuddy(editor);
            m_parametros->addWidget(m_etiquetas[i]);
            m_etiquetas[i]->show();
        }
        // In the vertical panel the parameter keeps its label even so, and Tab passes it by.
        if (!editor)
            continue;
        m_editores[i] = editor;
        m_focos[i] = foco ? foco : editor;
        PonMarcoDeEditor(m_focos[i]);
        editor->setAutoFillBackground(false); // there is no cell to cover
        // The same order as in SetFiltro: the panel, installed last, is asked first and stores
        // before the other filter sees the key.
        if (m_filtro)
            m_focos[i]->installEventFilter(m_filtro);
        m_focos[i]->installEventFilter(this);
        m_parametros->addWidget(editor);
        m_delegado->setEditorData(editor, celda); // first: the button of a formula asks whose it is
        // Now, and not when the layout gets to it: Tab is already on its way.
        editor->show();
        setTabOrder(anterior, m_focos[i]);
        anterior = m_focos[i];
    }
    PonEtiquetas();
}

void ZCMapInstruccionEditor::PonEtiquetas()
{
    const auto comando = EMIComandoInstruccion(m_comando);
    const ZCMapObjeto* o = GetInstruccionActual();
    for (int i = 0; i < NumeroParametros && o; ++i) {
        if (!m_etiquetas[i])
            continue;
        QString texto = GetDescripcionParamInstruccion(comando, i + 1);
        // With nothing in place of %1 this is the bare ending, in the language in use. A
        // description that already has it does not get it twice.
        const bool yaLoDice = texto.endsWith(tr("%1 (opcional)").arg(QString()));
        if (PuedeFaltarParamInstruccion(comando, i + 1) && !yaLoDice)
            texto = tr("%1 (opcional)").arg(texto);
        // A variable that a line has made may have another type than people think.
        const ZCIdentificadorPrimario id(EsParamVariableLocal(o, i + 1) ? GetParamInstruccion(o, i + 1) : QString());
        // Other kinds of parameter leave id empty and their label without a type. For a variable
        // that is found, the type follows in brackets.
        const ZCMapObjeto* variable = id.IsEmpty() ? nullptr : o->GetObjetoPrincipal()->GetObjeto(moVariable, id);
        if (variable)
            texto += QStringLiteral(" [%1]").arg(GetDescripcionTipoVariable(variable));
        m_etiquetas[i]->setText(texto);
        m_etiquetas[i]->setToolTip(variable ? tr("El tipo se cambia en las propiedades de la variable") : QString());
    }
}

// Refreshes the editors that exist without making them again. salvo is the parameter to leave
// alone, the one just stored, so that its text and cursor are not disturbed under the user; -1
// spares none.
void ZCMapInstruccionEditor::Recarga(int salvo)
{
    {
        // What is offered follows from the process, too.
        const QScopedValueRollback<bool> ocupado(m_ocupado, true);
        m_delegado->setEditorData(m_comandos, GetCelda(ZCMapInstruccionesModel::colComando));
    }
    PonEtiquetas();
    for (int i = 0; i < NumeroParametros; ++i)
        if (m_editores[i] && i != salvo)
            m_delegado->setEditorData(m_editores[i], GetCelda(ZCMapInstruccionesModel::colParametro1 + i));
}

/// Shows what is stored again. The keyboard stays where it is.
void ZCMapInstruccionEditor::Revierte()
{
    // If the stored command is another by now, these editors do not fit its parameters and
    // refreshing them is not enough.
    if (!EstaAlDia()) {
        Rehace();
        return;
    }
    ZCMapDelegate::OlvidaTecleado(m_comandos);
    for (QWidget* editor : m_editores)
        if (editor)
            ZCMapDelegate::OlvidaTecleado(editor);
    Recarga(-1);
}

// Storing

void ZCMapInstruccionEditor::GuardaComando()
{
    const QModelIndex celda = GetCelda(ZCMapInstruccionesModel::colComando);
    // Nothing is stored while the panel itself is filling the combo, without a line, or when no
    // row of the combo is current.
    if (m_ocupado || !celda.isValid() || m_comandos->currentIndex() < 0)
        return;
    const QVariant elegido = m_comandos->currentData();
    // Another view may have changed it meanwhile: what is shown here is then old, not chosen.
    if (elegido.toInt() == m_comando || elegido.toInt() == celda.data(Qt::EditRole).toInt())
        return;
    {
        // The model announces the change while it is being stored, and OnModelDataChanged would
        // answer at once. It is kept quiet, and Rehace runs once afterwards.
        const QScopedValueRollback<bool> ocupado(m_ocupado, true);
        m_modelo->setData(celda, elegido.toInt());
    }
    Rehace();
}

void ZCMapInstruccionEditor::GuardaParametro(int i)
{
    // After a change of command made elsewhere, the old editors would write their values into
    // parameters with another meaning.
    if (m_ocupado || !m_editores[i] || !EstaAlDia())
        return;
    const QModelIndex celda = GetCelda(ZCMapInstruccionesModel::colParametro1 + i);
    // Kept to see whether storing changes anything: if the value stays the same, or the row is
    // gone afterwards, the other editors are not reloaded.
    const QString antes = celda.data(Qt::EditRole).toString();
    {
        const QScopedValueRollback<bool> ocupado(m_ocupado, true);
        // A spin box may still hold typed text that has not become its value. This makes it count
        // before the delegate reads it.
        if (auto* numero = qobject_cast<QAbstractSpinBox*>(m_focos[i]))
            numero->interpretText();
        m_delegado->setModelData(m_editores[i], m_modelo, celda);
    }
    // What the others offer follows from it.
    if (m_linea.isValid() && celda.data(Qt::EditRole).toString() != antes)
        Recarga(i);
}

void ZCMapInstruccionEditor::GuardaTodo()
{
    if (!m_linea.isValid())
        return;
    // The command goes first. If it changes, Rehace makes new editors from what is stored, and
    // values typed for the old command are not written under the new one.
    GuardaComando();
    GuardaParametros(m_linea);
}

// The index is not used: the cells follow from m_linea. The delegate in the row can therefore pass
// the one it has, even that of a proxy.
void ZCMapInstruccionEditor::GuardaParametros(const QModelIndex&)
{
    for (int i = 0; i < NumeroParametros; ++i)
        GuardaParametro(i);
}

void ZCMapInstruccionEditor::SeleccionaComando(int comando)
{
    // A command that the combo does not offer for this line is ignored.
    const int fila = m_comandos->findData(comando);
    if (fila < 0)
        return;
    m_comandos->setCurrentIndex(fila);
    OnComandoSelChanged(fila);
}

void ZCMapInstruccionEditor::OnComandoSelChanged(int) { GuardaComando(); }

void ZCMapInstruccionEditor::OnModelDataChanged(const QModelIndex& topLeft, const QModelIndex&)
{
    const ZCMapObjeto* o = GetInstruccionActual();
    // Changes made by the panel arrive with m_ocupado set, and those of other lines do not concern
    // it.
    if (m_ocupado || !o || m_modelo->GetInstruccion(topLeft) != o)
        return;
    if (GetComandoInstruccion(o) != m_comando)
        Rehace();
    else
        Recarga(-1);
}

// Keyboard

int ZCMapInstruccionEditor::GetEditor(const QWidget* dentro) const
{
    // Widgets inside an editor count as the editor. Null gives -1, so callers can pass the result
    // of focusWidget() unchecked.
    for (int i = 0; i < NumeroParametros; ++i)
        if (m_editores[i] && dentro && (dentro == m_editores[i] || m_editores[i]->isAncestorOf(dentro)))
            return i;
    return -1;
}

QWidget* ZCMapInstruccionEditor::GetSiguiente(int i, int paso) const
{
    // From the combo i is -1, so Tab starts looking at 0. Parameters without an editor are
    // skipped, and beyond either end comes the combo: Backtab from 0 reaches -1 and stops there.
    for (i += paso; i >= 0 && i < NumeroParametros; i += paso)
        if (m_focos[i])
            return m_focos[i];
    return m_comandos;
}

/// Stores before the key leads away. True when it has been dealt with.
bool ZCMapInstruccionEditor::Tecla(QWidget* donde, const QEvent* event)
{
    const int tecla = static_cast<const QKeyEvent*>(event)->key();
    const bool comando = donde == m_comandos;
    const int i = GetEditor(donde);
    // Just for the combo. In a parameter, Escape reaches the panel through closeEditor of the
    // delegate.
    if (comando && tecla == Qt::Key_Escape) {
        Revierte();
        return true;
    }
    if (tecla != Qt::Key_Tab && tecla != Qt::Key_Backtab && tecla != Qt::Key_Return && tecla != Qt::Key_Enter)
        return false;
    if (comando)
        GuardaComando();
    else if (i >= 0)
        GuardaParametro(i);
    // Stored, but not consumed: Enter, and Backtab out of the combo, go on to the other filter or
    // to the widget itself.
    if (tecla == Qt::Key_Return || tecla == Qt::Key_Enter || (comando && tecla == Qt::Key_Backtab))
        return false;
    const int paso = tecla == Qt::Key_Tab ? 1 : -1;
    // Asked after storing, because a new command has replaced the editors by now and Tab has to
    // reach the first of the new ones.
    GetSiguiente(comando ? -1 : i, paso)->setFocus(paso > 0 ? Qt::TabFocusReason : Qt::BacktabFocusReason);
    return true;
}

bool ZCMapInstruccionEditor::eventFilter(QObject* objeto, QEvent* event)
{
    auto* donde = qobject_cast<QWidget*>(objeto);
    if (!donde)
        return false;
    switch (event->type()) {
    case QEvent::KeyPress: return Tecla(donde, event);
    case QEvent::FocusIn:
        if (donde == m_comandos) {
            // Letters typed a moment ago belong to another search. A new one moves on to the next row; but the open
            // list, which closes just now, is still to tell which one was chosen.
            const QPersistentModelIndex elegida = m_comandos->view()->currentIndex();
            m_comandos->view()->keyboardSearch(QString());
            m_comandos->view()->setCurrentIndex(elegida);
        }
        return false;
    case QEvent::FocusOut:
        // When the list of the combo opens it takes the keyboard, but nothing has been chosen yet.
        // Any other loss of it stores the command.
        if (donde == m_comandos && static_cast<QFocusEvent*>(event)->reason() != Qt::PopupFocusReason)
            GuardaComando();
        return false;
    default: return false;
    }
}

void ZCMapInstruccionEditor::OnFocusChanged(QWidget*, QWidget* pWidgetNew)
{
    // The signal comes for the whole application, and a panel in a row has neither strip nor
    // labels to update.
    if (m_orientacion != Qt::Vertical)
        return;
    const bool dentro = pWidgetNew && (pWidgetNew == this || isAncestorOf(pWidgetNew));
    const QColor fondo = dentro ? palette().color(QPalette::Text) : QColor(Qt::gray);
    if (m_franja->getColorFondo() != fondo) {
        m_franja->setColorFondo(fondo);
        m_franja->setColorTexto(dentro ? palette().color(QPalette::Base) : QColor(Qt::white));
    }
    const int i = dentro ? GetEditor(pWidgetNew) : -1;
    for (int n = 0; n < NumeroParametros; ++n) {
        // Going from parameter 0 to 1 changes two labels, the one that loses the bold type and the
        // one that gets it. Labels that are already right are not touched.
        if (!m_etiquetas[n] || m_etiquetas[n]->font().bold() == (n == i))
            continue;
        QFont fuente = m_etiquetas[n]->font();
        fuente.setBold(n == i);
        m_etiquetas[n]->setFont(fuente);
    }
}

// In the row itself

QWidget* ZCMapInstruccionesDelegate::createEditor(QWidget* parent, const QStyleOptionViewItem&,
                                                  const QModelIndex& index) const
{
    const ZCModelIndexSource fuente(index);
    // An index leads to a const model, but the panel has to write to it. With a model of another
    // class there is no editor.
    auto* modelo = qobject_cast<ZCMapInstruccionesModel*>(const_cast<QAbstractItemModel*>(fuente.model()));
    if (!modelo)
        return nullptr;
    auto* panel = new ZCMapInstruccionEditor(Qt::Horizontal, parent);
    panel->SetModel(modelo);
    panel->SetCurrentModelIndex(fuente);
    return panel;
}

void ZCMapInstruccionesDelegate::setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex& index) const
{
    auto* panel = qobject_cast<ZCMapInstruccionEditor*>(editor);
    // Command before parameters, as in GuardaTodo; the 0 is not read. The panel writes to the
    // model it was given in createEditor, so the one passed here is not needed.
    panel->OnComandoSelChanged(0);
    panel->GuardaParametros(index);
}

#include "moc_ZCMapInstruccionEditor.cpp"
