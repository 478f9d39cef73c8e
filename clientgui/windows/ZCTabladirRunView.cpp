/*
 * Shows the records of a table in an editable grid made from the table's field definitions alone.
 * Init builds the grid definition, gives it to the list, lets a new view take that list, and
 * connects the menus, the current row and the record count; another Init retires the earlier view.
 * The commands and processes of ZCRunView reach the view and its list through the overridden
 * getters, so the base's own m_lista stays null here. Before Init there is no view, and the
 * commands do nothing.
 */
#include "clientgui/windows/ZCTabladirRunView.h"

#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/widgets/RetiraVista.h"

#include <QAction>
#include <QCloseEvent>

// A title is a formula, so the name goes between quotes as a text; quotes inside it are taken out,
// as one would end the text early. The name Precio "A" with " #12" behind gives "Precio A #12",
// quotes included.
static void PonTituloDeCampo(ZCMapObjeto* columna, const QString& detras = {})
{
    SetContenidoCabeceraColumna(columna, ZCFormula('"' + columna->GetNombre().remove('"') + detras + '"'));
}

/// A column for each field; a link shows the name of its record.
static std::unique_ptr<ZCMapObjeto> CreaRejillaDeCampos(const ZCMapObjeto* tabla)
{
    std::unique_ptr<ZCMapObjeto> rejilla(ZCMapObjeto::NuevoSuelto(moRejilla));
    static_cast<ZCMapObjDeTabla*>(rejilla.get())->SetIdTabla(tabla->GetFullID());
    rejilla->SetNombres(tabla->GetNombres());
    OnInitRejilla(rejilla.get()); // its colours
    SetEditableRejilla(rejilla.get(), true);
    SetMultiseleccionRejilla(rejilla.get(), true);
    SetTipoDeMenupopupRejilla(rejilla.get(), mpPorDefectoExtendido);
    SetModoVerCabecerasRejilla(rejilla.get(), cabHorizontalYVertical); // the record numbers beside the rows
    for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo)) {
        const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
        if (enlace == cpMaestroExtension)
            continue;
        // A link to a table that has a NAME field shows that field; a static link uses .NAME
        // without looking for it. So a field CLI gives #CLI.NAME when shown by name and #CLI
        // otherwise.
        const ZCMapObjeto* enlazada = EsPunteroATabla(enlace) ? GetMapTablaEnlazada(campo) : nullptr;
        const ZCMapObjeto* nombre = enlazada ? enlazada->GetObjeto(moCampo, ZCIdentificadorPrimario("NAME")) : nullptr;
        const bool porNombre = enlace == cpEstatica || nombre;
        const QString id = campo->GetIdentificador().GetTexto();
        ZCMapObjeto* columna = rejilla->NewObjeto(moColumna);
        columna->SetIdentificadorOnly(campo->GetIdentificador(), true);
        columna->SetNombres(campo->GetNombres());
        PonTituloDeCampo(columna);
        SetContenidoCuerpoColumna(columna, ZCFormula('#' + id + (porNombre ? ".NAME" : "")));
        SetEditableCuerpoColumna(columna, true);
        SetAlineamientoVerticalTextoCabecera(columna, avCentrado);
        SetAlineamientoVerticalTextoCuerpo(columna, avCentrado);
        const EMITipoCampo tipo = GetTipoCampo(campo);
        // Only fields that link to nothing go to the right, whatever the type of a link may be.
        if (enlace == cpNinguno && (tipo == tcNumerico || tipo == tcFormulaNumerica || tipo == tcBooleano ||
                                    tipo == tcFecha || tipo == tcFormulaFecha))
            SetAlineamientoHorizontalTextoCuerpo(columna, ahDerecha);
        // Pixels for the ideal length in characters, taken from the NAME field where there is one:
        // 10 characters give (10 + 1) * 8 = 88, 3 give 32 and are raised to 60, 50 give 408 and
        // are cut to 320.
        constexpr int porLetra = 8, minimo = 60, maximo = 320;
        SetAnchoColumna(columna,
                        qBound(minimo, (GetLongitudVisualIdealCampo(nombre ? nombre : campo) + 1) * porLetra, maximo));
    }
    return rejilla;
}

namespace {

/// Its records are deleted without any form.
class RejillaDeCampos : public ZCPVControlRejilla
{
public:
    explicit RejillaDeCampos(ZCTabladirRunView* ventana) : ZCPVControlRejilla(ventana), m_ventana(ventana) {}
    // A deletion asked for in the grid takes the same way as one asked of the window, with its
    // question and its transaction.
    bool onFormularioBaja() override { return m_ventana->OnFichaEliminar(); }

private:
    ZCTabladirRunView* m_ventana;
};

} // namespace

ZCTabladirRunView::ZCTabladirRunView(QWidget* padre, Qt::WindowFlags flags) : ZCRunView(padre, flags) {}

ZCTabladirRunView::~ZCTabladirRunView()
{
    // When ~ZCRunView deletes the central widget, the members and overrides of this class are
    // already gone, so the view has to end here.
    delete m_vista; // while the window hears of its list
}

void ZCTabladirRunView::Init(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla,
                             const ZCTabladir& lista)
{
    auto* procesador = new ZCProcesadorListaClient(sucursal, tabla);
    procesador->SetTabladir(lista);
    Init(procesador);
}

void ZCTabladirRunView::Init(ZCProcesadorListaClient* lista)
{
    if (m_vista) {
        // Cut off first, so that nothing the old view still emits is taken for news of the next
        // one.
        disconnect(m_vista, nullptr, this, nullptr);
        // takeCentralWidget hands the widget to the caller; with the window as its parent again it
        // still has an owner.
        takeCentralWidget()->setParent(this); // which would delete it for the next one
        RetiraVista(m_vista);
    }
    m_rejilla = CreaRejillaDeCampos(lista->GetTabla()).release();
    // The grid has to be the main object of the list before the view takes that list in
    // InitProcesador.
    lista->InitObjetoMain(m_rejilla);
    m_vista = new RejillaDeCampos(this);
    m_rejilla->setParent(m_vista);
    m_vista->InitProcesador(lista);
    // No title is cut, and the first one has room for the number of records.
    for (int i = 0; i < m_vista->columnCount(); ++i) {
        // The zeros stand for what is still to come: eight leave room for " #" and a count of six
        // digits in the first title, two are a margin for the others. Widths only grow here.
        const QString titulo =
            m_vista->GetModelo()->headerData(i, Qt::Horizontal).toString() + QString(i ? 2 : 8, QLatin1Char('0'));
        m_vista->setColumnWidth(i, qMax(m_vista->columnWidth(i), m_vista->fontMetrics().horizontalAdvance(titulo)));
    }
    setWindowTitle(m_rejilla->GetNombre());
    setCentralWidget(m_vista);
    PonMenusDeProcesos(m_vista->GetWidgetMain(), lista->GetTabla());
    // Without a current row sinPundir, 0xFFFFFFFF, becomes -1 as an int, which is what the signal
    // promises.
    connect(m_vista, &ZCPVControl::currentChanged, this,
            [this] { emit currentRowChanged(int(m_vista->GetCurrentPundir())); });
    const ZCThreadLectorClientLista* lector = lista->GetLector();
    // QThread emits both from the thread that reads; the automatic connection brings them over to
    // the window's thread, where titles may be touched. The direct call at the end covers a reader
    // that had started before.
    connect(lector, &QThread::started, this, &ZCTabladirRunView::PonCuenta);
    connect(lector, &QThread::finished, this, &ZCTabladirRunView::PonCuenta);
    connect(m_vista, &ZCPVControl::tabladirChanged, this, &ZCTabladirRunView::PonCuenta);
    PonCuenta();
}

void ZCTabladirRunView::PonCuenta()
{
    ZCMapObjeto* primera = GetColumnaRejilla(m_rejilla, 0);
    if (!primera || !m_vista || !m_vista->GetLista())
        return;
    // A dot while its records are being read.
    const QLatin1String marca(m_vista->GetLista()->GetLector()->EstaEnMarcha() ? " ." : " #");
    // Built from the field's name each time, so that counts do not pile up: Codigo with 12 records
    // reads "Codigo #12", or "Codigo .12" during the reading.
    PonTituloDeCampo(primera, marca + QString::number(m_vista->listSize()));
    // The title changed in the grid definition, which the model does not report by itself; without
    // this the header would go on showing the old count.
    emit m_vista->GetModelo()->headerDataChanged(Qt::Horizontal, 0, 0);
}

void ZCTabladirRunView::Refrescar()
{
    if (m_vista)
        m_vista->Refrescar();
}

unsigned int ZCTabladirRunView::GetCurrentIndex() const
{
    return m_vista ? m_vista->GetCurrentPundir() : ZCPVControl::sinPundir;
}

bool ZCTabladirRunView::GetMultiSeleccion(ZCTabladir& lista) const
{
    return m_vista && m_vista->GetMultiSeleccion(lista);
}

ZCTabladir ZCTabladirRunView::GetFichasDeProceso()
{
    ZCTabladir lista;
    // The answer is not needed: without a view the list stays empty, and no process is run.
    GetMultiSeleccion(lista);
    return lista;
}

ZCProcesadorListaClient* ZCTabladirRunView::GetListaDeProceso() { return m_vista ? m_vista->GetLista() : nullptr; }

ZCPVControlLista* ZCTabladirRunView::GetVistaDeLista() const { return m_vista; }

void ZCTabladirRunView::SelectRow(int nRow)
{
    if (m_vista)
        m_vista->SelectPundir(unsigned(nRow));
}

void ZCTabladirRunView::SelectRowLast()
{
    // An empty list asks for row -1, which SelectRow turns into 0xFFFFFFFF, the value for no row.
    if (m_vista)
        SelectRow(m_vista->listSize() - 1);
}

void ZCTabladirRunView::OnFichaAnadir()
{
    if (m_vista)
        m_vista->onFormularioAlta();
}

void ZCTabladirRunView::OnFichaModificar()
{
    if (m_vista)
        m_vista->onFormularioModificacion();
}

bool ZCTabladirRunView::OnFichaEliminar()
{
    ZCPVControlRejilla* vista = m_vista; // the window may get another one meanwhile
    if (!vista)
        return false;
    // Such a row has no record behind it, so cancelling is enough: no question, no transaction,
    // and it counts as deleted.
    if (vista->EstaEditando() && !vista->GetDirActual()) {
        vista->CancelaEdicion(); // a new record that nobody has stored
        return true;
    }
    // A pending edit is stored before the question. If it is refused, or there is no current
    // record, nothing is deleted.
    if (!vista->AceptaEdicion() || !vista->GetDirActual())
        return false;
    // Record and table are fixed before the question, as the current row may be another by the
    // time it is answered.
    const zdir dir = vista->GetDirActual();
    const ZCMapObjeto* tabla = vista->GetLista()->GetTabla();
    ZCClientFicha ficha(vista->GetLista()->GetClientFicha()->GetSucursal(), tabla->GetIdentificador());
    ficha.Leer(dir);
    if (PreguntaSobreFicha(*this, &ficha, tr("Esta seguro de eliminar: %1"), QMessageBox::Yes | QMessageBox::No,
                           QMessageBox::No) != QMessageBox::Yes)
        return false;
    TransaccionVista transaccion(*vista);
    // The steps stop at the first that fails. The record is locked and read again inside the
    // transaction, since it may have changed while the question was open, and only Hecha counts as
    // deleted.
    if (!transaccion.Empieza(tr("Baja ficha %1: %2").arg(tabla->GetNombre()).arg(dir)) ||
        !transaccion.Haz(ficha, [&](unsigned int trn) { return ficha.LockLeer(dir, trn) && ficha.Eliminar(trn); }) ||
        transaccion.Confirma() != Confirmacion::Hecha) {
        // An empty phrase shows no message; the caller then learns of the failure only by the
        // false.
        const QString frase = MotivoRechazo(transaccion.GetFallo(), ficha).frase;
        if (!frase.isEmpty())
            SendMensajeError(frase);
        return false;
    }
    // Asks m_vista and not vista, as another Init may have come meanwhile. A view of a different
    // table has no row to take away.
    if (m_vista->GetLista()->GetTabla() == tabla)
        m_vista->onFichaBorrada(dir);
    return true;
}

// When PuedeCerrarse says no, the event is refused and the window stays open.
void ZCTabladirRunView::closeEvent(QCloseEvent* evento)
{
    // What is typed in a row is stored first.
    evento->setAccepted(!m_vista || m_vista->PuedeCerrarse());
}

#include "moc_ZCTabladirRunView.cpp"
