/*
 * Checks that tables held in the client's memory follow the same rules as those on the server:
 * totals, links, triggers, and undoing what fails. initTestCase builds one solution, with orders
 * and their lines in memory and customers, articles and calls on the server, and the tests write
 * to it through Nueva and read back through Texto, Valor and Numero. Several of them change the
 * table definitions while running, after blocking the box. Qt Test runs the slots in the order
 * they are declared, and some later ones clear away or count on what an earlier one has left. The
 * last two put real views on top and watch them follow the data.
 */
#include "basegui/models/ZCFootView.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/FichasRepetidas.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "clientgui/session/records/ZCRunTablaMemClient.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/FraseErrorZatp.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/BancoRibera.h"

#include <QtTest>

namespace {

/// Its masters are held by somebody else, if need be.
class TablaConFallo : public ZCRunTablaMemClient
{
public:
    using ZCRunTablaMemClient::ZCRunTablaMemClient;
    // Switched between calls, so the same table object can fail once and then work.
    bool ocupada = false;

protected:
    // Throws where the table asks for a record of another table, that is, in the middle of a
    // write. This lets nadaAMedias see what is left of a write that was cut short.
    std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override
    {
        if (ocupada)
            throw ZCTransaccionException(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada);
        return ZCRunTablaMemClient::CreaFicha(tabla);
    }
};

} // namespace

/// Tables that live in the client keep the rules of all others.
class tst_tablas_memoria : public QObject, private BancoRibera
{
    Q_OBJECT
private slots:
    void initTestCase();
    void pedido();
    void siguenASuMaestro();
    void nadaAMedias();
    void procesoQueNoAcaba();
    void pedidoQueRehusa();
    void codigoNuevo();
    void reglaAMedias();
    void unFormularioConBloqueoMuestraLoQueCambia();
    void lasSumasSiguenLoQueCambia();

private:
    // Fills a new record without writing it; the caller decides with Agregar. The map is keyed by
    // pointer and so sorted by address: the fields may be set in another order than the one
    // listed.
    std::unique_ptr<ZCClientFicha> Nueva(const char* tabla, const QMap<const char*, QString>& campos) const
    {
        std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla);
        for (auto i = campos.begin(); i != campos.end(); ++i)
            ficha->SetCampo(Campo(*ficha, i.key()), i.value());
        return ficha;
    }
    static int Campo(const ZCFicha& ficha, const char* campo)
    {
        return ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo));
    }
    // The path may go through a link, as CLIENTE.NAME does from an order to its customer.
    static QString Texto(ZCFicha& ficha, const char* ruta)
    {
        ZCDato valor;
        ficha.GetCampo(QString(ruta), valor);
        return valor.GetTexto();
    }
    static ZCDecimal Valor(ZCFicha& ficha, const char* ruta)
    {
        ZCDato valor;
        ficha.GetCampo(QString(ruta), valor);
        return valor.GetValor();
    }
    // The definition comes back const. Tests that alter it cast that away and block its box first.
    const ZCMapObjeto* Tabla(const char* id) const { return m_datos->GetCaja()->GetObjeto(moTabla, QLatin1String(id)); }
    // Counts the whole table, so whoever compares it with a fixed number relies on what earlier
    // tests have left there.
    unsigned int Numero(const char* tabla) const
    {
        ZCTabladir lista;
        m_datos->BusAll(ZCIdentificadorPrimario(tabla), lista);
        return lista.count();
    }

    ZCMainSucursalRunData* m_datos = nullptr;
};

void tst_tablas_memoria::initTestCase()
{
    const QString motivo = ArrancaRibera({"--fail", "R1a=antes*1"}, // the answer to the first commit is lost
                                         [](const Solucion& solucion) {
                                             ClienteRibera::PedidosEnMemoria(solucion);
                                             ::Tabla llamadas(solucion.datos, "LLAMADAS", "Llamadas", "Llamada");
                                             // LLAMADAS is not among the tables moved to memory,
                                             // yet it links to PEDIDOS, which is. codigoNuevo
                                             // needs such a mix, where one change touches both
                                             // sides.
                                             llamadas.Codigo("Número", gclSiguiente, 4);
                                             llamadas.Enlace("PEDIDO", "Pedido", "PEDIDOS");
                                             llamadas.Indice("ID", "Número", tiClaveUnica, {"ID"});
                                             // Repeated keys are allowed here because several
                                             // calls may belong to one order.
                                             llamadas.Indice("PEDIDO", "Pedido", tiAceptaRepetidas, {"PEDIDO"});
                                         });
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
}

void tst_tablas_memoria::pedido()
{
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}, {"NOTA", "Por la tarde"}});
    // Passing 0 means that the caller has no transaction of its own.
    QVERIFY(pedido->Agregar(0));
    const QString codigo = Texto(*pedido, "ID");
    // The code was not given above, so it must have been filled in while adding.
    QVERIFY(!codigo.isEmpty() && !Texto(*pedido, "CLIENTE.NAME").isEmpty());

    const auto articulo = m_cliente->NuevaFicha("ARTICULOS");
    QVERIFY(articulo->Leer(1));
    const auto linea =
        Nueva("LINEAS_PEDIDO", {{"PEDIDO", codigo}, {"ARTICULO", Texto(*articulo, "ID")}, {"CANTIDAD", "3"}});
    // Its result is dropped on purpose: the list examined further down is to hold just the
    // requests made from here on.
    m_ribera->Peticiones();
    QVERIFY2(linea->Agregar(0), qPrintable(QString::number(linea->GetRegistro()->GetError())));
    QVERIFY(pedido->Leer(pedido->GetDir()));
    const ZCDecimal importe = Valor(*articulo, "PRECIO") * ZCDecimal(3);
    // The line was given an article and a quantity but no price, so the order's amount shows both
    // that the price was taken over and that the total was kept: three times the article's PRECIO.
    QCOMPARE(Valor(*pedido, "IMPORTE"), importe);
    linea->SetCampo(Campo(*linea, "CANTIDAD"), 1);
    QVERIFY(linea->Modificar(0));
    QVERIFY(pedido->Leer(pedido->GetDir()));
    // With one unit left, the amount times three is the former one. Multiplying avoids a division
    // that might round.
    QCOMPARE(Valor(*pedido, "IMPORTE") * ZCDecimal(3), importe);
    // Adding and changing the line, and reading the order, must not have named these tables to the
    // server.
    QVERIFY(m_ribera->Peticiones().filter("PEDIDO").isEmpty());

    // The order still has a line and so is refused; the same call succeeds at the end, when the
    // line is gone.
    QVERIFY(!pedido->Eliminar(0));
    QCOMPARE(pedido->GetRegistro()->GetError(), quint16(21));
    pedido->SetCampo(Campo(*pedido, "ID"), QString("7"));
    QVERIFY(pedido->Modificar(0));
    // linea still holds the old code in its own copy, so it has to be read again to see the 7.
    QVERIFY(linea->Leer(linea->GetDir()));
    QCOMPARE(Texto(*linea, "PEDIDO"), QString("7"));

    ZCRegFileInfo info;
    QVERIFY(m_datos->LoadInfoTabla(linea->GetIDTabla(), info));
    QCOMPARE(info.m_numero, 1);
    QVERIFY(m_datos->RegenerarIndicesTabla(linea->GetIDTabla(), true, nullptr));
    // Two views may delete the same line: its order loses it once.
    const std::unique_ptr<ZCClientFicha> misma = m_cliente->NuevaFicha("LINEAS_PEDIDO");
    // Read before the other view deletes the line, so misma holds a copy of something that no
    // longer exists when its turn comes.
    QVERIFY(misma->Leer(linea->GetDir()));
    QVERIFY(linea->Eliminar(0));
    QVERIFY(!misma->Eliminar(0));
    QCOMPARE(misma->GetRegistro()->GetError(), quint16(ErrorZatp::errorFichaInexistente));
    QVERIFY(pedido->Leer(pedido->GetDir()));
    // Taking the line off twice would leave the amount below zero, at minus one unit's price.
    QVERIFY(Valor(*pedido, "IMPORTE").IsZero());
    QVERIFY(pedido->Eliminar(0));
    QCOMPARE(Numero("PEDIDOS"), 0u);
}

/// The server has lost the customer of an order, and he has been written again: under another number.
void tst_tablas_memoria::siguenASuMaestro()
{
    const auto antes = m_cliente->NuevaFicha("CLIENTES"), ahora = m_cliente->NuevaFicha("CLIENTES");
    // Records 1 and 2 play the customer before and after: the same person, now found under another
    // number.
    QVERIFY(antes->Leer(1) && ahora->Leer(2));
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", Texto(*antes, "ID")}});
    QVERIFY(pedido->Agregar(0));
    FichasRepetidas repetidas;
    repetidas.Anade(*antes->GetRegistro(), *antes->GetRegistro(), *ahora->GetRegistro(), nullptr);
    // Moves the links held in memory from the old number to the new one. Without it the order
    // would go on showing the name from record 1.
    repetidas.EnlazaEnMemoria(*m_cliente->GetRaiz(), 0);
    QVERIFY(pedido->Leer(pedido->GetDir()));
    QCOMPARE(Texto(*pedido, "CLIENTE.NAME"), Texto(*ahora, "NAME"));
    QVERIFY(pedido->Eliminar(0));
}

/// The run tries again after an exception: it must find the tables as they were.
void tst_tablas_memoria::nadaAMedias()
{
    // A table object of this test's own, so that its failures can be switched on without touching
    // the one that the other tests use.
    TablaConFallo lineas(m_datos, Tabla("LINEAS_PEDIDO"));
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}});
    QVERIFY(pedido->Agregar(0));
    ZCRegistro linea(Tabla("LINEAS_PEDIDO"));
    const int cantidad = linea.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CANTIDAD"));
    linea.SetCampo(linea.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("PEDIDO")), Texto(*pedido, "ID"));
    linea.SetCampo(cantidad, 1);
    // Lists the table twice, straight and by its ID index, and gives the count when both agree or
    // -1 when they do not. One comparison thus covers the records and the index.
    const auto hay = [&] {
        return lineas.Usa([](const ZCTablaMemoria& t) {
            ZCTabladir lista, porIndice;
            t.BusAll(lista);
            t.BusTdParte(ZCIdentificadorPrimario("ID"), {}, porIndice);
            return lista == porIndice ? int(lista.count()) : -1;
        });
    };
    lineas.ocupada = true;
    QVERIFY_EXCEPTION_THROWN(lineas.AgregarRegistro(0, &linea), ZCTransaccionException);
    QCOMPARE(hay(), 0);
    // The failed attempt must not leave a number in the caller's record, or the retry below would
    // start with one that belongs to nothing.
    QCOMPARE(linea.GetDir(), 0u);
    lineas.ocupada = false;
    QVERIFY(lineas.AgregarRegistro(0, &linea));
    QCOMPARE(hay(), 1);

    lineas.ocupada = true;
    linea.SetCampo(cantidad, 5);
    QVERIFY_EXCEPTION_THROWN(lineas.ModificarRegistro(0, &linea), ZCTransaccionException);
    // The copy brings the record's number along but also the 5 that was not accepted; LeerRegistro
    // then overwrites it with what the table really holds, still 1.
    ZCRegistro guardada(linea);
    QVERIFY(lineas.Usa([&](const ZCTablaMemoria& t) { return t.LeerRegistro(guardada); }));
    QString texto;
    guardada.GetCampo(cantidad, texto);
    QCOMPARE(texto, QString("1"));
    QVERIFY_EXCEPTION_THROWN(lineas.BorrarRegistro(0, &guardada), ZCTransaccionException);
    // A deletion that fails must leave the line both in the table and in the index.
    QCOMPARE(hay(), 1);
    QVERIFY(pedido->Leer(pedido->GetDir()) && pedido->Eliminar(0));
}

/// What a process has moved from here to the server is not lost on both sides. Who undoes it on purpose knows what he
/// has in memory.
void tst_tablas_memoria::procesoQueNoAcaba()
{
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}});
    QVERIFY(pedido->Agregar(0));
    const auto linea =
        Nueva("LINEAS_PEDIDO", {{"PEDIDO", Texto(*pedido, "ID")}, {"ARTICULO", "GRA001"}, {"CANTIDAD", "2"}});
    QVERIFY(linea->Agregar(0));
    ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    // Blocks the box before processes are added to its definition.
    caja->SetBloqueada(true);
    const struct
    {
        const char* id;
        Paso fin;
        // How many lines must remain. It also tells the other results: 1 means that the process
        // fails and the amount stays, 0 that it succeeds and the amount is zero.
        unsigned int quedan;
    } procesos[] = {{"FALLA", {ciCargarLista, {"CLIENTES", "ID"}, {{ciFiltrarLista, {"#NADIE>1"}, {}}}}, 1},
                    {"DESHACE", {ciDeshacerTransaccion, {}, {}}, 0}};
    for (const auto& uno : procesos) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, uno.id, uno.id, Tabla("PEDIDOS"));
        SetTipoOrigenProceso(proceso, odFicha);
        PonPasos(proceso,
                 {{ciCargarHistorico, {"LINEAS_PEDIDO_ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}, uno.fin});
        // A new processor for each process, with the order read into its own record, so nothing is
        // carried over from the one that failed.
        ZCProcesadorFichaClient procesador(m_datos, ZCIdentificadorPrimario("PEDIDOS"));
        procesador.InitObjetoMain(proceso);
        QVERIFY(procesador.GetFicha()->Leer(pedido->GetDir()));
        QCOMPARE(procesador.EjecutarProceso(proceso, nullptr, nullptr), !uno.quedan);
        QCOMPARE(Numero("LINEAS_PEDIDO"), uno.quedan);
        QVERIFY(pedido->Leer(pedido->GetDir()));
        QCOMPARE(Valor(*pedido, "IMPORTE").IsZero(), !uno.quedan);
    }
}

/// A line that its order does not take is not there either, and can be tried again.
void tst_tablas_memoria::pedidoQueRehusa()
{
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}});
    QVERIFY(pedido->Agregar(0));
    const auto articulo = m_cliente->NuevaFicha("ARTICULOS");
    QVERIFY(articulo->Leer(1));
    const auto linea = Nueva(
        "LINEAS_PEDIDO", {{"PEDIDO", Texto(*pedido, "ID")}, {"ARTICULO", Texto(*articulo, "ID")}, {"CANTIDAD", "3"}});
    auto pedidos = const_cast<ZCMapObjeto*>(Tabla("PEDIDOS"));
    pedidos->GetCaja()->SetBloqueada(true);
    // Its article, which is on the server, is told before the order.
    auto lineas = const_cast<ZCMapObjeto*>(Tabla("LINEAS_PEDIDO"));
    ZCMapObjeto* reserva = lineas->NewObjeto(moActualizacion);
    // Updates are applied in their order, and a new one would come behind the order's. In first
    // place it has already changed the server when the order refuses, which is the case to be
    // undone.
    lineas->MoverObjeto(reserva, 0);
    reserva->SetIdentificadorOnly(ZCIdentificadorPrimario("ARTICULO"), true);
    SetCampoEnlazadoActualizacion(reserva, ZCIdentificadorPrimario("ARTICULO"));
    ZCMapObjeto* existencias = reserva->NewObjeto(moComponenteActualizacion);
    SetIDCampoComponenteActualizacion(existencias, ZCIdentificadorPrimario("EXISTENCIAS"));
    // The sign makes it a withdrawal: a line of 3 takes 3 from EXISTENCIAS, and deleting the line
    // gives them back.
    SetFormulaValorComponenteActualizacion(existencias, ZCFormula("-#CANTIDAD"));
    const auto quedan = [&] {
        // Empties the caches first, since otherwise the article could be answered from memory and
        // say nothing about the server.
        m_datos->VaciaCaches();
        articulo->Leer(1);
        return Valor(*articulo, "EXISTENCIAS");
    };
    const ZCDecimal antes = quedan();
    m_ribera->Peticiones();
    QVERIFY(linea->Agregar(0)); // the server has kept the article, as it tells when it is asked
    // The commit whose answer is lost, and the question about it, make two. The loss was set up
    // for one commit, so a test before this one that committed on the server would use it up.
    QCOMPARE(m_ribera->Peticiones().filter(QRegularExpression("^R1[ab] ")).size(), 2);
    QCOMPARE(quedan(), antes - ZCDecimal(3));
    QVERIFY(linea->Eliminar(0));
    QCOMPARE(quedan(), antes);

    // From here on the order refuses to be changed, and a new line has to change its total. The
    // trigger stays after this test; codigoNuevo removes it.
    PonPasos(CrearTriggerTabla(pedidos, trgModificacionAnterior), {{ciSetRetornoProcesoNo, {}, {}}});
    m_ribera->Peticiones();
    QVERIFY(!linea->Agregar(0));
    QCOMPARE(linea->GetRegistro()->GetError(), quint16(ErrorZatp::errorFichaRechazadoPorTrigger));
    QCOMPARE(linea->GetDir(), 0u);
    // Counts the whole table, which procesoQueNoAcaba has left without lines.
    QCOMPARE(Numero("LINEAS_PEDIDO"), 0u);
    QVERIFY(!m_ribera->Peticiones().filter(QRegularExpression("^R0f ")).isEmpty()); // it was told
    QCOMPARE(quedan(), antes);

    // In a transaction of the caller's that is over, too.
    unsigned int trn = 0;
    QVERIFY(m_datos->IniciarTransaccion("pedido", &trn));
    // With a transaction of the caller's it is not enough to return false: the caller might go on
    // and commit the rest. The exception tells him that it is over, and so nothing is finished or
    // aborted here.
    QVERIFY_EXCEPTION_THROWN(linea->Agregar(trn), ZCTransaccionException);
    QCOMPARE(quedan(), antes);
}

/// Its lines go with an order that gets another code, and the calls that the server keeps. When one of them refuses,
/// all stay, and the code is free.
void tst_tablas_memoria::codigoNuevo()
{
    auto* lineas = const_cast<ZCMapObjeto*>(Tabla("LINEAS_PEDIDO"));
    auto* pedidos = const_cast<ZCMapObjeto*>(Tabla("PEDIDOS"));
    pedidos->GetCaja()->SetBloqueada(true);
    // Takes away the trigger left by pedidoQueRehusa, without which no order could change. Asking
    // for position 0 until there is none works because the rest move up.
    while (ZCMapObjeto* queRehusa = pedidos->GetObjetoEn(moTrigger, 0))
        pedidos->DeleteObjeto(queRehusa);
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}, {"ID", "70"}}), otro = Nueva("PEDIDOS", {{"ID", "72"}});
    QVERIFY(pedido->Agregar(0));
    std::vector<std::unique_ptr<ZCClientFicha>> suyas;
    suyas.push_back(Nueva("LLAMADAS", {{"PEDIDO", "70"}}));
    for (const char* cantidad : {"2", "13"})
        suyas.push_back(Nueva("LINEAS_PEDIDO", {{"PEDIDO", "70"}, {"CANTIDAD", cantidad}, {"PRECIO", "10"}}));
    for (const auto& suya : suyas)
        QVERIFY(suya->Agregar(0));
    // Puts the state in one text: the order's code and amount, then the code that the call and the
    // lines point to, or a question mark for what cannot be read. The caches are emptied because
    // the call is on the server.
    const auto todos = [&] {
        m_datos->VaciaCaches();
        QStringList codigos{pedido->Leer(pedido->GetDir()) ? Texto(*pedido, "ID") + '=' + Texto(*pedido, "IMPORTE")
                                                           : QString("?")};
        for (const auto& suya : suyas)
            codigos += suya->Leer(suya->GetDir()) ? Texto(*suya, "PEDIDO") : "?";
        return codigos.join(' ');
    };
    // 2 times 10 and 13 times 10 make 150.
    QCOMPARE(todos(), QString("70=150 70 70 70"));
    // The line of 2 accepts the new code and gets the price 11; the line of 13 refuses. If the
    // first were not put back, the amount would be 22 + 130 = 152 instead of 150.
    PonPasos(CrearTriggerTabla(lineas, trgModificacionAnterior),
             {{ciModificarCampo, {"PRECIO", "11"}, {}}, {ciIf, {"#CANTIDAD=13"}, {{ciSetRetornoProcesoNo, {}, {}}}}});
    pedido->SetCampo(Campo(*pedido, "ID"), QString("72"));
    QVERIFY(!pedido->Modificar(0));
    QCOMPARE(pedido->GetRegistro()->GetError(), quint16(ErrorZatp::errorFichaRechazadoPorTrigger));
    QCOMPARE(todos(), QString("70=150 70 70 70"));
    // Adding another order under 72 proves that the refused change has not kept that code in the
    // index.
    QVERIFY(otro->Agregar(0));
    QCOMPARE(Texto(*otro, "ID"), QString("72"));

    lineas->DeleteObjeto(GetTriggerTabla(lineas, trgModificacionAnterior));
    PonPasos(CrearTriggerTabla(lineas, trgModificacionAnterior), {{ciModificarCampo, {"PRECIO", "11"}, {}}});
    // Now 71, since 72 has been taken by the other order.
    pedido->SetCampo(Campo(*pedido, "ID"), QString("71"));
    QVERIFY(pedido->Modificar(0));
    // The trigger has put both prices at 11: 22 + 143 = 165.
    QCOMPARE(todos(), QString("71=165 71 71 71"));
    // Left in place, it would set the price of lines in the tests that follow, and reglaAMedias
    // would find it in first position instead of its own.
    lineas->DeleteObjeto(GetTriggerTabla(lineas, trgModificacionAnterior));
    for (const auto& suya : suyas)
        QVERIFY(suya->Eliminar(0));
    QVERIFY(pedido->Eliminar(0) && otro->Eliminar(0));
}

/// A rule hands a change on to the lines, of which one does not take it: no line has it then, nor the order.
void tst_tablas_memoria::reglaAMedias()
{
    auto* pedidos = const_cast<ZCMapObjeto*>(Tabla("PEDIDOS"));
    auto* deLineas = const_cast<ZCMapObjeto*>(Tabla("LINEAS_PEDIDO"));
    pedidos->GetCaja()->SetBloqueada(true);
    while (ZCMapObjeto* queRehusa = pedidos->GetObjetoEn(moTrigger, 0))
        pedidos->DeleteObjeto(queRehusa);
    // This is the article's rule that pedidoQueRehusa moved to the first place, so that test must
    // have run before. The lines here are then free to name articles without changing their stock.
    deLineas->DeleteObjeto(deLineas->GetObjetoEn(moActualizacion, 0));
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}, {"NOTA", "Antes"}});
    QVERIFY(pedido->Agregar(0));
    std::vector<std::unique_ptr<ZCClientFicha>> lineas;
    for (const char* articulo : {"GRA001", "TES004"}) {
        lineas.push_back(
            Nueva("LINEAS_PEDIDO", {{"PEDIDO", Texto(*pedido, "ID")}, {"ARTICULO", articulo}, {"CANTIDAD", "2"}}));
        QVERIFY(lineas.back()->Agregar(0));
    }
    // Before an order is changed, its lines are loaded and each gets 7 as its quantity, within the
    // same change.
    PonPasos(CrearTriggerTabla(pedidos, trgModificacionAnterior),
             {{ciCargarHistorico,
               {"LINEAS_PEDIDO_ID"},
               {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"CANTIDAD", "7"}, {}}}}}}});
    // Of the two lines just the second one, TES004, refuses, by which time the first may already
    // have its 7.
    PonPasos(CrearTriggerTabla(deLineas, trgModificacionAnterior),
             {{ciIf, {"#ARTICULO=\"TES004\""}, Rehusa("\"De este no hay siete\"")}});
    // Sets the note again on each call, because hay reads the order anew and so brings the stored
    // one back into the record.
    const auto cambia = [&] {
        pedido->SetCampo(Campo(*pedido, "NOTA"), QString("Ahora"));
        return pedido->Modificar(0);
    };
    QVERIFY(!cambia());
    // The order's error carries the line's own phrase, with the name of the line in front, so that
    // the user learns which one refused although he was changing the order.
    QCOMPARE(GetFraseRechazo(pedido->GetRegistro()->GetError()),
             NombraFicha(*lineas.back()->GetRegistro()) + ": De este no hay siete");
    const auto hay = [&] {
        QStringList valores;
        for (const auto& linea : lineas)
            if (linea->Leer(linea->GetDir()))
                valores << Texto(*linea, "CANTIDAD");
        return valores.join(' ') + (pedido->Leer(pedido->GetDir()) ? ' ' + Texto(*pedido, "NOTA") : QString());
    };
    QCOMPARE(hay(), QString("2 2 Antes"));
    // The lines now accept the 7, so that the next failure comes from the order's own rule, after
    // they have been written.
    deLineas->DeleteObjeto(deLineas->GetObjetoEn(moTrigger, 0));
    ZCMapObjeto* regla = pedidos->GetObjetoEn(moTrigger, 0);
    PonPasos(regla, {{ciModificarCampo, {"NOTA", "choose(9,1)"}, {}}}); // which fails behind the lines
    QVERIFY(!cambia());
    QCOMPARE(hay(), QString("2 2 Antes"));
    // Position 1 is the failing step, added behind the loop over the lines. With the loop alone
    // the change goes through, which shows that the two failures have left nothing in its way.
    regla->DeleteObjeto(regla->GetObjetoEn(moInstruccion, 1));
    QVERIFY(cambia());
    QCOMPARE(hay(), QString("7 7 Ahora"));
    for (const auto& linea : lineas)
        QVERIFY(linea->Eliminar(0));
    QVERIFY(pedido->Eliminar(0));
}

/// No server keeps a process from it.
void tst_tablas_memoria::unFormularioConBloqueoMuestraLoQueCambia()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    auto* pedidos = const_cast<ZCMapObjeto*>(Tabla("PEDIDOS"));
    // Removes the rule that reglaAMedias has left on the orders.
    while (ZCMapObjeto* queRehusa = pedidos->GetObjetoEn(moTrigger, 0))
        pedidos->DeleteObjeto(queRehusa);
    Formulario formulario(caja, "EN_MEMORIA", "Pedido", "PEDIDOS", "LOGO", 400, Formulario::Alto(1));
    formulario.Columna(16, 16, 80, 200);
    formulario.Campo("#NOTA");
    formulario.Objeto()->SetEstilos(eoBloqueoDuro);
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}, {"NOTA", "Antes"}});
    QVERIFY(pedido->Agregar(0));
    // The view gets a record of its own for the same order. The change is made through the other
    // one, so the view cannot see it in its own copy.
    auto suya = m_cliente->NuevaFicha("PEDIDOS");
    QVERIFY(suya->Leer(pedido->GetDir()));
    // suya is empty after the move; from here on the record belongs to the processor.
    auto* procesador = new ZCProcesadorFichaClient(std::move(suya));
    procesador->InitObjetoMain(formulario.Objeto());
    const std::unique_ptr<ZCPVControl> vista(ZCPVControl::CrearPVC(procesador, false, nullptr, nullptr));
    QVERIFY(vista);
    // The control belongs to vista, so this pointer is good for as long as vista lives.
    const QWidget* nota = static_cast<ZCPVControlFormulario&>(*vista).GetControl("NOTA");
    QCOMPARE(nota->property("text").toString(), QString("Antes"));
    pedido->SetCampo(Campo(*pedido, "NOTA"), QString("Ahora"));
    QVERIFY(pedido->ModificarNoAsegurada());
    vista->Refrescar();
    QCOMPARE(nota->property("text").toString(), QString("Ahora"));
    QVERIFY(pedido->Leer(pedido->GetDir()) && pedido->Eliminar(0));
}

/// By another view, and through a total.
void tst_tablas_memoria::lasSumasSiguenLoQueCambia()
{
    const auto pedido = Nueva("PEDIDOS", {{"CLIENTE", "1"}});
    QVERIFY(pedido->Agregar(0));
    const auto linea = Nueva("LINEAS_PEDIDO", {{"PEDIDO", Texto(*pedido, "ID")}, {"CANTIDAD", "3"}, {"PRECIO", "2"}});
    QVERIFY(linea->Agregar(0));
    // Shows a list of the single record n with one column, whose footer gives the sum. The record
    // is released to the processor, and the view that is returned belongs to the caller.
    const auto muestra = [this](const char* id, const char* tabla, const char* campo, zdir n) {
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla).release());
        procesador->InitObjetoMain(
            Rejilla(GetEstibador()->GetCaja("ribera.zca"), id, id, tabla, nullptr, {{campo, "", 90, true}}));
        ZCTabladir lista;
        lista.Add(n);
        procesador->SetTabladir(lista);
        return std::unique_ptr<ZCPVControl>(ZCPVControl::CrearPVC(procesador, false, nullptr, nullptr));
    };
    const auto pedidos = muestra("SUMA_PEDIDOS", "PEDIDOS", "#IMPORTE", pedido->GetDir());
    const auto lineas = muestra("SUMA_LINEAS", "LINEAS_PEDIDO", "#CANTIDAD", linea->GetDir());
    QVERIFY(pedidos && lineas);
    const auto suma = [](const std::unique_ptr<ZCPVControl>& vista) {
        return vista->findChild<ZCFootView*>()->model()->headerData(0, Qt::Horizontal).toDouble();
    };
    // The sum arrives through the event loop, so it is waited for: 3 units at 2 make 6. This also
    // lets the first notices pass before the spy begins to count.
    QTRY_COMPARE(suma(pedidos), 6);
    QTRY_COMPARE(suma(lineas), 3);
    // Whoever writes many at once does not keep the views busy with each of them.
    QSignalSpy avisos(GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas);
    // Twenty writes, from 23 down to 4, without returning to the event loop. No quantity comes
    // twice, so a footer that shows 4 has taken in the last one.
    for (int cantidad = 23; cantidad >= 4; --cantidad) {
        linea->SetCampo(Campo(*linea, "CANTIDAD"), cantidad);
        QVERIFY(linea->ModificarNoAsegurada());
    }
    QTRY_COMPARE(suma(lineas), 4);
    // The order's view was not told by its own table's writer but through the total: 4 times 2.
    QTRY_COMPARE(suma(pedidos), 8);
    // One notice for each write would be twenty at least; fewer than ten shows that they are
    // gathered.
    QVERIFY(avisos.size() < 10);
    unsigned int trn = 0;
    QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("Otra cantidad", &trn));
    linea->SetCampo(Campo(*linea, "CANTIDAD"), 5);
    // The commit is reached only if the change was accepted. Here the views must follow a
    // transaction of the caller's as well, to 5 units and an amount of 10.
    QVERIFY(linea->Modificar(trn) && m_cliente->GetRaiz()->FinalizarTransaccion(trn));
    QTRY_COMPARE(suma(lineas), 5);
    QTRY_COMPARE(suma(pedidos), 10);
}

QTEST_MAIN(tst_tablas_memoria)
#include "tst_tablas_memoria.moc"
