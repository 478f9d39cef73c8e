/*
 * Runs scripts over records, lists and processes in a small world of tables and compares their
 * value, together with the messages and global variables that they leave, with the expected text.
 * The tables and processes are built once, and the records are written anew before each test
 * function or row. Evalua() is the common path: it makes the processor for the wanted origin,
 * publishes the root object and the input to a new engine, runs the script and keeps the exception
 * that the script has left. The later tests make the world refuse operations, or use the script
 * classes straight from C++.
 */
#include "tests/core/process/BancoProcesos.h"

#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZObjectInstance.h"
#include "core/script/ZRegister.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QScriptEngine>
#include <QTemporaryDir>
#include <QtTest>

/// Records, lists and the run in the hands of scripts. Each case is a script; it runs over a client, over all clients
/// or over nothing, and its value is what is looked at.
class tst_guion_fichas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void init();
    void hace_data();
    void hace();
    void laTransaccionDeshechaAcabaElGuion_data();
    void laTransaccionDeshechaAcabaElGuion();
    void fichaOcupada();
    void fechaCopiadaComoTexto();
    void sinEvaluador();
    void bytes();
    void dibujosGrandes();
    void ficheros();

public slots:
    // Has to be a slot, since initTestCase() connects it by name. hace() adds the collected texts
    // to the value of the script.
    void recibe(const QString& texto, int) { m_mensajes += texto; }

private:
    ZCMapObjeto* NuevoProceso(const char* id, const ZCMapObjeto* tabla, EMIOrigenDeDatos origen,
                              const std::vector<Paso>& pasos);
    /// Runs a script over what the process of that origin wants.
    QString Evalua(EMIOrigenDeDatos origen, const QString& guion);

    // The box comes from the Estibador, which closes it at the end. The two tables below live in
    // it and are not freed here.
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_clientes = nullptr;
    ZCMapObjeto* m_pedidos = nullptr;
    // Replaced by init(), so each test or row starts with the same records and without a hook in
    // alOperar.
    std::unique_ptr<MundoProcesos> m_mundo;
    std::exception_ptr m_excepcion; ///< what the last script has left
    QStringList m_mensajes;
};

ZCMapObjeto* tst_guion_fichas::NuevoProceso(const char* id, const ZCMapObjeto* tabla, EMIOrigenDeDatos origen,
                                            const std::vector<Paso>& pasos)
{
    // The process is made in the box and returned so that the caller can add what is special to
    // it, such as a destination.
    ZCMapObjeto* proceso = NuevoObjeto(m_caja, moProceso, id);
    PonDato(proceso, Proceso_Origen, qint8(origen));
    // A process without origin has no table. For the others the cast is unchecked and relies on
    // NuevoObjeto() making a ZCMapObjDeTabla for moProceso.
    if (tabla)
        static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(tabla->GetFullID());
    // The same four variables for each process, so a script can count on them whatever its origin.
    // A is used with an index: setVar('A', 1, 9) writes element 1, and with N at 7 the formula
    // 'A[1]+N' gives 16.
    PonVariable(proceso, "T", tvAlfabetico);
    PonVariable(proceso, "N", tvNumerico);
    PonVariable(proceso, "F", tvFecha);
    PonVariable(proceso, "A", tvNumerico, 2);
    PonInstrucciones(proceso, pasos);
    return proceso;
}

void tst_guion_fichas::initTestCase()
{
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    // Messages sent to the error output reach recibe() from now on. The cases about processes that
    // cannot be run depend on it, as their reason arrives as a message and not as a value.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));

    m_caja = GetEstibador()->NewCajaDatos();
    m_caja->SetAlias("ventas");
    m_clientes = NuevoObjeto(m_caja, moTabla, "CLIENTES");
    // Scripts also name fields by position, so the order counts: ID is 0, NAME 1, SALDO 2, ALTA 3,
    // DOBLE 4 and REGLA 5. A field put among them would shift the numbers in the cases.
    PonCampo(m_clientes, "ID", tcNumerico, 2);
    PonCampo(m_clientes, "NAME", tcAlfa40, 20);
    // Six decimals, so the 0.1234567 that a case writes comes back as 0.123457.
    PonCampo(m_clientes, "SALDO", tcNumerico, 8, 6);
    PonCampo(m_clientes, "ALTA", tcFecha, 3);
    // Calculated from SALDO and not stored by the scripts: with 30 it gives 60, and once SALDO is
    // set to 5 it gives 10 and counts as modified too.
    PonDato(PonCampo(m_clientes, "DOBLE", tcFormulaNumerica, 0), Campo_Formula, ZCFormula("#SALDO*2"));
    ZCMapObjeto* regla = PonCampo(m_clientes, "REGLA", tcObjeto, 8);
    PonDato(regla, Campo_Objeto, qint8(coFormula));
    // The formula kept in REGLA is worked out over a record of this same table, so '#SALDO+1'
    // gives 31 for the first client.
    PonDato(regla, Campo_TablaEnlazada, m_clientes->GetFullID());
    PonDato(PonCampo(m_clientes, "FOTO", tcObjeto, 8), Campo_Objeto, qint8(coDibujo));
    PonDato(PonCampo(m_clientes, "DATOS", tcObjeto, 8), Campo_Objeto, qint8(coBinario));
    PonIndice(m_clientes, "ID", tiClaveUnica, "ID");
    PonIndice(m_clientes, "NOMBRE", tiClaveUnica, "NAME");
    // PALABRAS finds whole words and TROZOS pieces of them. In "EL MOLINO VIEJO" the first finds
    // MOLINO but not MOLINOS, and the second finds IEJ.
    PonIndice(m_clientes, "PALABRAS", tiPalabras, "NAME");
    PonIndice(m_clientes, "TROZOS", tiTrozosDePalabras, "NAME");
    PonCampo(m_clientes, "HORA", tcHora, 3);
    ZCMapObjeto* cita = PonIndice(m_clientes, "CITA", tiAceptaRepetidas, "ALTA");
    // A second part for the index, after ALTA, so that records of one day can differ in their
    // hour. HORA is added as a field before the index that names it.
    PonDato(cita->NewObjeto(moParteIndice), ParteIndice_Campo, ZCIdentificadorPrimario("HORA"));
    ZCMapObjeto* padre = PonCampo(m_clientes, "PADRE", tcNumerico, 2);
    // The table is its own master, which lets a record be overwritten with a copy of the master
    // that it has handed out itself.
    PonDato(padre, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(padre, Campo_TablaEnlazada, m_clientes->GetFullID());

    m_pedidos = NuevosPedidos(m_caja, m_clientes);

    ZCMapObjeto* socios = NuevoObjeto(m_caja, moTabla, "SOCIOS");
    // An extension table adds fields to a client under the same key, so its ID is also the link to
    // CLIENTES.
    PonDato(socios, Tabla_Tipo, qint8(ttExtension));
    ZCMapObjeto* codigo = PonCampo(socios, "ID", tcNumerico, 2);
    PonDato(codigo, Campo_TipoEnlace, qint8(cpMaestro));
    PonDato(codigo, Campo_TablaEnlazada, m_clientes->GetFullID());
    PonDato(PonCampo(socios, "CUOTA", tcNumerico, 2), Campo_ContenidoInicial, ZCFormula("30"));
    // The initial value depends on another field with an initial value: 30 gives 360, while a
    // CUOTA of 5 written by the script gives 60.
    PonDato(PonCampo(socios, "ANUAL", tcNumerico, 4), Campo_ContenidoInicial, ZCFormula("#CUOTA*12"));
    PonIndice(socios, "ID", tiClaveUnica, "ID");
    // Added after SOCIOS exists, because the link needs its full identifier.
    ZCMapObjeto* extension = PonCampo(m_clientes, "EXTENSION_SOCIOS", tcPunteroVirtual, 0);
    PonDato(extension, Campo_TipoEnlace, qint8(cpMaestroExtension));
    PonDato(extension, Campo_TablaEnlazada, socios->GetFullID());

    // Evalua() uses the first three processes as the ones that are running, and they are also
    // targets of runProcess(). DE_FICHA leaves the name of the client in a global variable, which
    // hace() then shows, and DE_LISTA answers no.
    NuevoProceso("SIN_ORIGEN", nullptr, odNinguno, {{ciSetDatoRetornoProceso, {"1"}, {}}});
    NuevoProceso("DE_FICHA", m_clientes, odFicha, {{ciModificarVariableGlobal, {"CAJA@G", "#NAME", ""}, {}}});
    NuevoProceso("DE_LISTA", m_clientes, odLista, {{ciSetRetornoProcesoNo, {}, {}}});
    // It does nothing. It is there to be refused, since its table is not the one of the records at
    // hand.
    NuevoProceso("DE_PEDIDOS", m_pedidos, odFicha, {});
    // Two processes that add 1 to N and then send their input to the output, one for a record and
    // one for a list. The runner cases read both effects: the variable after the run and the
    // result.
    for (const EMIOrigenDeDatos origen : {odFicha, odLista}) {
        ZCMapObjeto* saca = NuevoProceso(origen == odFicha ? "SACA_FICHA" : "SACA_LISTA", m_clientes, origen,
                                         {{ciSetVariableLocal, {"N", "N+1"}, {}},
                                          {origen == odFicha ? ciAddFichaSalida : ciAddListaSalida, {}, {}}});
        PonDato(saca, Proceso_TablaDestino, m_clientes->GetFullID());
        PonDato(saca, Proceso_Destino, qint8(origen));
    }
    // Goes through its list for reading and writing, so that laTransaccionDeshechaAcabaElGuion()
    // can have an operation refused inside a called process.
    NuevoProceso("QUE_ESCRIBE", m_clientes, odLista, {{ciRecorrerListaLecturaEscritura, {}, {}}});
}

void tst_guion_fichas::init()
{
    // A new world for each row, so what a script adds, changes or deletes does not reach the next
    // one.
    m_mundo = std::make_unique<MundoProcesos>();
    m_mensajes.clear();
    const unsigned int trn = m_mundo->Inicia();
    const char* const nombres[] = {"EVA", "ANA", "LUIS"};
    for (int i = 0; i < 3; ++i) {
        FichaMundo ficha(*m_mundo, m_clientes);
        ficha.SetCampo(0, i + 1);
        ficha.SetCampo(1, QString::fromLatin1(nombres[i]));
        // The balances fall as the numbers rise: EVA is 1 with 30, ANA 2 with 20 and LUIS 3 with
        // 10. So ordering by number, by name or by balance gives three different orders.
        ficha.SetCampo(2, 10 * (3 - i));
        QVERIFY(ficha.Agregar(trn));
    }
    for (int i = 0; i < 5; ++i) {
        FichaMundo ficha(*m_mundo, m_pedidos);
        // The orders go to clients 1 and 2 in turn. Client 1 gets the amounts 0, 2 and 4, client 2
        // gets 1 and 3, and client 3 none, which is where the counts 3 and 5 of the cases come
        // from.
        ficha.SetCampo(0, i % 2 + 1);
        ficha.SetCampo(1, i);
        QVERIFY(ficha.Agregar(trn));
    }
    QVERIFY(m_mundo->Finaliza(trn));
}

QString tst_guion_fichas::Evalua(EMIOrigenDeDatos origen, const QString& guion)
{
    // Indexed with the origin itself, so the order must follow the values of the enumeration: 0
    // without origin, 1 for a record and 2 for a list.
    const char* const procesos[] = {"SIN_ORIGEN", "DE_FICHA", "DE_LISTA"};
    // Declared before the engine so that it is destroyed after it, as objects that the script has
    // made over this run may still be in the engine.
    std::unique_ptr<ZCProcesador> procesador;
    QScriptEngine motor;
    ZRegister::registra(&motor);
    ZCZintraRegisterListObjectForScript::registra(&motor);
    registerZObjectInfoClass(&motor);
    registerZTableInfoClass(&motor);
    registerZProcessClass(&motor);
    registerZFinderClass(&motor);
    ZCImagen dibujo(QImage(3, 2, QImage::Format_RGB32));
    // The engine does not take the picture over, since newQObject() leaves ownership with C++
    // unless told otherwise. It lives on the stack of this function.
    motor.globalObject().setProperty("dibujo", motor.newQObject(&dibujo));
    if (origen == odFicha) {
        // The typed pointer is kept because GetFicha() is needed after the processor has passed to
        // the base class pointer.
        auto* ficha = new ProcesadorFichaMundo(*m_mundo, m_clientes);
        procesador.reset(ficha);
        // The first record written by init(), so in these cases entrada is the client EVA.
        ficha->GetFicha()->Leer(1);
    } else if (origen == odLista) {
        procesador.reset(ProcesadorListaMundo::Todos(*m_mundo, m_clientes));
    } else {
        procesador = std::make_unique<ProcesadorSinOrigenMundo>(*m_mundo);
    }
    // The running process has to be set before the root object is made from the processor. Scripts
    // see its variables and its identifier through theRoot.
    procesador->InitObjetoMain(m_caja->GetObjeto(moProceso, QLatin1String(procesos[origen])));
    const std::unique_ptr<ZCZintraRootObjectForScript> raiz(procesador->CrearRootForJavaScript());
    // Has to come before content() is handed to the script as entrada.
    raiz->createInputInterno();
    raiz->Publica(&motor);
    // A short name for the input of the run. Without origin there is no input, and those cases use
    // theRoot instead.
    motor.globalObject().setProperty("entrada", motor.newQObject(raiz->content()));
    const QScriptValue valor = motor.evaluate(guion);
    // Taken out now, because the processor ends with this function. The callers look at it
    // afterwards to know whether the run was broken off.
    m_excepcion = procesador->m_excepcionScript;
    return valor.toString();
}

void tst_guion_fichas::hace_data()
{
    QTest::addColumn<int>("origen");
    QTest::addColumn<QString>("guion");
    QTest::addColumn<QString>("valor");
    // Names and scripts are UTF-8 literals. The columns must be filled in the order in which they
    // were added: origin, script, value.
    const auto caso = [](const char* nombre, EMIOrigenDeDatos origen, const char* guion, const char* valor) {
        QTest::newRow(nombre) << int(origen) << QString::fromUtf8(guion) << QString::fromUtf8(valor);
    };
    // Start of the scripts that work with a record of their own, r, which has a table but has not
    // been read.
    const char* const nuevo = "var r = new ZRegister(theRoot); r.setTable('ventas/CLIENTES');";
    const auto conNuevo = [&](const char* nombre, const char* guion, const char* valor) {
        caso(nombre, odNinguno, QByteArray(nuevo).append(guion).constData(), valor);
    };

    // Fields
    caso("por identificador y por posición", odFicha,
         "[entrada.fieldToString('NAME'), entrada.fieldToString(1), entrada.fieldToInt('SALDO'), entrada.fieldToInt(2),"
         " entrada.fieldToBool(2), entrada.fieldToDouble('DOBLE')].join()",
         "EVA,EVA,30,30,true,60");
    // DOBLE, at position 4, is never written by the script, yet it counts as modified once SALDO
    // changes and gives 5*2 = 10. NAME, at 1, stays unmodified.
    caso("por posición como por identificador", odFicha,
         "entrada.setField('REGLA', '#SALDO'); var s = [entrada.fieldToString(5), entrada.isFieldEmpty(4)];"
         "entrada.setField('SALDO', 5); s.push(entrada.isFieldModified(4), entrada.isFieldModified(5),"
         " entrada.isFieldModified(1), entrada.fieldToInt(4)); s.join()",
         "#SALDO,false,true,true,false,10");
    // Reading a field or variable that does not exist gives the empty value of the wanted type: an
    // empty text, 0, or a date that is not valid. It throws nothing, so the script goes on.
    caso("lo que no existe", odFicha,
         "[entrada.fieldToString('NADA'), entrada.fieldToInt(99), entrada.fieldToString(-1), entrada.isFieldEmpty(-1),"
         " entrada.isFieldModified(99), entrada.varToString('NADA'), entrada.oldFieldToInt('NADA'),"
         " isNaN(entrada.fieldToDate('NADA').getTime()), isNaN(entrada.varToDateTime('NADA').getTime())].join()",
         ",0,,true,false,,0,true,true");
    // Months start at 0 in scripts, so Date(2024, 1, 29) is the 29th of February. The hour 8:05
    // read as a whole number gives its seconds, 8*3600 + 5*60 = 29100, and it has to survive being
    // read and written back.
    caso("cada tipo se escribe como es", odFicha,
         "entrada.setField('SALDO', 0.1234567); var s = entrada.fieldToDouble('SALDO');"
         "entrada.setField(2, 7); entrada.setField('NAME', true); var b = entrada.fieldToBool('NAME');"
         "entrada.setField('NAME', 7); entrada.setField('ALTA', new Date(2024, 1, 29, 8, 5));"
         "entrada.setField('HORA', new Date(2024, 1, 29, 8, 5)); entrada.setField('HORA', entrada.fieldToTime('HORA'));"
         "[s, b, entrada.fieldToInt(2), entrada.fieldToString(1), entrada.fieldToDate('ALTA').getDate(),"
         " entrada.fieldToInt('HORA')].join()",
         "0.123457,true,7,7,29,29100");
    // The order reads a field of its client inside the transaction and sees the change. After the
    // rollback the same reading must give the old name, so a master kept from before may not be
    // used again.
    caso("lo deshecho no se ve en los maestros", odNinguno,
         "var r = new ZRegister(theRoot); r.setTable('ventas/PEDIDOS'); r.readRegister('CLI', [1], 0);"
         "theRoot.beginTrans('a'); var m = r.readLockingMaster('CLIENTE'); m.setField('NAME', 'OTRO');"
         "m.modifyRegister(); var s = r.fieldToString('CLIENTE.NAME'); theRoot.rollbackTrans();"
         "[s, r.fieldToString('CLIENTE.NAME')].join()",
         "OTRO,EVA");
    // Writing null empties a field, a variable or one element of an array variable. It must not
    // become the text "null".
    caso("null vacía", odFicha,
         "entrada.setField('SALDO', null); entrada.setField(1, null); theRoot.setVar('T', 'x');"
         "theRoot.setVar('T', null); theRoot.setVar('A', 0, 3); theRoot.setVar('A', 0, null);"
         "[entrada.isFieldEmpty('SALDO'), entrada.fieldToString(1), theRoot.varToString('T'),"
         " theRoot.varToInt('A', 0)].join()",
         "true,,,0");
    // As a field name null counts as a field that does not exist, and a list ignores it in
    // append() and remove().
    caso("null no es ningún campo ni ficha", odFicha,
         "var t = entrada.tableInfo(), l = entrada.loadPlurals('X') || new ZRegisterList(theRoot);"
         "l.append(null); l.remove(null);"
         "[entrada.fieldToString(null), entrada.fieldToInt(null), entrada.isFieldEmpty(null),"
         " entrada.oldFieldToString(null), t.fieldName(null)].join()",
         ",0,true,,");
    // Writing a field leaves its former value within reach: after SALDO goes from 30 to 5, the old
    // one is still 30, by name and by position.
    caso("el valor de antes", odFicha,
         "var m = entrada.isModified(); entrada.setField('SALDO', 5);"
         "[m, entrada.isModified(), entrada.oldFieldToInt('SALDO'), entrada.oldFieldToInt(2), entrada.fieldToInt(2),"
         " entrada.isFieldModified(2), entrada.isFieldModified('NAME')].join()",
         "false,true,30,30,5,true,false");
    // A write that finds no field must leave no trace, not even the mark that the record has been
    // modified.
    caso("escribir donde no hay campo", odFicha,
         "entrada.setField('NADA', 5); entrada.setField(-1, 5); entrada.setField(99, 5); entrada.isModified()",
         "false");
    caso("fórmula en un campo", odFicha,
         "entrada.setField('REGLA', '#SALDO+1'); [entrada.calcDynamicFormula('REGLA'),"
         " entrada.calcDynamicFormula('NAME'), entrada.calcDynamicFormula('NADA')].join()",
         "31,,");
    // A picture sent to a text field is ignored, and emptying a picture that is already empty is
    // no change. The record counts as modified from the first real picture on, whose width is the
    // 3 given in Evalua().
    caso("dibujos", odFicha,
         "var s = [entrada.fieldToImage('FOTO').isNull(), entrada.fieldToImage('NADA')]; entrada.setFieldImage('NAME', "
         "dibujo);"
         "entrada.setFieldImage('FOTO', null); s.push(entrada.isModified()); entrada.setFieldImage('FOTO', dibujo);"
         "s.push(entrada.isModified(), entrada.fieldToImage('FOTO').width()); s.join()",
         "true,,false,true,3");

    // The table
    conNuevo(
        "sin tabla",
        "var n = new ZRegister(theRoot); n.setField('NAME', 'X');"
        "[n.addRegister(), n.errorNumber(), n.errorMessage(), n.readFirstRegister('ID'), n.errorNumber(), n.exist(),"
        " n.isFieldEmpty('NAME'), n.readMaster('ID'), n.loadPlurals('X'), n.setTable('ventas/NADA'),"
        " new ZRegister().setTable('ventas/CLIENTES')].join()",
        "false,10,,false,10,false,true,,,false,false");
    // setTable() answers true, but a record received from the run keeps its table and its
    // contents.
    caso("la ficha recibida conserva su tabla", odFicha,
         "[entrada.setTable('ventas/PEDIDOS'), entrada.fieldToString('NAME')].join()", "true,EVA");
    // Copying needs the same table on both sides. An order cannot take a client, and neither null
    // nor a record without table can be copied, while copying a record onto itself is allowed.
    conNuevo("copiar",
             "r.readFirstRegister('ID'); var c = new ZRegister(theRoot), p = new ZRegister(theRoot);"
             "p.setTable('ventas/PEDIDOS');"
             "[c.copyFrom(r), c.fieldToString('NAME'), c.exist(), p.copyFrom(r), p.copyFrom(null),"
             " c.copyFrom(new ZRegister(theRoot)), c.copyFrom(c)].join()",
             "true,EVA,true,false,false,false,true");

    // The source is a master that belongs to the record being overwritten, so it must not be lost
    // halfway through the copy. PADRE is 2, hence the name ANA.
    caso("copiar el maestro propio", odFicha,
         "entrada.setField('PADRE', 2); entrada.copyFrom(entrada.readMaster('PADRE')) + entrada.fieldToString('NAME')",
         "trueANA");

    // Reading
    conNuevo(
        "leer por índice",
        "var s = []; r.readRegister('NOMBRE', ['LUIS', 'sobra'], ZRegister.SearchThis); s.push(r.fieldToInt('ID'));"
        "s.push(r.readNextRegister('NOMBRE'), r.errorNumber(), r.errorMessage());"
        "r.readFirstRegister('NOMBRE'); do s.push(r.fieldToString('NAME')); while (r.readNextRegister('NOMBRE'));"
        "r.readLastRegister('ID'); s.push(r.fieldToInt('ID'), r.readPrevRegister('ID'), r.fieldToInt('ID'));"
        "s.push(r.readRegister('NADA', [1], 0), r.errorNumber(), r.readRegister('ID', [1], 99)); s.join()",
        "3,false,6,Error lectura,ANA,EVA,LUIS,3,true,2,false,6,false");

    // Until then people add up in it. What the script has written stays, and the rest follows.
    caso("la que no se halla se estrena al añadirla", odNinguno,
         "var r = new ZRegister(theRoot), s = []; r.setTable('ventas/SOCIOS'); theRoot.beginTrans('prueba');"
         "function alta(id, campo, valor) { r.readRegister('ID', [id], 0); r.setField('ID', id);"
         " if (campo) r.setField(campo, r.fieldToInt(campo) + valor); r.addRegister();"
         " s.push(r.fieldToInt('ID') + ':' + r.fieldToInt('CUOTA') + ':' + r.fieldToInt('ANUAL')); }"
         "alta(1); alta(2, 'CUOTA', 5); alta(3, 'CUOTA', 0); alta(4, 'ANUAL', 7);"
         "var c = new ZRegister(theRoot); c.setTable('ventas/SOCIOS', false); c.setField('ANUAL', 6);"
         "r.readRegister('ID', [6], 0); r.copyFrom(c); r.setField('ID', 6); r.addRegister(); "
         "s.push(r.fieldToInt('CUOTA'));"
         "r.setTable('ventas/SOCIOS', false); alta(5); theRoot.rollbackTrans(); s.join()",
         "1:30:360,2:5:60,3:0:0,4:30:7,0,5:0:0");
    // The record is added inside the transaction and found there by its words before anything is
    // committed. A search that fails also empties the record, so its ID reads 0.
    conNuevo(
        "leer por una palabra",
        "theRoot.beginTrans('prueba'); r.setField('ID', 7); r.setField('NAME', 'EL MOLINO VIEJO'); r.addRegister();"
        "var s = []; ['MOLINO', 'MOLINOS', 'ANA'].forEach(function(p) { s.push(r.readRegister('PALABRAS', [p], 0),"
        " r.fieldToInt('ID')) }); s.push(r.readRegister('TROZOS', ['IEJ'], 0), r.fieldToInt('ID'));"
        "theRoot.rollbackTrans(); s.join()",
        "true,7,false,0,true,2,true,7");
    // Two records of the same day, one with an hour and one without. The reader starts from a
    // record with nothing but the day set, and must pass through both once and then stop.
    conNuevo("seguir desde un día",
             "theRoot.beginTrans('prueba'); ['10:00', ''].forEach(function(hora, i) { r.setField('ID', 7 + i);"
             " r.setField('NAME', 'N' + i);"
             " r.setField('ALTA', '2027-01-05'); r.setField('HORA', hora); r.addRegister() });"
             "var d = new ZRegister(theRoot), s = []; d.setTable('ventas/CLIENTES'); d.setField('ALTA', '2027-01-05');"
             "while (d.readNextRegister('CITA')) s.push(d.fieldToInt('ID')); theRoot.rollbackTrans(); s.join()",
             "7,8");
    // The last four searches use the modes 1 to 4. Mode 1 from client 1 goes to the next higher
    // key, with amount 1, and mode 2 from client 2 to the next lower one, with amount 4. Modes 3
    // and 4 accept the key itself and give the first and the last order of client 1, 0 and 4.
    caso("claves repetidas", odNinguno,
         "var p = new ZRegister(theRoot), s = []; p.setTable('ventas/PEDIDOS');"
         "s.push(p.readRegister('CLI', [2], 0), p.fieldToInt('IMPORTE'), p.readNextRegister('CLI'),"
         " p.fieldToInt('IMPORTE'), p.readRegister('CLI', [0], 0), p.exist(), p.readRegister('CLI', [9], 0));"
         "for (var cual = 1; cual <= 4; cual++) s.push(p.readRegister('CLI', [cual == 2 ? 2 : 1], cual) &&"
         " p.fieldToInt('IMPORTE')); s.join()",
         "true,1,true,3,false,false,false,1,4,0,4");

    // Writing
    conNuevo("hace falta una transacción",
             "r.setField('ID', 9); [r.addRegister(), r.errorNumber(), r.errorMessage(), r.isOK()].join()",
             "false,2,Error: No hay transacción en curso,false");
    // Number 1 is taken, so adding it again fails with "Error alta". The failure does not end the
    // transaction, which can still be committed.
    conNuevo("alta, modificación y baja",
             "theRoot.beginTrans('prueba'); r.setField('ID', 9); var s = [r.addRegister(), r.exist()];"
             "r.setField('NAME', 'SARA'); s.push(r.modifyRegister()); r.readRegister('ID', [9], 0);"
             "s.push(r.fieldToString('NAME'), r.deleteRegister(), r.readRegister('ID', [9], 0)); r.setField('ID', 1);"
             "s.push(r.addRegister(), r.errorMessage(), theRoot.commitTrans()); s.join()",
             "true,true,true,SARA,true,false,false,Error alta,true");
    // Closing without an open transaction and opening a second one both answer false. The refused
    // second one leaves the first open, so the rollback that follows succeeds.
    caso("una transacción a la vez", odNinguno,
         "[theRoot.commitTrans(), theRoot.rollbackTrans(), theRoot.beginTrans('a'), theRoot.beginTrans('b'),"
         " theRoot.existTrans(), theRoot.rollbackTrans(), theRoot.existTrans()].join()",
         "false,false,true,false,true,true,false");

    // Related records
    caso("maestros", odNinguno,
         "var p = new ZRegister(theRoot); p.setTable('ventas/PEDIDOS'); p.readRegister('CLI', [2], 3);"
         "var m = p.readMaster('CLIENTE'), s = [m.fieldToString('NAME'), p.readMaster('IMPORTE'),"
         " p.readLockingMaster('CLIENTE').exist(), m.exist()]; theRoot.beginTrans('');"
         "p.readLockingMaster('CLIENTE'); s.push(m.exist()); p.setField('CLIENTE', 8); p.readMaster('CLIENTE');"
         "s.push(m.exist()); s.join()",
         "ANA,,false,false,true,false");
    // Client 1 has the amounts 0, 2 and 4, so there are three orders and the second has 2. A
    // relation that does not exist gives an empty list and not null.
    caso("plurales", odFicha,
         "var l = entrada.loadPlurals('PEDIDOS_CLI'); [l.size(), l.readAt(1).fieldToInt('IMPORTE'),"
         " entrada.loadPlurals('NADA').size()].join()",
         "3,2,0");
    // An extension needs a transaction to be added, and is stored at once with its initial CUOTA
    // of 30. Adding it again gives nothing because it is there already. After it has been deleted,
    // reading it gives nothing too.
    caso("extensiones", odFicha,
         "var t = 'ventas/SOCIOS', s = [entrada.addRegisterExtension(t), entrada.readRegisterExtension(t)];"
         "theRoot.beginTrans(''); var e = entrada.addRegisterExtension(t); s.push(e.fieldToInt('CUOTA'), e.exist());"
         "e.setField('CUOTA', 40); s.push(e.modifyRegister(), entrada.addRegisterExtension(t),"
         " entrada.readRegisterExtension(t).fieldToInt('CUOTA'), entrada.readLockingRegisterExtension(t).exist(),"
         " entrada.deleteRegisterExtension(t), entrada.readRegisterExtension(t), entrada.readRegisterExtension('x'));"
         "s.join()",
         ",,30,true,true,,40,true,true,,");

    // Lists
    const char* const dirs = "function dirs(l) { var s = []; for (var i = 0; i < l.size(); ++i)"
                             " s.push(l.readAt(i).fieldToInt('ID')); return s.join(' '); }";
    // Puts the function dirs() before the script. It gives the client numbers with blanks between
    // them, so that in the result the commas separate the steps and not the records.
    const auto conLista = [&](const char* nombre, const char* guion, const char* valor) {
        caso(nombre, odLista, QByteArray(dirs).append(guion).constData(), valor);
    };
    // By balance the order is LUIS, ANA, EVA, that is 3 2 1, and by name 2 1 3. invert() turns the
    // present order round, which gives 3 1 2.
    conLista("orden",
             "var s = []; entrada.sort('SALDO'); s.push(dirs(entrada)); entrada.sort(['NAME', 'SALDO']);"
             "s.push(dirs(entrada)); entrada.invert(); s.push(dirs(entrada)); s.join()",
             "3 2 1,2 1 3,3 1 2");
    // A list takes records of its own table and each of them once, so o holds just client 3 after
    // four calls to append(). Lists of another table change nothing in append() or cross(), and
    // positions outside the list change nothing in removeAt().
    conLista("juntar, cruzar y quitar",
             "var o = new ZRegisterList(theRoot), p = new ZRegisterList(theRoot), s = [];"
             "o.setTable('ventas/CLIENTES'); p.setTable('ventas/PEDIDOS'); p.load('CLI', [1]);"
             "o.append(entrada.readAt(2)); o.append(entrada.readAt(2)); o.append(p.readAt(0)); o.append(null);"
             "s.push(dirs(o)); entrada.remove(o); s.push(dirs(entrada)); entrada.append(o); entrada.append(o);"
             "entrada.append(p); s.push(dirs(entrada)); entrada.removeAt(-1); entrada.removeAt(3); entrada.removeAt(0);"
             "s.push(dirs(entrada)); entrada.cross(p); entrada.cross(o); s.push(dirs(entrada));"
             "entrada.remove(entrada.readAt(0)); s.push(entrada.size()); s.join()",
             "3,1 2,1 2 3,2 3,3,0");
    // readAt() hands out the same object each time, so r shows client 1 after the list has read
    // position 0. A position outside the list empties it with error 9. Once unsaved records have
    // been appended, position 3 exists but cannot be read, which is error 8.
    conLista("leer una ficha",
             "var r = entrada.readAt(1), s = [r.fieldToInt('ID'), entrada.readAt(0) == r, r.fieldToInt('ID'), "
             "r.deleteLater]; "
             "entrada.readAt(-1);"
             "s.push(r.errorNumber(), r.exist()); entrada.readAt(3); s.push(r.errorMessage());"
             "entrada.append(new ZRegister(theRoot)); var v = new ZRegister(theRoot); v.setTable('ventas/CLIENTES');"
             "entrada.append(v); entrada.readAt(3); s.push(r.errorNumber(), r.isOK()); s.join()",
             "2,true,1,,9,false,Error index fuera de rango,8,false");
    // The split has to use the balance as it was written a moment before. Client 2 goes from 20 to
    // 10 and shares a part with client 3, which leaves the parts 10 and 30. A list without records
    // gives no parts.
    conLista("partir",
             "entrada.readAt(0); theRoot.beginTrans(''); var r = entrada.readLockingAt(1); r.setField('NAME', 'EVA2');"
             "r.setField('SALDO', 10); r.modifyRegister();"
             "var s = []; entrada.multiSplit('SALDO').forEach(function(p) { s.push(p.title() + ':' + dirs(p)); });"
             "entrada.clear(); s.push(entrada.multiSplit('SALDO').length); s.join()",
             "10:2 3,30:1,0");
    // The three clients have five orders between them, and the masters of those orders are clients
    // 1 and 2, each once. SALDO is no link, so it leads to an empty list.
    conLista("plurales y maestros",
             "var p = entrada.loadPlurals('PEDIDOS_CLI'); [p.size(), dirs(p.loadMasters('CLIENTE')),"
             " entrada.loadPlurals('NADA').size(), entrada.loadMasters('SALDO').size()].join()",
             "5,1 2,0,0");
    // A search that finds nothing empties the list as well as answering false, so the three
    // clients from before are gone.
    conLista("lo que no se encuentra", "[entrada.load('ID', [77]), entrada.size(), entrada.load('NADA', [1])].join()",
             "false,0,false");
    // A list without table accepts all these calls and does nothing. A table that cannot be found
    // is refused by setTable() and leaves it in that state.
    conLista("sin tabla",
             "var l = new ZRegisterList(theRoot); l.append(entrada); l.clear(); l.invert(); l.remove(entrada);"
             "[l.size(), l.pos(), l.readAt(0), l.load('ID', []), l.multiSplit('ID').length,"
             " l.loadPlurals('X'), l.userName(), l.varToInt('N'), l.setTable('x'), l.setTable('x/NADA')].join()",
             "0,0,,false,0,,,0,false,false");

    // The records and lists that made these results are dropped at once, so gc() may collect them
    // while the results are still in use. A round adds 3 orders of client 1, no masters because
    // PADRE is empty, and 1 record from the split by ID, so 50 rounds give 200.
    caso("lo entregado vive mientras se usa", odNinguno,
         "function nueva(clase, tabla) { var o = new clase(theRoot); o.setTable('ventas/' + tabla); return o; }"
         "function ficha() { var r = nueva(ZRegister, 'CLIENTES'); r.readFirstRegister('ID'); return r; }"
         "function lista() { var l = nueva(ZRegisterList, 'CLIENTES'); l.load('ID', []); return l; }"
         "var todo = [], n = 0; for (var i = 0; i < 50; i++)"
         " todo.push(ficha().loadPlurals('PEDIDOS_CLI'), lista().loadMasters('PADRE'), lista().multiSplit('ID')[1]);"
         "gc(); todo.forEach(function(l) { n += l.size(); }); n",
         "200");

    // The run
    caso("variables", odNinguno,
         "theRoot.setVar('T', 7); var t = theRoot.varToString('T'); theRoot.setVar('T', 12.5); theRoot.setVar('N', '7 "
         "kg'); theRoot.setVar('F', new Date(2024, 1, 29));"
         "theRoot.setVar('NADA', 1); theRoot.setVar('A', 1, 9); theRoot.setVar('A', -1, 9); theRoot.setVar('N', 0, 9);"
         "[t, theRoot.varToDouble('T'), theRoot.varToInt('N'), theRoot.varToDate('F').getDate(), "
         "theRoot.varToInt('NADA'),"
         " theRoot.varToInt('A', 1), theRoot.varToString('A', 5), theRoot.varToString('A', -1),"
         " theRoot.varToBool('A', 2000000000), theRoot.calcFormulaZintra('A[1]+N')].join()",
         "7,12.5,7,29,0,9,0,,false,16");
    // Without origin there is neither content nor view, and the position in the list is -1 because
    // there is no list.
    caso("el objeto sin origen", odNinguno,
         "[theRoot.objectName(), theRoot.inputType(), theRoot.outputType(), theRoot.content(), theRoot.dataView(),"
         " theRoot.listSize(), theRoot.listPos()].join()",
         "SIN_ORIGEN,0,0,,,0,-1");
    // A single record looks like a list of one at position 0. Its deleteLater is hidden, as the
    // record belongs to the run and not to the script.
    caso("el objeto de ficha", odFicha,
         "[theRoot.inputType(), theRoot.content().exist(), theRoot.listSize(), theRoot.listPos(),"
         " theRoot.objectInfo().id(), entrada.tableInfo().id(), theRoot.content().deleteLater].join()",
         "1,true,1,0,DE_FICHA,CLIENTES,");
    // The list has three records but none is selected, hence -1. The table information of a list
    // or record without table has an empty identifier.
    caso("el objeto de lista", odLista,
         "[theRoot.inputType(), theRoot.content() != null, theRoot.listSize(), theRoot.listPos(),"
         " entrada.tableInfo().id(), new ZRegisterList(theRoot).tableInfo().id(), new "
         "ZRegister().tableInfo().id()].join()",
         "2,true,3,-1,CLIENTES,,");

    // Other processes
    const auto corre = [&](const char* nombre, EMIOrigenDeDatos origen, const char* quien, const char* proceso,
                           const char* valor) {
        // The expected text is the answer of runProcess() followed by what hace() adds: first the
        // global variables and then the messages.
        caso(nombre, origen, (QByteArray(quien) + ".runProcess('" + proceso + "')").constData(), valor);
    };
    corre("sin origen desde una lista", odLista, "entrada", "ventas/SIN_ORIGEN", "true");
    // EVA after the answer comes from the global variable that DE_FICHA sets, which proves that
    // the process ran over the record of this run.
    corre("de ficha desde la ficha", odFicha, "theRoot", "ventas/DE_FICHA", "true EVA");
    // The process ran and said no, so there is a false without a message. The cases below were not
    // run at all and say why.
    corre("el que dice que no", odLista, "theRoot", "ventas/DE_LISTA", "false");
    corre("inexistente", odFicha, "theRoot", "ventas/NADA",
          "false Proceso inexistente.\nProceso ventas/NADA no ejecutado");
    // The origin is checked before the process starts. A list cannot be made out of a single
    // record.
    corre("de lista desde una ficha", odFicha, "entrada", "ventas/DE_LISTA",
          "false No se puede lanzar un proceso de lista desde una ficha.\nProceso DE_LISTA no ejecutado");
    corre("de otra tabla", odFicha, "entrada", "ventas/DE_PEDIDOS",
          "false La tabla origen del proceso no es la actual.\nProceso DE_PEDIDOS no ejecutado");
    // With no record at all the reason is the same as for a record of another table.
    corre("de ficha sin origen", odNinguno, "theRoot", "ventas/DE_FICHA",
          "false La tabla origen del proceso no es la actual.\nProceso DE_FICHA no ejecutado");
    // The table is right, but with the position at -1 there is no record to give to the process.
    corre("de ficha desde una lista sin selección", odLista, "entrada", "ventas/DE_FICHA",
          "false No hay ficha seleccionada.\nProceso DE_FICHA no ejecutado");
    corre("sin tabla", odNinguno, "new ZRegisterList(theRoot)", "ventas/DE_LISTA",
          "false No se ha establecido la tabla.\nProceso DE_LISTA no ejecutado");

    // Runners
    const auto conProceso = [&](const char* nombre, EMIOrigenDeDatos origen, const char* guion, const char* valor) {
        caso(nombre, origen, QByteArray("var p = new ZProcess(theRoot); ").append(guion).constData(), valor);
    };
    // With no process set the runner has neither variables nor result, and setVar() is lost. The
    // runner and the finder can be built and called in this state and just answer false.
    conProceso("ejecutor sin proceso", odNinguno,
               "p.setVar('N', 1); p.setProcess('ventas/NADA');"
               "[p.exec(), p.result(), p.varToInt('N'), p.objectInfo().id(), p.setRegisterIn(null),"
               " new ZProcess(5).exec(), new ZFinder(theRoot).exec()].join()",
               "false,,0,,false,false,false");
    // Variables belong to the process that is set, so the 7 written before setProcess() is lost.
    // They last from one run to the next: 0.5 becomes 1.5 and then 2.5. Input of the wrong kind or
    // of another table is refused, and setting the process again clears the result.
    conProceso("ejecutor de ficha", odFicha,
               "p.setVar('N', 7); p.setProcess('ventas/SACA_FICHA'); var s = [p.varToInt('N')];"
               "p.setVar('N', 0.5); s.push(p.varToBool('N'), p.setRegisterListIn(new ZRegisterList(theRoot)));"
               "var o = new ZRegister(theRoot); o.setTable('ventas/PEDIDOS');"
               "s.push(p.setRegisterIn(o), p.setRegisterIn(entrada), p.exec(9), p.varToDouble('N'),"
               " p.result().fieldToString('NAME'), p.exec(), p.varToDouble('N')); p.setProcess('ventas/SACA_FICHA');"
               "s.push(p.result()); s.join()",
               "0,false,false,false,true,true,1.5,EVA,true,2.5,");
    // The runner keeps the list as it was when it was given. Removing a record from entrada
    // afterwards leaves 2 there, but the run still works over 3, and its result outlives gc().
    conProceso("ejecutor de lista", odLista,
               "p.setProcess('ventas/SACA_LISTA'); var s = [p.setRegisterIn(new ZRegister(theRoot)),"
               " p.setRegisterListIn(new ZRegisterList(theRoot)), p.setRegisterListIn(entrada)];"
               "entrada.removeAt(0); s.push(p.exec(ZProcess.RunInThisThread), p.result().size(), entrada.size());"
               "gc(); s.push(p.result().readAt(0).fieldToString('NAME')); s.join()",
               "false,false,true,true,3,2,EVA");
    // The empty text between the two keeps this a joining of texts. A process that says no leaves
    // no result.
    conProceso("ejecutor que dice que no", odNinguno, "p.setProcess('ventas/DE_LISTA'); p.exec() + '' + p.result()",
               "falsenull");
}

void tst_guion_fichas::hace()
{
    QFETCH(int, origen);
    QFETCH(QString, guion);
    QString valor = Evalua(EMIOrigenDeDatos(origen), guion);
    // What the run has left outside the script is part of the result, so a message or a global
    // variable that nobody expected makes the row fail too.
    for (const ZCDato& global : qAsConst(m_mundo->globales))
        valor += ' ' + global.GetTexto();
    for (const QString& mensaje : qAsConst(m_mensajes))
        valor += ' ' + mensaje;
    QTEST(valor, "valor");
    // These scripts are meant to reach their end. An exception kept by the processor would mean
    // that the run was broken off.
    QVERIFY(!m_excepcion);
}

// Four ways in which a script can meet the refused operation: writing, locking, inside a process
// that it calls, and inside a process run by a ZProcess.
void tst_guion_fichas::laTransaccionDeshechaAcabaElGuion_data()
{
    QTest::addColumn<QString>("guion");
    QTest::newRow("escribiendo") << "entrada.readAt(0).modifyRegister()";
    QTest::newRow("bloqueando") << "entrada.readLockingAt(0)";
    QTest::newRow("en otro proceso") << "entrada.runProcess('ventas/QUE_ESCRIBE')";
    QTest::newRow("en un ejecutor") << "var p = new ZProcess(theRoot); p.setProcess('ventas/QUE_ESCRIBE');"
                                       "p.setRegisterListIn(entrada); p.exec()";
}

void tst_guion_fichas::laTransaccionDeshechaAcabaElGuion()
{
    QFETCH(QString, guion);
    int operaciones = 0;
    // The world asks this function about each operation, and here the first one is already
    // answered with a transaction that has been undone. The counter shows whether anything is
    // tried afterwards.
    m_mundo->alOperar = [&](const char*, zdir) {
        ++operaciones;
        return quint16(ErrorZatp::errorTransaccionDeshechaPorFichaOcupada);
    };
    // A script that catches everything does nothing more either.
    Evalua(odLista, "theRoot.beginTrans(''); theRoot.setVar('T', 'antes'); try {" + guion +
                        "} catch (e) {} entrada.readLockingAt(1); entrada.readAt(2).deleteRegister();"
                        "for (;;) entrada.readLockingAt(1);");
    // The script catches the error and goes on with more operations and an endless loop. A count
    // of 1 means that none of them got through, and reaching this line at all means that the loop
    // was cut.
    QCOMPARE(operaciones, 1);
    QVERIFY(m_excepcion);
    // The exception cannot pass through the script engine, so it is kept by the processor and
    // thrown again here to see its type.
    QVERIFY_EXCEPTION_THROWN(std::rethrow_exception(m_excepcion), ZCTransaccionException);
}

void tst_guion_fichas::fichaOcupada()
{
    // Record 2 is busy and the others are free, as 0 lets the operation go on. Position 1 of the
    // list is record 2.
    m_mundo->alOperar = [](const char*, zdir n) { return quint16(n == 2 ? 20 : 0); };
    QCOMPARE(Evalua(odLista, "theRoot.beginTrans(''); var r = entrada.readLockingAt(1), s = [r.errorNumber()];"
                             "entrada.readLockingAt(0); s.push(r.errorNumber(), theRoot.commitTrans()); s.join()"),
             QStringLiteral("7,0,true"));
    // A busy record is an ordinary error that the script can read, 7 here. It neither ends the
    // transaction nor leaves an exception, unlike the undone transaction above.
    QVERIFY(!m_excepcion);
    // Without its server nobody knows.
    m_mundo->alOperar = [](const char*, zdir) { return quint16(ErrorZatp::errorSocket); };
    // Has to exist before the script runs, so that the failure inside it is noted here.
    const Lectura lectura; // which ends the run that it belongs to
    Evalua(odLista, "theRoot.beginTrans(''); entrada.readLockingAt(1)");
    QVERIFY(!lectura.Completa());
}

void tst_guion_fichas::fechaCopiadaComoTexto()
{
    // Takes the present locale now and restores it when the function ends, also when the
    // comparison fails and returns early. The other tests would otherwise write dates in the
    // Spanish way.
    const auto vuelve = qScopeGuard([antes = QLocale()] { QLocale::setDefault(antes); });
    QLocale::setDefault(QLocale("es_ES")); // two digits for the year
    // The date goes from the field to a text variable and back. The field is emptied in between,
    // so what is read at the end can come from nothing but the text. 1965 is written with four
    // digits because 65 alone does not tell the century, while 24 is enough for 2024.
    QCOMPARE(Evalua(odFicha,
                    "['1965-06-12', '2024-06-12'].map(function(dia) { entrada.setField('ALTA', dia);"
                    " theRoot.setVar('F', entrada.fieldToString('ALTA')); entrada.setField('ALTA', '');"
                    " entrada.setField('ALTA', theRoot.varToString('F'));"
                    " return [entrada.fieldToDate('ALTA').getFullYear(), entrada.fieldToString('ALTA')]; }).join()"),
             QString("1965,12/6/1965,2024,12/6/24"));
}

void tst_guion_fichas::sinEvaluador()
{
    // Declared before the object that will use it, so that it is destroyed after it.
    ZCCalculador calculador(m_clientes);
    calculador.SetVariableSistema(7, QStringLiteral("viejo"));
    // Without a calculator the object has no run to ask. Its readings have to give empty values
    // instead of following the null pointer.
    ZCZintraObjectForScript objeto(nullptr);
    QCOMPARE(objeto.fieldToString("NAME"), QString());
    QVERIFY(objeto.isFieldEmpty(0) && !objeto.isAdministrator() && !objeto.interchangeDat().toInt());
    objeto.SetCalculador(&calculador);
    // The same object gives the system variable set above as soon as it has a calculator, so the
    // earlier empty value was not kept.
    QCOMPARE(objeto.interchangeDat().toString(), QStringLiteral("viejo"));
}

void tst_guion_fichas::bytes()
{
    ProcesadorFichaMundo procesador(*m_mundo, m_clientes);
    ZRegister ficha(&procesador);
    ficha.setFieldByteArray("DATOS", "\1\0\2");
    // NAME is no binary field, so this write is ignored and the field stays empty. Reading bytes
    // from it, or from a field that does not exist, gives an empty array.
    ficha.setFieldByteArray("NAME", "no");
    QCOMPARE(ficha.fieldToByteArray("DATOS"), QByteArray("\1\0\2"));
    QCOMPARE(ficha.fieldToByteArray("NAME") + ficha.fieldToByteArray("NADA"), QByteArray());
    QVERIFY(ficha.isModified() && ficha.isFieldEmpty("NAME"));
}

/// A script that goes through many of them does not fill the memory.
void tst_guion_fichas::dibujosGrandes()
{
    ProcesadorFichaMundo procesador(*m_mundo, m_clientes);
    ZRegister ficha(&procesador);
    // A million points of 4 bytes each, about 4 MB. The fifty copies read below would take some
    // 200 MB if none were freed.
    ZCImagen dibujo(QImage(1000, 1000, QImage::Format_RGB32));
    ficha.setFieldImage("FOTO", &dibujo);
    QScriptEngine motor;
    motor.globalObject().setProperty("ficha", motor.newQObject(&ficha));
    // A QPointer does not keep its object alive and becomes null when it is deleted, so it shows
    // which pictures the engine has collected.
    QList<QPointer<QObject>> leidos;
    for (int i = 0; i < 50; ++i)
        leidos += motor.evaluate("ficha.fieldToImage('FOTO')").toQObject();
    QVERIFY(leidos.last());
    // gc() is not called here. The engine has to collect by itself while the loop runs, although
    // the script objects look small to it and the pictures behind them are not.
    QVERIFY(!leidos.first());
    // What cannot be read is no empty picture, which would take its place.
    procesador.m_ficha->GetRegistro()
        ->GetCampoObjeto(ZCIdentificadorPrimario("FOTO"))
        ->SetContenido(ZCBuffer(QByteArray("xxxxxxxx")));
    QVERIFY(motor.evaluate("ficha.fieldToImage('FOTO')").isNull());
}

void tst_guion_fichas::ficheros()
{
    const QTemporaryDir carpeta;
    const QString senda = carpeta.filePath("lista");
    // Two lists over clients, one to save and one to load, and a third over orders, which must
    // refuse what comes from the others.
    ProcesadorListaMundo clientes(*m_mundo, m_clientes), otros(*m_mundo, m_clientes), pedidos(*m_mundo, m_pedidos);
    ZCTabladir dirs;
    // Record 3 is there twice on purpose: saving writes the list as it is, and loading takes each
    // record once.
    dirs.SetDirs({3, 1, 3});
    clientes.SetTabladir(dirs);
    ZCZintraRegisterListObjectForScript lista(&clientes), leida(&otros), ajena(&pedidos);
    lista.setTitle("Los míos");
    QVERIFY(lista.saveToFile(senda));
    // The folder does not exist, so the file cannot be made and the answer has to be false.
    QVERIFY(!lista.saveToFile(carpeta.filePath("no/existe")));
    const QByteArray bytes = lista.saveToData();
    QVERIFY(bytes.startsWith(QByteArray::fromHex("8FB26774")));
    // The data ends with the number of records and then the records in order, each as four bytes
    // with the highest first: 3, and then 3, 1, 3. A change in this layout would make lists saved
    // earlier unreadable.
    QVERIFY(bytes.endsWith(QByteArray::fromHex("00000003000000030000000100000003")));

    QVERIFY(leida.loadFromFile(senda));
    QCOMPARE(leida.title(), lista.title());
    // The second 3 has been dropped, and the order of the rest is kept.
    QCOMPARE(otros.GetTabladir().GetDirs(), QVector<quint32>({3, 1}));
    // What is cut off, of another kind or of another table changes nothing.
    leida.setTitle("otro");
    // A single byte short is enough to refuse the data. The byte put in front in the next check
    // spoils the fixed beginning instead.
    QVERIFY(!leida.loadFromData(bytes.left(bytes.size() - 1)));
    QVERIFY(!leida.loadFromData("x" + bytes));
    QVERIFY(!ajena.loadFromData(bytes));
    QCOMPARE(leida.title() + ajena.title(), QStringLiteral("otro"));
    // The 2 records loaded before plus none in the list of orders: the refused loads have not left
    // a part of their data behind.
    QCOMPARE(leida.size() + ajena.size(), 2);
}

// QCoreApplication is enough here, because QImage, unlike QPixmap, does not need a GUI
// application.
QTEST_GUILESS_MAIN(tst_guion_fichas)
#include "tst_guion_fichas.moc"
