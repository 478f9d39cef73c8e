#include "clientgui/forms/qml/ZQmlListModel.h"
#include "clientgui/lists/ZCPVControlListaQML.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/PVCListaQML.h"
#include "core/values/NombrePath.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QDir>
#include <QQmlContext>
#include <QQuickItem>
#include <QQuickWidget>

static const char* const pagina = R"qml(import QtQuick 2.15
Rectangle {
    width: 400; height: 300
    ListView {
        id: lista
        objectName: "theListView"
        signal selectionChanged(int n)
        signal itemActivated(int n)
        property var facturas
        anchors.fill: parent
        model: theListModel
        highlight: Rectangle { color: "#bcd8ee" }
        highlightMoveDuration: 0
        onCurrentIndexChanged: selectionChanged(currentIndex)
        function deEsta(n) { return theRoot.GetAuxModelFromArray("suyas", n).Count() }
        delegate: Text { width: lista.width; height: 28; leftPadding: 8; text: display }
    }
    Text { objectName: "cuantas"; anchors.bottom: parent.bottom; text: "Facturas: " + deLaActual.Count() }
}
)qml";

/// A list whose page is written in QML, with a real server.
class tst_lista_qml : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void paginaYVistaEstanEnLaMismaFicha();
    void losModelosAuxiliaresSonDeLaFicha();
    void loQueCambiaLaListaLoVeLaPagina();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    QHash<QString, int> m_facturas; ///< by customer
    QPointer<ZCPVControlListaQML> m_vista;
    QPointer<QObject> m_lista;
};

void tst_lista_qml::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
        ++m_facturas[factura.Texto("CLIENTE")];
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    QString carpeta;
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), carpeta));
    QVERIFY(QDir().mkpath(carpeta));
    QFile fichero(carpeta + "clientes.qml");
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write(pagina);

    ZCMapObjeto* lista = Nuevo(caja, moPVCListaQML, "EN_QML", "Clientes", Busca(caja, moTabla, "CLIENTES"));
    SetPathFileScriptPVCListaQML(lista, "clientes.qml");
    SetResizeModeListaQML(lista, rqExpandir);
    SetFormulaContenidoPVCListaQML(lista, Formula("#NAME"));
    for (const bool porFicha : {false, true}) {
        ZCMapObjeto* modelo = Nuevo(lista, moAuxModel, porFicha ? "SUYAS" : "ACTUAL", "Facturas");
        SetModelNameAuxModel(modelo, porFicha ? "suyas" : "deLaActual");
        SetModoSincroAuxModel(modelo, porFicha ? sincPorItem : sincAlCambiarSeleccionado);
        SetIdProcesoAuxModel(modelo, Ref(caja, moProceso, "VER_FACTURAS_DEL_CLIENTE"));
    }
}

void tst_lista_qml::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlListaQML>(moPVCListaQML, "EN_QML", "CLIENTES", "ID");
    QVERIFY(m_vista);
    const auto* widget = qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain());
    QVERIFY(widget && widget->rootObject());
    m_lista = widget->rootObject()->findChild<QObject*>("theListView");
    QVERIFY(m_lista);
}

void tst_lista_qml::paginaYVistaEstanEnLaMismaFicha()
{
    QCOMPARE(m_vista->currentSelect(), 0);
    QCOMPARE(m_lista->property("currentIndex").toInt(), 0);
    QSignalSpy avisos(m_vista, &ZCPVControl::currentChanged);
    m_lista->setProperty("currentIndex", 3);
    QCOMPARE(m_vista->currentSelect(), 3);
    m_vista->setCurrentSelect(5);
    QCOMPARE(m_lista->property("currentIndex").toInt(), 5);
    QCOMPARE(avisos.count(), 2);
    QSignalSpy activada(m_vista, &ZCPVControl::activated);
    QVERIFY(QMetaObject::invokeMethod(m_lista, "itemActivated", Q_ARG(int, 2)));
    QCOMPARE(activada.count(), 1);
    QCOMPARE(m_vista->currentSelect(), 2);
    Foto(m_ventana.get(), "lista_qml");
}

void tst_lista_qml::losModelosAuxiliaresSonDeLaFicha()
{
    for (int i = 0; i < 6; ++i) {
        auto* suyas = qobject_cast<ZQmlListModel*>(m_vista->GetAuxModelFromArray("suyas", i));
        QVERIFY(suyas);
        QCOMPARE(suyas->Count(), m_facturas.value(Codigo(m_vista, i)));
        QCOMPARE(m_vista->GetAuxModelFromArray("suyas", i), suyas); // filled once
    }
    // Sorted by the page itself, each place has those of the record that stands there now, as they are now.
    Ficha otra = m_otro->Nueva("FACTURAS");
    otra.Pon("CLIENTE", Codigo(m_vista, 0)).Pon("ESTADO", "P");
    m_otro->Agrega(otra);
    m_otro->Confirma();
    ++m_facturas[Codigo(m_vista, 0)];
    auto* pagina = qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain());
    auto* lista = qvariant_cast<QObject*>(pagina->rootContext()->contextProperty("theListModel"));
    QVERIFY(QMetaObject::invokeMethod(lista, "Sort", Q_ARG(QString, "#NAME"), Q_ARG(bool, true)));
    for (int i = 0; i < m_vista->listSize(); ++i) {
        auto* suyas = qobject_cast<ZQmlListModel*>(m_vista->GetAuxModelFromArray("suyas", i));
        QVERIFY(suyas);
        QCOMPARE(suyas->Count(), m_facturas.value(Codigo(m_vista, i)));
    }
    QVERIFY(!m_vista->GetAuxModelFromArray("suyas", m_vista->listSize()));
    QVERIFY(!m_vista->GetAuxModelFromArray("otras", 0));
}

void tst_lista_qml::loQueCambiaLaListaLoVeLaPagina()
{
    const int clientes = m_vista->listSize();
    QCOMPARE(m_lista->property("count").toInt(), clientes);
    m_vista->setCurrentSelect(4);
    m_vista->onQuitar();
    QCOMPARE(m_lista->property("count").toInt(), clientes - 1);
    QCOMPARE(m_lista->property("currentIndex").toInt(), m_vista->currentSelect());
    m_vista->invert();
    QCOMPARE(m_lista->property("currentIndex").toInt(), m_vista->currentSelect());
    m_vista->clear();
    QCOMPARE(m_lista->property("count").toInt(), 0);
}

QTEST_MAIN(tst_lista_qml)
#include "tst_lista_qml.moc"
