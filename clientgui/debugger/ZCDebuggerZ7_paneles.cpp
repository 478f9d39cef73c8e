/*
 * Builds the panels of the debugger and fills them at each stop. onStopDebug calls the Reset
 * methods and MuestraVariables, which rebuild the lists; choosing a row then fills the details
 * beside it through the panel's own slot. Details are read only while PuedeMirar allows it, and a
 * panel that comes into view during a stop fills them then. Rows of the stack and of the objects
 * hold bare addresses of processors, so they are followed only while the run stands. The two logs
 * scroll along only if the reader was at the end.
 */
#include "basegui/drawing/ZCTonos.h"
#include "basegui/models/TextoSiVacia.h"
#include "basegui/models/ZCTreeView.h"
#include "clientgui/debugger/ZCDebugInstruccionesModel.h"
#include "clientgui/debugger/ZCDebuggerZ7.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Variable.h"
#include "core/process/ZCProcesador.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/process/FilaInstruccion.h"
#include "devgui/process/ZCDebugVariablesModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QDockWidget>
#include <QHeaderView>
#include <QHelpEvent>
#include <QRegularExpression>
#include <QScopedValueRollback>
#include <QScrollBar>
#include <QSplitter>
#include <QStyle>
#include <QTextEdit>
#include <QToolTip>
#include <QTreeWidget>

// What the debugger shows of a run that stands still.

namespace {

// Item type of stack rows that carry a processor; Qt keeps the numbers below 1000 for itself.
constexpr int FilaConProcesador = 1000;

QTreeWidgetItem* Fila(QTreeWidget* arbol, const QStringList& textos) { return new QTreeWidgetItem(arbol, textos); }

void Separador(QTreeWidget* arbol) { Fila(arbol, {})->setFlags(Qt::NoItemFlags); }

void Encabezado(QTreeWidget* arbol, const QStringList& textos)
{
    QTreeWidgetItem* fila = Fila(arbol, textos);
    QFont fuente = arbol->font();
    fuente.setBold(true);
    fuente.setUnderline(true);
    for (int i = 0; i < 3; ++i)
        fila->setFont(i, fuente);
}

void PonProcesador(QTreeWidgetItem* fila, const ZCProcesador* procesador)
{
    // The row holds the bare address and keeps nothing alive, so it may be followed only while the
    // run stands.
    fila->setData(0, Qt::UserRole, quint64(reinterpret_cast<quintptr>(procesador)));
}

ZCProcesador* GetProcesadorDeFila(const QTreeWidgetItem* fila)
{
    return fila ? reinterpret_cast<ZCProcesador*>(quintptr(fila->data(0, Qt::UserRole).toULongLong())) : nullptr;
}

QIcon IconoDe(const std::function<void(QString&)>& ruta)
{
    QString texto;
    ruta(texto);
    return GetGestorRecursos()->GetIconoDeRuta(texto);
}

/// Tool tips read markup, and records may hold some.
QString SinMarcas(const QString& texto)
{
    // The span makes Qt take the text as markup, so the escaped signs appear as they were. An
    // empty text stays empty, which shows no tip at all.
    return texto.isEmpty() ? QString() : QLatin1String("<span>") + texto.toHtmlEscaped() + QLatin1String("</span>");
}

/// Empty for what cannot be computed.
template<class F>
QString TextoSinFallar(F lee)
{
    // A field whose value throws, whatever the type, leaves its own cell empty, and the rest of
    // the list is still built.
    try {
        ZCDato dato;
        lee(dato);
        return dato.GetTexto();
    } catch (...) {
        return QString();
    }
}

} // namespace

// The panels

QDockWidget* ZCDebuggerZ7::CreaDock(const QString& titulo, const QString& nombre, QWidget* contenido)
{
    auto* dock = new QDockWidget(titulo, this);
    // Qt saves and restores the place of a dock by this name, so each one needs its own.
    dock->setObjectName(nombre);
    dock->setWidget(contenido);
    addDockWidget(Qt::BottomDockWidgetArea, dock);
    return dock;
}

QTreeWidget* ZCDebuggerZ7::CreateTreeForProceso()
{
    auto* arbol = new QTreeWidget(this);
    arbol->setFrameShape(QFrame::NoFrame);
    arbol->setRootIsDecorated(false);
    arbol->setHeaderHidden(true);
    arbol->setColumnCount(3);
    arbol->header()->setStretchLastSection(false);
    arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    arbol->header()->setSectionResizeMode(1, QHeaderView::Stretch);
    arbol->header()->setSectionResizeMode(2, QHeaderView::Stretch);
    return arbol;
}

ZCDebuggerZ7::Panel ZCDebuggerZ7::CreaPanel(const QString& titulo, const QString& nombre,
                                            void (ZCDebuggerZ7::*cambia)())
{
    Panel panel;
    auto* partes = new QSplitter(Qt::Horizontal, this);
    // A splitter takes in children made with it as parent, so the list is part 0 and the details,
    // added below, are part 1.
    panel.lista = new QTreeWidget(partes);
    panel.lista->setFrameShape(QFrame::NoFrame);
    panel.lista->setRootIsDecorated(false);
    panel.detalle = CreateTreeForProceso();
    partes->addWidget(panel.detalle);
    partes->setStretchFactor(0, 1);
    partes->setStretchFactor(1, 2);
    panel.dock = CreaDock(titulo, nombre, partes);
    connect(panel.lista, &QTreeWidget::itemSelectionChanged, this, cambia);
    connect(panel.dock, &QDockWidget::visibilityChanged, this, [this, cambia](bool visible) {
        // Showing the window in onStopDebug also brings this signal, when the lists may still hold
        // rows of the last stop. m_bucle is null until they are refilled, so those rows are not
        // read.
        if (visible && m_bucle)
            (this->*cambia)();
    });
    return panel;
}

QDockWidget* ZCDebuggerZ7::CreaDockVariables(const QString& titulo, const QString& nombre,
                                             ZCDebugVariablesModel*& modelo, LugarArbol*& lugar)
{
    auto* arbol = new ZCTreeView(this);
    arbol->setFrameShape(QFrame::NoFrame);
    modelo = new ZCDebugVariablesModel(this);
    arbol->setModel(modelo);
    arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    // A child of the tree: MuestraVariables gets the tree back through parent().
    lugar = new LugarArbol(arbol);
    return CreaDock(titulo, nombre, arbol);
}

void ZCDebuggerZ7::CreaPaneles()
{
    m_transaccion = new QTreeWidget(this);
    m_transaccion->setFrameShape(QFrame::NoFrame);
    m_transaccion->setRootIsDecorated(false);
    m_transaccion->setColumnCount(2);
    m_transaccion->setHeaderHidden(true);
    m_transaccion->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    new TextoSiVacia(tr("No hay ninguna transacción abierta."), m_transaccion);
    QDockWidget* transaccion = CreaDock(tr("Transacción"), QStringLiteral("DEBUGTRANS"), m_transaccion);

    m_fichas =
        CreaPanel(tr("Fichas en memoria"), QStringLiteral("DEBUGMEMREG"), &ZCDebuggerZ7::onCurrentFichaMemoriaChanged);
    m_fichas.lista->setHeaderLabels({tr("Identificador ficha"), tr("Tabla")});
    m_fichas.lista->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);

    new TextoSiVacia(tr("El proceso no ha creado fichas. Aquella con la que trabaja se ve en \"Stack\"."),
                     m_fichas.lista);

    QDockWidget* locales =
        CreaDockVariables(tr("Variables locales"), QStringLiteral("DEBUGVARLOC"), m_locales, m_lugarLocales);
    QDockWidget* globales =
        CreaDockVariables(tr("Variables globales"), QStringLiteral("DEBUGVARGLOB"), m_globales, m_lugarGlobales);

    m_pila = CreaPanel(tr("Stack"), QStringLiteral("DEBUGSTACK"), &ZCDebuggerZ7::onCurrentStackChanged);
    m_pila.lista->setColumnCount(1);
    m_pila.lista->setHeaderHidden(true);

    m_objetos =
        CreaPanel(tr("Objetos en memoria"), QStringLiteral("DEBUGOBJETOS"), &ZCDebuggerZ7::onCurrentObjetoChanged);
    m_objetos.lista->setHeaderLabels({tr("Identificador"), tr("Objeto")});
    m_objetos.lista->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);

    m_errores = new QTextEdit(this);
    m_errores->setReadOnly(true);
    m_errores->setFrameShape(QFrame::NoFrame);
    // Leaves room for the 16 pixel image before the tab that showMessageError puts in front of the
    // text.
    m_errores->setTabStopDistance(20);
    const struct
    {
        const char* url;
        QStyle::StandardPixmap imagen;
    } iconos[] = {{"ico://info.png", QStyle::SP_MessageBoxInformation},
                  {"ico://warning.png", QStyle::SP_MessageBoxWarning},
                  {"ico://critical.png", QStyle::SP_MessageBoxCritical}};
    // The addresses are just names inside this document: showMessageError inserts its images by
    // them, so both places must agree.
    for (const auto& icono : iconos)
        m_errores->document()->addResource(QTextDocument::ImageResource, QUrl(QLatin1String(icono.url)),
                                           style()->standardIcon(icono.imagen).pixmap(16, 16));
    QDockWidget* errores = CreaDock(tr("Error Log"), QStringLiteral("DEBUGERRORLOG"), m_errores);
    m_salida = new QTextEdit(this);
    m_salida->setReadOnly(true);
    m_salida->setFrameShape(QFrame::NoFrame);
    QDockWidget* salida = CreaDock(tr("Debug Output"), QStringLiteral("DEBUGOUTPUT"), m_salida);

    QDockWidget* const enFila[] = {m_pila.dock,   transaccion,    globales, locales,
                                   m_fichas.dock, m_objetos.dock, errores,  salida};
    // Each dock is put behind the one before it, so all of them end up in one group of tabs, from
    // the stack to the output.
    for (std::size_t i = 1; i < std::size(enFila); ++i)
        tabifyDockWidget(enFila[i - 1], enFila[i]);
    locales->raise(); // what people look for first
}

QString ZCDebuggerZ7::Vacia(Panel& panel)
{
    // Clearing changes the selection and so calls the panel's slot; m_vaciando makes PuedeMirar
    // refuse while the rows go.
    const QScopedValueRollback<bool> vaciando(m_vaciando, true);
    // The text is copied before the rows go, so that EligePorNombre can find the same name in the
    // new list.
    const QString antes = panel.lista->currentItem() ? panel.lista->currentItem()->text(0) : QString();
    panel.lista->clear();
    panel.detalle->clear();
    return antes;
}

/// Rows know processors that live only while the run stands. Behind another tab nobody sees the details; and of the
/// tree itself nothing is ever seen: its viewport covers it.
bool ZCDebuggerZ7::PuedeMirar(const Panel& panel) const
{
    // m_parado and not m_bucle is asked, because the lists are filled and their first details read
    // before the loop starts.
    return m_parado && !m_vaciando && !panel.detalle->viewport()->visibleRegion().isEmpty();
}

static void EligePorNombre(QTreeWidget* lista, const QString& nombre)
{
    // If two rows have the same name the first is taken; if the name is gone nothing is chosen and
    // the details stay empty.
    const QList<QTreeWidgetItem*> filas =
        nombre.isEmpty() ? QList<QTreeWidgetItem*>() : lista->findItems(nombre, Qt::MatchExactly);
    if (!filas.isEmpty())
        lista->setCurrentItem(filas.first());
}

// Stack

void ZCDebuggerZ7::ResetStackWindow()
{
    Vacia(m_pila);
    if (!m_procesador)
        return;
    // Goes from the processor that stopped up through its parents to the outermost, so the
    // innermost is the first row.
    for (const ZCProcesador* p = m_procesador; p; p = p->m_pProcesadorPadre) {
        const ZCMapObjeto* instruccion = p->m_pMOInstruccionActual;
        auto* fila =
            new QTreeWidgetItem(m_pila.lista, {instruccion ? GetTextoFila(instruccion) : QString()}, FilaConProcesador);
        if (instruccion)
            fila->setIcon(0, GetFilaInstruccion(instruccion, Qt::DecorationRole).value<QIcon>());
        PonProcesador(fila, p);
    }
    // The output is taken from the root, not from one level of the stack, and stands below a line
    // that cannot be chosen.
    if (const ZCProcesador* salida = m_raiz ? m_raiz->m_pProcesadorSalida : nullptr) {
        auto* raya = new QTreeWidgetItem(m_pila.lista);
        raya->setFlags(Qt::NoItemFlags);
        raya->setBackground(0, palette().alternateBase());
        auto* fila = new QTreeWidgetItem(m_pila.lista, {tr("Salida")}, FilaConProcesador);
        fila->setIcon(0, GetGestorRecursos()->GetIcono(salida->m_eOrigen == odFicha ? ZCGestorRecursos::tg_fichasalida
                                                                                    : ZCGestorRecursos::tg_listasalida,
                                                       0));
        PonProcesador(fila, salida);
    }
    m_pila.lista->setCurrentItem(m_pila.lista->topLevelItem(0));
}

void ZCDebuggerZ7::onCurrentStackChanged()
{
    if (!PuedeMirar(m_pila))
        return;
    const QTreeWidgetItem* fila = m_pila.lista->currentItem();
    // The dividing row has no processor and only empties the details. Variables are left out here,
    // since they have panels of their own.
    ResetProceso(m_pila.detalle, fila && fila->type() == FilaConProcesador ? GetProcesadorDeFila(fila) : nullptr,
                 false);
}

// Transaction

void ZCDebuggerZ7::ResetTransaccionWindow()
{
    m_transaccion->clear();
    // A number of 0 means that no transaction is open; the list then stays empty and its
    // placeholder text appears.
    if (!m_raiz || m_raiz->m_nTransaccion == 0)
        return;
    Fila(m_transaccion, {tr("Número de Transacción"), QString::number(m_raiz->m_nTransaccion)});
    Fila(m_transaccion, {tr("Descripción"), m_raiz->GetTitulo()});
    Fila(m_transaccion, {tr("% realizado"), QString::number(m_raiz->m_nPorcentaje)});
    Fila(m_transaccion, {tr("Operaciones"), QString::number(m_raiz->m_nOperacionesTransaccion)});
}

// Records and objects in memory

void ZCDebuggerZ7::ResetFichasMemoria(bool reset)
{
    const QString antes = Vacia(m_fichas);
    if (!m_raiz)
        return;
    for (auto i = m_raiz->GetIteratorFichasMemoria(); i.hasNext();) {
        i.next();
        const ZCMapObjeto* tabla = i.value()->GetTabla();
        Fila(m_fichas.lista, {i.key(), tabla ? tabla->GetIdentificador().GetTexto() : QString()})
            ->setIcon(0, GetGestorRecursos()->GetIcono(moTabla));
    }
    // Between stops of one root the chosen record stays chosen; for a new root the same name would
    // mean another record.
    EligePorNombre(m_fichas.lista, reset ? QString() : antes);
}

void ZCDebuggerZ7::onCurrentFichaMemoriaChanged()
{
    if (!PuedeMirar(m_fichas))
        return;
    const QTreeWidgetItem* fila = m_fichas.lista->currentItem();
    ResetFichaMemoria(fila ? fila->text(0) : QString());
}

void ZCDebuggerZ7::ResetFichaMemoria(const QString& name)
{
    // SetInfoFicha only appends, and adds nothing for null, so clearing here is what removes the
    // old record.
    m_fichas.detalle->clear();
    if (m_raiz)
        SetInfoFicha(m_fichas.detalle, m_raiz->GetFichaMemoria(name));
}

void ZCDebuggerZ7::ResetObjetosWindow(bool reset)
{
    const QString antes = Vacia(m_objetos);
    if (!m_raiz)
        return;
    for (auto i = m_raiz->GetIteratorObjetosMemoria(); i.hasNext();) {
        i.next();
        const ZCMapObjeto* objeto = i.value()->m_pMOMain;
        QString kind;
        if (objeto)
            objeto->GetMapInfoNombreSingular(kind);
        QTreeWidgetItem* fila = Fila(
            m_objetos.lista,
            {i.key(), objeto ? QStringLiteral("%1 %2").arg(kind, objeto->GetIdentificador().GetTexto()) : QString()});
        if (objeto)
            fila->setIcon(0, GetGestorRecursos()->GetIcono(objeto->GetTipo()));
        PonProcesador(fila, i.value());
    }
    m_objetos.lista->expandAll();
    EligePorNombre(m_objetos.lista, reset ? QString() : antes);
}

void ZCDebuggerZ7::onCurrentObjetoChanged()
{
    // Here the variables are wanted too: the panels of variables show those of the root and the
    // session, not those of these objects.
    if (PuedeMirar(m_objetos))
        ResetProceso(m_objetos.detalle, GetProcesadorDeFila(m_objetos.lista->currentItem()), true);
}

// Details

void ZCDebuggerZ7::addItemTablaToProceso(QTreeWidget* tree, const ZCMapObjeto* table)
{
    if (!table)
        return;
    QTreeWidgetItem* fila = Fila(tree, {tr("Tabla"), table->GetIdentificador().GetTexto()});
    fila->setIcon(1, GetGestorRecursos()->GetIcono(moTabla));
    QFont fuente = tree->font();
    fuente.setBold(true);
    fila->setFont(1, fuente);
}

void ZCDebuggerZ7::SetInfoFicha(QTreeWidget* tree, ZCFicha* record)
{
    if (!record)
        return;
    // Reading a field may run functions of the solution, and choosing a row comes here outside the
    // guard of onStopDebug, so a guard of its own is needed.
    const ZCProcesador::SinParadas quieto;
    const ZCMapObjeto* tabla = record->GetTabla();
    const ZCRegistro* registro = record->GetRegistro();
    addItemTablaToProceso(tree, tabla);
    if (!registro || !tabla)
        return;
    // An address of 0 stands for a record that has not been stored.
    Fila(tree,
         {tr("Dirección"), registro->GetDir() ? QString::number(registro->GetDir()) : tr("No está dada de alta")});
    Fila(tree, {tr("Modificada"), registro->HaCambiado() ? tr("Sí") : tr("No")});
    Separador(tree);
    Encabezado(tree, {tr("Campos"), tr("Dato actual"), tr("Dato anterior")});
    const QColor cambio = ZCTonos::EsOscura(palette()) ? QColor(255, 120, 120) : QColor(Qt::red);
    for (int i = 0; i < NumeroCampos(tabla); ++i) {
        const ZCMapObjeto* campo = GetCampo(tabla, i);
        const bool cambiado = registro->HaCambiado(i);
        const QString actual = TextoSinFallar([&](ZCDato& dato) { record->GetCampo(i, dato); });
        // Old values are read for changed fields only; for the others the third column stays
        // empty.
        const QString anterior =
            cambiado ? TextoSinFallar([&](ZCDato& dato) { registro->GetOldCampo(i, dato); }) : QString();
        QTreeWidgetItem* fila = Fila(tree, {campo->GetIdentificador().GetTexto(), actual, anterior});
        fila->setIcon(0, IconoDe([&](QString& ruta) { GetMimeSourceIcosTipoCampo(GetTipoCampo(campo), ruta); }));
        fila->setToolTip(1, SinMarcas(actual));
        fila->setToolTip(2, SinMarcas(anterior));
        if (cambiado)
            fila->setForeground(1, cambio);
    }
}

static void PonVariablesDe(QTreeWidget* tree, ZCRunVariables* variables)
{
    const auto fila = [&](const ZCIdentificadorPrimario& id, const QString& valor) {
        // The icon needs the definition of the variable, which the owner of the values has. Where
        // it is not found no row is made and null is returned.
        const ZCMapObjeto* variable = variables->GetPropietario()->GetObjeto(moVariable, id);
        if (!variable)
            return static_cast<QTreeWidgetItem*>(nullptr);
        QTreeWidgetItem* nueva = Fila(tree, {id.GetTexto(), valor});
        nueva->setIcon(0, IconoDe([&](QString& ruta) {
                           GetMimeSourceIcosTipoVariable(GetTipoVariable(variable), ruta, GetArrayVariable(variable));
                       }));
        return nueva;
    };
    for (auto i = variables->GetIteratorDatos(); i.hasNext();) {
        i.next();
        fila(i.key(), i.value()->GetTexto());
    }
    for (auto i = variables->GetIteratorArrays(); i.hasNext();) {
        i.next();
        QTreeWidgetItem* array = fila(i.key(), QString());
        // array is null when no row was made. An array of three elements gives rows ending in [0],
        // [1] and [2] below its own.
        for (int n = 0; array && n < i.value()->size(); ++n)
            new QTreeWidgetItem(
                array, {QStringLiteral("%1[%2]").arg(i.key().GetTexto()).arg(n), i.value()->at(n)->GetTexto()});
    }
}

void ZCDebuggerZ7::ResetProceso(QTreeWidget* tree, ZCProcesador* processor, bool withVariables)
{
    tree->clear();
    if (!processor)
        return;
    Fila(tree, {tr("Origen"), GetDescripcionOrigenDeDatos(processor->m_eOrigen)});
    // A record shows its fields, a list its table and number of records; any other processor shows
    // its origin alone before the variables.
    if (processor->m_eOrigen == odFicha) {
        SetInfoFicha(tree, processor->GetFicha());
    } else if (const auto* lista = qobject_cast<const ZCProcesadorLista*>(processor)) {
        addItemTablaToProceso(tree, lista->GetTabla());
        Fila(tree, {tr("Número de fichas"), QString::number(lista->GetTabladir().count())});
    }
    if (!withVariables)
        return;
    ZCRunVariables* variables = processor->m_pRunVariables;
    if (variables && (variables->GetIteratorDatos().hasNext() || variables->GetIteratorArrays().hasNext())) {
        Separador(tree);
        Encabezado(tree, {tr("Variables"), tr("Dato")});
        PonVariablesDe(tree, variables);
    }
    tree->expandAll();
}

// Variables

void ZCDebuggerZ7::MuestraVariables(bool otraRaiz)
{
    const auto muestra = [](LugarArbol* lugar, const std::function<void()>& cambia, bool desplegado) {
        // With new contents the whole tree is opened. Otherwise lugar saves the state of the tree
        // before the model is refilled and puts it back afterwards, so that a step does not undo
        // what people opened.
        auto* arbol = qobject_cast<QTreeView*>(lugar->parent());
        if (!desplegado)
            lugar->Guarda();
        cambia();
        if (desplegado)
            arbol->expandAll();
        else
            lugar->Repone();
    };
    // Variables are those of the root, so a step into a nested processor keeps the same list.
    ZCRunVariables* locales = m_raiz ? m_raiz->m_pRunVariables : nullptr;
    muestra(
        m_lugarLocales, [&] { m_locales->setRunVariables(locales); }, otraRaiz);
    // Without a session for the run, as after the end of a root, the global variables are left as
    // they were shown.
    ZCMainSucursalRun* sesion = m_raiz ? ProcesadorClient_GetSucursal(m_raiz) : nullptr;
    if (!sesion)
        return;
    // Compared before m_sesion is overwritten; afterwards the two could not differ.
    const bool otraSesion = m_sesion != sesion->GetRaiz();
    m_sesion = sesion->GetRaiz();
    QList<ZCRunVariables*> globales;
    m_sesion->GetAllRunVariables(globales);
    muestra(
        m_lugarGlobales, [&] { m_globales->setRunVariables(globales); }, otraSesion);
}

/// Fields are those of the record at which it stands.
QString ZCDebuggerZ7::GetValores(const ZCMapObjeto* linea) const
{
    const ZCProcesador::SinParadas quieto;
    // Fields come from the processor that stopped, and only if it works on a record; variables
    // come from the root.
    ZCFicha* ficha = m_procesador && m_procesador->m_eOrigen == odFicha ? m_procesador->GetFicha() : nullptr;
    const ZCRunVariables* variables = m_raiz ? m_raiz->m_pRunVariables : nullptr;
    QStringList valores;
    for (int n = 1; linea && n <= GetNumeroParametrosComandoInstruccion(linea); ++n) {
        // A name is a run of word characters and dots, with a # before it for a field: #PRECIO *
        // cantidad gives #PRECIO and cantidad. The Unicode option lets accented letters count.
        // Other words and numbers match too, but fall out below when no field or variable has that
        // name.
        static const QRegularExpression nombres(QStringLiteral("#?\\b[\\w.]+"),
                                                QRegularExpression::UseUnicodePropertiesOption);
        for (auto i = nombres.globalMatch(GetParamInstruccion(linea, n)); i.hasNext();) {
            const QString nombre = i.next().captured();
            QString valor;
            if (nombre.startsWith(QLatin1Char('#'))) {
                const ZCMapObjeto* tabla = ficha ? ficha->GetTabla() : nullptr;
                // Counts down from the last field and ends at -1 if none has the name without its
                // #, or if there is no record.
                int campo = tabla ? NumeroCampos(tabla) - 1 : -1;
                while (campo >= 0 && GetCampo(tabla, campo)->GetIdentificador().GetTexto() != nombre.midRef(1))
                    --campo;
                if (campo < 0)
                    continue;
                valor = TextoSinFallar([&](ZCDato& dato) { ficha->GetCampo(campo, dato); });
            } else {
                const ZCDato* dato = variables ? variables->GetDato(ZCIdentificadorPrimario(nombre)) : nullptr;
                if (!dato)
                    continue;
                valor = dato->GetTexto();
            }
            // A name used twice in the line is shown once.
            const QString texto = nombre + QLatin1String(" = ") + valor;
            if (!valores.contains(texto))
                valores.append(texto);
        }
    }
    return valores.join(QLatin1Char('\n'));
}

bool ZCDebuggerZ7::eventFilter(QObject* objeto, QEvent* event)
{
    if (event->type() != QEvent::ToolTip || objeto != m_arbol->viewport() || !m_bucle)
        return QMainWindow::eventFilter(objeto, event);
    const auto* ayuda = static_cast<QHelpEvent*>(event);
    const QString valores = GetValores(m_modelo->GetInstruccion(m_arbol->indexAt(ayuda->pos())));
    // The line breaks are put in after the escaping, which would otherwise turn their markup into
    // visible text. An empty text makes showText hide a tip that is still up.
    QToolTip::showText(ayuda->globalPos(), SinMarcas(valores).replace(QLatin1Char('\n'), QLatin1String("<br>")),
                       m_arbol);
    return true;
}

// Logs

void ZCDebuggerZ7::showMessageError(const QString& text, int type)
{
    const char* imagen = type == ZCGestorMensajes::Aviso ? "ico://warning.png"
                         : type == 2                     ? "ico://critical.png"
                                                         : "ico://info.png";
    // This cursor is a copy, so writing at the end does not take away what is selected in the
    // view. sigue has to be read before the copy moves.
    QTextCursor cursor = m_errores->textCursor();
    const bool sigue = cursor.atEnd();
    cursor.movePosition(QTextCursor::End);
    cursor.insertImage(QLatin1String(imagen));
    cursor.insertText(QLatin1Char('\t') + text + QLatin1Char('\n'));
    if (sigue) {
        m_errores->moveCursor(QTextCursor::End);
        m_errores->ensureCursorVisible();
    }
}

void ZCDebuggerZ7::showDebugOutput(const QString& text)
{
    QTextCursor cursor(m_salida->document());
    // Asked before the insertion, which raises the maximum: a reader at 300 of 300 is taken along,
    // one at 120 stays there.
    const bool sigue = m_salida->verticalScrollBar()->value() == m_salida->verticalScrollBar()->maximum();
    cursor.movePosition(QTextCursor::End);
    // The break goes before the text and not after it, so the log ends without an empty line.
    if (!m_salida->document()->isEmpty())
        cursor.insertBlock();
    cursor.insertText(text);
    if (sigue)
        m_salida->verticalScrollBar()->setValue(m_salida->verticalScrollBar()->maximum());
}

void ZCDebuggerZ7::onClearErrorLog() { m_errores->clear(); }
void ZCDebuggerZ7::onClearDebugOutput() { m_salida->clear(); }
