/*
 * Lays out a grid of panels in a graphics scene and gives each one its real view as late as
 * possible. CreaPaneles works out the columns, makes one entry in m_paneles per record or per
 * group of records, fills the first ones and places them. LlenaPanel builds the view of a single
 * panel, and LlenaVisibles goes on with those that come into sight. The first panel filled sets
 * m_tamano, the size the others share, so filling comes before placing. LimpiarEscena empties
 * m_paneles before the old items go, and ResetModel then builds anew.
 */
#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"

#include "clientgui/lists/containers/ZCGraphicsView.h"
#include "clientgui/lists/containers/ZCMPIDialog.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/RetiraVista.h"

#include <QAction>
#include <QGraphicsScene>
#include <QGraphicsView>

#include <cmath>

// The panels

void ZCPVControlMultiPanel::CreaPaneles()
{
    constexpr int alPrincipio = 50;
    if (!m_objeto)
        return;
    const Lectura lectura;
    Puerta([&] {
        int columnas = 0;
        if (TieneFormulaColumnasMultipanel(GetObjetoMain()))
            columnas = GetLista()->CalcularFormula(GetFormulaColumnasMultipanel(GetObjetoMain())).GetValor().toInt32();
        switch (GetModoMultipanel(GetObjetoMain())) {
        case mpaNormal: CreaPanelesDeFichas(columnas); break;
        case mpaMultipartir: CreaPanelesDeValores(columnas); break;
        }
    });
    m_sinLeer = !lectura.Completa();
    for (int i = 0; i < qMin(alPrincipio, GetNumeroPaneles()); ++i)
        LlenaPanel(i);
    Coloca();
}

// A count from the formula wins; otherwise up to three panels stand in one row and more form a
// rough square. 3 panels give 3 columns, 10 give int(3.16) = 3, and none gives 1, so that the
// callers do not divide by zero.
static int GetColumnas(int columnas, int paneles)
{
    return columnas > 0 ? columnas : paneles < 4 ? qMax(1, paneles) : int(std::sqrt(paneles));
}

void ZCPVControlMultiPanel::CreaPanelesDeFichas(int columnas)
{
    if (!GetEstibador()->GetObjeto(moProceso, GetProcesoMultipanel(GetObjetoMain())))
        return;
    const ZCTabladir lista = GetLista()->GetTabladir();
    const int numero = int(lista.count());
    columnas = GetColumnas(columnas, numero);
    ZCClientFicha* ficha = GetLista()->GetClientFicha();
    const int nombre = ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME"));
    const QString tabla = GetNombreSingularTabla(GetLista()->GetTabla()).GetCurrentString(true);
    unsigned int leidas = 0;
    for (int i = 0; i < numero; ++i) {
        // Reads ahead in blocks: if OptimizaLecturas returns 100 at position 0, it is not called
        // again before i is 100.
        if (unsigned(i) >= leidas)
            leidas = qMax(unsigned(i) + 1, GetLista()->OptimizaLecturas(unsigned(i)));
        if (!GetLista()->LeerFicha(lista.at(unsigned(i))))
            continue; // its place stays free
        QString texto;
        if (nombre >= 0)
            ficha->GetCampo(nombre, texto);
        Panel panel;
        // Row and column come from the position in the list, not from the panels made so far. With
        // 3 columns, position 7 goes to row 2, column 1, even if position 5 could not be read.
        panel.posicion = i;
        panel.fila = i / columnas;
        panel.columna = i % columnas;
        CreaPanel(QStringLiteral("%1: %2").arg(tabla, texto), panel);
    }
}

bool ZCPVControlMultiPanel::EsPorValores() const
{
    const ZCMapObjeto* objeto = GetLista()->m_pMOMain;
    return GetModoMultipanel(objeto) == mpaMultipartir && TieneFormulaCampoMultipanel(objeto);
}

// Appends the groups and their values in step: valores.at(k) belongs to listas.at(k). With aparte
// the split works on a duplicate, which lives only until this method returns.
void ZCPVControlMultiPanel::Parte(QList<ZCTabladir>& listas, QList<ZCDato>& valores, bool aparte)
{
    if (!TieneFormulaCampoMultipanel(GetObjetoMain())) {
        listas.append(GetLista()->GetTabladir());
        valores.append(ZCDato());
    } else {
        // Other views of the same list keep their order.
        std::unique_ptr<ZCProcesador> copia(
            aparte || GetLista()->GetProcesadorExterno() ? GetLista()->DuplicarProcesador() : nullptr);
        ZCProcesadorLista* lista = copia ? static_cast<ZCProcesadorLista*>(copia.get()) : GetLista();
        lista->MultiPartir(GetFormulaCampoMultipanel(GetObjetoMain()).GetTexto().mid(1), listas, valores);
    }
}

void ZCPVControlMultiPanel::CreaPanelesDeValores(int columnas)
{
    QList<ZCTabladir> listas;
    QList<ZCDato> valores;
    Parte(listas, valores, false);
    // Kept in a member because CreaPanelDeValor divides by it, also later when Reparte adds
    // panels.
    m_columnas = GetColumnas(columnas, listas.size());
    for (int i = 0; i < listas.size(); ++i)
        CreaPanelDeValor(valores.at(i), listas.at(i));
}

// Takes the next place in the grid: the number of panels so far is the index of the new one. With
// 4 panels and 3 columns it gets row 1, column 1. The title is the key joined with hyphens, or the
// value where LeeClave gives none.
void ZCPVControlMultiPanel::CreaPanelDeValor(const ZCDato& valor, const ZCTabladir& fichas)
{
    Panel panel;
    panel.fichas = fichas;
    panel.valor = valor;
    panel.clave = LeeClave(fichas);
    panel.fila = GetNumeroPaneles() / m_columnas;
    panel.columna = GetNumeroPaneles() % m_columnas;
    CreaPanel(panel.clave.isEmpty() ? valor.GetTexto() : panel.clave.join(QLatin1Char('-')), panel);
}

void ZCPVControlMultiPanel::CreaPanel(const QString& titulo, Panel panel)
{
    panel.item = new ZCGraphicsView(nullptr, Qt::Window | Qt::WindowTitleHint | Qt::CustomizeWindowHint);
    panel.item->setAutoFillBackground(true); // it has no widget until it comes into sight
    panel.item->setWindowTitle(titulo);
    panel.item->SetEfectoAutoLupa(m_lupa->isEnabled() && m_lupa->isChecked());
    panel.item->SetEfectoClickLupa(m_lupa->isEnabled() && !m_lupa->isChecked());
    panel.item->setZValue(-1);
    panel.item->setCacheMode(QGraphicsItem::DeviceCoordinateCache);
    m_escena->addItem(panel.item);
    // The handler keeps the item and not the entry, because entries move in memory when the vector
    // grows.
    ZCGraphicsView* item = panel.item;
    connect(item, &ZCGraphicsView::activado, this, [this, item] { Activado(item); });
    m_paneles.push_back(panel);
}

// Returns a processor that the caller owns, or null if the process is missing or the record cannot
// be read. A group of records becomes a list; a single record is handed to the process, whose
// result is shown.
ZCProcesador* ZCPVControlMultiPanel::CreaProcesadorDePanel(int n)
{
    const Panel& panel = m_paneles[size_t(n)];
    if (GetModoMultipanel(GetObjetoMain()) == mpaMultipartir) {
        ZCProcesadorLista* lista = GetLista()->CrearProcesadorLista(GetLista()->GetTabla()->GetFullID());
        lista->SetTabladir(panel.fichas);
        if (EsPorValores())
            m_paneles[size_t(n)].codigo = LeeCodigo(panel.fichas);
        return lista;
    }
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetProcesoMultipanel(GetObjetoMain()));
    const std::unique_ptr<ZCProcesadorFicha> ficha(GetLista()->CrearProcesadorFichaMismaTabla());
    if (!proceso || !ficha->GetFicha()->Leer(GetLista()->GetTabladir().at(unsigned(panel.posicion))))
        return nullptr;
    ficha->InitObjetoMain(proceso);
    bool ok = false;
    return EjecutarObjeto(proceso, ficha.get(), ok, this);
}

ZCMPIDialog* ZCPVControlMultiPanel::CreaMarco(ZCGraphicsView* item)
{
    auto* marco = new ZCMPIDialog;
    QString icono;
    m_objeto->GetMapInfoMimeSourceIcos(icono, 0);
    marco->setWindowIcon(QIcon(icono));
    marco->setWindowTitle(item->windowTitle());
    // The item takes the place and the size of its widget. Without a size that would count as hidden, and what is in it
    // would never be painted anew.
    const QPointF sitio = item->pos();
    marco->resize(1, 1);
    item->setWidget(marco);
    // Its menus and dialogs are windows as everywhere, not drawn within the panel at its zoom.
    marco->overrideWindowFlags(marco->windowFlags() | Qt::BypassGraphicsProxyWidget);
    item->setPos(sitio);
    return marco;
}

// Builds the frame and the view of panel n, at most once. If no processor or view comes about, the
// empty frame stays.
void ZCPVControlMultiPanel::LlenaPanel(int n)
{
    if (n < 0 || n >= GetNumeroPaneles() || m_paneles[size_t(n)].hecho)
        return;
    // Set before the work, so that neither a failure nor a second call during the process fills it
    // again.
    m_paneles[size_t(n)].hecho = true;
    // Becomes null if the frame is deleted while the process runs or the view is made; it is
    // looked at after both.
    const QPointer<ZCMPIDialog> marco(CreaMarco(m_paneles[size_t(n)].item));
    m_paneles[size_t(n)].marco = marco;
    std::unique_ptr<ZCProcesador> procesador;
    Puerta([&] { procesador.reset(CreaProcesadorDePanel(n)); });
    if (!procesador || !marco)
        return; // a process may have changed the list
    procesador->InitObjetoMain(m_objeto);
    const EMIOrigenDeDatos origen = procesador->m_eOrigen;
    ZCPVControl* vista = CrearPVCHijo(procesador.get(), false);
    if (!vista)
        return;
    // Up to here a failure deletes the processor; from now on the view has it.
    procesador.release();
    if (!marco) {
        delete vista;
        return;
    }
    vista->SetDialogosEnMainWindow(true);
    AtiendeFormulario(vista, this);
    // The current record is noted so that Reparte can follow it into the panel it then belongs to.
    connect(vista, &ZCPVControl::contenidoChanged, this, [this, vista] {
        const auto* lista = qobject_cast<ZCPVControlLista*>(vista);
        m_sigue = lista ? lista->GetDirActual() : 0;
        PideReparto();
    });
    // What happens to an item of a panel happens to the panel, too.
    connect(vista, &ZCPVControl::currentChanged, this, &ZCPVControl::currentChanged);
    connect(vista, &ZCPVControl::doInsert, this, &ZCPVControl::doInsert);
    connect(vista, &ZCPVControl::doDelete, this, &ZCPVControl::doDelete);
    connect(vista, &ZCPVControl::itemClicked, this, &ZCPVControlMultiPanel::Pulsada);
    connect(vista, &ZCPVControl::itemDoubleClicked, this, &ZCPVControlMultiPanel::DoblePulsada);
    connect(vista, &ZCPVControl::activated, this, [this](const QModelIndex& item) {
        emitSignalItemActivated(GetWidgetMain(), item);
        emit activated(item);
    });
    marco->SetPVC(vista);
    if (m_tamano.isEmpty()) {
        // All are as large as the first.
        marco->adjustSize();
        m_tamano = marco->size();
        if (origen == odLista && m_objeto->GetTipo() != moBlocFormularios)
            m_tamano.setHeight(GetAltoItemMultipanel(GetObjetoMain()));
    }
    // Looked up by its frame: n may no longer mean this panel if the process has led to a rebuild.
    for (const Panel& panel : m_paneles)
        if (panel.marco == marco)
            panel.item->resize(m_tamano);
}

void ZCPVControlMultiPanel::LlenaVisibles()
{
    const QRectF aLaVista = m_vista->mapToScene(m_vista->viewport()->rect()).boundingRect();
    for (int i = 0; i < GetNumeroPaneles(); ++i) {
        const Panel& panel = m_paneles[size_t(i)];
        if (panel.hecho || !panel.item->isVisible() || !panel.item->sceneBoundingRect().intersects(aLaVista))
            continue;
        // One for each turn of the event loop: the user goes on scrolling.
        LlenaPanel(i);
        m_llena.start(0);
        return;
    }
}

void ZCPVControlMultiPanel::Coloca()
{
    for (const Panel& panel : m_paneles)
        Coloca(panel);
    AjustaSizeEscena();
}

void ZCPVControlMultiPanel::Coloca(const Panel& panel)
{
    constexpr double aire = 1.05;
    panel.item->resize(m_tamano);
    // The step of the grid is the first panel with 5 percent of air: a width of 200 puts column 2
    // at 2 * 210 = 420. That panel is also the first to be resized, so the step already has the
    // new size.
    const QSizeF marco = m_paneles.front().item->boundingRect().size() * aire;
    panel.item->setPos(panel.columna * marco.width(), panel.fila * marco.height());
    panel.item->GuardaInitPosSize();
}

void ZCPVControlMultiPanel::AjustaSizeEscena()
{
    const double ancho = m_tamano.width(), alto = m_tamano.height();
    QRectF paneles; // the scene may still hold those that are about to go
    for (const Panel& panel : m_paneles)
        if (panel.item->isVisible())
            paneles |= panel.item->sceneBoundingRect();
    m_escena->setSceneRect(paneles.adjusted(-ancho, -alto, ancho, alto));
}

void ZCPVControlMultiPanel::LimpiarEscena()
{
    m_activo = -1;
    // Emptied first, so that whatever the removal sets off finds no old panels. The items are cut
    // off and hidden at once because their deletion may come later.
    const std::vector<Panel> viejos = std::move(m_paneles);
    m_paneles.clear();
    for (const Panel& panel : viejos) {
        panel.item->disconnect(this);
        panel.item->hide();
        if (panel.marco)
            RetiraVista(panel.marco); // and with it the item
        else
            panel.item->deleteLater();
    }
}

// m_tamano is kept, so the new panels have the size of the old ones.
void ZCPVControlMultiPanel::ResetModel()
{
    LimpiarEscena();
    CreaPaneles();
    MuestraPrimero();
}
