/*
 * Drives the views of a list with random steps and compares them with a plain ZCTabladir that goes
 * through the same changes. Vistas supplies the rows of test data, and AbreVista opens the view
 * that the current row names, inside the window m_ventana; the view is destroyed with that window.
 * Other tests stop the server while the view is scrolled, count threads after closing, compare
 * pictures, and let signal handlers close or change the view in the middle of its own work.
 * Changes by somebody else come from the other session, m_otro.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/lists/containers/ZCPVControlAlternadorLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/RetiraVista.h"
#include "tests/clientgui/lists/BancoListas.h"
#include "tests/core/values/Semillas.h"

#include <QAbstractItemView>
#include <QDir>
#include <QHeaderView>
#include <QScopedValueRollback>
#include <QScrollBar>

#include <random>

/// One list in every view, alone and inside others, through random steps: each shows what a plain list of numbers says,
/// and the row that is marked is the record that commands take. Opened and closed again and again, no view leaves a
/// thread behind.
class tst_listas_azar : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // No view is opened here, unlike a fixed fixture would do: each test calls AbreVista, which
    // depends on its data row.
    void init() { m_mensajes.clear(); }
    void cleanup() { QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('/'))); }
    void cadaVistaMuestraLaLista_data() { Vistas(); }
    void cadaVistaMuestraLaLista();
    void lasOrdenesTomanLoMarcado_data();
    void lasOrdenesTomanLoMarcado();
    void conElServidorParadoSeRecorre_data() { Vistas(); }
    void conElServidorParadoSeRecorre();
    void cadaVistaTieneSuAspecto_data() { Vistas(); }
    void cadaVistaTieneSuAspecto();
    void alCerrarNoQuedaNada_data() { Vistas(); }
    void alCerrarNoQuedaNada();
    void losManejadoresHacenLoQueQuieran_data() { Vistas(); }
    void losManejadoresHacenLoQueQuieran();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // A long run takes ten times as many steps: 60 become 600.
    static int Veces(int pocas) { return EsPruebaLarga() ? 10 * pocas : pocas; }
    static void Vistas();
    /// Which may be deleted.
    zdir CreaFicha(const QByteArray& tabla);
    // QFETCH reads the current data row, so a test that calls this needs a _data function with the
    // columns tipo, objeto and tabla.
    ZCPVControlLista* AbreVista()
    {
        QFETCH(int, tipo);
        QFETCH(QByteArray, objeto);
        QFETCH(QByteArray, tabla);
        return Muestra<ZCPVControlLista>(EMITipoMapObjeto(tipo), objeto.constData(), tabla.constData(), "ID");
    }
};

void tst_listas_azar::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_listas_azar::Vistas()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("objeto");
    QTest::addColumn<QByteArray>("tabla");
    const struct
    {
        EMITipoMapObjeto tipo;
        const char* objeto;
        const char* tabla;
    } vistas[] = {{moTitanGrid, "VENTAS", "LINEAS"},
                  {moRejilla, "ARTICULOS", "ARTICULOS"},
                  {moListView, "TARJETAS", "ARTICULOS"},
                  {moCasillero, "FICHAS", "ARTICULOS"},
                  {moCoverFlow, "CATALOGO", "ARTICULOS"},
                  {moComboBox, "FAMILIAS", "FAMILIAS"},
                  {moArbol, "FAMILIAS", "FAMILIAS"},
                  {moBlocFormularios, "REVISAR", "ARTICULOS"},
                  {moAlternadorLista, "ARTICULOS", "ARTICULOS"},
                  {moMultipanel, "REPONER", "ARTICULOS"},
                  {moMultiVista, "COMPRAS", "CLIENTES"},
                  {moMultiVista, "ARBOL_COMPRAS", "CLIENTES"},
                  {moMultiVista, "BUSCAR_COMPRA", "CLIENTES"}};
    // The type is part of the row name because names repeat: FAMILIAS is both a combo box and a
    // tree, ARTICULOS both a grid and an alternating list.
    for (const auto& vista : vistas)
        QTest::addRow("%d %s", vista.tipo, vista.objeto)
            << int(vista.tipo) << QByteArray(vista.objeto) << QByteArray(vista.tabla);
}

void tst_listas_azar::cadaVistaMuestraLaLista()
{
    QFETCH(int, tipo);
    ZCPVControlLista* vista = AbreVista();
    QVERIFY(vista);
    // Its order is that of the codes, or of the panels.
    const bool ordenSuyo = tipo == moArbol || tipo == moMultipanel;
    // A copy of what the view holds when opened. Steps choose from it even after records have left
    // the list, so they also add missing ones and remove absent ones.
    const ZCTabladir todas = vista->GetLista()->GetTabladir();
    ZCTabladir lista(todas);
    // Seeded by the type, so a failing step comes back at the same number on the next run.
    std::mt19937 azar(uint(tipo) + 1);
    // Gives 0 to n - 1, and 0 for n = 0, where the remainder would be undefined.
    const auto hasta = [&azar](unsigned int n) { return n ? unsigned(azar() % n) : 0; };
    // Takes each record with a chance of one in three, in the order of todas; the result may be
    // empty.
    const auto algunas = [&] {
        ZCTabladir parte;
        for (unsigned int i = 0; i < todas.count(); ++i)
            if (hasta(3) == 0)
                parte.Add(todas.at(i));
        return parte;
    };
    for (int paso = 0; paso < Veces(tipo == moMultipanel ? 15 : 60); ++paso) {
        const zdir una = todas.at(hasta(todas.count()));
        const ZCTabladir parte = algunas();
        const unsigned int que = hasta(10);
        switch (que) {
        case 0:
            vista->SetTabladir(parte);
            lista = parte;
            break;
        case 1:
            vista->AddTabladir(parte);
            lista.Anadir(parte, false);
            break;
        case 2:
            vista->RemoveTabladir(parte);
            lista.Quitar(parte);
            break;
        case 3:
            vista->cruzarTabladir(parte);
            lista.Cruzar(parte);
            break;
        case 4:
            // A record that is new to the list must become the current one. One already there is
            // not added twice, and which record is current is then left open.
            vista->AddDir(una);
            if (!lista.Contiene(una)) {
                lista.Add(una);
                QCOMPARE(vista->GetDirActual(), una);
            }
            break;
        case 5:
            vista->RemoveDir(una);
            // Removing a record that is not in the list must change nothing; the check also keeps
            // RemoveAt from getting a position that does not exist.
            if (lista.Contiene(una))
                lista.RemoveAt(unsigned(lista.LocalizarDir(una)), 1);
            break;
        case 6:
            vista->SelectDir(una);
            if (lista.Contiene(una))
                QCOMPARE(vista->GetDirActual(), una);
            break;
        case 7: vista->nextCurrentSelect(); break;
        case 8: vista->Refrescar(); break;
        case 9: { // somebody else
            const QByteArray tabla = vista->GetLista()->GetTabla()->GetIdentificador().GetID();
            if (tabla == "LINEAS")
                break; // those of an issued invoice stay as they are
            // May be a record that the list does not hold just now. Only its name changes, so the
            // expected list stays as it is.
            Ficha ficha = m_otro->Lee(tabla.constData(), "ID").at(int(hasta(todas.count())));
            m_otro->Bloquea(ficha);
            ficha.Pon("NAME", QString("Nombre del paso %1").arg(paso));
            m_otro->Modifica(ficha);
            m_otro->Confirma();
            break;
        }
        }
        const QString donde = QString("paso %1, orden %2").arg(paso).arg(que);
        const ZCTabladir& suya = vista->GetLista()->GetTabladir();
        // These views may arrange the records themselves, so only the sorted numbers are compared.
        // Their order is then taken over, so that the next step starts from the same list.
        if (ordenSuyo) {
            QVector<quint32> a = suya.GetDirs(), b = lista.GetDirs();
            std::sort(a.begin(), a.end());
            std::sort(b.begin(), b.end());
            QVERIFY2(a == b, qPrintable(donde));
            lista = suya;
        } else {
            QVERIFY2(suya == lista, qPrintable(donde));
        }
        // Zero stands for no current record; any other number must be in the list.
        QVERIFY2(!vista->GetDirActual() || lista.Contiene(vista->GetDirActual()), qPrintable(donde));
        // The row that is marked.
        const auto* items = qobject_cast<QAbstractItemView*>(vista->GetWidgetMain());
        // Holds both ways: a selected row must be the current record, and without a selection
        // there must be no current record. Views whose main widget is no item view skip this part.
        if (items && items->selectionModel() && items->selectionModel()->hasSelection())
            QVERIFY2(vista->GetPundir(items->currentIndex()) == vista->GetCurrentPundir(), qPrintable(donde));
        else if (items)
            QVERIFY2(!vista->GetDirActual(), qPrintable(donde));
        // About one step in eight lets events run, so changes also pile up before the view has
        // dealt with the earlier ones.
        if (hasta(8) == 0)
            QTest::qWait(1);
    }
}

zdir tst_listas_azar::CreaFicha(const QByteArray& tabla)
{
    Ficha ficha = m_otro->Nueva(tabla.constData());
    // A line needs an invoice. It gets a new one of its own in state "P", which is added first
    // because the line refers to its ID.
    if (tabla == "LINEAS") {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        m_otro->Agrega(factura);
        ficha.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", "GRA001").Pon("CANTIDAD", 2);
    } else {
        ficha.Pon("NAME", "De paso");
    }
    m_otro->Agrega(ficha);
    m_otro->Confirma();
    return ficha.GetRegistro().GetDir();
}

void tst_listas_azar::lasOrdenesTomanLoMarcado_data()
{
    // The two views that allow several marked records, which the test checks right after opening.
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("objeto");
    QTest::addColumn<QByteArray>("tabla");
    QTest::newRow("grid") << int(moRejilla) << QByteArray("CLIENTES") << QByteArray("CLIENTES");
    QTest::newRow("advanced grid") << int(moTitanGrid) << QByteArray("VENTAS") << QByteArray("LINEAS");
}

/// People mark several records in any way, and delete some while others do so, too: what commands take is marked.
void tst_listas_azar::lasOrdenesTomanLoMarcado()
{
    QFETCH(QByteArray, tabla);
    ZCPVControlLista* vista = AbreVista();
    QVERIFY(vista && vista->EsMultiSeleccion());
    // Just one of the two casts is expected to succeed, and the steps tell the kinds of grid apart
    // by which pointer is null.
    auto* celdas = vista->findChild<QAbstractItemView*>();
    auto* rejilla = qobject_cast<QTableView*>(celdas);
    auto* avanzada = qobject_cast<Qtitan::GridTableView*>(celdas);
    if (rejilla)
        rejilla->verticalHeader()->show();
    std::mt19937 azar(7);
    // Here n must be above zero; the refill at the start of a step keeps enough records in the
    // list for that.
    const auto hasta = [&azar](int n) { return int(azar() % unsigned(n)); };
    const Qt::KeyboardModifiers teclas[] = {Qt::NoModifier, Qt::ShiftModifier, Qt::ControlModifier,
                                            Qt::ControlModifier | Qt::ShiftModifier};
    // Deletes through the other session. A number that no record has any more is simply not found,
    // and nothing happens.
    const auto borra = [&](zdir una) {
        for (Ficha& ficha : m_otro->Lee(tabla.constData(), "ID"))
            if (ficha.GetRegistro().GetDir() == una) {
                m_otro->Bloquea(ficha);
                m_otro->Elimina(ficha);
                m_otro->Confirma();
            }
    };
    // The order counts: the kinds up to Espacio only mark, the later ones change the list or its
    // order, and Numero must stay last as the count.
    enum { Clic, Titulo, Flecha, Extremo, Todas, Espacio, Ordena, Borra, Quita, BorraOtro, Refresca, Numero };
    for (int paso = 0; paso < Veces(80); ++paso) {
        // Deletions use the list up, so it is filled with 20 new records at the start and whenever
        // fewer than 3 are left. The key then marks a row.
        if (!paso || vista->GetNumeroFichas() < 3) {
            ZCTabladir lista;
            while (lista.count() < 20)
                lista.Add(CreaFicha(tabla));
            vista->SetTabladir(lista);
            QTest::keyClick(celdas, Qt::Key_Down);
        }
        const ZCTabladir lista = vista->GetLista()->GetTabladir();
        const zdir una = lista.at(unsigned(hasta(int(lista.count()))));
        // Two times out of three only the six marking kinds are drawn, otherwise all eleven. The
        // last five thus come up in about 5 of 33 steps, so marks can build up between them.
        const int que = hasta(3) ? hasta(Espacio + 1) : hasta(Numero);
        const Qt::KeyboardModifiers con = teclas[hasta(4)];
        // Any height in the viewport will do, whether or not a row lies there.
        const QPoint donde(30, hasta(celdas->viewport()->height()));
        switch (que) {
        case Clic: QTest::mouseClick(celdas->viewport(), Qt::LeftButton, con, donde); break;
        case Titulo:
            // The advanced grid does nothing in this step, but the checks at the end still run.
            if (rejilla)
                QTest::mouseClick(rejilla->verticalHeader()->viewport(), Qt::LeftButton, con, {3, donde.y()});
            break;
        case Flecha: QTest::keyClick(celdas, hasta(2) ? Qt::Key_Down : Qt::Key_Up, con); break;
        case Extremo: QTest::keyClick(celdas, hasta(2) ? Qt::Key_Home : Qt::Key_End, con | Qt::ControlModifier); break;
        case Todas: QTest::keyClick(celdas, Qt::Key_A, Qt::ControlModifier); break;
        case Espacio: QTest::keyClick(celdas, Qt::Key_Space, Qt::ControlModifier); break;
        case Ordena:
            if (rejilla) {
                rejilla->sortByColumn(hasta(3), hasta(2) ? Qt::AscendingOrder : Qt::DescendingOrder);
            } else {
                Qtitan::GridSortColumnRules reglas;
                reglas.Pon({hasta(8), Qt::DescendingOrder});
                avanzada->modelController()->setSortRules(reglas);
            }
            break;
        case Borra: {
            const zdir actual = vista->GetDirActual();
            // The record is gone from the table before the view is told, as when somebody else
            // deletes it.
            borra(actual);
            vista->onFichaBorrada(actual);
            break;
        }
        case Quita: vista->onQuitar(); break;
        case BorraOtro:
            // Chosen at random, so it may be marked or not.
            borra(una);
            vista->onFichaBorrada(una);
            break;
        case Refresca: vista->Refrescar(); break;
        }
        ZCTabladir marcadas;
        // A group of the advanced grid is no record.
        const bool hay = vista->GetMultiSeleccion(marcadas);
        const QString texto = QString("step %1, kind %2 with %3, marked: %4")
                                  .arg(paso)
                                  .arg(que)
                                  .arg(int(con), 0, 16)
                                  .arg(marcadas.count());
        const bool puedeNinguna = avanzada || !vista->GetNumeroFichas();
        // With marks, the current record must be one of them. Without, there must be no current
        // record, and that is allowed only in the advanced grid or in an empty list.
        QVERIFY2(hay ? marcadas.Contiene(vista->GetDirActual()) : puedeNinguna && !vista->GetDirActual(),
                 qPrintable(texto));
        QCOMPARE(vista->GetLista()->GetDirSeleccionado(), vista->GetDirActual());
    }
}

void tst_listas_azar::conElServidorParadoSeRecorre()
{
    QFETCH(QByteArray, tabla);
    const ZCPVControlLista* vista = AbreVista();
    QVERIFY(vista);
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla.constData());
    // Without the cached records, the view has nothing at hand for the rows it scrolls to and must
    // draw without waiting for the server. The cache is emptied before the server stops.
    ficha->GetSucursal()->GetCacheRegistros(ficha->GetIDTabla())->RemoveAll();
    m_ribera->Detiene();
    qint64 peor = 0;
    for (QAbstractScrollArea* area : m_ventana->findChildren<QAbstractScrollArea*>()) {
        for (QScrollBar* barra : {area->verticalScrollBar(), area->horizontalScrollBar()}) {
            constexpr int pasos = 8;
            // Nine places from one end to the other: a maximum of 200 gives 0, 25, 50 and so on up
            // to 200. A bar with nothing to scroll has maximum 0 and is passed over.
            for (int i = 0; i <= pasos && barra->maximum() > 0; ++i) {
                QElapsedTimer reloj;
                reloj.start();
                barra->setValue(barra->maximum() * i / pasos);
                // Painting and the events that follow count in the time, since that is where a
                // wait would show.
                m_ventana->grab();
                QCoreApplication::processEvents();
                peor = qMax(peor, reloj.elapsed());
            }
        }
    }
    // Must come before the check: a failing QVERIFY2 returns at once, and the server would stay
    // stopped for the tests that follow.
    m_ribera->Sigue();
    QVERIFY2(peor < msSinEsperar, qPrintable(QString::number(peor)));
}

static QImage Retrato(QWidget* ventana, int densidad)
{
    // The image grows with the density while the widget keeps its size: a window of 400 by 300 at
    // density 2 gives 800 by 600 pixels, drawn twice as fine.
    QImage imagen(ventana->size() * densidad, QImage::Format_RGB32);
    imagen.setDevicePixelRatio(densidad);
    ventana->render(&imagen);
    return imagen;
}

/// What the views look like, empty, with one record and with all. With FOTOS also dark, and with twice the pixels.
void tst_listas_azar::cadaVistaTieneSuAspecto()
{
    const bool todos = !qEnvironmentVariableIsEmpty("FOTOS");
    const QPalette clara = QApplication::palette();
    for (const bool oscura : {false, true}) {
        if (oscura && !todos)
            break;
        // Set before the view is opened, so that it is built with these colours.
        QApplication::setPalette(oscura ? QPalette(QColor(53, 55, 60)) : clara);
        ZCPVControlLista* vista = AbreVista();
        QVERIFY(vista);
        const ZCTabladir lista = vista->GetLista()->GetTabladir();
        ZCTabladir una;
        una.Add(lista.at(0));
        QImage vacia;
        // The empty list must come first, because its picture is what the other two are compared
        // with.
        for (const ZCTabladir& cual : {ZCTabladir(), una, lista}) {
            vista->SetTabladir(cual);
            // Rows may be drawn some time after the list is set, so the picture is taken again
            // until it differs from the empty one.
            if (cual.count())
                QTRY_VERIFY(Retrato(m_ventana.get(), 1) != vacia);
            else
                vacia = Retrato(m_ventana.get(), 1);
            if (!todos)
                continue;
            // Only for the saved pictures, so that the view has time to finish drawing.
            QTest::qWait(600);
            // FOTOS is the folder as well as the switch. The name holds the object, its type
            // number, the count of records and "_oscura" for the dark one, so the pictures of one
            // run do not overwrite each other.
            Retrato(m_ventana.get(), oscura ? 2 : 1)
                .save(QString("%1/vista_%2_%3%4.png")
                          .arg(qEnvironmentVariable("FOTOS"), vista->GetObjetoMain()->GetIdentificador().GetTexto() +
                                                                  QString::number(vista->GetObjetoMain()->GetTipo()))
                          .arg(cual.count())
                          .arg(oscura ? "_oscura" : ""));
        }
    }
    QApplication::setPalette(clara);
}

// Linux keeps one directory per thread of the process there.
static int CuentaHilos() { return int(QDir("/proc/self/task").entryList(QDir::Dirs | QDir::NoDotAndDotDot).size()); }

void tst_listas_azar::alCerrarNoQuedaNada()
{
    // Opened and closed once before counting, so that threads which the first view starts and the
    // program keeps belong to the base number.
    const QPointer<QObject> una(AbreVista());
    QVERIFY(una);
    m_ventana.reset();
    QVERIFY(!una);
    QTest::qWait(50); // what its threads have in hand
    const int hilos = CuentaHilos();
    for (int i = 0; i < Veces(5); ++i) {
        AbreVista();
        // Every second view gets a moment to run its events; the others are closed right after
        // opening, with their work still pending.
        if (i % 2)
            QTest::qWait(1);
        m_ventana.reset();
    }
    // Threads may need a while to end, so the count is repeated until it is back at the base
    // number or below.
    QTRY_VERIFY2(CuentaHilos() <= hilos, qPrintable(QString("%1 y %2").arg(CuentaHilos()).arg(hilos)));
}

/// What people do with a view, by script, keyboard and mouse.
static void Usa(ZCPVControlLista* vista, int como)
{
    QWidget* main = vista->GetWidgetMain();
    const auto* items = qobject_cast<QAbstractItemView*>(main);
    // An item view gets mouse events through its viewport, but keys directly.
    QWidget* donde = items ? items->viewport() : main;
    switch (como) {
    // Goes to row 1, or to row 0 if 1 is already current, so that it asks for a change each time.
    case 0: vista->setCurrentSelect(vista->currentSelect() == 1 ? 0 : 1); break;
    case 1: QTest::keyClick(main, Qt::Key_Down); break;
    case 2: QTest::keyClick(main, Qt::Key_Return); break;
    case 3: QTest::mouseClick(donde, Qt::LeftButton, Qt::NoModifier, {30, 30}); break;
    case 4: QTest::mouseDClick(donde, Qt::LeftButton, Qt::NoModifier, {30, 50}); break;
    case 5: vista->removeSelItem(); break;
    case 6: vista->invert(); break;
    }
}

void tst_listas_azar::losManejadoresHacenLoQueQuieran()
{
    // The forms that open meanwhile are left again.
    QTimer cierra;
    connect(&cierra, &QTimer::timeout, this, [] {
        if (QWidget* dialogo = QApplication::activeModalWidget())
            dialogo->close();
    });
    // A modal form would otherwise keep its event loop running and the test would never go on.
    cierra.start(20);
    enum { Cierra, CambiaLista, CambiaVista, AbreDialogo, Numero };
    for (int hace = 0; hace < Numero; ++hace) {
        // A guarded pointer, because the handler may destroy the view while this loop still uses
        // it.
        const QPointer<ZCPVControlLista> vista(AbreVista());
        QVERIFY(vista);
        const ZCTabladir todas = vista->GetLista()->GetTabladir();
        bool enMarcha = false;
        const auto manejador = [&] {
            // Changing the list or the view sends signals again, and without this flag the handler
            // would call itself over and over. After the window has been given away, it does
            // nothing.
            if (enMarcha || !vista || !m_ventana)
                return;
            const QScopedValueRollback<bool> guarda(enMarcha, true);
            if (hace == Cierra) {
                // Gives the window away from within one of the view's own signals; m_ventana is
                // null from here on.
                RetiraVista(m_ventana.release());
            } else if (hace == CambiaLista) {
                // Switches between the full list and the one without its first record, so each
                // call is a real change.
                ZCTabladir lista(todas);
                lista.RemoveAt(0, 1);
                vista->SetTabladir(vista->GetLista()->GetTabladir() == todas ? lista : todas);
            } else if (auto* alternador = qobject_cast<ZCPVControlAlternadorLista*>(vista); hace == CambiaVista) {
                if (alternador)
                    alternador->activateNextDataView();
            } else {
                // Runs events for 5 ms inside the signal, as a dialog would do.
                QEventLoop espera;
                QTimer::singleShot(5, &espera, &QEventLoop::quit);
                espera.exec();
            }
        };
        connect(vista, QOverload<EMISignalEventoConnect, QWidget*, const QVariant&>::of(&ZCPVControl::signalPVC), this,
                manejador);
        connect(vista, &ZCPVControl::currentChanged, this, manejador);
        connect(vista, &ZCPVControl::tabladirChanged, this, manejador);
        connect(vista, &ZCPVControl::activated, this, manejador);
        EnElPrograma([&] {
            // The limit matches the cases 0 to 6 of Usa, and the loop ends early once the view is
            // gone.
            for (int como = 0; vista && como < 7; ++como) {
                Usa(vista, como);
                QTest::qWait(1);
            }
        });
        if (vista)
            QVERIFY(!vista->GetDirActual() || vista->GetLista()->GetTabladir().Contiene(vista->GetDirActual()));
        m_ventana.reset();
        // The handler refers to variables of this round, so the view that calls it must be gone
        // before the round ends. After Cierra the reset finds nothing to delete, and the view may
        // go a little later.
        QTRY_VERIFY(!vista);
    }
}

QTEST_MAIN(tst_listas_azar)
#include "tst_listas_azar.moc"
