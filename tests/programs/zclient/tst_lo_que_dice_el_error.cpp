/*
 * Runs processes that change a record from the menu of an open list, by the text of their entry.
 * The set-up writes them into the solution's box and hangs them on the VENTAS menu before the
 * window is opened. A test then opens a list with its third record chosen, triggers an entry,
 * answers the form if one is asked for, and reads the table through a second session, so that it
 * sees what was stored and not what the client holds. For the sorted list the new view itself is
 * looked at.
 */
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Vistas.h"
#include "tests/programs/zclient/BancoCliente.h"

/// "Buscar errores" says what stores a change that is lost. Whoever has done only that has a command that works, from
/// the menu of an open list.
class tst_lo_que_dice_el_error : public QObject, BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase()
    {
        // The second session was opened with the access of m_ribera, so it goes before Termina()
        // ends the rest.
        m_otro.reset();
        Termina();
    }
    void theChosenRecordIsStored_data();
    void theChosenRecordIsStored();
    void aRecordKeepsItsNewMaster();
    void aSortedListOpens();

private:
    // Uses id as the name too. Like Orden, it writes into m_caja, so it is called between
    // SetBloqueada(true) and SetBloqueada(false).
    ZCMapObjeto* Proceso(const char* id, const char* tabla, EMIOrigenDeDatos, const std::vector<Paso>&);
    /// An entry of a menu.
    void Orden(const char* nombre, const QList<const ZCMapObjeto*>& cadena);
    /// With its third record chosen.
    ZCPVControl* AbreLista(const char* accion);

    ZCMapCaja* m_caja = nullptr;
    std::unique_ptr<Sesion> m_otro;
};

void tst_lo_que_dice_el_error::initTestCase()
{
    const QString motivo = Arranca();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));
    m_caja->SetBloqueada(true); // to be changed, here alone
    const Paso pone{ciModificarCampo, {"NAME", "\"Hecha\""}, {}};
    // Wraps the steps so that they work on the chosen record of the list; each process that uses
    // it has odLista as its origin.
    const auto enLaElegida = [](const std::vector<Paso>& pasos) {
        return std::vector<Paso>{{ciModificarFichaSeleccionada, {}, pasos}};
    };
    // Has no entry of its own: CON_OTRO calls it by this id from inside the chosen record, so
    // there a second process makes the change.
    Proceso("MARCA_FICHA", "CLIENTES", odFicha, {pone});
    Orden("Marca", {Proceso("MARCA", "CLIENTES", odLista, enLaElegida({pone}))});
    Orden("Con otro",
          {Proceso("CON_OTRO", "CLIENTES", odLista, enLaElegida({{ciEjecutarProceso, {"MARCA_FICHA", "0"}, {}}}))});
    Orden("Pide", {Proceso("PIDE", "CLIENTES", odLista, enLaElegida({{ciPedirFormulario, {"CLIENTE", "OK"}, {}}}))});
    // Starts from the record and not from the list: #ID of the chosen client loads a list by code,
    // and that list is walked for writing.
    Orden("Por su código",
          {Proceso("POR_CODIGO", "CLIENTES", odFicha,
                   {{ciCargarLista, {"CLIENTES", "ID", "#ID"}, {{ciRecorrerListaLecturaEscritura, {}, {pone}}}}})});
    Orden("Nueva familia", {Proceso("ENLAZA", "ARTICULOS", odLista,
                                    enLaElegida({{ciAltaFichaMaestroFormulario, {"FAMILIA", "FAMILIAS"}, {}}}))});
    ZCMapObjeto* ordena =
        Proceso("ORDENA", "CLIENTES", odLista,
                {{ciOrdenarLista, {"#NAME"}, {}}, {ciInvertirLista, {}, {}}, {ciAddListaSalida, {}, {}}});
    // The output is a list of the same table as the input, so that the CLIENTES grid, next in the
    // chain, can take it.
    SetTablaDestinoProceso(ordena, GetIdTablaAsociada(ordena));
    SetTipoDestinoProceso(ordena, odLista);
    Orden("Ordena", {ordena, Busca(m_caja, moRejilla, "CLIENTES")});
    m_caja->SetBloqueada(false);
    const QString sinVentana = AbreVentana();
    QVERIFY2(sinVentana.isEmpty(), qPrintable(sinVentana));
    m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
}

ZCMapObjeto* tst_lo_que_dice_el_error::Proceso(const char* id, const char* tabla, EMIOrigenDeDatos origen,
                                               const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso =
        Nuevo(m_caja, moProceso, id, id, Busca(GetEstibador()->GetCaja(QStringLiteral("ribera.zcd")), moTabla, tabla));
    SetTipoOrigenProceso(proceso, origen);
    PonPasos(proceso, pasos);
    return proceso;
}

void tst_lo_que_dice_el_error::Orden(const char* nombre, const QList<const ZCMapObjeto*>& cadena)
{
    // The first object names the action, so the chain cannot be empty, and two chains that begin
    // with the same object would get the same id. ORDENA with its grid becomes ORDEN_ORDENA.
    const QByteArray id = "ORDEN_" + cadena.first()->GetIdentificador().GetTexto().toLatin1();
    QList<ZCIdentificadorTotal> ids;
    for (const ZCMapObjeto* objeto : cadena)
        ids.append(Total(objeto));
    Accion(m_caja, id.constData(), nombre, "CLIENTE", ids);
    Lanzador(const_cast<ZCMapObjeto*>(Busca(m_caja, moMenu, "VENTAS")), id.constData());
}

ZCPVControl* tst_lo_que_dice_el_error::AbreLista(const char* accion)
{
    // With the old views gone, the current one afterwards is the one this action opened.
    CierraVistas();
    m_ventana->RunAction(Busca(m_caja, moAction, accion));
    auto* vista = qobject_cast<ZCViewPVC*>(m_ventana->GetCurrentView());
    ZCPVControl* lista = vista ? vista->GetPVControl() : nullptr;
    // Counted from 0, so 2 is the third record, the same that the tests take with
    // GetTabladir().at(2).
    if (lista)
        lista->SetCurrentPundir(2);
    return lista;
}

void tst_lo_que_dice_el_error::theChosenRecordIsStored_data()
{
    QTest::addColumn<QString>("orden");
    for (const char* orden : {"Marca", "Con otro", "Pide", "Por su código"})
        QTest::newRow(orden) << QString::fromUtf8(orden);
}

/// One of the list, and no other.
void tst_lo_que_dice_el_error::theChosenRecordIsStored()
{
    QFETCH(QString, orden);
    const auto nombres = [this] {
        QMap<QString, QString> todos;
        for (Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
            todos.insert(cliente.Texto("ID"), cliente.Texto("NAME"));
        return todos;
    };
    const QMap<QString, QString> antes = nombres();
    ZCPVControl* lista = AbreLista("CLIENTES");
    QVERIFY(lista);
    const auto* procesador = qobject_cast<ZCProcesadorLista*>(lista->GetProcesadorInterno());
    const zdir elegida = procesador->GetTabladir().at(2);
    // Queued before the menu is used, because the form is modal and has to be answered while the
    // command is still running.
    if (orden == "Pide")
        m_yo.Despues({{[this] { return QApplication::activeModalWidget() && m_yo.Control("NAME"); },
                       [this] {
                           m_yo.Escribe(m_yo.Control("NAME"), "Hecha");
                           m_yo.Pulsa("Aceptar");
                       }}});
    QVERIFY(m_yo.Menu("Ventas", orden));
    QCOMPARE(m_yo.Pendiente(), QString());
    QMap<QString, QString> despues = nombres();
    QStringList cambiados;
    // A changed client becomes its code, a space and the new name, as in "7 Hecha"; the code is
    // cut off again below at the first space.
    for (auto i = despues.begin(); i != despues.end(); ++i)
        if (antes.value(i.key()) != i.value())
            cambiados << i.key() + ' ' + i.value();
    QCOMPARE(cambiados.size(), 1);
    QVERIFY(cambiados.first().endsWith(" Hecha"));
    Ficha guardada = m_otro->LeeUna("CLIENTES", "ID", cambiados.first().section(' ', 0, 0));
    QCOMPARE(guardada.GetRegistro().GetDir(), elegida);
    // back to what it was
    m_otro->Bloquea(guardada);
    // The next row of data chooses the third record again. Were it still called Hecha, storing
    // that name would change nothing and the count of one would fail.
    guardada.Pon("NAME", antes.value(cambiados.first().section(' ', 0, 0)));
    m_otro->Modifica(guardada);
    m_otro->Confirma();
}

void tst_lo_que_dice_el_error::aRecordKeepsItsNewMaster()
{
    ZCPVControl* lista = AbreLista("ARTICULOS");
    QVERIFY(lista);
    const zdir elegido = qobject_cast<ZCProcesadorLista*>(lista->GetProcesadorInterno())->GetTabladir().at(2);
    m_yo.Despues({{[this] { return QApplication::activeModalWidget() && m_yo.Control("NAME"); },
                   [this] {
                       m_yo.Escribe(m_yo.Control("ID"), "NUEVA");
                       m_yo.Escribe(m_yo.Control("NAME"), "Nueva");
                       m_yo.Pulsa("Aceptar");
                   }}});
    QVERIFY(m_yo.Menu("Ventas", "Nueva familia"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QStringList suyos;
    for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
        if (articulo.Texto("FAMILIA") == "NUEVA")
            suyos << QString::number(articulo.GetRegistro().GetDir());
    // Comparing whole lists shows both that the chosen article has the new family and that no
    // other got it.
    QCOMPARE(suyos, QStringList(QString::number(elegido)));
}

void tst_lo_que_dice_el_error::aSortedListOpens()
{
    ZCPVControl* lista = AbreLista("CLIENTES");
    QVERIFY(lista);
    const int vistas = m_ventana->GetNumeroViews();
    QVERIFY(m_yo.Menu("Ventas", "Ordena"));
    // Waits, since the new view may come only after the command has returned.
    QTRY_COMPARE(m_ventana->GetNumeroViews(), vistas + 1);
    auto* nueva = qobject_cast<ZCViewPVC*>(m_ventana->GetCurrentView());
    QVERIFY(nueva && nueva->GetPVControl() != lista);
    QVERIFY(qobject_cast<ZCProcesadorLista*>(nueva->GetPVControl()->GetProcesadorInterno())->GetTabladir().count() > 2);
}

QTEST_MAIN(tst_lo_que_dice_el_error)
#include "tst_lo_que_dice_el_error.moc"
