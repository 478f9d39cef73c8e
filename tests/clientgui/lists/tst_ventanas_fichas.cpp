#include "basegui/display/ZCCoverFlow.h"
#include "clientgui/lists/windows/ZCCasilleroModel.h"
#include "clientgui/lists/windows/ZCCasilleroRunView.h"
#include "clientgui/lists/windows/ZCCoverFlowRunView.h"
#include "clientgui/lists/windows/ZCDobleTabladirMaesHistRunView.h"
#include "clientgui/lists/windows/ZCProcesadorListaModel.h"
#include "clientgui/lists/windows/ZCTabladirRunView.h"
#include "tests/clientgui/lists/BancoListas.h"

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
    void unaFilaDeImagenes();
    void seArrastranNumeros();
    void todosLosCamposSeEditan();
    void cadaMaestroConSusHistoricos();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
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
    QCOMPARE(modelo.rowCount(), 3);
    QVERIFY(modelo.flags(modelo.index(2, 0)) & Qt::ItemIsSelectable);
    QVERIFY(!(modelo.flags(modelo.index(2, 1)) & Qt::ItemIsEnabled));
    QTRY_VERIFY(!modelo.index(0, 0).data(Qt::DecorationRole).value<QImage>().isNull());
    QTest::qWait(200);
    Foto(&ventana, "ventana_casillero");
    ventana.SelectFicha(2);
    ventana.onInvertirOrden();
    QCOMPARE(ventana.GetCurrentIndex(), 4U);
    QCOMPARE(lista->GetDirSeleccionado(), tercera);
    ventana.onQuitar();
    QCOMPARE(lista->GetTabladir().count(), 6U);
    QCOMPARE(ventana.GetCurrentIndex(), 4U);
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
    QCOMPARE(lista->GetPosicion(), 0);
    fila->SelectAtIndex(1);
    ventana.onInvertirOrden();
    QCOMPARE(fila->GetCurrentIndex(), 3);
    QCOMPARE(lista->GetDirSeleccionado(), segunda);
    QTest::qWait(600);
    Foto(&ventana, "ventana_coverflow");
}

void tst_ventanas_fichas::seArrastranNumeros()
{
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
    QVERIFY(!datos->hasFormat("Zintra/origenLista"));
    QCOMPARE(datos->data("zintra/origenLista").size(), 4 + 1 + 2 * 4);
    QCOMPARE(datos->data("zintra/origenLista").left(5), QByteArray("\0\0\0\2\0", 5));
    QVERIFY(!modelo.dropMimeData(datos.get(), Qt::CopyAction, 0, 0, {}));
}

void tst_ventanas_fichas::todosLosCamposSeEditan()
{
    ZCTabladirRunView ventana(nullptr);
    ventana.Init(Articulos(6));
    ventana.resize(900, 300);
    ventana.show();
    auto* vista = qobject_cast<ZCPVControlRejilla*>(ventana.GetVista());
    QVERIFY(vista);
    QCOMPARE(vista->listSize(), 6);
    QTest::qWait(300);
    Foto(&ventana, "ventana_tabladir");
    ventana.SelectRow(2);
    QCOMPARE(ventana.GetCurrentIndex(), 2U);
    vista->editItem(2, "NAME");
    QTRY_VERIFY(vista->EstaEditando());
    QTest::keyClicks(QApplication::focusWidget(), "Escrito en la fila");
    QVERIFY(ventana.close());
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", Codigo(vista, 2)).Texto("NAME"), QString("Escrito en la fila"));
}

void tst_ventanas_fichas::cadaMaestroConSusHistoricos()
{
    QHash<QString, int> facturas;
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
        QCOMPARE(ventana.GetHistoricos()->GetVista()->listSize(),
                 facturas.value(Codigo(ventana.GetMaestros()->GetVista(), i)));
    }
    QTest::qWait(300);
    Foto(&ventana, "ventana_doble");
}

QTEST_MAIN(tst_ventanas_fichas)
#include "tst_ventanas_fichas.moc"
