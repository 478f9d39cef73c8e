/*
 * Damages the streams of sound boxes at random and checks that loading copes with the result.
 * initTestCase makes a list of small sound streams, and danadas takes one for each seed, changes
 * it with Dana and tries to load it. A refusal is a valid outcome; a box that loads must come back
 * from its own stream and stand the reading, changing and deleting in Usa. Choice and damage
 * depend on the seed alone, which is also kept in a global so that it can be printed if the
 * process dies.
 */
#include "CajasDePrueba.h"

#include "core/model/ZCFoundMapObjetos.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCDato.h"
#include "tests/core/values/Semillas.h"

#include <QRandomGenerator>
#include <QtEndian>
#include <QtTest>

#include <cstdio>
#include <ctime>

#include <dlfcn.h>

// Boxes come from strangers: whatever the bytes, a box loads and then is a sound one, or it says that it did not.
// Each follows from its seed.

namespace {

constexpr int casosNormales = 3000;

// Global because the callback that prints it takes no arguments.
uint semilla = 0; ///< of the box at hand

void DiLaSemilla() { std::fprintf(stderr, "seed %u\n", semilla); }

/// Has the sanitizers say which case they end in. Each has its own list of what to call.
void PideLaSemillaAlMorir()
{
    // RTLD_NOLOAD finds a library only if the process has it already, so nothing happens in a
    // build without sanitizers.
    for (const char* saneador : {"libasan.so.8", "libubsan.so.1"})
        if (void* biblioteca = dlopen(saneador, RTLD_LAZY | RTLD_NOLOAD))
            if (void* pide = dlsym(biblioteca, "__sanitizer_set_death_callback"))
                reinterpret_cast<void (*)(void (*)())>(pide)(DiLaSemilla);
}

std::unique_ptr<ZCMapCaja> CajaNueva(ZCMapCaja::ECajaTipo tipo)
{
    if (tipo == ZCMapCaja::cajaDatos)
        return std::make_unique<ZCMapCajaDatos>();
    return std::make_unique<ZCMapCajaAplicacion>();
}

/// The same bytes in every run.
QByteArray ConRellenosFijos(const ZCMapCaja& caja)
{
    // A filler as QDataStream writes a byte array: the length 3 in four bytes, then the three
    // characters.
    const QByteArray relleno("\0\0\0\3abc", 7);
    const QByteArray digest = caja.GetPassword().toLatin1();
    QByteArray datos = SinRellenos(Guarda(caja), caja);
    const int donde = datos.indexOf(digest);
    // The later position is filled first, so that the earlier one still holds. The 4 steps back
    // over the digest's length: a digest of 40 bytes at 100 gets its fillers at 140 and then at
    // 96.
    return datos.insert(donde + digest.size(), relleno).insert(donde - 4, relleno);
}

// Makes one random change, which may by chance leave the bytes as they were. There must be at
// least one byte in both arrays, as positions are drawn from their sizes.
void Dana(QByteArray& datos, const QByteArray& otra, QRandomGenerator& azar)
{
    const int n = datos.size();
    const int donde = azar.bounded(n);
    // The end of a stretch of 1 to 64 bytes, cut off at the end of the data: with 100 bytes and a
    // start at 90 it is at most 100.
    const int hasta = std::min(n, donde + 1 + azar.bounded(64));
    const int deOtra = azar.bounded(otra.size());
    switch (azar.bounded(8)) {
    case 0: datos.truncate(donde); break;
    case 1: datos[donde] = char(datos.at(donde) ^ (1 << azar.bounded(8))); break;
    case 2: datos[donde] = char(azar.bounded(256)); break;
    case 3: { // a count or a length, mostly
        static const quint32 numeros[] = {0,       1,          2,          0xFF,       0xFFFF,
                                          0x10000, 0x7FFFFFFF, 0x80000000, 0xFFFFFFFF, 0xFFFFFFFE};
        // Big-endian, as QDataStream stores numbers by default. Nothing changes if fewer than four
        // bytes are left.
        if (donde + 4 <= n)
            qToBigEndian(numeros[azar.bounded(int(std::size(numeros)))], datos.data() + donde);
        break;
    }
    case 4: datos.remove(donde, hasta - donde); break;
    case 5: datos.insert(donde, datos.mid(donde, hasta - donde)); break;
    // The beginning of one box with the tail of another, joined at unrelated places.
    case 6: datos = datos.left(donde) + otra.mid(deOtra); break;
    case 7: datos.replace(donde, hasta - donde, otra.mid(deOtra, hasta - donde)); break;
    }
}

// Calls the reading methods for the object and everything below it. The results are dropped; what
// counts is that no call fails on odd values.
void LeeDanado(const ZCMapObjeto* objeto)
{
    QString texto;
    objeto->GetFullDescriptor(texto);
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
        objeto->variantDataPropiedad(i);
        objeto->GetDataPropiedadDescripcionString(i);
        objeto->GetObjetoPropiedad(i);
        objeto->IsVisiblePropiedad(i);
    }
    ZCIdentificadorRef ref;
    objeto->GetOrigen(ref);
    objeto->GetDestino(ref);
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas())
        for (const ZCMapObjeto* sub : *objeto->GetSubcaja(kind))
            LeeDanado(sub);
}

// Builds a record from a table whose fields and indexes may be damaged, writes each field back
// with the value just read, and computes the keys of each index.
void LeeFicha(const ZCMapObjeto* tabla)
{
    ZCRegistro registro(tabla);
    for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
        ZCDato valor;
        registro.GetCampo(i, valor);
        registro.SetCampo(i, valor);
    }
    for (int i = 0; i < registro.GetDiseno().NumeroIndices(); ++i)
        registro.CalcularClaves(i);
}

/// What people do with a box that they have loaded.
void Usa(ZCMapCaja& caja)
{
    for (EMITipoMapObjeto kind : caja.GetTiposSubcajas())
        for (const ZCMapObjeto* objeto : *caja.GetSubcaja(kind))
            LeeDanado(objeto);
    ZCFoundMapObjetos hallados;
    caja.GetObjetosByContent("a", hallados, Qt::CaseInsensitive);
    QList<ZCMapErrorInfo*> errores;
    caja.GetObjetosConErrores(errores);
    // The entries of the list belong to the caller.
    qDeleteAll(errores);
    caja.SetBloqueada(true);
    caja.AseguraAllObjetosEnProyecto();
    caja.ResolverMacrosJavaScript();
    // Lives until the end of the function, so the original is emptied while the copy exists and
    // the copy is destroyed after it. Anything wrongly shared between the two would show.
    const ZCMapCaja copia(caja);
    for (EMITipoMapObjeto kind : caja.GetTiposSubcajas()) {
        // A copy of the list, because DeleteObjeto changes the box's own one during the loop.
        const ZCSubcaja objetos = *caja.GetSubcaja(kind);
        for (ZCMapObjeto* objeto : objetos) {
            if (kind == moTabla)
                LeeFicha(objeto);
            caja.OnChangeIDMapObjeto(objeto, ZCIdentificadorPrimario("OTRO"));
            objeto->SetIdentificador(ZCIdentificadorPrimario("OTRO"), true);
            caja.DeleteObjeto(objeto);
        }
    }
}

} // namespace

class TestCajasDanadas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        PideLaSemillaAlMorir();
        // A small box for each main kind, with all that the kind holds.
        for (const auto tipo : {ZCMapCaja::cajaDatos, ZCMapCaja::cajaAplicacion}) {
            for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
                const auto caja = CajaNueva(tipo);
                // Kinds that this type of box cannot hold at its top level give no stream.
                if (!caja->EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)))
                    continue;
                QRandomGenerator azar(kind + 1);
                Llena(*caja, azar, {EMITipoMapObjeto(kind)});
                // Otherwise most random positions would fall into the palettes. The boxes for
                // constants keep them, so that palettes are damaged too.
                if (kind != moConstante)
                    caja->GetPaletas().paletas.clear(); // much larger than all the rest
                sanas.append({tipo, ConRellenosFijos(*caja)});
            }
        }
    }

    void danadas()
    {
        const QVector<uint> semillas = Semillas(casosNormales);
        int cargadas = 0;
        QPair<qint64, uint> masLento{0, 0}; // of the processor's time, whatever else runs
        for (const uint una : semillas) {
            semilla = una;
            const std::clock_t empieza = std::clock();
            // A guard, so that the time is also taken for boxes that are refused and leave the
            // loop body early. The pairs compare by milliseconds first.
            const auto apunta = qScopeGuard([&] {
                masLento = std::max(masLento, {(std::clock() - empieza) * 1000 / CLOCKS_PER_SEC, semilla});
            });
            QRandomGenerator azar(semilla);
            const auto& [tipo, sana] = sanas.at(azar.bounded(sanas.size()));
            QByteArray datos = sana;
            // One to three changes, fewer if a truncation at position 0 leaves nothing to damage.
            // The other stream may come from the other type of box.
            for (int i = 1 + azar.bounded(3); i > 0 && !datos.isEmpty(); --i)
                Dana(datos, sanas.at(azar.bounded(sanas.size())).second, azar);

            const auto caja = CajaNueva(tipo);
            if (!Carga(*caja, datos))
                continue;
            ++cargadas;
            caja->QuitarAutoProteger();
            // Qt may read an odd date and write a plain one; from then on the bytes are the same.
            const auto otra = CajaNueva(tipo), tercera = CajaNueva(tipo);
            // The second stream is compared with the third, not the first with the second, as the
            // first may still change when read.
            if (!Carga(*otra, Guarda(*caja)) || !Carga(*tercera, Guarda(*otra)) ||
                SinRellenos(Guarda(*tercera), *tercera) != SinRellenos(Guarda(*otra), *otra)) {
                DiLaSemilla();
                QFAIL("a box that was loaded does not come back from its own stream");
            }
            Usa(*caja);
        }
        // Not through Qt, which falls silent after 2000 warnings about what the boxes hold.
        std::printf("%d boxes, %d of them loaded, the slowest in %lld ms (seed %u)\n", semillas.size(), cargadas,
                    masLento.first, masLento.second);
        // With the full number of seeds some boxes must load and some must not, or the damage
        // would be too strong or too weak to test anything. A run with fewer seeds may well end
        // all one way.
        QVERIFY(semillas.size() < casosNormales || (cargadas > 0 && cargadas < semillas.size()));
        // A damaged count must not keep the processor busy for 10 seconds or more in a single
        // case.
        QVERIFY(masLento.first < 10000);
    }

private:
    // Filled once by initTestCase and not changed afterwards. A seed picks by position and size,
    // so a new kind changes what a given seed stands for.
    QList<QPair<ZCMapCaja::ECajaTipo, QByteArray>> sanas;
};

QTEST_GUILESS_MAIN(TestCajasDanadas)
#include "tst_cajas_danadas.moc"
