/*
 * Defines a data source through three linked combo boxes: a table, a parent data source and a
 * process that starts from a record of the parent. SetContenido splits a stored model, refills
 * parents and processes, and selects the stored entries while m_cargando keeps the slots quiet.
 * After that, a new parent refills the processes and a new process selects its destination table.
 * Each user change ends in emitContenidoChanged, which composes the model again from what the
 * combos show.
 */
#include "devgui/designers/reports/ZCNCReportDatasourceControlTablaProceso.h"

#include "basegui/reports/designer/ZCNCReportDesigner.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QGridLayout>
#include <QLabel>
#include <QScopedValueRollback>

using PadreInforme = QPair<QString, QString>; // identifier and model

// An index of -1 has no data, so value() falls back to a default reference and its text is
// returned.
static QString RefDeCombo(const QComboBox* combo, int i)
{
    return combo->itemData(i).value<ZCIdentificadorRef>().GetTexto();
}

static QString RefDeCombo(const QComboBox* combo) { return RefDeCombo(combo, combo->currentIndex()); }

// Private objects are left out. The entry keeps the full identifier as its data, and RefDeCombo
// later compares and stores the text of that, not the visible label.
static void AnadeObjeto(QComboBox* combo, const ZCMapObjeto* objeto)
{
    if (objeto->TieneEstilo(eoPrivado))
        return;
    QString descriptor;
    objeto->GetFullDescriptor(descriptor);
    combo->addItem(GetGestorRecursos()->GetIcono(objeto->GetTipo()),
                   QStringLiteral("%1 (%2)").arg(descriptor, objeto->GetNombre()),
                   QVariant::fromValue(objeto->GetFullID()));
}

/// A stored reference that the list does not offer, private or of a box that is not loaded, is one entry more: else
/// another one would be shown, and stored with the next change.
static void EligeRef(QComboBox* combo, EMITipoMapObjeto tipo, const QString& texto)
{
    for (int i = 0; i < combo->count(); ++i)
        if (RefDeCombo(combo, i) == texto)
            return combo->setCurrentIndex(i);
    ZCIdentificadorRef ref;
    // A text that is no valid reference adds no entry and leaves the selection as it was.
    if (!ref.SetID(texto))
        return;
    combo->addItem(GetGestorRecursos()->GetIcono(tipo), ref.ObtenerIDLegible(), QVariant::fromValue(ref));
    combo->setCurrentIndex(combo->count() - 1);
}

// Keeps only the table half of a model. For a parent source this table decides which processes can
// start from its records.
static QString TablaDeModelo(const QString& modelo)
{
    QString tabla;
    QString proceso;
    ZCNCReportDesigner::DescomponerIdModelo(modelo, tabla, proceso);
    return tabla;
}

ZCNCReportDatasourceControlTablaProceso::ZCNCReportDatasourceControlTablaProceso(const ZCMapCaja* pCaja, QWidget* padre)
    : ZCNCReportDatasourceControl(padre), m_caja(pCaja), m_tablas(new QComboBox), m_padres(new QComboBox),
      m_procesos(new QComboBox)
{
    // Filled before the connections are made, so the index changes caused by filling reach no
    // slot.
    CargaComboTablas();
    // QOverload names the int signature, which keeps the address unambiguous where the signal is
    // overloaded.
    const auto cambia = QOverload<int>::of(&QComboBox::currentIndexChanged);
    connect(m_tablas, cambia, this, &ZCNCReportDatasourceControlTablaProceso::emitContenidoChanged);
    connect(m_padres, cambia, this, &ZCNCReportDatasourceControlTablaProceso::onComboItemModelsChanged);
    connect(m_procesos, cambia, this, &ZCNCReportDatasourceControlTablaProceso::onComboProcesosChanged);

    auto* layout = new QGridLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    // The combos were created without a parent; adding them to the layout makes them children of
    // this widget, which then deletes them.
    const QPair<QString, QComboBox*> filas[] = {{tr("Identificador para tabla de Zintra"), m_tablas},
                                                {tr("Padre del origen de datos"), m_padres},
                                                {tr("Proceso del origen de datos"), m_procesos}};
    int n = 0;
    for (const auto& fila : filas) {
        auto* rotulo = new QLabel(fila.first);
        rotulo->setBuddy(fila.second);
        rotulo->setWordWrap(true);
        // Long descriptors would otherwise widen the combo, and the whole panel with it.
        fila.second->setSizeAdjustPolicy(QComboBox::AdjustToMinimumContentsLengthWithIcon);
        layout->addWidget(rotulo, n, 0);
        layout->addWidget(fila.second, n++, 1);
    }
    // After the three rows n is 3: an empty row that takes the spare height and keeps the combos
    // at the top.
    layout->setRowStretch(n, 1);
    layout->setColumnStretch(1, 1);
}

void ZCNCReportDatasourceControlTablaProceso::CargaComboTablas()
{
    m_tablas->clear();
    m_tablas->addItem(tr(".Ninguna"), QVariant::fromValue(ZCIdentificadorRef()));
    QList<const ZCMapObjeto*> tablas;
    if (m_caja)
        m_caja->GetAllObjetos(moTabla, tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas))
        AnadeObjeto(m_tablas, tabla);
}

void ZCNCReportDatasourceControlTablaProceso::CargaComboItemModels(const QString& idPadre)
{
    m_padres->clear();
    // This entry holds a plain string, not a PadreInforme, so reading it as one gives an empty
    // pair: no parent identifier and no parent model.
    m_padres->addItem(tr(".Ninguno"), QString());
    const ZCNCReportDesigner* disenador = GetNCReportDesigner();
    const QList<PadreInforme> datos =
        disenador ? disenador->GetDataSourcesItemsModelsEnEdicion() : QList<PadreInforme>();
    // Without a designer the list is empty and the method ends here, so disenador can be used
    // unchecked below.
    if (datos.size() < 2)
        return;
    const QString actual = disenador->GetCurrentDataSourceEnEdicion();
    for (const PadreInforme& uno : datos) {
        // A data source is not offered as its own parent.
        if (uno.first == actual)
            continue;
        ZCIdentificadorRef tabla;
        tabla.SetID(TablaDeModelo(uno.second));
        // The data holds both halves: the identifier is what gets emitted, the model is what the
        // processes are looked up with.
        m_padres->addItem(GetGestorRecursos()->GetIcono(moTabla),
                          tr("%1 [%2]").arg(tabla.ObtenerIDLegible(), uno.first), QVariant::fromValue(uno));
        if (uno.first == idPadre)
            m_padres->setCurrentIndex(m_padres->count() - 1);
    }
}

void ZCNCReportDatasourceControlTablaProceso::CargaComboProcesos(const QString& tablaPadre, const QString& proceso)
{
    m_procesos->clear();
    m_procesos->addItem(tr(".Ninguno"), QVariant::fromValue(ZCIdentificadorRef()));
    ZCIdentificadorRef tabla;
    tabla.SetID(tablaPadre);
    QList<const ZCMapObjeto*> procesos;
    if (m_caja)
        m_caja->GetAllObjetosSegunOrigen(moProceso, odFicha, tabla, procesos);
    for (const ZCMapObjeto* uno : qAsConst(procesos))
        AnadeObjeto(m_procesos, uno);
    // With a parent the table is not chosen by hand: onComboProcesosChanged takes it from the
    // destination of the process.
    m_tablas->setEnabled(tablaPadre.isEmpty());
    // After a change of the parent only what it offers is possible.
    if (m_cargando)
        return EligeRef(m_procesos, moProceso, proceso);
    // If the former process is not offered for the new parent, the first entry, no process, stays
    // selected.
    for (int i = 0; i < m_procesos->count(); ++i)
        if (RefDeCombo(m_procesos, i) == proceso)
            return m_procesos->setCurrentIndex(i);
}

void ZCNCReportDatasourceControlTablaProceso::SetContenido(const QString& idModelo, const QString& idModeloPadre,
                                                           const QString& idPadre)
{
    // Besides silencing the slots, the flag lets CargaComboProcesos add a stored process that its
    // list does not offer. The previous value comes back when the method ends.
    const QScopedValueRollback<bool> cargando(m_cargando, true);
    QString tabla;
    QString proceso;
    ZCNCReportDesigner::DescomponerIdModelo(idModelo, tabla, proceso);
    CargaComboItemModels(idPadre);
    CargaComboProcesos(TablaDeModelo(idModeloPadre), proceso);
    EligeRef(m_tablas, moTabla, tabla);
}

void ZCNCReportDatasourceControlTablaProceso::emitContenidoChanged()
{
    if (!m_cargando)
        emit contenidoChanged(ZCNCReportDesigner::ComponerIdModelo(RefDeCombo(m_tablas), RefDeCombo(m_procesos)),
                              m_padres->currentData().value<PadreInforme>().first);
}

void ZCNCReportDatasourceControlTablaProceso::onComboItemModelsChanged(int nIndex)
{
    if (m_cargando)
        return;
    // Must be read before the refill, which clears the list.
    const QString proceso = RefDeCombo(m_procesos);
    {
        // The lists pass through other processes while they are filled.
        const QSignalBlocker callado(m_procesos);
        CargaComboProcesos(TablaDeModelo(m_padres->itemData(nIndex).value<PadreInforme>().second), proceso);
    }
    // The blocked combo has told nothing, so the new parent and process are announced here, once
    // and together.
    emitContenidoChanged();
}

void ZCNCReportDatasourceControlTablaProceso::onComboProcesosChanged(int nIndex)
{
    if (m_cargando)
        return;
    const ZCMapObjeto* proceso =
        GetEstibador()->GetObjeto(moProceso, m_procesos->itemData(nIndex).value<ZCIdentificadorRef>());
    // Without a process the destination is not used and the table combo keeps its selection.
    const QString destino = proceso ? GetTablaDestinoProceso(proceso).GetTexto() : QString();
    for (int i = 0; proceso && i < m_tablas->count(); ++i)
        if (RefDeCombo(m_tablas, i) == destino) {
            // If the index changes, the table's own connection already emits; the call after the
            // loop covers the case where the table was selected before.
            m_tablas->setCurrentIndex(i);
            break;
        }
    emitContenidoChanged();
}

#include "moc_ZCNCReportDatasourceControlTablaProceso.cpp"
