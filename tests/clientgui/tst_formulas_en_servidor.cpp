#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/script/ZCZintraAppClientObjectForScript.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Proceso.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZTarea.h"
#include "core/script/AppGlobalForJavaScript.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/TextosCatalogo.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QTest>

#include <deque>

/// What the editor of formulas writes into JavaScript gives what it gives in the own language, wherever a server
/// calculates. And a formula there gets at no file that a process would not get at.
class tst_formulas_en_servidor : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void lasDosLenguasDicenLoMismo_data();
    void lasDosLenguasDicenLoMismo();
    void ningunaTocaLosFicherosDelServidor_data();
    void ningunaTocaLosFicherosDelServidor();
    void unaTareaEscribeASuUsuario();
    void cleanupTestCase() { SetAppGlobalForJavaScript(nullptr); }

private:
    enum EDonde { EnCliente, EnServidor, EnTarea };
    /// Runs a process without origin, in a task as soon as the server gets to it.
    void Ejecuta(const char* proceso, EDonde donde);
    void PonGlobal(const char* variable, const ZCDato& valor)
    {
        m_cliente->GetRaiz()->SetVariableGlobal(Ref(m_datos, moVariable, variable), valor);
    }

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCZintraAppClientObjectForScript> m_aplicacion;
    std::unique_ptr<Sesion> m_otro;
    const ZCMapCaja* m_datos = nullptr;
};

namespace {

/// A formula in both languages, and the field that takes its value.
struct Cosa
{
    const char* nombre;
    EMITipoCampo campo;
    int decimales;
    ZCDato valor; ///< of a variable
    EMITipoVariable tipo;
    const char *propia = nullptr, *guion = nullptr;
};

const char* Guarda(const QString& texto)
{
    static std::deque<QByteArray> textos;
    textos.push_back(texto.toUtf8());
    return textos.back().constData();
}
const char* Guion(const QString& texto) { return Guarda(QStringLiteral("/*JAVASCRIPT*/") + texto); }
const char* Id(char donde, char lengua, int n)
{
    return Guarda(QString(QLatin1Char(donde)) + QLatin1Char(lengua) + QString::number(n));
}

std::vector<Cosa> Cosas()
{
    const QDate dia(2026, 3, 29);
    return {{"text", tcAlfa128, 0, QStringLiteral("Año \"nuevo\""), tvAlfabetico},
            {"number", tcNumerico, 0, ZCDecimal(-7), tvNumerico},
            {"long number", tcNumerico, 0, ZCDecimal(qint64(8412345678905)), tvNumerico},
            {"decimals", tcNumerico, 2, ZCDecimal("1234.56"), tvNumerico},
            {"day", tcFecha, 0, dia, tvFecha},
            {"day as text", tcAlfa128, 0, dia, tvFecha},
            {"hour", tcHora, 0, QTime(17, 5, 9), tvHora},
            {"moment", tcTiempo, 0, QDateTime(dia, QTime(12, 30)), tvTiempo},
            {"yes", tcBooleano, 0, 1, tvBooleano},
            {"constant", tcAlfa128, 0, {}, tvAlfabetico},
            {"user", tcAlfa128, 0, {}, tvAlfabetico},
            {"administrator", tcBooleano, 0, {}, tvAlfabetico}};
}
const int numeroDeCosas = int(Cosas().size());
const char variableCon[] = "V%1";

/// The places where formulas stand, by the first letter of the fields that they fill: initial contents, trigger,
/// process, the same for its own variables, and total. An index tells by the records in it.
const char enFicha[] = {'I', 'T', 'P', 'L'};
const char lenguas[] = {'Z', 'J'};

void PonCampo(Tabla& tabla, const char* id, const Cosa& cosa, const char* inicial)
{
    if (cosa.campo == tcNumerico)
        tabla.Numero(id, id, 15, cosa.decimales, true).Inicial(inicial);
    else if (cosa.campo == tcAlfa128)
        tabla.Texto(id, id, 40).Inicial(inicial);
    else
        tabla.Simple(id, id, cosa.campo).Inicial(inicial);
}

void PonFormulas(const Solucion& solucion)
{
    ZCMapCaja* caja = solucion.datos;
    std::vector<Cosa> cosas = Cosas();
    ZCMapObjeto* const proceso = Nuevo(solucion.aplicacion, moProceso, "PRUEBA", "Prueba");
    std::vector<Paso> locales;
    std::vector<Cosa> suyas; // the variables of the process
    for (int n = 0; n < numeroDeCosas; ++n) {
        Cosa& cosa = cosas[size_t(n)];
        if (cosa.valor.GetTipo() != ZCDato().GetTipo() || !cosa.valor.IsEmpty()) {
            const char* id = Guarda(QString(variableCon).arg(n));
            ZCMapObjeto* global = caja->NewObjeto(moVariable);
            global->SetIdentificador(ZCIdentificadorPrimario(id), true);
            SetTipoVariable(global, cosa.tipo);
            SetDecimalesVariable(global, cosa.decimales);
            SetSignoVariable(global, true);
            cosa.propia = Guarda(ReferenciaEnFormula(global));
            cosa.guion = Guion(VariableEnScript(global, true));
            const ZCMapObjeto* local = PonVariable(proceso, id, cosa.tipo, cosa.decimales);
            locales.push_back({ciSetVariableLocal, {id, cosa.propia}, {}});
            suyas.push_back(cosa);
            suyas.back().propia = id;
            suyas.back().guion = Guion(VariableEnScript(local, false));
            continue;
        }
        if (cosa.nombre == QLatin1String("constant")) {
            const ZCMapObjeto* constante = Nuevo(caja, moConstante, "PRUEBA", "12");
            cosa.propia = Guarda(ReferenciaEnFormula(constante));
            cosa.guion = Guion(ConstanteEnScript(constante));
        } else {
            const int sistema = cosa.nombre == QLatin1String("user") ? 4 : 6;
            cosa.propia = Guarda(ZCCalculador::GetIDVariableSistema(sistema));
            cosa.guion = Guion(QStringLiteral("theRegister.%1()")
                                   .arg(ZCCalculador::GetNombreFuncionJavaScriptVariableSistema(sistema)));
        }
        suyas.push_back(cosa);
    }

    Tabla sumas(caja, "SUMAS_PRUEBA", "Sumas", "Suma");
    sumas.CodigoAlfabetico("Código", 4);
    sumas.Indice("ID", "Código", tiClaveUnica, {"ID"});
    Tabla pruebas(caja, "PRUEBAS", "Pruebas", "Prueba");
    pruebas.Codigo("Código", gclSiguiente, 6);
    pruebas.Enlace("SUMA", "Suma", "SUMAS_PRUEBA");
    pruebas.Indice("ID", "Código", tiClaveUnica, {"ID"});
    std::vector<Tabla::Componente> totales;
    std::vector<Paso> trigger, campos{{ciModificarCampo, {"SUMA", "\"1\""}, {}}};
    for (int n = 0; n < numeroDeCosas; ++n)
        for (const char lengua : lenguas) {
            const Cosa& cosa = cosas[size_t(n)];
            const auto formula = [&](const Cosa& c) { return lengua == 'Z' ? c.propia : c.guion; };
            for (const char donde : enFicha)
                PonCampo(pruebas, Id(donde, lengua, n), cosa, donde == 'I' ? formula(cosa) : "");
            trigger.push_back({ciModificarCampo, {Id('T', lengua, n), formula(cosa)}, {}});
            campos.push_back({ciModificarCampo, {Id('P', lengua, n), formula(cosa)}, {}});
            campos.push_back({ciModificarCampo, {Id('L', lengua, n), formula(suyas[size_t(n)])}, {}});
            sumas.Numero(Id('S', lengua, n), "Suma", 17, 2, true);
            totales.push_back({Id('S', lengua, n), formula(cosa)});
            pruebas.Indice(Id('X', lengua, n), "Las que cumplen", tiAceptaRepetidas, {"ID"}, formula(cosa));
        }
    pruebas.Disparador(trgAltaAnterior, trigger);
    pruebas.Actualiza("SUMA", totales);
    PonPasos(proceso, locales);
    PonPasos(proceso, {{ciCrearNuevaFichaMemoria, {"F", "PRUEBAS"}, campos}, {ciAltaFicha, {"F"}, {}}});
}

/// A record for which each formula would delete a file of its own.
void PonFicheros(const Solucion& solucion)
{
    ZCMapCaja* caja = solucion.datos;
    const auto borra = [](int n) {
        return Guion(QStringLiteral("theApp.removeFile(theRegister.fieldToString('RUTA') + '/%1') ? 1 : 0").arg(n));
    };
    Tabla ficheros(caja, "FICHEROS_PRUEBA", "Ficheros", "Fichero");
    ficheros.Codigo("Código", gclSiguiente, 6);
    ficheros.Enlace("SUMA", "Suma", "SUMAS_PRUEBA");
    ficheros.Numero("N", "Número", 2);
    ficheros.Texto("RUTA", "Ruta", 200, tcAlfaLatin1);
    ficheros.Indice("ID", "Código", tiClaveUnica, {"ID"}, borra(0));
    ficheros.Indice("TODOS", "Todos", tiAceptaRepetidas, {"ID"});
    ficheros.Actualiza("SUMA", {{"SZ0", borra(1)}});
    // What somebody writes into a record
    SetIDTablaEnlazada(ficheros.Texto("SUYA", "Suya", 250, tcAlfaLatin1).Objeto(), ficheros.Objeto()->GetFullID());
    ficheros.Texto("SUMA_SUYA", "Lo que da", 40);
    ficheros.Disparador(trgAltaAnterior, {{ciModificarCampo, {"N", borra(2)}, {}},
                                          {ciModificarCampo, {"SUMA_SUYA", "#SUYA:calcDynamicFormula()"}, {}}});
}

void PonCarta(const Solucion& solucion)
{
    ZCMapObjeto* leido = solucion.datos->NewObjeto(moVariable);
    leido->SetIdentificador(ZCIdentificadorPrimario("LEIDO"), true);
    ZCMapObjeto* proceso = Nuevo(solucion.aplicacion, moProceso, "CARTA", "Carta");
    solucion.aplicacion->GetBank()
        .NewItemFile("carta.js")
        ->SetContenido("theApp.sendUserAlert(theApp.userName(), 'Hecho', theApp.constant('RIBERA_DATOS/PRUEBA'));"
                       "theApp.setGlobalVar('RIBERA_DATOS/LEIDO', theApp.getUserMessages());");
    SetLenguajeProceso(proceso, 1);
    SetPathFileScriptProceso(proceso, "(CurrentProject)/carta.js");
}

} // namespace

void tst_formulas_en_servidor::initTestCase()
{
    try {
        m_ribera = std::make_unique<ClienteRibera>(QStringList(), [](const Solucion& solucion) {
            PonFormulas(solucion);
            PonFicheros(solucion);
            PonCarta(solucion);
        });
        m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_aplicacion = std::make_unique<ZCZintraAppClientObjectForScript>(*m_cliente->GetRaiz());
    SetAppGlobalForJavaScript(m_aplicacion.get());
    m_datos = GetEstibador()->GetCaja("ribera.zcd");
    const std::vector<Cosa> cosas = Cosas();
    for (int n = 0; n < numeroDeCosas; ++n)
        if (!cosas[size_t(n)].valor.IsEmpty())
            PonGlobal(qPrintable(QString(variableCon).arg(n)), cosas[size_t(n)].valor);
    Ficha suma = m_otro->Nueva("SUMAS_PRUEBA");
    suma.Pon("ID", "1");
    m_otro->Agrega(suma);
    m_otro->Confirma();
}

void tst_formulas_en_servidor::Ejecuta(const char* id, EDonde donde)
{
    const ZCMapObjeto* proceso = Busca(GetEstibador()->GetCaja("ribera.zca"), moProceso, id);
    if (donde != EnTarea) {
        ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
        QVERIFY(donde == EnServidor ? procesador.EjecutarProcesoPlano3(proceso, false)
                                    : procesador.EjecutarProceso(proceso, nullptr, nullptr));
        return;
    }
    const Acceso& acceso = m_ribera->GetAcceso();
    ZCGestorEnganchesClient gestor;
    QString enganche;
    unsigned short error = 0;
    QCOMPARE(int(gestor.RemotoAdminConectar(acceso.url, acceso.usuario, acceso.password, enganche)), 0);
    ZTarea tarea;
    tarea.m_nombre = id;
    tarea.m_tipo = ZTarea::EjecutarProceso;
    tarea.m_objeto = Total(proceso);
    tarea.m_plan = ZTarea::UnaSolaVez;
    const QDateTime ahora = QDateTime::currentDateTimeUtc();
    tarea.m_fecha = ahora.date();
    tarea.m_hora = ahora.time();
    QVERIFY(RemotoAdminAddTarea(acceso.url, enganche, tarea, &error));
}

void tst_formulas_en_servidor::lasDosLenguasDicenLoMismo_data()
{
    QTest::addColumn<int>("donde");
    QTest::newRow("client") << int(EnCliente);
    QTest::newRow("server") << int(EnServidor);
    QTest::newRow("task") << int(EnTarea);
}

void tst_formulas_en_servidor::lasDosLenguasDicenLoMismo()
{
    QFETCH(int, donde);
    const auto pruebas = [this] { return m_otro->Lee("PRUEBAS", "ID"); };
    const int antes = pruebas().size();
    Ejecuta("PRUEBA", EDonde(donde));
    QTRY_COMPARE_WITH_TIMEOUT(pruebas().size(), antes + 1, 30000);
    const Ficha nueva = pruebas().last();
    const Ficha suma = m_otro->LeeUna("SUMAS_PRUEBA", "ID", "1");
    const std::vector<Cosa> cosas = Cosas();
    for (int n = 0; n < numeroDeCosas; ++n) {
        const char* nombre = cosas[size_t(n)].nombre;
        const QString valor = nueva.Texto(Id('P', 'Z', n));
        QVERIFY2(!valor.isEmpty() && valor != "0", nombre);
        for (const char lugar : enFicha)
            for (const char lengua : lenguas)
                QVERIFY2(nueva.Texto(Id(lugar, lengua, n)) == valor,
                         qPrintable(QString("%1, %2%3: %4 / %5")
                                        .arg(nombre)
                                        .arg(lugar)
                                        .arg(lengua)
                                        .arg(nueva.Texto(Id(lugar, lengua, n)), valor)));
        QVERIFY2(suma.Numero(Id('S', 'Z', n)) == suma.Numero(Id('S', 'J', n)), nombre);
        QVERIFY2(m_otro->Lee("PRUEBAS", Id('X', 'Z', n)).size() == m_otro->Lee("PRUEBAS", Id('X', 'J', n)).size(),
                 nombre);
    }
    QCOMPARE(suma.Numero("SJ1"), ZCDecimal(-7 * (antes + 1)));
    QCOMPARE(m_otro->Lee("PRUEBAS", "XJ9").size(), antes + 1); // with a constant: none reads variables
}

void tst_formulas_en_servidor::ningunaTocaLosFicherosDelServidor_data()
{
    QTest::addColumn<bool>("suyos");
    QTest::newRow("elsewhere") << false;
    QTest::newRow("the server's") << true;
}

void tst_formulas_en_servidor::ningunaTocaLosFicherosDelServidor()
{
    QFETCH(bool, suyos);
    const QTemporaryDir fuera;
    const QDir carpeta(suyos ? m_ribera->GetCarpetaServidor() : fuera.path());
    for (const char* nombre : {"0", "1", "2", "3"}) {
        QFile fichero(carpeta.filePath(nombre));
        QVERIFY(fichero.open(QIODevice::WriteOnly));
    }
    Ficha ficha = m_otro->Nueva("FICHEROS_PRUEBA");
    ficha.Pon("SUMA", "1").Pon("RUTA", carpeta.path());
    ficha.Pon("SUYA",
              "/*JAVASCRIPT*/'' + theApp.removeFile(theRegister.fieldToString('RUTA') + '/3') + "
              "theApp.constant('RIBERA_DATOS/PRUEBA') + theApp.existsFile(theRegister.fieldToString('RUTA') + '/3') + "
              "theApp.projectInfo('RIBERA_DATOS').alias()");
    m_otro->Agrega(ficha);
    m_otro->Confirma();
    for (const char* nombre : {"0", "1", "2"})
        QVERIFY2(carpeta.exists(nombre) == suyos, nombre);
    const std::unique_ptr<ZCClientFicha> aqui = m_cliente->NuevaFicha("FICHEROS_PRUEBA");
    QVERIFY(aqui->Leer(ficha.GetRegistro().GetDir()));
    QCOMPARE(ZCClientCalculador(aqui.get()).Calcular(ZCFormula("#SUYA:calcDynamicFormula()")).GetTexto(),
             QString("false12trueRIBERA_DATOS"));
    QVERIFY(carpeta.exists("3"));
    QCOMPARE(m_otro->Lee("FICHEROS_PRUEBA", "TODOS").last().Texto("SUMA_SUYA"), QString("false12false"));
}

void tst_formulas_en_servidor::unaTareaEscribeASuUsuario()
{
    Ejecuta("CARTA", EnTarea);
    const QString carta = m_ribera->GetAcceso().usuario + "\nHecho\n12";
    const auto leido = [this] {
        ZCDato valor;
        m_cliente->GetRaiz()->LeeVariableGlobal(Ref(m_datos, moVariable, "LEIDO"), -1, valor);
        return valor.GetTexto();
    };
    QTRY_COMPARE_WITH_TIMEOUT(leido(), carta, 30000);
    QTRY_COMPARE_WITH_TIMEOUT(m_aplicacion->getUserMessages(), carta, 30000);
}

QTEST_MAIN(tst_formulas_en_servidor)
#include "tst_formulas_en_servidor.moc"
