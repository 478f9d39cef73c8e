// A process that walks 100,000 records, beside the same loop in QtScript over the same records; and what it costs to
// call another process.

#include "bench/Banco.h"
#include "tests/core/process/BancoProcesos.h"

#include "core/model/ZCMapObjDeTabla.h"

#include <QApplication>
#include <QScriptEngine>

namespace {

// Also the figure that both loops check their count against, so a walk that stops early is
// reported.
constexpr int kFichas = 100000;

/// What a script has of a record: its fields by name.
class RegistroScript : public QObject
{
    Q_OBJECT
public:
    // Keeps a reference, so the record must outlive this object.
    explicit RegistroScript(FichaMundo& ficha) : m_ficha(ficha) {}

public slots:
    // Moves the shared record to number n; the other slots then work on whatever record was read
    // last. Being slots, they can be called from the script.
    bool read(int n) { return m_ficha.Leer(unsigned(n)); }
    double fieldToDouble(const QString& campo) const
    {
        ZCDecimal valor;
        m_ficha.GetRegistro()->GetCampo(Posicion(campo), valor);
        return valor.toDouble();
    }
    QString fieldToString(const QString& campo) const
    {
        QString valor;
        m_ficha.GetRegistro()->GetCampo(Posicion(campo), valor);
        return valor;
    }
    void setField(const QString& campo, double valor) { m_ficha.SetCampo(Posicion(campo), ZCDato(QVariant(valor))); }

private:
    // The name is looked up on each access, so this search is part of the cost of the script
    // route.
    int Posicion(const QString& campo) const
    {
        return m_ficha.GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo));
    }

    FichaMundo& m_ficha;
};

struct Mundo
{
    // The order in which the fields are added gives the positions used below: 0 for ID up to 3 for
    // CANTIDAD. IMPORTE, at 4, is left for the loops to compute.
    Mundo()
    {
        caja = GetEstibador()->NewCajaDatos();
        tabla = NuevoObjeto(caja, moTabla, "VENTAS");
        PonCampo(tabla, "ID", tcNumerico, 4);
        PonCampo(tabla, "NAME", tcAlfa256, 20);
        PonCampo(tabla, "PRECIO", tcNumerico, 5, 2);
        PonCampo(tabla, "CANTIDAD", tcNumerico, 3);
        PonCampo(tabla, "IMPORTE", tcNumerico, 6, 2);
        // The records are all added under this one number, which is finished after the last of
        // them.
        const unsigned int trn = mundo.Inicia();
        for (int i = 1; i <= kFichas; ++i) {
            FichaMundo ficha(mundo, tabla);
            ficha.SetCampo(0, i);
            ficha.SetCampo(1, QStringLiteral("Venta %1").arg(i));
            // Prices run from 0 to 97.6 with one decimal: record 1000 gives 1000 % 977 = 23, so
            // 2.3.
            ficha.SetCampo(2, ZCDato(ZCDecimal(i % 977) / 10));
            // Quantities run from 0 to 12, so the test for more than 6 goes both ways during a
            // walk.
            ficha.SetCampo(3, i % 13);
            ficha.Agregar(trn);
        }
        mundo.Finaliza(trn);
    }

    // Every process gets the same variables whether its steps use them or not, so the steps can
    // name any of these without further setup.
    ZCMapObjeto* NuevoProceso(const char* id, const std::vector<Paso>& pasos)
    {
        ZCMapObjeto* proceso = NuevoObjeto(caja, moProceso, id);
        for (const char* variable : {"SUMA", "MUCHAS", "POCAS", "IVA", "N"})
            PonVariable(proceso, variable, tvNumerico);
        PonVariable(proceso, "ULTIMA", tvAlfabetico);
        PonInstrucciones(proceso, pasos);
        return proceso;
    }

    // Constructed before the body of the constructor runs, which already adds records to it.
    MundoProcesos mundo;
    ZCMapCajaDatos* caja;
    ZCMapObjeto* tabla;
};

Mundo& GetMundo()
{
    // Built on first use and shared, so the 100,000 records are made once for all the benchmarks.
    static Mundo mundo;
    return mundo;
}

} // namespace

static void BM_RecorreProceso(benchmark::State& estado)
{
    Mundo& m = GetMundo();
    // Static because the library may call this function several times, and each call would
    // otherwise add another process to the box.
    static const ZCMapObjeto* proceso =
        m.NuevoProceso("RECORRE", {{ciRecorrerListaSoloLectura,
                                    {},
                                    {{ciModificarCampoOnly, {"IMPORTE", "#PRECIO*#CANTIDAD"}, {}},
                                     {ciSetVariableLocal, {"IVA", "#IMPORTE*21/100"}, {}},
                                     {ciSetVariableLocal, {"SUMA", "SUMA+#IMPORTE+IVA"}, {}},
                                     {ciIf, {"#CANTIDAD>6"}, {{ciSetVariableLocal, {"MUCHAS", "MUCHAS+1"}, {}}}},
                                     {ciElse, {}, {{ciSetVariableLocal, {"POCAS", "POCAS+#CANTIDAD"}, {}}}},
                                     {ciSetVariableLocal, {"ULTIMA", "#NAME"}, {}},
                                     {ciSetVariableLocal, {"N", "N+1"}, {}},
                                     {ciRem, {"cuentas"}, {}}}}});
    for (auto _ : estado) {
        // A new list for each pass, because the check below expects N to have counted from zero in
        // this pass alone.
        const std::unique_ptr<ProcesadorListaMundo> lista(ProcesadorListaMundo::Todos(m.mundo, m.tabla));
        lista->InitObjetoMain(proceso);
        lista->EjecutarProceso(proceso, nullptr, nullptr);
        // N grows by one per record, so any other value means that the walk missed some or
        // repeated them.
        if (lista->m_pRunVariables->GetDato(ZCIdentificadorPrimario("N"))->GetValor() != ZCDecimal(kFichas))
            estado.SkipWithError("not all records");
    }
    estado.SetItemsProcessed(estado.iterations() * kFichas);
}
BENCHMARK(BM_RecorreProceso)->Unit(benchmark::kMillisecond);

static void BM_RecorreQtScript(benchmark::State& estado)
{
    Mundo& m = GetMundo();
    FichaMundo ficha(m.mundo, m.tabla);
    RegistroScript registro(ficha);
    for (auto _ : estado) {
        // The engine is made inside the loop, so its start-up and the parsing of the script count
        // in each pass.
        QScriptEngine motor;
        // With the default ownership the engine does not delete the wrapped object, which lives on
        // the stack and serves all the passes.
        motor.globalObject().setProperty("r", motor.newQObject(&registro));
        // Record numbers start at 1, as do the IDs. A failed read skips the increment of n, so it
        // shows up in the check after the script.
        const QScriptValue n = motor.evaluate(
            QStringLiteral("(function() {"
                           "  var suma = 0, muchas = 0, pocas = 0, iva = 0, ultima = '', n = 0;"
                           "  for (var i = 1; i <= %1; ++i) {"
                           "    if (!r.read(i)) continue;"
                           "    r.setField('IMPORTE', r.fieldToDouble('PRECIO') * r.fieldToDouble('CANTIDAD'));"
                           "    iva = r.fieldToDouble('IMPORTE') * 21 / 100;"
                           "    suma = suma + r.fieldToDouble('IMPORTE') + iva;"
                           "    if (r.fieldToDouble('CANTIDAD') > 6) muchas = muchas + 1;"
                           "    else pocas = pocas + r.fieldToDouble('CANTIDAD');"
                           "    ultima = r.fieldToString('NAME');"
                           "    n = n + 1;"
                           "  }"
                           "  return n;"
                           "})()")
                .arg(kFichas));
        if (n.toInt32() != kFichas)
            estado.SkipWithError("not all records");
    }
    estado.SetItemsProcessed(estado.iterations() * kFichas);
}
BENCHMARK(BM_RecorreQtScript)->Unit(benchmark::kMillisecond);

/// A pass of a loop that calls another process.
static void BM_LlamaProceso(benchmark::State& estado)
{
    Mundo& m = GetMundo();
    // Must exist before the calling process, whose step holds its full identifier as text.
    static const ZCMapObjeto* llamado = m.NuevoProceso("LLAMADO", {{ciSetVariableLocal, {"N", "N+1"}, {}}});
    static const ZCMapObjeto* proceso = m.NuevoProceso(
        "LLAMA",
        {{ciFor, {"N", "1", "N<=1000", "1"}, {{ciEjecutarProceso, {llamado->GetFullID().GetTexto(), "0", ""}, {}}}}});
    // The processor is built and initialised in each pass, but that cost is spread over 1,000
    // calls.
    for (auto _ : estado) {
        ProcesadorFichaMundo procesador(m.mundo, m.tabla);
        procesador.InitObjetoMain(proceso);
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
    }
    // Must agree with the limit N<=1000 of the loop, so that the rate is per call.
    estado.SetItemsProcessed(estado.iterations() * 1000);
}
BENCHMARK(BM_LlamaProceso)->Unit(benchmark::kMicrosecond);

/// A script that does next to nothing: what an event handler costs each time.
static void BM_EjecutaJavaScript(benchmark::State& estado)
{
    Mundo& m = GetMundo();
    ZCMapObjeto* proceso = m.NuevoProceso("SCRIPT", {});
    PonScript(proceso, QStringLiteral("theRegisterIn.fieldToInt('ID') + 1"));
    PonDato(proceso, Proceso_Origen, qint8(odFicha));
    static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(m.tabla->GetFullID());
    // Prepared once outside the loop, so the time is that of running the script again on a
    // processor that is ready.
    ProcesadorFichaMundo procesador(m.mundo, m.tabla);
    procesador.InitObjetoMain(proceso);
    for (auto _ : estado)
        procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // No record has been read, so ID counts as 0 and the script gives 0 + 1; any other text means
    // that the script did not run as expected.
    if (procesador.m_datoRetorno.GetTexto() != QLatin1String("1"))
        estado.SkipWithError("not run");
}
BENCHMARK(BM_EjecutaJavaScript)->Unit(benchmark::kMicrosecond);

// A baseline for the benchmark above: what a new engine and a trivial sum cost when nothing is
// kept between runs.
static void BM_MotorQtScript(benchmark::State& estado)
{
    for (auto _ : estado) {
        QScriptEngine motor;
        benchmark::DoNotOptimize(motor.evaluate(QStringLiteral("0 + 1")).toInt32());
    }
}
BENCHMARK(BM_MotorQtScript)->Unit(benchmark::kMicrosecond);

int main(int argc, char** argv) { return EjecutaBancos(argc, argv); }

#include "bench_process.moc"
