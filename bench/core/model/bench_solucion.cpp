// A solution of 500 tables with 40 fields and 1,000 forms with 30 controls, and one of double that size: how long it
// takes to load and save, beside reading the same fields from the same bytes with nothing but a QDataStream; to rename
// a field that 200 forms show; and to check every object.

#include "bench/Banco.h"
#include "core/model/ZCColor.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"

#include <QGuiApplication>

#include <malloc.h>

namespace {

// Names and identifier come from the same text. Later code refers to "Campo 5" as CAMPO_5, so both
// spellings must lead to the same identifier.
void Nombra(ZCMapObjeto* objeto, const QString& nombre)
{
    objeto->SetNombres(ZCStringsMapIdiomas(nombre));
    objeto->SetIdentificadorOnly(ZCIdentificadorPrimario(nombre), true);
}

void CreaTablas(ZCMapCaja* caja, int n)
{
    for (int t = 0; t < n; ++t) {
        ZCMapObjeto* tabla = caja->NewObjeto(moTabla);
        Nombra(tabla, QStringLiteral("Tabla de datos %1").arg(t));
        for (int c = 0; c < 40; ++c) {
            ZCMapObjeto* campo = tabla->NewObjeto(moCampo);
            Nombra(campo, QStringLiteral("Campo %1").arg(c));
            campo->SetDataPropiedadOnly(11, ushort(30));
            // Ten of the 40 fields carry a formula: 0, 4, 8 and so on up to 36.
            if (c % 4 == 0)
                campo->SetDataPropiedadOnly(10, ZCFormula(QStringLiteral("#CAMPO_1 + #CAMPO_2 * 1.21")));
        }
    }
}

/// The first 200 forms work on the first table, the others on the next ones.
void CreaFormularios(ZCMapCaja* caja, const ZCMapCaja* datos, int n)
{
    const ZCSubcaja tablas = *datos->GetSubcaja(moTabla);
    for (int f = 0; f < n; ++f) {
        ZCMapObjeto* formulario = caja->NewObjeto(moFormulario);
        Nombra(formulario, QStringLiteral("Formulario %1").arg(f));
        // With 500 tables, form 200 takes table 200, form 499 takes table 499 and form 500 wraps
        // round to table 0.
        const ZCMapObjeto* tabla = (tablas.begin() + (f < 200 ? 0 : f % tablas.size())).value();
        static_cast<ZCMapObjDeTabla*>(formulario)->SetIdTabla(tabla->GetFullID());
        for (int c = 0; c < 30; ++c) {
            ZCMapObjeto* control = formulario->NewObjeto(moControl);
            Nombra(control, QStringLiteral("Control %1").arg(c));
            for (int i = 1; i <= 4; ++i)
                control->SetDataPropiedadOnly(i, ushort(c * 20 + i));
            // Control c shows field c, so CAMPO_5 appears in control 5 of every form, and 30
            // controls stay within the 40 fields of a table.
            control->SetDataPropiedadOnly(13, ZCFormula(QStringLiteral("#CAMPO_%1").arg(c)));
            // The remainder keeps the red part within the range of QColor: control 26 gives 260 %
            // 255 = 5.
            control->SetDataPropiedadOnly(15, ZCColor(QColor(10 * c % 255, 20, 30)));
        }
    }
}

// Writing starts at the front of the array, so Guardar can hand over the same buffer for each box
// and each pass.
void Guarda(const ZCMapCaja* caja, QByteArray& datos)
{
    QDataStream s(&datos, QIODevice::WriteOnly);
    // The version fixes how Qt types are encoded; the streams that are read back by hand must set
    // the same one.
    s.setVersion(QDataStream::Qt_5_4);
    caja->SaveBinary(s);
}

QByteArray Guarda(const ZCMapCaja* caja)
{
    QByteArray datos;
    Guarda(caja, datos);
    return datos;
}

/// The streams of the two boxes of a solution, `veces` times the size.
const QList<QByteArray>& Solucion(int veces)
{
    // Kept for the life of the program, so each size is built once and later benchmarks reuse its
    // bytes.
    static QMap<int, QList<QByteArray>> hechas;
    QList<QByteArray>& cajas = hechas[veces];
    if (cajas.isEmpty()) {
        ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
        CreaTablas(datos, 500 * veces);
        // The data box goes first and the application box second; Abre relies on this order.
        cajas.append(Guarda(datos));
        ZCMapCaja* aplicacion = GetEstibador()->NewCajaAplicacion();
        aplicacion->AddCajaHeredada(datos);
        CreaFormularios(aplicacion, datos, 1000 * veces);
        cajas.append(Guarda(aplicacion));
        // This closes every open box, so a caller must not hold one when it asks for a size for
        // the first time.
        GetEstibador()->CerrarAllCajas();
    }
    return cajas;
}

template<class T>
void Lee(QDataStream& s)
{
    T valor;
    s >> valor;
    benchmark::DoNotOptimize(valor);
}

// Declared early because objects and sections nest: LeeObjeto reads the children of an object
// through LeeSeccion, which calls LeeObjeto again.
void LeeSeccion(QDataStream& s);

// Consumes exactly the bytes that a property of this type takes in the stream. Signed and unsigned
// types share a case, since just the width matters here.
void LeeValor(QDataStream& s, EMITipoDeDato tipo)
{
    switch (tipo) {
    case tdIdentificador:
    case tdReferencia: return Lee<QByteArray>(s);
    case tdReferenciaTotal: Lee<QByteArray>(s); return Lee<quint16>(s);
    case tdTextosIdiomas: return Lee<QMap<qint32, QString>>(s);
    case tdTexto:
    case tdParametro:
    case tdControl:
    case tdScript:
    case tdFormula: return Lee<QString>(s);
    case tdListaTextos:
    case tdListaFormulas: return Lee<QStringList>(s);
    case tdBool: return Lee<bool>(s);
    case tdDouble: return Lee<double>(s);
    case tdInt8:
    case tdUInt8: return Lee<quint8>(s);
    case tdInt16:
    case tdUInt16: return Lee<quint16>(s);
    case tdInt32:
    case tdUInt32: return Lee<quint32>(s);
    // A colour is three single bytes followed by a QVariant, and all four must be read to reach
    // the next property.
    case tdColor:
        Lee<quint8>(s);
        Lee<quint8>(s);
        Lee<quint8>(s);
        return Lee<QVariant>(s);
    case tdFont: Lee<quint8>(s); return Lee<QVariant>(s);
    // Without a known width, everything after this value would be read from the wrong place, so
    // the program stops.
    default: qFatal("no such property here");
    }
}

// The reads must keep the order of the stream: children first, then the object's own data, its
// properties and, for kinds tied to a table, one more byte array.
void LeeObjeto(QDataStream& s, EMITipoMapObjeto kind)
{
    const ZCMapInfo& info = *_apMapinfoObjetos[kind];
    Lee<quint32>(s); // magic and version
    LeeSeccion(s);
    Lee<QByteArray>(s);
    Lee<QMap<qint32, QString>>(s);
    Lee<qint32>(s);
    Lee<QString>(s);
    // Calculated properties have no bytes in the stream, so reading one would shift all that
    // follows.
    for (int i = 0; i < info.numPropiedades; ++i)
        if (info.propiedades[i].editor != teCalculada)
            LeeValor(s, info.propiedades[i].tipo);
    if (info.estilo & etAsociadoTabla)
        Lee<QByteArray>(s);
}

// A section is a count of kinds and, for each, the kind, a count of objects and the objects. A
// form whose only children are 30 controls has a 1, moControl, 30 and then the controls. A count
// of zero ends the recursion.
void LeeSeccion(QDataStream& s)
{
    quint16 tipos = 0;
    for (s >> tipos; tipos; --tipos) {
        EMITipoMapObjeto kind = moNinguno;
        quint16 n = 0;
        for (s >> kind >> n; n; --n)
            LeeObjeto(s, kind);
    }
}

/// The objects of a box as its stream holds them, without header, folders and bank.
QByteArray Objetos(const QByteArray& datos)
{
    const ZCMapCaja* caja = GetEstibador()->LoadCajaFromData(datos);
    QByteArray objetos;
    QDataStream s(&objetos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    // The qualified call runs the base class version even if the box overrides it, which leaves
    // just the section that LeeSeccion understands.
    caja->ZCContenedorMapObjetos::SaveBinary(s);
    GetEstibador()->CerrarAllCajas();
    return objetos;
}

void LeerSoloLosCampos(benchmark::State& estado)
{
    const QList<QByteArray> cajas = {Objetos(Solucion(int(estado.range(0))).at(0)),
                                     Objetos(Solucion(int(estado.range(0))).at(1))};
    for (auto _ : estado) {
        for (const QByteArray& datos : cajas) {
            QDataStream s(datos);
            s.setVersion(QDataStream::Qt_5_4);
            LeeSeccion(s);
            // Ending exactly at the last byte with a good status shows that the reads matched the
            // format; a property read with the wrong width would normally be noticed here.
            if (!s.atEnd() || s.status() != QDataStream::Ok)
                estado.SkipWithError("out of step");
        }
    }
}

void Cargar(benchmark::State& estado)
{
    const QList<QByteArray>& cajas = Solucion(int(estado.range(0)));
    double memoria = 0;
    double bytes = 0;
    for (auto _ : estado) {
        // Bytes that the glibc allocator has in use; the difference after loading is what the open
        // boxes hold.
        const size_t antes = mallinfo2().uordblks;
        for (const QByteArray& datos : cajas)
            GetEstibador()->LoadCajaFromData(datos);
        // Measuring and closing are kept out of the time, and closing returns the memory before
        // the next pass takes its starting figure.
        estado.PauseTiming();
        memoria = double(mallinfo2().uordblks - antes);
        bytes = cajas.at(0).size() + cajas.at(1).size();
        GetEstibador()->CerrarAllCajas();
        estado.ResumeTiming();
    }
    estado.counters["MB"] = memoria / 1e6;
    // Memory held per byte of stream, from the last pass: 30 MB for streams of 10 MB gives 3.
    estado.counters["times_the_file"] = memoria / bytes;
}

void Guardar(benchmark::State& estado)
{
    QList<ZCMapCaja*> cajas;
    // Loading happens before the loop, so the time is that of saving.
    for (const QByteArray& datos : Solucion(int(estado.range(0))))
        cajas.append(GetEstibador()->LoadCajaFromData(datos));
    QByteArray datos;
    datos.reserve(100'000'000 * int(estado.range(0))); // the time is that of the objects, not of new memory
    for (auto _ : estado)
        for (const ZCMapCaja* caja : qAsConst(cajas))
            Guarda(caja, datos);
    GetEstibador()->CerrarAllCajas();
}

/// The loaded solution, ready to be edited.
QList<ZCMapCaja*> Abre(int veces)
{
    QList<ZCMapCaja*> cajas;
    for (const QByteArray& datos : Solucion(veces))
        cajas.append(GetEstibador()->LoadCajaFromData(datos));
    // The link from the application box to its data box is set again after loading, since the
    // forms refer to tables in the other box.
    cajas.at(1)->SetCajasHeredadas({cajas.at(0)});
    for (ZCMapCaja* caja : qAsConst(cajas))
        caja->SetBloqueada(true);
    return cajas;
}

void RenombrarUnCampo(benchmark::State& estado)
{
    const QList<ZCMapCaja*> cajas = Abre(int(estado.range(0)));
    const ZCMapObjeto* tabla = cajas.at(0)->GetSubcaja(moTabla)->first();
    ZCMapObjeto* campo = tabla->GetObjeto(moCampo, ZCIdentificadorPrimario("CAMPO_5"));
    // Flips on each pass, so the name goes from CAMPO_5 to CAMPO_RENOMBRADO and back. With a fixed
    // name, passes after the first would change nothing.
    bool vuelta = false;
    for (auto _ : estado)
        campo->SetIdentificador(ZCIdentificadorPrimario((vuelta = !vuelta) ? "CAMPO_RENOMBRADO" : "CAMPO_5"), false);
    int usos = 0;
    // Counted after the timing, to show how many forms still use the field once it has been
    // renamed.
    for (const ZCMapObjeto* formulario : *cajas.at(1)->GetSubcaja(moFormulario))
        usos += formulario->UsasElObjeto(campo);
    estado.counters["forms"] = usos;
    GetEstibador()->CerrarAllCajas();
}

void ComprobarTodo(benchmark::State& estado)
{
    const QList<ZCMapCaja*> cajas = Abre(int(estado.range(0)));
    int errores = 0;
    for (auto _ : estado)
        for (const ZCMapCaja* caja : cajas) {
            QList<ZCMapErrorInfo*> nodos;
            caja->GetObjetosConErrores(nodos);
            // Overwritten for each box, so the counter ends with the figure of the last one, the
            // application box, where the forms are.
            errores = nodos.size();
            // The list hands its nodes over to the caller; without this each pass would leak them.
            qDeleteAll(nodos);
        }
    estado.counters["forms_with_errors"] = errores;
    GetEstibador()->CerrarAllCajas();
}

void Cerrar(benchmark::State& estado)
{
    for (auto _ : estado) {
        // Boxes can be closed just once, so each pass loads them again with the clock stopped.
        estado.PauseTiming();
        for (const QByteArray& datos : Solucion(int(estado.range(0))))
            GetEstibador()->LoadCajaFromData(datos);
        estado.ResumeTiming();
        GetEstibador()->CerrarAllCajas();
    }
}

} // namespace

BENCHMARK(LeerSoloLosCampos)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);
BENCHMARK(Cargar)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);
BENCHMARK(Guardar)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);
BENCHMARK(RenombrarUnCampo)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);
BENCHMARK(ComprobarTodo)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);
BENCHMARK(Cerrar)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) { return EjecutaBancos<QGuiApplication>(argc, argv); }
