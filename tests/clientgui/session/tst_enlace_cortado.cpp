/*
 * Starts a server that is told to fail one request of each command, then calls the client
 * functions that send those commands, one after another. Each operation pairs a command with a
 * lambda and with a mode, which says how often the request may reach the server and whether the
 * call may succeed. The operations share records, keys, lists and a transaction number, and later
 * ones use what earlier ones left, so their order is part of the test. After each, the result, the
 * number of requests and the messages shown are compared with what mode and moment foretell.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/ComandosZatp.h"
#include "core/records/Claves.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCKeydirArray.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QtTest>

/// The link breaks once in every operation: before, during and after the answer. Who reads or searches never notices;
/// what writes or runs is never sent twice, and is told when nobody knows what became of it. Of a commit the server
/// knows.
class tst_enlace_cortado : public QObject
{
    Q_OBJECT
public slots:
    // The number that comes with the text is ignored: the test judges only how many messages there
    // are and how they begin.
    void mensaje(const QString& texto, int) { m_mensajes << texto; }
    void anotado(const QString& texto, int) { m_anotados << texto; }

private slots:
    void initTestCase();
    void operaciones_data();
    void operaciones();

private:
    std::unique_ptr<ClienteRibera> m_ribera;
    QStringList m_mensajes;
    QStringList m_anotados; ///< with names of functions
};

void tst_enlace_cortado::initTestCase()
{
    // SLOT finds its target by text at run time, so a renamed slot or a changed parameter still
    // compiles here, but then m_mensajes stays empty and the checks on messages lose their ground.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                       SLOT(mensaje(QString, int)));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaDebugErrores, this, SLOT(anotado(QString, int)));
    try {
        // A failure here makes Qt Test skip the operations, which could do nothing without the
        // server.
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_enlace_cortado::operaciones_data()
{
    QTest::addColumn<QString>("momento");
    // The word goes as it stands into the options of the server, and "despues" also decides what
    // is expected: only there does the answer arrive whole before the link goes.
    for (const char* momento : {"antes", "durante", "despues"})
        QTest::newRow(momento) << QString(momento);
}

void tst_enlace_cortado::operaciones()
{
    QFETCH(QString, momento);
    using Id = ZCIdentificadorPrimario;
    const Id clientes("CLIENTES"), facturas("FACTURAS"), id("ID"), nombre("NAME"), notas("NOTAS");
    const Id palabras("PALABRAS"), compras("COMPRAS"), articulos("ARTICULOS"), foto("FOTO");
    // Both stay null until the client has entered. The lambdas below hold them by reference and
    // read them when they run, so the list can be built first, as the server's options are made
    // from it.
    ZCMainSucursalRunData* datos = nullptr;
    ZCMainSucursalRunApp* raiz = nullptr;
    unsigned int trn = 0;
    ZCRegFileInfo info;
    ZCTabladir lista, uno;
    // The two customers for the reading of several records and for the processes that take a list.
    uno.SetDirs({1, 2});
    QByteArray clave, claveCompras;
    ZCDato valor;
    std::unique_ptr<ZCRegistro> cliente, articulo, factura, linea;
    const auto contador = [] {
        ZCIdentificadorRef ref;
        ref.SetID("ribera.zcd@ULTIMO_COBRO");
        return ref;
    }();
    // Runs a write on cliente and hands on its result. A failed write must leave buffer and
    // position as they were and set error 1; otherwise it throws, which the loop below turns into
    // a failed test.
    const auto escribe = [&](const std::function<bool(ZCRegistro*)>& f) {
        const QByteArray antes = cliente->GetBuffer();
        const zdir n = cliente->GetDir();
        const bool bien = f(cliente.get());
        // After a lost link the record is as its caller left it.
        return bien || (cliente->GetBuffer() == antes && cliente->GetDir() == n && cliente->GetError() == 1)
                   ? bien
                   : throw Aviso{QString("the record has changed: %1").arg(cliente->GetError())};
    };

    // When the answer is lost, SeRepite means two requests and success, UnaVez one request and
    // failure, SePregunta one request and success, SeRepiteYDice two requests and failure. When
    // the answer arrives, each of the four means one request and success.
    enum EModo {
        SeRepite,
        UnaVez,
        SePregunta,   ///< once, and the server is asked what became of it
        SeRepiteYDice ///< who waits for long work learns that it was begun anew
    };
    struct Operacion
    {
        // Both the planned failure and the count of requests go by this number, so a lambda may
        // send other commands as well without disturbing its own count.
        int comando;
        EModo modo;
        // Returns true only if the call succeeded and, where that is looked at, brought the right
        // content.
        std::function<bool()> haz;
    };
    // Some steps lean on others: claveCompras comes from KeyBuscaIC, valor from VariableGet, and
    // trn from TrnIni, which must precede whatever locks or writes under it. A command also meets
    // its failure the first time it is sent, so a lambda that borrows another command should come
    // after that command's own entry.
    const QList<Operacion> operaciones{
        {ComRun::UtilGetInfoTabla, SeRepite, [&] { return datos->LoadInfoTabla(clientes, info); }},
        {ComRun::FichaMultiLee, SeRepite, [&] { return datos->MultiLeerRegistros(cliente.get(), &uno); }},
        {ComRun::FichaLee, SeRepite,
         [&] {
             // The article read here serves the operations on FOTO and DESCRIPCION further down
             // too.
             articulo->SetDir(1);
             return datos->LeerRegistro(articulo.get());
         }},
        {ComRun::ControlRefresco, UnaVez,
         [&] {
             // The article read in the step before must still be in the cache after a refresh that
             // succeeds, and the cache must be empty after one that fails. Anything put between
             // the two that empties this cache would spoil the check.
             ZCMultiTabladir cambios;
             const bool bien = datos->RunControlRefresco(cambios);
             // What the lost answer has named, nobody will name again.
             return (datos->GetCacheRegistros(articulos)->GetNumeroRegistros() > 0) == bien
                        ? bien
                        : throw Aviso{QStringLiteral("the cache may be old")};
         }},
        {ComRun::ExisteEnIndicesClaveUnica, SeRepite,
         [&] {
             // A new record with the ID of an existing customer: exactly one index has to report
             // the clash.
             ZCRegistro nuevo(cliente->GetTabla());
             nuevo.SetCampo(nuevo.GetDiseno().PosicionCampo(id), QString("3"));
             QList<ZCMapObjeto*> indices;
             return datos->ExisteEnIndicesClaveUnica(&nuevo, indices) && indices.size() == 1;
         }},
        {ComRun::ContGetObjeto, SeRepite, [&] { return datos->LoadCampoObjeto(articulo.get(), foto); }},
        {ComRun::ContMultiGetObjeto, SeRepite,
         [&] {
             QString contenido;
             articulo->GetCampo(articulo->GetDiseno().PosicionCampo(Id("DESCRIPCION")), contenido);
             return datos->LoadMultiCampoObjeto(articulos, {contenido}) &&
                    datos->GetCacheRegistros(articulos)->ContieneCampoObjeto(contenido);
         }},
        {ComRun::KeyBusca, SeRepite, [&] { return datos->BusKey(clientes, id, clave) == 3; }},
        {ComRun::KeyBuscaMultiLeeFicha, SeRepite,
         [&] {
             // One key that exists and one of the same length, filled with 0xFE, that should not:
             // the first must end in lista and the second in faltan.
             ZCKeyArray claves(clave.size()), faltan;
             claves.Add(clave);
             claves.Add(QByteArray(clave.size(), '\xFE'));
             return datos->BusKeyMultiLeerRegistros(cliente.get(), id, claves, lista, faltan) && lista.count() == 1 &&
                    faltan.count() == 1;
         }},
        {ComRun::KeyBuscaLeeFicha, SeRepite,
         [&] { return datos->BusLeeCual(clPrimera, clientes, id, {}, cliente.get()); }},
        {ComRun::KeyBuscaEntreLimites, SeRepite, [&] { return datos->BusTdParte(clientes, id, {}, lista); }},
        {ComRun::KeyBuscaTkEntreLimites, SeRepite,
         [&] {
             ZCKeydirArray claves;
             return datos->BusTkParte(clientes, id, {}, claves) && claves.count() > 0;
         }},
        {ComRun::KeyBuscaPorPalabras, SeRepite,
         [&] { return datos->BusTdPalabras(clientes, palabras, "BAR", true, lista); }},
        {ComRun::KeyBuscaPorTrozos, SeRepite,
         [&] { return datos->BusTdTrozosPalabras(articulos, Id("TROZOS"), "CAF", lista) && lista.count() > 0; }},
        {ComRun::KeyBuscaMultiFicha, SeRepite,
         [&] {
             ZCKeyArray claves(clave.size());
             claves.Add(clave);
             return datos->BusKeyMulti(clientes, id, claves, lista) && lista.count() == 1;
         }},
        {ComRun::BuscaAll, SeRepite, [&] { return datos->BusAll(clientes, lista); }},
        {ComRun::BuscaCampoIgual, SeRepite,
         [&] { return datos->BusCampoIgual(clientes, nombre, QString("x"), lista); }},
        {ComRun::BuscaCampoLimites, SeRepite,
         [&] { return datos->BusCampoLimites(clientes, nombre, QString("A"), QString("Z"), lista) && lista.count(); }},
        {ComRun::KeyBuscaEntreLimitesIC, SeRepite, [&] { return datos->BusTdParteIC(compras, {}, lista); }},
        {ComRun::KeyBuscaIC, SeRepite, [&] { return datos->BusKeyCualIC(clPrimera, compras, {}, &claveCompras) > 0; }},
        {ComRun::KeyBuscaLeeFichaIC, SeRepite, [&] { return datos->BusLeeIC(compras, claveCompras, linea.get()); }},
        {ComRun::KeyBuscaPorPalabrasIC, SeRepite, [&] { return datos->BusTdPalabrasIC(compras, "3", true, lista); }},
        {ComRun::KeyBuscaPorTrozosIC, SeRepite, [&] { return datos->BusTdTrozosPalabrasIC(compras, "3", lista); }},
        {ComRun::UtilRegenIndicesTabla, SeRepiteYDice,
         [&] { return datos->RegenerarIndicesTabla(clientes, false, nullptr); }},
        {ComRun::UtilRegenAreaDatosTabla, SeRepiteYDice,
         [&] { return datos->RegenerarDatosTabla(clientes, false, nullptr); }},
        {ComRun::UtilRegenIndiceComplejo, SeRepiteYDice,
         [&] { return datos->RegenerarIndiceComplejo(compras, false, nullptr); }},
        {ComRun::VariableGet, SeRepite, [&] { return raiz->LeeVariableGlobal(contador, -1, valor); }},
        {ComRun::VariableSet, SeRepite, [&] { return raiz->SetVariableGlobal(contador, valor), true; }},
        {ComRun::IsEngancheActivo, SeRepite, [&] { return datos->IsEngancheActivo(); }},
        {ComRun::FichaModificacionNoSegura, UnaVez,
         [&] {
             // The name is changed before escribe takes its copy, so what has to survive a lost
             // link is the record with the change in it, not the one last read.
             cliente->SetDir(5);
             datos->LeerRegistro(cliente.get());
             cliente->SetCampo(cliente->GetDiseno().PosicionCampo(nombre), "Bar Suelto " + momento);
             return escribe([&](ZCRegistro* r) { return datos->ModificarRegistroNoAsegurado(r); });
         }},
        {ComRun::TrnIni, SeRepite, [&] { return datos->IniciarTransaccion("cortes", &trn); }},
        {ComRun::KeyBuscaLockLeeFicha, SeRepite,
         [&] { return datos->BusLockLee(trn, clientes, id, clave, cliente.get()) && cliente->GetDir() == 3; }},
        {ComRun::KeyBuscaLockLeeFichaIC, SeRepite,
         [&] { return datos->BusLockLeeIC(trn, compras, claveCompras, linea.get()); }},
        {ComRun::FichaBloqueaLee, SeRepite,
         [&] {
             // Record 4 stays in cliente, locked under trn, for the modification that comes next.
             cliente->SetDir(4);
             return datos->LockLeerRegistro(trn, cliente.get());
         }},
        {ComRun::FichaModificacion, UnaVez,
         [&] {
             cliente->SetCampo(cliente->GetDiseno().PosicionCampo(nombre), "Bar Cortado " + momento);
             return escribe([&](ZCRegistro* r) { return datos->ModificarRegistro(trn, r); });
         }},
        {ComRun::FichaAlta, UnaVez,
         [&] {
             // A blank record of the same table takes the place of the old one, whose table is
             // asked for before it is destroyed.
             cliente = std::make_unique<ZCRegistro>(cliente->GetTabla());
             return escribe([&](ZCRegistro* r) { return datos->AgregarRegistro(trn, r); });
         }},
        {ComRun::TrnNumeroOperaciones, SeRepite, [&] { return datos->GetNumeroDataOperacionesTransaccion(trn) > 0; }},
        {ComRun::TrnVuelve, SeRepite, [&] { return datos->VuelveTransaccion(trn, 1000); }},
        {ComRun::FichaBaja, UnaVez,
         [&] {
             // BusAll sends a command of its own, whose one failure was spent further up. The list
             // is emptied and filled anew so that its last entry is looked up after the addition.
             lista.LiberarAllBloques();
             datos->BusAll(clientes, lista);
             cliente->SetDir(lista.at(lista.count() - 1)); // the new one has no invoices
             return escribe([&](ZCRegistro* r) { return datos->BorrarRegistro(trn, r); });
         }},
        {ComRun::RunProcesoSinOrigen, UnaVez,
         [&] { return raiz->ServerRunProcesoSinOrigen(Id("EMITIR_FACTURAS"), trn, nullptr, valor, nullptr, nullptr); }},
        {ComRun::RunProcesoFicha, UnaVez,
         [&] {
             // The invoice read here is used once more by the asynchronous process near the end.
             factura->SetDir(1);
             return datos->LeerRegistro(factura.get()) &&
                    raiz->ServerRunProcesoFicha(Id("REPETIR_FACTURA"), trn, factura.get(), nullptr, valor, nullptr,
                                                nullptr);
         }},
        {ComRun::RunProcesoLista, UnaVez,
         [&] {
             return raiz->ServerRunProcesoLista(Id("CLASIFICAR_CLIENTES"), trn, &uno, nullptr, valor, nullptr, nullptr);
         }},
        {ComRun::TrnAbort, SeRepite,
         [&] {
             // Aborts a transaction opened just for this, because trn is still needed by the steps
             // that follow.
             unsigned int otra = 0;
             return datos->IniciarTransaccion("otra", &otra) && datos->AbortarTransaccion(otra);
         }},
        {ComRun::TrnFin, SePregunta,
         [&] {
             // Of the one above nobody knows what it holds.
             if (momento != "despues" && datos->FinalizarTransaccion(trn))
                 return false;
             // Where answers were lost, the commit of trn must be refused, and without a request,
             // since one TrnFin in all is allowed for this step. With "despues" trn is not
             // committed at all. What is tested is therefore the commit of an empty transaction of
             // its own, which must succeed although its answer may be lost.
             unsigned int otra = 0;
             return datos->IniciarTransaccion("otra", &otra) && datos->FinalizarTransaccion(otra);
         }},
        {ComRun::RunProcesoSinOrigenAsincrono, UnaVez,
         [&] { return raiz->ServerRunProcesoSinOrigen_Asincrono(Id("EMITIR_FACTURAS"), nullptr); }},
        {ComRun::RunProcesoFichaAsincrono, UnaVez,
         [&] { return raiz->ServerRunProcesoFicha_Asincrono(Id("REPETIR_FACTURA"), factura.get(), nullptr); }},
        {ComRun::RunProcesoListaAsincrono, UnaVez,
         [&] { return raiz->ServerRunProcesoLista_Asincrono(Id("CLASIFICAR_CLIENTES"), &uno, nullptr); }},
    };
    QStringList opciones;
    // Two hexadecimal digits, small letters, padded with a zero: 26 gives "R1a" and 7 gives "R07".
    const auto orden = [](int comando) { return QStringLiteral("R%1").arg(comando, 2, 16, QLatin1Char('0')); };
    // With "antes", command 26 adds "--fail" and "R1a=antes*1": that request fails one time, and
    // its repetition gets through.
    for (const Operacion& operacion : operaciones)
        opciones << "--fail" << orden(operacion.comando) + '=' + momento + "*1";
    // A new start for each moment, since the failures of the row before are used up. It must come
    // before the client enters.
    m_ribera->Reinicia(opciones);
    const std::unique_ptr<ClienteRun> entra = m_ribera->Entra();
    QVERIFY(entra);
    raiz = entra->GetRaiz();
    datos = static_cast<ZCMainSucursalRunData*>(raiz->GetSucursalHija("ribera.zcd"));
    const ZCMapObjeto* tabla = datos->GetCaja()->GetObjeto(moTabla, clientes);
    // The records are made only now because they need the tables of this session's model.
    cliente = std::make_unique<ZCRegistro>(tabla);
    articulo = std::make_unique<ZCRegistro>(datos->GetCaja()->GetObjeto(moTabla, articulos));
    factura = std::make_unique<ZCRegistro>(datos->GetCaja()->GetObjeto(moTabla, facturas));
    linea = std::make_unique<ZCRegistro>(datos->GetCaja()->GetObjeto(moTabla, Id("LINEAS")));
    // The key of the customer whose ID is "3", which the searches by key expect to find at
    // position 3.
    CalcularBufferClave(tabla, id, {ZCDato(QString("3"))}, clave, modoBusDesde);

    const bool contesta = momento == "despues";
    for (const Operacion& operacion : operaciones) {
        const QString cual = orden(operacion.comando);
        GetGestorSucursalesRun()->CierraSocketsAllSucursales(); // the server may be about to close it
        // Called only to be rid of the requests noted so far, such as those of the sign-in, so
        // that the count below is of this operation.
        m_ribera->Peticiones();
        m_mensajes.clear();
        m_anotados.clear();
        bool bien = false;
        try {
            bien = operacion.haz();
        } catch (const Aviso& aviso) {
            QFAIL(qPrintable(cual + ": " + aviso.texto));
        }
        // Anchored at the start, so only requests of this command count and not, for example, the
        // reading of the invoice that goes before RunProcesoFicha.
        const int veces = m_ribera->Peticiones().filter(QRegularExpression('^' + cual)).size();
        const EModo modo = operacion.modo;
        // The result is judged before the number of requests, and the error of cliente goes into
        // the text whichever record was in use.
        QVERIFY2(bien == (contesta || modo == SeRepite || modo == SePregunta),
                 qPrintable(cual + ' ' + QString::number(cliente->GetError()) + m_mensajes.join('\n')));
        QVERIFY2(veces == (contesta || modo == UnaVez || modo == SePregunta ? 1 : 2),
                 qPrintable(cual + ' ' + QString::number(veces)));
        // The refresh that follows some may meet the link that is just being closed.
        const int deRefresco =
            operacion.comando == ComRun::ControlRefresco ? 0 : m_anotados.filter("RunControlRefresco").size();
        // Messages of a refresh are taken off the end, as many as the notes that name its
        // function: with two messages and one such note, the first remains to be judged. For
        // ControlRefresco itself nothing is taken off, as its message is the one under test.
        const QStringList dichos = m_mensajes.mid(0, m_mensajes.size() - deRefresco);
        const QString dicho = dichos.join('\n');
        // Success must be silent, even if the request was repeated, and failure must bring exactly
        // one message.
        QVERIFY2(bien ? dicho.isEmpty() : dichos.size() == 1 && dicho.startsWith("Error de comunicación"),
                 qPrintable(cual + ": " + dicho));
    }
}

QTEST_MAIN(tst_enlace_cortado)
#include "tst_enlace_cortado.moc"
