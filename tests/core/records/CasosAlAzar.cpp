/*
 * Makes up random changes, runs them on a store and on the Modelo side by side, and cuts a failing
 * case down. Inventa draws the rules; for each step Piensa draws a change that suits the state of
 * the model, Corre applies it to both, and Compara looks for differences. If a case fails, Prueba
 * has QuitaAlguno leave out steps and rules while it still does, and runs the rest once more for
 * the account. This rests on draws that depend on the seed and the number of the step alone.
 */
#include "CasosAlAzar.h"

#include <algorithm>
#include <numeric>

namespace AlAzar {

std::array<int, NumeroHechos> veces{};

namespace {

// `pasos` holds the numbers of the steps, 0 to 59 at first, and not a count. Those left after
// cutting keep their number and with it their draws.
struct Caso
{
    uint semilla;
    QVector<Regla> reglas;
    QVector<int> pasos;
};

/// The numbers of one step, which do not change when others are left out.
class Dados
{
public:
    Dados(uint semilla, int paso) : m_estado(quint64(semilla) << 32 ^ quint64(paso) * 0x9E3779B97F4A7C15u) {}
    int operator()(int caras) { return int(Mezcla(m_estado += 0x9E3779B97F4A7C15u) % quint64(caras)); }
    /// One of the table, by its name; -1 without any.
    int Elige(const Modelo& m, int tabla)
    {
        // The state moves on once, however many records there are, so the later draws of the step
        // stay the same.
        const quint64 orden = m_estado += 0x9E3779B97F4A7C15u;
        int elegida = -1;
        quint64 menor = 0;
        for (int n = 0; n < int(m.f.size()); ++n) {
            // The number hangs on the NAME and not on the place in `f`, which shifts when an
            // earlier step is left out. If the names 3, 8 and 12 get 50, 20 and 70, then 8 is
            // chosen, and still is when 3 or 12 is gone.
            const quint64 suyo = Mezcla(orden ^ quint64(m.f[n].v[NAME]) * 0xD6E8FEB86659FD93u);
            if (m.f[n].hay && m.f[n].tabla == tabla && (elegida < 0 || suyo < menor)) {
                elegida = n;
                menor = suyo;
            }
        }
        return elegida;
    }

private:
    static quint64 Mezcla(quint64 x)
    {
        x = (x ^ x >> 30) * 0xBF58476D1CE4E5B9u;
        x = (x ^ x >> 27) * 0x94D049BB133111EBu;
        return x ^ x >> 31;
    }
    quint64 m_estado;
};

/// To which it is to belong: one that is there, one that may come, or none.
Valores UnMaestro(const Modelo& m, int tabla, Dados& dado)
{
    if (tabla == Grupos)
        return {};
    // With `como` 0 there is no master, with 1 a random code that may or may not be there, and
    // with 2 to 7 the chosen record, or the random code if the table is empty.
    const int como = dado(8), n = dado.Elige(m, tabla - 1);
    const qint64 codigo = 1 + dado(5), grupo = 1 + dado(5);
    const qint64 e = como > 1 && n >= 0 ? m.f[n].v[ID] : como ? codigo : 0;
    if (tabla == Notas) {
        const int g = dado.Elige(m, Grupos);
        return {{E, e}, {K, dado(4) || g < 0 ? dado(2) * dado(60) : m.f[g].v[CLAVE]}};
    }
    if (tabla == Partes)
        return {{G, e}};
    // A line takes the group of its part through Codigo, so that G and E together name that part.
    return {{G, como > 1 && n >= 0 ? m.Codigo(n, G) : como ? grupo : 0}, {E, e}};
}
Valores Deseos(Dados& dado)
{
    // In the fields of wishes 0 means none. B is wished for in one draw of two, the others in one
    // of three.
    return {{A, dado(9)},
            {QuiereID, dado(3) ? 0 : 1 + dado(5)},
            {QuiereClave, dado(3) ? 0 : 1 + dado(60)},
            {QuiereE, dado(3) ? 0 : 1 + dado(5)},
            {QuiereB, dado(2) ? 0 : 1 + dado(9)}};
}

Cambio Piensa(const Modelo& m, uint semilla, int paso)
{
    Dados dado(semilla, paso);
    Cambio cambio;
    cambio.tabla = dado(NumeroTablas);
    cambio.n = dado.Elige(m, cambio.tabla);
    // An empty table leaves only a new record to choose. Otherwise 7 faces of the 20 make a new
    // one, 11 change one and 2 delete one.
    const int que = cambio.n < 0 ? 0 : dado(20);
    Valores& valores = cambio.valores;
    if (que < 7) {
        cambio.que = Cambio::Alta;
        // NAME follows the step, so no two records drawn here share it. Codes from 0 to 5 soon
        // repeat, and 0 is no code at all.
        valores = {{ID, dado(6)}, {NAME, paso + 1}, {CLAVE, paso + 1}, {B, 1 + dado(9)}, {D, 1 + dado(5)}};
        valores += UnMaestro(m, cambio.tabla, dado);
        valores += Deseos(dado);
        if (que == 5) // with what it had elsewhere
            valores += {{S, 1 + dado(50)}, {N, 1 + dado(5)}, {U, 1 + dado(5)}};
        if (que == 6 && cambio.n >= 0) { // a copy
            const Ficha otra = m.Guardada(cambio.n);
            Valores suyos;
            for (int c = G; c < NumeroCampos; ++c)
                suyos.append({Campo(c), otra.v[c]});
            // The first three values are the ID, NAME and CLAVE drawn above, which stay. All the
            // rest comes from the other record, sums included, so the copy brings totals that it
            // has not counted itself.
            valores = valores.mid(0, 3) + suyos;
        }
        // Only now, since the copy above still needs it.
        cambio.n = -1;
    } else if (que < 10) {
        valores = {{B, 1 + dado(9)}, {D, 1 + dado(5)}};
    } else if (que < 12) {
        valores = Deseos(dado);
    } else if (que < 14) {
        valores = {{ID, 1 + dado(5)}};
    } else if (que < 15) {
        valores = {{CLAVE, 1 + dado(60)}};
    } else if (que < 17) {
        valores = UnMaestro(m, cambio.tabla, dado);
    } else if (que < 18) {
        valores = {{S, dado(50)}}; // somebody has counted them
    } else {
        cambio.que = Cambio::Baja;
    }
    return cambio;
}

QString Describe(const Modelo& m, const Cambio& cambio)
{
    static const char* const que[] = {"new", "change", "delete"};
    QString texto = QString("%1 %2").arg(que[cambio.que], nombresTablas[cambio.tabla]);
    if (cambio.n >= 0)
        texto += QString(" %1").arg(m.f[cambio.n].v[NAME]);
    // In a new record a 0 says nothing, but in a change it is a value that gets written.
    for (const auto& valor : cambio.valores)
        if (valor.second || cambio.que == Cambio::Modificacion)
            texto += QString(" %1=%2").arg(nombresCampos[valor.first]).arg(valor.second);
    return texto;
}

/// What is stored of each record, or where that differs.
QString Compara(const Modelo& m, const Esquema& esquema, Almacen& almacen, QHash<qint64, zdir>* dirs)
{
    QString mal;
    for (int tabla = 0; tabla < NumeroTablas; ++tabla) {
        int cuantas = 0;
        almacen.Recorre(esquema.GetTabla(tabla), [&](const ZCRegistro& registro) {
            std::array<qint64, NumeroCampos> v;
            for (int c = 0; c < NumeroCampos; ++c) {
                ZCDecimal valor;
                registro.GetCampo(c, valor);
                v[c] = valor.toInt64();
            }
            ++cuantas;
            // Corre takes the address for a later change from here, so a record has to pass
            // through this function before it can be changed or deleted.
            dirs[tabla].insert(v[NAME], registro.GetDir());
            for (int n = 0; n < int(m.f.size()); ++n) {
                if (!m.f[n].hay || m.f[n].tabla != tabla || m.f[n].v[NAME] != v[NAME])
                    continue;
                const Ficha debe = m.Guardada(n);
                for (int c = 0; c < NumeroCampos; ++c)
                    if (debe.v[c] != v[c])
                        mal += QString("%1 %2 has %3=%4 instead of %5\n")
                                   .arg(nombresTablas[tabla])
                                   .arg(v[NAME])
                                   .arg(nombresCampos[c])
                                   .arg(v[c])
                                   .arg(debe.v[c]);
                // This ends the look at one record only; Recorre goes on with the next.
                return;
            }
            mal += QString("%1 %2 should not be there\n").arg(nombresTablas[tabla]).arg(v[NAME]);
        });
        // A record that the store lacks never reaches the function above, so only the count can
        // show it.
        const auto debe =
            std::count_if(m.f.cbegin(), m.f.cend(), [tabla](const Ficha& r) { return r.hay && r.tabla == tabla; });
        if (cuantas != debe)
            mal += QString("%1 has %2 records instead of %3\n").arg(nombresTablas[tabla]).arg(cuantas).arg(debe);
    }
    return mal;
}

Caso Inventa(uint semilla)
{
    // No step has the number -1, so the rules have draws of their own.
    Dados dado(semilla, -1);
    Caso caso{semilla, {}, QVector<int>(60)};
    std::iota(caso.pasos.begin(), caso.pasos.end(), 0);
    // From 0 to 6 rules. A draw that does not suit the action, or is in the list already, is
    // thrown away and made again.
    for (int cuantas = dado(7); caso.reglas.size() < cuantas;) {
        const Regla regla{dado(int(acciones.size())), dado(NumeroTablas), dado(9)};
        const Accion& accion = acciones[regla.accion];
        if (accion.tablas >> regla.tabla & 1 && accion.momentos >> regla.momento & 1 && !caso.reglas.contains(regla))
            caso.reglas.append(regla);
    }
    // The model runs the rules of a trigger in this order, and the tables get their steps in it,
    // too.
    std::sort(caso.reglas.begin(), caso.reglas.end(),
              [](const Regla& x, const Regla& y) { return x.accion < y.accion; });
    return caso;
}

/// What is wrong in the end, or nothing. `cuenta` gets a line for each step.
QString Corre(const Caso& caso, const CreaAlmacen& crea, QStringList* cuenta = nullptr)
{
    // Declared before the store so that it is destroyed after it. `crea` fills it.
    std::unique_ptr<Esquema> esquema;
    const std::unique_ptr<Almacen> almacen = crea(esquema, caso.reglas);
    Modelo modelo(caso.reglas);
    std::vector<Ficha> confirmadas;
    QHash<qint64, zdir> dirs[NumeroTablas];
    for (const int paso : caso.pasos) {
        const Cambio cambio = Piensa(modelo, caso.semilla, paso);
        const ZCMapObjeto* tabla = esquema->GetTabla(cambio.tabla);
        // The address and the text are taken before Haz, which changes the model.
        const zdir dir = cambio.n < 0 ? 0 : dirs[cambio.tabla].value(modelo.f[cambio.n].v[NAME]);
        const QString texto = cuenta ? Describe(modelo, cambio) : QString();
        const Error debe = modelo.Haz(cambio);
        // The model gives no verdict here and has taken the change back, so the store is not asked
        // either.
        if (debe == Abierto)
            continue;
        const auto pon = [&cambio](ZCRegistro& registro) {
            for (const auto& valor : cambio.valores)
                registro.SetCampo(valor.first, ZCDecimal(valor.second));
        };
        ZCRegistro nuevo(tabla);
        pon(nuevo);
        const int error = cambio.que == Cambio::Alta   ? almacen->Agrega(nuevo)
                          : cambio.que == Cambio::Baja ? almacen->Elimina(tabla, dir)
                                                       : almacen->Modifica(tabla, dir, pon);
        if (cuenta)
            cuenta->append(texto + QString(": %1").arg(error));
        // Both have to refuse or both accept; which error it was does not matter.
        if (!error != !debe)
            return error ? QString("refused with %1").arg(error) : QString("not refused (%1)").arg(debe);
        // Another seed, so that these draws are not those of Piensa. One step in four ends the
        // transaction, and one in four of those ends undoes it.
        Dados dado(~caso.semilla, paso);
        if (!dado(4)) {
            const bool deshace = !dado(4);
            almacen->Termina(deshace);
            // Until the first commit `confirmadas` is empty, so undoing then empties the model.
            if (deshace)
                modelo.f = confirmadas;
            else
                confirmadas = modelo.f;
            if (cuenta)
                cuenta->last() += deshace ? "; all since the last commit is undone" : "; commit";
        }
        const QString mal = Compara(modelo, *esquema, *almacen, dirs);
        if (!mal.isEmpty())
            return mal;
        // Each bit counts once for a step, however often the thing happened within it.
        for (int hecho = 0; hecho < NumeroHechos; ++hecho)
            veces[hecho] += modelo.hechos >> hecho & 1;
    }
    return {};
}

/// Without one element, or without two of them, if it fails then, too.
template<class T>
bool QuitaAlguno(Caso& caso, QVector<T> Caso::*lista, const CreaAlmacen& crea)
{
    // Any failure will do, even with another message than before. The smaller case then takes the
    // place of the old one at once.
    const auto falla = [&](const Caso& menor) {
        const bool mal = !Corre(menor, crea).isEmpty();
        if (mal)
            caso = menor;
        return mal;
    };
    bool alguno = false;
    // From the back, so that the places still to be tried do not move.
    for (int i = (caso.*lista).size(); i--;) {
        Caso menor = caso;
        (menor.*lista).remove(i);
        if (falla(menor)) {
            alguno = true;
            continue;
        }
        // A record and what becomes of it go together.
        for (int j = i; j-- && (caso.*lista).size() < 15;) {
            // Pairs are tried only in lists of fewer than 15, which have at most 91 of them.
            Caso aunMenor = menor;
            (aunMenor.*lista).remove(j);
            if (falla(aunMenor)) {
                alguno = true;
                // Two places are gone, one of them below `i`. With i=5 and j=2 the next to try is
                // what was at 4 and is now at 3: this makes 4 of it, and the loop 3.
                --i;
                break;
            }
        }
    }
    return alguno;
}

} // namespace

QString Prueba(uint semilla, const CreaAlmacen& crea)
{
    Caso caso = Inventa(semilla);
    if (Corre(caso, crea).isEmpty())
        return {};
    // Rules are tried only when no step can go any more, and after a rule has gone the steps get
    // another chance. It ends because each success shortens a list.
    while (QuitaAlguno(caso, &Caso::pasos, crea) || QuitaAlguno(caso, &Caso::reglas, crea)) {
    }
    QStringList cuenta;
    for (const Regla& regla : qAsConst(caso.reglas))
        cuenta += Describe(regla);
    const QString mal = Corre(caso, crea, &cuenta);
    return QString("Seed %1\n%2\n%3").arg(semilla).arg(cuenta.join('\n'), mal);
}

} // namespace AlAzar
