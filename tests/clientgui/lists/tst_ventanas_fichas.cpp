/*
 * Opens windows straight over a list of records, as cells, as a row of pictures, as an editable
 * table and as masters with their histories. Each test makes a processor with its records, hands
 * it to the window's Init and then works the window as a user would. Results are checked in the
 * view, in the list behind it and, where something is saved or deleted, through m_otro, which
 * reads the tables apart from the window. Where a modal message stops the flow, a timer or
 * m_alLeer acts while it is open.
 */
#include "basegui/display/ZCCoverFlow.h"
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/windows/ZCCasilleroModel.h"
#include "clientgui/windows/ZCCasilleroRunView.h"
#include "clientgui/windows/ZCCoverFlowRunView.h"
#include "clientgui/windows/ZCDobleTabladirMaesHistRunView.h"
#include "clientgui/windows/ZCProcesadorListaModel.h"
#include "clientgui/windows/ZCTabladirRunView.h"
#include "core/values/Lectura.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QAction>
#include <QMessageBox>
#include <QPushButton>
#include <QTableView>

/// The windows that programs open over a list without any view object, with a real server.
class tst_ventanas_fichas : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init() { m_mensajes.clear(); }
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void unaCeldaPorFicha();
    void losTextosSalenEnteros();
    void unaFilaDeImagenes();
    void seArrastranNumeros();
    void todosLosCamposSeEditan();
    void seAnadeYSeBorraSinFormulario();
    void vieneOtraListaConUnMensajeAbierto();
    void cadaMaestroConSusHistoricos();

    // The text is noted first and the function runs afterwards, still inside the call. Whoever
    // gave the message is therefore kept waiting, as by a user who is reading it.
    void onMensaje(const QString& texto, int)
    {
        m_mensajes << texto;
        if (m_alLeer)
            m_alLeer();
    }

private:
    std::function<void()> m_alLeer; ///< while a message is open
    // The first articles by code, or all of them if there are fewer. No main object is set, so the
    // windows have to make do with the table alone. The caller hands the result to a window or a
    // model.
    ZCProcesadorListaClient* Articulos(int cuantos)
    {
        auto* lista = new ZCProcesadorListaClient(m_cliente->NuevaFicha("ARTICULOS").release());
        ZCTabladir fichas;
        for (Ficha& ficha : m_otro->Lee("ARTICULOS", "ID"))
            if (int(fichas.count()) < cuantos)
                fichas.Add(ficha.GetRegistro().GetDir());
        lista->SetTabladir(fichas);
        return lista;
    }
};

void tst_ventanas_fichas::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_ventanas_fichas::unaCeldaPorFicha()
{
    ZCCasilleroRunView ventana(nullptr);
    ZCProcesadorListaClient* lista = Articulos(7);
    const zdir tercera = lista->GetTabladir().at(2);
    ventana.Init(lista, ZCIdentificadorPrimario("FOTO"), 3);
    ventana.resize(500, 420);
    ventana.show();
    const auto* tabla = ventana.findChild<QTableView*>();
    const QAbstractItemModel& modelo = *tabla->model();
    // Seven records in three columns take three rows, and the last row holds one of them.
    QCOMPARE(modelo.rowCount(), 3);
    QVERIFY(modelo.flags(modelo.index(2, 0)) & Qt::ItemIsSelectable);
    // The cells after the last record exist in the model but cannot be used.
    QVERIFY(!(modelo.flags(modelo.index(2, 1)) & Qt::ItemIsEnabled));
    // The pictures may come after the window is shown, so the first one is waited for.
    QTRY_VERIFY(!modelo.index(0, 0).data(Qt::DecorationRole).value<QImage>().isNull());
    Foto(&ventana, "ventana_casillero");
    ventana.SelectFicha(2);
    ventana.onInvertirOrden();
    // In the opposite order position 2 of seven becomes 7 - 1 - 2 = 4, and the selection goes with
    // the record, not with the position.
    QCOMPARE(ventana.GetCurrentIndex(), 4U);
    QCOMPARE(lista->GetDirSeleccionado(), tercera);
    ventana.onQuitar();
    // The position stays at 4 although the list is now shorter, so the selection does not jump
    // back to the start.
    QCOMPARE(lista->GetTabladir().count(), 6U);
    QCOMPARE(ventana.GetCurrentIndex(), 4U);
}

void tst_ventanas_fichas::losTextosSalenEnteros()
{
    // The repeated part alone has 20 * 30 = 600 characters, well over the 400 asked for below, so
    // a shortened text would not pass.
    const QString largo =
        "<p><b>Para el molinillo:</b> " + QString("grano entero de tueste medio. ").repeated(20) + "</p>";
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").constLast(); // that nobody has looked at
    m_otro->Bloquea(articulo);
    articulo.PonTexto("DESCRIPCION", largo);
    m_otro->Modifica(articulo);
    m_otro->Confirma();
    ZCCasilleroRunView ventana(nullptr);
    ZCProcesadorListaClient* lista = Articulos(3);
    // It becomes the fourth of four records. In two columns, position 3 is row 1, column 1, which
    // is the cell looked at below.
    lista->AddDir(articulo.GetRegistro().GetDir());
    ventana.Init(lista, ZCIdentificadorPrimario("DESCRIPCION"), 2);
    ventana.resize(600, 420);
    ventana.show();
    const QAbstractItemModel& modelo = *ventana.findChild<QTableView*>()->model();
    QTRY_VERIFY(Texto(modelo.index(1, 1)).size() > 400);
    Foto(&ventana, "ventana_casillero_textos");
}

void tst_ventanas_fichas::unaFilaDeImagenes()
{
    ZCCoverFlowRunView ventana(nullptr);
    ZCProcesadorListaClient* lista = Articulos(5);
    const zdir segunda = lista->GetTabladir().at(1);
    ventana.Init(lista, ZCIdentificadorPrimario("FOTO"));
    ventana.resize(600, 340);
    ventana.show();
    auto* fila = ventana.findChild<ZCCoverFlow*>();
    QCOMPARE(fila->GetNumItems(), 5);
    // Showing the window has already put the list on its first record.
    QCOMPARE(lista->GetPosicion(), 0);
    fila->SelectAtIndex(1);
    ventana.onInvertirOrden();
    // With five pictures, position 1 becomes 5 - 1 - 1 = 3.
    QCOMPARE(fila->GetCurrentIndex(), 3);
    // The choice was made in the row of pictures, and the list must have followed it both times.
    QCOMPARE(lista->GetDirSeleccionado(), segunda);
    Foto(&ventana, "ventana_coverflow");
}

void tst_ventanas_fichas::seArrastranNumeros()
{
    // Just enough of a model to be dragged from: the number of each record is its row, so the test
    // decides which numbers go in. There have to be 20 rows because index() gives nothing valid
    // beyond rowCount, and row 15 is used.
    struct Modelo : ZCProcesadorListaModel
    {
        explicit Modelo(ZCProcesadorListaClient* lista) : ZCProcesadorListaModel(nullptr) { m_procesador = lista; }
        int rowCount(const QModelIndex&) const override { return 20; }
        QVariant data(const QModelIndex&, int) const override { return {}; }
        int columnCount(const QModelIndex&) const override { return 1; }
        unsigned int GetPundir(const QModelIndex& indice) const override { return unsigned(indice.row()); }
    } modelo(Articulos(3));
    const std::unique_ptr<QMimeData> datos(
        modelo.mimeData({modelo.index(1, 0), modelo.index(15, 0), modelo.index(0, 0)}));
    QCOMPARE(datos->formats(), QStringList("zintra/origenLista"));
    // The name of the format counts with its capitals, and whoever receives the data has to ask
    // for it in just this form.
    QVERIFY(!datos->hasFormat("Zintra/origenLista"));
    // Three rows are handed in, but the size has room for two numbers of four bytes each.
    QCOMPARE(datos->data("zintra/origenLista").size(), 4 + 1 + 2 * 4);
    QCOMPARE(datos->data("zintra/origenLista").left(5), QByteArray("\0\0\0\2\0", 5));
    // Rows can be dragged out of this model, but it refuses to take its own data back.
    QVERIFY(!modelo.dropMimeData(datos.get(), Qt::CopyAction, 0, 0, {}));
}

void tst_ventanas_fichas::todosLosCamposSeEditan()
{
    ZCTabladirRunView ventana(nullptr);
    ventana.Init(Articulos(6));
    ventana.resize(900, 300);
    ventana.show();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    auto* vista = qobject_cast<ZCPVControlRejilla*>(ventana.GetVista());
    QVERIFY(vista);
    QCOMPARE(vista->listSize(), 6);
    Foto(&ventana, "ventana_tabladir");
    ventana.SelectRow(2);
    QCOMPARE(ventana.GetCurrentIndex(), 2U);
    vista->editItem(2, "NAME");
    // The editor may open later than the call. Typing before it is there would send the keys to
    // another widget.
    QTRY_VERIFY(vista->EstaEditando());
    QTest::keyClicks(QApplication::focusWidget(), "Escrito en la fila");
    // Closed with the editor still open: what has been typed must be saved by that and not lost.
    QVERIFY(ventana.close());
    // Read from the table and not from the view. It equals just what was typed, so the old name
    // has been replaced.
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", Codigo(vista, 2)).Texto("NAME"), QString("Escrito en la fila"));
}

void tst_ventanas_fichas::seAnadeYSeBorraSinFormulario()
{
    ZCTabladirRunView ventana(nullptr);
    // No records are set, so the window starts empty.
    auto* familias = new ZCProcesadorListaClient(m_cliente->NuevaFicha("FAMILIAS").release());
    ventana.Init(familias);
    ventana.resize(900, 300);
    ventana.show();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    ZCPVControlRejilla* vista = ventana.GetVista();
    const QAbstractItemModel& modelo = *vista->GetModelo();
    // The heading of the first column ends with the number of records, which makes it a way to see
    // when the count has changed.
    const auto titulo = [&] { return modelo.headerData(0, Qt::Horizontal).toString(); };
    QTRY_VERIFY2(titulo().endsWith(" #0"), qPrintable(titulo()));
    ventana.OnFichaAnadir();
    QTRY_VERIFY(vista->EstaEditando());
    QTest::keyClicks(QApplication::focusWidget(), "ZZ");
    // From the last cell of a new row Tab goes on to another one.
    for (int i = 0; i < 20 && vista->listSize() == 0; ++i) {
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
        QTest::qWait(1);
    }
    QCOMPARE(vista->listSize(), 1);
    QTRY_VERIFY(vista->EstaEditando());
    // One row is the saved record and the other a new one being written, which is not in the list
    // yet.
    QCOMPARE(modelo.rowCount(), 2);
    const zdir nueva = vista->GetLista()->GetTabladir().at(0);
    // A saved row is headed by the number of its record, and a new one has none to show.
    QCOMPARE(modelo.headerData(0, Qt::Vertical).toString(), QString::number(nueva));
    QVERIFY(modelo.headerData(1, Qt::Vertical).toString().isEmpty());
    Foto(&ventana, "ventana_tabladir_alta");
    ventana.SelectRow(0);
    // Leaving a new row in which nothing has been written takes it away.
    QTRY_COMPARE(modelo.rowCount(), 1);
    QTRY_VERIFY2(titulo().endsWith(" #1"), qPrintable(titulo()));

    // No comes first, as after Yes there would be no record left to ask about.
    for (const auto respuesta : {QMessageBox::No, QMessageBox::Yes}) {
        // Arranged before the action is triggered, since the question holds up the code below
        // until it is answered.
        QTimer::singleShot(0, [respuesta] {
            if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
                pregunta->button(respuesta)->click();
        });
        for (QAction* accion : vista->GetWidgetMain()->actions())
            if (accion->text().remove('&').startsWith("Baja"))
                accion->trigger();
        QCOMPARE(vista->listSize(), respuesta == QMessageBox::No ? 1 : 0);
    }
    // The record has to be gone from the table as well, not just from the list in the window.
    for (Ficha& ficha : m_otro->Lee("FAMILIAS", "ID"))
        QVERIFY(ficha.GetRegistro().GetDir() != nueva);
}

/// What has been asked of the old one is done, and the new one stays.
void tst_ventanas_fichas::vieneOtraListaConUnMensajeAbierto()
{
    constexpr int ms = 150;      // a view that has been taken away goes by then, unless somebody is at work in it
    const EntreSucesos programa; // whose loop of events stands around all
    // The code is chosen to come last in the order by ID, where SelectRowLast will find it.
    m_otro->Agrega(m_otro->Nueva("FAMILIAS").Pon("ID", "ZY").Pon("NAME", "Sobra"));
    m_otro->Confirma();
    ZCTabladirRunView ventana(nullptr);
    // Reads the table again and gives the list to the same window, which puts a new view in place
    // of the old one.
    const auto muestra = [&] {
        auto* familias = new ZCProcesadorListaClient(m_cliente->NuevaFicha("FAMILIAS").release());
        ZCTabladir fichas;
        for (Ficha& ficha : m_otro->Lee("FAMILIAS", "ID"))
            fichas.Add(ficha.GetRegistro().GetDir());
        familias->SetTabladir(fichas);
        ventana.Init(familias);
    };
    muestra();
    ventana.show();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    const int antes = ventana.GetVista()->listSize();
    ventana.SelectRowLast();
    // Runs while the question about deleting is open. The list is changed under it, events go on
    // long enough for the old view to be cleared away, and only then comes the Yes. The old view
    // has to last until its question has been answered.
    QTimer::singleShot(0, [&] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        muestra();
        QTest::qWait(ms);
        pregunta->button(QMessageBox::Yes)->click();
    });
    QVERIFY(ventana.GetVista()->onFormularioBaja());
    // The new view was filled before the record was deleted, so it has to learn of it and drop the
    // row.
    QCOMPARE(ventana.GetVista()->listSize(), antes - 1);
    QVERIFY(m_otro->Lee("FAMILIAS", "ID", "ZY").isEmpty());

    // A row that is refused.
    const QPointer<ZCPVControlRejilla> vieja = ventana.GetVista();
    m_alLeer = [&] {
        m_alLeer = nullptr;
        QEventLoop lee;
        QTimer::singleShot(ms, &lee, &QEventLoop::quit);
        ventana.Init(Articulos(3));
        lee.exec();
    };
    ventana.activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    vieja->editItem(0, "ID");
    QTRY_VERIFY(vieja->EstaEditando());
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
    // The code of the next row is already taken, so the row cannot be saved and a message says so.
    QTest::keyClicks(QApplication::focusWidget(), Codigo(vieja, 1));
    QVERIFY(!vieja->AceptaEdicion());
    QCOMPARE(m_mensajes.size(), 1);
    // This message was expected, and cleanup would fail the test if it stayed.
    m_mensajes.clear();
    // The three articles came in while the message was open, and the end of the old edit must not
    // disturb them.
    QCOMPARE(ventana.GetVista()->listSize(), 3);
    // Its work is over now, so the old view can go.
    QTRY_VERIFY(!vieja);
}

void tst_ventanas_fichas::cadaMaestroConSusHistoricos()
{
    QHash<QString, int> facturas;
    // Counts the invoices of each customer apart from the window. Those without any get no entry,
    // and value() gives 0 for them below.
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
        ++facturas[factura.Texto("CLIENTE")];
    auto* lista = new ZCProcesadorListaClient(m_cliente->NuevaFicha("CLIENTES").release());
    ZCTabladir clientes;
    for (Ficha& ficha : m_otro->Lee("CLIENTES", "ID"))
        clientes.Add(ficha.GetRegistro().GetDir());
    lista->SetTabladir(clientes);
    ZCDobleTabladirMaesHistRunView ventana(nullptr);
    ventana.Init(lista, ZCIdentificadorPrimario("FACTURAS_CLIENTE"));
    ventana.resize(1100, 320);
    ventana.show();
    for (int i = 0; i < 5; ++i) {
        ventana.GetMaestros()->SelectRow(i);
        // Compared straight after SelectRow, so the histories must have changed by the time it
        // returns.
        QCOMPARE(ventana.GetHistoricos()->GetVista()->listSize(),
                 facturas.value(Codigo(ventana.GetMaestros()->GetVista(), i)));
    }
    Foto(&ventana, "ventana_doble");
}

QTEST_MAIN(tst_ventanas_fichas)
#include "tst_ventanas_fichas.moc"
