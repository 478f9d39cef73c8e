/*
 * Opens forms whose page is QML against a running server and checks them from both ends: inside,
 * through the page's properties and functions, and outside, through a second session, m_otro, that
 * reads, changes or locks the same records. A test writes its page to disk with Formulario and
 * opens it with AbreQml, which leaves m_vista and m_raiz pointing at the latest dialog for Pieza
 * and Llama to use. What the client tells people gathers in m_mensajes, and its questions in
 * m_preguntas. The tests share one server, so a record changed or locked by one of them stays so
 * for those that follow unless it is put back.
 */
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"
#include "clientgui/forms/qml/ZCQmlView.h"
#include "clientgui/forms/qml/ZCQmlViewQuickWidget.h"
#include "clientgui/forms/qml/ZCZintraImageProvider.h"
#include "clientgui/forms/qml/ZQmlListModel.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/UserRole.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/script/ZRegister.h"
#include "core/values/NombrePath.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/OtroDia.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QDir>
#include <QQmlContext>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickWidget>

/// Forms whose page is written in QML, with a real server. Pages and objects are made here.
class tst_formulario_qml : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Qt Test runs this before each test and each data row, so the messages a row counts are its
    // own.
    void init() { m_mensajes.clear(); }

    void laPaginaLeeYGuardaLaFicha();
    void susListasSeLlenanConProcesos();
    void laMarcadaSigueMarcada();
    void loQueFallaNoSaleDeLaPagina();
    void unaPaginaMalaSeDiceUnaVez_data();
    void unaPaginaMalaSeDiceUnaVez();
    void quienLaAbreTrabajaSolo();
    void loQuePierdeElServidorSeGuarda();
    void laNuevaSigueALoElegido();
    void loQueNoCabeNoSeGuarda_data();
    void loQueNoCabeNoSeGuarda();
    void lasImagenesVanPorSuNombre();
    void nadaSePierdeSinPreguntar_data();
    void nadaSePierdeSinPreguntar();
    void seLeePorQueNo_data();
    void seLeePorQueNo();
    void quienInsisteTrasUnChoqueGuarda();
    void loPerdidoNoSeDaPorGuardado();
    void laNuevaSinEmpezarEsDeHoy();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// A form on customers with that page.
    ZCMapObjeto* Formulario(const char* id, const QByteArray& pagina);
    /// The invoices of its customer, as `facturas`.
    ZCMapObjeto* PonFacturas(ZCMapObjeto* formulario) const
    {
        // The form owns the model, and the page sees it as a context property under the model's
        // name. A second call on the same form makes a second model with the same name, so the
        // caller must rename it, as laMarcadaSigueMarcada does.
        ZCMapObjeto* modelo = formulario->NewObjeto(moAuxModel);
        SetModelNameAuxModel(modelo, "facturas");
        SetModoSincroAuxModel(modelo, sincAlInicio);
        SetIdProcesoAuxModel(modelo, Busca(m_caja, moProceso, "VER_FACTURAS_DEL_CLIENTE")->GetFullID());
        return modelo;
    }
    // With n at zero no record is read and the form opens on a new one. Null comes back when the
    // dialog refuses to start, for instance because the record is locked, or when its view is not
    // a QML one.
    std::unique_ptr<ZCFormularioDlg> AbreQml(const ZCMapObjeto* formulario, zdir n);
    QObject* Pieza(const char* nombre) const;
    // What the page's function returns is dropped, so pages leave their results in properties of
    // the root. The check fails when there is no such function, but it returns from here alone and
    // the test goes on.
    void Llama(const char* funcion) { QVERIFY(QMetaObject::invokeMethod(m_raiz, funcion)); }

    ZCMapCaja* m_caja = nullptr;
    QString m_carpeta;
    // Both pointers turn null when their dialog is destroyed, and the next AbreQml sets them
    // again. With two dialogs open they follow the one opened last.
    QPointer<ZCPVControlFormularioQML> m_vista;
    QPointer<QQuickItem> m_raiz;
};

void tst_formulario_qml::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // Names are joined to m_carpeta with nothing between, so it has to end in a separator.
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), m_carpeta));
    QVERIFY(QDir().mkpath(m_carpeta + "ribera.zca"));
}

ZCMapObjeto* tst_formulario_qml::Formulario(const char* id, const QByteArray& pagina)
{
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormularioQML, id, id, Busca(m_caja, moTabla, "CLIENTES"));
    const QString fichero = QString(id) + ".qml";
    SetPathFileScriptFormularioQML(formulario, "(CurrentProject)/" + fichero); // as it is chosen
    SetResizeModeFormularioQML(formulario, rqExpandir);
    // This has to be the place that the path above leads to: for FICHA,
    // "(CurrentProject)/FICHA.qml" is the file FICHA.qml in the folder named after the box. The
    // file is closed on return, so its text is on disk before a dialog loads it.
    QFile escrito(m_carpeta + "ribera.zca/" + fichero);
    if (escrito.open(QIODevice::WriteOnly))
        escrito.write(pagina);
    return formulario;
}

std::unique_ptr<ZCFormularioDlg> tst_formulario_qml::AbreQml(const ZCMapObjeto* formulario, zdir n)
{
    std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    if (n)
        ficha->Leer(n);
    auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
    procesador->InitObjetoMain(formulario);
    auto dialogo = std::make_unique<ZCFormularioDlg>(nullptr);
    const bool bien = dialogo->InitProcesador(procesador);
    m_vista = qobject_cast<ZCPVControlFormularioQML*>(dialogo->GetPVC());
    if (!bien || !m_vista)
        return nullptr;
    dialogo->show();
    // A page that did not load has no root object, and the dialog is returned all the same;
    // unaPaginaMalaSeDiceUnaVez counts on that. Tests that need the page check m_raiz as well as
    // the dialog.
    auto* pagina = qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain());
    m_raiz = pagina->rootObject();
    return dialogo;
}

// Walks the visual tree level by level: items are taken from the front and their children put at
// the back, so of two with the same name the one nearer the root is found. The root itself is not
// looked at, and the result is null when nothing has the name.
QObject* tst_formulario_qml::Pieza(const char* nombre) const
{
    // What lists make of their records are children of the picture alone.
    QList<QQuickItem*> piezas = m_raiz ? m_raiz->childItems() : QList<QQuickItem*>();
    while (!piezas.isEmpty()) {
        QQuickItem* pieza = piezas.takeFirst();
        if (pieza->objectName() == nombre)
            return pieza;
        piezas += pieza->childItems();
    }
    return nullptr;
}

void tst_formulario_qml::laPaginaLeeYGuardaLaFicha()
{
    // Written for the first version of Qt Quick, and so is the piece beside it.
    QFile otra(m_carpeta + "ribera.zca/Rotulo.qml");
    QVERIFY(otra.open(QIODevice::WriteOnly));
    otra.write("import QtQuick 1.1\nText { objectName: \"rotulo\"; font.pixelSize: 20 }");
    // Closed here so that the text is written out before the page that uses it as the type Rotulo
    // is loaded.
    otra.close();
    const ZCMapObjeto* formulario = Formulario("FICHA", R"(import QtQuick 1.1
Rectangle {
    width: 400; height: 200; color: "white"
    property int tipo: theRoot.viewType()
    property string deMaestro: theRegisterIn.readMaster("FORMA_PAGO") ? "si" : "no"
    Rotulo { anchors.centerIn: parent; text: theRegisterIn.fieldToString("NAME") }
    function guarda() {
        theRegisterIn.setField("POBLACION", "Logroño");
        if (theRoot.dataView().beginTrans("Desde la página") && theRegisterIn.modifyRegister()
            && theRoot.dataView().commitTrans())
            theRoot.dataView().closeForm();
    }
})");
    // Customer "2" is expected at record number 2, as the checks read it by ID. Other tests ask
    // GetDir() for the number instead.
    const auto dialogo = AbreQml(formulario, 2);
    QVERIFY(dialogo);
    QVERIFY2(m_raiz, qPrintable(m_mensajes.join('\n')));
    QCOMPARE(m_raiz->property("tipo").toInt(), int(ZCPVControl::DataViewQmlForm));
    QCOMPARE(Pieza("rotulo")->property("text").toString(), m_otro->LeeUna("CLIENTES", "ID", "2").Texto("NAME"));
    Foto(dialogo.get(), "qml");
    Llama("guarda");
    // The result is waited for, since the dialog may close after the page's function has returned.
    QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "2").Texto("POBLACION"), QString("Logroño"));
    QVERIFY(!m_vista->existTrans());
    QCOMPARE(m_mensajes, QStringList());
}

void tst_formulario_qml::susListasSeLlenanConProcesos()
{
    ZCMapObjeto* formulario = Formulario("LISTAS", R"(import QtQuick 2.15
ListView {
    width: 300; height: 200; model: facturas
    property var registro: facturas.GetRegisterAt(0, false)
    property int fuera: facturas.GetRegisterAt(-1, false).errorNumber()
    function numera() {
        var factura = facturas.GetRegisterAt(0, false);
        factura.setField("NUMERO", "2026-0000000000000000001");
        return factura.modifyRegister();
    }
    delegate: Text { objectName: "fila" + index; text: (numero || "") + "|" + (display || "") }
})");
    ZCMapObjeto* modelo = PonFacturas(formulario);
    // This formula fills `display`, and the role below fills `numero`. A row of the page therefore
    // reads as the invoice's ID, a bar and the customer's name, while one without values would be
    // a lone bar. The two checks on "fila0" look at one side each.
    SetFormulaContenidoAuxModel(modelo, Formula("#CLIENTE.NAME"));
    ZCMapObjeto* rol = modelo->NewObjeto(moUserRole);
    SetRoleNameUserRole(rol, "numero");
    SetFormulaUserRole(rol, Formula("#ID"));

    const auto dialogo = AbreQml(formulario, 1);
    QVERIFY(dialogo && m_raiz);
    auto* lista = m_vista->findChild<ZQmlListModel*>();
    QVERIFY(lista);
    QVERIFY(lista->Count() > 0);
    const QString nombre = m_otro->LeeUna("CLIENTES", "ID", "1").Texto("NAME");
    // The row is looked for anew on each try, because the delegate may not exist yet or may still
    // lack its texts.
    QTRY_VERIFY(Pieza("fila0") && Pieza("fila0")->property("text").toString().endsWith('|' + nombre));
    QVERIFY(!Pieza("fila0")->property("text").toString().startsWith('|'));
    // A row out of range gives the page a record that carries an error number, so the binding can
    // read it without breaking off.
    QCOMPARE(m_raiz->property("fuera").toInt(), int(ZRegister::ErrorIndexOutOfRange));

    // What pages do with a list.
    const int cuantas = lista->Count();
    QSignalSpy reinicios(lista, &QAbstractItemModel::modelReset);
    // A sort that is refused has to leave the rows as they are, which the absence of a model reset
    // shows.
    QVERIFY(!lista->Sort("", false));
    QCOMPARE(reinicios.size(), 0);
    const int primera = lista->GetItem(0);
    // A record that is in the list already is not added twice: the answer is -1 instead of a row.
    QCOMPARE(lista->AddItem(primera), -1);
    // Rows go from 0 to cuantas - 1, so this is one past the last and leaves nothing selected. The
    // process below is refused for that very reason, and the refusal is told once.
    lista->SetIndexSelect(cuantas);
    QCOMPARE(lista->GetIndexSelect(), -1);
    m_mensajes.clear();
    QVERIFY(!lista->runProcess(Busca(m_caja, moProceso, "REPETIR_FACTURA"), QString()));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().startsWith("No hay ficha seleccionada.\nProceso "), qPrintable(m_mensajes.first()));
    // What people write there is looked at as in the form's own record.
    m_mensajes.clear();
    Llama("numera");
    QVERIFY2(m_mensajes.join('|').startsWith("\"2026-0000000000000000001\""), qPrintable(m_mensajes.join('|')));
    lista->RemoveAtIndex(0);
    QCOMPARE(lista->Count(), cuantas - 1);
    // Once taken out, the same record can be added again, and it goes to the end. With 5 rows,
    // taking out the first leaves 4, and the record comes back as row 4.
    QCOMPARE(lista->AddItem(primera), cuantas - 1);
    m_vista->SetDir(0);
    QVERIFY(!m_vista->GetDir());
}

/// A colleague has added an invoice above it, and the list is filled anew by the page or after a handler.
void tst_formulario_qml::laMarcadaSigueMarcada()
{
    ZCMapObjeto* formulario = Formulario("MARCADA", R"(import QtQuick 2.15
ListView {
    width: 300; height: 60; model: facturas
    property int cuantas: aMano.Count()
    delegate: Text { height: 40; text: display || "" }
})");
    PonFacturas(formulario);
    ZCMapObjeto* aMano = PonFacturas(formulario);
    // PonFacturas has named this one "facturas" too; the page needs a name for each.
    SetModelNameAuxModel(aMano, "aMano");
    SetModoSincroAuxModel(aMano, sincManual);
    // Months are given in descending order, 9, then 8, then 7, so each new invoice is dated before
    // the last one and comes in above it.
    const auto factura = [this](int mes) {
        Ficha nueva = m_otro->Nueva("FACTURAS").Pon("CLIENTE", "9").Pon("ESTADO", "P");
        m_otro->Agrega(nueva.Pon("FECHA", QDate(2001, mes, 1)));
        m_otro->Confirma();
    };
    factura(9);
    const auto dialogo = AbreQml(formulario, m_otro->LeeUna("CLIENTES", "ID", "9").GetRegistro().GetDir());
    QVERIFY(dialogo && m_raiz);
    // The form has two models of the same class, so they are told apart by their name in the
    // page's context and not with findChild.
    const auto modelo = [this](const char* nombre) {
        return qobject_cast<ZQmlListModel*>(qvariant_cast<QObject*>(
            qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain())->rootContext()->contextProperty(nombre)));
    };
    m_vista->LoadAuxModel("aMano");
    const int cargadas = modelo("aMano")->Count();
    const int marcada = modelo("facturas")->GetItem(0);
    QVERIFY(cargadas && marcada);
    m_raiz->setProperty("currentIndex", 0);
    modelo("facturas")->SetIndexSelect(0);
    // The marked invoice starts at row 0. The one of August pushes it to row 1 and the one of July
    // to row 2, so its row equals i. The first round refills this list alone, the second resets
    // the whole view; both the page's current index and the model's selection must follow the
    // record, not the row number.
    for (int i = 1; i <= 2; ++i) {
        factura(9 - i);
        i == 1 ? m_vista->LoadAuxModel("facturas") : m_vista->ResetModel();
        QCOMPARE(modelo("facturas")->GetItem(i), marcada);
        QCOMPARE(m_raiz->property("currentIndex").toInt(), i);
        QCOMPARE(modelo("facturas")->GetIndexSelect(), i);
    }
    // Two invoices have been added since this list was loaded, and its count is unchanged: a model
    // filled by hand is left alone by the refilling of the other and by the reset.
    QCOMPARE(modelo("aMano")->Count(), cargadas);
    // The binding was first worked out when the page opened, before LoadAuxModel, so it must have
    // been worked out again to hold this number.
    QCOMPARE(m_raiz->property("cuantas").toInt(), cargadas);
}

void tst_formulario_qml::loQueFallaNoSaleDeLaPagina()
{
    const ZCMapObjeto* formulario = Formulario("FALLA", R"(import QtQuick 2.15
Item {
    width: 100; height: 100
    property bool leido: true
    property bool sigue: false
    function lee() {
        leido = theRegisterIn.readMaster("FORMA_PAGO").exist();
        theRegisterIn.setField("NAME", "Otro");
        leido = theRegisterIn.addRegister();
        sigue = true;
    }
})");
    const auto dialogo = AbreQml(formulario, 3);
    QVERIFY(dialogo && m_raiz);
    // Its records and objects are not the page's to delete.
    Llama("lee");
    // The engine disposes of the objects it owns with a deferred delete, so the posted events must
    // be run as well. Had it taken the form's record for its own, the second call would use a
    // deleted object.
    qobject_cast<QQuickWidget*>(m_vista->GetWidgetMain())->engine()->collectGarbage();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    Llama("lee");
    // `sigue` is set on the last line of the function, after the failed addRegister. It proves
    // that the failure came back as a false value and did not cut the page's code short.
    QVERIFY(m_raiz->property("sigue").toBool());
    QVERIFY(!m_raiz->property("leido").toBool());
}

void tst_formulario_qml::unaPaginaMalaSeDiceUnaVez_data()
{
    QTest::addColumn<QString>("fichero");
    // How many lines of text the message has, not where the error is in the page.
    QTest::addColumn<int>("lineas");
    QTest::newRow("no está") << "pruebas/nadie.qml" << 1;
    QTest::newRow("fuera de la carpeta") << "../../cualquiera.qml" << 1;
    QTest::newRow("mal escrita") << "(CurrentProject)/MALA.qml" << 1;
}

void tst_formulario_qml::unaPaginaMalaSeDiceUnaVez()
{
    QFETCH(QString, fichero);
    QFETCH(int, lineas);
    // Made once for all the rows, which then just change its path. The file with the syntax error
    // stays on disk and is read in the row that names it.
    static ZCMapObjeto* formulario = Formulario("MALA", "import QtQuick 2.15\nItem {\n  width: = 3\n}");
    SetPathFileScriptFormularioQML(formulario, fichero);
    QStringList dicho;
    // The message is modal, so it has to be accepted here or opening the form would wait on it.
    CuandoPregunte([&dicho](QWidget* modal) {
        auto* aviso = qobject_cast<QMessageBox*>(modal);
        dicho << aviso->windowTitle() << aviso->text();
        aviso->accept();
    });
    const auto dialogo = AbreQml(formulario, 1);
    QVERIFY(dialogo);
    // A message leaves two entries, its title and its text; a second message would make four.
    QCOMPARE(dicho.size(), 2);
    QVERIFY2(dicho.first().startsWith("Errores en ") && dicho.first().endsWith(": MALA"), qPrintable(dicho.first()));
    QCOMPARE(dicho.last().count('\n') + 1, lineas);
}

void tst_formulario_qml::quienLaAbreTrabajaSolo()
{
    ZCMapObjeto* formulario = Formulario("SOLO", "import QtQuick 2.15\nItem { width: 50; height: 50 }");
    // With this style the form locks its record when it opens and holds the lock until it closes.
    formulario->SetEstilos(eoBloqueoDuro);
    // Tries the lock from the other session and gives it back at once with Confirma, so a
    // successful try does not disturb what comes next. A busy record arrives as an Aviso.
    const auto seBloquea = [this] {
        try {
            Ficha suya = m_otro->LeeUna("CLIENTES", "ID", "4");
            m_otro->Bloquea(suya);
            m_otro->Confirma();
            return true;
        } catch (const Aviso&) {
            return false;
        }
    };
    const zdir dir = m_otro->LeeUna("CLIENTES", "ID", "4").GetRegistro().GetDir();
    {
        // The block ends the dialog's life, and with it the lock, before the lock is tried again
        // below.
        const auto dialogo = AbreQml(formulario, dir);
        QVERIFY(dialogo);
        QVERIFY(!seBloquea());
    }
    QVERIFY(seBloquea());
    // Now the other way round: the colleague holds the lock, and the form must not open and must
    // tell why, once.
    Ficha suya = m_otro->LeeUna("CLIENTES", "ID", "4");
    m_otro->Bloquea(suya);
    QVERIFY(!AbreQml(formulario, dir));
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains(" de Clientes está ocupada"), qPrintable(m_mensajes.first()));
    // Ends the colleague's transaction, which would otherwise keep this customer locked for the
    // tests that follow.
    m_otro->Confirma();
}

/// The lock's transaction is undone before the page writes in it, and once more before it closes.
void tst_formulario_qml::loQuePierdeElServidorSeGuarda()
{
    ZCMapObjeto* formulario = Formulario("PERDIDA", R"(import QtQuick 2.15
Item {
    width: 50; height: 50
    property bool escrita: false
    function escribe() {
        theRegisterIn.setField("POBLACION", "Calahorra");
        escrita = theRegisterIn.modifyRegister();
    }
    function cierra() { theRoot.dataView().closeForm(); }
})");
    formulario->SetEstilos(eoBloqueoDuro);
    const auto dialogo = AbreQml(formulario, m_otro->LeeUna("CLIENTES", "ID", "5").GetRegistro().GetDir());
    QVERIFY(dialogo && m_raiz);
    // Undoes the view's transaction straight on the server, without the view being told. Zero is
    // the server's answer when it went well.
    const auto deshace = [this] {
        const ZCMainSucursalRun* raiz = m_cliente->GetRaiz();
        return RemotoRunTrnAbort(raiz->GetServidor(), raiz->GetEnganche(), m_vista->GetTransaccionEnCurso());
    };
    QCOMPARE(deshace(), ushort(0));
    Llama("escribe"); // which is told, and tried again
    Llama("escribe");
    QVERIFY2(m_raiz->property("escrita").toBool(), qPrintable(m_mensajes.join('\n')));
    // This also takes back the writing that has just succeeded. For the city to be in the database
    // at the end, closing the form has to store it again.
    QCOMPARE(deshace(), ushort(0));
    Llama("cierra");
    QTRY_COMPARE(dialogo->result(), int(QDialog::Accepted));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "5").Texto("POBLACION"), QString("Calahorra"));
}

/// The way of paying that a new customer has got another code since it was chosen, and then it is gone.
void tst_formulario_qml::laNuevaSigueALoElegido()
{
    const ZCMapObjeto* formulario = Formulario("NUEVA", R"(import QtQuick 2.15
Item {
    width: 50; height: 50
    property string elegida: ""
    property bool guardada: false
    function elige() {
        theRegisterIn.setField("NAME", "De una página");
        theRegisterIn.setField("FORMA_PAGO", "ZZ1");
        elegida = theRegisterIn.readMaster("FORMA_PAGO").fieldToString("NAME");
    }
    function guarda() {
        theRoot.dataView().beginTrans("Desde la página");
        guardada = theRegisterIn.addRegister();
        guardada ? theRoot.dataView().commitTrans() : theRoot.dataView().rollbackTrans();
    }
})");
    Ficha forma = m_otro->Nueva("FORMAS_PAGO").Pon("ID", "ZZ1").Pon("NAME", "A plazos");
    m_otro->Agrega(forma);
    m_otro->Confirma();
    // The client's own view of the data; Refresca brings in what the other session has committed.
    auto* datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    const auto abierta = AbreQml(formulario, 0);
    QVERIFY(abierta && m_raiz);
    Llama("elige");
    QCOMPARE(m_raiz->property("elegida").toString(), QString("A plazos"));
    m_otro->Bloquea(forma);
    // The same record with another code: from ZZ1 to ZZ2. The page has written "ZZ1" in the new
    // customer, yet ZZ2 is what must be stored, since the customer is tied to the record chosen
    // and not to the letters typed.
    m_otro->Modifica(forma.Pon("ID", "ZZ2"));
    m_otro->Confirma();
    datos->Refresca();
    Llama("guarda");
    QVERIFY2(m_raiz->property("guardada").toBool(), qPrintable(m_mensajes.join('\n')));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "NAME", "De una página").Texto("FORMA_PAGO"), QString("ZZ2"));

    // Puts things back for the second half: the customer goes, so that nothing made here still
    // uses the way of paying, and the code is ZZ1 again, which `elige` writes.
    Ficha cliente = m_otro->LeeUna("CLIENTES", "NAME", "De una página");
    m_otro->Bloquea(cliente);
    m_otro->Elimina(cliente);
    m_otro->Confirma();
    m_otro->Bloquea(forma);
    m_otro->Modifica(forma.Pon("ID", "ZZ1"));
    m_otro->Confirma();
    datos->Refresca();
    // The first dialog is still open, but m_raiz is now the root of this one, so the calls below
    // go to it.
    const auto otra = AbreQml(formulario, 0);
    QVERIFY(otra && m_raiz);
    Llama("elige");
    QCOMPARE(m_raiz->property("elegida").toString(), QString("A plazos"));
    m_otro->Bloquea(forma);
    m_otro->Elimina(forma);
    m_otro->Confirma();
    datos->Refresca();
    // Trying again must not get past the refusal: the second try is turned down with the same
    // reason as the first.
    for (int i = 0; i < 2; ++i) {
        m_mensajes.clear();
        Llama("guarda");
        QVERIFY(!m_raiz->property("guardada").toBool());
        QVERIFY2(m_mensajes.join('|').contains("ya no existe"), qPrintable(m_mensajes.join('|')));
    }
}

void tst_formulario_qml::loQueNoCabeNoSeGuarda_data()
{
    // A row has a field, a text that the field cannot take, and one that it can, which is typed
    // over the first after the refusal.
    QTest::addColumn<QString>("campo");
    QTest::addColumn<QString>("escrito");
    QTest::addColumn<QString>("corregido");
    QTest::newRow("too long") << "NAME" << QString(60, 'a') << QString(20, 'a');
    QTest::newRow("no such letter") << "CP"
                                    << "26@01"
                                    << "26001";
    QTest::newRow("no such day") << "ALTA"
                                 << "31/02/2026"
                                 << "01/03/2026";
    QTest::newRow("no number") << "FACTURADO"
                               << "2x"
                               << "25,5";
    // Thirteen digits that do make a number, unlike "2x": what is refused here is its size.
    QTest::newRow("a number without room") << "FACTURADO"
                                           << "8400026000014"
                                           << "84";
}

void tst_formulario_qml::loQueNoCabeNoSeGuarda()
{
    QFETCH(QString, campo);
    QFETCH(QString, escrito);
    QFETCH(QString, corregido);
    static const ZCMapObjeto* formulario = Formulario("CABE", R"(import QtQuick 2.15
Item {
    width: 200; height: 50
    property string campo
    property bool guardada: false
    TextInput { objectName: "linea"; onTextChanged: theRegisterIn.setField(campo, text) }
    function guarda() {
        theRoot.dataView().beginTrans("Desde la página");
        theRegisterIn.setField("POBLACION", "Haro");
        guardada = theRegisterIn.modifyRegister();
        guardada ? theRoot.dataView().commitTrans() : theRoot.dataView().rollbackTrans();
    }
})");
    const auto dialogo = AbreQml(formulario, m_otro->LeeUna("CLIENTES", "ID", "6").GetRegistro().GetDir());
    QVERIFY(dialogo && m_raiz);
    // Set before any text, because the page's handler uses `campo` to know which field the text
    // goes to.
    m_raiz->setProperty("campo", campo);
    // Reads through the other session, so it gives what is stored and not what the form holds.
    const auto guardado = [&] { return m_otro->LeeUna("CLIENTES", "ID", "6").Texto(qPrintable(campo)); };
    const QString antes = guardado();
    // Setting the property fires onTextChanged, as typing would. Nothing is said at this point: a
    // half-typed text may well be wrong, and the refusal waits until the page stores the record.
    Pieza("linea")->setProperty("text", escrito);
    QCOMPARE(m_mensajes, QStringList());
    Llama("guarda");
    QVERIFY(!m_raiz->property("guardada").toBool());
    // Ten letters are enough to know the text by, and leave open how much of the sixty is quoted.
    // Shorter texts, such as "26@01", are looked for whole.
    QVERIFY2(m_mensajes.join('|').startsWith('"' + escrito.left(10)), qPrintable(m_mensajes.join('|')));
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(guardado(), antes);
    // The same open form has to recover: the refused text must leave nothing behind that stops the
    // corrected one.
    Pieza("linea")->setProperty("text", corregido);
    Llama("guarda");
    QVERIFY(m_raiz->property("guardada").toBool());
    QVERIFY(guardado() != antes);
}

void tst_formulario_qml::lasImagenesVanPorSuNombre()
{
    const auto pide = [](const QString& id) {
        QImage imagen;
        ZCZintraImageProvider().requestImage(imagen, id, nullptr, {16, 16});
        return imagen;
    };
    const QString alias = GetEstibador()->GetCaja("ribera.zcd")->GetAlias();
    // A picture's name has three parts: a letter, the box, by its alias or its file name, and the
    // picture itself. A small letter, a part too few or a part too many gives a null image.
    QVERIFY(!pide("D/" + alias + "/LOGO").isNull());
    QVERIFY(!pide("D/ribera.zcd/LOGO").isNull());
    QVERIFY(pide("d/ribera.zcd/LOGO").isNull());
    QVERIFY(pide("D/LOGO").isNull());
    QVERIFY(pide("C/ribera.zca/CLIENTES/1").isNull());
}

/// Somebody types or has the page write, and then goes.
void tst_formulario_qml::nadaSePierdeSinPreguntar_data()
{
    QTest::addColumn<QString>("hace");
    QTest::addColumn<bool>("pregunta");
    QTest::addColumn<bool>("guardado");
    // The page fills in a field by itself as it loads. That is not somebody's work, so leaving at
    // once asks nothing.
    QTest::newRow("nothing") << "" << false << false;
    QTest::newRow("typed") << "teclea" << true << false;
    QTest::newRow("typed what has no room") << "tecleaDeMas" << true << false;
    QTest::newRow("written") << "escribe" << true << false;
    QTest::newRow("written in a list") << "escribeEnLista" << true << false;
    QTest::newRow("written in a run of its own") << "escribeElRun" << true << false;
    // Stored, but left with Escape, so the dialog ends as rejected although the city has changed.
    QTest::newRow("stored") << "guarda" << false << true;
    // The commit comes after closeForm in the same function. Closing has to wait for the function
    // to end, and by then there is nothing left to ask about.
    QTest::newRow("stored after closing") << "cierraYGuarda" << false << true;
    QTest::newRow("closed by the page, and not stored") << "cierra" << true << false;
}

void tst_formulario_qml::nadaSePierdeSinPreguntar()
{
    QFETCH(QString, hace);
    QFETCH(bool, pregunta);
    QFETCH(bool, guardado);
    // The function runs once, for the first row that comes here. The invoice it adds makes sure
    // that `escribeEnLista` has a row 0 to write in.
    static ZCMapObjeto* formulario = [this] {
        ZCMapObjeto* nuevo = Formulario("PREGUNTA", R"(import QtQuick 2.15
Item {
    width: 100; height: 50
    Component.onCompleted: theRegisterIn.setField("CP", "01234")
    function teclea() { theRegisterIn.setField("POBLACION", "Briones") }
    function tecleaDeMas() { theRegisterIn.setField("POBLACION", "Briones, Briones, Briones, Briones, Briones, Briones") }
    function escribe() {
        teclea();
        return theRoot.dataView().beginTrans("Escribe") && theRegisterIn.modifyRegister();
    }
    function escribeElRun() { teclea(); return theRoot.beginTrans("Escribe") && theRegisterIn.modifyRegister() }
    function escribeEnLista() {
        theRoot.dataView().beginTrans("Escribe");
        var factura = facturas.GetRegisterAt(0, true);
        factura.setField("FECHA", new Date(2026, 1, 3));
        return factura.modifyRegister();
    }
    function guarda() { return escribe() && theRoot.dataView().commitTrans() }
    function cierraYGuarda() { escribe(); theRoot.dataView().closeForm(); theRoot.dataView().commitTrans() }
    function cierra() { escribe(); theRoot.dataView().closeForm() }
})");
        PonFacturas(nuevo);
        Ficha porEmitir = m_otro->Nueva("FACTURAS").Pon("CLIENTE", "1").Pon("ESTADO", "P");
        m_otro->Agrega(porEmitir.Pon("FECHA", QDate(2001, 2, 3)));
        m_otro->Confirma();
        return nuevo;
    }();
    // A row that stores leaves "Briones" behind, so each one first puts the city back to "Haro".
    // The client is refreshed before the form opens, or the form might read the old city and find
    // a clash on storing.
    Ficha antes = m_otro->LeeUna("CLIENTES", "ID", "1");
    m_otro->Bloquea(antes);
    m_otro->Modifica(antes.Pon("POBLACION", "Haro"));
    m_otro->Confirma();
    static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"))->Refresca();
    const auto dialogo = AbreQml(formulario, antes.GetRegistro().GetDir());
    QVERIFY(dialogo && m_raiz);
    m_preguntas.clear();
    const bool cierraLaPagina = hace.startsWith("cierra");
    // The answer is readied before the page acts, because with `cierra` the question comes from
    // the page's own closing and not from the Escape below.
    if (pregunta)
        Responde(QMessageBox::No);
    if (!hace.isEmpty())
        Llama(qPrintable(hace));
    if (!cierraLaPagina)
        QTest::keyClick(dialogo.get(), Qt::Key_Escape);
    if (pregunta) {
        QTRY_COMPARE(m_preguntas.size(), 1);
        // Gives a wrong closing time to happen; after a No the dialog must still be there.
        QTest::qWait(50);
        QVERIFY(dialogo->isVisible());
        // The second Escape asks again and is answered Yes, which is why a row with a question
        // counts two in the end.
        Responde(QMessageBox::Yes);
        QTest::keyClick(dialogo.get(), Qt::Key_Escape);
    }
    QTRY_VERIFY(!dialogo->isVisible());
    QCOMPARE(m_preguntas.size(), pregunta ? 2 : 0);
    // Accepted takes both things: that the page closed the form and that the data was stored. A
    // form left with Escape is rejected, even in the row where the page had stored before.
    QCOMPARE(dialogo->result(), int(guardado && cierraLaPagina ? QDialog::Accepted : QDialog::Rejected));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "1").Texto("POBLACION"), QString(guardado ? "Briones" : "Haro"));
    QCOMPARE(m_mensajes, QStringList());
}

/// What a click sets off, and what people read of it: nothing when all went well in the end.
void tst_formulario_qml::seLeePorQueNo_data()
{
    QTest::addColumn<QString>("hace");
    // A piece of the one message expected; when it is empty, there must be no message at all.
    QTest::addColumn<QString>("motivo");
    QTest::newRow("a code that is there") << "alta"
                                          << "Ya hay otra ficha con lo mismo en";
    // addRegister fails, but the page goes on to read the record that is there and changes it. A
    // failure that the page has dealt with is not told.
    QTest::newRow("the same, then changed") << "altaOModifica"
                                            << "";
    QTest::newRow("busy") << "ocupada"
                          << "ocupada";
    QTest::newRow("busy in a list") << "ocupadaEnLista"
                                    << "ocupada";
    QTest::newRow("with invoices") << "baja"
                                   << "Clientes: ";
    QTest::newRow("without a transaction") << "sinTransaccion"
                                           << "ninguna transacción";
    // `vacia[0]` has no value to give to the text. The binding fails, but people have nothing to
    // do about it, so it is not told.
    QTest::newRow("a text without a value") << "sinValor"
                                            << "";
    // `nadie` does not exist, so the function ends there and commitTrans is not reached. The
    // record is left locked in an open transaction, and that is what people must read.
    QTest::newRow("it breaks off") << "falla"
                                   << "sigue bloqueado";
}

void tst_formulario_qml::seLeePorQueNo()
{
    QFETCH(QString, hace);
    QFETCH(QString, motivo);
    static ZCMapObjeto* formulario = Formulario("MOTIVOS", R"(import QtQuick 2.15
Item {
    width: 100; height: 50
    property string hace
    property var vista: theRoot.dataView()
    property int alAbrir: nadie.sabe
    Component.onDestruction: nadie.queda()
    property var vacia: []
    Text { text: parent.vacia[0] }
    function sinValor() { vacia = []; vista.rollbackTrans() }
    function alta() { theRegisterIn.addRegister(); vista.rollbackTrans() }
    function altaOModifica() {
        if (!theRegisterIn.addRegister()) {
            theRegisterIn.readRegister("ID", [theRegisterIn.fieldToString("ID")], 0);
            theRegisterIn.setField("POBLACION", "Ezcaray");
            theRegisterIn.modifyRegister();
        }
        vista.rollbackTrans();
    }
    function ocupada() { theRegisterIn.setField("POBLACION", "Ezcaray"); theRegisterIn.modifyRegister(); vista.rollbackTrans() }
    function ocupadaEnLista() { facturas.GetRegisterAt(0, true); vista.rollbackTrans() }
    function baja() { theRegisterIn.deleteRegister(); vista.rollbackTrans() }
    function sinTransaccion() { vista.rollbackTrans(); theRegisterIn.setField("POBLACION", "Ezcaray"); theRegisterIn.modifyRegister() }
    function falla() {
        theRegisterIn.setField("POBLACION", "Ezcaray");
        theRegisterIn.modifyRegister();
        nadie.confirma();
        vista.commitTrans();
    }
    MouseArea {
        anchors.fill: parent
        onClicked: { vista.beginTrans("Desde la página"); parent[hace]() }
    }
})");
    // The form is kept between rows, and another call would add a second model with the same name.
    if (!formulario->GetNumeroObjetos(moAuxModel))
        PonFacturas(formulario);
    Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", "7");
    const auto dialogo = AbreQml(formulario, cliente.GetRegistro().GetDir());
    QVERIFY(dialogo && m_raiz);
    // The page also has a binding that fails as it opens, `alAbrir`, and it must not reach people
    // as a message.
    QCOMPARE(m_mensajes, QStringList());
    m_raiz->setProperty("hace", hace);
    // The form holds customer 7 as if it were new but with its ID, so adding it clashes with the
    // one that is stored.
    if (hace.startsWith("alta"))
        m_vista->GetProcesadorInterno()->GetFicha()->GetRegistro()->SetDir(0);
    if (hace == "ocupada")
        m_otro->Bloquea(cliente);
    // All the customer's invoices are locked, so it does not matter which of them the list has in
    // row 0.
    if (hace == "ocupadaEnLista")
        for (Ficha& factura : m_otro->Lee("FACTURAS", "CLIENTE", "7"))
            m_otro->Bloquea(factura);
    // A real click is needed, since the page calls the function named in `hace` from onClicked,
    // and the message is about what that click set off.
    for (int i = 0; i < (hace == "falla" ? 2 : 1); ++i) // each place is told once
        QTest::mouseClick(m_vista->GetWidgetMain(), Qt::LeftButton);
    // The message comes after the click has been handled; the wait also lets one too many show up
    // in the count.
    QTest::qWait(100);
    QCOMPARE(m_mensajes.size(), motivo.isEmpty() ? 0 : 1);
    QVERIFY2(m_mensajes.join('|').contains(motivo), qPrintable(m_mensajes.join('|')));
    // Frees what the other session has locked, so that the next row finds customer 7 and its
    // invoices free.
    m_otro->Confirma();
}

/// Two have changed the same field: the next try stores it, but not one that nobody has decided on.
void tst_formulario_qml::quienInsisteTrasUnChoqueGuarda()
{
    const ZCMapObjeto* formulario = Formulario("CHOCA", R"(import QtQuick 2.15
Item {
    width: 50; height: 50
    property bool guardada: false
    function intenta() {
        theRoot.dataView().beginTrans("Desde la página");
        guardada = theRegisterIn.modifyRegister() && theRoot.dataView().commitTrans();
        theRoot.dataView().rollbackTrans();
    }
    function guarda() { theRegisterIn.setField("POBLACION", "Anguiano"); intenta(); if (!guardada) intenta() }
})");
    Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", "8");
    // The form reads the customer before the colleague changes the city, so what it holds is out
    // of date by the time it stores.
    const auto dialogo = AbreQml(formulario, cliente.GetRegistro().GetDir());
    QVERIFY(dialogo && m_raiz);
    m_otro->Bloquea(cliente);
    m_otro->Modifica(cliente.Pon("POBLACION", "Uruñuela"));
    m_otro->Confirma();
    // `guarda` tries twice in one go. Nobody can have read the message between the two, so the
    // second try is refused like the first, and a single message is left.
    Llama("guarda");
    QVERIFY(!m_raiz->property("guardada").toBool());
    QTRY_COMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().contains("Uruñuela"), qPrintable(m_mensajes.first()));
    // By now the clash has been told, and calling again counts as the decision: "Anguiano"
    // replaces the colleague's "Uruñuela".
    Llama("guarda");
    QVERIFY(m_raiz->property("guardada").toBool());
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "8").Texto("POBLACION"), QString("Anguiano"));
}

/// The server ends between the writing and the commit, and somebody has signed in again.
void tst_formulario_qml::loPerdidoNoSeDaPorGuardado()
{
    ZCMapObjeto* formulario = Formulario("ALMACEN", R"(import QtQuick 2.15
Item {
    width: 50; height: 50
    property int quedan
    property bool hecho: false
    function toma() {
        theRoot.dataView().beginTrans("Toma uno");
        var uno = articulos.GetRegisterAt(0, true);
        quedan = uno.fieldToInt("EXISTENCIAS") - 1;
        uno.setField("EXISTENCIAS", quedan);
        hecho = uno.modifyRegister();
        articulos.RemoveAtIndex(0);
    }
    function confirma() { hecho = theRoot.dataView().commitTrans() }
})");
    ZCMapObjeto* modelo = formulario->NewObjeto(moAuxModel);
    SetModelNameAuxModel(modelo, "articulos");
    SetModoSincroAuxModel(modelo, sincAlInicio);
    SetIdProcesoAuxModel(modelo, Busca(m_caja, moProceso, "TODOS_LOS_ARTICULOS")->GetFullID());
    const auto dialogo = AbreQml(formulario, 1);
    QVERIFY(dialogo && m_raiz);
    const auto* articulos = m_vista->findChild<ZQmlListModel*>();
    const int antes = articulos->rowCount();
    // Writes the new stock and takes the row off the list, but leaves the transaction open. The
    // server therefore ends with the change uncommitted.
    Llama("toma");
    QVERIFY(m_raiz->property("hecho").toBool());
    const int quedan = m_raiz->property("quedan").toInt();

    // The second session belongs to the server that is about to end, so it is dropped first and
    // made again once the new one is up.
    m_otro.reset();
    m_ribera->Mata();
    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    // The open form goes on with the client under the new connection, where the transaction it had
    // begun is unknown.
    QVERIFY(m_cliente->Renueva(enganche));
    m_otro = std::make_unique<Sesion>(acceso);
    m_mensajes.clear();
    Llama("confirma");
    QVERIFY(!m_raiz->property("hecho").toBool());
    QCOMPARE(m_mensajes.size(), 1);
    // The row taken off in the lost transaction has to come back, or the list would show as done
    // something that is not stored.
    QTRY_COMPARE(articulos->rowCount(), antes);
    Llama("toma");
    // The lost change must not count. With a stock of 10 the first try left 9 and was lost; this
    // one reads 10 again and leaves 9, whereas 8 would mean that the first had been stored.
    QCOMPARE(m_raiz->property("quedan").toInt(), quedan);
    Llama("confirma");
    QVERIFY(m_raiz->property("hecho").toBool());
}

void tst_formulario_qml::laNuevaSinEmpezarEsDeHoy()
{
    // Declared before the dialog, so it outlives it: the date is still under its control while the
    // form closes.
    OtroDia dia;
    const QDate hoy = QDate::currentDate();
    const auto dialogo = AbreQml(Formulario("DIA", R"(import QtQuick 2.15
Text {
    width: 50; height: 50; text: theRegisterIn.fieldToDate("ALTA").getUTCDate()
    function escribe() { theRegisterIn.setField("NAME", "Ana"); }
})"),
                                 0);
    QVERIFY(dialogo && m_raiz);
    m_vista->SetDir(0);
    dia.Amanece();
    // True means that the untouched new record was begun again with the new day's date.
    QVERIFY(m_vista->EmpiezaHoy());
    // The page shows the day of the month, so on the 31st of January it has to read 1. Adding to
    // the date, not to the day, takes care of the change of month.
    QCOMPARE(m_raiz->property("text").toInt(), hoy.addDays(1).day());
    // Being begun anew is not writing. Once the page sets a name, though, the record is somebody's
    // work, and EmpiezaHoy leaves it as it is and answers false.
    QVERIFY(!m_vista->SeEscribe());
    Llama("escribe");
    QVERIFY(!m_vista->EmpiezaHoy());
    m_vista->SetDir(1); // nobody asks about it
}

QTEST_MAIN(tst_formulario_qml)
#include "tst_formulario_qml.moc"
