/*
 * Runs short scripts against the file, folder, XML, settings and application classes and compares
 * the text of their last expression with the expected one. The data box and its two clients are
 * built once, while a new temporary folder becomes the current one before each test function or
 * data row, so scripts can use bare relative names. Prepara() must fill an engine before a script
 * runs in it: it adds the classes, the shared objects theApp and lista, and the helper functions.
 * What needs C++ around the script, such as a file that vanishes or a cancelled wait, has a test
 * function of its own.
 */
#include "tests/core/process/BancoProcesos.h"

#include "core/kinds/TablaEstatica.h"
#include "core/script/FuncionesScript.h"
#include "core/script/LimitaExpresiones.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCZintraAppEditObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZRegister.h"
#include "core/values/Espera.h"

#include <QScriptEngine>
#include <QSettings>
#include <QTemporaryDir>
#include <QtTest>

/// What scripts do with files, folders, XML, settings and theApp. Each case is a script, and its value is what is
/// looked at. It works in a folder of its own, with the file diez.txt and the folder sub with three files.
class tst_guion_equipo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

    void lasFormulasNombranCajasDeDosFormas();
    void hace_data();
    void hace();
    void losAjustesSiguenSiendoLoQueEran();
    void unFicheroQueSeVaMientrasSeLee();
    void discoLleno();
    void esperaCancelada();

private:
    void Prepara(QScriptEngine&);

    // Not owned here: the box comes from the Estibador and is closed by CerrarAllCajas() in
    // cleanupTestCase(). The table below lives inside this box.
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_clientes = nullptr;
    // The order of these members matters. They are destroyed from the last to the first, so the
    // script wrapper goes before the list that it points to, and the list before the world that it
    // was read from.
    std::unique_ptr<MundoProcesos> m_mundo;
    std::unique_ptr<ZCProcesadorLista> m_lista;
    std::unique_ptr<ZCZintraRegisterListObjectForScript> m_guionLista;
    // One object serves the engines of all rows. The case about drives expects driveAt(0) to give
    // nothing before loadDrives(), so a new row placed before it that loads the drives could
    // change its result.
    std::unique_ptr<ZCZintraAppEditObjectForScript> m_programa;
    std::unique_ptr<QTemporaryDir> m_carpeta;
};

// A failed check leaves this helper alone and not its caller, because QVERIFY and QCOMPARE merely
// return from the function they stand in. The failure is still recorded for the running test.
static void EscribeFicheroDePrueba(const QString& ruta, const QByteArray& datos)
{
    QFile fichero(ruta);
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    QCOMPARE(fichero.write(datos), qint64(datos.size()));
}

// A file that cannot be opened gives the text "no está", so that it is not mistaken for an empty
// one.
static QByteArray LeeFicheroDePrueba(const QString& ruta)
{
    QFile fichero(ruta);
    return fichero.open(QIODevice::ReadOnly) ? fichero.readAll() : "no está";
}

void tst_guion_equipo::initTestCase()
{
    RegisterMetaTypes_BasicaLib();
    m_caja = GetEstibador()->NewCajaDatos();
    // Scripts reach the contents of the box through this alias, as in 'ventas/ESTADOS' or
    // 'ventas/SALUDO'.
    m_caja->SetAlias("ventas");
    // The blank and the colon are of use: lasFormulasNombranCajasDeDosFormas() writes this name
    // inside a formula, which has to be read to its end in spite of them.
    m_caja->SetNombre("La tienda: datos");
    m_clientes = NuevoObjeto(m_caja, moTabla, "CLIENTES");
    PonCampo(m_clientes, "ID", tcNumerico, 2);
    PonCampo(m_clientes, "NAME", tcAlfaLatin1, 20);
    PonIndice(m_clientes, "ID", tiClaveUnica, "ID");
    ZCMapObjeto* estados = NuevoObjeto(m_caja, moTablaEstatica, "ESTADOS");
    // Z comes before A on purpose. The cases expect item 0 to be Z and item 1 to be "Estado A", so
    // a table that sorted its items by identifier would be noticed.
    for (const char* id : {"Z", "A"}) {
        ZCStringsMapIdiomas nombres(QString("Estado ") + id);
        // A name for one language and country alone. The theApp case asks for item 1 with the
        // numbers 42 and 14 and expects "Zustand", and without them "Estado A".
        nombres.textos[ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::German, QLocale::Austria))] = "Zustand";
        NuevoObjeto(estados, moTablaEstaticaItem, id)->SetNombres(nombres);
    }
    NuevoObjeto(m_caja, moConstante, "SALUDO")->SetNombres(ZCStringsMapIdiomas("Hola"));
    m_programa = std::make_unique<ZCZintraAppEditObjectForScript>(m_caja);

    m_mundo = std::make_unique<MundoProcesos>();
    // Records are added inside a transaction, and the list further down is read after it has been
    // closed.
    const unsigned int trn = m_mundo->Inicia();
    // One name has a character that XML must escape and the other a letter outside ASCII, which
    // the XML cases need: "A<B" has to come out as "A&lt;B", and the ñ shows which codec wrote the
    // text.
    const char* const nombres[] = {"A<B", "Peña"};
    for (int i = 0; i < 2; ++i) {
        FichaMundo ficha(*m_mundo, m_clientes);
        // The clients get the numbers 1 and 2, so the formula '#ID*10' of the XML case gives 10
        // and 20.
        ficha.SetCampo(0, i + 1);
        ficha.SetCampo(1, QString::fromUtf8(nombres[i]));
        QVERIFY(ficha.Agregar(trn));
    }
    QVERIFY(m_mundo->Finaliza(trn));
    m_lista.reset(ProcesadorListaMundo::Todos(*m_mundo, m_clientes));
    // The wrapper gets a bare pointer, so m_lista must not be replaced while the wrapper is in
    // use.
    m_guionLista = std::make_unique<ZCZintraRegisterListObjectForScript>(m_lista.get());
}

// Qt Test calls this before each test function and before each row of hace(), so what one script
// writes, renames or deletes in the folder is not there for the next.
void tst_guion_equipo::init()
{
    m_carpeta = std::make_unique<QTemporaryDir>();
    // Everything below, and the scripts too, uses relative paths, so this has to come before the
    // first file is written.
    QVERIFY(QDir::setCurrent(m_carpeta->path()));
    // Ten bytes, each telling its own position: after seek(4) a read starts with the character 4.
    // The first byte is 48 as a number, which is what bufferAt(0) is expected to give.
    EscribeFicheroDePrueba("diez.txt", "0123456789");
    QVERIFY(QDir().mkdir("sub"));
    // Each file holds its own path as text, nine bytes such as "sub/b.txt", which is the 9 that
    // the first folder case expects from size(). They are not made in alphabetical order, so that
    // sorting has something to do.
    for (const char* nombre : {"sub/b.txt", "sub/a.txt", "sub/c.dat"})
        EscribeFicheroDePrueba(nombre, nombre);
}

// Makes an engine ready for the scripts of this test. It has to run once for each engine, before
// the first evaluate() of a case.
void tst_guion_equipo::Prepara(QScriptEngine& motor)
{
    LimitaExpresiones(motor);
    registerZByteArrayClass(&motor);
    registerZProjectInfoClass(&motor);
    ZRegister::registra(&motor);
    ZCZintraRegisterListObjectForScript::registra(&motor);
    QScriptValue global = motor.globalObject();
    // importClass and importApi must be global functions before the script below is evaluated,
    // since its first statements call them.
    global.setProperty("importClass", motor.newFunction(importClass));
    global.setProperty("importApi", motor.newFunction(importApi));
    // The object belongs to the test and serves many engines, one after another, so no engine may
    // take it along when it ends. deleteLater is kept from the scripts for the same reason.
    global.setProperty("theApp", ObjetoAjenoScript(&motor, m_programa.get(), QScriptEngine::ExcludeDeleteLater));
    // Gives scripts the enumerations by name without an object, as in ZApp.Md5. The cases also
    // reach them through the object, as in theApp.Sha2_256.
    global.setProperty("ZApp", motor.newQMetaObject(m_programa->metaObject()));
    global.setProperty("lista", ObjetoAjenoScript(&motor, m_guionLista.get()));
    // Imports the classes and defines three helpers. texto() turns a string into a ZByteArray,
    // lee() reads a whole text file or answers 'no está', and tokens() reads an XML reader to its
    // end and collects the names of start tags and the texts between tags: '<r><s>1</s></r>' gives
    // r,s,1.
    motor.evaluate("var clases = ['ZDir', 'ZFile', 'ZTextFile', 'ZXmlReader', 'ZXmlWriter', 'ZSettings'];"
                   "for (var i in clases) importClass(clases[i]); importApi('NetApi');"
                   "function texto(s) { var t = new ZByteArray; t.setText(s); return t; }"
                   "function lee(r) { var f = new ZTextFile(r); return f.open(1) ? f.readAll() : 'no está'; }"
                   "function tokens(x) { var s = []; while (!x.atEnd()) { x.readNext(); if (x.isStartElement())"
                   " s.push(x.name()); if (x.isCharacters()) s.push(x.text()); } return s; }");
    // An error in the preparation is told here with its text. Otherwise the cases would fail later
    // for want of a helper, which is harder to understand.
    QVERIFY2(!motor.hasUncaughtException(), qPrintable(motor.uncaughtException().toString()));
}

/// As people see them, and as formulas are stored.
void tst_guion_equipo::lasFormulasNombranCajasDeDosFormas()
{
    // The first form puts the constant before the name of the box with ".dat" after it, the second
    // puts the identifier of the box first. The formula is pasted between single quotes in the
    // script, so neither form may contain one.
    for (const QString& formula :
         {"~SALUDO@" + m_caja->GetNombre() + ".dat", '~' + m_caja->GetIdentificador() + "@SALUDO"}) {
        QScriptEngine motor;
        Prepara(motor);
        // The list has two clients and the constant is "Hola", so the text holds that word twice
        // and split() cuts it into three pieces. An unresolved formula would leave a single piece.
        QCOMPARE(motor
                     .evaluate("var w = new ZXmlWriter(lista); w.setAutoFormatting(false); w.addFormula('f', '" +
                               formula + "'); w.writeToString().split('Hola').length")
                     .toInt32(),
                 3);
    }
}

// Each row pairs a script with the text of its value. In the case that writes through the buffer,
// for instance, the calls put 1024, 1024, 0, 3, 10, 0 and 0 bytes, and the size of the file must
// then be their sum, 2061. In the folder with three files, FilterAllEntries counts 5 because "."
// and ".." are entries too, and 3 once FilterNoDotAndDotDot is added.
void tst_guion_equipo::hace_data()
{
    QTest::addColumn<QString>("valor");
    const struct
    {
        // Evaluated as it stands, and also the name of the row. A line break meant for the script
        // needs two backslashes here, so that the script and not the C++ literal makes it.
        const char* guion;
        // An array becomes text with commas between its elements, and null or undefined leave
        // nothing between them. So "0,true,2,a.txt,9,," has seven elements, and the last two, from
        // entryAt(2) and entryAt(-1), are empty.
        const char* valor;
    } casos[] = {
        // folders
        {"var d = new ZDir('sub'); [d.count(), d.load(['*.txt'], ZDir.FilterFiles, ZDir.SortName), d.count(),"
         " d.entryAt(0).fileName(), d.entryAt(1).size(), d.entryAt(2), d.entryAt(-1)]",
         "0,true,2,a.txt,9,,"},
        {"var d = new ZDir('sub'); d.load(['*.txt'], ZDir.FilterFiles); d.remove('a.txt'); d.refresh(); d.count()",
         "1"},
        {"var d = new ZDir('sub'); [d.load(ZDir.FilterFiles, ZDir.SortName | ZDir.SortReversed),"
         " d.entryAt(0).fileName()]",
         "true,c.dat"},
        {"var d = new ZDir(); [d.mkdir('n'), d.mkdir('n'), d.cd('n'), d.load(ZDir.FilterFiles), d.count(), d.cdUp(),"
         " d.rmdir('n'), d.rmdir('n'), d.exists('n'), d.exists('sub'), d.exists()]",
         "true,false,true,false,0,true,true,false,false,true,true"},
        {"var d = new ZDir('sub'); [ZDir.FilterAllEntries, ZDir.FilterAllEntries | ZDir.FilterNoDotAndDotDot,"
         " ZDir.FilterNone].map(function(f) { d.load(f); return d.count(); })",
         "5,3,5"},
        {"var d = new ZDir; [d.mkpath('x/y/z'), d.rename('x/y', 'x/w'), d.rmpath('x/w/z'), d.exists('x')]",
         "true,true,true,false"},
        {"var d = new ZDir; d.refresh(); var e = d.entryAt(0); d.load(); var r; try { r = e.fileName(); }"
         "catch (f) { r = 'ido'; } r",
         "ido"},

        // files as bytes
        {"var f = new ZFile('diez.txt'); f.open(ZFile.OpenModeReadOnly); f.setBufferAt(10, 7);"
         "[f.bufferSize(), f.readBuffer(), f.bufferAt(0), f.bufferAt(10), f.readBuffer(), f.atEnd()]",
         "1024,10,48,7,0,true"},
        {"var f = new ZFile('n'); f.open(ZFile.OpenModeWriteOnly); var n = [f.writeBuffer(5000), f.writeBuffer(),"
         " f.writeBuffer(0), f.writeBuffer(3), f.write(texto('diez letra'), 1000), f.write(texto('x'), 0),"
         " f.write(texto('x'), -7)]; f.close(); n.push(f.size()); n",
         "1024,1024,0,3,10,0,0,2061"},
        {"var f = new ZFile(''); f.setBufferAt(0, 511); f.setBufferAt(-1, 3); f.setBufferAt(2000, 3);"
         "f.setBufferAt(2147483647, 3); f.setBufferSize(-4); f.setBufferSize(2147483647);"
         "[f.bufferAt(0), f.bufferAt(-1), f.bufferAt(2000), f.bufferAt(9999), f.bufferSize()]",
         "4294967295,0,3,0,1024"},
        {"var f = new ZFile('diez.txt'), i = f.info(); [i == f.info(), i.isFile(), i.suffix(), i.size(), "
         "i.deleteLater]",
         "true,true,txt,10,"},
        {"var f = new ZFile('diez.txt'); f.open(1); [f.read(2).toLatin1String(), f.read(9e15).toLatin1String(),"
         " f.read(-1).length, f.seek(4), f.readLine().toLatin1String(), f.seek(-1), f.open(1)]",
         "01,23456789,0,true,456789,false,false"},
        {"var f = new ZFile('diez.txt'); [f.copy('sub/a.txt'), f.copy('otro'), f.rename('nuevo'), f.fileName(),"
         " f.resize(3), f.size(), f.resize(-1), f.remove(), f.exists(), f.remove(), f.error() != ZFile.ErrorNone]",
         "false,true,true,nuevo,true,3,false,true,false,false,true"},
        {"var f = new ZFile('nada'); [f.open(1), f.error() == ZFile.ErrorOpen, f.readAll().length, f.readBuffer(),"
         " f.write(texto('x')), f.info().exists()]",
         "false,true,0,-1,-1,false"},

        // files as text
        {"var f = new ZTextFile('t'); f.setCodec('ISO-8859-1'); f.setCodec('no hay'); f.open(2); f.write('Peña\\nb');"
         "var antes = f.size(); f.flush(); [antes, f.size(), f.codec()]",
         "0,6,ISO-8859-1"},
        {"var f = new ZTextFile('t'); f.setCodec('UTF-8'); f.open(2); f.write('Peña\\nb'); f.close(); f.open(1);"
         "[f.readLine(), f.readLine(), f.atEnd(), f.seek(0), f.readLine(2), f.pos()]",
         "Peña,b,true,true,Pe,2"},
        {"var f = new ZTextFile('t'); f.setCodec('ISO-8859-1'); f.open(2); f.write('Peña'); f.close(); [lee('t')]",
         "Peña"},
        {"var f = new ZTextFile('t'); f.write('nada'); f.open(6); f.write('a'); f.close(); f.open(6); f.write('b');"
         "f.close(); f.write('c'); [lee('t'), f.readAll(), f.atEnd()]",
         "ab,,true"},

        // XML
        {"var x = new ZXmlReader; x.addDataString('<a b=\"1\"><c/>t</a>'); x.readNextStartElement();"
         "[x.attributeValue('b'), x.attributeValue('z'), x.tokenType() == ZXmlReader.StartElement, tokens(x),"
         " x.hasError()]",
         "1,,true,c,t,false"},
        {"var x = new ZXmlReader; x.addDataBuffer(texto('<a><b>')); tokens(x);"
         "[x.error() == ZXmlReader.PrematureEndOfDocumentError, x.errorString() != '']",
         "true,true"},
        {"new ZTextFile('x.xml').open(2); var f = new ZFile('x.xml'); f.open(2); f.write(texto('<r><s>1</s></r>'));"
         "f.close(); f.open(1); var x = new ZXmlReader; x.setFile(f); f = null; gc(); tokens(x)",
         "r,s,1"},
        {"var x = new ZXmlReader; x.setFile(null); x.readNext(); x.clear(); x.addDataString('<a/>'); tokens(x)", "a"},
        {"var w = new ZXmlWriter(lista); w.setAutoFormatting(false); w.addField('n', 'NAME');"
         "w.addFormula('f', '#ID*10'); w.writeToString()",
         "<?xml version=\"1.0\" "
         "encoding=\"UTF-8\"?><row><n>A&lt;B</n><f>10</f></row><row><n>PeÃ±a</n><f>20</f></row>\n"},
        {"var w = new ZXmlWriter(lista); w.setCodec('ISO-8859-1'); w.setRowTag('c'); w.setDocType('d');"
         "w.addInitialTag('x'); w.addInitialTag('y'); w.addField('n', 'NAME'); w.setAutoFormattingIndent(-1);"
         "[w.writeFile('s.xml'), w.codec()].concat(lee('s.xml').split('\\n').slice(1, 6))",
         "true,ISO-8859-1,<!DOCTYPE d>,<x>,\t<y>,\t\t<c>,\t\t\t<n>A&lt;B</n>"},
        {"var w = new ZXmlWriter(null); [w.writeFile('s.xml'), w.writeToString(), new ZDir().exists('s.xml'),"
         " new ZXmlWriter(lista).writeFile('no/hay/s.xml')]",
         "false,,false,false"},

        // settings
        {"new ZSettings('casa', 'tienda').setValue('g/n', 7); var s = new ZSettings('casa', 'tienda');"
         "[s.value('g/n'), s.value('x'), s.value('x', 3), new ZSettings('casa').value('g/n'), s.value('')]",
         "7,,3,,"},
        {"var s = new ZSettings('casa', 'textos'); s.setValue('n', '7'); s.setValue('si', 'false');"
         "s.setValue('codigo', '007'); [s.value('n', 0) + 1, s.value('si', true) ? 1 : 2, s.value('codigo', '') + 1]",
         "8,2,0071"},

        // theApp
        {"[theApp.staticTableItemCount('ventas/ESTADOS'), theApp.staticTableItemId('ventas/ESTADOS', 0),"
         " theApp.staticTableItemName('ventas/ESTADOS', 1), theApp.staticTableItemName('ventas/ESTADOS', 1, 42, 14),"
         " theApp.staticTableItemId('ventas/ESTADOS', 2), theApp.staticTableItemId('ventas/ESTADOS', -1),"
         " theApp.staticTableItemCount('nada'), theApp.staticTableItemImage('ventas/ESTADOS', 0)]",
         "2,Z,Estado A,Zustand,,,0,"},
        {"[theApp.calcHash('ñ', ZApp.Md5), theApp.calcHash('', ZApp.Sha2_256).length, theApp.calcHash('', 99),"
         " theApp.calcHash('', theApp.Sha2_256), theApp.calcHash('', 0)]",
         "EDB907361219FB8D50279EABAB0B83B1,64,,,31D6CFE0D16AE931B73C59D7E0C089C0"},
        {"[theApp.calcHash('', ZApp.Sha3_256)]", "C5D2460186F7233C927E7DB2DCC703C0E500B653CA82273B7BFAD8045D85A470"},
        {"[theApp.driveAt(0), theApp.loadDrives(), theApp.driveAt(0).isRoot(), theApp.driveAt(theApp.drivesCount()),"
         " theApp.driveAt(-1)]",
         ",true,true,,"},
        {"[theApp.copyFile('diez.txt', 'c'), theApp.copyFile('diez.txt', 'c'), theApp.renameFile('c', 'd'),"
         " theApp.existsFile('c'), theApp.linkFile('d', 'e'), theApp.removeFile('d'), theApp.existsFile('e')]",
         "true,false,true,false,true,true,false"},
        {"[theApp.stripHtml('<b>a</b>&amp;'), theApp.cleanPath('a/./b/../c'), theApp.getPaths(99), theApp.wait(-1),"
         " theApp.supportedPaperSizes('no hay'), theApp.focusDataView(), theApp.sysInfo() === theApp.sysInfo()]",
         "a&,a/c,,,,,false"},
        {"[theApp.sysLanguageIsoCode(), theApp.sysCountryIsoCode(), theApp.sysDecimalPoint(), "
         "theApp.setCurrentPath('x')]",
         "C,,.,false"},
        {"[theApp.globalVarToBool('a'), theApp.isGlobalVarEmpty('a'), theApp.globalVarToInt('a'), theApp.userName(),"
         " theApp.mainProjectInfo().alias(), theApp.constant('ventas/SALUDO'), theApp.constant('ventas/NO')]",
         "true,true,0,username,ventas,Hola,"},

        // regular expressions that people type
        {"var p = new Array(20001).join('(') + new Array(20001).join(')'), e = [], f = [function() { new RegExp(p); },"
         " function() { RegExp(p, 'g'); }, function() { 'a'.match(p); }, function() { 'a'.search({toString: function() "
         "{"
         " return p; }}); }, function() { /a/.compile(p); }];"
         "for (var i in f) try { f[i](); } catch (x) { e.push(x.name); } e",
         "SyntaxError,SyntaxError,SyntaxError,SyntaxError,SyntaxError"},
        {"var n = 0; for (var k in new String('ab')) ++n; var r = new RegExp('(B)', 'i'); r.exec('ab');"
         "[n, RegExp.$1, r instanceof RegExp, /a/ instanceof RegExp, r.constructor === RegExp, RegExp(r) === r,"
         " 'ab'.search('b'), 'ab'.match(/b/)[0], 'a'.match() === null, new Array(3000).join('(').match('[(]')[0]]",
         "2,b,true,true,true,true,1,b,true,("},

        // addresses
        {"var u = new ZUrl('http://ana:x@casa.es/a b?q=1#f'), v = new ZUrl(u); v.clear();"
         "[u.host(), u.port(), u.port(80), u.path(), u.toEncoded().toLatin1String(), u.hasQuery(), v.isEmpty()]",
         "casa.es,-1,80,/a b,http://ana:x@casa.es/a%20b?q=1#f,true,true"},
        {"var u = new ZUrl('http://casa.es/a/'); u.addQueryItem('k', 'v');"
         "[u.hasQueryItem('k'), u.toString(), u.resolved(new ZUrl('../b')).toString(), u.isParentOf(new ZUrl(u)),"
         " new ZUrl('http://a:b:c').isValid(), u.host.call({})]",
         "false,http://casa.es/a/,http://casa.es/b,false,false,"},
        {"var r = new ZNetRequest(new ZUrl('http://a')); r.setRawHeader('X', texto('1\\r\\nY: 2'));"
         "r.setRawHeader('Z', texto('3')); [r.url().toString(), r.hasRawHeader('X'), r.rawHeader('Z').toLatin1String(),"
         " typeof theNetAccessManager]",
         "http://a,false,3,undefined"},
    };
    // There is no column for the script because hace() takes it from the name of the row.
    for (const auto& caso : casos)
        QTest::newRow(caso.guion) << QString::fromUtf8(caso.valor);
}

void tst_guion_equipo::hace()
{
    QFETCH(QString, valor);
    // A new engine for each row, so the variables of one script, or a built-in object that it has
    // changed, do not reach the next.
    QScriptEngine motor;
    Prepara(motor);
    // The name of the row is the script in UTF-8. A script that throws is not treated apart: its
    // value is then the error, whose text does not match the expected one.
    QCOMPARE(motor.evaluate(QString::fromUtf8(QTest::currentDataTag())).toString(), valor);
}

/// The next day the program reads them from the file. One that has been there for long has its text alone.
void tst_guion_equipo::losAjustesSiguenSiendoLoQueEran()
{
    QScriptEngine motor;
    Prepara(motor);
    // A plain QSettings over the same settings as ZSettings('casa', 'dias') in the script, so that
    // values can be written without passing through ZSettings.
    QSettings ajustes("casa", "dias");
    // Written outside ZSettings, so nothing tells that it was a number. It comes back as text, and
    // adding 1 gives "71".
    ajustes.setValue("antiguo", 7);
    // The last kind written counts: 'codigo' is first the number 28 and then the text '28', so
    // adding 1 must give "281" and not 29. The values 3 and 0.1 stay numbers and give 4 and 1.1.
    motor.evaluate("var s = new ZSettings('casa', 'dias'); s.setValue('codigo', 28); s.setValue('codigo', '28');"
                   "s.setValue('n', 3); s.setValue('g/precio', 0.1); s.setValue('si', true); s.setValue('otro', 1)");
    // The script wrote 'otro' as the number 1, and here it becomes the text "2" behind the back of
    // ZSettings. What was noted about the old value must not be applied to the new one, so the
    // result is "21" and not 3.
    ajustes.setValue("otro", "2");
    // Has to come before the line break is appended, so that the file already holds the values
    // when it changes.
    ajustes.sync();
    QFile fichero(ajustes.fileName());
    // An empty line says nothing in the file but changes its size, which makes QSettings read it
    // again. Otherwise the values would come from the memory of this process, with their types
    // still on them, and the test would prove nothing.
    QVERIFY(fichero.open(QIODevice::Append) && fichero.write("\n") == 1);
    fichero.close();
    QCOMPARE(
        motor
            .evaluate("s = new ZSettings('casa', 'dias'); [s.value('codigo') + 1, s.value('n') + 1,"
                      " s.value('g/precio') + 1, s.value('si') == 'true', s.value('otro') + 1, s.value('antiguo') + 1]")
            .toString(),
        QString("281,4,1.1,true,21,71"));
}

void tst_guion_equipo::unFicheroQueSeVaMientrasSeLee()
{
    QScriptEngine motor;
    Prepara(motor);
    EscribeFicheroDePrueba("x.xml", "<r><s>1</s></r>");
    // Unlike the case in hace_data(), where the script merely drops its reference and the reader
    // goes on with the file, here the file is told to delete itself while the reader has it.
    motor.evaluate("var f = new ZFile('x.xml'); f.open(1); var x = new ZXmlReader; x.setFile(f); f.deleteLater()");
    // No event loop runs inside a test function, so the deletion that the script asked for is
    // carried out here by hand, before the reader is used.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    // No token at all and an error: the reader has to notice that its file has gone instead of
    // reading from it.
    QCOMPARE(motor.evaluate("[tokens(x), x.hasError()]").toString(), QString(",true"));
}

/// What does not fit is told, and what was there stays.
void tst_guion_equipo::discoLleno()
{
    QScriptEngine motor;
    Prepara(motor);
    QCOMPARE(
        motor.evaluate("var w = new ZXmlWriter(lista); w.addField('n', 'NAME'); w.writeFile('/dev/full')").toBool(),
        false);
    // The source does not exist, so there is nothing to copy and the answer has to be false.
    QCOMPARE(motor.evaluate("theApp.copyFile('/proc/self/no', 'n')").toBool(), false);
    QCOMPARE(LeeFicheroDePrueba("diez.txt"), QByteArray("0123456789"));
}

void tst_guion_equipo::esperaCancelada()
{
    QScriptEngine motor;
    Prepara(motor);
    // Returning false ends the wait. The script asks for a minute, and this function gives up as
    // soon as it is told 200 ms or more.
    SetFuncionEspera([](const QString&, int ms) { return ms < 200; });
    QElapsedTimer reloj;
    reloj.start();
    motor.evaluate("theApp.wait(60000)");
    // Put back before the check, because a failing QVERIFY2 returns at once and would leave the
    // function in place for what runs later.
    SetFuncionEspera(nullptr);
    // The lower bound shows that the wait did not end at once, and the upper one, far below the
    // 60000 ms asked for, that it was cut short. The gap between them leaves room for a slow
    // machine.
    QVERIFY2(reloj.elapsed() >= 200 && reloj.elapsed() < 10000, qPrintable(QString::number(reloj.elapsed())));
}

QTEST_MAIN(tst_guion_equipo)
#include "tst_guion_equipo.moc"
