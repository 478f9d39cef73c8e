/*
 * Runs short scripts in a QScriptEngine and compares the text of their value with an expected one.
 * initTestCase builds two boxes once, one of data and an application that inherits it, and the
 * cases read them through the script views. The boxes are shared, so a case that changes one has
 * to put it back for those that follow. Prepara fills an engine with classes, functions and
 * globals, and Evalua runs one script in a new engine; cases that must act between scripts, or
 * while one waits, keep an engine of their own. What the program reports reaches m_mensajes
 * through recibe, and init empties it before each case.
 */
#include "tests/core/process/BancoProcesos.h"

#include "core/kinds/Historico.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCSitio.h"
#include "core/script/FuncionesScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoSolutionForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZFontClass.h"
#include "core/values/ZCGestorMensajes.h"

#include <QAbstractButton>
#include <QInputDialog>
#include <QMessageBox>
#include <QScriptEngine>
#include <QTimer>
#include <QtTest>

#include <thread>

/// What every process script finds besides its records: the project, bytes, fonts, dialogs and imports. Each case is a
/// script, and its value is what is looked at. An error of the script is its value too.
class tst_guion_vistas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // Qt Test calls this before each case and each data row, so messages from initTestCase or from
    // an earlier row cannot fail the current one.
    void init() { m_mensajes.clear(); }
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

    void responde_data();
    void responde();
    void lasListasSiguenALaCaja();
    void cadaObjetoTieneUnaVista();
    void soluciones();
    void dialogos_data();
    void dialogos();
    void sinVentana();

public slots:
    // Qt Test runs as cases just the private slots without arguments, so this one is left alone.
    // The SLOT text in initTestCase has to match this signature; a mismatch shows up at run time,
    // not when compiling.
    void recibe(const QString& texto, int) { m_mensajes += texto; }

private:
    void Prepara(QScriptEngine&) const;
    QString Evalua(const QString& guion) const;

    // Both boxes come from GetEstibador() and are closed there in cleanupTestCase; this class
    // never deletes them. They are plain pointers, so nothing may use them after that.
    ZCMapCajaDatos* m_datos = nullptr;
    ZCMapCajaAplicacion* m_app = nullptr;
    // Messages received since the current case or row began. responde wants none, while sinVentana
    // counts them.
    QStringList m_mensajes;
};

// Returns the same object so that it can wrap NuevoObjeto in one expression. The flags come in
// unsigned because the top bit can be among them: the three of SUMA add up to 2147483744, which is
// 2147483648 + 96, and a script has to read that positive number although it is stored here as a
// qint32.
static ZCMapObjeto* ConEstilo(ZCMapObjeto* objeto, quint32 estilos)
{
    objeto->SetEstilos(qint32(estilos));
    return objeto;
}

// Each oddity of these objects is there for a row of responde_data. Fields, plurals and variables
// are asked for by position as well as by id, so adding or renaming one here can shift the numbers
// expected there.
void tst_guion_vistas::initTestCase()
{
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    // Connected before any box exists, so that reports made while building them also go through
    // recibe.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(recibe(QString, int)));

    m_datos = GetEstibador()->NewCajaDatos();
    // This box has an alias and the application has only a name. It shows in idRef(): the table
    // answers 'ventas/CLIENTES', while COBRA answers with the id of its box before the slash.
    m_datos->SetAlias("ventas");
    // Build and date are told apart later: a script sets the history to 9, still reads 2024 as the
    // year saved, and sets 7 again so that other rows find the box as it was.
    m_datos->SetBuild(7, QDateTime(QDate(2024, 2, 29), QTime(12, 30)));
    ZCMapObjeto* clientes = NuevoObjeto(m_datos, moTabla, "CLIENTES");
    ZCStringsMapIdiomas nombres;
    // The German name belongs to Austria alone. name(42, 14) finds 'Kunden', but name(42), with no
    // country, gives an empty text: a name of another country is not used in its place.
    nombres.textos = {{ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::German, QLocale::Austria)), "Kunden"},
                      {ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::English)), "Clients"}};
    clientes->SetNombres(nombres);
    PonDato(clientes, Tabla_NombreSingular, nombres);
    clientes->SetComentarios("Quien compra");
    PonCampo(clientes, "ID", tcNumerico, 2);
    PonCampo(clientes, "SALDO", tcNumerico, 4, 2)->SetComentarios("Lo que debe");
    // The kind of object held here reads as 0 in a script, so fieldObjectType(2) must give 0 while
    // a numeric field such as SALDO gives -1.
    PonDato(PonCampo(clientes, "FOTO", tcObjeto, 8), Campo_Objeto, qint8(coDibujo));
    ZCMapObjeto* padre = PonCampo(clientes, "PADRE", tcNumerico, 2);
    PonDato(padre, Campo_TipoEnlace, qint8(cpMaestro));
    // The table links to itself, which lets a row check identity. In a box loaded from the saved
    // data, field 3 has to lead to the table of that same copy and not to the one built here.
    PonDato(padre, Campo_TablaEnlazada, clientes->GetFullID());
    // The parent is given by id and a script can ask for its position: SALDO is the second field,
    // so fieldParentFieldNumber(3) is 1, and it is -1 for ID, which has no parent.
    PonDato(padre, Campo_CampoPadre, ZCIdentificadorPrimario("SALDO"));
    PonIndice(clientes, "ID", tiClaveUnica, "ID");
    ZCMapObjeto* pedidos = NuevoObjeto(m_datos, moTabla, "PEDIDOS");
    PonDato(pedidos, Tabla_Tipo, qint8(ttHistorico));
    PonDato(pedidos, Tabla_ResideEn, qint8(rtMemoria));
    // A link type with no linked table: the script must get the null table view from
    // fieldBoundedTableInfo(0), not an error.
    PonDato(PonCampo(pedidos, "ROTO", tcNumerico, 2), Campo_TipoEnlace, qint8(cpMaestro));
    PonIndice(pedidos, "CLI", tiAceptaRepetidas, "ROTO");
    // Added out of alphabetical order on purpose of the check: plurals are listed by id, so OTRO
    // comes out at 0 and PEDIDOS_CLI at 1. Both point to the same table and index.
    for (const char* id : {"PEDIDOS_CLI", "OTRO"}) {
        ZCMapObjeto* plural = NuevoObjeto(clientes, moHistorico, id);
        PonDato(plural, Historico_TablaEnlazada, pedidos->GetFullID());
        PonDato(plural, Historico_Indice, ZCIdentificadorPrimario("CLI"));
    }

    m_app = GetEstibador()->NewCajaAplicacion();
    m_app->SetNombre("Ventas");
    // Inherited objects count only in the calls that say all: tableCount() of the application
    // stays 0 and allTableCount() gives 2.
    m_app->AddCajaHeredada(m_datos);
    ConEstilo(NuevoObjeto(m_app, moFuncion, "SUMA"), eoEjecutableEnRemoto | eoAccesibleWeb | eoAuto);
    // Carries the two flags that SUMA has as well, yet the answers differ by type: SUMA is a
    // remote function and not accessible from the web, COBRA the other way round.
    ZCMapObjeto* proceso = ConEstilo(NuevoObjeto(m_app, moProceso, "COBRA"), eoEjecutableEnRemoto | eoAccesibleWeb);
    PonDato(proceso, Proceso_Origen, qint8(odFicha));
    // NuevoObjeto hands back the base type and static_cast checks nothing at run time, so the
    // object must really be of a type derived from ZCMapObjDeTabla. The table set here is what
    // inputTable() and usedObjects() give back.
    static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(clientes->GetFullID());
    // B goes in before A, and subObjectInfo(9, 0) still has to be A, because variables too are
    // listed by id.
    PonVariable(proceso, "B", tvNumerico);
    PonVariable(proceso, "A", tvNumerico);
    ConEstilo(NuevoObjeto(m_app, moProceso, "ABRE"), eoPrivado | eoSimpleClickDispara);
    // The vertical flag is set, but isVertical() must answer false for this form, while the hard
    // lock and the delayed edition do show.
    ConEstilo(NuevoObjeto(m_app, moFormulario, "FICHA"), eoBloqueoDuro | eoVertical | eoRetardoValueChanged);
}

// Leaves the engine ready for a script. The order matters: the last script here already uses
// ZObjectInfo, ZByteArray, datos and app, so classes and boxes go in before it runs.
void tst_guion_vistas::Prepara(QScriptEngine& motor) const
{
    registerZObjectInfoClass(&motor);
    registerZTableInfoClass(&motor);
    registerZProjectInfoClass(&motor);
    registerZSolutionInfoClass(&motor);
    registerZByteArrayClass(&motor);
    registerZFontClass(&motor);
    const QList<QPair<const char*, QScriptEngine::FunctionSignature>> funciones{{"alert", alertJS},
                                                                                {"confirm", confirmJS},
                                                                                {"prompt", promptJS},
                                                                                {"importClass", importClass},
                                                                                {"importApi", importApi}};
    for (const auto& funcion : funciones)
        motor.globalObject().setProperty(QLatin1String(funcion.first), motor.newFunction(funcion.second));
    motor.globalObject().setProperty("datos", ObjetoAjenoScript(&motor, m_datos->GetProjectInfo()));
    motor.globalObject().setProperty("app", ObjetoAjenoScript(&motor, m_app->GetProjectInfo()));
    // nada and sinTabla ask for a type and a position that do not exist, to get the null views
    // that many rows compare with. tableInfo takes an id in any case or a position, and b starts
    // as three zero bytes.
    motor.evaluate("var clientes = datos.tableInfo('clientes'), pedidos = datos.tableInfo(1),"
                   "    nada = app.objectInfo(99, 0), sinTabla = datos.tableInfo(-1),"
                   "    cobra = app.objectInfo(ZObjectInfo.TypeProcess, 'cobra'), b = new ZByteArray(3);"
                   "function texto(s) { var t = new ZByteArray; t.setText(s); return t; }");
    // On failure this returns from Prepara but not from its caller, which goes on with the engine;
    // the case is still marked as failed. The macro needs a function that returns void.
    QVERIFY2(!motor.hasUncaughtException(), qPrintable(motor.uncaughtException().toString()));
}

// The engine lasts for one script, so a row may overwrite a global, as with ZByteArray = 5,
// without touching the next. Changes to the boxes do outlive it. The value is turned into text
// before the engine goes, and an uncaught error comes out as its own text, such as 'TypeError:
// ...'.
QString tst_guion_vistas::Evalua(const QString& guion) const
{
    QScriptEngine motor;
    Prepara(motor);
    return motor.evaluate(guion).toString();
}

// Lookups do not agree on case, and the rows fix that: findField('saldo') finds SALDO at 1, but
// findPlural('otro') gives -1. importClass('zimage') returns true and still leaves ZImage
// undefined, so its result does not tell whether the name was found.
void tst_guion_vistas::responde_data()
{
    QTest::addColumn<QString>("valor");
    // An array becomes text with commas between its items, and undefined, null and empty text all
    // leave a gap: ',,' is three of them. As text hides types and identity, some scripts compare
    // with === and return the boolean.
    const struct
    {
        // Doubles as the row's name, from which responde reads it back. For example, b[5] = 65
        // stretches three bytes to 6, with zeros at 3 and 4, and b[6] is undefined: '6,0,0,65,'.
        const char* guion;
        // A byte keeps the low eight bits of what is assigned: 300 becomes 44, which is 300 - 256,
        // and -1 becomes 255. Positions out of range are expected to give -1, 0, an empty text or
        // a null view according to the call, rather than an error.
        const char* valor;
    } casos[] = {
        // enumerations
        {"[ZObjectInfo.TypeNone, ZObjectInfo.TypeProcess, ZObjectInfo.TypeQmlForm, ZObjectInfo.TypeCount]",
         "-1,34,80,83"},
        {"[ZObjectInfo.IOList, ZObjectInfo.PropReportGroup_Order, ZObjectInfo.PropListAlternator_Timer]", "2,1,13"},
        {"[ZTableInfo.TypeMasterExt, ZTableInfo.FieldTypeVirtualBind, ZTableInfo.ObjectTypeFormula]", "4,18,4"},
        {"[ZTableInfo.BindTypeMasterExt, ZTableInfo.IndexTypeWordParts, ZProjectInfo.TypeApp]", "8,4,1"},
        {"new ZObjectInfo", "TypeError: no constructor for ZCInfoObjectForScript"},

        // boxes
        {"[datos.alias(), datos.type(), datos.history(), datos.saved().getFullYear(), datos.isNull()]",
         "ventas,0,7,2024,false"},
        {"[app.name(), app.type(), app.alias(), app.version()]", "Ventas,1,,"},
        {"datos.setHistory(9); var h = datos.history(); datos.setHistory(7); [h, datos.saved().getFullYear()]",
         "9,2024"},
        {"[datos.tableCount(), app.tableCount(), app.allTableCount(), datos.allTableCount()]", "2,0,2,2"},
        {"[datos.tableInfo(0).id(), datos.tableInfo('pedidos').id(), app.allTableInfo(1).id()]",
         "CLIENTES,PEDIDOS,PEDIDOS"},
        {"[app.objectCount(34), app.objectInfo(34, 0).id(), app.objectInfo(34, 1).id(), app.objectInfo(34, "
         "2).isNull()]",
         "2,ABRE,COBRA,true"},
        {"[app.objectCount(99), app.allObjectCount(-1), app.allObjectInfo(83, 0).isNull()]", "0,0,true"},
        {"[app.legacyProjectCount(), app.legacyProjectInfo(0) === datos, app.legacyProjectInfo(1).isNull(),"
         " app.legacyProjectInfo(-1).id()]",
         "1,true,true,"},

        // a box of the script's own
        {"var p = new ZProjectInfo; [p.isNull(), p.tableCount(), p.allTableCount(), p.saveToData().length, "
         "p.history()]",
         "false,0,0,0,0"},
        {"var p = new ZProjectInfo, d = app.saveToData(); [p.loadFromData(d, ZProjectInfo.TypeApp), p.id() == app.id(),"
         " p.objectInfo(34, 'COBRA').subObjectCount(9), p.loadFromData(d, 1), p.legacyProjectInfo(0).isNull()]",
         "true,true,2,false,true"},
        {"var p = new ZProjectInfo; p.loadFromData(datos.saveToData(), 0); var t = p.tableInfo('clientes');"
         "[t === clientes, t.fieldBoundedTableInfo(3) === t]",
         "false,true"},
        {"var p = new ZProjectInfo, d = app.saveToData(); d.chop(d.length / 2);"
         "[p.loadFromData(d, 1), p.loadFromData(app.saveToData(), 2), p.loadFromData('x', 1), p.id()]",
         "false,false,false,"},
        {"var n = app.legacyProjectInfo(7); [n.loadFromData(app.saveToData(), 1), n.isNull(), n.id()]", "false,true,"},

        // objects
        {"[cobra.isNull(), cobra.id(), cobra.type(), cobra.isDataView(), cobra.comments()]", "false,COBRA,34,false,"},
        {"cobra.idRef() == app.id() + '/COBRA'", "true"},
        {"[cobra.isRemoteFunction(), cobra.isAccessibleFromWeb(), cobra.isPrivate()]", "false,true,false"},
        {"var f = app.objectInfo(35, 'SUMA'); [f.isRemoteFunction(), f.isAccessibleFromWeb(), f.style()]",
         "true,false,2147483744"},
        {"var f = app.objectInfo(18, 0); [f.isHardLock(), f.isVertical(), f.isDelayedEdition(), f.isDataView()]",
         "true,false,true,true"},
        {"var a = app.objectInfo(34, 'ABRE'); [a.isPrivate(), a.isRunOnSimpleClick(), a.isOnlyOneExpanded()]",
         "true,true,false"},
        {"[cobra.inputType(), cobra.inputTable() === clientes, cobra.outputType(), cobra.outputTable().fieldCount()]",
         "1,true,0,0"},
        {"var a = app.objectInfo(34, 'ABRE'); [a.inputType(), a.inputTable().fieldCount(), "
         "a.inputTable().findField('ID')]",
         "0,0,-1"},
        {"[cobra.subObjectCount(9), cobra.subObjectInfo(9, 'a').id(), cobra.subObjectInfo(9, 0).id(),"
         " cobra.subObjectInfo(9, -1).isNull(), cobra.subObjectInfo(9, 2).isNull(), cobra.subObjectInfo(9, "
         "'C').isNull()]",
         "2,A,A,true,true,true"},
        {"var u = cobra.usedObjects(); [u.length, u[0].id(), u[0] === datos.objectInfo(0, 0)]", "1,CLIENTES,true"},
        {"[cobra.propertyCount() > 0, cobra.propertyName(99), cobra.propertyDataType(99), "
         "cobra.propertyObjectType(-1)]",
         "true,,-1,-1"},
        {"var f = datos.objectInfo(0, 0).subObjectInfo(1, 'PADRE'), n = 0;"
         "while (f.propertyName(n) != 'Tabla enlazada') ++n;"
         "[f.propertyData(n) == datos.id() + '@CLIENTES', f.propertyObjectInfo(n).id(), f.propertyObjectType(n),"
         " f.propertyDataType(n)]",
         "true,CLIENTES,0,1"},
        {"[nada.isNull(), nada.id(), nada.type(), nada.style(), nada.name(7), nada.propertyCount(), "
         "nada.usedObjects().length,"
         " nada.propertyData(0) === '', nada.subObjectInfo(1, 0).isNull(), nada.inputTable().id(), "
         "nada.propertyEditType(0)]",
         "true,,-1,0,,0,0,true,true,,-1"},
        {"[cobra.deleteLater, cobra.objectName, cobra.usedObjects()[0].deleteLater]", ",,"},

        // tables
        {"[clientes.idRef(), clientes.name(42, 14), clientes.name(42), clientes.singleName(31), clientes.name(-1, "
         "99999)]",
         "ventas/CLIENTES,Kunden,,Clients,"},
        {"[clientes.type(), pedidos.type(), clientes.isInMemory(), pedidos.isInMemory(), clientes.comments()]",
         "0,1,false,true,Quien compra"},
        {"clientes.registerLength() > 0", "true"},
        {"[clientes.fieldCount(), clientes.fieldId(1), clientes.findField('saldo'), clientes.findField('x')]",
         "4,SALDO,1,-1"},
        {"[clientes.fieldComments('saldo'), clientes.fieldComments(1), clientes.fieldComments(0)]",
         "Lo que debe,Lo que debe,"},
        {"[clientes.fieldName('nada'), clientes.fieldName('id', 31), clientes.fieldName(9, 31, 0)]", ",,"},
        {"[clientes.fieldType(1), clientes.fieldType(4), clientes.fieldObjectType(2), clientes.fieldObjectType(1)]",
         "6,-1,0,-1"},
        {"[clientes.fieldBufferLen(1), clientes.fieldDecimals(1), clientes.fieldIsSigned(1), "
         "clientes.fieldBufferLen(-1)]",
         "4,2,true,0"},
        {"[clientes.fieldMinimumValue(0), clientes.fieldMaximumValue(0), clientes.fieldMaximumValue(7)]",
         "-32767,32767,0"},
        {"[clientes.fieldBindType(3), clientes.fieldBindType(0), clientes.fieldBoundedTableInfo(3) === clientes,"
         " clientes.fieldBoundedTableId(3) == datos.id() + '@CLIENTES', pedidos.fieldBoundedTableInfo(0) === sinTabla]",
         "1,0,true,true,true"},
        {"[clientes.fieldParentFieldId(3), clientes.fieldParentFieldNumber(3), clientes.fieldParentFieldNumber(0)]",
         "SALDO,1,-1"},
        {"[clientes.indexCount(), clientes.indexId(0), clientes.indexType(0), pedidos.indexType(0), "
         "clientes.indexType(1)]",
         "1,ID,0,3,-1"},
        {"[clientes.pluralCount(), clientes.pluralId(0), clientes.findPlural('PEDIDOS_CLI'), "
         "clientes.findPlural('otro')]",
         "2,OTRO,1,-1"},
        {"[clientes.pluralBoundedTableInfo(1) === pedidos, clientes.pluralBoundedIndexId(1),"
         " clientes.pluralBoundedIndexInfo(1).id(), clientes.pluralBoundedIndexInfo(2).isNull()]",
         "true,CLI,CLI,true"},
        {"[sinTabla.id(), sinTabla.type(), sinTabla.fieldType(0), sinTabla.fieldBindType(0), sinTabla.findPlural(''),"
         " sinTabla.fieldParentFieldNumber(0), sinTabla.pluralBoundedTableInfo(0) === sinTabla]",
         ",0,-1,0,-1,-1,true"},

        // bytes
        {"b[5] = 65; [b.length, b[3], b[4], b[5], b[6]]", "6,0,0,65,"},
        {"b[0] = 300; b[1] = -1; [b[0], b[1]]", "44,255"},
        {"b.length = 1; b.length = 3; b[2] = 1; b.length = 0; [b.length, b[0], b.isEmpty()]", "0,,true"},
        {"var n = ''; for (var i in b) n += i; n", "012"},
        {"var c = ZByteArray(b); c[0] = 1; [b[0], c[0], ZByteArray().length, ZByteArray(-2).length]", "0,1,0,0"},
        {"b.append('texto').length", "3"},
        {"texto('a').append(texto('b')).append(texto('c')).toLatin1String()", "abc"},
        {"var t = texto('abcab'); [t.lastIndexOf(texto('ab')), t.lastIndexOf(texto('ab'), t.length), "
         "t.indexOf(texto('b'), 2)]",
         "0,3,4"},
        {"var t = texto('abcab'); [t.contains(texto('ca')), t.count(texto('ab')), t.startsWith(texto('b')),"
         " t.endsWith(texto('b')), t.equals(texto('abcab'))]",
         "true,2,false,true,true"},
        {"texto(' a  b ').simplified().toUpper().toLatin1String()", "A B"},
        {"[texto('abcd').left(2), texto('abcd').right(1), texto('abcd').mid(1, 2), texto('ab').repeated(2)]"
         ".map(function(x) { return x.toLatin1String(); })",
         "ab,d,bc,abab"},
        {"[texto('abcd').insert(1, texto('-')), texto('abcd').remove(0, 2), texto('abcd').replace(1, 2, texto('x')),"
         " texto('ab').prepend(texto('c')), texto('ab').fill(120, 3)].map(function(x) { return x.toLatin1String(); })",
         "a-bcd,cd,axd,cab,xxx"},
        {"[texto('ñ').toHex().toLatin1String(), b.fromBase64(texto('hola').toBase64()).toLatin1String(),"
         " b.fromHex(texto('4142')).toLatin1String(), texto('hola').compress().uncompress().toLatin1String(),"
         " texto('hola').uncompress().length]",
         "f1,hola,AB,hola,0"},
        {"[texto('ab').truncate(1), texto('ab').resize(9), texto('ab').setText('x')]", ",,"},
        // beyond what an array may hold, and on objects that are none
        {"b[4294967294] = 1; b[2147483647] = 1; b.length = 2147483647; b.resize(2147483647); b.fill(1, 2147483647);"
         "b.insert(2147483647, texto('a')); b.replace(-5, 1, texto('a')); b.insert(-5, texto('a')); b.remove(-5, 1); "
         "b.chop(-1); b.replace(2147483647, 1, texto('a'));"
         "[b.length, b.repeated(2147483647).length, b[0]]",
         "3,0,0"},
        {"var p = ZByteArray.prototype; [p.toHex.call({}).length, p.append.call(5, b) == 5, p.isEmpty.call(null)]",
         "0,true,true"},
        {"ZByteArray = 5; app.saveToData().length", "undefined"},

        // fonts
        {"[ZFont().family(), ZFont('Serif').family(), new ZFont(ZFont('Serif')).family()]", "undefined,Serif,Serif"},
        {"var f = new ZFont('Sans'), g = ZFont(f); g.setBold(true); [f.weight(), g.weight(), g.bold()]", "50,75,true"},
        {"var f = new ZFont('Sans'); f.setWeight(51); var a = f.bold(); f.setWeight(50); [a, f.bold()]", "true,false"},
        {"var f = new ZFont('Sans'); f.setItalic(true); var a = f.style(); f.setStyle(2); [a, f.italic()]", "1,true"},
        {"var f = new ZFont('Sans'); f.setLetterSpacing(1, 2.7); f.setWordSpacing(1.5); [f.letterSpacing(), "
         "f.wordSpacing()]",
         "2,1.5"},
        {"var f = new ZFont('Sans'); f.setPointSize(17); f.setUnderline(true); f.setCapitalization(3); "
         "f.setStyleHint(2);"
         "[f.pointSize(), f.underline(), f.strikeOut(), f.capitalization(), f.styleHint(), f.styleStrategy()]",
         "17,true,false,3,2,1"},
        {"var f = new ZFont('Sans'), g = new ZFont('x'); f.setPointSize(31); [g.fromString(f.toString()), "
         "g.pointSize(),"
         " g.fromString('')]",
         "true,31,false"},
        {"[ZFont('Sans').lastResortFont() != '', ZFont.prototype.setBold.call({}, true), ZFont.prototype.bold.call(7)]",
         "true,,false"},

        // imports
        {"[typeof ZImage, importClass('zimage'), typeof ZImage, importClass('ZImage'), typeof ZImage]",
         "undefined,true,undefined,true,function"},
        {"ZProjectInfo = 0; importClass('ZProjectInfo'); new ZProjectInfo().isNull()", "false"},
        {"[importApi(), importApi('adminapi'), typeof ZUser, importApi('AdminApi'), typeof ZUser, typeof "
         "ZUserGroupList]",
         "true,true,undefined,true,function,function"},
    };
    for (const auto& caso : casos)
        QTest::newRow(caso.guion) << QString::fromUtf8(caso.valor);
}

void tst_guion_vistas::responde()
{
    QFETCH(QString, valor);
    QCOMPARE(Evalua(QString::fromUtf8(QTest::currentDataTag())), valor);
    // The right value is not enough: a script that also made the program report something fails
    // here, with the messages in the output.
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
}

// Keeps one engine while the box changes underneath, so a list remembered from an earlier call
// would be noticed. It ends with the box as it began.
void tst_guion_vistas::lasListasSiguenALaCaja()
{
    QScriptEngine motor;
    Prepara(motor);
    const auto cuenta = [&] {
        return motor
            .evaluate("[app.objectCount(10), app.allObjectCount(10), app.allObjectInfo(10, 0).id(),"
                      " datos.objectInfo(10, 0).id()]")
            .toString();
    };
    QCOMPARE(cuenta(), QString("0,0,,"));
    ZCMapObjeto* estados = NuevoObjeto(m_datos, moTablaEstatica, "ESTADOS"); // in the box that the other one inherits
    QCOMPARE(cuenta(), QString("0,1,ESTADOS,ESTADOS"));
    // After the rename the new ESTADOS has to come first, as E goes before P. A list that kept the
    // order of creation would give PAISES at 0.
    estados->SetIdentificador(ZCIdentificadorPrimario("PAISES"), false);
    NuevoObjeto(m_datos, moTablaEstatica, "ESTADOS");
    QCOMPARE(cuenta(), QString("0,2,ESTADOS,ESTADOS"));
    // Besides checking that the lists empty again, this removes what the case added to the shared
    // box.
    m_datos->DeleteAllObjetos(moTablaEstatica);
    QCOMPARE(cuenta(), QString("0,0,,"));
}

// Views belong to their object: asking twice gives the same one, and they die with it. A table has
// two, one as an object and one as a table.
void tst_guion_vistas::cadaObjetoTieneUnaVista()
{
    ZCMapObjeto* tabla = NuevoObjeto(m_datos, moTabla, "FUGAZ");
    // QPointer turns null by itself when its QObject is destroyed, so the views can be checked
    // after the deletion without touching freed memory.
    const QPointer<QObject> objeto = tabla->GetObjectInfo(), campos = tabla->GetTableInfo();
    QCOMPARE(tabla->GetObjectInfo(), objeto.data());
    QCOMPARE(ZCInfoTableObjectForScript::De(tabla), campos.data());
    m_datos->DeleteObjeto(tabla);
    QVERIFY(!objeto && !campos);
    // With no object there is still a view, the shared null one, so callers need not check for a
    // null pointer.
    QCOMPARE(ZCInfoObjectForScript::De(nullptr), ZCInfoObjectForScript::Nulo());
}

void tst_guion_vistas::soluciones()
{
    // Held by pointer so that the case can destroy the site halfway, with reset(), and look at
    // what becomes of its view.
    auto sitio = std::make_unique<ZCSitio>();
    sitio->nombre = "Tienda";
    sitio->version = "2";
    sitio->estilo = ZCSitio::esCompartido | ZCSitio::esImportado;
    sitio->servidor = "zatp://casa";
    // Above 2147483647, the largest signed 32-bit number, so a view that passed it as a signed int
    // would show a negative build.
    sitio->build = 3000000000u;
    sitio->visible = true;
    const QPointer<ZCInfoSolutionForScript> vista = sitio->GetSolutionInfo();
    QCOMPARE(sitio->GetSolutionInfo(), vista.data());
    // The copy is a temporary that lives until the comparison ends, long enough for its view to be
    // read.
    QCOMPARE(ZCSitio(*sitio).GetSolutionInfo()->name(), QString("Tienda"));

    QScriptEngine motor;
    Prepara(motor);
    motor.globalObject().setProperty("s", ObjetoAjenoScript(&motor, vista));
    QCOMPARE(
        motor
            .evaluate("[s.isNull(), s.name(), s.version(), s.style(), s.isLocal(), s.isShared(), s.isImported(),"
                      " s.descriptionShared(), s.fullName(), s.zrl(), s.buildNumber(), s.isVisible(), s.isLoaded()]")
            .toString(),
        QString("false,Tienda,2,6,false,true,true,Compartida,Tienda en zatp://casa,zatp://casa///Tienda,3000000000,"
                "true,false"));
    // Unlike ZObjectInfo, this class can be created from a script. The new solution is empty but
    // not null: isNull() is false and the build is 0.
    QCOMPARE(motor
                 .evaluate("var v = new ZSolutionInfo; [v.isNull(), v.name(), v.style(), v.isShared(), v.pathLocal(),"
                           " v.buildNumber(), v.isAbleToCreateProjects()]")
                 .toString(),
             QString("false,,0,false,,0,false"));
    // The engine still holds the view as s, and that must not keep it alive: it goes with the
    // site.
    sitio.reset();
    QVERIFY(!vista);
}

/// What the user does with a dialog.
enum Gesto { Si, No, Cierra, Escribe };

void tst_guion_vistas::dialogos_data()
{
    QTest::addColumn<int>("gesto");
    // What the dialog showed, as 'title|text', or 'title|label|initial value' for a prompt. A
    // dialog without a title starts with the bar.
    QTest::addColumn<QString>("muestra");
    QTest::addColumn<QString>("valor");
    QTest::newRow("alert('Hecho', 'Aviso')") << int(Cierra) << "Aviso|Hecho"
                                             << "true";
    QTest::newRow("confirm('¿Seguro?')") << int(Si) << "|¿Seguro?"
                                         << "true";
    QTest::newRow("confirm('¿Seguro?', 'Borrar')") << int(No) << "Borrar|¿Seguro?"
                                                   << "false";
    QTest::newRow("confirm('¿Seguro?', 'Cerrado')") << int(Cierra) << "Cerrado|¿Seguro?"
                                                    << "false";
    // The 10 goes in as a number and comes back as text: the gesture adds '+' to the field, so
    // typeof r + r is 'string' followed by '10+'.
    QTest::newRow("var r = prompt('Número', 10); typeof r + r") << int(Escribe) << "|Número|10"
                                                                << "string10+";
    // Closing a prompt gives an empty text and not null, which would read 'null' here.
    QTest::newRow("prompt('Número', 10, 'Pedido')") << int(Cierra) << "Pedido|Número|10"
                                                    << "";
}

void tst_guion_vistas::dialogos()
{
    QFETCH(int, gesto);
    QScriptEngine motor;
    Prepara(motor);
    // The dialogs take their parent from the global theParentWidget. newQObject leaves ownership
    // with C++ by default, so the engine does not try to delete this widget, which is on the
    // stack.
    QWidget padre;
    motor.globalObject().setProperty("theParentWidget", motor.newQObject(&padre));
    QString muestra;
    // Has to be queued before evaluate(), which does not return while the dialog is open. The
    // dialog's own event loop fires the timer, and the lambda then answers from inside it; the
    // locals it captures by reference are still alive.
    QTimer::singleShot(0, this, [&] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        QVERIFY(dialogo && dialogo->parentWidget() == &padre);
        muestra = dialogo->windowTitle() + '|';
        if (auto* caja = qobject_cast<QMessageBox*>(dialogo)) {
            muestra += caja->text();
            // Clicking closes the box, so it returns before the reject() below. Cierra falls
            // through to it, and so a confirm that is closed counts as a no.
            if (gesto == Si || gesto == No)
                return caja->button(gesto == Si ? QMessageBox::Yes : QMessageBox::No)->click();
        } else if (auto* entrada = qobject_cast<QInputDialog*>(dialogo)) {
            muestra += entrada->labelText() + '|' + entrada->textValue();
            if (gesto == Escribe) {
                // Adds to the text already there instead of replacing it, so the result proves
                // that the initial value arrived too.
                entrada->setTextValue(entrada->textValue() + '+');
                return entrada->accept();
            }
        }
        dialogo->reject();
    });
    QTEST(motor.evaluate(QString::fromUtf8(QTest::currentDataTag())).toString(), "valor");
    // Filled in by the lambda, so it can be compared only once evaluate() is back.
    QTEST(muestra, "muestra");
}

// Evalua sets no theParentWidget, so the functions must answer at once and send their text to the
// messages: true for alert, false for confirm and an empty text for prompt.
void tst_guion_vistas::sinVentana()
{
    QCOMPARE(Evalua("alert('Hecho', 'Aviso')"), QString("true")); // no parent: told, not shown
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(m_mensajes.at(0).contains("Hecho"));

    m_mensajes.clear();
    QString valor;
    // Evalua creates its engine inside the thread that uses it, so none is shared between threads.
    // valor needs no lock because join() comes before it is read.
    std::thread otro([&] { valor = Evalua("[confirm('¿Seguro?'), prompt('Número', 10), alert('Fin')]"); });
    otro.join();
    QCOMPARE(valor, QString("false,,true"));
    // Messages sent from another thread may wait in this one's event queue. QTRY_COMPARE keeps
    // handling events until there are three or the time runs out, where a plain QCOMPARE could
    // look too soon.
    QTRY_COMPARE(m_mensajes.size(), 3);
    // Looks for each text in exactly one message, whatever the order or the words around it.
    for (const auto& texto : {"¿Seguro?", "Número", "Fin"})
        QVERIFY(m_mensajes.filter(texto).size() == 1);
}

QTEST_MAIN(tst_guion_vistas)
#include "tst_guion_vistas.moc"
