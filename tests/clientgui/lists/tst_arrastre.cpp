#include "core/kinds/Drop.h"
#include "core/kinds/Proceso.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QMimeData>

/// Records that are dropped on a view, by the events that its window gets.
class tst_arrastre : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaVistaTomaLoQueSeSuelta_data();
    void cadaVistaTomaLoQueSeSuelta();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    ZCMapCaja* m_caja = nullptr;
    const ZCMapObjeto* m_proceso = nullptr;
};

void tst_arrastre::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "SOLTADAS", "Soltadas", Busca(m_caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(proceso, odLista);
    PonPasos(proceso, {{ciRecorrerListaSoloLectura, {}, {{ciMensaje, {"#NAME"}, {}}}}});
    m_proceso = proceso;
}

void tst_arrastre::cadaVistaTomaLoQueSeSuelta_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("objeto");
    QTest::addColumn<QByteArray>("tabla");
    const auto fila = [](const char* nombre, EMITipoMapObjeto tipo, const char* objeto, const char* tabla) {
        QTest::newRow(nombre) << int(tipo) << QByteArray(objeto) << QByteArray(tabla);
    };
    fila("grid", moRejilla, "ARTICULOS", "ARTICULOS");
    fila("advanced grid", moTitanGrid, "VENTAS", "LINEAS");
    fila("cards", moCasillero, "FICHAS", "ARTICULOS");
    fila("tree", moArbol, "FAMILIAS", "FAMILIAS");
    fila("combo", moComboBox, "FAMILIAS", "FAMILIAS");
    fila("list", moListView, "TARJETAS", "ARTICULOS");
    fila("covers", moCoverFlow, "CATALOGO", "ARTICULOS");
}

void tst_arrastre::cadaVistaTomaLoQueSeSuelta()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, objeto);
    QFETCH(QByteArray, tabla);
    const ZCMapObjeto* clientes = Busca(m_caja, moTabla, "CLIENTES");
    ZCMapObjeto* drop = m_caja->GetObjeto(EMITipoMapObjeto(tipo), Id(objeto.constData()))->NewObjeto(moDrop);
    QVERIFY(drop);
    SetTablaOrigenDrop(drop, clientes->GetFullID());
    SetProcesoDrop(drop, m_proceso->GetFullID());
    auto* vista = Muestra<ZCPVControl>(EMITipoMapObjeto(tipo), objeto.constData(), tabla.constData(), "ID");
    QVERIFY(vista);

    const auto arrastra = [&](const ZCMapObjeto* deTabla, Ficha suelta) {
        QMimeData datos;
        QByteArray bytes;
        QDataStream salida(&bytes, QIODevice::WriteOnly);
        salida.setVersion(QDataStream::Qt_5_4);
        deTabla->GetFullID().SaveBinary(salida);
        ZCTabladir una;
        una.Add(suelta.GetRegistro().GetDir());
        una.SaveBinary(salida);
        datos.setData("pvc/items", bytes);
        const QWidget* dentro = vista->GetWidgetMain();
        const QPoint punto = dentro->mapTo(m_ventana.get(), dentro->rect().center());
        QWindow* ventana = m_ventana->windowHandle();
        QDragEnterEvent entra(punto, Qt::CopyAction, &datos, Qt::LeftButton, {});
        QApplication::sendEvent(ventana, &entra);
        QDragMoveEvent pasa(punto, Qt::CopyAction, &datos, Qt::LeftButton, {});
        pasa.setDropAction(entra.dropAction());
        pasa.setAccepted(entra.isAccepted());
        QApplication::sendEvent(ventana, &pasa);
        if (!pasa.isAccepted()) {
            QDragLeaveEvent sale;
            QApplication::sendEvent(ventana, &sale);
            return false;
        }
        QDropEvent cae(punto, Qt::CopyAction, &datos, Qt::LeftButton, {});
        QApplication::sendEvent(ventana, &cae);
        return cae.isAccepted();
    };
    m_mensajes.clear();
    const Ficha cliente = m_otro->Lee("CLIENTES", "ID").first();
    QVERIFY(arrastra(clientes, cliente));
    QCOMPARE(m_mensajes, QStringList(cliente.Texto("NAME")));
    // Of a table that the view does not name it takes none.
    QVERIFY(!arrastra(Busca(m_caja, moTabla, "FACTURAS"), m_otro->Lee("FACTURAS", "ID").first()));
    QCOMPARE(m_mensajes.size(), 1);
}

QTEST_MAIN(tst_arrastre)
#include "tst_arrastre.moc"
