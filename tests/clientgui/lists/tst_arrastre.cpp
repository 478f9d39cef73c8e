#include "basegui/display/ZCCoverFlow.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/Drop.h"
#include "core/kinds/Proceso.h"
#include "tests/clientgui/lists/BancoListas.h"
#include "tests/programs/Escritorio.h"

#include <QGraphicsProxyWidget>
#include <QGraphicsView>
#include <QLineEdit>
#include <QMimeData>
#include <QUrl>

/// Records that are dragged from one view to another, with the mouse.
class tst_arrastre : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaVistaTomaLoQueSeSuelta_data();
    void cadaVistaTomaLoQueSeSuelta();
    void deCadaVistaSeArrastra_data();
    void deCadaVistaSeArrastra();
    void loRehusadoSigueEnSuLista_data();
    void loRehusadoSigueEnSuLista();
    void enSuPanelSeQueda();
    void loDeFueraNoEntra();
    void enUnaFacturaAbiertaEntraUnaLinea();
    void unTextoSoltadoEnUnCampoSeGuarda();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    using Vista = ZCPVControlLista;

    Vista* PonVista(EMITipoMapObjeto, const QByteArray& objeto, const QByteArray& tabla);
    Vista* BuscaLista(QWidget* en, const QByteArray& objeto) const;
    QPoint EnVentana(const QWidget*, const QPoint&) const;
    /// Of the first record from a position on that is in sight; it becomes the position.
    QPoint LugarDe(Vista*, int& posicion) const;
    void Arrastra(const QPoint& desde, const QPoint& hasta) const;
    /// What another program brings; whether somebody takes it.
    bool Suelta(const QMimeData&, const QPoint& donde) const;

    ZCMapCaja* m_caja = nullptr;
    const ZCMapObjeto* m_proceso = nullptr;
};

void tst_arrastre::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // Says on which record, and what.
    const ZCMapObjeto* clientes = Busca(m_caja, moTabla, "CLIENTES");
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "SOLTADAS", "Soltadas", clientes);
    SetTipoOrigenProceso(proceso, odLista);
    PonPasos(proceso, {{ciProcesarFichaMemoria, {"drop"}, {{ciMensaje, {"#ID"}, {}}}},
                       {ciRecorrerListaSoloLectura, {}, {{ciMensaje, {"#NAME"}, {}}}}});
    m_proceso = proceso;
    ZCMapObjeto* bloc = Nuevo(m_caja, moBlocFormularios, "BLOC", "Bloc", Busca(m_caja, moTabla, "FACTURAS"));
    SetFormularioBlocFormularios(bloc, Ref(m_caja, moFormulario, "FACTURA"));
    SetCambioEnFichaBlocFormularios(bloc, blocAcepta);
}

/// Beside what stands in the window already.
tst_arrastre::Vista* tst_arrastre::PonVista(EMITipoMapObjeto tipo, const QByteArray& objeto, const QByteArray& tabla)
{
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla.constData()).release());
    procesador->InitObjetoMain(m_caja->GetObjeto(tipo, Id(objeto.constData())));
    ZCTabladir lista;
    for (Ficha& ficha : m_otro->Lee(tabla.constData(), "ID"))
        lista.Add(ficha.GetRegistro().GetDir());
    procesador->SetTabladir(lista);
    auto* vista = qobject_cast<Vista*>(ZCPVControl::CrearPVC(procesador, false, nullptr, m_ventana.get()));
    if (vista)
        m_ventana->layout()->addWidget(vista);
    return vista;
}

/// The view of an object, maybe within others.
tst_arrastre::Vista* tst_arrastre::BuscaLista(QWidget* en, const QByteArray& objeto) const
{
    QList<Vista*> vistas = en->findChildren<Vista*>();
    for (const QGraphicsView* escena : en->findChildren<QGraphicsView*>())
        for (QGraphicsItem* item : escena->items())
            if (const auto* panel = qobject_cast<QGraphicsProxyWidget*>(item->toGraphicsObject());
                panel && panel->widget())
                vistas += panel->widget()->findChildren<Vista*>();
    for (Vista* vista : qAsConst(vistas))
        if (vista->isVisible() && vista->listSize() > 0 &&
            vista->GetObjetoMain()->GetIdentificador() == Id(objeto.constData()))
            return vista;
    return nullptr;
}

/// Panels are drawn in a scene.
QPoint tst_arrastre::EnVentana(const QWidget* widget, const QPoint& lugar) const
{
    const QPoint suyo = widget->mapTo(widget->window(), lugar);
    const QGraphicsProxyWidget* panel = widget->window()->graphicsProxyWidget();
    if (!panel)
        return suyo;
    const QGraphicsView* escena = panel->scene()->views().first();
    return EnVentana(escena->viewport(), escena->mapFromScene(panel->mapToScene(suyo)));
}

QPoint tst_arrastre::LugarDe(Vista* vista, int& posicion) const
{
    if (const auto* fila = vista->findChild<ZCCoverFlow*>()) {
        for (int x = 0; x < fila->width(); x += 4)
            if (fila->ItemEn({x, fila->height() / 2}) == posicion)
                return EnVentana(fila, {x, fila->height() / 2});
        return {};
    }
    const auto* lista = qobject_cast<QAbstractItemView*>(vista->GetWidgetMain());
    for (const auto* una : vista->GetWidgetMain()->findChildren<QAbstractItemView*>())
        if (!lista && una->isVisible() && una->model() && una->model()->rowCount() > 0)
            lista = una;
    for (int y = 0; lista && y < lista->viewport()->height(); y += 4)
        for (int x = 4; x < lista->viewport()->width(); x += 16) {
            const int suya = int(vista->GetPundir(lista->indexAt({x, y})));
            if (suya < posicion)
                continue;
            posicion = suya;
            return EnVentana(lista->viewport(), {x, y + 4});
        }
    return EnVentana(vista, vista->rect().center());
}

void tst_arrastre::Arrastra(const QPoint& desde, const QPoint& hasta) const
{
    QWindow* ventana = m_ventana->windowHandle();
    bool soltado = false;
    const auto suelta = [&] {
        soltado = true;
        QTest::mouseMove(ventana, hasta - QPoint(1, 0));
        QTest::mouseMove(ventana, hasta);
        QTest::mouseRelease(ventana, Qt::LeftButton, {}, hasta);
    };
    // Whoever begins to drag waits until the end. The picture that goes with the mouse tells of it.
    QTimer reloj;
    connect(&reloj, &QTimer::timeout, ventana, [&] {
        for (const QWindow* una : QGuiApplication::allWindows())
            if (!soltado && una->isVisible() && una->inherits("QShapedPixmapWindow"))
                suelta();
    });
    reloj.start(5);
    QTest::mousePress(ventana, Qt::LeftButton, {}, desde);
    for (const int lejos : {2, 20, 40})
        if (!soltado)
            QTest::mouseMove(ventana, desde + QPoint(lejos, 0));
    if (!soltado)
        suelta();
    QCoreApplication::processEvents();
}

bool tst_arrastre::Suelta(const QMimeData& datos, const QPoint& donde) const
{
    QWindow* ventana = m_ventana->windowHandle();
    QDragEnterEvent entra(donde, Qt::CopyAction, &datos, Qt::LeftButton, {});
    QApplication::sendEvent(ventana, &entra);
    QDragMoveEvent pasa(donde, Qt::CopyAction, &datos, Qt::LeftButton, {});
    pasa.setAccepted(entra.isAccepted());
    QApplication::sendEvent(ventana, &pasa);
    QDropEvent cae(donde, Qt::CopyAction, &datos, Qt::LeftButton, {});
    if (pasa.isAccepted())
        QApplication::sendEvent(ventana, &cae);
    return pasa.isAccepted() && cae.isAccepted();
}

void tst_arrastre::cadaVistaTomaLoQueSeSuelta_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("objeto");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<int>("tipoLista");
    QTest::addColumn<QByteArray>("lista");
    const auto dentro = [](const char* nombre, EMITipoMapObjeto tipo, const char* objeto, const char* tabla,
                           EMITipoMapObjeto tipoLista, const char* lista) {
        QTest::newRow(nombre) << int(tipo) << QByteArray(objeto) << QByteArray(tabla) << int(tipoLista)
                              << QByteArray(lista);
    };
    const auto fila = [&](const char* nombre, EMITipoMapObjeto tipo, const char* objeto, const char* tabla) {
        dentro(nombre, tipo, objeto, tabla, tipo, objeto);
    };
    fila("grid", moRejilla, "ARTICULOS", "ARTICULOS");
    fila("advanced grid", moTitanGrid, "VENTAS", "LINEAS");
    fila("cards", moCasillero, "FICHAS", "ARTICULOS");
    fila("tree", moArbol, "FAMILIAS", "FAMILIAS");
    fila("combo", moComboBox, "FAMILIAS", "FAMILIAS");
    fila("list", moListView, "TARJETAS", "ARTICULOS");
    fila("covers", moCoverFlow, "CATALOGO", "ARTICULOS");
    // These hold others, which take it.
    dentro("multi-panel", moMultipanel, "REPONER", "ARTICULOS", moRejilla, "POR_PEDIR");
    dentro("alternator", moAlternadorLista, "ARTICULOS", "ARTICULOS", moListView, "TARJETAS");
    dentro("multi-view", moMultiVista, "COMPRAS", "CLIENTES", moRejilla, "FACTURAS_DEL_CLIENTE");
    dentro("wizard", moMultiVista, "REPETIR", "FACTURAS", moRejilla, "FACTURAS");
    dentro("form in a block", moBlocFormularios, "BLOC", "FACTURAS", moRejilla, "LINEAS_FACTURA");
}

void tst_arrastre::cadaVistaTomaLoQueSeSuelta()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, objeto);
    QFETCH(QByteArray, tabla);
    QFETCH(int, tipoLista);
    QFETCH(QByteArray, lista);
    ZCMapObjeto* clientes = m_caja->GetObjeto(moRejilla, Id("CLIENTES"));
    clientes->SetEstilos(eoArrastrableCopiar);
    ZCMapObjeto* drop = m_caja->GetObjeto(EMITipoMapObjeto(tipoLista), Id(lista.constData()))->NewObjeto(moDrop);
    QVERIFY(drop);
    SetTablaOrigenDrop(drop, Busca(m_caja, moTabla, "CLIENTES")->GetFullID());
    SetProcesoDrop(drop, m_proceso->GetFullID());
    auto* origen = Muestra<Vista>(moRejilla, "CLIENTES", "CLIENTES", "ID");
    QVERIFY(origen);
    origen->setMinimumHeight(200);
    m_ventana->resize(1200, 1000);
    Vista* vista = PonVista(EMITipoMapObjeto(tipo), objeto, tabla);
    QVERIFY(vista);
    Vista* destino = nullptr;
    QTRY_VERIFY(destino = objeto == lista && tipo == tipoLista ? vista : BuscaLista(vista, lista));
    QTest::qWait(100);

    int cliente = 2, cual = qMin(1, destino->listSize() - 1);
    if (tipo == moComboBox)
        destino->SetCurrentPundir(unsigned(cual));
    m_mensajes.clear();
    Arrastra(LugarDe(origen, cliente), LugarDe(destino, cual));
    QCOMPARE(m_mensajes, QStringList({Codigo(destino, cual), m_otro->Lee("CLIENTES", "ID").at(cliente).Texto("NAME")}));
}

void tst_arrastre::deCadaVistaSeArrastra_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("objeto");
    QTest::addColumn<QByteArray>("tabla");
    const auto fila = [](const char* nombre, EMITipoMapObjeto tipo, const char* objeto, const char* tabla) {
        QTest::newRow(nombre) << int(tipo) << QByteArray(objeto) << QByteArray(tabla);
    };
    fila("grid", moRejilla, "ARTICULOS", "ARTICULOS");
    fila("cards", moCasillero, "FICHAS", "ARTICULOS");
    fila("tree", moArbol, "FAMILIAS", "FAMILIAS");
    fila("combo", moComboBox, "FAMILIAS", "FAMILIAS");
    fila("list", moListView, "TARJETAS", "ARTICULOS");
    fila("covers", moCoverFlow, "CATALOGO", "ARTICULOS");
}

/// Moved to another view, records leave the list; dropped on their own view, they stay.
void tst_arrastre::deCadaVistaSeArrastra()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, objeto);
    QFETCH(QByteArray, tabla);
    ZCMapObjeto* origen = m_caja->GetObjeto(EMITipoMapObjeto(tipo), Id(objeto.constData()));
    const ZCMapObjeto* proceso = m_caja->GetObjeto(moProceso, Id("SOLTADAS"));
    for (ZCMapObjeto* en : {origen, m_caja->GetObjeto(moRejilla, Id("CLIENTES"))}) {
        ZCMapObjeto* drop = en->NewObjeto(moDrop);
        SetTablaOrigenDrop(drop, Busca(m_caja, moTabla, tabla.constData())->GetFullID());
        SetProcesoDrop(drop, proceso->GetFullID());
    }
    for (const int estilo : {0, int(eoArrastrableCopiar), int(eoArrastrableMover)}) {
        origen->SetEstilos(estilo);
        auto* clientes = Muestra<Vista>(moRejilla, "CLIENTES", "CLIENTES", "ID");
        QVERIFY(clientes);
        m_ventana->resize(1200, 600);
        Vista* vista = PonVista(EMITipoMapObjeto(tipo), objeto, tabla);
        QVERIFY(vista);
        QTest::qWait(100);
        int una = 1, cliente = 3;
        vista->SetCurrentPundir(1);
        const int todas = vista->listSize();
        QPoint desde = LugarDe(vista, una);
        int otra = una + 1;
        const QString nombre = m_otro->Lee(tabla.constData(), "ID").at(una).Texto("NAME");
        m_mensajes.clear();
        Arrastra(desde, LugarDe(vista, otra));
        QCOMPARE(m_mensajes.value(1), estilo ? nombre : QString());
        QCOMPARE(vista->listSize(), todas);
        m_mensajes.clear();
        vista->SetCurrentPundir(unsigned(una));
        desde = LugarDe(vista, una);
        Arrastra(desde, LugarDe(clientes, cliente));
        QCOMPARE(m_mensajes, estilo ? QStringList({Codigo(clientes, cliente), nombre}) : QStringList());
        QCOMPARE(vista->listSize(), estilo == eoArrastrableMover ? todas - 1 : todas);
    }
}

void tst_arrastre::loRehusadoSigueEnSuLista_data()
{
    QTest::addColumn<bool>("dicenNo");
    QTest::addColumn<bool>("ocupado");
    QTest::newRow("done") << false << false;
    QTest::newRow("the process says no") << true << false;
    QTest::newRow("a colleague has it") << false << true;
}

/// Where it is dropped, a process puts the article into another family.
void tst_arrastre::loRehusadoSigueEnSuLista()
{
    QFETCH(bool, dicenNo);
    QFETCH(bool, ocupado);
    const ZCMapObjeto* articulos = Busca(m_caja, moTabla, "ARTICULOS");
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso,
                                 dicenNo   ? "NO_MUEVE"
                                 : ocupado ? "MUEVE_OCUPADO"
                                           : "MUEVE",
                                 "Mueve", articulos);
    SetTipoOrigenProceso(proceso, odLista);
    if (dicenNo)
        PonPasos(proceso, Rehusa("Aquí no"));
    else
        PonPasos(proceso, {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"MINIMO", "#MINIMO+1"}, {}}}}});
    ZCMapObjeto* drop = m_caja->GetObjeto(moArbol, Id("FAMILIAS"))->NewObjeto(moDrop);
    SetTablaOrigenDrop(drop, articulos->GetFullID());
    SetProcesoDrop(drop, proceso->GetFullID());
    m_caja->GetObjeto(moRejilla, Id("ARTICULOS"))->SetEstilos(eoArrastrableMover);
    auto* origen = Muestra<Vista>(moRejilla, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(origen);
    m_ventana->resize(1200, 900);
    Vista* familias = PonVista(moArbol, "FAMILIAS", "FAMILIAS");
    QVERIFY(familias);
    QTest::qWait(100);
    const int todos = origen->listSize();
    int articulo = 2, familia = 0;
    Ficha suyo = m_otro->LeeUna("ARTICULOS", "ID", Codigo(origen, articulo));
    if (ocupado)
        m_otro->Bloquea(suyo);
    QTimer renuncia; // asked whether to try again
    connect(&renuncia, &QTimer::timeout, this, [] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (pregunta && pregunta->button(QMessageBox::No))
            pregunta->button(QMessageBox::No)->click();
    });
    renuncia.start(20);
    Arrastra(LugarDe(origen, articulo), LugarDe(familias, familia));
    m_otro->Confirma();
    drop->GetObjetoPadre()->DeleteObjeto(drop);
    QCOMPARE(origen->listSize(), dicenNo || ocupado ? todos : todos - 1);
}

/// All panels are drawn in one scene.
void tst_arrastre::enSuPanelSeQueda()
{
    const ZCMapObjeto* articulos = Busca(m_caja, moTabla, "ARTICULOS");
    ZCMapObjeto* rejilla = m_caja->GetObjeto(moRejilla, Id("POR_PEDIR"));
    rejilla->SetEstilos(eoArrastrableMover);
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "NADA_QUE_HACER", "Nada", articulos);
    SetTipoOrigenProceso(proceso, odLista);
    ZCMapObjeto* drop = rejilla->NewObjeto(moDrop);
    SetTablaOrigenDrop(drop, articulos->GetFullID());
    SetProcesoDrop(drop, proceso->GetFullID());
    auto* paneles = Muestra<Vista>(moMultipanel, "REPONER", "ARTICULOS", "ID");
    QVERIFY(paneles);
    m_ventana->resize(1200, 900);
    Vista* panel = nullptr;
    QTRY_VERIFY((panel = BuscaLista(paneles, "POR_PEDIR")) && panel->listSize() > 1);
    QTest::qWait(100);
    const int suyos = panel->listSize();
    int uno = 0, otro = 1;
    panel->SetCurrentPundir(0);
    Arrastra(LugarDe(panel, uno), LugarDe(panel, otro));
    QCOMPARE(panel->listSize(), suyos);
}

/// Files and texts of other programs, and records of a table that the view does not name.
void tst_arrastre::loDeFueraNoEntra()
{
    auto* vista = Muestra<Vista>(moRejilla, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(vista);
    int fila = 1;
    const QPoint donde = LugarDe(vista, fila);
    QMimeData texto, fichero, roto, ajenas;
    texto.setText("Acacia");
    fichero.setUrls({QUrl::fromLocalFile("/etc/hostname")});
    roto.setData("pvc/items", "zzz");
    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida.setVersion(QDataStream::Qt_5_4);
    Busca(m_caja, moTabla, "FACTURAS")->GetFullID().SaveBinary(salida);
    ZCTabladir una;
    una.Add(1);
    una.SaveBinary(salida);
    ajenas.setData("pvc/items", bytes);
    m_mensajes.clear();
    for (const QMimeData* datos : {&texto, &fichero, &roto, &ajenas})
        QVERIFY(!Suelta(*datos, donde));
    QCOMPARE(m_mensajes, QStringList());
}

/// The form keeps its invoice locked, and a line is being written in it.
void tst_arrastre::enUnaFacturaAbiertaEntraUnaLinea()
{
    const ZCMapObjeto* articulos = Busca(m_caja, moTabla, "ARTICULOS");
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "A_LINEAS", "A líneas", articulos);
    SetTipoOrigenProceso(proceso, odLista);
    PonPasos(proceso, {{ciRecorrerListaSoloLectura,
                        {},
                        {{ciSetVariableLocal, {"ARTICULO", "#ID"}, {}},
                         {ciProcesarFichaMemoria, {"drop"}, {{ciSetVariableLocal, {"FACTURA", "#FACTURA.ID"}, {}}}},
                         {ciCrearNuevaFichaMemoria,
                          {"linea", "LINEAS"},
                          {{ciModificarCampo, {"FACTURA", "FACTURA"}, {}},
                           {ciModificarCampo, {"ARTICULO", "ARTICULO"}, {}},
                           {ciModificarCampo, {"CANTIDAD", "3"}, {}}}},
                         {ciAltaFicha, {"linea"}, {}}}}});
    ZCMapObjeto* drop = m_caja->GetObjeto(moRejilla, Id("LINEAS_FACTURA"))->NewObjeto(moDrop);
    SetTablaOrigenDrop(drop, articulos->GetFullID());
    SetProcesoDrop(drop, proceso->GetFullID());
    m_caja->GetObjeto(moRejilla, Id("ARTICULOS"))->SetEstilos(eoArrastrableCopiar);
    ZCTabladir lineas;
    const QString factura = NuevaFactura({m_otro->Lee("ARTICULOS", "ID").first().Texto("ID")}, lineas);

    auto* origen = Muestra<Vista>(moRejilla, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(origen);
    origen->setMinimumHeight(200);
    m_ventana->resize(1200, 1000);
    Vista* bloc = PonVista(moBlocFormularios, "BLOC", "FACTURAS");
    QVERIFY(bloc);
    bloc->SelectDir(m_otro->LeeUna("FACTURAS", "ID", factura).GetRegistro().GetDir());
    Vista* destino = nullptr;
    QTRY_VERIFY((destino = BuscaLista(bloc, "LINEAS_FACTURA")) && destino->listSize() == 1);
    QTest::qWait(100);
    m_mensajes.clear();
    int articulo = 3, linea = 0;
    const QPoint desde = LugarDe(origen, articulo), hasta = LugarDe(destino, linea);
    // The quantity is being written.
    auto* tabla = qobject_cast<QTableView*>(destino->GetWidgetMain());
    int columna = 0;
    while (tabla->model()->headerData(columna, Qt::Horizontal).toString() != "Cantidad")
        QVERIFY(++columna < tabla->model()->columnCount());
    tabla->setFocus();
    tabla->setCurrentIndex(tabla->model()->index(0, columna));
    QTest::keyClick(tabla, Qt::Key_F2);
    QTRY_VERIFY(dynamic_cast<VistaDeRejilla*>(destino)->EstaEditando());
    QTest::keyClicks(QApplication::focusWidget(), "7");
    Arrastra(desde, hasta);
    QCOMPARE(m_mensajes, QStringList());
    QTRY_COMPARE(destino->listSize(), 2);
    QVERIFY(bloc->PuedeCerrarse());
    QStringList hay;
    for (const Ficha& una : m_otro->Lee("LINEAS", "ID", factura))
        hay << una.Texto("ARTICULO") + ' ' + una.Texto("CANTIDAD");
    QCOMPARE(hay,
             QStringList({m_otro->Lee("ARTICULOS", "ID").first().Texto("ID") + " 7", Codigo(origen, articulo) + " 3"}));
}

void tst_arrastre::unTextoSoltadoEnUnCampoSeGuarda()
{
    m_ventana = std::make_unique<QWidget>();
    auto* procesador = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("ARTICULOS"));
    QVERIFY(procesador->GetFicha()->Leer(1));
    procesador->InitObjetoMain(m_caja->GetObjeto(moFormulario, Id("ARTICULO")));
    auto* formulario =
        qobject_cast<ZCPVControlFormulario*>(ZCPVControl::CrearPVC(procesador, false, nullptr, m_ventana.get()));
    QVERIFY(formulario);
    (new QVBoxLayout(m_ventana.get()))->addWidget(formulario);
    m_ventana->resize(900, 700);
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    m_mensajes.clear();
    auto* linea = qobject_cast<QLineEdit*>(formulario->GetControl("NAME"));
    QVERIFY(linea);
    linea->setFocus();
    linea->selectAll();
    QTest::keyClick(linea, Qt::Key_Delete);
    QMimeData datos;
    datos.setText("Soltado");
    QVERIFY(Suelta(datos, EnVentana(linea, linea->rect().center())));
    QVERIFY(formulario->doAltaModificacion());
    QCOMPARE(m_mensajes, QStringList());
    Ficha guardada = m_otro->Nueva("ARTICULOS");
    guardada.GetRegistro().SetDir(1);
    m_otro->Bloquea(guardada);
    m_otro->Confirma();
    QCOMPARE(guardada.Texto("NAME"), QString("Soltado"));
}

/// Only a real display lets anything be dragged.
int main(int argc, char** argv)
{
    Escritorio escritorio;
    if (!escritorio.Empieza("1280x1080x24"))
        return 1;
    qputenv("DISPLAY", escritorio.GetPantalla());
    qputenv("QT_QPA_PLATFORM", "xcb");
    QApplication aplicacion(argc, argv);
    tst_arrastre prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_arrastre.moc"
