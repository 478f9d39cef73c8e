/*
 * Qt Test cases that pin down how objects inside a box behave: which properties show or can be
 * edited, what the pick lists offer, and what the helper functions read back. Before a test,
 * init() makes a data box and an application box that inherits it; the test then adds objects with
 * Crea() and reads pick lists with Opciones(). The boxes live in the store behind GetEstibador(),
 * so cleanup() closes them there and the next test builds its own.
 */
#include "core/kinds/Action.h"
#include "core/kinds/Cola.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dll.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/FicheroAdjunto.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QTest>

using Id = ZCIdentificadorPrimario;

/// Variables, processes, functions, events, queues, protocols and what goes with a box.
class TestProcesos : public QObject
{
    Q_OBJECT

private slots:
    void init();
    // Runs after each test function and each data row, also when a check has failed, so
    // identifiers such as "P" or "F" can be used again in the next one.
    void cleanup() { GetEstibador()->CerrarAllCajas(); }

    void scopeOfAVariable();
    void dimensionsOfAnArray();
    void rangeOfAVariable();
    void originOfAProcess();
    void destinationOfAProcess();
    void parametersOfAFunction();
    void endsOfAProtocol();
    void choicesOfAConnection();
    void signalsOfAnObject_data();
    void signalsOfAnObject();
    void numbersForOthers();
    void attachedFiles();

private:
    ZCMapObjeto* Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id);
    static QStringList Opciones(const ZCMapObjeto*, int propiedad);

    // Both pointers are set afresh by init() and are stale once cleanup() has closed the boxes.
    ZCMapCaja* datos = nullptr;
    ZCMapCaja* caja = nullptr;
};

// The box names are part of what the tests expect: a table made in the first box is offered as
// "CLIENTES@Datos". The inheritance is what lets a process in the second box choose that table.
void TestProcesos::init()
{
    datos = GetEstibador()->NewCajaDatos();
    datos->SetNombre(QStringLiteral("Datos"));
    caja = GetEstibador()->NewCajaAplicacion();
    caja->SetNombre(QStringLiteral("Ventas"));
    caja->AddCajaHeredada(datos);
}

// The object first gets whatever its kind starts with, and then its identifier is replaced.
// Nothing else is set, so tests of starting values can rely on it.
ZCMapObjeto* TestProcesos::Crea(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = contenedor->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), false);
    return objeto;
}

// Keeps the texts and drops the values that GetItemsPropiedad() puts beside them. The order is
// kept, so comparing the result also checks how the list is sorted.
QStringList TestProcesos::Opciones(const ZCMapObjeto* objeto, int propiedad)
{
    ZCEnumList items;
    objeto->GetItemsPropiedad(propiedad, items);
    return items.textos;
}

void TestProcesos::scopeOfAVariable()
{
    ZCMapObjeto* global = Crea(datos, moVariable, "CAMBIO");
    // The process between box and variable is what makes this one local; both variables are
    // otherwise created alike.
    ZCMapObjeto* local = Crea(Crea(caja, moProceso, "P"), moVariable, "N");
    QCOMPARE(GetPersistenciaVariable(global), perDisco);
    QVERIFY(global->IsVisiblePropiedad(Variable_Persistencia) && global->IsEnablePropiedad(Variable_Persistencia));
    QCOMPARE(GetPersistenciaVariable(local), perMemoria);
    QVERIFY(!local->IsVisiblePropiedad(Variable_Persistencia) && !local->IsEnablePropiedad(Variable_Persistencia));
    // Decimals depend on the type, not on the scope: the same local variable gains the property as
    // soon as it becomes numeric.
    QVERIFY(!local->IsEnablePropiedad(Variable_Decimales));
    SetTipoVariable(local, tvNumerico);
    QVERIFY(local->IsEnablePropiedad(Variable_Decimales));
}

void TestProcesos::dimensionsOfAnArray()
{
    ZCMapObjeto* variable = Crea(datos, moVariable, "V");
    SetArrayVariable(variable, true);
    // Turning the array on is enough to give it one dimension, without a call to set the number.
    QCOMPARE(GetDimensionesVariable(variable), 1);
    SetDimensionesVariable(variable, 7);
    QCOMPARE(GetDimensionesVariable(variable), 7);
    // An array can't have fewer than one dimension, so 0 is raised to 1. A variable that is no
    // array answers 0, as the last check of this group shows.
    SetDimensionesVariable(variable, 0);
    QCOMPARE(GetDimensionesVariable(variable), 1);
    SetArrayVariable(variable, false);
    QCOMPARE(GetDimensionesVariable(variable), 0);

    QString ruta;
    GetMimeSourceIcosTipoVariable(tvNumerico, ruta, true);
    QCOMPARE(ruta, QStringLiteral(":/Resources/mtv_numericoarray.png"));
    // The path still holds the numeric icon from the call before, so the empty result proves that
    // an unknown type clears it instead of leaving it alone.
    GetMimeSourceIcosTipoVariable(EMITipoVariable(6), ruta, true);
    QCOMPARE(ruta, QString());
}

void TestProcesos::rangeOfAVariable()
{
    ZCMapObjeto* variable = Crea(datos, moVariable, "V");
    SetTipoVariable(variable, tvNumerico);
    SetDecimalesVariable(variable, 2);
    double minimo, maximo;
    GetRangosMinimoMaximoVariable(variable, minimo, maximo);
    QCOMPARE(minimo, 0.0);
    // The largest unsigned 64-bit integer moved two places for the two decimals:
    // 18446744073709551615 / 100, about 1.8e17.
    QCOMPARE(maximo, 18446744073709551615.0 / 100);
    QVERIFY(EstaDentroDelRangoDeLaVariable(variable, 0) && !EstaDentroDelRangoDeLaVariable(variable, 1));
    // A maximum that has been set is taken as it stands: 10 comes back as 10, not divided by 100
    // as the limit of the type is.
    SetMaximoVariable(variable, 10);
    GetRangosMinimoMaximoVariable(variable, minimo, maximo);
    QCOMPARE(maximo, 10.0);
}

void TestProcesos::originOfAProcess()
{
    auto proceso = static_cast<ZCMapObjDeTabla*>(Crea(caja, moProceso, "P"));
    // The type is set before there is a table, on purpose. Until then the process answers
    // odNinguno, but the value is remembered: odLista comes out below once SetIdTabla() has been
    // called, with no second call to set it.
    SetTipoOrigenProceso(proceso, odLista);
    ZCIdentificadorRef tabla;
    QCOMPARE(proceso->GetOrigen(tabla), odNinguno);
    QCOMPARE(GetTipoOrigenProceso(proceso), odNinguno);
    QVERIFY(!proceso->IsVisiblePropiedad(Proceso_Origen));
    QCOMPARE(Opciones(proceso, Proceso_Origen), QStringList());

    const ZCIdentificadorRef clientes = Crea(datos, moTabla, "CLIENTES")->GetFullID();
    proceso->SetIdTabla(clientes);
    QCOMPARE(proceso->GetOrigen(tabla), odLista);
    QCOMPARE(tabla, clientes);
    QCOMPARE(Opciones(proceso, Proceso_Origen), (QStringList{"Ficha", "Lista"}));
    QVERIFY(!proceso->IsEnablePropiedad(Proceso_Lenguaje) && !proceso->IsVisiblePropiedad(Proceso_FicheroScript));
}

void TestProcesos::destinationOfAProcess()
{
    ZCMapObjeto* proceso = Crea(caja, moProceso, "P");
    // Made in the opposite order to the one expected below, so the comparison shows that the
    // tables are listed alphabetically.
    Crea(datos, moTabla, "PEDIDOS");
    const ZCIdentificadorRef clientes = Crea(datos, moTabla, "CLIENTES")->GetFullID();
    QCOMPARE(Opciones(proceso, Proceso_TablaDestino), (QStringList{"CLIENTES@Datos", "PEDIDOS@Datos"}));
    SetTablaDestinoProceso(proceso, clientes);
    SetTipoDestinoProceso(proceso, odFicha);
    ZCIdentificadorRef tabla;
    QCOMPARE(proceso->GetDestino(tabla), odFicha);
    // Taking the table away takes the destination with it: the type that was odFicha now reads
    // odNinguno, and the property that chose it is hidden.
    SetTablaDestinoProceso(proceso, ZCIdentificadorRef());
    QCOMPARE(GetTipoDestinoProceso(proceso), odNinguno);
    QVERIFY(!proceso->IsVisiblePropiedad(Proceso_Destino));
    QCOMPARE(proceso->GetDestino(tabla), odNinguno);
    QVERIFY(tabla.IsEmpty());
}

void TestProcesos::parametersOfAFunction()
{
    ZCMapObjeto* funcion = Crea(caja, moFuncion, "F");
    for (const char* id : {"A", "B", "C", "D"})
        Crea(funcion, moVariable, id);
    // One slot beyond the parameters in use is shown, so that another can be added: none in use
    // shows slot 1, and three in use show slot 4 but not slot 5.
    QVERIFY(funcion->IsVisiblePropiedad(Funcion_Parametro1) && !funcion->IsVisiblePropiedad(Funcion_Parametro2));
    SetIdVariablesFuncion(funcion, {Id("A"), Id("B"), Id("C")});
    QCOMPARE(NumeroParametrosFuncion(funcion), 3);
    QVERIFY(funcion->IsVisiblePropiedad(Funcion_Parametro4) && !funcion->IsVisiblePropiedad(Funcion_Parametro5));
    // A slot offers its own variable and those that no slot uses. Slot 2 holds B, and A and C are
    // taken by slots 1 and 3, which leaves B and D.
    QCOMPARE(Opciones(funcion, Funcion_Parametro2), (QStringList{".Ninguno", "B", "D"}));
    QCOMPARE(funcion->GetObjetoPropiedad(Funcion_Parametro2), funcion->GetObjeto(moVariable, Id("B")));

    // Indexes start at 0, so this empties slot 2. The list can't have gaps: C, which stood behind
    // it, goes too, and of three parameters one is left.
    SetIdVariableFuncion(funcion, 1, Id());
    QVERIFY(GetIdVariableFuncion(funcion, 2).IsEmpty());
    QCOMPARE(NumeroParametrosFuncion(funcion), 1);
    // An index out of range isn't an error to the reader, which gets an empty identifier; the
    // setter refuses it by returning false.
    QVERIFY(GetIdVariableFuncion(funcion, 10).IsEmpty() && !SetIdVariableFuncion(funcion, -1, Id("A")));
}

void TestProcesos::endsOfAProtocol()
{
    ZCMapObjeto* protocolo = Crea(caja, moProtocoloTCP, "TCP");
    QVERIFY(!TieneFormulaPuertoProtocoloTCP(protocolo));
    // The two ends come with the new protocol; the test hasn't created them.
    QCOMPARE(protocolo->GetNumeroObjetos(moIntercomunicador), 2);
    ZCMapObjeto* servidor = GetIntercomunicadorProtocoloTCP(protocolo, comServidor);
    ZCMapObjeto* cliente = GetIntercomunicadorProtocoloTCP(protocolo, comCliente);
    QVERIFY(servidor && cliente);
    QCOMPARE(qAsConst(*cliente).Propiedad<QString>(Intercomunicador_Tipo), QStringLiteral("Cliente"));
    QVERIFY(!servidor->IsVisiblePropiedad(Intercomunicador_Parametro1));
    QVERIFY(cliente->IsVisiblePropiedad(Intercomunicador_Parametro1));

    Crea(protocolo, moVariable, "HOST");
    Crea(protocolo, moVariable, "CLAVE");
    // The variables belong to the protocol, the parent of the client end, and are listed
    // alphabetically although HOST was made first.
    QCOMPARE(Opciones(cliente, Intercomunicador_Parametro1), (QStringList{".Ninguno", "CLAVE", "HOST"}));
    SetIdVariablesIntercomunicador(cliente, {Id("HOST"), Id("CLAVE")});
    QCOMPARE(cliente->GetObjetoPropiedad(Intercomunicador_Parametro2), protocolo->GetObjeto(moVariable, Id("CLAVE")));
    // Same rule as for functions: emptying the first parameter also drops CLAVE behind it, so the
    // count goes from 2 to 0.
    SetIdVariableIntercomunicador(cliente, 0, Id());
    QCOMPARE(NumeroParametrosIntercomunicador(cliente), 0);
    QVERIFY(GetIdVariableIntercomunicador(cliente, 1).IsEmpty());

    // Which end it is depends on its identifier. Once renamed, it has no type, and the search for
    // the client end finds nothing although the object is still there.
    cliente->SetIdentificadorOnly(Id("OTRO"), false);
    QCOMPARE(GetTipoIntercomunicador(cliente), comNinguno);
    QCOMPARE(GetDescripcionTipoIntercomunicador(cliente), QStringLiteral("Ninguno"));
    QVERIFY(!GetIntercomunicadorProtocoloTCP(protocolo, comCliente));
}

void TestProcesos::choicesOfAConnection()
{
    ZCMapObjeto* formulario = Crea(caja, moFormulario, "F");
    Crea(formulario, moControl, "NIF");
    ZCMapObjeto* manejador = Crea(formulario, moEventoSlot, "AL_PULSAR");
    // This action fires a signal and SALIR doesn't, so the list of actions below has this one
    // alone.
    SetComandoAction(Crea(caja, moAction, "AVISAR"), accDispararSignal);
    Crea(caja, moAction, "SALIR");
    ZCMapObjeto* conexion = Crea(formulario, moEventoConnect, "C");

    QCOMPARE(Opciones(conexion, EventoConnect_Control), (QStringList{".Formulario", "NIF"}));
    QCOMPARE(Opciones(conexion, EventoConnect_ManejadorEvento), QStringList("AL_PULSAR"));
    QCOMPARE(Opciones(conexion, EventoConnect_AccionDisparada), QStringList("AVISAR@Ventas"));
    QVERIFY(Opciones(conexion, EventoConnect_Senal).contains("Timer"));
    QVERIFY(!conexion->IsVisiblePropiedad(EventoConnect_AccionDisparada));
    // The action matters just for this signal, so its property stays hidden until the signal is
    // chosen.
    SetSignalEventoConnect(conexion, sgAccionDisparada);
    QVERIFY(conexion->IsVisiblePropiedad(EventoConnect_AccionDisparada));

    SetIDSlotEventoConnect(conexion, Id("AL_PULSAR"));
    QCOMPARE(conexion->GetObjetoPropiedad(EventoConnect_ManejadorEvento), manejador);
    SetIDCompuestoControlEventoConnect(conexion, QStringLiteral("NIF"));
    QCOMPARE(conexion->GetObjetoPropiedad(EventoConnect_Control), formulario->GetObjeto(moControl, Id("NIF")));
}

// The control column is -1 where the kind is not a control and has no control type. The expected
// numbers must be in ascending order, because the test sorts what it finds before comparing.
void TestProcesos::signalsOfAnObject_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<int>("control");
    QTest::addColumn<QList<int>>("signalsDelObjeto");
    QTest::newRow("form") << int(moFormulario) << -1 << QList<int>{8, 9, 10, 11, 12, 14, 23, 29, 32, 33};
    QTest::newRow("frame") << int(moMarco) << -1 << QList<int>{11, 23, 31, 36, 37, 38, 39};
    QTest::newRow("table") << int(moTabla) << -1 << QList<int>{};
    QTest::newRow("button") << int(moControl) << int(ctBoton) << QList<int>{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 13, 32, 33};
    QTest::newRow("list box") << int(moControl) << int(ctListBox) << QList<int>{0, 1, 2, 3, 8, 9, 10, 32, 33};
    QTest::newRow("spacer") << int(moControl) << int(ctEspaciador) << QList<int>{};
    QTest::newRow("control that shows a grid")
        << int(moControl) << int(ctVistaDeDatos)
        << QList<int>{0, 1, 2, 3, 8, 9, 10, 11, 12, 14, 15, 16, 17, 18, 19, 20, 21, 23, 32, 33, 34, 35};
}

void TestProcesos::signalsOfAnObject()
{
    QFETCH(int, kind);
    QFETCH(int, control);
    const bool esControl = kind == moControl;
    ZCMapCaja* suya = kind == moTabla ? datos : caja;
    // A control has to sit inside a form, and a table goes into the data box; the form and the
    // frame go straight into the application box.
    ZCMapObjeto* objeto =
        esControl ? Crea(Crea(caja, moFormulario, "F"), moControl, "C") : Crea(suya, EMITipoMapObjeto(kind), "O");
    if (esControl) {
        objeto->SetDataPropiedadOnly(Control_Tipo, qint8(control));
        const ZCMapObjeto* rejilla = Crea(caja, moRejilla, "R");
        // Every control row gets the grid, the button and the spacer too. The rows show that it
        // adds signals such as 15 to 21 just when the control type is ctVistaDeDatos.
        SetIdObjetoControl(objeto, 0, {moRejilla, rejilla->GetFullID()});
    }
    ZCEnumList items;
    GetSignalsDisponibles(objeto, items);
    // Texts must already arrive sorted. Their order need not follow the numbers, so those are
    // sorted separately before they are compared with the row.
    QStringList ordenados = items.textos;
    std::sort(ordenados.begin(), ordenados.end());
    QCOMPARE(items.textos, ordenados);
    QList<int> numeros;
    for (const QVariant& valor : qAsConst(items.valores))
        numeros.append(valor.toInt());
    std::sort(numeros.begin(), numeros.end());
    QTEST(numeros, "signalsDelObjeto");
}

/// What threads and outside libraries know by numbers of their own.
void TestProcesos::numbersForOthers()
{
    ZCMapObjeto* cola = Crea(caja, moCola, "COLA");
    QCOMPARE(GetPrioridadQtCola(cola), QThread::NormalPriority);
    SetPrioridadCola(cola, priMuyBaja);
    QCOMPARE(GetPrioridadQtCola(cola), QThread::LowestPriority);
    // A priority outside the enumeration falls back to inheriting that of the creating thread.
    SetPrioridadCola(cola, EMIPrioridadCola(-1));
    QCOMPARE(GetPrioridadQtCola(cola), QThread::InheritPriority);

    QCOMPARE(GetConvencionDllDyncall(convARM_ARM), 14);
    QCOMPARE(GetConvencionDllDyncall(convMIPS32_PSPSDK), 12);
    // Here 14 goes in as this program's own number, whereas above it came out as the library's. A
    // number with no convention behind it gives 0.
    QCOMPARE(GetConvencionDllDyncall(EMIConvencionDll(14)), 0);
}

void TestProcesos::attachedFiles()
{
    const auto adjunta = [this](const char* id, quint8 bits, const QString& nombre) {
        ZCMapObjeto* fichero = Crea(caja, moFicheroAdjunto, id);
        SetNumeroBitsFicheroAdjunto(fichero, bits);
        SetFileNameFicheroAdjunto(fichero, nombre);
        return fichero;
    };
    QCOMPARE(GetNumeroBitsFicheroAdjunto(Crea(caja, moFicheroAdjunto, "NUEVO")), 32);
    QCOMPARE(Opciones(adjunta("A", 0, "a.dat"), FicheroAdjunto_Bits), (QStringList{"Todos", "32 bits", "64 bits"}));
    adjunta("B", 32, "b.dat");
    // C has no file name and D climbs out of the folder with "..", so neither may appear in the
    // lists below, whatever bits are asked for.
    adjunta("C", 64, QString());
    adjunta("D", 0, "../../fuera.dat");

    QStringList rutas;
    GetFicherosAdjuntosDeLaCaja(caja, 0, 64, rutas);
    QCOMPARE(rutas, QStringList()); // a box of no site has no folder

    ZCSitio sitio;
    sitio.nombre = QStringLiteral("ventas");
    QString carpeta;
    // The folder comes with its closing separator, since the expected paths are made by simply
    // joining the file name to it.
    QVERIFY(sitio.GetPathLocal(carpeta));
    caja->SetSitio(&sitio);
    // For 64 bits, A matches because it serves both sizes; B is for 32, and C and D are left out
    // for their names.
    GetFicherosAdjuntosDeLaCaja(caja, 0, 64, rutas);
    QCOMPARE(rutas, QStringList(carpeta + "a.dat"));
    // Emptied so that the second list is compared without the paths of the first.
    rutas.clear();
    GetFicherosAdjuntosDeLaCaja(caja, 0, 32, rutas);
    QCOMPARE(rutas, (QStringList{carpeta + "a.dat", carpeta + "b.dat"}));
    // The site is a local variable while the box lives until cleanup(), so the box must let go of
    // the pointer before the function ends.
    caja->SetSitio(nullptr);
}

// The class with Q_OBJECT is declared in a .cpp file, so its generated moc code has to be included
// here, after the class.
QTEST_MAIN(TestProcesos)
#include "tst_kinds_procesos.moc"
