/*
 * Opens one view of each kind in the client's window, works it with simulated mouse and keys, and
 * checks that every expected event ran its script. Data and result meet in the window title: for
 * each signal that a view offers, deCadaVista hangs a slot on the map object whose script adds a
 * numbered mark, Trabaja provokes the events, and the marks are then looked for. initTestCase must
 * run first, because it adds the objects that some rows name and the action that Trabaja runs. The
 * rows share one map and one window, so the title is emptied for each.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/ComboBox.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "examples/ribera/Vistas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QGraphicsView>
#include <QHeaderView>
#include <QtTest>

/// Each event that a kind of view offers runs its handler when people do what it is named after.
class tst_sucesos_vistas : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void deCadaVista_data();
    void deCadaVista();

private:
    void Trabaja(ZCPVControl* vista);

    // The map that initTestCase unlocks and extends; deCadaVista adds slots and connections to its
    // views, and these stay there for later rows.
    ZCMapCaja* m_caja = nullptr;
    // Run by Trabaja and named in the connection for sgAccionDisparada; both must use this same
    // action, or that mark is not tied to what is run.
    ZCMapObjeto* m_accion = nullptr;
};

void tst_sucesos_vistas::initTestCase()
{
    QCOMPARE(Arranca(), QString());
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    m_caja->SetBloqueada(true); // to be changed
    const ZCMapObjeto* articulos = Busca(m_caja, moTabla, "ARTICULOS");
    SetFormulaContenidoComboBox(Nuevo(m_caja, moComboBox, "COMBO", "Combo", articulos), Formula("#NAME"));
    SetFormularioBlocFormularios(Nuevo(m_caja, moBlocFormularios, "BLOC", "Bloc", articulos),
                                 Ref(m_caja, moFormulario, "ARTICULO"));
    // Shows nothing of its own: it switches between two views that the map already has, a list
    // view and a grid.
    ZCMapObjeto* alternador = Nuevo(m_caja, moAlternadorLista, "ALTERNADOR", "Alternador", articulos);
    SetIdObjetoAlternadorLista(alternador, 0, Total(m_caja, moListView, "TARJETAS"));
    SetIdObjetoAlternadorLista(alternador, 1, Total(m_caja, moRejilla, "ARTICULOS"));
    // Trabaja types into this column with F2, so the grid must allow editing there before the
    // window opens.
    HazEditable(m_caja->GetObjeto(moRejilla, QLatin1String("CLIENTES")), {"#TELEFONO"});
    m_accion = Nuevo(m_caja, moAction, "DISPARA", "Dispara");
    // With this command the action does no work of its own but fires the signal that handlers
    // listen to.
    SetComandoAction(m_accion, accDispararSignal);
    QCOMPARE(AbreVentana(), QString());
    m_ventana->resize(1200, 800); // in which the first panel is where the mouse looks for it
}

void tst_sucesos_vistas::cleanupTestCase() { Termina(); }

void tst_sucesos_vistas::deCadaVista_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QString>("objeto");
    const struct
    {
        EMITipoMapObjeto tipo;
        const char* objeto;
    } vistas[] = {
        {moRejilla, "CLIENTES"},           {moArbol, "FAMILIAS"},      {moCasillero, "FICHAS"},
        {moListView, "TARJETAS"},          {moFormulario, "ARTICULO"}, {moMultiVista, "COMPRAS"},
        {moBlocFormularios, "BLOC"},       {moMultipanel, "REPONER"},  {moCoverFlow, "CATALOGO"},
        {moAlternadorLista, "ALTERNADOR"}, {moComboBox, "COMBO"},      {moPVCListaQML, "TAREAS"},
        {moTitanGrid, "VENTAS"},           {moInforme, "TARIFA"},
    };
    // Each row bears the identifier of its object, so a failure names the view. The kind travels
    // as an int and is cast back in deCadaVista, which spares registering the enum as a metatype.
    for (const auto& una : vistas)
        QTest::newRow(una.objeto) << int(una.tipo) << QString(una.objeto);
}

/// Where the mouse meets an item.
static QPoint LugarDeItem(const QWidget* donde, int fila)
{
    // A graphics view has no item model to ask, so the places are fixed: row 0 at y 91 and row 1
    // at y 113. They hold only while the first panel lies where the window size set in
    // initTestCase puts it.
    if (qobject_cast<const QGraphicsView*>(donde))
        return {100, 91 + 22 * fila}; // in the first panel
    const auto* lista = qobject_cast<const QAbstractItemView*>(donde);
    const QAbstractItemModel* modelo = lista ? lista->model() : nullptr;
    // Aims at column 1, or at column 0 where there is no other. Without a model, or for a row that
    // is not there, the rectangle is empty and the centre of the widget serves, 31 pixels lower
    // for row 1.
    const QRect celda = modelo ? lista->visualRect(modelo->index(fila, qMin(1, modelo->columnCount() - 1))) : QRect();
    return celda.isEmpty() ? donde->rect().center() + QPoint(0, 31 * fila) : celda.center();
}

/// With mouse and keys, as they come from a desktop.
void tst_sucesos_vistas::Trabaja(ZCPVControl* vista)
{
    // A double click or Return may close the view, so vuelve asks this pointer before it touches
    // the view again.
    const QPointer<ZCPVControl> vive(vista);
    QWidget* donde = vista->GetWidgetMain();
    auto* lista = qobject_cast<QAbstractItemView*>(donde);
    // Height within the window, so that lists with different parents can be compared.
    const auto alto = [](const QWidget* widget) { return widget->mapTo(widget->window(), QPoint()).y(); };
    const auto dentro = donde->findChildren<QAbstractItemView*>();
    // Only visible lists with rows count, and a higher one replaces the one found so far. Headers
    // are item views too, and share the model of their table, so they have to be left out by type.
    for (QAbstractItemView* una : dentro) // of those that it joins the first one leads the others
        if (una->isVisible() && una->model() && una->model()->rowCount() > 0 && !qobject_cast<QHeaderView*>(una) &&
            (!lista || alto(una) < alto(lista)))
            lista = una;
    donde = lista ? lista : donde;
    // visualRect answers in coordinates of the viewport, which starts below any header; mapping
    // from the list itself would miss the row. The events go to the window, hence the second half
    // of the mapping.
    const auto enVentana = [&](int fila) {
        return (lista ? lista->viewport() : donde)->mapTo(m_ventana.get(), LugarDeItem(donde, fila));
    };
    // Sending to the native window lets Qt find the widget under the mouse or with the focus, as
    // it does for real input.
    QWindow* ventana = m_ventana->windowHandle();
    // Row 1 comes before row 0, so that the current item changes even if row 0 was current at
    // first. It ends on row 0, which is also the one double-clicked later.
    for (int fila : {1, 0}) {
        QTest::mousePress(ventana, Qt::LeftButton, {}, enVentana(fila));
        // One pixel is a movement, but too short for Qt's default drag distance, so the click
        // stays a click.
        QTest::mouseMove(ventana, enVentana(fila) + QPoint(1, 0));
        QTest::mouseRelease(ventana, Qt::LeftButton, {}, enVentana(fila));
        HazLoAplazado();
    }
    vista->startTimer(20);
    for (int tecla : {Qt::Key_Down, Qt::Key_Up})
        QTest::keyClick(ventana, Qt::Key(tecla));
    // The view's timer is stopped only after this wait, which gives it time to fire.
    QTest::qWait(100);
    vista->stopTimer();
    vista->RunAction(m_accion);
    // deCadaVista opened the form on record 1, so going to 2 is a change of record.
    if (auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista))
        formulario->SetDir(2);
    // Both may open a record, also in a dialog.
    QTimer cierra;
    // A dialog that runs its own event loop holds up the key or click that opened it. This timer
    // still fires inside that loop, and goes on every 100 ms, so a second dialog is dismissed as
    // well.
    connect(&cierra, &QTimer::timeout, this, [] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget()))
            dialogo->reject();
    });
    cierra.start(100);
    // What was opened may have become the current view. The first wait lets it open, the second
    // lets the return to our view take effect.
    const auto vuelve = [&] {
        HazLoAplazado();
        if (vive)
            m_ventana->setCurrentView(vista->GetParentFrame());
        HazLoAplazado();
    };
    QTest::mouseDClick(ventana, Qt::LeftButton, {}, enVentana(0));
    vuelve();
    QTest::keyClick(ventana, Qt::Key_Return);
    vuelve();
    // The rest edits a cell, which is only tried in a grid.
    if (vista->GetTipo() != ZCPVControl::DataViewGrid)
        return;
    const int telefono = 4;
    lista->setCurrentIndex(lista->model()->index(0, telefono));
    // The first edit is abandoned with Escape and the second is accepted with Return, so both ways
    // of leaving an editor occur. The keys go to the focus widget, because by then that is the
    // editor and not the grid.
    for (const Qt::Key acaba : {Qt::Key_Escape, Qt::Key_Return}) {
        QTest::keyClick(ventana, Qt::Key_F2);
        HazLoAplazado();
        QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("941"));
        QTest::keyClick(QApplication::focusWidget(), acaba);
        HazLoAplazado();
    }
}

void tst_sucesos_vistas::deCadaVista()
{
    QFETCH(int, tipo);
    QFETCH(QString, objeto);
    ZCMapObjeto* vista = m_caja->GetObjeto(EMITipoMapObjeto(tipo), QLatin1String(objeto.toLatin1()));
    QVERIFY(vista);
    ZCEnumList sucesos;
    GetSignalsDisponibles(vista, sucesos);
    // Somebody drops records there; a combo box is activated where it chooses; there is a single task.
    QSet<int> noAqui{sgDropFinalizado};
    if (tipo == moComboBox)
        noAqui.insert(sgItemActivado);
    if (tipo == moPVCListaQML)
        noAqui.insert(sgItemCambio);
    // Signal 12, for example, gets a slot S12 whose script adds <12> to the title. The brackets
    // keep 1 from being found inside 12.
    for (const QVariant& valor : qAsConst(sucesos.valores)) {
        const QByteArray id = 'S' + QByteArray::number(valor.toInt());
        ZCMapObjeto* manejador = Nuevo(vista, moEventoSlot, id.constData(), id.constData());
        SetLenguajeEventoSlot(manejador, 1);
        // The script looks before it adds, so an event that fires many times leaves a single mark.
        // Both places of the number are filled by the one arg call.
        SetFileScriptEventoSlot(manejador,
                                QStringLiteral("var t = theMainWindow.title();"
                                               "if (t.indexOf('<%1>') < 0) theMainWindow.setTitle(t + '<%1>');")
                                    .arg(valor.toInt()));
        ZCMapObjeto* conexion = vista->NewObjeto(moEventoConnect);
        SetSignalEventoConnect(conexion, EMISignalEventoConnect(valor.toInt()));
        SetIDSlotEventoConnect(conexion, Id(id.constData()));
        if (valor.toInt() == sgAccionDisparada)
            SetActionEventoConnect(conexion, m_accion->GetFullID());
    }
    // Marks left by the row before would otherwise count for this one.
    m_ventana->setWindowTitle(QString());
    m_ventana->activateWindow(); // nobody else gives it the keyboard back after a dialog
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    ZCIdentificadorPrimario tabla;
    ZCMainSucursalRunData* datos = m_cliente->GetRaiz()->GetSucursalDatos(GetTablaAsociada(vista)->GetFullID(), tabla);
    ZCProcesador* procesador = nullptr;
    // A form works on one record, here the first; the other kinds get a list with all the records
    // of their table.
    if (tipo == moFormulario) {
        auto* deFicha = new ZCProcesadorFichaClient(datos, tabla);
        deFicha->GetFicha()->Leer(1);
        procesador = deFicha;
    } else {
        auto* deLista = new ZCProcesadorListaClient(datos, tabla);
        ZCTabladir todos;
        datos->BusAll(tabla, todos);
        deLista->SetTabladir(todos);
        procesador = deLista;
    }
    // The handlers are already on the map object when the view is made from it.
    procesador->InitObjetoMain(vista);
    const QPointer<ZCViewMapVision> pestana = m_ventana->addNewViewPVC(procesador, nullptr);
    QVERIFY(pestana);
    QTest::qWait(300);
    Trabaja(static_cast<ZCViewPVC*>(pestana.data())->GetPVControl());
    // Two more things that a view can notice: a change of size, and being left for another view.
    m_ventana->resize(m_ventana->size() + QSize(10, 10));
    HazLoAplazado();
    m_ventana->setCurrentView(m_ventana->GetView(0));
    QStringList faltan;
    // Some handlers run late, so the title is read again until nothing is missing or the wait
    // ends. The list is rebuilt on each pass; valores and textos run in parallel, so index i gives
    // the name of the signal.
    QTest::qWaitFor([&] {
        faltan.clear();
        for (int i = 0; i < sucesos.valores.size(); ++i)
            if (!noAqui.contains(sucesos.valores.at(i).toInt()) &&
                !m_ventana->windowTitle().contains(QStringLiteral("<%1>").arg(sucesos.valores.at(i).toInt())))
                faltan << sucesos.textos.at(i);
        return faltan.isEmpty();
    });
    // Comparing the joined names, rather than a yes or no, makes the failure say which events did
    // not arrive.
    QCOMPARE(faltan.join(QStringLiteral(", ")), QString());
}

QTEST_MAIN(tst_sucesos_vistas)
#include "tst_sucesos_vistas.moc"
