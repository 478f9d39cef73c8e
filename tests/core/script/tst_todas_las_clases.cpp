/*
 * Builds a data box with two client records, opens a script engine over it and drives what scripts
 * can reach by reflection. The world is made once in initTestCase, while Prepara gives each row of
 * llama_data a new engine, processor, root and list. Objetos collects the first objects, and llama
 * works through them as a queue that grows with what properties and slots lead to, taking each
 * class once.
 */
#include "tests/core/process/BancoProcesos.h"

#include "core/kinds/TablaEstatica.h"
#include "core/script/FuncionesScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZByteArrayClass.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "core/script/ZCInfoProjectForScript.h"
#include "core/script/ZCInfoTableObjectForScript.h"
#include "core/script/ZCZintraAppEditObjectForScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZFontClass.h"
#include "core/script/ZNetAccessManager.h"
#include "core/script/ZRegister.h"
#include "core/script/ZSysInfo.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"

#include <QMetaMethod>
#include <QScriptEngine>
#include <QScriptValueIterator>
#include <QTemporaryDir>
#include <QtTest>

/// Scripts cannot bring the program down. Every class that a script can get is found in its engine, and every slot is
/// called with nothing, null, what is no object of its class, what has been deleted, and numbers at the limits. What
/// slots hand over is treated in the same way. Nothing is compared: the sanitizers look on.
class tst_todas_las_clases : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void llama_data();
    void llama();

private:
    void Prepara(QScriptEngine&);
    QScriptValueList Objetos(QScriptEngine&) const;

    // This box and its table belong to the estibador, which closes them in cleanupTestCase. The
    // smart pointers below are destroyed from the last to the first, so list and root go before
    // the processor they were made from, and the processor before its world.
    ZCMapCajaDatos* m_caja = nullptr;
    ZCMapObjeto* m_clientes = nullptr;
    std::unique_ptr<MundoProcesos> m_mundo;
    std::unique_ptr<ZCProcesadorLista> m_procesador;
    std::unique_ptr<ZCZintraRootObjectForScript> m_raiz;
    std::unique_ptr<ZCZintraRegisterListObjectForScript> m_lista;
    std::unique_ptr<ZCZintraAppEditObjectForScript> m_programa;
    ZNetAccessManager m_red;
    QTemporaryDir m_carpeta;
};

void tst_todas_las_clases::initTestCase()
{
    RegisterMetaTypes_BasicaLib();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    // Whatever waits is given up.
    SetFuncionEspera([](const QString&, int) { return false; });
    SetNetAccessManagerForJavaScript(&m_red);
    // Files that slots create under relative names land in the temporary folder. The end of llama
    // checks that no slot has moved the program elsewhere.
    QVERIFY(QDir::setCurrent(m_carpeta.path()));

    m_caja = GetEstibador()->NewCajaDatos();
    m_caja->SetAlias("ventas");
    m_clientes = NuevoObjeto(m_caja, moTabla, "CLIENTES");
    PonCampo(m_clientes, "ID", tcNumerico, 2);
    PonCampo(m_clientes, "NAME", tcAlfa40, 20);
    PonIndice(m_clientes, "ID", tiClaveUnica, "ID");
    NuevosPedidos(m_caja, m_clientes);
    NuevoObjeto(NuevoObjeto(m_caja, moTablaEstatica, "ESTADOS"), moTablaEstaticaItem, "A");
    m_programa = std::make_unique<ZCZintraAppEditObjectForScript>(m_caja);
    m_mundo = std::make_unique<MundoProcesos>();
    const unsigned int trn = m_mundo->Inicia();
    // Two records with 1 and 2 in field 0 give the lists something to walk through. Both are added
    // under the transaction that Inicia opened.
    for (int i = 0; i < 2; ++i) {
        FichaMundo ficha(*m_mundo, m_clientes);
        ficha.SetCampo(0, i + 1);
        QVERIFY(ficha.Agregar(trn));
    }
    QVERIFY(m_mundo->Finaliza(trn));
}

static void EscribeFichero(const char* nombre, const char* texto)
{
    QFile fichero(nombre);
    // A failed QVERIFY leaves only this function, not its caller.
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write(texto);
}

void tst_todas_las_clases::Prepara(QScriptEngine& motor)
{
    // List and root were made from the old processor, so they have to go before it is replaced.
    m_lista.reset();
    m_raiz.reset();
    m_procesador.reset(ProcesadorListaMundo::Todos(*m_mundo, m_clientes));
    m_raiz.reset(m_procesador->CrearRootForJavaScript());
    m_lista = std::make_unique<ZCZintraRegisterListObjectForScript>(m_procesador.get());

    // As the engine of a process
    registerZByteArrayClass(&motor);
    registerZFontClass(&motor);
    ZRegister::registra(&motor);
    ZCZintraRegisterListObjectForScript::registra(&motor);
    registerZProjectInfoClass(&motor);
    registerZObjectInfoClass(&motor);
    registerZTableInfoClass(&motor);
    registerZSysInfoClass(&motor);
    m_raiz->Publica(&motor);
    QScriptValue global = motor.globalObject();
    global.setProperty("importClass", motor.newFunction(importClass));
    global.setProperty("importApi", motor.newFunction(importApi));
    // Without ExcludeDeleteLater a script could delete the object that m_programa still owns.
    global.setProperty("theApp", ObjetoAjenoScript(&motor, m_programa.get(), QScriptEngine::ExcludeDeleteLater));
    global.setProperty("theRegisterListIn", qScriptValueFromValue(&motor, m_lista.get()));
    // Classes are imported by script calls, as a script would do it. The value lists of llama_data
    // need this, since they use ZFile, ZUrl and others.
    for (const QString& clase : getClasesImportables() + QStringList("ZProjectInfo"))
        motor.evaluate(QString("importClass('%1')").arg(clase));
    motor.evaluate("importApi('AdminApi'); importApi('NetApi')");
    // Written again for each row, because slots of the row before may have changed or removed it.
    // The content is well-formed XML, so it also serves classes that parse.
    EscribeFichero("fichero", "<a>1</a>");
}

/// Everything that has a name, and one new object of each class.
QScriptValueList tst_todas_las_clases::Objetos(QScriptEngine& motor) const
{
    QScriptValueList objetos;
    QScriptValueIterator it(motor.globalObject());
    while (it.hasNext()) {
        it.next();
        const QScriptValue valor = it.value();
        if (valor.isQObject())
            objetos += valor;
        else if (valor.isFunction() && it.name().contains(QRegularExpression("^(Z|XML)")))
            for (const char* argumento : {"", "'fichero'", "theRoot", "theRegisterListIn"}) {
                // Each constructor is tried with four argument lists, since there is no telling
                // which one it wants. What fails is dropped, so one class may give up to four
                // objects, and llama uses the first that it takes.
                const QScriptValue nuevo = motor.evaluate(QString("new %1(%2)").arg(it.name(), argumento));
                // A constructor that throws makes evaluate hand over the error, which is an object
                // too.
                if (nuevo.isObject() && !nuevo.isError())
                    objetos += nuevo;
            }
        motor.clearExceptions();
    }
    return objetos;
}

static const QMetaObject* ClaseDe(const QScriptValue& objeto)
{
    // The methods of bytes, fonts and addresses are those of their prototype.
    const QObject* q = objeto.isQObject() ? objeto.toQObject() : objeto.prototype().toQObject();
    return q ? q->metaObject() : nullptr;
}

void tst_todas_las_clases::llama_data()
{
    QTest::addColumn<QString>("valores"); // each argument is one of these
    // With no values, properties are left alone and each slot is called once without arguments.
    QTest::newRow("nothing") << "[]";
    QTest::newRow("null") << "[null]";
    QTest::newRow("undefined") << "[undefined]";
    QTest::newRow("objects of other classes") << "[theApp, theRoot, theRegisterListIn, new ZFile('x'), new ZUrl('x')]";
    QTest::newRow("a deleted object") << "[muerto]";
    // These lie at the edges of the 32-bit types and beyond. As a script number,
    // 9223372036854775807 is rounded to 2^63, one more than a qint64 can hold.
    QTest::newRow("numbers at the limits")
        << "[2147483647, -2147483648, -1, 0, 4294967295, 9223372036854775807, 1e300, NaN, -Infinity]";
    // The last text has 69,999 parentheses, as join puts its separator between 70,000 empty items:
    // more than a 16-bit length can count.
    QTest::newRow("texts")
        << "['', 'fichero', 'ID', 'ventas/CLIENTES', 'no/hay', '\\u0000', new Array(70000).join('(')]";
    QTest::newRow("anything") << "['fichero', 3, null, [1, 'a'], {}, true, new Date, theRegisterListIn,"
                                 " new ZRegister(theRoot), new ZByteArray(5), new ZImage, function() {}]";
}

void tst_todas_las_clases::llama()
{
    QFETCH(QString, valores);
    // The longest list has 12 values, so 12 rounds put each value in the first parameter at least
    // once.
    constexpr int vueltas = 12;
    QScriptEngine motor;
    Prepara(motor);
    // deleteLater only posts an event, and no event loop runs here, so the next line delivers it
    // by hand. The script variable then outlives its object.
    motor.evaluate("var muerto = new ZFile('x'); muerto.deleteLater()");
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    const QScriptValue lista = motor.evaluate(valores);
    const int cuantos = lista.property("length").toInt32();

    QSet<QByteArray> clases;
    QScriptValueList objetos = Objetos(motor);
    // Queues an object unless its class is done. Two of one class may still wait together, as a
    // class is marked only when taken out, so the loop below asks again.
    const auto toma = [&](const QScriptValue& valor) {
        const QMetaObject* clase = ClaseDe(valor);
        if (clase && !clases.contains(clase->className()))
            objetos += valor;
    };
    int llamadas = 0;
    while (!objetos.isEmpty()) {
        const QScriptValue objeto = objetos.takeFirst();
        const QMetaObject* clase = ClaseDe(objeto);
        if (!clase || clases.contains(clase->className()))
            continue;
        clases += clase->className();
        // Counting from what QObject has itself skips objectName. Each value is written and the
        // property read back, so setter and getter both run.
        for (int i = QObject::staticMetaObject.propertyCount(); i < clase->propertyCount(); ++i)
            for (int v = 0; v < cuantos; ++v) {
                QScriptValue dueno = objeto;
                dueno.setProperty(clase->property(i).name(), lista.property(quint32(v)));
                dueno.property(clase->property(i).name());
            }
        // The start also skips deleteLater, a slot of QObject, which would destroy the object in
        // the middle of its turn.
        for (int i = QObject::staticMetaObject.methodCount(); i < clase->methodCount(); ++i) {
            const QMetaMethod metodo = clase->method(i);
            if (metodo.methodType() != QMetaMethod::Slot || metodo.access() != QMetaMethod::Public)
                continue;
            const int argumentos = cuantos ? metodo.parameterCount() : 0;
            for (int vuelta = 0; vuelta < (argumentos ? vueltas : 1); ++vuelta) {
                QScriptValueList pasados;
                // Argument a starts at value a and moves on by 2a + 1 each round, so the arguments
                // combine in changing ways. With 9 values, round 2 passes values 2, 7 and 3 (12 %
                // 9) to the first three parameters.
                for (int a = 0; a < argumentos; ++a)
                    pasados += lista.property(quint32((vuelta * (a * 2 + 1) + a) % cuantos));
                // Called as a script property instead of through QMetaMethod, so that the engine
                // converts the arguments as it does for a script.
                const QScriptValue resultado =
                    objeto.property(QString::fromLatin1(metodo.name())).call(objeto, pasados);
                ++llamadas;
                toma(resultado);
                if (resultado.isArray())
                    toma(resultado.property(0));
                // A failed call must not leave its exception, in the engine or in the processor,
                // for the next one.
                motor.clearExceptions();
                m_procesador->GetProcesadorPrincipal()->m_excepcionScript = nullptr;
            }
        }
    }
    // Guards against a run that finds nothing to call. In the row without values each slot counts
    // once, so there have to be more than 500 slots.
    QVERIFY2(clases.size() >= 25 && llamadas > 500, qPrintable(QString("%1 %2").arg(clases.size()).arg(llamadas)));
    QCOMPARE(QDir::currentPath(), QFileInfo(m_carpeta.path()).canonicalFilePath());
}

QTEST_MAIN(tst_todas_las_clases)
#include "tst_todas_las_clases.moc"
