/*
 * Tests a list whose rows are drawn by a QML page. The page and the C++ view each keep a current
 * row and must stay in step whichever of them makes the change. The page texts are strings here;
 * they are written to the folder that GetPathDirQML gives, and list objects that name those files
 * are added to the box ribera.zca. QtTest calls init before each test, which opens a view and
 * finds the ListView in it, and cleanup afterwards demands that no message has come. The other
 * session, m_otro, reads and changes the same tables to tell what the view should show.
 */
#include "clientgui/forms/qml/ZQmlListModel.h"
#include "clientgui/lists/ZCPVControlListaQML.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/PVCListaQML.h"
#include "core/values/NombrePath.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"
#include "tests/core/values/Semillas.h"

#include <QContextMenuEvent>
#include <QDir>
#include <QQmlContext>
#include <QQuickItem>
#include <QQuickWidget>
#include <QRandomGenerator>

// The tests find the list by its objectName, theListView, and the page expects theListModel,
// theRoot and deLaActual in its context. Rows are 28 pixels high, starting at the top of the
// window, so the middle of row n is at n * 28 + 14; the mouse positions in the tests rely on that.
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
        delegate: Text {
            width: lista.width; height: 28; leftPadding: 8; text: display
            MouseArea { anchors.fill: parent; onDoubleClicked: lista.itemActivated(index) }
        }
    }
    Text { objectName: "cuantas"; anchors.bottom: parent.bottom; text: "Facturas: " + deLaActual.Count() }
}
)qml";

/// Each takes one from the stock: `guarda` at once, else it has second thoughts before or after writing it.
static const char* const paginaAlmacen = R"qml(import QtQuick 2.15
Item {
    width: 100; height: 50
    property bool tomado: false
    function muestra() { return theListModel.GetRegisterAt(0, false).fieldToInt("EXISTENCIAS") }
    function toma() {
        var uno = theListModel.GetRegisterAt(0, true);
        if (uno.errorNumber())
            return false;
        uno.setField("EXISTENCIAS", uno.fieldToInt("EXISTENCIAS") - 1);
        return true;
    }
    function guarda() {
        theRoot.beginTrans("Guarda");
        tomado = toma() && theListModel.GetRegisterAt(0, true).modifyRegister() && theRoot.commitTrans();
        theRoot.rollbackTrans();
    }
    function guardaSinBloquear() {
        var uno = theListModel.GetRegisterAt(0, false);
        uno.setField("EXISTENCIAS", uno.fieldToInt("EXISTENCIAS") - 1);
        theRoot.beginTrans("Guarda");
        uno = theListModel.GetRegisterAt(0, false);
        tomado = uno.modifyRegister() && theRoot.commitTrans();
        theRoot.rollbackTrans();
    }
    function deja() {
        tomado = false;
        theRoot.beginTrans("Deja");
        toma();
        theRoot.rollbackTrans();
    }
    function dejaLoEscrito() {
        tomado = false;
        theRoot.beginTrans("Deja");
        toma() && theListModel.GetRegisterAt(0, true).modifyRegister();
        toma();
        theRoot.rollbackTrans();
    }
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
    // Any text gathered by onMensaje makes the test fail, unless the test has cleared the list
    // itself.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void paginaYVistaEstanEnLaMismaFicha();
    void losModelosAuxiliaresSonDeLaFicha();
    void loQueCambiaLaListaLoVeLaPagina();
    void loQueHaceLaPaginaLoSabeLaVista();
    void laFilaActivadaPuedeIrse();
    void dosTomanDelMismoAlmacen();

    // QtTest runs only the private slots that take no parameters, so this one is not taken for a
    // test.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Filled once, and raised by the test that adds an invoice, because later tests compare with
    // it too.
    QHash<QString, int> m_facturas; ///< by customer
    QPointer<ZCPVControlListaQML> m_vista;
    // The ListView inside the page of m_vista, found anew by init. It belongs to the page and goes
    // away with it.
    QPointer<QObject> m_lista;
};

// The order matters: the invoices are counted before any test adds one, and the page and its list
// object must exist before init opens the view by the name EN_QML.
void tst_lista_qml::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Counted through the other session, so that the expected numbers do not come from the view
    // under test.
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
        ++m_facturas[factura.Texto("CLIENTE")];
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    QString carpeta;
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), carpeta));
    QVERIFY(QDir().mkpath(carpeta));
    // Closed by its destructor when this function ends, so the whole text is on disk before the
    // first view loads it.
    QFile fichero(carpeta + "clientes.qml");
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write(pagina);

    ZCMapObjeto* lista = Nuevo(caja, moPVCListaQML, "EN_QML", "Clientes", Busca(caja, moTabla, "CLIENTES"));
    SetPathFileScriptPVCListaQML(lista, "clientes.qml");
    SetResizeModeListaQML(lista, rqExpandir);
    SetFormulaContenidoPVCListaQML(lista, Formula("#NAME"));
    // Two models run the same process, VER_FACTURAS_DEL_CLIENTE, but differ in when they follow
    // the list: deLaActual is one model that changes with the selected row, while suyas has a
    // model for each row, asked for by position.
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
    // The first move starts in the page and is read from the view, the second starts in the view
    // and is read from the page.
    m_lista->setProperty("currentIndex", 3);
    QCOMPARE(m_vista->currentSelect(), 3);
    m_vista->setCurrentSelect(5);
    QCOMPARE(m_lista->property("currentIndex").toInt(), 5);
    // One notice for the move to 3 and one for the move to 5: the echo from the other side must
    // not count as a change of its own.
    QCOMPARE(avisos.count(), 2);
    QSignalSpy activada(m_vista, &ZCPVControl::activated);
    // Emits the page's own signal, as its MouseArea does on a double click. The view may pass it
    // on later, hence the wait.
    QVERIFY(QMetaObject::invokeMethod(m_lista, "itemActivated", Q_ARG(int, 2)));
    QTRY_COMPARE(activada.count(), 1);
    QCOMPARE(m_vista->currentSelect(), 2);
    // The menu of the right button is for the one under it.
    constexpr QPoint quinta(60, 4 * 28 + 14);
    // The point has y = 4 * 28 + 14 = 126, the middle of the row with index 4, while row 2 is
    // still the marked one.
    QWidget* pagina = m_vista->GetWidgetMain();
    QContextMenuEvent menu(QContextMenuEvent::Mouse, quinta, pagina->mapToGlobal(quinta));
    QCoreApplication::sendEvent(pagina, &menu);
    QCOMPARE(m_vista->currentSelect(), 4);
    QCOMPARE(m_lista->property("currentIndex").toInt(), 4);
    Foto(m_ventana.get(), "lista_qml");
}

void tst_lista_qml::losModelosAuxiliaresSonDeLaFicha()
{
    for (int i = 0; i < 6; ++i) {
        auto* suyas = qobject_cast<ZQmlListModel*>(m_vista->GetAuxModelFromArray("suyas", i));
        QVERIFY(suyas);
        // A customer without invoices is not in the hash, which then gives 0, so the model must be
        // empty.
        QCOMPARE(suyas->Count(), m_facturas.value(Codigo(m_vista, i)));
        QCOMPARE(m_vista->GetAuxModelFromArray("suyas", i), suyas); // filled once
    }
    // Sorted by the page itself, each place has those of the record that stands there now, as they are now.
    Ficha otra = m_otro->Nueva("FACTURAS");
    otra.Pon("CLIENTE", Codigo(m_vista, 0)).Pon("ESTADO", "P");
    m_otro->Agrega(otra);
    m_otro->Confirma();
    // The models were filled before this invoice was written, so the comparison after the sort
    // holds only if they are filled again.
    ++m_facturas[Codigo(m_vista, 0)];
    auto* pagina = qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain());
    auto* lista = qvariant_cast<QObject*>(pagina->rootContext()->contextProperty("theListModel"));
    // Called by name through the meta-object, which is also how a call from QML arrives.
    QVERIFY(QMetaObject::invokeMethod(lista, "Sort", Q_ARG(QString, "#NAME"), Q_ARG(bool, true)));
    for (int i = 0; i < m_vista->listSize(); ++i) {
        auto* suyas = qobject_cast<ZQmlListModel*>(m_vista->GetAuxModelFromArray("suyas", i));
        QVERIFY(suyas);
        QCOMPARE(suyas->Count(), m_facturas.value(Codigo(m_vista, i)));
    }
    // A position just past the last row and a name that no model has both give null.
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
    // Which row is marked after a removal is left to the view; the page only has to agree with it.
    QCOMPARE(m_lista->property("currentIndex").toInt(), m_vista->currentSelect());
    m_vista->invert();
    QCOMPARE(m_lista->property("currentIndex").toInt(), m_vista->currentSelect());
    m_vista->clear();
    QCOMPARE(m_lista->property("count").toInt(), 0);
}

/// Its invoices are those of the customer who is marked, and whoever shows something beside the list hears of him once.
void tst_lista_qml::loQueHaceLaPaginaLoSabeLaVista()
{
    auto* pagina = qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain());
    // Looks the name up on each call, so estan counts the deLaActual that the page has at that
    // moment.
    const auto modelo = [pagina](const char* nombre) {
        return qobject_cast<ZQmlListModel*>(qvariant_cast<QObject*>(pagina->rootContext()->contextProperty(nombre)));
    };
    ZQmlListModel* lista = modelo("theListModel");
    QSignalSpy avisos(m_vista, &ZCPVControl::currentChanged);
    QSignalSpy cambios(m_vista, &ZCPVControl::tabladirChanged);
    // The notices in avisos add up over the whole test, while cambios is cleared between steps:
    // each step must give exactly one tabladirChanged, but a currentChanged only if another record
    // becomes the marked one. With nothing marked, position -1, there must be no invoices.
    const auto estan = [&](int avisosHasta, int posicion) {
        QTest::qWait(50); // the page lays its rows out by itself
        const QString codigo = Codigo(m_vista, m_vista->currentSelect());
        return avisos.size() == avisosHasta && cambios.size() == 1 && m_vista->currentSelect() == posicion &&
               m_lista->property("currentIndex").toInt() == posicion &&
               modelo("deLaActual")->Count() == (posicion < 0 ? 0 : m_facturas.value(codigo));
    };
    m_vista->setCurrentSelect(3);
    QCOMPARE(avisos.size(), 1);
    const QString marcado = Codigo(m_vista, 3);
    QVERIFY(lista->Sort("#NAME", true));
    const int suSitio = m_vista->currentSelect();
    // The steps below need this place: not 3, so the sort did move the record; above 0, so there
    // is a row before it to remove; and not the last, so another record can take its place.
    QVERIFY(suSitio > 0 && suSitio != 3 && suSitio < m_vista->listSize() - 1);
    QCOMPARE(Codigo(m_vista, suSitio), marcado);
    QVERIFY(estan(1, suSitio));
    cambios.clear();
    lista->RemoveAtIndex(0); // above the marked one, which stays marked
    QVERIFY(estan(1, suSitio - 1));
    cambios.clear();
    // Removes the marked record itself. If it had stood at 10 after the sort, it is now at 9; the
    // next one moves up to 9 and is marked, so the position stays and a second notice comes.
    lista->RemoveAtIndex(suSitio - 1);
    QVERIFY(estan(2, suSitio - 1));
    cambios.clear();
    lista->Clear();
    QVERIFY(estan(3, -1));
}

/// What a double click opens runs events, and the list may be read anew meanwhile.
void tst_lista_qml::laFilaActivadaPuedeIrse()
{
    int abiertas = 0;
    connect(m_vista, &ZCPVControl::activated, this, [&](const QModelIndex& indice) {
        // Read before the reset, since an index is valid only until its model is reset.
        QCOMPARE(indice.row(), 2);
        m_vista->ResetModel();
        QTest::qWait(50);
        ++abiertas;
    });
    constexpr QPoint tercera(60, 2 * 28 + 14);
    QTest::mouseDClick(m_vista->GetWidgetMain(), Qt::LeftButton, {}, tercera);
    QTRY_COMPARE(abiertas, 1);
}

/// The other one holds the record, has taken some since it was read, or neither.
void tst_lista_qml::dosTomanDelMismoAlmacen()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    QString carpeta;
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), carpeta));
    QFile fichero(carpeta + "almacen.qml");
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write(paginaAlmacen);
    // Closed here, unlike the page in initTestCase, because the view loads it in this same
    // function.
    fichero.close();
    ZCMapObjeto* objeto = Nuevo(caja, moPVCListaQML, "ALMACEN_QML", "Almacén", Busca(caja, moTabla, "ARTICULOS"));
    SetPathFileScriptPVCListaQML(objeto, "almacen.qml");
    m_vista = Muestra<ZCPVControlListaQML>(moPVCListaQML, "ALMACEN_QML", "ARTICULOS", "ID");
    QVERIFY(m_vista);
    QObject* raiz = qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain())->rootObject();
    QVERIFY(raiz);
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").first();
    m_otro->Bloquea(articulo);
    m_otro->Modifica(articulo.Pon("EXISTENCIAS", 5000));
    m_otro->Confirma();
    // Takes one for the other session. The record must be locked by then, and the loop calls
    // Bloquea before either use.
    const auto toma = [&] {
        m_otro->Modifica(articulo.Pon("EXISTENCIAS", articulo.Numero("EXISTENCIAS") - ZCDecimal(1)));
        m_otro->Confirma();
    };
    // Saving is listed twice, so it comes up in two rounds of five. The last two give up what they
    // took and must leave the stock as it was.
    static const char* const hace[] = {"guarda", "guarda", "guardaSinBloquear", "deja", "dejaLoEscrito"};
    // The fixed seed gives the same rounds on every run.
    QRandomGenerator azar(63);
    int tomados = 0, suyos = 0, rehusados = 0;
    const int vueltas = EsPruebaLarga() ? 400 : 40;
    for (int i = 0; i < vueltas; ++i) {
        // In about one round of eight the other session still holds the record while the page
        // tries, and takes its own one afterwards. In a third of the remaining rounds it takes one
        // and confirms before the page tries, so the page may hold an old number.
        const bool ocupada = azar.bounded(8) == 0; // for which the server waits
        const bool otro = ocupada || azar.bounded(3) == 0;
        if (otro)
            m_otro->Bloquea(articulo);
        if (otro && !ocupada)
            toma();
        const char* que = hace[azar.bounded(5)];
        QVERIFY(QMetaObject::invokeMethod(raiz, que));
        const bool tomado = raiz->property("tomado").toBool();
        QVERIFY(!ocupada || !tomado);
        tomados += tomado;
        // Only the saving functions can be refused; those that begin with "deja" leave tomado
        // false on purpose.
        rehusados += !tomado && !QByteArray(que).startsWith("deja");
        if (ocupada)
            toma();
        suyos += otro;
        // Read anew in each round, so that the next lock and write of the other session start from
        // the stored number.
        articulo = m_otro->Lee("ARTICULOS", "ID").first();
        // After 3 taken by the page and 2 by the other session the stock must be 4995. If one had
        // written over the other's number, or a rollback had left something behind, the sum would
        // not fit.
        QVERIFY2(articulo.Numero("EXISTENCIAS") == ZCDecimal(5000 - tomados - suyos),
                 qPrintable(QString("%1 %2: %3").arg(i).arg(que, articulo.Texto("EXISTENCIAS"))));
    }
    // Makes sure that the rounds met all the cases: of 40, more than 10 taken on each side and at
    // least 2 refused.
    QVERIFY(tomados > vueltas / 4 && suyos > vueltas / 4 && rehusados > 1);
    // The refusals may have left messages, which cleanup would otherwise count as failures.
    m_mensajes.clear();
}

QTEST_MAIN(tst_lista_qml)
#include "tst_lista_qml.moc"
