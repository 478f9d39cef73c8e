/*
 * Launches searches, filters, pipes, locators, forms and processes in a client of the sample
 * solution and checks what they return, store and say. The tests build their own objects in
 * m_caja, a box that inherits the solution's, and launch them through EjecutarObjeto,
 * EjecutarProceso or the classes that fire lists of objects. Where a view would open,
 * CreaVistaDePrueba supplies one, and the function in VistaDePrueba::usuario answers for the user:
 * true accepts, false cancels. Errors arrive in m_dicho, which init empties before a test. Client,
 * box and stored data last from one test to the next, so counts are compared with counts taken
 * shortly before.
 */
#include "tests/clientgui/runner/VistaDePrueba.h"

#include "basegui/app/ZCMainWindow.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/SendasEsquema.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TuboFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/records/NombraFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/BancoRibera.h"

#include <QDialog>
#include <QProgressBar>
#include <QtTest>

#include <future>
#include <thread>

/// Objects of the sample solution, launched in a client, and the instructions that launch them. The user's part is
/// played by a view of the test.
class tst_lanzar : public QObject, private BancoRibera
{
    Q_OBJECT
public slots:
    void dicho(const QString& texto, int) { m_dicho += texto; }

private slots:
    void initTestCase();
    void init();
    void cleanup();
    void busqueda();
    void lupa();
    void repiteFactura();
    void tuboConRechazos();
    void tuboConFormulaRota();
    void unTuboCopiaElDibujoComoEsta();
    void loQueDaUnTuboSeQueda();
    void losDatosDelTuboSiguenACadaCliente();
    void elTuboEmpiezaComoSusFichas();
    void busquedaConFormulaRota_data();
    void busquedaConFormulaRota();
    void localizadorConFormulaRota();
    void formularios();
    void elige();
    void dispara();
    void listaDeObjetos();
    void unRecorridoVeLoDeAhora();
    void sendas();
    void progresoDeUnHilo();

private:
    // The route may cross links between tables, as in CLIENTE.FORMA_PAGO.DIAS, whereas Pon writes
    // a field of the record itself, found by its position in the design.
    static ZCDato Valor(ZCFicha& ficha, const char* ruta)
    {
        ZCDato valor;
        ficha.GetCampo(QString(ruta), valor);
        return valor;
    }
    static void Pon(ZCFicha& ficha, const char* campo, const ZCDato& valor)
    {
        ficha.SetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(Id(campo)), valor);
    }
    const ZCMapObjeto* Objeto(EMITipoMapObjeto tipo, const char* id) const { return Busca(m_caja, tipo, id); }
    /// Of the test's own box, which sees those of the solution.
    const ZCMapObjeto* Proceso(EMIOrigenDeDatos origen, const char* tabla, const std::vector<Paso>& pasos) const;
    ZCProcesadorLista* Todos(const char* tabla) const;

    ZCMapCaja* m_caja = nullptr;
    QStringList m_dicho;
};

static ZCPVControl* CreaVistaDePrueba(const ZCMapObjeto* objeto, QWidget* padre)
{
    // The flag is true for a grid and false for a form, the two types this function is registered
    // for.
    return new VistaDePrueba(padre, objeto->GetTipo() != moFormulario);
}

void tst_lanzar::initTestCase()
{
    const QString motivo = ArrancaRibera();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    RegistraVista({moFormulario, moRejilla}, CreaVistaDePrueba);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(const QString&, int)));
}

// The user's function is static and often captures locals of a test by reference, so it must not
// outlive that test.
void tst_lanzar::init()
{
    m_dicho.clear();
    VistaDePrueba::usuario = nullptr;
}

// Runs after each test and each data row: a view that a launch has left behind makes the test fail
// here, even if its own checks passed.
void tst_lanzar::cleanup() { QCOMPARE(VistaDePrueba::vivas, 0); }

// Makes a new process at each call. The counter gives P1, P2 and so on, since the box is shared by
// the tests; a null table is for processes without an origin.
const ZCMapObjeto* tst_lanzar::Proceso(EMIOrigenDeDatos origen, const char* tabla, const std::vector<Paso>& pasos) const
{
    static int n = 0;
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, qPrintable(QString("P%1").arg(++n)), "Prueba",
                                 tabla ? Busca(m_caja, moTabla, tabla) : nullptr);
    SetTipoOrigenProceso(proceso, origen);
    PonPasos(proceso, pasos);
    return proceso;
}

// Loads the whole table into a list of the client. A passing record serves just to learn the
// branch and the table's id. The list is made with new and is the caller's to delete.
ZCProcesadorLista* tst_lanzar::Todos(const char* tabla) const
{
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla);
    auto* lista = new ZCProcesadorListaClient(ficha->GetSucursal(), ficha->GetIDTabla());
    ZCTabladir todos;
    ficha->GetSucursal()->BusAll(ficha->GetIDTabla(), todos);
    lista->SetTabladir(todos);
    return lista;
}

// The town typed is that of the first customer, so the search has at least one to find.
void tst_lanzar::busqueda()
{
    const ZCMapObjeto* busqueda = Objeto(moBusqueda, "CLIENTES");
    const std::unique_ptr<ZCProcesadorLista> todos(Todos("CLIENTES"));
    QVERIFY(todos->LeerFicha(todos->GetTabladir().at(0)));
    const QString poblacion = Valor(*todos->GetFicha(), "POBLACION").GetTexto();
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), busqueda);

    VistaDePrueba::usuario = [&](ZCProcesador& p) {
        Pon(*p.GetFicha(), "POBLACION", ZCDato(poblacion));
        return true;
    };
    // Peticiones is called once before the launch and its result dropped, so that what the earlier
    // reads asked does not count: the search itself must take a single request.
    m_ribera->Peticiones();
    bool ok = false;
    const std::unique_ptr<ZCProcesador> hallados(EjecutarObjeto(busqueda, &procesador, ok, nullptr));
    QVERIFY(ok && hallados);
    QCOMPARE(m_ribera->Peticiones().size(), 1);
    // The expected number is counted by hand over the whole table, by the beginning of the town
    // and not by equality, because the search also finds longer names that start the same.
    int cuantos = 0;
    for (const quint32 n : todos->GetTabladir().GetDirs())
        cuantos += todos->LeerFicha(n) && Valor(*todos->GetFicha(), "POBLACION").GetTexto().startsWith(poblacion);
    QCOMPARE(int(static_cast<ZCProcesadorLista&>(*hallados).GetTabladir().count()), cuantos);

    // A user who cancels gives a null result and ok set to false, which is how the caller tells
    // this from a search that found nothing.
    VistaDePrueba::usuario = [](ZCProcesador&) { return false; };
    QVERIFY(!EjecutarObjeto(busqueda, &procesador, ok, nullptr));
    QVERIFY(!ok);
}

void tst_lanzar::lupa()
{
    const std::unique_ptr<ZCProcesadorLista> todos(Todos("CLIENTES"));
    bool ok = false;
    const std::unique_ptr<ZCProcesador> deudores(EjecutarObjeto(Objeto(moLupa, "DEUDORES"), todos.get(), ok, nullptr));
    QVERIFY(ok && deudores);
    const ZCTabladir& lista = static_cast<ZCProcesadorLista&>(*deudores).GetTabladir();
    // Neither empty nor complete: a filter that let everything through, or nothing, would fail
    // here.
    QVERIFY(lista.count() && lista.count() < todos->GetTabladir().count());
}

void tst_lanzar::repiteFactura()
{
    // With a discount, a text of its own, and something that is no article.
    Sesion otro(m_ribera->GetAcceso());
    // The invoice is stored from another session and confirmed before the client reads it, so the
    // client sees it as the work of somebody else.
    Ficha vendida = otro.Nueva("FACTURAS");
    otro.Agrega(vendida.Pon("CLIENTE", 1).Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P"));
    // The lines take the ID of the invoice, so this is called after the invoice has been added and
    // before Confirma, which stores them together.
    const auto agrega = [&](const char* articulo, const char* concepto, int cantidad, int precio, int iva) {
        Ficha linea = otro.Nueva("LINEAS");
        linea.Pon("FACTURA", vendida.Texto("ID")).Pon("ARTICULO", articulo).Pon("CONCEPTO", concepto);
        linea.Pon("CANTIDAD", cantidad).Pon("PRECIO", precio).Pon("DESCUENTO", 5).Pon("IVA", iva);
        otro.Agrega(linea);
    };
    agrega("GRA001", "Molido para filtro", 3, 1, 1); // 16.50, 10 %
    agrega("", "Porte urgente", 1, 12, 21);
    otro.Confirma();
    // Taken after the invoice to repeat is stored and before the process runs, so the difference
    // with the later list is just what the process has made.
    const std::unique_ptr<ZCProcesadorLista> facturas(Todos("FACTURAS"));
    const std::unique_ptr<ZCClientFicha> factura = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(factura->Leer(vendida.GetRegistro().GetDir()));
    const ZCMapObjeto* repetir = Objeto(moProceso, "REPETIR_FACTURA");
    ZCProcesadorFichaClient procesador(factura.get());
    // The process gets a copy of the record; factura stays as it was read and can be compared with
    // the new invoice below.
    procesador.GetFicha()->CopyFrom(factura.get());
    procesador.InitObjetoMain(repetir);
    QVERIFY(procesador.EjecutarProceso(repetir, nullptr, nullptr));
    // Zero means that the process has left no transaction open.
    QCOMPARE(procesador.m_nTransaccion, 0u);

    const std::unique_ptr<ZCProcesadorLista> despues(Todos("FACTURAS"));
    QCOMPARE(despues->GetTabladir().count(), facturas->GetTabladir().count() + 1);
    // Taking the old list away from the new one leaves one entry, as the counts above have shown,
    // and that is the new invoice.
    ZCTabladir una = despues->GetTabladir();
    una.Quitar(facturas->GetTabladir());
    const std::unique_ptr<ZCClientFicha> nueva = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(nueva->Leer(una.at(0)));
    QCOMPARE(Valor(*nueva, "CLIENTE").GetTexto(), Valor(*factura, "CLIENTE").GetTexto());
    QCOMPARE(Valor(*nueva, "SITUACION").GetTexto(), QString("Por emitir"));
    QCOMPARE(Valor(*nueva, "VENCIMIENTO").GetFecha(), QDate::currentDate().addDays(30));
    QStringList lineas;
    for (const Ficha& linea : otro.Lee("LINEAS", "ID", Valor(*nueva, "ID").GetTexto()))
        for (const char* campo : {"ARTICULO", "CONCEPTO", "CANTIDAD", "PRECIO", "DESCUENTO", "IVA"})
            lineas += linea.Texto(campo);
    // Six fields a line. Text, quantity and discount are carried over. The coffee was written with
    // 1 for price and for IVA, yet 16.50 and 10.00 are expected, those of the article; the line
    // without an article keeps its 12 and 21, and its empty code gives the two bars together.
    QCOMPARE(lineas.join('|'), QString("GRA001|Molido para filtro|3|16.50|5.00|10.00||"
                                       "Porte urgente|1|12.00|5.00|21.00"));
    QCOMPARE(m_dicho, QStringList());

    // Where none could be read, none is said to be there.
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, {});
    const ZCMapObjeto* elegida = Objeto(moProceso, "REPETIR_ELEGIDA");
    facturas->SetTabladir({});
    facturas->InitObjetoMain(elegida);
    QVERIFY(facturas->EjecutarProceso(elegida, nullptr, nullptr));
    QCOMPARE(m_dicho, QStringList());
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaEstandar, {});
}

/// Lines cannot be added to an invoice that has been issued.
void tst_lanzar::tuboConRechazos()
{
    const std::unique_ptr<ZCProcesadorLista> lineas(Todos("LINEAS"));
    // Five lines are enough, and they fix the figures that the message must carry: 5 de 5.
    lineas->Recortar(0, 5);
    const std::unique_ptr<ZCClientFicha> emitida = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(emitida->Leer(Todos("FACTURAS")->GetTabladir().at(0)));
    // The test rests on the first invoice of the sample data being an issued one, so that is
    // checked before anything is launched.
    QCOMPARE(Valor(*emitida, "ESTADO").GetTexto(), QString("E"));
    const ZCMapObjeto* tubo = Objeto(moTuboLista, "MISMAS_LINEAS");
    const std::unique_ptr<ZCProcesador> salida(EjecutarObjetoTuboListaInducido(tubo, lineas.get(), emitida.get()));
    QVERIFY(salida);
    // Rejected records are not a failure of the launch: there is an output, with an empty list. A
    // formula that cannot be resolved gives no output at all.
    QCOMPARE(static_cast<ZCProcesadorLista&>(*salida).GetTabladir().count(), 0u);
    QCOMPARE(m_dicho.size(), 1);
    // After the run the list's current record is the last line tried, so its name must stand at
    // the start of a row of the one message.
    const QString ultima = IdentificaFicha(*lineas->GetFicha()->GetRegistro());
    QVERIFY2(m_dicho.constFirst().contains("5 de 5") && m_dicho.constFirst().contains('\n' + ultima + ": "),
             qPrintable(m_dicho.constFirst()));
    QCOMPARE(lineas->m_nTransaccion, 0u);
}

/// Nothing is stored, not even what came before the failure; the user reads once which formula it was, and a process
/// that has launched the pipe ends.
void tst_lanzar::tuboConFormulaRota()
{
    const std::unique_ptr<ZCProcesadorLista> clientes(Todos("CLIENTES"));
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "CLIENTES");
    ZCMapObjeto* deLista = Nuevo(m_caja, moTuboLista, "ROTO", "Roto", tabla);
    SetTablaDestinoTuboLista(deLista, tabla->GetFullID());
    SetUsarContenidoInicialEnDestinoTuboLista(deLista, true);
    // The formula reaches #NADA just for the customer with ID 3 and gives the others their own
    // name, so the failure comes in the middle of the run and not at its first record.
    SetFormulasResolucionCamposEnDestinoTuboLista(deLista, {{Id("NAME"), Formula("if(#ID=3,#NADA,#NAME)")}});
    ZCMapObjeto* deFicha = Nuevo(m_caja, moTuboFicha, "ROTO", "Roto", tabla);
    SetTablaDestinoTuboFicha(deFicha, tabla->GetFullID());
    SetFormulasResolucionCamposEnDestinoTuboFicha(deFicha, {{Id("NAME"), Formula("#NADA")}});
    ZCProcesadorFichaClient cliente(m_cliente->NuevaFicha("CLIENTES"));

    // Looks for one message that names formula and pipe, and for an unchanged number of customers.
    // It compares with the list in clientes, so it has to be called while that list is still
    // whole, and it empties m_dicho for the next case. A check that fails in here leaves the
    // lambda, not the test, which is marked as failed all the same.
    const auto comprueba = [&] {
        QCOMPARE(m_dicho.size(), 1);
        QVERIFY2(m_dicho.constFirst().contains("#NADA") && m_dicho.constFirst().contains("ROTO"),
                 qPrintable(m_dicho.constFirst()));
        QCOMPARE(std::unique_ptr<ZCProcesadorLista>(Todos("CLIENTES"))->GetTabladir().count(),
                 clientes->GetTabladir().count());
        m_dicho.clear();
    };
    for (const auto& caso : {std::make_pair(deLista, static_cast<ZCProcesador*>(clientes.get())),
                             std::make_pair(deFicha, static_cast<ZCProcesador*>(&cliente))}) {
        // Starts as true, so that false can only have come from the launch.
        bool ok = true;
        QVERIFY(!EjecutarObjeto(caso.first, caso.second, ok, nullptr));
        QVERIFY(!ok);
        comprueba();
    }
    const ZCMapObjeto* proceso =
        Proceso(odLista, "CLIENTES", {{ciTuboLista, {"ROTO"}, {}}, {ciSetDatoRetornoProceso, {"5"}, {}}});
    // The step after the pipe would set 5; an empty return value shows that the process ended at
    // the pipe and did not go on.
    clientes->InitObjetoMain(proceso);
    QVERIFY(!clientes->EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(clientes->m_datoRetorno.IsEmpty());
    comprueba();

    SetFormulasResolucionCamposEnDestinoTuboLista(deLista, {{Id("NAME"), Formula("#NAME")}});
    // Counted before Recortar, which cuts the same list to three. With the formula mended, the
    // same process must now add three customers to this number.
    const unsigned int antes = clientes->GetTabladir().count();
    clientes->Recortar(0, 3);
    QVERIFY(clientes->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(std::unique_ptr<ZCProcesadorLista>(Todos("CLIENTES"))->GetTabladir().count(), antes + 3);
}

/// Also one that is too large to be unpacked here.
void tst_lanzar::unTuboCopiaElDibujoComoEsta()
{
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "ARTICULOS");
    ZCMapObjeto* tubo = Nuevo(m_caja, moTuboFicha, "COPIA_FOTO", "Copia la foto", tabla);
    SetTablaDestinoTuboFicha(tubo, tabla->GetFullID());
    // The inner quotes make COPIA and Copia literal texts; #FOTO without them is the field of the
    // article the pipe starts from.
    SetFormulasResolucionCamposEnDestinoTuboFicha(
        tubo, {{Id("ID"), Formula("\"COPIA\"")}, {Id("NAME"), Formula("\"Copia\"")}, {Id("FOTO"), Formula("#FOTO")}});
    ZCProcesadorFichaClient articulo(m_cliente->NuevaFicha("ARTICULOS"));
    // The length is given because there are zeros among the bytes: without it the array would end
    // at the first of them.
    const ZCBuffer foto(QByteArray("\x7f\0\0\0xx", 6));
    articulo.GetFicha()->GetRegistro()->NewCampoObjeto(Id("FOTO"))->SetContenido(foto);
    bool ok = false;
    const std::unique_ptr<ZCProcesador> copia(EjecutarObjeto(tubo, &articulo, ok, nullptr));
    QVERIFY2(ok && copia && copia->GetFicha(), qPrintable(m_dicho.join('|')));
    ZCFicha& ficha = *copia->GetFicha();
    // The copy is read again from where it was stored, and the picture is loaded on its own, so
    // the comparison is with stored bytes and not with those left in memory.
    QVERIFY(ficha.Leer(ficha.GetRegistro()->GetDir()) && ficha.LoadCampoObjeto(Id("FOTO")));
    QCOMPARE(ficha.GetRegistro()->GetCampoObjeto(Id("FOTO"))->GetContenido(), foto);
}

/// A payment is linked to its invoice, of which it would otherwise take all that is open.
void tst_lanzar::loQueDaUnTuboSeQueda()
{
    ZCMapObjeto* tubo = Nuevo(m_caja, moTuboLista, "CENTIMOS", "Céntimos", Busca(m_caja, moTabla, "CLIENTES"));
    SetTablaDestinoTuboLista(tubo, Ref(m_caja, moTabla, "COBROS"));
    SetUsarContenidoInicialEnDestinoTuboLista(tubo, true);
    // The linked field is filled from the record handed to the launch, here the invoice chosen
    // below, and not from the customer being walked.
    SetCampoEnlazadoEnDestinoTuboLista(tubo, Id("FACTURA"));
    SetFormulasResolucionCamposEnDestinoTuboLista(tubo, {{Id("IMPORTE"), Formula("0.01")}});
    const std::unique_ptr<ZCProcesadorLista> facturas(Todos("FACTURAS")), clientes(Todos("CLIENTES"));
    unsigned int n = 0;
    // Stops at the first invoice with more than 1 open, which stays as the current record and is
    // the one passed on. With so much open, two payments of 0.01 fit, and 0.01 cannot be mistaken
    // for the whole amount.
    while (facturas->LeerFicha(facturas->GetTabladir().at(n)) &&
           Valor(*facturas->GetFicha(), "PENDIENTE").GetValor() <= 1)
        ++n;
    clientes->Recortar(0, 2);
    const std::unique_ptr<ZCProcesador> salida(
        EjecutarObjetoTuboListaInducido(tubo, clientes.get(), facturas->GetFicha()));
    QVERIFY2(salida && m_dicho.isEmpty(), qPrintable(m_dicho.join('|')));
    auto& cobros = static_cast<ZCProcesadorLista&>(*salida);
    QCOMPARE(cobros.GetTabladir().count(), 2u);
    for (const quint32 dir : cobros.GetTabladir().GetDirs()) {
        QVERIFY(cobros.LeerFicha(dir));
        QCOMPARE(Valor(*cobros.GetFicha(), "IMPORTE").GetTexto(), QString("0.01"));
        QCOMPARE(Valor(*cobros.GetFicha(), "FACTURA").GetTexto(), Valor(*facturas->GetFicha(), "ID").GetTexto());
        // No formula gives the date: it comes from the initial contents the pipe was told to use.
        QCOMPARE(Valor(*cobros.GetFicha(), "FECHA").GetFecha(), QDate::currentDate());
    }
}

/// What is typed into the form for data holds for all; what has followed it there follows each customer.
void tst_lanzar::losDatosDelTuboSiguenACadaCliente()
{
    ZCMapObjeto* tubo = Nuevo(m_caja, moTuboLista, "CUOTAS", "Cuotas", Busca(m_caja, moTabla, "CLIENTES"));
    SetTablaDestinoTuboLista(tubo, Ref(m_caja, moTabla, "FACTURAS"));
    SetUsarContenidoInicialEnDestinoTuboLista(tubo, true);
    SetFormularioPeticionDatosDestinoTuboLista(tubo, Ref(m_caja, moFormulario, "FACTURA"));
    SetFormulasResolucionCamposEnDestinoTuboLista(tubo, {{Id("CLIENTE"), Formula("#ID")}});
    const std::unique_ptr<ZCProcesadorLista> clientes(Todos("CLIENTES"));
    clientes->Recortar(0, 12);
    // The typed date is not today's, so a date filled in by default would be noticed. The typed
    // due date falls 77 days after it, 74 from today.
    const QDate fecha = QDate::currentDate().addDays(-3), vence = fecha.addDays(77);
    // In the first pass the user types just the date, and in the second also the due date, which
    // then has to be kept in the twelve invoices.
    for (const bool conVencimiento : {false, true}) {
        VistaDePrueba::usuario = [&](ZCProcesador& p) {
            Pon(*p.GetFicha(), "FECHA", ZCDato(fecha));
            if (conVencimiento)
                Pon(*p.GetFicha(), "VENCIMIENTO", ZCDato(vence));
            return true;
        };
        bool ok = false;
        const std::unique_ptr<ZCProcesador> salida(EjecutarObjeto(tubo, clientes.get(), ok, nullptr));
        QVERIFY2(ok && m_dicho.isEmpty(), qPrintable(m_dicho.join('|')));
        auto& facturas = static_cast<ZCProcesadorLista&>(*salida);
        QCOMPARE(facturas.GetTabladir().count(), 12u);
        QSet<QDate> vencimientos;
        for (const quint32 dir : facturas.GetTabladir().GetDirs()) {
            QVERIFY(facturas.LeerFicha(dir));
            ZCFicha& factura = *facturas.GetFicha();
            QCOMPARE(Valor(factura, "FECHA").GetFecha(), fecha);
            const int dias = Valor(factura, "CLIENTE.FORMA_PAGO.DIAS").GetValor().toInt32();
            vencimientos += Valor(factura, "VENCIMIENTO").GetFecha();
            // With terms of 30 days, for example, an untyped due date is today less 3 plus 30,
            // which is 27 days from now; a typed one ignores the terms.
            QCOMPARE(Valor(factura, "VENCIMIENTO").GetFecha(), conVencimiento ? vence : fecha.addDays(dias));
        }
        // Checks the sample as well: if the twelve customers had the same terms, one due date
        // copied to the twelve would pass the comparison above. In the second pass there must be a
        // single date.
        QCOMPARE(vencimientos.size() > 1, !conVencimiento);
    }
}

/// The form for data shows what the records will hold, and what is emptied there is empty in them.
void tst_lanzar::elTuboEmpiezaComoSusFichas()
{
    // The order has to be stored before the pipe runs, since the sample lines are going to belong
    // to it.
    Sesion otro(m_ribera->GetAcceso());
    Ficha pedido = otro.Nueva("PEDIDOS");
    otro.Agrega(pedido.Pon("CLIENTE", 1));
    otro.Confirma();
    ZCMapObjeto* tubo = Nuevo(m_caja, moTuboLista, "MUESTRAS", "Muestras", Busca(m_caja, moTabla, "CLIENTES"));
    const ZCMapObjeto* lineas = Busca(m_caja, moTabla, "LINEAS_PEDIDO");
    SetTablaDestinoTuboLista(tubo, lineas->GetFullID());
    SetUsarContenidoInicialEnDestinoTuboLista(tubo, true);
    // The form needs no contents of its own: it is there so that the launch asks, and the
    // registered view answers whatever the form holds.
    SetFormularioPeticionDatosDestinoTuboLista(tubo,
                                               Nuevo(m_caja, moFormulario, "MUESTRA", "Muestra", lineas)->GetFullID());
    // The quotes turn the ID of the order into a literal text within the formula.
    SetFormulasResolucionCamposEnDestinoTuboLista(tubo, {{Id("PEDIDO"), ZCFormula('"' + pedido.Texto("ID") + '"')}});
    const std::unique_ptr<ZCProcesadorLista> clientes(Todos("CLIENTES"));
    clientes->Recortar(0, 2);
    struct Caso
    {
        QVector<QPair<const char*, ZCDato>> escrito;
        const char* guardado;
    };
    const ZCDato cero(ZCDecimal(0)), grano(QString("GRA001"));
    // The text is article, quantity and price. Untouched, a line has no article, quantity 1 and
    // price 0. Typing GRA001 brings its price, 16.5, and a 0 typed after it must stay, so the
    // article is written before the price. A zero quantity must not go back to 1.
    for (const Caso& caso :
         {Caso{{}, "|1|0"}, Caso{{{"CANTIDAD", cero}}, "|0|0"}, Caso{{{"ARTICULO", grano}}, "GRA001|1|16.5"},
          Caso{{{"ARTICULO", grano}, {"PRECIO", cero}}, "GRA001|1|0"}}) {
        // Used both for the record in the form and for the stored ones, so the two are compared in
        // the same format.
        const auto loQueHay = [](ZCFicha& ficha) {
            return QStringList{Valor(ficha, "ARTICULO").GetTexto(), Valor(ficha, "CANTIDAD").GetTexto(),
                               Valor(ficha, "PRECIO").GetTexto()}
                .join('|');
        };
        VistaDePrueba::usuario = [&](ZCProcesador& p) {
            for (const auto& [campo, valor] : caso.escrito)
                Pon(*p.GetFicha(), campo, valor);
            // If the form does not already show what will be stored, the answer is a cancel; the
            // launch then gives ok as false and the check below prints the expected text.
            return loQueHay(*p.GetFicha()) == caso.guardado;
        };
        bool ok = false;
        const std::unique_ptr<ZCProcesador> salida(EjecutarObjeto(tubo, clientes.get(), ok, nullptr));
        QVERIFY2(ok && m_dicho.isEmpty(), qPrintable(caso.guardado + m_dicho.join('|')));
        auto& hechas = static_cast<ZCProcesadorLista&>(*salida);
        QCOMPARE(hechas.GetTabladir().count(), 2u);
        for (const quint32 dir : hechas.GetTabladir().GetDirs()) {
            QVERIFY(hechas.LeerFicha(dir));
            QCOMPARE(loQueHay(*hechas.GetFicha()), QString(caso.guardado));
        }
    }
}

// A row names the one place whose formula is broken; the other four stay good, so the message can
// only be due to that one.
void tst_lanzar::busquedaConFormulaRota_data()
{
    QTest::addColumn<QByteArray>("donde");
    for (const char* donde : {"active", "from", "to", "all words", "filter"})
        QTest::newRow(donde) << QByteArray(donde);
}

/// It finds nothing, which is not the same as everything: a process that was going to delete what is found ends.
void tst_lanzar::busquedaConFormulaRota()
{
    QFETCH(QByteArray, donde);
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "CLIENTES");
    // The box is shared by the rows, so the place is made part of the id: "all words" gives
    // ROTA_ALL_WORDS. The message is searched for this id.
    const QByteArray id = "ROTA_" + QByteArray(donde).toUpper().replace(' ', '_');
    ZCMapObjeto* busqueda = Nuevo(m_caja, moBusqueda, id.constData(), "Rota", tabla);
    SetIndiceComponenteBusqueda(Nuevo(busqueda, moComponenteBusqueda, "TODOS", "Todos"), Id("ID"));
    ZCMapObjeto* cruzada = Nuevo(busqueda, moComponenteBusqueda, "CRUZADA", "Cruzada");
    // The row for all words goes by the index PALABRAS; the others go by ID, which suits the
    // limits 1 and 9999.
    SetIndiceComponenteBusqueda(cruzada, Id(donde == "all words" ? "PALABRAS" : "ID"));
    SetModoComponenteBusqueda(cruzada, busEntreLimites);
    // Gives #NADA in the place the row names and the good formula elsewhere. In the row "from",
    // the lower limit is #NADA while the upper one is still 9999.
    const auto si = [&](const char* cual, const char* formula) { return Formula(donde == cual ? "#NADA" : formula); };
    SetCondicionActivoComponenteBusqueda(cruzada, si("active", "1"));
    SetFormulasLimiteInicialComponenteBusqueda(cruzada, {si("from", "1")});
    SetFormulasLimiteFinalComponenteBusqueda(cruzada, {si("to", "9999")});
    SetTodasLasPalabrasComponenteBusqueda(cruzada, si("all words", "1"));
    SetFormulaFiltroBusqueda(busqueda, si("filter", "1"));

    // Within this function the name hides the slot of the class, which goes on receiving the
    // messages. It empties the list, since the search is launched twice and must be reported once
    // each time.
    const auto dicho = [&] {
        QCOMPARE(m_dicho.size(), 1);
        QVERIFY2(m_dicho.constFirst().contains("#NADA") && m_dicho.constFirst().contains(id),
                 qPrintable(m_dicho.constFirst()));
        m_dicho.clear();
    };
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), busqueda);
    bool ok = true;
    QVERIFY(!EjecutarObjeto(busqueda, &procesador, ok, nullptr));
    QVERIFY(!ok);
    dicho();

    const unsigned int antes = std::unique_ptr<ZCProcesadorLista>(Todos("CLIENTES"))->GetTabladir().count();
    // The deletion hangs from the search, so it runs over what is found. The process has to end at
    // the search: it returns false, the 5 is not set, and the number of customers stays as it was.
    const ZCMapObjeto* proceso = Proceso(odNinguno, nullptr,
                                         {{ciBusqueda, {id.constData()}, {{ciRecorrerListaEliminandoFichas, {}, {}}}},
                                          {ciSetDatoRetornoProceso, {"5"}, {}}});
    ZCProcesadorSinOrigenClient run(m_cliente->GetRaiz(), proceso);
    QVERIFY(!run.EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(run.m_datoRetorno.IsEmpty());
    dicho();
    QCOMPARE(std::unique_ptr<ZCProcesadorLista>(Todos("CLIENTES"))->GetTabladir().count(), antes);
}

void tst_lanzar::localizadorConFormulaRota()
{
    const ZCMapObjeto* tabla = Busca(m_caja, moTabla, "CLIENTES");
    ZCMapObjeto* localizador = Nuevo(m_caja, moLocalizador, "ROTO", "Roto", tabla);
    SetRejillaLocalizador(localizador, Objeto(moRejilla, "CLIENTES")->GetFullID());
    ZCMapObjeto* indice = Nuevo(localizador, moIndiceLocalizador, "ID", "");
    SetIndiceIndiceLocalizador(indice, Id("ID"));
    // NADA is the formula that cannot be resolved; it belongs to the index by which the locator
    // would look for the customer.
    SetFormulasDeResolucionIndiceLocalizador(indice, {Formula("NADA")});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), localizador);
    // The locator opens a modal dialog, and EjecutarObjeto does not return while it is open. The
    // timer goes on firing inside the dialog's event loop and accepts it, so it must be started
    // before the launch.
    QTimer nadie;
    connect(&nadie, &QTimer::timeout, [] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget()))
            dialogo->accept();
    });
    nadie.start(20);
    bool ok = true;
    QVERIFY(!EjecutarObjeto(localizador, &procesador, ok, nullptr));
    QVERIFY(!ok);
    QCOMPARE(m_dicho.size(), 1);
    QVERIFY2(m_dicho.constFirst().contains("NADA"), qPrintable(m_dicho.constFirst()));
}

void tst_lanzar::formularios()
{
    // What is typed in the form comes back into the record, which is not stored.
    const ZCMapObjeto* pide = Proceso(
        odFicha, "CLIENTES", {{ciPedirFormulario, {"CLIENTE", "OK"}, {}}, {ciSetDatoRetornoProceso, {"OK"}, {}}});
    ZCProcesadorFichaClient cliente(m_cliente->NuevaFicha("CLIENTES"));
    const zdir n = Todos("CLIENTES")->GetTabladir().at(0);
    QVERIFY(cliente.GetFicha()->Leer(n));
    const QString nombre = Valor(*cliente.GetFicha(), "NAME").GetTexto();
    cliente.InitObjetoMain(pide);
    // The user types and then cancels. The process still ends well with OK at zero, and the name
    // typed must not reach the record. This goes first, because accepting changes the record for
    // good.
    VistaDePrueba::usuario = [](ZCProcesador& p) {
        Pon(*p.GetFicha(), "NAME", ZCDato(QString("Otro")));
        return false;
    };
    QVERIFY(cliente.EjecutarProceso(pide, nullptr, nullptr));
    QVERIFY(cliente.m_datoRetorno.GetValor().IsZero());
    QCOMPARE(Valor(*cliente.GetFicha(), "NAME").GetTexto(), nombre);
    VistaDePrueba::usuario = [](ZCProcesador& p) {
        Pon(*p.GetFicha(), "NAME", ZCDato(QString("Otro")));
        return true;
    };
    QVERIFY(cliente.EjecutarProceso(pide, nullptr, nullptr));
    QVERIFY(!cliente.m_datoRetorno.GetValor().IsZero());
    QCOMPARE(Valor(*cliente.GetFicha(), "NAME").GetTexto(), QString("Otro"));
    // Reading the customer again brings the old name back, which shows that accepting the form
    // changed the record in memory and stored nothing.
    QVERIFY(cliente.GetFicha()->Leer(n));
    QCOMPARE(Valor(*cliente.GetFicha(), "NAME").GetTexto(), nombre);

    // The form stores a new master itself.
    const ZCMapObjeto* alta =
        Proceso(odFicha, "FACTURAS",
                {{ciAltaFichaMaestroFormulario, {"CLIENTE", "CLIENTE"}, {{ciSetDatoRetornoProceso, {"#NAME"}, {}}}}});
    const std::unique_ptr<ZCClientFicha> otro = m_cliente->NuevaFicha("CLIENTES");
    // Looks for a tax number already in use, going on until a customer has one that is not empty.
    QString nif;
    for (const quint32 m : Todos("CLIENTES")->GetTabladir().GetDirs()) {
        if (otro->Leer(m) && !(nif = Valor(*otro, "NIF").GetTexto()).isEmpty())
            break;
    }
    // The view stores the customer itself, in the transaction of its processor. The number already
    // in use must be refused and Z1 then taken by the same record; if either goes otherwise the
    // user cancels and the process has no new customer to return.
    VistaDePrueba::usuario = [&](ZCProcesador& p) {
        const auto guarda = [&p](const QString& suyo) {
            Pon(*p.GetFicha(), "NIF", ZCDato(suyo));
            return p.GetFicha()->Agregar(p.m_nTransaccion);
        };
        Pon(*p.GetFicha(), "NAME", ZCDato(QString("Bar Nuevo")));
        return !guarda(nif) && guarda("Z1");
    };
    ZCProcesadorFichaClient factura(m_cliente->NuevaFicha("FACTURAS"));
    factura.InitObjetoMain(alta);
    QVERIFY(factura.EjecutarProceso(alta, nullptr, nullptr));
    // The nested step runs on the new customer, hence its name as the value. The invoice is then
    // linked to that customer, whose number is read through the link.
    QCOMPARE(factura.m_datoRetorno.GetTexto(), QString("Bar Nuevo"));
    QCOMPARE(Valor(*factura.GetFicha(), "CLIENTE.NIF").GetTexto(), QString("Z1"));
}

void tst_lanzar::elige()
{
    const ZCMapObjeto* elige =
        Proceso(odLista, "CLIENTES",
                {{ciSeleccionarFichaDeLista, {"CLIENTES", "OK"}, {{ciSetDatoRetornoProceso, {"#ID"}, {}}}}});
    const std::unique_ptr<ZCProcesadorLista> todos(Todos("CLIENTES"));
    todos->InitObjetoMain(elige);
    // The view will choose position 3, counted from zero, so the sample needs at least four
    // customers. The nested step then runs on the chosen record and returns its ID.
    VistaDePrueba::elegida = 3;
    VistaDePrueba::usuario = [](ZCProcesador&) { return true; };
    QVERIFY(todos->EjecutarProceso(elige, nullptr, nullptr));
    QCOMPARE(todos->GetPosicion(), 3);
    QVERIFY(todos->LeerFicha(todos->GetTabladir().at(3)));
    QCOMPARE(todos->m_datoRetorno.GetTexto(), Valor(*todos->GetFicha(), "ID").GetTexto());

    const ZCMapObjeto* cambia = Proceso(
        odLista, "CLIENTES",
        {{ciModificarFichaSeleccionadaFormulario, {"CLIENTE", "OK"}, {}}, {ciSetDatoRetornoProceso, {"OK"}, {}}});
    // The same list is used again with its position still at 3, which gives the second process a
    // selected record to modify.
    todos->InitObjetoMain(cambia);
    QVERIFY(todos->EjecutarProceso(cambia, nullptr, nullptr));
    QVERIFY(!todos->m_datoRetorno.GetValor().IsZero());
    QCOMPARE(todos->m_nTransaccion, 0u);
}

void tst_lanzar::dispara()
{
    // The search is named by its compound id within the process. The first step makes the handle v
    // for it, and the second fires v and runs its nested step over what was found, so sysListSize
    // is the number of overdue invoices.
    QString id;
    QVERIFY(Total(Objeto(moBusqueda, "VENCIDAS")).GetIDCompuesto(id));
    const QByteArray vencidas = id.toLatin1();
    const std::vector<Paso> pasos = {
        {ciCrearManejadorObjeto, {"v", vencidas.constData()}, {}},
        {ciDispararObjeto, {"v", "0", "OK"}, {{ciSetDatoRetornoProceso, {"sysListSize"}, {}}}}};
    const ZCMapObjeto* proceso = Proceso(odNinguno, nullptr, pasos);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QVERIFY(procesador.m_datoRetorno.GetValor() > ZCDecimal(0));
}

/// What the action "Vencidas" does.
void tst_lanzar::listaDeObjetos()
{
    const QList<ZCIdentificadorTotal> vencidas{Total(Objeto(moBusqueda, "VENCIDAS")),
                                               Total(Objeto(moRejilla, "FACTURAS"))};
    // One view is expected although two objects are fired: the search passes its list on and just
    // the grid opens. The size of the list seen there is the measure for the other ways of firing.
    unsigned int vistas = 0;
    int lanzadas = 0;
    VistaDePrueba::usuario = [&](ZCProcesador& p) {
        ++lanzadas;
        vistas = static_cast<ZCProcesadorLista&>(p).GetTabladir().count();
        return true;
    };
    ZCMetralletaLanzaDialogos dialogos(nullptr, m_cliente->GetRaiz());
    dialogos.DispararObjetos(vencidas, nullptr);
    QCOMPARE(lanzadas, 1);
    QVERIFY(vistas);

    // Without widgets the search still runs and its list comes back to the caller, while the count
    // of views launched stays at 1.
    const std::unique_ptr<ZCProcesador> quedan(dialogos.DispararObjetosSinWidgets(vencidas, nullptr));
    QCOMPARE(lanzadas, 1);
    QCOMPARE(static_cast<ZCProcesadorLista&>(*quedan).GetTabladir().count(), vistas);

    // A grid of customers has nothing to do with invoices.
    dialogos.DispararObjetos({vencidas.first(), Total(Objeto(moRejilla, "CLIENTES")), vencidas.last()}, nullptr);
    // The object that does not fit ends the chain, so the grid of invoices after it is not opened
    // either.
    QCOMPARE(lanzadas, 1);

    VistaDePrueba anfitriona(nullptr, true);
    ZCMetralletaPegaControles pega(&anfitriona, m_cliente->GetRaiz());
    // The grid is given twice and so leaves two controls to collect. Each call of CapturarControl
    // hands one over to the caller, and a third gives null.
    pega.DispararObjetos(vencidas + QList<ZCIdentificadorTotal>{vencidas.last()}, nullptr);
    const std::unique_ptr<ZCPVControl> vista(pega.CapturarControl());
    QCOMPARE(static_cast<ZCProcesadorLista*>(vista->GetProcesadorInterno())->GetTabladir().count(), vistas);
    QVERIFY(std::unique_ptr<ZCPVControl>(pega.CapturarControl()));
    QVERIFY(!pega.CapturarControl());
}

/// From customers to the lines of their invoices.
/// A colleague corrects prices, and a process that goes through them at once has the new ones.
void tst_lanzar::unRecorridoVeLoDeAhora()
{
    // Adds up the prices by walking through the articles without changing them; TOTAL is a number
    // with two decimals.
    ZCMapObjeto* suma = Nuevo(m_caja, moFuncion, "SUMA_PRECIOS", "Suma");
    PonVariable(suma, "TOTAL", tvNumerico, 2);
    PonPasos(suma, {{ciCargarLista,
                     {"ARTICULOS", "ID"},
                     {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"TOTAL", "TOTAL+#PRECIO"}, {}}}}}},
                    {ciSetDatoRetornoProceso, {"TOTAL"}, {}}});
    // The choice comes before the walk.
    ZCMapObjeto* cuenta = Nuevo(m_caja, moFuncion, "CUENTA_CAROS", "Cuenta");
    PonPasos(cuenta, {{ciCargarLista,
                       {"ARTICULOS", "ID"},
                       {{ciFiltrarLista, {"#PRECIO>=1000"}, {}}, {ciSetDatoRetornoProceso, {"sysListSize"}, {}}}}});
    // A processor of its own for each call, so TOTAL starts afresh. If the process fails the
    // result is a default ZCDecimal, which the comparisons below would show.
    const auto da = [&](const ZCMapObjeto* funcion) {
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), funcion);
        return procesador.EjecutarProceso(funcion, nullptr, nullptr) ? procesador.m_datoRetorno.GetValor()
                                                                     : ZCDecimal();
    };
    const ZCDecimal antes = da(suma);
    Sesion colega(m_ribera->GetAcceso());
    // Changes the price of the articles by an amount from the colleague's session, locking a
    // record before it is modified, and returns how many there are. After a rise of 1 that number
    // is also the rise of the sum.
    const auto sube = [&](int cuanto) {
        QList<Ficha> articulos = colega.Lee("ARTICULOS", "ID");
        for (Ficha& articulo : articulos) {
            colega.Bloquea(articulo);
            colega.Modifica(articulo.Pon("PRECIO", articulo.Numero("PRECIO") + ZCDecimal(cuanto)));
        }
        colega.Confirma();
        return ZCDecimal(articulos.size());
    };
    const ZCDecimal articulos = sube(1);
    QVERIFY(articulos > ZCDecimal(10));
    QCOMPARE(da(suma) - antes, articulos);
    // A rise of 1000 takes the articles to the limit of the filter, so the count must be that of
    // the whole table; old prices would leave some out. The same amount is taken off afterwards,
    // so the earlier rise of 1 is what remains.
    sube(1000);
    QCOMPARE(da(cuenta), articulos);
    sube(-1000);

    // What it has chosen by may be old when the user has answered.
    ZCMapObjeto* pregunta = Nuevo(m_caja, moProceso, "PREGUNTA_Y_SUMA", "Suma");
    // Three steps: the articles are filtered by price, the user is asked for a customer, and the
    // articles are loaded again and added up.
    PonVariable(pregunta, "TOTAL", tvNumerico, 2);
    PonPasos(pregunta, {{ciCargarLista, {"ARTICULOS", "ID"}, {{ciFiltrarLista, {"#PRECIO>0"}, {}}}},
                        {ciCargarLista, {"CLIENTES", "ID"}, {{ciSeleccionarFichaDeLista, {"CLIENTES", "OK"}, {}}}},
                        {ciCargarLista,
                         {"ARTICULOS", "ID"},
                         {{ciRecorrerListaSoloLectura, {}, {{ciSetVariableLocal, {"TOTAL", "TOTAL+#PRECIO"}, {}}}}}},
                        {ciSetDatoRetornoProceso, {"TOTAL"}, {}}});
    // The colleague raises prices while the question is open. The sum must include this rise and
    // the earlier one, two for each article; prices kept from the filter would give just one.
    VistaDePrueba::usuario = [&](ZCProcesador&) { return !sube(1).IsZero(); };
    QCOMPARE(da(pregunta) - antes, articulos + articulos);
}

void tst_lanzar::sendas()
{
    // Three tables and a grid for their items are enough: the way between the tables is found by
    // SendasEsquema and not written here.
    ZCMapObjeto* esquema = Nuevo(m_caja, moEsquema, "VENTAS", "Ventas");
    for (const char* tabla : {"CLIENTES", "FACTURAS", "LINEAS"}) {
        ZCMapObjeto* item = esquema->NewObjeto(moEsquemaItem);
        SetTipoEsquemaItem(item, esqTabla);
        SetTablaEsquemaItem(item, Objeto(moTabla, tabla)->GetFullID());
        SetIDObjetoPVCEsquemaItem(item, Total(Objeto(moRejilla, "FACTURAS")));
    }
    const std::unique_ptr<ZCProcesadorLista> clientes(Todos("CLIENTES"));
    const SendasEsquema esquemaDeClientes(esquema, *clientes);
    const QList<SendasEsquema::Senda> sendas = esquemaDeClientes.Busca(Objeto(moTabla, "LINEAS"));
    QVERIFY(!sendas.isEmpty());
    const SendasEsquema::Senda& senda = sendas.first();
    // Two steps, from customers to invoices and from these to their lines; the starting table does
    // not count as one.
    QCOMPARE(senda.size(), 2);
    QCOMPARE(esquemaDeClientes.Describe(senda), QString(R"("Líneas de factura" de los "Facturas" de los "Clientes")"));
    // No customer has been chosen in the list yet, so the walk starts from the whole of it and has
    // to reach as many lines as the table holds.
    const std::unique_ptr<ZCProcesadorLista> todas(esquemaDeClientes.Recorre(senda));
    QVERIFY(todas);
    QCOMPARE(todas->GetTabladir().count(), Todos("LINEAS")->GetTabladir().count());

    // With a position set, the same object starts from that one customer: the name begins in the
    // singular, and there are fewer lines than before.
    clientes->SetPosicion(0);
    QCOMPARE(esquemaDeClientes.GetNombre(senda), QString("Cliente -> Facturas -> Líneas de factura"));
    const std::unique_ptr<ZCProcesadorLista> suyas(esquemaDeClientes.Recorre(senda));
    QVERIFY(suyas);
    QVERIFY(suyas->GetTabladir().count() < todas->GetTabladir().count());
    QCOMPARE(suyas->m_pMOMain, Objeto(moRejilla, "FACTURAS"));
    // A path without steps leads nowhere and gives null, not the starting list.
    QVERIFY(!esquemaDeClientes.Recorre({}));
}

/// What runs in the background shows how far it is in the main window, until it ends.
void tst_lanzar::progresoDeUnHilo()
{
    ZCMainWindow ventana("prueba");
    ventana.show();
    const ZCMapObjeto* proceso = Objeto(moProceso, "EMITIR_FACTURAS");
    // Keeps the thread waiting, with its processor alive and the progress at 40, until the window
    // has been looked at; otherwise the bar could be gone before it is seen.
    std::promise<void> visto;
    std::thread hilo([&] {
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
        procesador.InitProgressBar(proceso);
        procesador.SetPorcentajeRealizado(40);
        visto.get_future().wait();
    });
    // Gives -1 both when there is no bar and when it is hidden, so either counts as no progress
    // shown.
    const auto muestra = [&] {
        const auto* barra = ventana.findChild<QProgressBar*>();
        return barra && barra->isVisible() ? barra->value() : -1;
    };
    // The wait handles events, without which the window could not show what the thread reports.
    // The outcome is kept and checked after the join: a failed QVERIFY returns at once, and
    // destroying a thread not yet joined would end the program.
    const bool llega = QTest::qWaitFor([&] { return muestra() == 40; });
    visto.set_value();
    hilo.join();
    QVERIFY(llega);
    // The bar may go only when later events are handled, so this tries again for a while and does
    // not look just once.
    QTRY_COMPARE(muestra(), -1);
}

QTEST_MAIN(tst_lanzar)
#include "tst_lanzar.moc"
