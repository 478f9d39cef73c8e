#include "clientgui/lists/containers/ZCPVControlMultiPanel.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/lists/containers/ZCGraphicsView.h"
#include "clientgui/lists/containers/ZCMPIDialog.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Multipanel.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCImagen.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/RetiraVista.h"

#include <QAction>
#include <QApplication>
#include <QGraphicsScene>
#include <QGraphicsView>
#include <QScrollBar>

#include <algorithm>
#include <cmath>

static const RegistraVista registraMultiPanel({moMultipanel}, [](const ZCMapObjeto*, QWidget* padre) -> ZCPVControl* {
    return new ZCPVControlMultiPanel(padre);
});

ZCPVControlMultiPanel::ZCPVControlMultiPanel(QWidget* padre)
    : ZCPVControlLista(DataViewMultiPanel, padre), m_vista(new QGraphicsView(this)), m_escena(new QGraphicsScene(this))
{
    SetMainWidget(m_vista, 1);
    m_llena.setSingleShot(true);
    connect(&m_llena, &QTimer::timeout, this, &ZCPVControlMultiPanel::LlenaVisibles);
    m_reparte.setSingleShot(true);
    connect(&m_reparte, &QTimer::timeout, this, &ZCPVControlMultiPanel::Reparte);
}

ZCPVControlMultiPanel::~ZCPVControlMultiPanel()
{
    m_paneles.clear();
    delete m_escena; // with the views, which go before the list
}

RasgosVista ZCPVControlMultiPanel::GetRasgos() const
{
    const ZCMapObjeto* objeto = GetLista()->m_pMOMain;
    RasgosVista rasgos;
    rasgos.toolbar = GetToolbarMultipanel(objeto);
    rasgos.posicionToolbar = GetPosicionToolbarMultipanel(objeto);
    return rasgos;
}

bool ZCPVControlMultiPanel::CreaVista()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    m_objeto = GetIdObjetoMultipanel(objeto).GetMapObjeto();
    // One that holds itself would never end.
    for (ZCPVControl* vista = this; vista && m_objeto; vista = vista->GetParentPVC())
        if (vista->GetObjetoMain() == m_objeto)
            m_objeto = nullptr;
    CreateToolBarMultipanel();
    m_escena->setBackgroundBrush(GetColorFondoMultipanel(objeto).getColor());
    if (const ZCImagen* imagen = GetImagenFondoMultipanel(objeto))
        m_escena->setBackgroundBrush(QBrush(imagen->GetImage()));
    // Only what has changed can belong into another panel; behind a link that may be a record of another table.
    if (GetFormulaCampoMultipanel(objeto).GetTexto().contains(QLatin1Char('.')))
        connect(
            GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this, [this] { m_porRepartir = true; },
            Qt::QueuedConnection);
    else
        connect(GetLista(), &ZCProcesador::fichaChanged, this, [this] { m_porRepartir = true; });
    const QPointer<ZCPVControlMultiPanel> vive(this);
    CreaPaneles();
    if (!vive)
        return false;
    m_vista->setScene(m_escena);
    m_vista->setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    m_vista->setCacheMode(QGraphicsView::CacheBackground);
    m_vista->setViewportUpdateMode(QGraphicsView::BoundingRectViewportUpdate);
    IniciaToolBarMultipanel();
    m_vista->viewport()->installEventFilter(this);
    for (const QScrollBar* barra : {m_vista->horizontalScrollBar(), m_vista->verticalScrollBar()})
        connect(barra, &QScrollBar::valueChanged, this, [this] { m_llena.start(0); });
    return true;
}

bool ZCPVControlMultiPanel::eventFilter(QObject* objeto, QEvent* evento)
{
    if (objeto == m_vista->viewport() && (evento->type() == QEvent::Resize || evento->type() == QEvent::Show)) {
        MuestraPrimero();
        m_llena.start(0);
    }
    return ZCPVControlLista::eventFilter(objeto, evento);
}

void ZCPVControlMultiPanel::MuestraPrimero()
{
    if (m_activo >= 0)
        return;
    constexpr int margen = 20;
    const QRectF aLaVista = m_vista->mapToScene(m_vista->viewport()->rect()).boundingRect();
    const QPointF centro = aLaVista.center() - aLaVista.topLeft();
    const double titulo = m_paneles.empty() ? 0 : m_paneles.front().item->windowFrameRect().top();
    m_vista->centerOn(centro + QPointF(-margen, titulo - margen));
}

// The panels

void ZCPVControlMultiPanel::CreaPaneles()
{
    constexpr int alPrincipio = 50;
    if (!m_objeto)
        return;
    const QPointer<ZCPVControlMultiPanel> vive(this);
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
    if (vive)
        m_sinLeer = !lectura.Completa();
    for (int i = 0; vive && i < qMin(alPrincipio, GetNumeroPaneles()); ++i)
        LlenaPanel(i);
    if (vive)
        Coloca();
}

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
        if (unsigned(i) >= leidas)
            leidas = qMax(unsigned(i) + 1, GetLista()->OptimizaLecturas(unsigned(i)));
        if (!GetLista()->LeerFicha(lista.at(unsigned(i))))
            continue; // its place stays free
        QString texto;
        if (nombre >= 0)
            ficha->GetCampo(nombre, texto);
        Panel panel;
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
    m_columnas = GetColumnas(columnas, listas.size());
    for (int i = 0; i < listas.size(); ++i)
        CreaPanelDeValor(valores.at(i), listas.at(i));
}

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
    ZCGraphicsView* item = panel.item;
    connect(item, &ZCGraphicsView::activado, this, [this, item] { Activado(item); });
    m_paneles.push_back(panel);
}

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

void ZCPVControlMultiPanel::LlenaPanel(int n)
{
    if (n < 0 || n >= GetNumeroPaneles() || m_paneles[size_t(n)].hecho)
        return;
    m_paneles[size_t(n)].hecho = true;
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
    procesador.release();
    if (!marco) {
        delete vista;
        return;
    }
    vista->SetDialogosEnMainWindow(true);
    AtiendeFormulario(vista, this);
    connect(vista, &ZCPVControl::contenidoChanged, this, [this, vista] {
        const auto* lista = qobject_cast<ZCPVControlLista*>(vista);
        m_sigue = lista ? lista->GetDirActual() : 0;
        PideReparto();
    });
    // What happens to an item of a panel happens to the panel, too.
    connect(vista, &ZCPVControl::doInsert, this, &ZCPVControl::doInsert);
    connect(vista, &ZCPVControl::doDelete, this, &ZCPVControl::doDelete);
    connect(vista, &ZCPVControl::itemClicked, this, &ZCPVControlMultiPanel::Pulsada);
    connect(vista, &ZCPVControl::itemDoubleClicked, this, &ZCPVControlMultiPanel::DoblePulsada);
    connect(vista, &ZCPVControl::activated, this, [this](const QModelIndex& item) {
        const QPointer<ZCPVControl> vive(this);
        emitSignalItemActivated(GetWidgetMain(), item);
        if (vive)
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
        const QPointer<ZCPVControlMultiPanel> vive(this);
        LlenaPanel(i);
        if (vive)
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

void ZCPVControlMultiPanel::ResetModel()
{
    const QPointer<ZCPVControlMultiPanel> vive(this);
    LimpiarEscena();
    CreaPaneles();
    if (vive)
        MuestraPrimero();
}

// What belongs into which panel

QVector<int> ZCPVControlMultiPanel::GetCamposPropios() const
{
    // The value may be one of its master, to which the field of the record itself leads.
    const QString campo = GetFormulaCampoMultipanel(GetLista()->m_pMOMain).GetTexto().mid(1).section('.', 0, 0);
    const ZCDisenoTabla& diseno = GetLista()->GetFicha()->GetRegistro()->GetDiseno();
    const int i = diseno.PosicionCampo(ZCIdentificadorPrimario(campo));
    return i < 0 ? QVector<int>() : diseno.GetCampo(i).ascendientes + QVector<int>{i};
}

QStringList ZCPVControlMultiPanel::LeeClave(const ZCTabladir& fichas)
{
    QStringList clave;
    const QStringList caminos =
        GetCaminosDelCodigo(GetLista()->GetTabla(), GetFormulaCampoMultipanel(GetLista()->m_pMOMain).GetTexto().mid(1));
    if (!EsPorValores() || caminos.size() < 2 || !fichas.count() || !GetLista()->LeerFicha(fichas.at(0)))
        return clave;
    for (const QString& camino : caminos) {
        ZCDato parte;
        GetLista()->GetCampo(camino, parte);
        clave.append(parte.GetTexto());
    }
    return clave;
}

QVector<QByteArray> ZCPVControlMultiPanel::LeeCodigo(const ZCTabladir& fichas)
{
    QVector<QByteArray> codigo;
    if (!fichas.count() || !GetLista()->LeerFicha(fichas.at(0)))
        return codigo;
    for (const int i : GetCamposPropios()) {
        codigo.append(QByteArray());
        GetLista()->GetFicha()->GetRegistro()->GetCampoBuffer(i, codigo.last());
    }
    return codigo;
}

void ZCPVControlMultiPanel::PreparaNueva(ZCFicha& ficha, const ZCPVControl* hija)
{
    const int n = LocalizarPVCPanel(hija);
    if (n < 0 || m_paneles[size_t(n)].codigo.isEmpty() || ficha.GetTabla() != GetLista()->GetTabla())
        return;
    const QVector<QByteArray>& codigo = m_paneles[size_t(n)].codigo;
    for (int i = 0; i < codigo.size(); ++i)
        ficha.GetRegistro()->SetCampoFromBuffer(GetCamposPropios().at(i), codigo.at(i));
    ficha.CheckAllFichasMaestros();
}

void ZCPVControlMultiPanel::AnotaAnadida(const ZCMapObjeto* tabla, zdir n)
{
    if (GetPVCPanelActivo() && tabla == GetLista()->GetTabla()) {
        GetLista()->AddDir(n);
        if (!EsPorValores())
            m_paneles[size_t(m_activo)].fichas.Add(n);
        m_sigue = n;
        PideReparto();
    }
    ZCPVControlLista::AnotaAnadida(tabla, n);
}

void ZCPVControlMultiPanel::FilaPuesta(int)
{
    if (EsPorValores() && !m_paneles.empty())
        PideReparto();
    else
        ResetModel();
}

void ZCPVControlMultiPanel::PideReparto()
{
    m_porRepartir = EsPorValores();
    if (m_porRepartir)
        m_reparte.start(0);
}

static bool SeEscribeEn(ZCPVControl& panel)
{
    const QList<ZCPVControl*> vistas = panel.findChildren<ZCPVControl*>() << &panel;
    return std::any_of(vistas.cbegin(), vistas.cend(), [](ZCPVControl* vista) {
        const auto* rejilla = dynamic_cast<VistaDeRejilla*>(vista);
        auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista);
        return (rejilla && rejilla->EstaEditando()) || (formulario && formulario->HayPorGuardar());
    });
}

static ZCTabladir Resta(const ZCTabladir& lista, const std::initializer_list<ZCTabladir>& otras)
{
    QVector<quint32> quedan;
    for (const quint32 n : lista.GetDirs())
        if (std::none_of(otras.begin(), otras.end(), [n](const ZCTabladir& otra) { return otra.Contiene(n); }))
            quedan.append(n);
    ZCTabladir resto;
    resto.SetDirs(quedan);
    return resto;
}

bool ZCPVControlMultiPanel::PonFichas(int n, const ZCTabladir& fichas)
{
    Panel& panel = m_paneles[size_t(n)];
    auto* lista = qobject_cast<ZCPVControlLista*>(GetPVCPanel(n));
    const ZCTabladir mostradas = lista ? lista->GetLista()->GetTabladir() : ZCTabladir();
    // What a filter of the panel hides was there before.
    const ZCTabladir vienen = Resta(fichas, {panel.fichas, mostradas}), sobran = Resta(mostradas, {fichas});
    if (lista && (vienen.count() || sobran.count()) && SeEscribeEn(*lista))
        return false;
    panel.fichas = fichas;
    const QPointer<ZCPVControlLista> sigue(lista);
    if (sigue && sobran.count())
        sigue->RemoveTabladir(sobran);
    if (sigue && vienen.count())
        sigue->AddTabladir(vienen);
    return true;
}

void ZCPVControlMultiPanel::Reparte()
{
    constexpr int ms = 500;
    if (!m_porRepartir || !EsPorValores())
        return;
    // One of the panels may have opened it, and work on its list.
    if (QApplication::activeModalWidget()) {
        m_reparte.start(ms);
        return;
    }
    const QPointer<ZCPVControlMultiPanel> vive(this);
    QList<ZCTabladir> listas;
    QList<ZCDato> valores;
    m_porRepartir = false;
    const Lectura lectura;
    QList<QStringList> claves;
    const bool partidas = Puerta([&] {
        Parte(listas, valores, true);
        for (const ZCTabladir& fichas : qAsConst(listas))
            claves.append(LeeClave(fichas));
    });
    if (!vive || !partidas || !lectura.Completa() || lectura.Abandonada() ||
        (listas.isEmpty() && GetLista()->GetTabladir().count()))
        return;
    const auto esDe = [&](int k, const Panel& panel) {
        const ZCDato& valor = valores.at(k);
        return claves.at(k).isEmpty()
                   ? valor == panel.valor || (valor.GetTexto().isEmpty() && panel.valor.GetTexto().isEmpty())
                   : claves.at(k) == panel.clave;
    };
    const int habia = GetNumeroPaneles();
    bool todas = true;
    for (int i = 0; vive && i < habia && i < GetNumeroPaneles(); ++i) {
        int k = 0;
        while (k < listas.size() && !esDe(k, m_paneles[size_t(i)]))
            ++k;
        const bool tiene = k < listas.size();
        todas = PonFichas(i, tiene ? listas.at(k) : ZCTabladir()) && todas;
        if (vive && tiene) {
            valores.removeAt(k);
            listas.removeAt(k);
            claves.removeAt(k);
        }
    }
    if (!vive)
        return;
    for (int i = 0; i < listas.size(); ++i) {
        CreaPanelDeValor(valores.at(i), listas.at(i));
        Coloca(m_paneles.back());
    }
    m_porRepartir |= !todas; // with the next refresh
    MuestraLosQueTienen();
    const zdir sigue = std::exchange(m_sigue, 0);
    const int suyo = sigue ? GetPanelDe(sigue) : -1;
    if (suyo < 0 || suyo == m_activo)
        return;
    ActivaYMuestra(suyo);
    if (vive && GetListaDeHija())
        GetListaDeHija()->SelectDir(sigue);
}

void ZCPVControlMultiPanel::MuestraLosQueTienen()
{
    if (!EsPorValores())
        return;
    for (int i = 0; i < GetNumeroPaneles(); ++i)
        m_paneles[size_t(i)].item->setVisible(i == m_activo || m_paneles[size_t(i)].fichas.count());
    AjustaSizeEscena();
    m_llena.start(0);
}

int ZCPVControlMultiPanel::GetPanelDe(zdir n) const
{
    const auto suyo = std::find_if(m_paneles.cbegin(), m_paneles.cend(),
                                   [n](const Panel& panel) { return panel.fichas.Contiene(n); });
    return suyo == m_paneles.cend() ? -1 : int(suyo - m_paneles.cbegin());
}

// The active panel

ZCPVControl* ZCPVControlMultiPanel::GetPVCPanel(int n) const
{
    return n >= 0 && n < GetNumeroPaneles() && m_paneles[size_t(n)].marco ? m_paneles[size_t(n)].marco->GetPVC()
                                                                          : nullptr;
}

int ZCPVControlMultiPanel::GetVisible(int desde, int paso) const
{
    const int numero = GetNumeroPaneles();
    for (int i = 0; i < numero; ++i) {
        const int n = ((desde + i * paso) % numero + numero) % numero;
        if (m_paneles[size_t(n)].item->isVisible())
            return n;
    }
    return -1;
}

int ZCPVControlMultiPanel::LocalizarPVCPanel(const ZCPVControl* vista) const
{
    for (int i = 0; vista && i < GetNumeroPaneles(); ++i)
        if (GetPVCPanel(i) == vista)
            return i;
    return -1;
}

QList<QPointer<ZCPVControl>> ZCPVControlMultiPanel::GetVistas() const
{
    QList<QPointer<ZCPVControl>> vistas;
    for (int i = 0; i < GetNumeroPaneles(); ++i)
        if (GetPVCPanel(i))
            vistas.append(GetPVCPanel(i));
    return vistas;
}

void ZCPVControlMultiPanel::Activado(ZCGraphicsView* item)
{
    for (int i = 0; i < GetNumeroPaneles(); ++i) {
        if (m_paneles[size_t(i)].item != item || i == m_activo)
            continue;
        m_activo = i;
        const ZCTabladir& fichas = m_paneles[size_t(i)].fichas;
        const int posicion =
            fichas.count() ? GetLista()->GetTabladir().LocalizarDir(fichas.at(0)) : m_paneles[size_t(i)].posicion;
        MuestraLosQueTienen();
        const QPointer<ZCPVControlMultiPanel> vive(this);
        const QPointer<ZCGraphicsView> queda(item);
        LlenaPanel(i);
        const QPointer<ZCMPIDialog> marco(queda ? qobject_cast<ZCMPIDialog*>(queda->widget()) : nullptr);
        // The keyboard follows, also when nobody has clicked.
        if (marco && marco->GetPVC() && !marco->isAncestorOf(marco->focusWidget()))
            marco->GetPVC()->setFocus();
        if (vive)
            Elegida(posicion);
        return;
    }
}

void ZCPVControlMultiPanel::Activa(int n)
{
    if (n < 0 || n >= GetNumeroPaneles())
        return;
    ZCGraphicsView* item = m_paneles[size_t(n)].item;
    m_escena->setActiveWindow(item);
    Activado(item); // also while another window has the keyboard
}

void ZCPVControlMultiPanel::ActivaYMuestra(int n)
{
    constexpr int margen = 50;
    const QPointer<ZCPVControlMultiPanel> vive(this);
    Activa(n);
    if (vive && n >= 0 && n < GetNumeroPaneles())
        m_vista->ensureVisible(m_paneles[size_t(n)].item, margen, margen);
}

void ZCPVControlMultiPanel::MuestraActual(int posicion)
{
    // The one that holds the record, or begins with it.
    const bool porValores = EsPorValores();
    int suyo = porValores && posicion >= 0 ? GetPanelDe(GetLista()->GetTabladir().at(unsigned(posicion))) : -1;
    for (int i = 0; !porValores && posicion >= 0 && i < GetNumeroPaneles(); ++i)
        if (m_paneles[size_t(i)].posicion <= posicion)
            suyo = i;
    if (suyo >= 0 && suyo != m_activo)
        ActivaYMuestra(suyo);
}

ZCProcesador* ZCPVControlMultiPanel::GetProcesadorActivo()
{
    ZCPVControl* vista = GetPVCPanelActivo();
    return vista ? vista->GetProcesadorActivo() : GetLista();
}

ZCPVControl* ZCPVControlMultiPanel::GetListaActiva()
{
    ZCPVControl* hija = GetPVCPanelActivo();
    ZCPVControl* lista = hija ? hija->GetListaActiva() : nullptr;
    return lista ? lista : this;
}

void ZCPVControlMultiPanel::Refrescar()
{
    if (m_sinLeer && m_paneles.empty()) {
        ResetModel();
        return;
    }
    const QPointer<ZCPVControlMultiPanel> vive(this);
    for (const QPointer<ZCPVControl>& vista : GetVistas())
        if (vista)
            vista->Refrescar();
    if (vive && m_porRepartir)
        m_reparte.start(0);
}

void ZCPVControlMultiPanel::RefrescarVariableGlobal(const ZCIdentificadorPrimario& variable)
{
    for (const QPointer<ZCPVControl>& vista : GetVistas())
        if (vista)
            vista->RefrescarVariableGlobal(variable);
}

bool ZCPVControlMultiPanel::PreguntaSiCierra(RespuestasAlCerrar& respuestas)
{
    const QPointer<ZCPVControlMultiPanel> vive(this);
    bool todas = false;
    for (const QPointer<ZCPVControl>& vista : GetVistas()) {
        auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista);
        if (formulario && !formulario->GuardaFilas(&respuestas))
            return false;
        if (!vista || (formulario && !formulario->HayPorGuardar()))
            continue;
        if (!formulario) {
            if (!vista->PreguntaSiCierra(respuestas) || !vive)
                return false;
            continue;
        }
        QMessageBox::StandardButton respuesta = QMessageBox::Save;
        if (ClienteRun::HayQueReabrir()) {
            respuesta =
                PreguntaSiPierdeLoEscrito(*this, formulario->GetFicha()) ? QMessageBox::Discard : QMessageBox::Cancel;
        } else if (!todas) {
            const ZCFormula& titulo = GetTituloOpcionalFormulario(formulario->GetFormulario());
            respuesta = PreguntaSobreFicha(
                *this, formulario->GetFicha(), tr("La ficha ha sido modificada.\n¿Desea guardar los cambios?"),
                QMessageBox::Save | QMessageBox::SaveAll | QMessageBox::Cancel | QMessageBox::Discard,
                QMessageBox::Save,
                titulo.isEmpty() ? formulario->GetFormulario()->GetNombre()
                                 : formulario->CalculaFormula(titulo).GetTexto());
            todas = respuesta == QMessageBox::SaveAll;
        }
        if (!vive || !vista || respuesta == QMessageBox::Cancel)
            return false;
        if (!formulario->Deja(respuestas, respuesta != QMessageBox::Discard) || !vive)
            return false;
    }
    return vive;
}

// Commands

ZCPVControlLista* ZCPVControlMultiPanel::GetListaDeHija() const
{
    // A process may have filled the panel with records of another table.
    auto* lista = qobject_cast<ZCPVControlLista*>(GetPVCPanelActivo());
    return lista && lista->GetLista()->GetTabla() == GetLista()->GetTabla() ? lista : nullptr;
}

bool ZCPVControlMultiPanel::GetMultiSeleccion(ZCTabladir& seleccion)
{
    ZCPVControlLista* lista = GetListaDeHija();
    return lista ? lista->GetMultiSeleccion(seleccion) : ZCPVControlLista::GetMultiSeleccion(seleccion);
}

void ZCPVControlMultiPanel::ClearMultiSeleccion()
{
    if (ZCPVControlLista* lista = GetListaDeHija())
        lista->ClearMultiSeleccion();
}

void ZCPVControlMultiPanel::AddToMultiSeleccion(unsigned int n)
{
    if (ZCPVControlLista* lista = GetListaDeHija())
        lista->AddToMultiSeleccion(n);
}

void ZCPVControlMultiPanel::RemoveFromMultiSeleccion(unsigned int n)
{
    if (ZCPVControlLista* lista = GetListaDeHija())
        lista->RemoveFromMultiSeleccion(n);
}

bool ZCPVControlMultiPanel::onFormularioAlta()
{
    return GetPVCPanelActivo() && GetPVCPanelActivo()->onFormularioAlta();
}
bool ZCPVControlMultiPanel::onFormularioBaja()
{
    return GetPVCPanelActivo() && GetPVCPanelActivo()->onFormularioBaja();
}

bool ZCPVControlMultiPanel::onFormularioModificacion()
{
    return GetPVCPanelActivo() && GetPVCPanelActivo()->onFormularioModificacion();
}

void ZCPVControlMultiPanel::onInvertirOrden()
{
    ZCPVControl* panel = GetPVCPanelActivo();
    panel ? panel->onInvertirOrden() : ZCPVControlLista::onInvertirOrden();
}

void ZCPVControlMultiPanel::onFiltrar()
{
    ZCPVControl* panel = GetPVCPanelActivo();
    panel ? panel->onFiltrar() : ZCPVControlLista::onFiltrar();
}

void ZCPVControlMultiPanel::onOrdenar()
{
    ZCPVControl* panel = GetPVCPanelActivo();
    panel ? panel->onOrdenar() : ZCPVControlLista::onOrdenar();
}

void ZCPVControlMultiPanel::onQuitar()
{
    ZCPVControl* panel = GetPVCPanelActivo();
    panel ? panel->onQuitar() : ZCPVControlLista::onQuitar();
}

void ZCPVControlMultiPanel::onModificarCampo()
{
    ZCPVControl* panel = GetPVCPanelActivo();
    panel ? panel->onModificarCampo() : ZCPVControlLista::onModificarCampo();
}

void ZCPVControlMultiPanel::onModificarCampoSi()
{
    ZCPVControl* panel = GetPVCPanelActivo();
    panel ? panel->onModificarCampoSi() : ZCPVControlLista::onModificarCampoSi();
}

#include "moc_ZCPVControlMultiPanel.cpp"
